/*
 * Runs the game headless through downloads, lost connections, startup checks and scene changes,
 * and looks at the scene, the dialogs and the managers' static state. The usual course is to start
 * a scene, break something with StopServer or a changed setting, and let RunUntil advance the game
 * until the expected state appears. BeginDownload brings the prefetch up to the point where it
 * waits to be started, and DownloadAll takes it from there to the end. Tests that need the
 * connection watched add a ConnectivityMonitor themselves.
 */
namespace Zidaz.Tests;

using DEZidaz;
using DEZidaz.Content;

/// <summary>Tests of everything around the games: downloads, an unavailable server, and versions.</summary>
public class ShellTests
{
    [Test]
    public void TheFirstDownloadBringsAllArchives()
    {
        // Both starts share this folder, and the first game is disposed before the second begins,
        // so what the second finds can only come from the disk.
        var folder = Directory.CreateTempSubdirectory("zidaz-download-").FullName;
        using (var game = HeadlessGame.Start("AlphabetSoundBox", folder, overHttp: true))
            DownloadAll(game);
        using (var game = HeadlessGame.Start("AlphabetSoundBox", folder, overHttp: true))
            Assert.That(BeginDownload(game).pDownloadBundleCount, Is.Zero, "the next start has them");
    }

    /// <summary>
    /// ShowDownloadProgress isn't called here, so the outage has to be survived without the
    /// progress display.
    /// </summary>
    [Test]
    public void ADownloadThatNobodySeesWaitsForTheServerToo()
    {
        using var game = HeadlessGame.Start("AlphabetSoundBox", overHttp: true);
        new SceneObject("Watch").Add<ConnectivityMonitor>();
        var prefetch = BeginDownload(game);
        prefetch.StartPrefetch();
        game.RunUntil(() => prefetch.pCompletedCount > 20, "some of them");
        game.StopServer();
        game.Run(12);
        Assert.That(PrefetchManager.pIsReady, Is.False);
        game.RestartServer();
        // Counted after the restart, so the twenty that follow can't be archives from before the
        // outage.
        var before = prefetch.pCompletedCount;
        game.RunUntil(() => prefetch.pCompletedCount > before + 20, "more of them");
    }

    [Test]
    public void AnArchiveThatNeverArrivesIsLeftForLater()
    {
        using var game = HeadlessGame.Start("AlphabetSoundBox", overHttp: true);
        // The entries are copied before the list is emptied, then put back behind one that the
        // server doesn't have. The download therefore meets a failure with the real archives still
        // to fetch.
        var versions = (IDictionary<string, AssetVersion>)WWWAsync.pVersionList;
        var others = versions.ToArray();
        versions.Clear();
        versions["RS_DATA/Lost"] = AssetVersion.CreateDefault("RS_DATA/Lost");
        foreach (var (name, version) in others)
            versions[name] = version;
        var prefetch = BeginDownload(game);
        prefetch.StartPrefetch();
        PrefetchManager.ShowDownloadProgress();
        game.RunUntil(() => PrefetchManager.pError, "the failure");
        // One short of the total, because the lost archive never completes.
        game.RunUntil(() => prefetch.pCompletedCount == prefetch.pDownloadBundleCount - 1, "all others");
        // Once the others are in, the manager's own idle limit has to pass before it gives up on
        // the last one.
        game.Run(PrefetchManager.IDLE_TIME_OUT);
        game.RunUntil(() => PrefetchManager.pIsReady, "the end of the download");
        // Giving up also has to clear the error and leave no dialog behind. As a pair, both values
        // appear in a failure message.
        Assert.That((PrefetchManager.pError, Stage.Find("PfUIGenericDB") == null), Is.EqualTo((false, true)));
    }

    [Test]
    public void ANewChildSeesWhatAwaitsItWhileItLoads()
    {
        // No scene is named, so the game takes its normal way in, by the question for a name.
        using var game = HeadlessGame.Start(overHttp: true);
        game.RunUntil(
            () => Stage.FindFirst<UIFUEEnterName>() is { pVisibleInHierarchy: true },
            "the question for the name"
        );
        game.Run(1);
        game.Tap("EnterName/Panel/Name");
        game.Type("Mia");
        game.Tap("EnterName/Panel/Agree");
        game.Tap("EnterName/Panel/Start");
        foreach (var screen in new[] { "Lessons", "Stories" })
        {
            game.RunUntil(() => Stage.Find("Screens/" + screen) != null, screen);
            game.Run(1);
            Shots.Save("shell-download-" + screen);
            // The button may still be disabled while its screen is already there, and a tap would
            // then be lost.
            game.RunUntil(
                () => Stage.Find("Screens/Next")!.Get<UIWidget>()!.pState == WidgetState.INTERACTIVE,
                "the way on"
            );
            game.Tap("Screens/Next");
        }
        game.SkipTheOpening();
        game.RunUntil(() => Stage.FindFirst<UIFUEHello>() != null, "the child's own page");
    }

    [Test]
    public void EveryPlaceHasWordsWhileItLoads()
    {
        using var game = HeadlessGame.Start("MapHarbour");
        // Starts with the configured places that have a scene. Those with loading texts are struck
        // out below, so whatever remains has no words.
        var silent = GameConfig.pInstance!._KeyData.Select(entry => entry._Web).Where(Library.HasScene).ToList();
        // Without this check an empty configuration would pass the test.
        Assert.That(silent, Is.Not.Empty);
        silent.RemoveAll(place =>
        {
            // Fresh for each place, since they go in by reference and could carry over the texts
            // of the place before.
            List<LocaleString>? texts = null;
            var delay = 0f;
            LoadingTextData.GetLoadTextData(LoadingTextType.SCENE_LOAD, place, ref texts, ref delay);
            return texts is { Count: > 0 };
        });
        Assert.That(silent, Is.Empty);

        game.RunUntil(() => !ResourceManager.pLevelLoadingScreen, "the map");
        var lesson = UserProductMap.pProductMapData!.SubGroup![0].SubGroup![0].SubGroup!;
        Map.Launch(PlayedFrom.FreePlay, lesson.Find(step => step.GameName == "Quiz"), "Quiz");
        // A single tick, so that the loading screen is still up when its text is read.
        Stage.Tick();
        Shots.Save("shell-load-game");
        Assert.That(Stage.Find("PfUILoadScreen/TxtLoading")!.Get<UIWidget>()!.pText, Is.EqualTo("Quiz"));
    }

    [Test]
    public void EachGameOfTheListAsksItsOwnQuestions()
    {
        using var game = HeadlessGame.Start("Hub");
        foreach (var name in new[] { "Quiz", "Memory" })
        {
            // The round before ended inside a game, so the list has to be loaded again.
            ResourceManager.LoadLevel("Hub");
            game.RunUntil(() => Stage.FindFirst<UIHub>() != null && !ResourceManager.pLevelLoading, "the list");
            var list = Stage.FindFirst<UIHub>()!;
            // The click goes straight to the menu's receiver, so it doesn't matter where the entry
            // lies on the screen.
            list.pEventReceiver.TriggerOnClick(list._Menu.FindWidget(name)!, null);
            game.RunUntil(() => Stage.Scene.Name == name && !ResourceManager.pLevelLoadingScreen, name);
            Assert.That(OrvaloContentManager.pSelectedGame!.GameName, Is.EqualTo(name));
        }
    }

    [Test]
    public void TheVillageWaitsForTheServer()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        new SceneObject("Watch").Add<ConnectivityMonitor>();
        // With the server up, twelve seconds under the monitor must not bring a notice.
        game.Run(12);
        Assert.That(UIErrorHandler.pInstance, Is.Null);
        game.StopServer();
        game.RunUntil(() => UIErrorHandler.pInstance != null, "the notice");
        game.Run(.5f);
        Shots.Save("shell-offline");
        Assert.That(UIErrorHandler.pInstance!.pErrorMessageType, Is.EqualTo(ErrorMessageType.CONNECTION_UNAVAILABLE));
        Assert.That(AvAvatar.pState, Is.EqualTo(AvatarState.PAUSED));
        // Trying again while the server is away must not close the notice.
        game.Tap("OKBtn");
        game.Run(1);
        Assert.That(UIErrorHandler.pInstance != null, "it stays as long as the server is away");
        // A scene that is added while the notice is open must not keep it from closing or the
        // avatar from waking.
        Stage.LoadScene("AlphabetSoundBox", add: true);
        game.Run(1);
        game.RestartServer();
        game.Tap("OKBtn");
        game.Run(1);
        Assert.That(UIErrorHandler.pInstance == null, "a retry asks at once");
        Assert.That(AvAvatar.pState, Is.EqualTo(AvatarState.IDLE));
    }

    /// <summary>
    /// The server fails on the way to a map. The child stays in the game, since the login would ask for a password that it doesn't know.
    /// With a connectivity monitor, the message closes by itself.
    /// </summary>
    [TestCase(false)]
    [TestCase(true)]
    public void WhoPlaysStaysInTheGameWithoutTheServer(bool isWatched)
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        if (isWatched)
            new SceneObject("Watch").Add<ConnectivityMonitor>();
        game.Run(2);
        game.StopServer();
        ResourceManager.LoadLevel("MapHarbour");
        game.RunUntil(() => UIErrorHandler.pInstance != null, "the notice");
        game.Tap("Skipping/Skip");
        // The notice has to hold the exclusive input before its button is tapped.
        game.RunUntil(() => UI._GlobalExclusiveUI is UIErrorHandler, "the notice alone");
        game.RestartServer();
        if (isWatched)
            game.RunUntil(() => UIErrorHandler.pInstance == null, "the end of the notice");
        else
            game.Tap("PfUIErrorHandler/Panel/OKBtn");
        game.Run(5);
        Shots.Save("shell-map-again");
        using (Assert.EnterMultipleScope())
        {
            Assert.That(Stage.Scene.Name, Is.EqualTo("MapHarbour"));
            Assert.That(UIErrorHandler.pInstance == null);
            Assert.That(ResourceManager.pLevelLoadingScreen, Is.False);
        }
    }

    /// <summary>
    /// The game can't load its questions, so two messages follow each other: the notice closes by
    /// itself once the server is back, and the dialog behind it leads to the village.
    /// </summary>
    [Test]
    public void AGameWithoutItsQuestionsLeadsBackOnceTheServerIsThere()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        new SceneObject("Watch").Add<ConnectivityMonitor>();
        game.Run(2);
        game.StopServer();
        ResourceManager.LoadLevel("Quiz");
        game.RunUntil(() => UIErrorHandler.pInstance != null, "the notice");
        game.Run(12);
        game.RestartServer();
        game.RunUntil(() => UIErrorHandler.pInstance == null, "the end of the notice");
        game.Tap("PfUIGenericDB/Panel/Buttons/BtnOK");
        game.RunUntil(
            () => Stage.Scene.Name == "MainMenuZVQ" && !ResourceManager.pLevelLoadingScreen,
            "the village again"
        );
    }

    /// <summary>
    /// A higher first or second number forces the upgrade, a higher third one recommends it. A
    /// third number that just the server has counts as a recommendation, one that just the build
    /// has as unknown, and an empty server version asks for nothing.
    /// </summary>
    [TestCase("2.3.1", "2.3.1", VersionStatus.NoUpgradeRequired)]
    [TestCase("2.3.1", "2.4.0", VersionStatus.MustUpgrade)]
    [TestCase("2.3.1", "3.0", VersionStatus.MustUpgrade)]
    [TestCase("2.3.1", "2.3.2", VersionStatus.UpgradeRecommended)]
    [TestCase("2.3", "2.3.0", VersionStatus.UpgradeRecommended)]
    [TestCase("2.3.1", "2.3", VersionStatus.UnknownVersion)]
    [TestCase("2.3.1", "", VersionStatus.NoUpgradeRequired)]
    public void AnOldBuildIsToldSo(string local, string server, VersionStatus status) =>
        Assert.That(ProductStartup.Compare(local, server), Is.EqualTo(status));

    /// <summary>
    /// Version 99.0 calls for an upgrade in both cases. With an address entry the startup stays at
    /// its message; without one it goes on to the login.
    /// </summary>
    [TestCase("<ProductUpgradeURLData />", "Startup")]
    [TestCase("", "LoginGuest")]
    public void AnUpdateIsOnlyRequiredIfItCanBeFound(string addresses, string place)
    {
        using var game = HeadlessGame.Start();
        game.RunUntil(() => Stage.FindFirst<ProductStartup>() != null, "the startup");
        var startup = Stage.FindFirst<ProductStartup>()!;
        // Both paths are replaced as soon as the startup object exists, before the game runs on
        // and reads them.
        startup._ProductVersionAssetPath = Write(
            "<ProductVersion><Product><ProductID>51</ProductID><Version>99.0</Version></Product></ProductVersion>"
        );
        startup._ProductUpdateAssetPath = Write($"<ProductUpdateData>{addresses}</ProductUpdateData>");
        game.RunUntil(
            () => Stage.Find("PfUIGenericDB") != null || Stage.Scene.Name == "LoginGuest",
            "the message or the way on"
        );
        Assert.That(Stage.Scene.Name, Is.EqualTo(place));

        string Write(string text)
        {
            // The length serves as the name: an update text without addresses has 39 characters
            // and becomes 39.xml. Texts within one test therefore need different lengths.
            var file = $"/data/{text.Length}.xml";
            Files.Write(file, text);
            return "file://" + file;
        }
    }

    [Test]
    public void TooLittleMemoryIsToldBeforeAnythingElse()
    {
        using var game = HeadlessGame.Start();
        // The shift turns 200 MB into 209,715,200 bytes. It is set before the game has run, so the
        // startup check sees it.
        Device.Facts = Device.Facts with { TotalMemory = 200L << 20, GraphicsMemoryMB = 100 };
        game.RunUntil(() => Stage.Find("PfUIGenericDB") != null, "the notice");
        game.Run(1);
        Shots.Save("shell-memory");
        // Still null, which shows that the notice comes before the configuration is loaded.
        Assert.That(ProductConfig.pInstance, Is.Null);
        game.Tap("BtnOK");
        game.RunUntil(() => Stage.Scene.Name == "LoginGuest", "the way on");
    }

    [Test]
    public void RestingServicesAreTold()
    {
        using var game = HeadlessGame.Start();
        game.RunUntil(() => ServerDown.pIsReady, "the notice");
        // Set once the real notice has been read, so that loading can't overwrite it.
        ServerDown.pInstance!.Down = true;
        ServerDown.pInstance.Message =
        [
            new ServerDownMessage
            {
                Locale = "en-US",
                Title = "Good night",
                Text = "The harbour sleeps until the morning.",
            },
        ];
        game.RunUntil(() => Stage.Find("ServerDown") != null, "the dialog");
        game.Run(1);
        Shots.Save("shell-rest");
        // Two more seconds show that the startup doesn't move on behind the dialog.
        game.Run(2);
        Assert.That(Stage.Scene.Name, Is.EqualTo("Startup"));
    }

    /// <summary>
    /// Returns with the list of missing archives worked out and nothing started, so callers can
    /// read the counts first and have to call StartPrefetch themselves.
    /// </summary>
    private static PrefetchManager BeginDownload(HeadlessGame game)
    {
        Library.Load<Template>("PfUIPrefetch")!.Copy();
        PrefetchManager.Init(false, "");
        var prefetch = PrefetchManager.pInstance!;
        game.RunUntil(() => prefetch.pPrefetchState == PrefetchManager.PrefetchState.WAIT_FOR_START, "the list");
        return prefetch;
    }

    private static void DownloadAll(HeadlessGame game)
    {
        var prefetch = BeginDownload(game);
        Assert.That(prefetch.pDownloadBundleCount, Is.GreaterThan(100));
        Assert.That(prefetch.pTotalBundlesSize, Is.Positive);
        prefetch.StartPrefetch();
        PrefetchManager.ShowDownloadProgress();
        game.RunUntil(() => prefetch.pCompletedCount > 20, "some of them");
        Shots.Save("shell-download");
        // The download waits for the server without losing anything.
        game.StopServer();
        game.RunUntil(() => PrefetchManager.pError, "the notice");
        game.RestartServer();
        // This test adds no ConnectivityMonitor, so the flag is set by hand once the server is
        // back.
        Utilities._ConnectedToInternet = true;
        game.RunUntil(() => PrefetchManager.pIsReady, "the end of the download");
        Assert.That(prefetch.pCompletedCount, Is.EqualTo(prefetch.pDownloadBundleCount));
        // Version entries that aren't bundles are left out, since the cache check is about
        // bundles.
        Assert.That(
            WWWAsync
                .pVersionList.Values.Where(entry => ResourceManager.IsBundle(entry.AssetName))
                .All(entry => ResourceManager.IsBundleCached(entry.AssetName))
        );
    }
}
