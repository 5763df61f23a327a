namespace Zidaz.Tests;

using DEZidaz;
using DEZidaz.Content;
using DEZidaz.Currency;
using DEZidaz.Pet.Activity;
using DEZidaz.Pet.Hatching;
using DEZidaz.Store;
using DEZidaz.Video;

/// <summary>Tests of achievements: what the child does is counted, announced and rewarded exactly once.</summary>
public class AchievementTests
{
    private const int Finder = 101;
    private const int Puzzler = 110;
    private const int Harbour = 112;

    /// <summary>Its trophy's silhouette is on a shelf that is out of view at first.</summary>
    private const int Forest = 113;
    private const int Collector = 122;
    private const int Owl = 4101;

    /// <summary>Number of steps that completes any achievement.</summary>
    private const int Often = 50;
    private const string Row = "PfUIAchievements/List/Viewport/Rows/101";
    private const string Preview = "PfTrophyRoom/Preview";

    /// <summary>Each school year starts from zero: its lessons, wardrobe, shop, films, pets and house suffice for all trophies.</summary>
    [Test]
    public void EveryTrophyOfAYearCanBeWon([Values] Grade grade)
    {
        using var game = HeadlessGame.Start("MainMenuZVQ", grade: grade);
        AwaitTitles(game);
        var lessons = UserProductMap
            .pProductMapData!.SubGroup!.SelectMany(land => land.All())
            .Where(node => node.SubGroup == null)
            .ToList();
        // No land's trophy may need more lessons than the land has.
        foreach (var lesson in lessons)
            lesson.UserGameDetails = new UserGameDetail { Status = DEZidaz.Content.Status.Completed };
        Assert.That(AchievementManagerZVQ.TrySyncMapAchievementProgress());
        string[] places =
        [
            AchievementManagerZVQ.Video,
            UIAvatarCustomizationZVQ.Achievement,
            BathManager.Bathed,
            PetPlayManager.Fed,
            PetPlayManager.Played,
            EggManager.KindHatched,
            DollhouseManager.RoomAdded,
            UIRoomBuilder.Furnished,
        ];
        var told = lessons
            .Select(lesson => lesson.GameName)
            .OfType<string>()
            .Concat(places)
            .Select(AchievementNameIDMapConfig.pInstance!.GetAchievement)
            .Where(title => title > 0)
            .Distinct()
            .ToList();
        StoreAchievementConfig.pInstance!.AddAchievementTaskIDToList(told);
        AchievementManager.SetAchievement([.. told.Select(title => new TaskSetRequestData(title, Often))]);
        game.RunUntil(
            () =>
                AchievementManager.pIsReady
                && AchievementManager.pAchievementInfoList.Exists(title => title.pStars == 3),
            "the first trophy"
        );
        game.Run(2);
        var titles = AchievementManager.pAchievementInfoList;
        Assert.That(
            titles.Where(title => title.pStars < 3).Select(title => title._TitleText.GetLocalizedString()),
            Is.Empty,
            "out of reach"
        );

        foreach (var title in titles)
            AchievementManager.RedeemReward(title._AchievementInfoIDs[^1]);
        game.RunUntil(
            () =>
                titles.TrueForAll(title => CommonInventoryData.pInstance!.GetQuantity(title._TrophyRewardItemID) == 1),
            "all trophies on their shelves"
        );
        Enter(game);
        var shelves = Stage.FindFirst<TrophyMenuZVQ>()!;
        var last = AchievementManager.GetRewardedTrophyItemList()[^1];
        shelves.pScrollRect!.Place = Vector2.Zero;
        game.Run(1);
        game.Tap(
            Finger.Place(
                shelves
                    .GetShelfByItemID(last)!
                    ._ShelfItems.Find(place => place.pItemData?.Item?.ItemID == last)!
                    ._TrophyContainer.Owner
            )
        );
        Assert.That(
            Stage.FindFirst<UITrophyPreviewZVQ>()!.pIsZoomIn,
            "the last one of the last shelf can be looked at"
        );
    }

    [Test]
    public void ATrophyIsWonAndPaidOnce()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        AwaitTitles(game);
        var finder = AchievementManager.FindAchievementTitleInfo(Finder)!;
        Assert.That(finder.pProgressText, Is.EqualTo("0/2"));

        AchievementManager.SetAchievement("PopUp");
        AchievementManager.SetAchievement("popup");
        AchievementManager.SetAchievement("Munch");
        game.RunUntil(() => AchievementManager.GetRedeemableRewardCount(finder) == 1, "the first star");
        Assert.That((Money.pGameCurrency, finder.pProgressText), Is.EqualTo((0, "2/8")));
        game.RunUntil(() => Stage.FindFirst<UIAchievementNotification>() != null, "the banner");
        game.Run(1.5f);
        Shots.Save("achievement-star");

        UIAchievementNotification.LoadAchievementPage(Finder);
        game.RunUntil(() => Stage.FindFirst<UIAchievements>() != null, "the achievements");
        game.Run(1);
        Shots.Save("achievements");
        Assert.That(
            Stage.FindFirst<UIAchievementMenu>()!.pChildWidgets.Count,
            Is.EqualTo(AchievementManager.pAchievementInfoList.Count(title => title._Visible))
                .And.LessThan(AchievementManager.pAchievementInfoList.Count),
            "what no lesson of the year serves is left out"
        );
        Assert.That(
            Stage.FindFirst<UIAchievementMenu>()!._ProxyTransform!.Owner.Children[0].Name,
            Is.EqualTo("101"),
            "what waits stands first"
        );
        game.Tap($"{Row}/BtnStar");
        game.Tap($"{Row}/BtnStar");
        game.RunUntil(() => Money.pGameCurrency == 10, "the coins of the first star");
        game.Run(.5f);
        Shots.Save("achievements-coins");
        game.Run(3);
        Assert.That(Stage.FindFirst<UIAchievementsZVQ>()!.m_TicketUI.m_TxtTotalTickets.pText, Is.EqualTo("10"));

        AchievementManager.SetAchievement(Finder, 18);
        game.RunUntil(() => AchievementManager.GetRedeemableRewardCount(finder) == 2, "the other two stars");
        game.Run(1);
        game.Tap($"{Row}/BtnStar");
        game.RunUntil(() => Money.pGameCurrency == 30, "the coins of the second star");
        game.Run(1);
        game.Tap($"{Row}/BtnCollect");
        game.RunUntil(() => CommonInventoryData.pInstance!.GetQuantity(Owl) == 1, "the trophy");
        using (Assert.EnterMultipleScope())
        {
            Assert.That(Money.pGameCurrency, Is.EqualTo(60));
            Assert.That(Money.pCashCurrency, Is.EqualTo(1));
            Assert.That(finder.pRelativeLevelProgress, Is.EqualTo(1f));
            Assert.That(AchievementManager.GetRewardedTrophyItemList(), Is.EqualTo(new[] { Owl }));
        }

        var preview = Stage.FindFirst<UITrophyPreviewZVQ>()!;
        game.RunUntil(
            () => Stage.FindFirst<UIAchievements>() == null && preview.pIsZoomIn,
            "the new trophy in the room"
        );
        foreach (var prize in new[] { "coins", "gem" })
        {
            game.RunUntil(() => preview.m_GiftDisplayBackground.pVisible, prize);
            Shots.Save($"trophy-{prize}");
            game.Tap($"{Preview}/PutAway");
            game.RunUntil(() => !preview.m_GiftDisplayBackground.pVisible, "the way on");
        }
        game.RunUntil(() => preview.m_BtnZoomOut.pVisible, "the way back");
        game.Run(2);
        game.Tap($"{Preview}/BtnZoomOut");
        game.RunUntil(() => !preview.pVisible, "the shelf");
        game.Run(1);
        Shots.Save("trophy-shelf");

        Money.UpdateMoneyFromServer();
        CommonInventoryData.ReInit();
        game.RunUntil(() => CommonInventoryData.pIsReady, "the server's word");
        game.Run(15);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(Money.pGameCurrency, Is.EqualTo(60));
            Assert.That(Money.pCashCurrency, Is.EqualTo(1));
            Assert.That(CommonInventoryData.pInstance!.GetQuantity(Owl), Is.EqualTo(1));
        }
        game.Tap("PfTrophyRoom/BtnBack");
        game.Run(3);
        Assert.That(Stage.FindFirst<UIAchievementNotification>() == null, "nobody tells of what was fetched");
    }

    [Test]
    public void ATrophyStaysOnItsShelfInTheNextSchoolYear()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        AwaitTitles(game);
        var finder = AchievementManager.FindAchievementTitleInfo(Finder)!;
        AchievementManager.SetAchievement(Finder, Often);
        game.RunUntil(() => AchievementManager.GetRedeemableRewardCount(finder) == 3, "all stars");
        AchievementManager.RedeemReward(finder._AchievementInfoIDs[^1]);
        game.RunUntil(() => CommonInventoryData.pInstance!.GetQuantity(Owl) == 1, "the trophy");

        ((ProductSettingsZVQ)ProductSettings.pInstance!).Become(Grade.Kindergarten);
        AchievementManager.ResetData();
        game.RunUntil(() => AchievementManager.pIsReady, "the titles of the next year");
        Assert.That(AchievementManager.FindAchievementTitleInfo(Finder), Is.Null, "it begins anew");
        Assert.That(AchievementManager.GetRewardedTrophyItemList(), Is.EqualTo(new[] { Owl }));
        Enter(game);
        Assert.That(Stage.FindFirst<TrophyMenuZVQ>()!.GetShelfByItemID(Owl), Is.Not.Null);
        Leave(game);

        const int next = Finder + AchievementConfig.YearStep;
        AchievementManager.SetAchievement(next, Often);
        game.RunUntil(() => AchievementManager.GetRedeemableRewardAvailableAchievementsCount() == 1, "it once more");
        TrophyRoomZVQ.Open(next);
        UITrophyPreviewZVQ? preview = null;
        game.RunUntil(
            () => (preview = Stage.FindFirst<UITrophyPreviewZVQ>()) is { pIsZoomIn: true },
            "its greeting, though the day's present stands on it"
        );
        while (!preview!.m_BtnZoomOut.pVisible)
            game.Tap($"{Preview}/PutAway");
        game.Tap($"{Preview}/BtnZoomOut");
        game.RunUntil(() => Stage.FindFirst<GiftBox>() != null, "the day's present");
    }

    [Test]
    public void TheNextChildHasTheTitlesOfItsOwnYear()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        game.RunUntil(() => AchievementManager.pIsReady, "the first child's titles");
        UserInfo.Reset();
        AchievementManager.ResetData();
        game.Run(.5f);
        ProductSettingsZVQ.BecomeEditionOf(Grade.Kindergarten);
        UserInfo.Init();
        game.RunUntil(() => AchievementManager.pIsReady, "the next one's");
        Assert.That(AchievementManager.pAchievementInfoList[0]._ID, Is.EqualTo(Finder + AchievementConfig.YearStep));
    }

    [Test]
    public void ATrophysBannerLeadsToItsShelfAndTheWayGoesOn()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        AwaitTitles(game);
        AchievementManager.SetAchievement(Finder, Often);
        game.RunUntil(() => Stage.FindFirst<UIAchievementNotification>() != null, "the banner");
        game.Run(1.5f);
        Shots.Save("achievement-trophy");
        Stage.Find("DoorCredits")!.Get<VillageDoor>()!.OnActivate();
        game.Tap($"PfUIAchievementNotification/Banner{Finder}");
        game.RunUntil(() => Stage.FindFirst<UITrophyPreviewZVQ>() is { pIsZoomIn: true }, "the greeting");
        game.Run(4);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(CommonInventoryData.pInstance!.GetQuantity(Owl), Is.EqualTo(1));
            Assert.That(Money.pGameCurrency, Is.EqualTo(60));
            Assert.That(Stage.FindFirst<UIStore>() == null);
        }
        Leave(game);
        game.RunUntil(() => Stage.FindFirst<UIStore>() != null, "the shop, where the child was going");
    }

    [Test]
    public void ABannerThatWasTappedBeforeItSpokeIsSilentInTheLighthouse()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        AwaitTitles(game);
        game.HatchAPet();
        ResourceManager.LoadLevel("PetMeadow");
        game.RunUntil(
            () =>
                ResourceManager.pCurrentLevel == "PetMeadow"
                && !ResourceManager.pLevelLoading
                && !ResourceManager.pLevelLoadingScreen,
            "the meadow"
        );
        AchievementManager.SetAchievement(Finder, 2);
        game.RunUntil(() => Stage.FindFirst<UIAchievementNotification>() != null, "the banner");
        game.Run(.2f);
        // The child has just tapped something that says its name.
        Speech.Say(Library.Load<SoundClip>("achievements-hello"));
        game.Run(.5f);
        game.Tap($"PfUIAchievementNotification/Banner{Finder}");
        game.RunUntil(() => Stage.FindFirst<TrophyRoomZVQ>() != null, "the lighthouse");
        for (var second = 0; second < 10; second++)
        {
            game.Run(1);
            Assert.That(Speech.IsSaying(Library.Load<SoundClip>("achievement-star")), Is.False);
        }
    }

    [Test]
    public void BannersInARowAreBrief()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        AwaitTitles(game);
        AchievementManager.SetAchievement([new(Finder, 2), new(Puzzler, 2), new(Harbour, 2)]);
        game.RunUntil(() => Stage.FindFirst<UIAchievementNotification>() != null, "the first banner");
        var longest = 3 * Stage.FindFirst<UIAchievementNotification>()!._Stay;
        var start = Clock.Game;
        game.RunUntil(() => Stage.FindFirst<UIAchievementNotification>() == null, "the end of the last one");
        Assert.That(Clock.Game - start, Is.LessThan(longest));
    }

    [Test]
    public void ABannerWaitsForTheBarnsTutorial()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        AwaitTitles(game);
        ResourceManager.LoadLevel("WumbleStablesZVQ");
        game.RunUntil(
            () => Stage.FindAll<TutorialManager>().Exists(tutorial => !tutorial.pIsTutorialPaused),
            "the tutorial"
        );
        AchievementManager.SetAchievement(Finder, 2);
        game.Run(20);
        Assert.That(Stage.FindFirst<UIAchievementNotification>() == null);
        ResourceManager.LoadLevel("MainMenuZVQ");
        game.RunUntil(() => Stage.FindFirst<UIAchievementNotification>() != null, "the banner");
    }

    [Test]
    public void WhatWasDoneWhileTheServerWasAwayCountsOnce()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        AwaitTitles(game);
        game.StopServer();
        AchievementManager.SetAchievement("PopUp");
        foreach (var played in UserProductMap.pProductMapData!.SubGroup![0].SubGroup![0].SubGroup!)
            played.UserGameDetails = new UserGameDetail { Status = DEZidaz.Content.Status.Completed };
        AchievementNameIDMapConfig.pInstance!.SetAchievement("Map_0", 1);
        game.RunUntil(() => !AchievementManager.pIsReady, "the failure");
        game.RestartServer();
        ResourceManager.LoadLevel("MapHarbour");
        game.RunUntil(() => AchievementManager.FindAchievementTitleInfo(Finder)!.pProgressText == "1/2", "the step");
        game.Run(2);
        Assert.That(AchievementManager.FindAchievementTitleInfo(Harbour)!.pProgressText, Is.EqualTo("1/2"));
    }

    [Test]
    public void ALessonCountsOnceThoughItsLastGameIsKnownBeforeTheChildGoesOn()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        AwaitTitles(game);
        var lesson = UserProductMap.pProductMapData!.SubGroup![0].SubGroup![0].SubGroup!;
        OrvaloContentManager.pSelectedGame = lesson[^1];
        foreach (var played in lesson)
            played.UserGameDetails = new UserGameDetail { Status = DEZidaz.Content.Status.Completed };
        var isKnown = false;
        AchievementManager.OnAchievmentReady += _ => isKnown = true;
        AchievementManager.SetAchievement("PopUp");
        game.RunUntil(() => isKnown, "the last game's own step");
        OrvaloContentManager.pSelectedGame = null;
        AchievementNameIDMapConfig.pInstance!.SetAchievement("Map_0", 1);
        game.Run(2);
        Assert.That(AchievementManager.FindAchievementTitleInfo(Harbour)!.pProgressText, Is.EqualTo("1/2"));
    }

    [Test]
    public void ConsolesCompleteGamesAndPushTrophiesOn()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        AwaitTitles(game);
        new AchievementConsole.AchievementCheat().Execute(["unlock", $"{Finder}", "2"]);
        game.RunUntil(() => AchievementManager.FindAchievementTitleInfo(Finder)!.pProgressText == "2/8", "the star");

        var panel = Library.Load<Template>("PfAchievementTest")!.Copy();
        panel.Name = "Panel";
        game.Tap("Panel/Panel/Task");
        game.Type($"{Finder}");
        game.Tap("Panel/Panel/Count");
        game.Type("1");
        foreach (var (button, progress) in new[] { ("BtnNew", "3/8"), ("BtnOld", "4/8") })
        {
            game.Tap("Panel/Panel/" + button);
            game.Run(1);
            AchievementManager.RefreshRewards(true);
            game.RunUntil(
                () => AchievementManager.FindAchievementTitleInfo(Finder)!.pProgressText == progress,
                progress
            );
        }

        game.Tap("Panel/BtnPda");
        game.Tap("PfUiPDA/Panel/TrophyRoom");
        game.RunUntil(
            () => Stage.FindFirst<TrophyRoomZVQ>() != null && Stage.FindFirst<UIPda>() == null,
            "the trophies"
        );

        var map = Map.pCurrentMap = UserProductMap.pProductMapData!.SubGroup![0];
        new MapConsole.MapCheats().Execute(["Unlock", "6"]);
        game.RunUntil(
            () => map.SubGroup!.SelectMany(lesson => lesson.SubGroup!).Count(played => played.IsCompleted()) == 6,
            "six games, also the one that wants an answer several times"
        );
    }

    [Test]
    public void PresentsWaitAsParcelsAndOneTapOpensAllOfATitle()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        AwaitTitles(game);
        AchievementManager.SetAchievement(Finder, 8);
        game.RunUntil(
            () =>
                AchievementManager.GetRedeemableRewardCount(AchievementManager.FindAchievementTitleInfo(Finder)!) == 2,
            "two stars"
        );
        AchievementManager.SetAchievement(Puzzler, 2);
        game.RunUntil(() => AchievementManager.GetRedeemableRewardAvailableAchievementsCount() == 2, "another one");
        Enter(game);
        var silhouettes = Stage
            .FindAll<ShelfWidget>()
            .SelectMany(shelf => shelf._ShelfItems)
            .Select(place => place._TrophyContainer.pTexture)
            .OfType<Texture>();
        Assert.That(
            silhouettes,
            Is.Not.Empty.And.All.Matches<Texture>(picture =>
                picture!.Pixels[..picture.Width].ToArray().Any(pixel => pixel.A > 0)
            ),
            "they stand on their shelves"
        );
        Shots.Save("trophy-parcels");
        game.Tap($"PfTrophyRoom/Parcels/{Finder}");
        game.RunUntil(() => Money.pGameCurrency == 30, "the coins of both");
        Assert.That(Stage.Find($"PfTrophyRoom/Parcels/{Finder}") == null);
        game.Run(1);
        game.Tap("PfTrophyRoom/BtnAchievements");
        game.RunUntil(() => Stage.FindFirst<UIAchievements>() != null, "the list");
        game.Run(1);
        game.Tap($"PfUIAchievements/List/Viewport/Rows/{Puzzler}/BtnStar");
        game.RunUntil(() => Money.pGameCurrency == 40, "the last one");
        Assert.That(Stage.FindFirst<UIAchievements>() == null, "it is opened in the room");
    }

    [Test]
    public void TheNextPresentCanBeTappedWhileATrophyGoesBack()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        AwaitTitles(game);
        AchievementManager.SetAchievement([new(Finder, Often), new(Forest, Often)]);
        game.RunUntil(() => AchievementManager.GetRedeemableTrophyCount() == 2, "two trophies");
        Enter(game);
        var preview = Stage.FindFirst<UITrophyPreviewZVQ>()!;
        var hand = Stage.FindFirst<TrophyRoomZVQ>()!.m_HintManager!._AnimObject!;
        foreach (var title in new[] { Forest, Finder })
        {
            game.Tap($"PfTrophyRoom/Parcels/{title}");
            // Further taps must not open another present while this one is being celebrated.
            for (var tap = 0; title == Forest && tap < 5; tap++)
                game.Tap($"PfTrophyRoom/Parcels/{Finder}");
            game.RunUntil(() => preview.pIsZoomIn, $"the greeting of {title}");
            while (!preview.m_BtnZoomOut.pVisible)
                game.Tap($"{Preview}/PutAway");
            game.Run(1);
            game.RunUntil(() => hand.IsActive, "the hand at the way back");
            game.Tap($"{Preview}/BtnZoomOut");
        }
        game.RunUntil(() => !preview.pIsBusy, "the shelf");
        game.Run(1);
        var shelf = Stage.FindFirst<TrophyMenuZVQ>()!.GetShelfByItemID(Owl)!;
        game.Tap(Finger.Place(shelf._ShelfItems[0]._TrophyContainer.Owner));
        Assert.That(preview.pIsZoomIn, "it can be looked at again");
    }

    [Test]
    public void ANewTrophyAlsoGreetsWhoLooksAtSomethingElseFirst()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        AwaitTitles(game);
        AchievementManager.SetAchievement(Finder, Often);
        game.RunUntil(() => AchievementManager.GetRedeemableTrophyCount() == 1, "a trophy");
        Enter(game);
        game.Tap($"PfTrophyRoom/Parcels/{Finder}");
        game.RunUntil(
            () => CommonInventoryData.pInstance!.GetQuantity(Owl) == 1,
            "the trophy, on its way to the shelf"
        );
        game.Tap("PfTrophyRoom/BtnFloorGift");
        var preview = Stage.FindFirst<UITrophyPreviewZVQ>()!;
        game.RunUntil(() => preview.m_OpenGift.pVisible, "the day's present from near by");
        game.Run(3);
        game.Tap($"{Preview}/BtnZoomOut");
        game.RunUntil(() => preview.m_GiftDisplayBackground.pVisible, "what came with the trophy");
    }

    [Test]
    public void TheLighthouseGivesOnePresentADay()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        AwaitTitles(game);
        var before = Things();
        Enter(game);
        game.RunUntil(() => Speech.IsSaying(Library.Load<SoundClip>("trophy-gift")), "the voice");
        var voice = SoundChannel.FindChannel(Speech.Pool, "VOChannel")!;
        var said = voice.pUse;
        game.Tap("PfTrophyRoom/BtnFloorGift");
        Assert.That(voice.pUse, Is.EqualTo(said), "it doesn't begin again");
        var preview = Stage.FindFirst<UITrophyPreviewZVQ>()!;
        game.RunUntil(() => preview.m_OpenGift.pVisible, "the present from near by");
        game.Run(1);
        game.Tap($"{Preview}/BtnOpenGift");
        game.Tap($"{Preview}/BtnOpenGift");
        game.RunUntil(() => preview.m_GiftDisplayBackground.pVisible, "what is in it");
        Assert.That(Things(), Is.EqualTo(before + 1));
        game.Run(1);
        game.Tap($"{Preview}/PutAway/Yes");
        game.RunUntil(() => !preview.pVisible, "the room, where nothing is left to look at");
        var hints = Stage.FindFirst<TrophyRoomZVQ>()!.m_HintManager!;
        game.Run(16);
        Assert.That(hints.pCurrentStep, Is.Null, "no hand points at nothing");
        AchievementManager.SetAchievement(Finder, 8);
        game.RunUntil(() => AchievementManager.GetRedeemableRewardAvailableAchievementsCount() > 0, "a star");
        Stage.FindFirst<TrophyParcels>()!.Refresh();
        game.RunUntil(() => hints.pCurrentStep != null, "the hand at the new parcel");
        game.Tap($"PfTrophyRoom/Parcels/{Finder}");
        game.RunUntil(() => Stage.FindFirst<TrophyParcels>()!.pFirst == null, "its coins");

        // The present counts as taken even if the child leaves at once.
        Leave(game);
        Enter(game);
        Assert.That(Stage.FindFirst<TrophyMenuZVQ>()!.pGiftItemID, Is.EqualTo(-1));
        game.RunUntil(() => Speech.IsSaying(Library.Load<SoundClip>("trophy-hello-first")), "what there is to win");
        Leave(game);
        ServerTime.AddOffsetTime(11 * 3600);
        Enter(game);
        Assert.That(Stage.FindFirst<TrophyMenuZVQ>()!.pGiftItemID, Is.Zero, "tomorrow's present, after a night");
    }

    [Test]
    public void APresentOnAShelfIsTakenAtItsEdgeToo()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        AwaitTitles(game);
        AchievementManager.SetAchievement(Finder, Often);
        game.RunUntil(() => AchievementManager.GetRedeemableTrophyCount() == 1, "all stars");
        AchievementManager.RedeemReward(AchievementManager.FindAchievementTitleInfo(Finder)!._AchievementInfoIDs[^1]);
        game.RunUntil(() => CommonInventoryData.pInstance!.GetQuantity(Owl) == 1, "the trophy");
        Enter(game);
        game.RunUntil(() => Stage.FindFirst<GiftBox>() != null, "the present beside it");
        game.Run(.5f);
        var seen = Stage.FindFirst<GiftBox>()!.Owner.GetBelow<Renderer>()!.WorldBox;
        game.Tap(new Vector2(seen.Max.X - 10, seen.Min.Y + 10));
        Assert.That(Stage.FindFirst<UITrophyPreviewZVQ>()!.pIsZoomIn);
    }

    [Test]
    public void TheVoiceEndsWithItsScreen()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        AwaitTitles(game);
        Enter(game);
        game.Tap("PfTrophyRoom/BtnAchievements");
        var hello = Library.Load<SoundClip>("achievements-hello");
        game.RunUntil(() => Speech.IsSaying(hello), "the list");
        game.Tap("PfUIAchievements/BtnBack");
        Assert.That(Speech.IsSaying(hello), Is.False);
        game.RunUntil(() => Speech.pIsSpeaking, "the lighthouse");
        game.Tap("PfTrophyRoom/BtnBack");
        Assert.That(Speech.pIsSpeaking, Is.False);
    }

    [Test]
    public void TheSecondStarsCoinsInterruptNothing()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        AwaitTitles(game);
        AchievementManager.SetAchievement(Finder, 8);
        game.RunUntil(() => AchievementManager.GetRedeemableRewardAvailableCount() == 2, "two stars");
        UIAchievementNotification.LoadAchievementPage(Finder);
        game.Tap($"{Row}/BtnStar");
        var voice = SoundChannel.FindChannel(Speech.Pool, "VOChannel")!;
        var said = voice.pUse;
        var purse = Stage.FindFirst<UIAchievementsZVQ>()!.m_TicketUI.m_TxtTotalTickets;
        var shown = new List<int>();
        game.RunUntil(
            () =>
            {
                shown.Add(int.Parse(purse.pText, System.Globalization.CultureInfo.InvariantCulture));
                return shown[^1] == 30;
            },
            "the coins of both"
        );
        Assert.That(shown, Is.Ordered, "the purse never counts backward");
        Assert.That(voice.pUse, Is.EqualTo(said), "the voice doesn't begin again");
    }

    [Test]
    public void WhoAsksForTrophiesHearsTheirNamesBeforeThePresentCalls()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        AwaitTitles(game);
        Enter(game);
        game.RunUntil(() => !Speech.pIsSpeaking, "the end of the welcome");
        var slot = Stage
            .FindAll<ShelfWidget>()
            .SelectMany(shelf => shelf._ShelfItems)
            .First(slot => slot.pShadowItemID > 0);
        for (var tap = 0; tap < 4; tap++)
        {
            game.Tap(Finger.Place(slot._TrophyContainer.Owner));
            game.Run(.8f);
        }
        var title = AchievementManager.pAchievementInfoList.Find(title =>
            title._TrophyRewardItemID == slot.pShadowItemID
        );
        Assert.That(Speech.IsSaying(title!.pVoice));
        game.RunUntil(() => Speech.IsSaying(Library.Load<SoundClip>("trophy-gift")), "the present");
    }

    [Test]
    public void NobodyPointsAtThePresentFromBelowTheCinema()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        AwaitTitles(game);
        Enter(game);
        ObjectTemplateLoader.Load(GameConfig.GetKeyData("MyVideos"), null, true);
        game.RunUntil(() => Stage.FindFirst<UIVideos>() != null, "the cinema");
        game.Run(3);
        for (var second = 0; second < 16; second++)
        {
            Assert.That(!Speech.IsSaying(Library.Load<SoundClip>("trophy-gift")));
            game.Run(1);
        }
    }

    [Test]
    public void AGameForATrophyLeadsBackToTheLighthouse()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        AwaitTitles(game);
        Stage.FindFirst<UIMainMenu>()!.TurnTo(UIMainMenu.Page.PROFILE);
        game.Run(1);
        game.Tap("BtnTrophies");
        game.RunUntil(() => Stage.FindFirst<TrophyRoomZVQ>() != null, "the room");
        game.Run(.5f);
        game.Tap("PfTrophyRoom/BtnAchievements");
        game.RunUntil(() => Stage.FindFirst<UIAchievements>() != null, "the list");
        game.Run(1);
        game.Tap($"{Row}/BtnPlay");
        game.RunUntil(() => Stage.FindFirst<ZVQMiniGames.MiniGameManager>() != null, "a game for it");
        game.RunUntil(() => !ResourceManager.pLevelLoading, "its level");
        Map.OnGameExit();
        game.RunUntil(() => Stage.FindFirst<TrophyRoomZVQ>() != null, "the lighthouse");
        game.RunUntil(() => !ResourceManager.pLevelLoadingScreen, "the end of the load screen");
        Leave(game);
        Assert.That(
            Vector3.Distance(VillageChild.pFigure!.transform.Position, Stage.Find("Quay")!.Transform.Position),
            Is.LessThan(.6f),
            "the child stands at the jetty"
        );
    }

    [Test]
    public void APrizeAfterAGameCountsAsMuchAsAThingFromTheShop()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        AwaitTitles(game);
        Money.AddMoney(30, true);
        StoreLoader.Load("TicketStore", new StoreLoader.Selection(), UILoadOptions.CURRENT_SCENE);
        game.RunUntil(() => Stage.Find("PfUiStores/Shop/Goods/Cheap") is { ChildCount: > 0 }, "the prizes");
        game.Run(1);
        game.Tap(Finger.Place(Stage.Find("PfUiStores/Shop/Goods/Cheap")!.Children[0]));
        game.Run(1);
        game.Tap("PfUiStores/Shop/Preview/BtnBuy");
        game.RunUntil(() => AchievementManager.GetAchievementProgress(Collector) == 1, "a step towards the trophy");
    }

    private static void AwaitTitles(HeadlessGame game) =>
        game.RunUntil(
            () =>
                AchievementManager.pIsReady
                && UserProductMap.pIsReady
                && UserState.pIsReady
                && Money.pIsReady
                && CommonInventoryData.pIsReady
                && !ResourceManager.pLevelLoadingScreen,
            "the titles"
        );

    private static void Enter(HeadlessGame game)
    {
        TrophyRoomZVQ.Open();
        game.RunUntil(() => Stage.FindFirst<TrophyRoomZVQ>() != null, "the room");
        game.Run(.5f);
    }

    private static void Leave(HeadlessGame game)
    {
        Stage.FindFirst<TrophyRoomZVQ>()!.OnExit();
        game.RunUntil(() => Stage.FindFirst<TrophyRoomZVQ>() == null, "the way out");
    }

    private static int Things() =>
        new[] { 33, 41 }.Sum(category =>
            CommonInventoryData.pInstance!.GetItems(category)?.Sum(row => row.Quantity) ?? 0
        );
}
