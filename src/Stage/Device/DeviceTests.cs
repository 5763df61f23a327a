namespace Zidaz.Tests;

public class DeviceTests
{
    private string mHome;

    [SetUp]
    public void Begin()
    {
        Stage.Reset();
        mHome = Directory.CreateTempSubdirectory("zidaz-device-").FullName;
        Files.Home = mHome;
    }

    [TearDown]
    public void End()
    {
        Stage.Reset();
        Files.Home = "";
    }

    [TestCase("/data/../../secret")]
    [TestCase("/data/C:\\secret")]
    [TestCase("/etc/passwd")]
    [TestCase("events.log")]
    public void NamesStayInTheFoldersOfTheGame(string path) =>
        Assert.Throws<ArgumentException>(() => Files.Write(path, "x"));

    [Test]
    public void AFileThatIsBeingWrittenCanBeRead()
    {
        Files.Write("/data/log.txt", "old");
        using var writer = Files.OpenWriter("/data/log.txt");
        writer.Write("new");
        using (Assert.EnterMultipleScope())
        {
            Assert.That(Files.ReadText("/data/log.txt"), Is.EqualTo("new"));
            Assert.That(Files.List("/data", "*.txt"), Is.EqualTo(new[] { "/data/log.txt" }));
            Assert.That(Files.List("/data/nothing"), Is.Empty);
            Assert.That(Files.Exists("/data/../settings.json"), Is.False);
        }
        Assert.Throws<ArgumentException>(() => Files.List("/data", "../*"));
    }

    /// <summary>Simulates a virus scanner that briefly locks the file.</summary>
    [Test]
    public void AFileThatAnotherProgramHoldsForAMomentIsReplacedAllTheSame()
    {
        Files.Write("/data/picture.png", "old");
        var scanner = File.OpenRead(Path.Combine(mHome, "data/picture.png"));
        var end = Task.Delay(30).ContinueWith(_ => scanner.Dispose());
        Files.Write("/data/picture.png", "new");
        end.Wait();
        Assert.That(Files.ReadText("/data/picture.png"), Is.EqualTo("new"));
    }

    [Test]
    public void ListenersHearOtherThreadsInTheNextTickAndNotThemselves()
    {
        var heard = new List<string>();
        void Listen(LogEntry entry)
        {
            heard.Add($"{entry.Kind} {entry.Text}");
            Log.Info("heard");
        }
        Log.Written += Listen;
        try
        {
            Log.Warn("one");
            Task.Run(() => Log.Error("two")).Wait();
            Assert.That(heard, Is.EqualTo(new[] { "Warning one" }));
            Stage.Tick();
            Assert.That(heard, Is.EqualTo(new[] { "Warning one", "Error two" }));
        }
        finally
        {
            Log.Written -= Listen;
        }
    }

    [Test]
    public void WhoeverTicksHears()
    {
        var heard = 0;
        void Listen(LogEntry entry) => heard++;
        Task.Run(Stage.Tick).Wait();
        Log.Written += Listen;
        try
        {
            Log.Warn("from another thread than the one that ticked");
            Stage.Tick();
            Assert.That(heard, Is.EqualTo(1));
        }
        finally
        {
            Log.Written -= Listen;
        }
    }

    [Test, Platform("Linux")]
    public void AFullDiskKeepsNobodyFromTalking()
    {
        using var full = new FileStream("/dev/full", FileMode.Open, FileAccess.Write, FileShare.ReadWrite, 0);
        Log.Transcript = new StreamWriter(full) { AutoFlush = true };
        Assert.That(() => Log.Warn("nobody reads this"), Throws.Nothing);
    }

    [TestCase("Language=de-DE", true)]
    [TestCase("FreeMemory=1000", true)]
    [TestCase("HasNetwork=perhaps", false)]
    [TestCase("Colour=red", false)]
    public void TrialsChangeTheFacts(string change, bool works) =>
        Assert.That(Device.Facts.With(change) != null, Is.EqualTo(works));

    [Test]
    public void SettingsSurviveAKilledProgramAndDamage()
    {
        StoredSettings.Set("child", "Mia; \"the\" first");
        StoredSettings.Set("volume", .25f);
        StoredSettings.Set("rounds", 3);
        Stage.Tick();
        // Simulates a killed process: the next start must find the settings as they were.
        var file = Path.Combine(mHome, "settings.json");
        var kept = File.ReadAllBytes(file);
        StoredSettings.DeleteAll();
        Stage.Reset();
        File.WriteAllBytes(file, kept);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(StoredSettings.GetText("child"), Is.EqualTo("Mia; \"the\" first"));
            Assert.That(StoredSettings.GetFloat("volume"), Is.EqualTo(.25f));
            Assert.That(StoredSettings.GetInt("rounds"), Is.EqualTo(3));
            Assert.That(StoredSettings.GetInt("child", 7), Is.EqualTo(7));
        }
        if (!OperatingSystem.IsWindows())
            Assert.That(File.GetUnixFileMode(file), Is.EqualTo(UnixFileMode.UserRead | UnixFileMode.UserWrite));

        Stage.Reset();
        File.WriteAllText(file, "{\"child\": ");
        Assert.That(StoredSettings.Has("child"), Is.False);
        Assert.That(File.Exists(file + ".damaged"));
    }

    [Test]
    public void OnlyChangedSettingsAreWritten()
    {
        var file = Path.Combine(mHome, "settings.json");
        StoredSettings.Set("rounds", 3);
        Stage.Tick();
        File.Delete(file);
        StoredSettings.Set("rounds", 3);
        Stage.Tick();
        Assert.That(file, Does.Not.Exist);
        StoredSettings.Set("rounds", 4);
        Stage.Tick();
        Assert.That(file, Does.Exist);
    }

    [TestCase("https://example.org/terms", true)]
    [TestCase("file:///etc/passwd", false)]
    [TestCase("calc.exe", false)]
    public void OnlyWebPagesAreOpened(string address, bool opens) =>
        Assert.That(Device.OpenAddress(address), Is.EqualTo(opens));
}
