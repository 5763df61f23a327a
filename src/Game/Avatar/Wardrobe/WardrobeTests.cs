namespace Zidaz.Tests;

using DEZidaz;
using DEZidaz.Avatar;
using DEZidaz.Content;
using DEZidaz.Currency;
using DEZidaz.Store;

/// <summary>End-to-end tests of the wardrobe.</summary>
public class WardrobeTests
{
    private const int Soon = 6;

    /// <summary>The child likes its look and goes on at once.</summary>
    [Test]
    public void AlwaysEnds([Values] Play way) =>
        GamePlayer.Play(
            way,
            "AvatarCreator",
            (game, _) =>
            {
                if (
                    Stage.Find("BtnNext")?.Get<UIWidget>()
                    is not { pInteractableInHierarchy: true, Owner.IsActive: true } next
                )
                    return false;
                game.Tap(Finger.Place(next.Owner));
                return true;
            },
            lesson: "P-1-1-2"
        );

    [Test]
    public void WhoeverComesLateHearsOfColours()
    {
        Stage.Reset();
        var screen = new SceneObject("Screen");
        screen.Add<Canvas>();
        var picker = Library.Load<Template>("PfWardrobeColors")!.Copy(screen).Get<UIColorPicker>()!;
        Finger.Ticks(3);
        var heard = new List<Color>();
        picker.OnColorSelected += heard.Add;
        Color[] chosen = [new(1, 0, 0), new(0, 1, 0)];
        picker._ColorSwatch!.pSelectedColor = chosen[0];
        picker._SkinColorSwatch!.pSelectedColor = chosen[1];
        Assert.That(heard, Is.EqualTo(chosen));
    }

    /// <summary>Dark eyes stand out from any skin, on their whites if need be, and so do cheeks and lips.</summary>
    [Test]
    public void EverySkinHasAFace()
    {
        Stage.Reset();
        var picker = Library.Load<Template>("PfWardrobeColors")!.Root.Get<UIColorPicker>()!;
        Color.TryParse("#3A2E4D", out var eye);
        Span<Color> parts = new Color[9];
        foreach (var skin in picker._SkinColors)
        {
            var head = new Material(Shader.Find("Avatar")!);
            head.Set("_SkinColor", skin);
            head.GetRegions(parts);
            Assert.That(Contrast(eye, parts[7]), Is.AtLeast(3), $"eyes on {skin}");
            Assert.That(Contrast(skin, parts[6]), Is.AtLeast(1.25f), $"cheeks on {skin}");
        }
    }

    private static float Contrast(Color a, Color b)
    {
        static float Luminance(Color c) =>
            .2126f * MathF.Pow(c.R, 2.2f) + .7152f * MathF.Pow(c.G, 2.2f) + .0722f * MathF.Pow(c.B, 2.2f) + .05f;
        var ratio = Luminance(a) / Luminance(b);
        return MathF.Max(ratio, 1 / ratio);
    }

    private static string? Worn(string part) => AvatarData.pInstanceInfo.FindPart(part)?.Geometries?[0];

    private static HeadlessGame Enter(string? folder = null)
    {
        var game = HeadlessGame.Start("MainMenuZVQ", folder);
        game.RunUntil(() => UserState.pIsReady, "the child's state");
        UserState.AddTutorial("AvatarCreatorTutorial");
        GoToMirror(game);
        return game;
    }

    private static void GoToMirror(HeadlessGame game)
    {
        ResourceManager.LoadLevel("AvatarCreator");
        game.RunUntil(
            () =>
                !ResourceManager.pLevelLoadingScreen
                && Stage.FindFirst<UIAvatarCustomizationZVQ>() is { pInteractableInHierarchy: true },
            "the figure before the mirror"
        );
    }

    private static void Choose(HeadlessGame game, string category, string item)
    {
        game.Tap("Wardrobe/Categories/" + category);
        game.RunUntil(() => Stage.Find(item) != null, "the things in " + category);
        game.Run(.1f);
        game.Tap(item);
        Finger.Ticks(Soon);
    }

    [Test]
    public void AHandThatRestedOnTheFigureChoosesNothing()
    {
        using var game = Enter();
        game.Run(2);
        var chosen = new List<string>();
        Stage.FindFirst<AvatarPartsClickable>()!.OnAvatrPartSelected += chosen.Add;
        var head = new Vector2(360, 360);
        Finger.Press(head, 1);
        game.Run(1);
        game.Tap(Finger.Place(Stage.Find("Wardrobe/Categories")!.Children.ToArray()[^1]));
        Finger.Lift(1);
        Assert.That(chosen, Is.Empty);
        game.Tap(head);
        Assert.That(chosen, Is.Not.Empty, "a tap does");

        chosen.Clear();
        Finger.Press(head);
        GoToMirror(game);
        Stage.FindFirst<AvatarPartsClickable>()!.OnAvatrPartSelected += chosen.Add;
        Finger.Lift();
        Assert.That(chosen, Is.Empty, "a finger that was there before the mirror");
    }

    [Test]
    public void AClosedShopLeadsBackToTheMirror()
    {
        using var game = Enter();
        game.StopServer();
        game.Tap("Ways/BtnWays");
        game.Run(.5f);
        game.Tap("Ways/BtnShop");
        game.RunUntil(() => Stage.Find("PfUIGenericDB") != null, "Bruno's excuse");
        game.RestartServer();
        game.Run(.5f);
        game.Tap("PfUIGenericDB/Panel/Buttons/BtnOK");
        game.Run(1);
        game.Tap("BtnBack");
        game.RunUntil(() => Stage.Scene.Name == "MainMenuZVQ", "the way out of the changing room");
    }

    [Test]
    public void HairFromTheShopIsSeenInTheMirror()
    {
        using var game = Enter();
        Money.AddMoney(200, false);
        Choose(game, "Hat", "1501");
        game.Tap("Ways/BtnWays");
        game.Run(.5f);
        game.Tap("Ways/BtnShop");
        game.RunUntil(() => Stage.Find("PfUiStores") != null, "the shop");
        game.Run(1);
        game.Tap(Finger.Place(Stage.FindFirst<UIStoreCategoryMenu>()!.FindWidget("Hair")!.Owner));
        game.Run(1);
        game.Tap("PfUiStores/Shop/Goods/Viewport/Content/Wild, spiky hair");
        game.Run(1);
        game.Tap("PfUiStores/Shop/Preview/BtnBuy");
        game.RunUntil(() => Worn("Hair") == "wardrobe/hair-spikes", "the hair");
        game.Run(1);
        game.Tap("PfUiStores/Shop/Sync/Panel/BtnOk");
        game.Tap("PfUiStores/Shop/BtnBack");
        game.RunUntil(() => Stage.Find("PfUiStores") == null, "the way back");
        game.Run(1);
        Assert.That((Worn("Hair"), Worn("Hat")), Is.EqualTo(("wardrobe/hair-spikes", (string?)null)));
        var mark = Stage.FindFirst<UIAvatarItemsMenu>()!._SelectionHighlight!;
        Assert.That(
            (mark.Owner.Parent!.Get<UIWidget>()!.pData as AvatarItemData)?.mItem?.AssetName,
            Does.EndWith("hair-spikes")
        );
        game.Tap("BtnUndo");
        Assert.That(Worn("Hat"), Is.EqualTo("wardrobe/hat-cap"), "a step back");
    }

    [Test]
    public void AHatCanBeDraggedToTheFigure()
    {
        using var game = Enter();
        game.Tap("Wardrobe/Categories/Hat");
        game.RunUntil(() => Stage.Find("1501") != null, "the hats");
        game.Run(1);
        game.Drag(Finger.Place("1501"), new Vector2(360, 400));
        Finger.Ticks(Soon);
        Assert.That(Worn("Hat"), Is.EqualTo("wardrobe/hat-cap"));
        game.Drag(new Vector2(360, 400), new Vector2(200, 400));
        Assert.That(Worn("Hat"), Is.EqualTo("wardrobe/hat-cap"), "the figure is only turned");
    }

    [Test]
    public void WhatTheChildChoosesIsWornAndKept()
    {
        var folder = Directory.CreateTempSubdirectory("zidaz-look-").FullName;
        using (var game = Enter(folder))
        {
            Choose(game, "Hat", "1501");
            Assert.That(UserMessage.CanDisturb, Is.False, "a banner would lie over the first hats");
            Assert.That(Worn("Hat"), Is.EqualTo("wardrobe/hat-cap"));
            Assert.That(
                AvatarData.GetPartObject(AvAvatar.pObject!.Transform, "Hat", 0),
                Is.Not.Null,
                "it shows at once"
            );
            Choose(game, "Back", "1601");
            game.Tap("BtnUndo");
            Assert.That(
                AvatarData.GetPartObject(AvAvatar.pObject.Transform, "Back", 0),
                Is.Null,
                "a step back takes the first bag off"
            );
            Choose(game, "Hair", "1002");
            var hair = Worn("Hair");
            Choose(game, "Hair", "1003");
            Assert.That(Worn("Hair"), Is.Not.EqualTo(hair));
            game.RunUntil(() => !Speech.pIsSpeaking, "silence");
            game.Tap("BtnUndo");
            Assert.That(Worn("Hair"), Is.EqualTo(hair), "a step back");
            var mark = Stage.FindFirst<UIAvatarItemsMenu>()!._SelectionHighlight!;
            Assert.That(mark.Owner.Parent!.Name, Is.EqualTo("1002"));
            game.Run(.5f);
            Assert.That(Speech.IsSaying(Library.Load<SoundClip>("button-undo")), "a finger hears what it has tapped");
            var seen = AvAvatar.pObject!.Transform.Rotation;
            game.Tap("BtnTurnLeft");
            game.Run(1);
            Assert.That(
                Math.Abs(Quaternion.Dot(seen, AvAvatar.pObject.Transform.Rotation)),
                Is.LessThan(.97f),
                "a tap turns it, too"
            );
            foreach (var (category, isFront) in new[] { ("Back", false), ("Hair", true) })
            {
                game.Tap("Wardrobe/Categories/" + category);
                game.Run(.5f);
                var isSeen =
                    Vector3.Dot(Vector3.Transform(Vector3.UnitZ, seen), AvAvatar.pObject.Transform.Forward) > 0;
                Assert.That(isSeen, Is.EqualTo(isFront), category);
            }
            game.Tap("TabSkin");
            game.Tap(Finger.Place(Stage.Find("Palette")!.GetChild(7)));
            Assert.That(
                Stage.FindFirst<UIAvatarItemsMenu>()!.pChildWidgets.Select(card => card.pTexture!.Name),
                Has.All.EndsWith("-dark"),
                "hair is shown on a skin like the child's"
            );
            game.Tap("TabHair");
            game.Tap(Finger.Place(Stage.Find("Palette")!.GetChild(5)));
            Assert.That(
                Stage
                    .FindFirst<UIAvatarItemsMenu>()!
                    .pChildWidgets.Select(card => ((UIAvatarItemWidget)card)._Hair!)
                    .Select(hair => hair.Enabled ? hair.Color.ToString()[..7] : ""),
                Has.All.EqualTo("#F2C65A"),
                "and in the child's own colour"
            );
            Shots.Save("wardrobe");
            game.Tap("BtnNext");
            game.RunUntil(() => !AvatarData.pIsUnsaved, "the answer of the server");
        }
        using (var game = HeadlessGame.Start("AvatarCreator", folder))
        {
            game.RunUntil(() => AvatarData.pIsReady, "the look on the next day");
            Assert.That(Worn("Hat"), Is.EqualTo("wardrobe/hat-cap"));
            Assert.That(AvatarData.GetColor(0).R, Is.EqualTo(0x6B / 255f).Within(.01f));
            game.Tap("Wardrobe/Categories/Head");
            game.RunUntil(
                () =>
                    Stage.FindFirst<UIAvatarItemsMenu>()!._SelectionHighlight is { Enabled: true } mark
                    && mark.Owner.Parent!.Name.StartsWith("11", StringComparison.Ordinal),
                "the mark on the own face"
            );
        }
    }

    [Test]
    public void AfterAnotherChildTheListIsOnesOwn()
    {
        using var game = Enter();
        var own = Read();
        game.Tap("BtnBack");
        game.RunUntil(() => Stage.Scene.Name == "MainMenuZVQ" && !ResourceManager.pLevelLoading, "the village");
        // Left behind by another child, with a dark skin and other hair.
        var other = CustomAvatarState.mCurrentInstance = new CustomAvatarState();
        other.SetTextureData("Hair", CustomAvatarState.pCustomAvatarSettings.DETAIL, "RS_DATA/wardrobe/another");
        GoToMirror(game);
        Assert.That(Read(), Is.EqualTo(own));

        string Read()
        {
            game.Run(1);
            var list = Stage.FindFirst<UIAvatarItemsMenu>()!;
            return $"{list._SelectionHighlight!.Owner.Parent!.Name} {list.pChildWidgets[0].pTexture!.Name}";
        }
    }

    [Test]
    public void TheFirstVisitGoesStepByStep()
    {
        using var game = HeadlessGame.Start("AvatarCreator");
        game.RunUntil(
            () => Stage.FindFirst<UIAvatarCustomization>() is { pInteractableInHierarchy: true },
            "the figure before the mirror"
        );
        var speaker = Stage.Find("XsBtnSpeaker")!.Get<UIAnim2D>()!;
        game.RunUntil(() => speaker.mIsPlaying, "the first question");
        game.Run(20);
        Assert.That(speaker.mIsPlaying, Is.False, "the loudspeaker moves only while it speaks");
        game.Tap("1104");
        game.Run(10.5f);
        Assert.That(Speech.pIsSpeaking, Is.False, "who still chooses isn't asked again");
        // A child that likes its look goes on at once, and can still change it later. A hasty second tap has no effect.
        game.Tap("XsBtnNext");
        Finger.Tap("XsBtnNext");
        game.Run(.5f);
        game.Tap("XsBtnBack");
        foreach (var choice in new[] { "1103", "", "1004", "1207" })
        {
            game.RunUntil(() => choice.Length == 0 || Stage.Find(choice) != null, "the things to choose from");
            game.Run(.6f);
            if (choice == "1207")
                game.Drag(Finger.Place(choice), new Vector2(480, 420));
            else if (choice.Length > 0)
                game.Tap(choice);
            else
                game.Tap(Finger.Place(Stage.Find("Palette")!.GetChild(5)));
            game.Run(.2f);
            if (choice == "1207")
            {
                game.Tap("XsBtnBack");
                game.Run(.6f);
                game.Tap("XsBtnNext");
                game.Run(.6f);
                Assert.That(
                    Stage
                        .FindFirst<UIAvatarItemsMenu>()!
                        .pChildWidgets.Select(card => ((UIAvatarItemWidget)card)._Hair!.Enabled),
                    Has.All.False,
                    "no hair lies over the clothes, which are loaded already"
                );
            }
            game.Tap("XsBtnNext");
        }
        game.RunUntil(() => Stage.Scene.Name == "MainMenuZVQ", "the way out");
        using (Assert.EnterMultipleScope())
        {
            Assert.That(Worn("Head"), Is.EqualTo("wardrobe/face-freckles"));
            Assert.That(Worn("Hair"), Is.EqualTo("wardrobe/hair-curls"));
            Assert.That(Worn("Torso"), Is.EqualTo("wardrobe/top-jumper"));
        }
    }

    [Test]
    public void TheFirstVisitRestsWhileNobodyIsThere()
    {
        using var game = HeadlessGame.Start("AvatarCreator");
        game.Run(180);
        Assert.That(Clock.Scale, Is.Zero, "no more questions");
        Assert.That(AvAvatar.pState, Is.Not.EqualTo(AvatarState.FALLING), "it stands before the mirror");
        game.Tap("1103");
        Assert.That(Worn("Head"), Is.EqualTo("wardrobe/face-freckles"), "a touch wakes it");
    }

    [Test]
    public void WhoCameByMistakeLeavesAtOnce()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        game.RunUntil(() => UserState.pIsReady, "the child's state");
        ResourceManager.LoadLevel("AvatarCreator");
        game.RunUntil(() => Stage.Find("1103") != null, "the faces");
        game.Run(.6f);
        game.Tap("1103");
        game.Tap("XsBtnNext");
        game.Run(.6f);
        game.Tap("XsBtnLeave");
        game.RunUntil(() => Stage.Scene.Name == "MainMenuZVQ" && !ResourceManager.pLevelLoading, "the village");
        Assert.That(Worn("Head"), Is.EqualTo("wardrobe/face-freckles"), "what was chosen stays");

        // A new child has nowhere to go back to.
        new SceneObject("Steps").Add<FUEManager>()._FUESteps =
        [
            new() { _Id = "CustomizeYourAvatar", _SubStep = [new() { _SceneName = "AvatarCreator" }] },
        ];
        game.RunUntil(
            () => Stage.FindFirst<UIAvatarCustomization>() is { pInteractableInHierarchy: true },
            "the first look"
        );
        Assert.That(Stage.FindFirst<UIAvatarCustomization>()!._BackButton!.Owner.Active, Is.False);
    }

    [Test]
    public void ALessonHearsThatTheChildIsDressed()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        game.RunUntil(() => AchievementManager.pIsReady && CommonInventoryData.pIsReady, "the trophies");
        CommonInventoryData.pInstance!.AddItem(1212, true);
        OrvaloContentManager.pSelectedGameID = "P-1-1-2";
        GoToMirror(game);
        game.RunUntil(() => Stage.Find("Wardrobe")!.Get<ObjectStatus>()!.pIsReady, "the question");
        Assert.That(
            Stage.FindFirst<UIAvatarCustomizationZVQ>()!._PartCategoriesMenu.pChildWidgets,
            Has.Count.EqualTo(2),
            "a little to choose from in the very first lesson"
        );
        Choose(game, "Torso", "1205");
        game.Tap("BtnNext");
        game.RunUntil(() => UI._GlobalExclusiveUI is UIRewardsDBZVQ, "the star");
        game.Run(1);
        game.Tap("Reward/BtnShop");
        game.RunUntil(() => Stage.Find("PfUiStores") != null, "the shop");
        game.Run(1);
        game.Tap("PfUiStores/Shop/BtnBack");
        game.Run(1);
        game.Tap("Reward/RewardPanel/BtnNext");
        game.RunUntil(() => Stage.Scene.Name != "AvatarCreator", "the way on");
        Assert.That(Worn("Torso"), Is.EqualTo("wardrobe/top-hoodie"), "not the coat that it had before");
        game.RunUntil(
            () => AchievementManager.FindUserAchievementTaskInfo(111)?._Counter == 1,
            "a step to the dresser's trophy"
        );
    }

    /// <summary>Otherwise the arrow alone would earn a whole shop, and a trophy.</summary>
    [Test]
    public void TappingTheArrowPaysOnlyOnce()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        game.RunUntil(() => AchievementManager.pIsReady && UserProductMap.pIsReady && Money.pIsReady, "the lessons");
        Map.pCurrentMap = UserProductMap.pProductMapData!.SubGroup![0];
        Map._ActivatedDotIndex = 0;
        foreach (var way in new[] { "a new step of a lesson", "the same one again" })
        {
            Map.LoadGame(1);
            game.RunUntil(() => !ResourceManager.pLevelLoading && Stage.Scene.Name == "AvatarCreator", way);
            game.RunUntil(() => Stage.Find("Wardrobe")!.Get<ObjectStatus>()!.pIsReady, "the question");
            game.Run(.5f);
            game.Tap("BtnNext");
            game.RunUntil(() => UI._GlobalExclusiveUI is UIRewardsDBZVQ, "the star");
            game.Run(3);
            Assert.That(Money.pGameCurrency, Is.EqualTo(10), way);
            game.RunUntil(() => !ResourceManager.pLevelLoading, "the way on");
        }
        Assert.That(AchievementManager.FindUserAchievementTaskInfo(111)?._Counter ?? 0, Is.Zero);
    }

    [Test]
    public void WhoLeavesKeepsTheOldLook()
    {
        using var game = Enter();
        var before = Utilities.ProcessSendObject(AvatarData.pInstance!);
        Choose(game, "Legs", "1302");
        Choose(game, "Back", "1601");
        Assert.That(Utilities.ProcessSendObject(AvatarData.pInstance!), Is.Not.EqualTo(before));
        game.Tap("BtnBack");
        Assert.That(Utilities.ProcessSendObject(AvatarData.pInstance!), Is.EqualTo(before));
        Assert.That(AvatarData.pIsUnsaved, Is.False);
    }

    [Test]
    public void WhatWasOnWhenTheGameEndedIsWornNextTime()
    {
        var folder = Directory.CreateTempSubdirectory("zidaz-look-").FullName;
        using (var game = HeadlessGame.Start("AvatarCreator", folder))
        {
            game.RunUntil(() => Stage.Find("1103") != null, "the faces of the first visit");
            game.Run(.6f);
            game.Tap("1103");
            game.Run(.5f);
        }
        using (var game = Enter(folder))
        {
            Assert.That(Worn("Head"), Is.EqualTo("wardrobe/face-freckles"));
            Choose(game, "Hat", "1501");
            game.Run(.5f);
            game.Tap("Ways/BtnWays");
            game.Run(.5f);
            game.Tap("Ways/BtnShop");
            game.RunUntil(() => Stage.Find("PfUiStores") != null, "the shop, in which the game ends");
        }
        using (var game = HeadlessGame.Start("MainMenuZVQ", folder))
        {
            game.RunUntil(() => AvatarData.pIsReady, "the look on the next day");
            Assert.That(Worn("Hat"), Is.EqualTo("wardrobe/hat-cap"));
            // A look that was given up doesn't come back.
            game.RunUntil(() => UserState.pIsReady, "the child's state");
            GoToMirror(game);
            Choose(game, "Hair", "1010");
            game.Run(.5f);
            game.Tap("BtnBack");
            game.Run(.5f);
        }
        using (var game = HeadlessGame.Start("MainMenuZVQ", folder))
        {
            game.RunUntil(() => AvatarData.pIsReady, "the look on the third day");
            Assert.That(Worn("Hat"), Is.EqualTo("wardrobe/hat-cap"));
            Assert.That(Worn("Hair"), Is.Not.EqualTo("wardrobe/hair-ponytail"));
        }
    }

    [Test]
    public void ADoubleTapIsOneStepBack()
    {
        using var game = Enter();
        var hair = AvatarData.GetColor(1);
        game.Tap("TabHair");
        var pot = Finger.Place(Stage.Find("Palette")!.GetChild(7));
        foreach (var tap in new[] { pot, pot })
        {
            game.Tap(tap);
            game.Run(.5f);
        }
        Choose(game, "Hat", "1501");
        game.Tap("1501");
        game.Tap("BtnUndo");
        Assert.That(Worn("Hat"), Is.Null);
        game.Tap("BtnUndo");
        Assert.That(Stage.Find("TabHair")!.Get<UIWidget>()!.pColor, Is.EqualTo(hair));
    }

    /// <summary>The child taps faster than the names are spoken.</summary>
    [Test]
    public void WhoTapsOnHearsTheNameOfTheLast()
    {
        using var game = Enter();
        game.Tap("Wardrobe/Categories/Head");
        game.Run(1);
        game.RunUntil(() => !Speech.pIsSpeaking, "silence");
        foreach (var face in Stage.FindFirst<UIAvatarItemsMenu>()!.pChildWidgets.Take(3))
        {
            game.Tap(Finger.Place(face.Owner));
            game.Run(.3f);
            Assert.That(Speech.IsSaying(face._ClickEffects._Clip._AudioClip), face.Name);
        }
    }

    [Test]
    public void TapsBesideEverythingBringAHand()
    {
        using var game = Enter();
        var hints = Stage.FindFirst<ZVQMiniGames.HintManager>()!;
        game.Tap("Wardrobe/Categories/Hat");
        game.Run(1);
        for (var tap = 0; tap < 8; tap++)
        {
            game.Tap("BtnTurnLeft");
            game.Run(.6f);
        }
        Assert.That(
            hints._AnimObject,
            Is.Not.Matches<SceneObject>(hand => hand is { IsActive: true }),
            "the figure turns"
        );
        for (var tap = 0; tap < 8 && hints._AnimObject is not { IsActive: true }; tap++)
        {
            game.Tap(new Vector2(8, 360));
            game.Run(.6f);
        }
        Assert.That(hints._AnimObject!.IsActive);
        Assert.That(
            Stage.FindFirst<UIAvatarItemsMenu>()!.pChildWidgets.Select(card => card.Transform.Position),
            Has.Member(hints._AnimObject.Transform.Position),
            "the hand is on a hat"
        );
    }

    [Test]
    public void TheMagnifierGoesWithTheCloseUp()
    {
        using var game = Enter();
        var magnifier = Stage.Find("BtnZoomOut")!.Get<UIWidget>()!;
        game.Tap("TouchTorso");
        game.Run(1);
        Assert.That(magnifier.pVisible);
        game.Tap("Wardrobe/Categories/Hat");
        game.Run(1);
        Assert.That(magnifier.pVisible, Is.False, "the whole figure is in view again");
        Finger.Press(Finger.Place("TouchTorso"));
        Finger.Press(new Vector2(300, 600), finger: 1);
        Finger.Lift();
        Assert.That(magnifier.pVisible, "a tap also counts if the other hand comes down in the meantime");
    }

    [Test]
    public void WhoForgetsToLeaveKeepsTheNewLook()
    {
        using var game = Enter();
        Choose(game, "Hat", "1501");
        // Spoken hints in between don't count as activity.
        game.Run(180);
        Assert.That((Stage.Scene.Name, Worn("Hat")), Is.EqualTo(("MainMenuZVQ", "wardrobe/hat-cap")));
    }

    /// <summary>The wardrobe can also be left by other ways, such as a trophy's banner.</summary>
    [Test]
    public void WhoIsLedAwayComesAlongDressed()
    {
        using var game = Enter();
        Choose(game, "Hat", "1501");
        ResourceManager.LoadLevel("MapHarbour");
        game.RunUntil(
            () => Stage.Scene.Name == "MapHarbour" && !ResourceManager.pLevelLoadingScreen && AvAvatar.pObject != null,
            "the map"
        );
        game.RunUntil(
            () => AvatarData.GetPartObject(AvAvatar.pObject!.Transform, "Hat", 0) != null,
            "the hat on the map"
        );
    }
}
