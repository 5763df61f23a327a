namespace Zidaz.Tests;

using System.Globalization;
using DEZidaz;
using DEZidaz.Certificate;
using DEZidaz.Content;
using DEZidaz.Currency;
using DEZidaz.EndOfContent;
using DEZidaz.Store;

/// <summary>Tests of a child's way through the lands, from lesson to lesson.</summary>
public class MapTests
{
    private static List<UserProductMap> Lands => UserProductMap.pProductMapData!.SubGroup!;

    [Test]
    public void ALessonLeadsThroughItsGamesToTheNextStone()
    {
        using var game = HeadlessGame.Start("MapHarbour");
        Arrive(game);
        var lessons = Map.pCurrentMap!.SubGroup!;
        Assert.That(States(), Is.EqualTo("A" + new string('I', lessons.Count - 1)));

        game.Tap("Dot2");
        game.Run(2);
        Assert.That(Map._ActivatedDotIndex, Is.EqualTo(-1));
        Assert.That(UI._GlobalExclusiveUI == null, "what waits doesn't open");
        OpenLesson(game, "Dot1");
        Map.OnGameExit();
        Arrive(game);
        Assert.That(Map._ActivatedDotIndex, Is.Zero, "who leaves a game stands at its stone");
        Assert.That(UI._GlobalExclusiveUI == null);

        OpenLesson(game, "Dot1");
        foreach (var played in lessons[0].SubGroup!)
        {
            game.RunUntil(
                () =>
                    Stage.Scene.Name == MiniGamesConfig.GetGameData(played.GameName)!._Scene
                    && !ResourceManager.pLevelLoading,
                $"the game {played.GameName}"
            );
            Assert.That(OrvaloContentManager.pSelectedGame, Is.SameAs(played));
            Assert.That(Map.ShowFullScreenRewardDB(), Is.EqualTo(played == lessons[0].SubGroup![^1]));
            Complete(played);
            Map.OnGameComplete();
        }
        Arrive(game);
        game.RunUntil(() => Stage.Find("Dot2")!.Get<Dot>()!._Active, "the next stone");
        Assert.That(States(), Does.StartWith("CA"));
        OpenLesson(game, "Dot2");
    }

    [Test]
    public void ACertificateBearsTheDayWhereTheFamilyLives()
    {
        using var game = HeadlessGame.Start("MapHarbour");
        Arrive(game);
        var home = System.Environment.GetEnvironmentVariable("TZ");
        var ahead = DateTime.UtcNow.Hour < 12 ? -12 : 12;
        System.Environment.SetEnvironmentVariable("TZ", $"Etc/GMT{-ahead:+0;-0}");
        TimeZoneInfo.ClearCachedData();
        try
        {
            UICertificate.Show("Lina", "Harbour", UserInfo.pInstance!.UserID!, UserState.pPairData, null, null);
            game.RunUntil(() => Stage.FindFirst<UICertificate>() != null, "the certificate");
            var day = DateTime.UtcNow.AddHours(ahead).ToString(UICertificate.DateFormat, CultureInfo.InvariantCulture);
            Assert.That(Stage.FindFirst<UICertificate>()!.pData!._Date, Is.EqualTo(day));
        }
        finally
        {
            System.Environment.SetEnvironmentVariable("TZ", home);
            TimeZoneInfo.ClearCachedData();
        }
    }

    [Test]
    public void AFinishedLandGivesItsCertificateOnceAndLeadsOn()
    {
        using var game = HeadlessGame.Start("MapHarbour");
        Arrive(game);
        foreach (var lesson in Lands[0].SubGroup!)
            Complete(lesson);
        Map.LoadMap(0);
        Map._ActivatedDotIndex = 0;
        Arrive(game);
        var voice = SoundChannel.FindChannel(Speech.Pool, "VOChannel")!;
        game.RunUntil(() => voice.pClipName == "map-go-on", "no word of a sign that is out of sight");
        Assert.That(States(), Is.EqualTo(new string('C', Lands[0].SubGroup!.Count)));
        Assert.That(Stage.Find("SignNext")!.FindBelow("Glow")!.Active, "the way on beckons");
        var sign = Stage.Find("SignNext")!.Transform.Position;
        Camera.Main!.Transform.Position = sign + Camera.Main.Get<CameraFollow>()!.GetOffsetFromTarget();
        UICertificate.Show("Lina", "Harbour", UserInfo.pInstance!.UserID!, UserState.pPairData, null, null);
        Assert.That(UserState.pPairData!.KeyExists("HarbourPreschool"), Is.False, "who ends now hasn't seen it");
        game.RunUntil(() => Stage.FindFirst<UICertificate>() != null, "the certificate for a curious parent");
        game.Run(.5f);
        Assert.That(Stage.FindFirst<UICertificate>()!.pData!._IsNew, Is.False);
        game.Tap("BtnNext");
        game.Run(.5f);
        game.Tap("SignNext");
        SoundChannel.StopPool(Speech.Pool);
        Assert.That(UserMessage.CanDisturb, Is.False, "the certificate would cut off what is told on the way");
        game.RunUntil(() => Stage.FindFirst<UICertificate>() is { pData._IsNew: true }, "the child's own celebration");
        game.Run(1);
        Shots.Save("certificate");
        game.RunUntil(() => voice.pClipName == "reward-next", "the way on for a child who waits");
        game.Tap("BtnEmail");
        game.Run(.5f);
        Shots.Save("certificate-guest");
        game.Tap("BtnYes");
        game.RunUntil(() => Stage.FindFirst<UIAgeGate>() != null, "the grown-ups' question");
        game.Tap(Finger.Place(Stage.FindFirst<UIAgeGate>()!._BackButton!.Owner));
        game.Tap("BtnNext");
        game.RunUntil(() => Stage.Scene.Name == "MapForest", "the next land");
        Arrive(game);
        Assert.That(UserState.pPairData!.KeyExists("HarbourPreschool"));
        Assert.That(Map._ActivatedDotIndex, Is.EqualTo(-1));
        game.Tap("SignPrevious");
        game.RunUntil(() => Stage.Scene.Name == "MapHarbour", "the way back");
        Arrive(game);
        Map.Practise(["Map_1"]);
        game.RunUntil(() => Stage.Scene.Name == "MapForest", "the land of a trophy");
        Arrive(game);
        Assert.That(Map._ActivatedDotIndex, Is.EqualTo(-1), "not at a stone that is closed yet");
    }

    /// <summary>
    /// The child has missed the certificate of the first land. It has completed more lands since, and returns to the village once before
    /// the certificate is shown.
    /// </summary>
    [TestCase(2, "MapBeach")]
    [TestCase(4, "MapMountain", TestName = "{m}, also after the year's end")]
    public void AMissedCertificateIsGivenOnTheWayToTheLessonsOnce(int learned, string goal)
    {
        var folder = Directory.CreateTempSubdirectory("certificate").FullName;
        using (var game = HeadlessGame.Start("MainMenuZVQ", folder))
        {
            GoToLessons(game, 2);
            Stage.FindFirst<Map>()!.OnExit();
            game.RunUntil(() => Stage.Scene.Name == "MainMenuZVQ" && !ResourceManager.pLevelLoading, "the village");
            GoToLessons(game, learned);
            Assert.That(Stage.Scene.Name, Is.EqualTo("MapHarbour"), "where it was earned");
            game.RunUntil(() => Stage.FindFirst<UICertificate>() is { pData._IsNew: true }, "the certificate");
            game.Run(5);
            Assert.That(Stage.FindFirst<UICertificate>() != null, "it waits for the child");
            game.Tap("BtnNext");
            game.RunUntil(() => Stage.Scene.Name == goal, "the land in which the child learns");
        }
        using (var game = HeadlessGame.Start("MainMenuZVQ", folder))
        {
            GoToLessons(game, learned);
            Assert.That(Stage.Scene.Name, Is.EqualTo(goal), "the same child on another day");
        }

        static void GoToLessons(HeadlessGame game, int learned)
        {
            game.RunUntil(() => UserProductMap.pIsReady && UserState.pIsReady, "the child's lessons");
            Lands.Take(learned).ToList().ForEach(Complete);
            UserState.pPairData!.SetValueAndSave("ForestPreschool", "05-01-2026");
            UserState.pPairData.SetValueAndSave("BeachPreschool", "06-01-2026");
            UserState.AddTutorial("CutsceneHarbour0_Preschool");
            Map.LoadNextUnlockedMap();
            game.RunUntil(() => Stage.FindFirst<Map>() != null && !ResourceManager.pLevelLoading, "the map");
        }
    }

    [Test]
    public void AFinishedLandKeepsAChildThatVisitsIt()
    {
        using var game = HeadlessGame.Start("MapHarbour");
        Arrive(game);
        Complete(Lands[0]);
        Complete(Lands[1]);
        Map.LoadMap(2);
        Arrive(game);
        Map._ActivatedDotIndex = 0;
        Map.LoadGame(0);
        game.RunUntil(() => Stage.Scene.Name != "MapBeach" && !ResourceManager.pLevelLoading, "a new game");
        Map.OnGameExit();
        Arrive(game);
        Map.LoadMap(Lands[1]);
        Arrive(game);
        game.Run(20);
        Assert.That(Stage.Scene.Name, Is.EqualTo("MapForest"));
    }

    [Test]
    public void TheMenuOfLandsLeadsToTheOpenLesson()
    {
        using var game = HeadlessGame.Start("MapHarbour");
        Arrive(game);
        Lands[0].SubGroup!.Take(5).ToList().ForEach(Complete);
        Map.LoadMap(0);
        Map._ActivatedDotIndex = 0;
        Arrive(game);
        game.Tap("BtnMaps");
        game.Run(.5f);
        game.Tap(Finger.Place(Stage.FindFirst<UIMapsMenu>()!.pChildWidgets[0].Owner));
        Arrive(game);
        Assert.That(Map._ActivatedDotIndex, Is.EqualTo(5));
    }

    /// <summary>The child looks at a certificate while its avatar walks to a stone, whose games then wait.</summary>
    [Test]
    public void ACertificateLeadsBackToTheMenuOfLands()
    {
        using var game = HeadlessGame.Start("MapHarbour");
        Arrive(game);
        Complete(Lands[0]);
        Lands[1].SubGroup!.Take(2).ToList().ForEach(Complete);
        Map.LoadMap(Lands[1]);
        Arrive(game);
        game.Tap("Dot1");
        game.Tap("BtnMaps");
        game.Run(.5f);
        game.Tap(Finger.Place(Stage.FindFirst<UIMapsMenu>()!.pChildWidgets[0].FindWidget("Certificate")!.Owner));
        game.Run(8);
        game.Tap("BtnNext");
        game.Run(1);
        Assert.That(UI._GlobalExclusiveUI, Is.InstanceOf<UIMapsMenu>());
        game.Tap("BtnCloseLands");
        game.RunUntil(() => UI._GlobalExclusiveUI is UIGamesPerDot, "the games of the stone");
    }

    [Test]
    public void TwoHandsOnTwoLandsOpenOne()
    {
        using var game = HeadlessGame.Start("MapHarbour");
        Arrive(game);
        Lands.Take(2).ToList().ForEach(Complete);
        Map.LoadMap(2);
        Arrive(game);
        game.Tap("BtnMaps");
        game.Run(.5f);
        var lands = Stage.FindFirst<UIMapsMenu>()!.pChildWidgets;
        // The land with the open lesson comes after the certificate at the end of the first one.
        Vector2[] places = [Finger.Place(lands[2].Owner), Finger.Place(lands[1].Owner)];
        for (var hand = 0; hand < 2; hand++)
            Finger.Press(places[hand], hand);
        for (var hand = 0; hand < 2; hand++)
            Inputs.ReportTouch(hand, TouchPhase.Ended, places[hand]);
        game.RunUntil(() => Stage.Scene.Name == "MapHarbour", "the first land");
        Assert.That(Map.pCurrentMap, Is.SameAs(Lands[0]), "with its own lessons");
        Assert.That(Map._ActivatedDotIndex, Is.EqualTo(Lands[0].SubGroup!.Count - 1), "at the stone of the first hand");
    }

    [Test]
    public void TheChildWalksUpToTheStoneThatItTaps()
    {
        using var game = HeadlessGame.Start("MapForest");
        Arrive(game);
        Lands[1].SubGroup!.Take(2).ToList().ForEach(Complete);
        Map.LoadMap(Lands[1]);
        Arrive(game);
        var child = AvAvatar.pObject!.Transform;
        var (facing, turn) = (child.Forward, 0f);
        Finger.Tap("Dot2");
        game.RunUntil(
            () =>
            {
                turn = Math.Max(turn, Maths.Angle(facing, child.Forward));
                facing = child.Forward;
                return UI._GlobalExclusiveUI is UIGamesPerDot;
            },
            "its games"
        );
        Assert.That(Vector3.Distance(child.Position, Stage.Find("Dot2")!.Transform.Position), Is.LessThan(1.5f));
        Assert.That(turn, Is.LessThan(45), "it turns round bit by bit");
    }

    [Test]
    public void TheChildWalksOverTheStonesOnItsWay()
    {
        using var game = HeadlessGame.Start("MapForest");
        Arrive(game);
        Lands[1].SubGroup!.Take(3).ToList().ForEach(Complete);
        Map.LoadMap(Lands[1]);
        Arrive(game);
        var child = AvAvatar.pObject!.Transform;
        // The path climbs here.
        var stone = Stage.Find("Dot3")!.Transform.Position;
        var feet = new List<float>();
        Finger.Tap("Dot1");
        game.RunUntil(
            () =>
            {
                if (((child.Position - stone) with { Y = 0 }).Length() < .8f)
                    feet.Add(child.Position.Y - stone.Y);
                return UI._GlobalExclusiveUI is UIGamesPerDot;
            },
            "its games"
        );
        Assert.That(feet, Is.Not.Empty.And.All.InRange(.2f, .25f));
    }

    /// <summary>On a path with twelve stones, the avatar touches two at once.</summary>
    [Test]
    public void ANeighbouringStoneOpensToo()
    {
        using var game = HeadlessGame.Start("MapForest");
        Arrive(game);
        Complete(Lands[1]);
        Lands[1].SubGroup!.AddRange(Lands[1].SubGroup!.Take(5).ToList());
        Map.LoadMap(Lands[1]);
        Arrive(game);
        game.Tap("Dot11");
        game.RunUntil(() => UI._GlobalExclusiveUI is UIGamesPerDot, "its games");
    }

    [Test]
    public void TheMenuOfGamesSpeaksAgainToWhoWaitsOrAsks()
    {
        using var game = HeadlessGame.Start("MapHarbour");
        Arrive(game);
        game.Tap("Dot1");
        game.RunUntil(() => UI._GlobalExclusiveUI is UIGamesPerDot, "its games");
        for (var time = 0; time < 2; time++)
        {
            game.RunUntil(() => Speech.IsSaying(Library.Load<SoundClip>("map-pick-game")), "the invitation");
            game.RunUntil(() => !Speech.pIsSpeaking, "its end");
        }
        game.Tap("Games/BtnListen");
        Assert.That(Speech.pIsSpeaking);
    }

    /// <summary>The next land has as many completed lessons as this one had before its last.</summary>
    [Test]
    public void AnOldLessonIsNoNewOneOnTheWayBack()
    {
        using var game = HeadlessGame.Start("MapForest");
        Arrive(game);
        Complete(Lands[0]);
        Lands[1].SubGroup!.SkipLast(1).ToList().ForEach(Complete);
        Map.LoadMap(Lands[1]);
        Arrive(game);
        Map.ShowMap(0);
        game.RunUntil(() => Stage.Scene.Name == "MapHarbour" && Stage.Find("Dot7") != null, "the land before");
        Assert.That(Stage.Find("Dot7")!.FindBelow("Done")!.Active);
    }

    [Test]
    public void WhoPlaysOnceMoreAfterTheLastGameStillGetsTheCertificate()
    {
        using var game = HeadlessGame.Start("MapHarbour");
        Arrive(game);
        Complete(Lands[0]);
        Map._ActivatedDotIndex = Lands[0].SubGroup!.Count - 1;
        Map.LoadGame(0);
        game.RunUntil(() => Stage.Scene.Name != "MapHarbour" && !ResourceManager.pLevelLoading, "a game again");
        Map.OnGameComplete();
        game.RunUntil(() => Stage.FindFirst<UICertificate>() is { pData._IsNew: true }, "the certificate");
    }

    [Test]
    public void WhoHasLearnedAllIsToldOnce()
    {
        using var game = HeadlessGame.Start("MapMountain");
        Arrive(game);
        Lands.ForEach(Complete);
        Map.LoadMap(3);
        game.RunUntil(() => Stage.FindFirst<UICertificate>() != null, "the last certificate");
        game.Tap("BtnNext");
        game.RunUntil(() => Stage.Find("PfFinale/Skipping/Skip") != null, "the film");
        Map.LoadMap(3);
        game.RunUntil(() => Stage.Find("PfFinale") == null, "the child leaves during the film");
        game.Tap("PfFinale/Skipping/Skip");
        game.RunUntil(() => Stage.FindFirst<UIEndContentDB>() != null, "the end of all lessons");
        game.Run(1);
        Shots.Save("end");
        var goOn = Library.Load<SoundClip>("reward-next");
        game.RunUntil(() => Speech.IsSaying(goOn), "the way on for a child who waits");
        game.Tap("BtnOn");
        Assert.That(EndContentManager.pIsComplete);
        Assert.That(UserState.pPairData!.GetIntValue("ContentEndPreschool", -1), Is.EqualTo(3));
        var again = Library.Load<SoundClip>("lesson-review");
        game.RunUntil(() => Speech.IsSaying(again), "what can be done now");
        game.Tap("Dot7");
        game.RunUntil(() => UI._GlobalExclusiveUI is UIGamesPerDot, "the games of a lesson");
        game.Run(1);
        game.Tap(Finger.Place(UI._GlobalExclusiveUI!._BackButton!.Owner));
        game.Run(21);
        Assert.That(
            SoundChannel.FindChannel(Speech.Pool, "VOChannel")!.pClipName,
            Does.Not.StartWith("map-"),
            "no other lesson waits"
        );
        Map.LoadMap(3);
        Arrive(game);
        game.Run(2);
        Assert.That(UI._GlobalExclusiveUI == null, "nothing is celebrated twice");
        game.Tap("BtnHome");
        game.RunUntil(() => Stage.FindFirst<CommonLevel>() is { pInitialized: true }, "the village");
        var village = Stage.FindFirst<VillageManager>()!;
        village._NewPlaces.Clear();
        village._InviteAfter = 2;
        game.RunUntil(() => Speech.IsSaying(again), "the same in the village, where no lesson waits");
    }

    [Test]
    public void TheLastFilmPlaysOnceIfTheParentsHaveBeenTold()
    {
        const string Mail = "MemberMailService";
        using var game = HeadlessGame.Start("MapMountain");
        Arrive(game);
        PairData? record = null;
        PairDataConfig.pInstance!.Load(Mail, (loaded, _) => record = loaded, null);
        game.RunUntil(() => record != null, "the record of the email");
        record!.SetValueAndSave(Mail, "sent");
        Library.Load<Template>("pfendcontentmanager")!.Copy().Get<EndContentManager>()!.ExecuteStep(Grade.Preschool);
        game.Run(2);
        Assert.That(Stage.FindAll<EndContentVideo>(), Has.Count.EqualTo(1));
    }

    [TestCase(true)]
    [TestCase(false)]
    public void WhoHasLearnedAllPlaysOn(bool isGame)
    {
        using var game = HeadlessGame.Start("MapMountain");
        Arrive(game);
        var end = Library.Load<Template>("PfUIEndContentDB")!.Copy().Get<UIEndContentDB>()!;
        game.Run(1);
        game.Tap(Finger.Place((isGame ? end._BtnYes : end._BtnNo)!.Owner));
        game.RunUntil(
            () => Stage.Scene.Name == "MainMenuZVQ" && Stage.FindFirst<CommonLevel>() is { pInitialized: true },
            "the village"
        );
        Assert.That(Stage.FindFirst<DEZidaz.FreePlay.UIFreePlay>() != null, Is.EqualTo(isGame));
        Assert.That(Stage.FindFirst<DEZidaz.Video.UIVideos>() != null, Is.EqualTo(!isGame));
    }

    /// <summary>How long the land took to load decides where it is when the film speaks of it.</summary>
    [Test]
    public void TheDolphinIsInItsFilmWhereverItSwims()
    {
        using var game = HeadlessGame.Start("MapBeach");
        game.RunUntil(() => Stage.FindAll<TimelinePlayer>().Exists(player => player.Time > 11), "the dolphin");
        Stage.FindAll<TimelinePlayer>().Find(player => player.Time > 11)!.Pause();
        for (var second = 0; second < 12; second++)
        {
            Assert.That(Finger.Place("Dolphin").X, Is.InRange(320, 960), $"after {second} s");
            game.Run(1);
        }
    }

    [Test]
    public void TheInvitationComesAfterTheOpeningFilm()
    {
        using var game = HeadlessGame.Start("MapForest");
        var voice = SoundChannel.FindChannel(Speech.Pool, "VOChannel")!;
        var film = Stage.FindFirst<DEZidaz.Cutscene.CutsceneManager>()!;
        game.RunUntil(() => film.pIsCutSceneActive || voice.pClipName == "map-tap-stone", "the film");
        Assert.That(film.pIsCutSceneActive, "nobody begins to speak before it");
        game.Run(2);
        film.Skip();
        game.RunUntil(() => voice.pClipName == "map-tap-stone", "the invitation");
    }

    [Test]
    public void TheBackKeyLeadsHomeAsTheButtonDoes()
    {
        using var game = HeadlessGame.Start("MapHarbour");
        Arrive(game);
        Finger.Strike(KeyCode.Escape);
        game.RunUntil(() => Stage.Scene.Name == "MainMenuZVQ", "the village");
    }

    [TestCase("Dot3", "map-tap-stone", "pop")]
    [TestCase("Cat", "map-tap-stone", "cat")]
    [TestCase("SignNext", "map-opens", "pop")]
    public void WhatIsClosedSaysHowItOpens(string name, string line, string sound)
    {
        using var game = HeadlessGame.Start("MapHarbour");
        Arrive(game);
        game.RunUntil(() => Stage.FindFirst<ObjectScroller>() != null && !Speech.pIsSpeaking, "silence");
        Camera.Main!.Transform.Position =
            Stage.Find(name)!.Transform.Position + Camera.Main.Get<CameraFollow>()!.GetOffsetFromTarget();
        game.Tap(name);
        Assert.That(Speech.IsSaying(Library.Load<SoundClip>(line)!));
        game.Run(1);
        game.Tap(name);
        var heard = Stage
            .FindAll<SoundSource>()
            .FindAll(source => source.IsPlaying)
            .ConvertAll(source => source.Clip!.Name);
        Assert.That(heard, Is.SupersetOf(new[] { line, sound }), "a touch is answered while somebody speaks, too");
    }

    [Test]
    public void WhoPullsTheMapAsideOnlyLooks()
    {
        using var game = HeadlessGame.Start("MapForest");
        Arrive(game);
        game.RunUntil(() => Stage.FindFirst<ObjectScroller>() != null, "the end of the film");
        Stage.FindFirst<ObjectScroller>()!._ShouldRestrict = false;
        var clicked = new List<string>();
        foreach (var thing in Stage.FindAll<ObjectClickable>())
            thing._ObjectClickedCallback += o => clicked.Add(o.Name);
        foreach (var name in new[] { "SignPrevious", "Dot1" })
        {
            var place = Finger.Place(name);
            Finger.Press(place);
            Finger.Move(place - new Vector2(120, 0));
            Finger.Lift();
            Assert.That(Vector2.Distance(Finger.Place(name), place), Is.GreaterThan(60), "it came along");
            game.Run(1);
        }
        Assert.That(clicked, Is.Empty);

        for (var pull = 0; pull < 3; pull++)
            game.Drag(new Vector2(1100, 650), new Vector2(200, 650));
        Assert.That(Finger.Place("Dot1").X, Is.Negative, "its own stone is out of sight");
        Finger.Press(new Vector2(20, 300), finger: 1);
        game.Run(14);
        Assert.That(
            Finger.Place("Dot1").X,
            Is.InRange(100, Screen.Width - 100),
            "the map comes back by itself, even if a hand rests on it"
        );
        Finger.Lift(1);
        game.Tap("Dot1");
        Assert.That(clicked, Is.EqualTo(new[] { "Dot1" }));
    }

    [Test]
    public void TheStreamSplashesWhenAChildCrossesIt()
    {
        using var game = HeadlessGame.Start("MapForest");
        Arrive(game);
        Assert.That(
            Stage.Find("Rabbit")!.GetBelow<Projector>(),
            Is.Not.Null,
            "a soft spot lies ready for weak machines"
        );
        var way = AvAvatar.pObject!.Get<PathFollower>()!;
        foreach (var (splash, isReversed, start) in new[] { ("SplashBefore", false, .5f), ("SplashBehind", true, .7f) })
        {
            way.IsReversed = isReversed;
            way.GoToTime(way.Duration * start);
            way.Resume();
            game.RunUntil(() => Stage.Find(splash)!.Get<Particles>()!.IsAlive, splash);
            game.Run(2);
        }
    }

    // Each case lists the number of completed lessons, and the tutorial step that is shown then and ends by itself.
    [TestCase(2, "coins")]
    [TestCase(4, "house")]
    public void TheFirstWaysNeverLockAChildOut(int done, string step)
    {
        using var game = HeadlessGame.Start("MapHarbour");
        Arrive(game);
        Assert.That(Guide()!.GetStepName(), Is.EqualTo("first stone"));
        Lands[0].SubGroup!.Take(done).ToList().ForEach(Complete);
        // The map is left twice during the tutorial. The second time is like a program that was killed, which only remembers what was
        // saved.
        for (var visit = 0; visit < 3; visit++)
        {
            if (visit == 2)
                StageObject.DestroyNow(Guide()!.Owner);
            Map.LoadMap(0);
            Arrive(game);
            game.RunUntil(
                () => Guide() is { pIsTutorialPaused: false } guide && guide.GetStepName() == step,
                "the words for this stone"
            );
            game.Run(1);
        }
        game.RunUntil(() => !MapProgressionTutorialManager.pIsExplaining, "the end of the words");
        game.Run(4);
        Assert.That(
            Stage
                .FindAll<Dot>()
                .Where(dot => !dot._Active && dot.pState != Dot.State.INCOMPLETE)
                .Select(dot => dot.Name),
            Is.Empty
        );
        OpenLesson(game, $"Dot{done + 1}");
        Map.OnGameExit();
        Arrive(game);
        game.Run(2);
        Assert.That(MapProgressionTutorialManager.pIsExplaining, Is.False, "it is told once");
        // A child who never visits the new places is no longer led there.
        Lands[0].SubGroup!.Take(5).ToList().ForEach(Complete);
        Map.LoadMap(0);
        Arrive(game);
        game.RunUntil(() => Guide() == null, "the end of the first ways");
    }

    // Each case lists the number of completed lessons, the place that the map announces then, and the tutorial step after the first visit
    // there.
    [TestCase(3, "WumbleStablesZVQ", "barn seen")]
    [TestCase(4, "Dollhouse", "house seen")]
    public void TheFirstWaysGoOnInNewPlaces(int done, string place, string step)
    {
        using var game = HeadlessGame.Start("MapHarbour");
        Arrive(game);
        Lands[0].SubGroup!.Take(done).ToList().ForEach(Complete);
        Map.LoadMap(0);
        Arrive(game);
        game.RunUntil(() => Guide()!.GetStepName()!.StartsWith("to the ", StringComparison.Ordinal), "the way there");
        for (var visit = 0; visit < 2; visit++)
        {
            ResourceManager.LoadLevel(place);
            game.RunUntil(
                () =>
                    Stage.Scene.Name == place && !ResourceManager.pLevelLoading && !ResourceManager.pLevelLoadingScreen,
                place
            );
            game.Run(2);
            Assert.That(Guide()!.GetStepName(), Does.StartWith("to the "), "whoever left in the middle hasn't seen it");
        }
        Stage
            .FindAll<TutorialManager>()
            .Find(welcome => welcome is DEZidaz.Pet.TutorialManagerStablesZVQ or DollhouseTutorialManager)!
            .Exit();
        game.RunUntil(() => Guide()!.GetStepName() == step, step);
        game.RunUntil(() => Guide() is null or { pIsTutorialPaused: true }, "the end of the words");
        game.Run(.5f);
        Assert.That(
            Stage.FindFirst<DollhouseManager>() is null or { _IsMapProgressionTutPlaying: false },
            "the house is open again"
        );
    }

    [TestCase(3, "BarnTutorial")]
    [TestCase(4, "DollhouseTutorial")]
    public void APlaceThatTheChildHasFoundIsNotAnnounced(int done, string visit)
    {
        using var game = HeadlessGame.Start("MapHarbour");
        Arrive(game);
        Lands[0].SubGroup!.Take(done).ToList().ForEach(Complete);
        UserState.AddTutorial(visit);
        Map.LoadMap(0);
        Arrive(game);
        game.RunUntil(MapProgressionTutorialManager.IsSetupDone, "the first ways");
        Assert.That(MapProgressionTutorialManager.pIsExplaining, Is.False);
    }

    // Each case lists the completed lands, the index from which to search, and the land to which the child is led.
    [TestCase("", 0, 0)]
    [TestCase("0", 0, 1)]
    [TestCase("1", 0, 0)]
    [TestCase("0 1 2 3", 0, 3)]
    [TestCase("", 9, 3)]
    public void AChildIsLedToTheFirstLandThatIsNotDone(string done, int from, int next)
    {
        Stage.Reset();
        var lands = Enumerable
            .Range(0, 4)
            .Select(i => new UserProductMap
            {
                Name = $"{i}",
                UserGameDetails = done.Contains($"{i}") ? new UserGameDetail { Status = Status.Completed } : null,
            })
            .ToList();
        Map.pMapCompletionCheckStartIndex = from;
        using (Assert.EnterMultipleScope())
        {
            Assert.That(Map.GetNextUnlockedMap(lands), Is.SameAs(lands[next]));
            Assert.That(Map.GetNextUnlockedMap([]), Is.Null);
            Assert.That(Map.IsLastGameOfCurrentDot(), Is.False);
        }
    }

    [TestCase("BtnLetsGo", "AvatarCreator")]
    [TestCase("BtnLater", "MapHarbour")]
    public void AGrownUpDecidesWhatComesBeforeTheFirstLesson(string answer, string scene)
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        var runner = new SceneObject("Steps").Add<FUEManager>();
        runner._FUESteps =
        [
            new() { _Id = "GrownUps", _SubStep = [new() { _TemplateURL = "PfUIGrownUpInfo" }] },
            new() { _Id = "CustomizeYourAvatar", _SubStep = [new() { _SceneName = "AvatarCreator" }] },
            new() { _Id = "ShowFirstMap", _SubStep = [new() { _SceneName = "FirstLand", _AutoComplete = true }] },
        ];
        game.RunUntil(() => Stage.Find("PfUIGrownUpInfo") != null, "the page for grown-ups");
        game.Run(1);
        Shots.Save("grown-ups");
        game.Tap(answer);
        game.RunUntil(() => Stage.Scene.Name == scene && !ResourceManager.pLevelLoading, "what was chosen");
    }

    [Test]
    public void TheFirstPurchaseBringsCoins()
    {
        using var game = HeadlessGame.Start("MapHarbour");
        Arrive(game);
        game.RunUntil(
            () => Guide() is { pIsReady: true } && Money.pIsReady && CommonInventoryData.pIsReady,
            "the guide"
        );
        Money.AddMoney(100, false);
        StoreLoader.Load("", "Pets", "Toys", UILoadOptions.CURRENT_SCENE);
        foreach (var coins in (int[])[80, 40])
        {
            game.RunUntil(() => Stage.Find("PfUiStores/Shop/Goods/Viewport/Content/A kite") != null, "the toys");
            game.Run(.5f);
            game.Tap("PfUiStores/Shop/Goods/Viewport/Content/A kite");
            game.Run(1);
            game.Tap("PfUiStores/Shop/Preview/BtnBuy");
            game.Run(1);
            game.Tap("PfUiStores/Shop/Sync/Panel/BtnOk");
            game.Run(.7f);
            Shots.Save($"store-gift-{coins}");
            Assert.That(Money.pGameCurrency, Is.EqualTo(coins));
            game.Run(3);
            Shots.Save($"store-gift-{coins}-counted");
        }
    }

    [Test]
    public void TheWardrobeShowsWhereABoughtHatHangs()
    {
        using var game = HeadlessGame.Start("MapHarbour");
        Arrive(game);
        game.RunUntil(
            () => Guide() is { pIsReady: true } && Money.pIsReady && CommonInventoryData.pIsReady,
            "the guide"
        );
        Lands[0].SubGroup!.Take(2).ToList().ForEach(Complete);
        Map.LoadMap(0);
        Arrive(game);
        game.RunUntil(() => Guide()!.GetStepName() == "coins", "the words for its coins");
        game.RunUntil(() => Guide()!.pIsTutorialPaused, "the end of the words");
        UserState.AddTutorial("AvatarCreatorTutorial");
        Money.AddMoney(100, false);
        StoreLoader.Load("", "Clothes", "Hat", UILoadOptions.CURRENT_SCENE);
        game.RunUntil(() => Stage.Find("PfUiStores/Shop/Goods/Viewport/Content/A blue cap") != null, "the hats");
        game.Run(.5f);
        game.Tap("PfUiStores/Shop/Goods/Viewport/Content/A blue cap");
        game.Run(1);
        game.Tap("PfUiStores/Shop/Preview/BtnBuy");
        game.Run(1);
        game.Tap("PfUiStores/Shop/Sync/Panel/BtnOk");
        ResourceManager.LoadLevel("AvatarCreator");
        game.RunUntil(
            () => Stage.Find("Categories/Hat/Flash")?.Get<UIWidget>() is { pVisible: true },
            "the blinking star"
        );
        game.RunUntil(() => Guide()!.pIsTutorialPaused, "its end; the barn and the house are still to be told");
    }

    private static MapProgressionTutorialManager? Guide() => Stage.FindFirst<MapProgressionTutorialManager>();

    private static void Arrive(HeadlessGame game)
    {
        game.Run(.2f);
        // Each land opens with a film on the first visit.
        game.RunUntil(() => Stage.FindFirst<Map>() != null, "the map");
        if (Stage.FindFirst<DEZidaz.Cutscene.CutsceneManager>() is { pIsCutSceneActive: true } film)
            film.Skip();
        game.RunUntil(
            () => Stage.FindFirst<Map>() is { pAvatarReachedDestination: true } && !ResourceManager.pLevelLoadingScreen,
            "the child on the map"
        );
    }

    private static void OpenLesson(HeadlessGame game, string dot)
    {
        game.Tap(dot);
        game.RunUntil(() => UI._GlobalExclusiveUI is UIGamesPerDot, "the games of the lesson");
        game.Run(.5f);
        game.Tap(Finger.Place(((UIGamesPerDot)UI._GlobalExclusiveUI!)._Menu.pSelectedWidget!.Owner));
        game.RunUntil(
            () => Stage.Scene.Name != "MapHarbour" && !ResourceManager.pLevelLoading,
            "the game that beckons"
        );
    }

    private static string States() =>
        string.Concat(Stage.FindAll<Dot>().OrderBy(dot => dot.pIndex).Select(dot => $"{dot.pState}"[0]));

    private static void Complete(UserProductMap node)
    {
        if (node.SubGroup == null)
            node.UserGameDetails = new UserGameDetail { Status = Status.Completed };
        else
            node.SubGroup.ForEach(Complete);
    }
}
