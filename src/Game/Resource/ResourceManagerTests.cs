namespace Zidaz.Tests;

using DEZidaz;
using DEZidaz.Content;

/// <summary>Loading, sharing and releasing resources; levels that fail to load.</summary>
public class ResourceManagerTests
{
    private const string Options = "RS_DATA/options";

    private readonly List<string> mHeard = [];

    [TestCase("scene/Forest.korvane", "RS_SCENE/forest")]
    [TestCase("shareddata/Icons", "RS_DATA/Icons")]
    [TestCase("contentdata/Maps/Level1.korvane", "RS_CONTENT/Maps/level1")]
    [TestCase("Sounds/Click.kelbox", "Sounds/click")]
    [TestCase("data/Pets.KORVANE", "RS_DATA/Pets.KORVANE")]
    [TestCase("RS_SOUND/Intro", "RS_SOUND/Intro")]
    public void AddressesHaveOneForm(string address, string form) =>
        Assert.That(ResourceManager.FormatBundleURL(address), Is.EqualTo(form));

    [Test]
    public void AnArchiveIsSharedAndReleased()
    {
        using var game = HeadlessGame.Start("AlphabetSoundBox", overHttp: true);
        mHeard.Clear();
        Assert.That(ResourceManager.Load(Options, Hear, inUserData: "one"), Is.Null);
        ResourceManager.Load("data/Options.korvane", Hear, inUserData: "other");
        game.RunUntil(() => mHeard.Count == 2, "the archive");
        Assert.That(mHeard, Is.EqualTo(new[] { "one: COMPLETE", "other: COMPLETE" }));
        var archive = (Archive)ResourceManager.Load(Options, Hear, inUserData: "late")!;
        using (Assert.EnterMultipleScope())
        {
            Assert.That(mHeard[^1], Is.EqualTo("late: COMPLETE"));
            Assert.That(archive.Names.Count, Is.Positive);

            Assert.That(ResourceManager.Unload(Options), Is.False);
            Assert.That(ResourceManager.Unload(Options), Is.False);
            Assert.That(archive != null);
            Assert.That(ResourceManager.Unload(Options));
            Assert.That(archive == null);
        }
        ResourceManager.Load("RS_DATA/nowhere", Hear, inUserData: "lost");
        game.RunUntil(() => mHeard.Count == 4, "the failure");
        Assert.That(mHeard[^1], Is.EqualTo("lost: ERROR"));
        Assert.That(ResourceManager.GetCurrentLoadEvent("RS_DATA/nowhere"), Is.EqualTo(ResourceLoadEvent.NONE));
    }

    [Test]
    public void AListOfArchivesEndsWithoutTheMissingOne()
    {
        using var game = HeadlessGame.Start("AlphabetSoundBox", overHttp: true);
        var loader = new BundleLoader();
        foreach (var name in new[] { Options, Options, "RS_DATA/nowhere" })
            loader.ProcessBundle(name);
        Files.Write("/data/lists.xml", "<Workbook><Worksheet><Table/></Worksheet></Workbook>"u8.ToArray());
        loader.LoadMainTable("file:///data/lists.xml", "tnMain");
        game.RunUntil(loader.IsLoading, "the workbook");
        game.RunUntil(() => !loader.IsLoading(), "both answers");
        Assert.That((loader.BundleNames.Count, loader.Bundles.Count), Is.EqualTo((2, 1)));
    }

    [Test]
    public void OnlyKeptPicturesOutliveTheirScene()
    {
        using var game = HeadlessGame.Start("AlphabetSoundBox");
        mHeard.Clear();
        Files.Write("/data/a.png", new Texture(4, 4).EncodePng());
        Files.Write("/data/b.png", new Texture(4, 4).EncodePng());
        ResourceManager.LoadLevel("MainMenuZVQ");
        ResourceManager.Load("file:///data/a.png", Hear, inDontDestroy: true, inUserData: "kept");
        ResourceManager.Load("file:///data/b.png", Hear, inUserData: "other");
        game.RunUntil(() => mHeard.Count == 2, "both pictures");
        Assert.That(mHeard.Order(), Is.EqualTo(new[] { "kept: COMPLETE", "other: ERROR" }));
    }

    /// <summary>File names of lesson images contain a colon.</summary>
    [Test]
    public void APictureOnceFetchedNeedsNoServer()
    {
        using var game = HeadlessGame.Start("AlphabetSoundBox");
        mHeard.Clear();
        const string picture = "http://home/contentdata/game%3AMunch.png";
        FileUtil.SaveDownload(picture, 0, new Texture(4, 4).EncodePng());
        game.StopServer();
        ResourceManager.Load(picture, Hear, inUserData: "cached");
        game.RunUntil(() => mHeard.Count == 1, "the picture");
        game.RestartServer();
        Assert.That(mHeard[0], Is.EqualTo("cached: COMPLETE"));
    }

    /// <summary>A power failure can cut off a file while its header still states the full size.</summary>
    [TestCase(0, ExpectedResult = true)]
    [TestCase(1, ExpectedResult = false)]
    public bool OnlyAnIntactCopyIsUsed(int missingBytes)
    {
        using var game = HeadlessGame.Start("AlphabetSoundBox");
        const string address = "http://home/contentdata/game%3AMunch.png";
        FileUtil.SaveDownload(address, 0, new Texture(4, 4).EncodePng());
        var copy = FileUtil.GetTemporaryCacheSavePathForURL(address)!;
        Files.Write(copy, Files.ReadBytes(copy)[..^missingBytes]);
        Texture? picture = null;
        ResourceManager.Load(address, (_, _, _, loaded, _) => picture = loaded as Texture);
        game.RunUntil(() => picture != null, "the picture");
        return picture!.Width == 4;
    }

    [Test]
    public void AMissingLevelLeadsBack()
    {
        using var game = HeadlessGame.Start("AlphabetSoundBox");
        ResourceManager.LoadLevel("MainMenuZVQ");
        game.RunUntil(() => Stage.Scene.Name == "MainMenuZVQ" && !ResourceManager.pLevelLoadingScreen, "the village");
        ResourceManager.LoadLevel("Nowhere");
        game.RunUntil(() => UIErrorHandler.pInstance != null, "the notice");
        Assert.That((Stage.Scene.Name, ResourceManager.pLevelLoadingScreen), Is.EqualTo(("MainMenuZVQ", false)));
        game.RunUntil(
            () => SoundChannel.FindChannel("VO_Pool", "VOChannel")!.pClipName == "level-missing",
            "its voice"
        );
        Shots.Save("level-missing");
    }

    [Test]
    public void ADamagedLoginIsNotTheNetworksFault()
    {
        using var game = HeadlessGame.Start();
        var folder = Directory.CreateTempSubdirectory("damaged").FullName;
        File.WriteAllText(Path.Combine(folder, "LoginGuest.xml"), "<scene>");
        Library.Use(
            new SourceFolder(folder),
            new ArchiveFile(Path.Combine(ContentFolder.Path, ContentFolder.ProgramArchive))
        );
        game.RunUntil(() => ResourceManager.pDamagedLevel == "LoginGuest", "the notice for whoever runs the program");
        Assert.That(UIErrorHandler.pInstance == null);
    }

    /// <summary>An incomplete copy of the program must not show a busy cursor forever.</summary>
    [TestCase(false)]
    [TestCase(true)]
    public void AProgramWithoutItsArchivesIsToldAsDamaged(bool hasHalfTheirList)
    {
        using var game = HeadlessGame.Start();
        Files.App = Directory.CreateTempSubdirectory("damaged").FullName;
        if (hasHalfTheirList)
        {
            var list = File.ReadAllBytes(Path.Combine(ContentFolder.Path, "assets/zidaz.korvane"));
            Directory.CreateDirectory(Path.Combine(Files.App, "assets/data"));
            File.WriteAllBytes(Path.Combine(Files.App, "assets/zidaz.korvane"), list[..(list.Length / 2)]);
            File.WriteAllText(Path.Combine(Files.App, "assets/data/PrefetchList_Zidaz.xml"), "<PrefetchList/>");
        }
        game.RunUntil(() => ResourceManager.pDamagedLevel == "LoginGuest", "the notice for whoever runs the program");
    }

    [Test]
    public void TheLoadScreenTellsWhatComes()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ", grade: Grade.Kindergarten);
        game.RunUntil(() => !ResourceManager.pLevelLoadingScreen, "the village");
        OrvaloContentManager.pSelectedGame = new UserProductMap { ActivityType = "Puzzles" };
        ResourceManager.LoadLevelStarted += Fail;
        ResourceManager.LoadLevelCompleted += Fail;
        try
        {
            ResourceManager.LoadLevel("AlphabetSoundBox");
            Stage.Tick();
            var screen = Stage.Find("PfUILoadScreen")!;
            var kind = screen.FindChild("Kind")!.Get<Image>()!;
            Assert.That((kind.Enabled, kind.Sprite!.Name), Is.EqualTo((true, "kind-puzzles")));
            Assert.That(screen.FindChild("Plate")!.Get<Image>()!.Color.ToString(), Is.EqualTo("#E2F8CFE0"));
            Shots.Save("load-puzzles");
            game.RunUntil(
                () => Stage.Scene.Name == "AlphabetSoundBox" && !ResourceManager.pLevelLoadingScreen,
                "the level, whoever fails to listen"
            );
            OrvaloContentManager.pSelectedGame = null;
            ResourceManager.LoadLevel("MainMenuZVQ");
            Stage.Tick();
            Assert.That(
                Stage.Find("PfUILoadScreen")!.FindChild("Kind")!.Get<Image>()!.Enabled,
                Is.False,
                "nothing before the harbour's picture"
            );
        }
        finally
        {
            ResourceManager.LoadLevelStarted -= Fail;
            ResourceManager.LoadLevelCompleted -= Fail;
        }

        static void Fail(string level) => throw new InvalidOperationException(level);
    }

    private void Hear(string url, ResourceLoadEvent loadEvent, float progress, object? loaded, object? userData)
    {
        if (loadEvent != ResourceLoadEvent.PROGRESS)
            mHeard.Add($"{userData}: {loadEvent}");
    }
}
