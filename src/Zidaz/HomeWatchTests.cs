namespace Zidaz.Tests;

using DEZidaz;
using Zidaz.Desktop;
using Zidaz.Program;

public class HomeWatchTests
{
    [Test]
    public void GrownUpsHearOneThingAfterAnother()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        new SceneObject("Watch").Add<HomeWatch>().Home = game.Home;
        game.RunUntil(() => Stage.FindFirst<CommonLevel>()!.pInitialized, "the village");
        game.Tap("BtnOptions");
        game.RunUntil(() => UI._GlobalExclusiveUI is UIOptions, "the options, from where a new password is asked for");
        game.Home.UnsentEmails.Enqueue("/nowhere/letter.png");
        game.Home.WasRecovered = true;
        game.Home.IsLost = true;
        SoundMixer.IsDeviceMissing = true;
        var help = Library.Load<SoundClip>("certificate-register");
        foreach (
            var (text, answer) in new[]
            {
                ("We've repaired it", "BtnOK"),
                ("you'll have to start over", "BtnOK"),
                ("open it", "BtnYes"),
                ("/nowhere as letter.png", "BtnOK"),
                ("speakers", "BtnOK"),
            }
        )
        {
            game.RunUntil(
                () => Stage.FindFirst<UIGenericDB>() is { } dialog && dialog._TxtDialog!.pText.Contains(text),
                text
            );
            if (answer == "BtnYes")
                game.RunUntil(() => Speech.IsSaying(help), "a word for the child who has sent a certificate");
            game.Run(.5f);
            game.Tap("PfUIGenericDB/Panel/Buttons/" + answer);
        }
        game.Run(2);
        SoundMixer.IsDeviceMissing = false;
        Assert.That(UI._GlobalExclusiveUI, Is.TypeOf<UIOptions>(), "each is said once");
    }

    [TestCase("ParentCenter", "certificate.png")]
    [TestCase("MainMenuZVQ", "password.txt")]
    public void AParentIsNotSentForAGrownUp(string scene, string email)
    {
        using var game = HeadlessGame.Start(scene);
        new SceneObject("Watch").Add<HomeWatch>().Home = game.Home;
        game.Home.UnsentEmails.Enqueue("/nowhere/" + email);
        game.RunUntil(() => UI._GlobalExclusiveUI is UIGenericDB, "the question");
        for (var tick = 0; tick < 20; tick++)
        {
            game.Run(.1f);
            Assert.That(Speech.IsSaying(Library.Load<SoundClip>("certificate-register")), Is.False);
        }
    }

    [Test]
    public void AFullDiskIsOnTopOfWhatFollowsFromIt()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        new SceneObject("Watch").Add<HomeWatch>().Home = game.Home;
        game.RunUntil(() => Stage.FindFirst<CommonLevel>()!.pInitialized && UserState.pIsReady, "the village");
        game.Ask(database => database.Value<long>("PRAGMA max_page_count = 1"));
        UserState.pPairData!.SetValueAndSave("Long", new string('x', 200_000));
        game.RunUntil(() => UI._GlobalExclusiveUI is UIGenericDB, "the message");
        GameUtilities.Tell("The home server isn't responding.");
        game.Run(.5f);
        Assert.That(((UIGenericDB)UI._GlobalExclusiveUI!)._TxtDialog!.pText, Does.Contain("disk is full"));
    }

    [Test]
    public void AFamilysFolderBelongsToOneGameAtATime()
    {
        using var game = HeadlessGame.Start();
        Assert.That(() => GameHome.Open(game.Home.Folder, ContentFolder.Path), Throws.TypeOf<FolderInUseException>());
    }

    [Test]
    public void AfterATroubleTheFolderIsFreeForAnotherTry()
    {
        var folder = Directory.CreateTempSubdirectory("zidaz-again-").FullName;
        var settings = Path.Combine(Directory.CreateDirectory(Path.Combine(folder, "game")).FullName, "settings.json");
        Stage.Reset();
        using (
            new FileStream(settings, FileMode.Create, FileAccess.Write, FileShare.None, 1, FileOptions.DeleteOnClose)
        )
            Assert.That(() => GameHome.Open(folder, ContentFolder.Path), Throws.TypeOf<IOException>());
        HeadlessGame.Start(folder: folder).Dispose();
    }

    /// <summary>
    /// If the log file can't be written (disk full, no permission), no exception shows beside the plain message for grown-ups.
    /// </summary>
    [Test]
    public void ALogWithoutAFileMakesNoNoise()
    {
        var folder = Directory.CreateTempSubdirectory("zidaz-log-").FullName;
        Directory.CreateDirectory(Path.Combine(folder, "game/data/DeviceLog.txt"));
        var said = new StringWriter();
        Log.Transcript = TextWriter.Synchronized(said);
        using var game = HeadlessGame.Start(folder: folder);
        game.RunUntil(() => Stage.Find("PfLogConsole") != null, "the log");
        Assert.That($"{said}", Does.Not.Contain("Exception"));
    }

    [Test]
    public async Task TheLogBeginsBeforeTheFirstScene()
    {
        Stage.Reset();
        await using var home = GameHome.Open(null, ContentFolder.Path, prepare: () =>
            Program.Prepare(new WindowOptions { IsOffscreen = true }, new StartOptions())
        );
        Log.Warn("An early warning");
        Program.Begin(null);
        while (Stage.FindFirst<ProductStartup>() == null)
            Stage.Tick();
        Stage.Tick();
        Assert.That(Stage.FindAll<LogConsole>(), Has.Count.EqualTo(1));
        Assert.That(
            Files.ReadText("/data/DeviceLog.txt"),
            Does.StartWith("Engine : " + Stage.Version).And.Contain("An early warning")
        );
    }

    [Test]
    public void ATroubleIsCalledWhatItIs()
    {
        var missing = new DllNotFoundException("Unable to load 'SDL3'. In order to help diagnose loading problems, …");
        Assert.That(
            StartTrouble.Explain(new TypeInitializationException("SDL", missing), "/home"),
            Does.EndWith("(Unable to load 'SDL3')")
        );
        var old = new DllNotFoundException("… version `GLIBC_2.33' not found (required by libSDL3.so)");
        Assert.That(StartTrouble.Explain(old, "/home"), Does.Contain("system is too old"));
        var denied = new UnauthorizedAccessException("Access is denied.", new IOException("Permission denied"));
        Assert.That(StartTrouble.Explain(new AggregateException(denied), "/home"), Does.Contain("isn't allowed"));
        Assert.That(
            StartTrouble.Explain(new Microsoft.Data.Sqlite.SqliteException("locked", 5), "/home"),
            Does.StartWith("Another program")
        );
        Assert.That(StartTrouble.Explain(new EndOfStreamException(), "/home"), Does.Contain("reinstall it"));
        Assert.That(StartTrouble.Explain(new IOException(), "/home"), Does.Contain("disk may be full"));
    }
}
