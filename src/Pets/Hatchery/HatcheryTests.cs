/*
 * Plays the hatchery through simulated fingers and checks what the child sees and what is kept.
 * Each end-to-end test starts a HeadlessGame in some scene; those about quitting start another one
 * on the same folder, which must find what the earlier one left. The usual path is Open, which
 * leads to the brushes, a tap on BtnHatch, Solve for the puzzle and Christen for name and
 * certificate. The order matters, since each step waits for a screen that the step before it
 * brings up.
 */
namespace Zidaz.Tests;

using System.IO;
using System.Numerics;
using DEZidaz;
using DEZidaz.Pet;
using DEZidaz.Pet.Hatching;
using ZVQMiniGames.Puzzle;
using ItemCatalogue = Zidaz.Services.ItemCatalogue;
using Tangram = ZVQMiniGames.Puzzle.TangramGame.GameManager;

/// <summary>End-to-end tests of painting, hatching and naming, also when the game is quit in between.</summary>
public class HatcheryTests
{
    /// <summary>
    /// Screen point at which the egg is touched. A ray from here has to hit the collider with the
    /// paint tag; otherwise neither filling nor stroking changes the egg.
    /// </summary>
    private static readonly Vector2 Egg = new(640, 380);

    /// <summary>
    /// Null if the paint screen is missing and also if it is merely hidden, as while the puzzle is
    /// open. A null check therefore tells whether the child is at the brushes.
    /// </summary>
    private static UIEggPaint? Painting => Stage.FindFirst<UIEggPaint>() is { pVisible: true } screen ? screen : null;

    [TestCase(Grade.Preschool)]
    [TestCase(Grade.Second)]
    public void AnEggIsPaintedHelpedOutNamedAndStaysSo(Grade grade)
    {
        // Both games of this test use this folder, so the second one can find the pet of the
        // first.
        var folder = Directory.CreateTempSubdirectory().FullName;
        string name;
        string coat;
        using (var game = HeadlessGame.Start("WumbleHatchery", folder, grade: grade))
        {
            Open(game);
            var colors = Stage.Find("Colors/Palette/Row")!;
            game.Tap(Finger.Place(colors.GetChild(4)));
            // An unpainted egg starts with a tool that fills it, so the next tap gives the whole
            // egg this color. It is kept as text for the comparisons after the puzzle and after
            // the restart.
            coat = $"{Painting!.mMenu!._Color}";
            game.Tap(Egg);
            game.Tap("Tools/List/Stars");
            // The stars get a second color and cover only a band around the egg. Entry 0 of the
            // color map keeps the first color, which is why it can be compared with the coat
            // below.
            game.Tap(Finger.Place(colors.GetChild(2)));
            game.Tap(Egg);
            game.Tap("BtnHatch");
            game.Run(1);
            // Looked up once, before the first tap, so that the second tap hits the same spot even
            // if the puzzle and its button are gone by then.
            var back = Finger.Place("BtnBack");
            game.Tap(back);
            game.Tap(back);
            game.Run(.5f);
            Assert.That(Painting, Is.Not.Null, "a double tap leads back to the brushes, not to the barn");
            Assert.That($"{Painting!._EggManager.pEgg.GetColorMap()[0]}", Is.EqualTo(coat), "the egg is as it was");
            game.Tap("BtnHatch");
            game.Run(1);
            Solve(game);
            game.RunUntil(
                () => Stage.FindFirst<UIPetNameSelect>() is { m_BtnOk.pState: WidgetState.INTERACTIVE },
                "the names"
            );
            game.Run(1);
            Shots.Save("hatch-name");
            game.Tap(Finger.Place(Stage.FindFirst<EggManager>()!.pPet!.Owner));
            Assert.That(Stage.FindFirst<UIGenericDB>(), Is.Null, "who strokes the newborn isn't asked anything");
            var names = Stage.FindFirst<UIPetNameSelect>()!;
            // The visible one of the two texts tells the sex, so the test works for either. A tap
            // on that text must play the matching clip.
            var isBoy = names.m_TxtItsABoy.pVisible;
            game.Tap(Finger.Place((isBoy ? names.m_TxtItsABoy : names.m_TxtItsAGirl).Owner));
            Assert.That(
                SoundChannel.FindChannel(Speech.Pool, "VOChannel")!.pClipName,
                Is.EqualTo(isBoy ? "hatch-boy" : "hatch-girl")
            );
            // Has to be read while the choice of names is still open, that is before the tap on
            // BtnOk.
            name = names.GetNameSelected();
            game.Tap("BtnOk");
            game.RunUntil(() => Stage.FindFirst<UIPetCertificate>() is { pVisible: true }, "the certificate");
            game.Tap("btnExit");
            game.RunUntil(() => Stage.Scene.Name != "WumbleHatchery", "the way home");
            game.Run(2);
        }
        // A new game on the same folder: name, stage and coat must now come from what the first
        // game stored.
        using (var game = HeadlessGame.Start("MainMenuZVQ", folder, grade: grade))
        {
            game.RunUntil(() => RaisedPetManager.pCurPetInstance != null, "the pet");
            var pet = RaisedPetManager.pCurPetData!;
            using (Assert.EnterMultipleScope())
            {
                Assert.That(pet.Name, Is.EqualTo(name));
                Assert.That(pet.pStage, Is.EqualTo(RaisedPetStage.BABY));
                Assert.That($"{pet.GetColor(0)}", Is.EqualTo(coat));
            }
            var body = RaisedPetManager.pCurPetInstance!;
            // Puts a bought texture on and takes it off again. Without one the decal is
            // mark-stars, with fur-dots there is none, and the last null proves that the stars
            // come back.
            foreach (var bought in new[] { null, Library.Load<Texture>("fur-dots"), null })
            {
                body.SetAccessory(RaisedPetAccType.Texture, null, bought);
                Assert.That(
                    body.m_ColorMapRenderer!.Materials[0].GetTexture("_Decal1")?.Name,
                    Is.EqualTo(bought == null ? "mark-stars" : null),
                    "a bought coat covers the stars of the egg"
                );
            }
        }
    }

    [TestCase(0)]
    [TestCase(10)]
    public void StarsInTheColorOfTheEggAreSeen(int color)
    {
        // Filling first makes the egg a single color, the same one the stars then have. UIEggPaint
        // notices this with IsMostly and stamps a shade instead: in a dark color a channel of 0.2
        // rises to 0.6, in a light one a channel of 1 falls to 0.75.
        using var game = HeadlessGame.Start("WumbleHatchery");
        Open(game);
        game.Tap(Finger.Place(Stage.Find("Colors/Palette/Row")!.GetChild(color)));
        game.Tap(Egg);
        game.Tap("Tools/List/Stars");
        // The second round paints over the band of the first. Lifting the finger resets the
        // remembered position, so a tap at the same height isn't skipped as too close. Whichever
        // color prevails in the band by then, the stars must stay visible.
        for (var time = 0; time < 2; time++)
        {
            game.Tap(Egg);
            Assert.That(Painting!._EggManager.pEgg.GetColorMap().Distinct().Count(), Is.GreaterThan(1));
        }
    }

    [Test]
    public void WhoLeavesBeforeItsPetHasANameGivesItInTheBarn()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        using (var game = HeadlessGame.Start("WumbleHatchery", folder))
        {
            Open(game);
            game.Tap("BtnHatch");
            game.Run(1);
            Solve(game);
            game.RunUntil(() => Stage.FindFirst<UIPetNameSelect>() != null, "the names");
        }
        // Three starts on one folder. The first asks for the name and ends while the certificate
        // is open, the second shows just the certificate and closes it, and the third shows
        // neither.
        foreach (var (hasName, hasCertificate) in new[] { (false, false), (true, false), (true, true) })
        {
            using var game = HeadlessGame.Start("WumbleStablesZVQ", folder);
            game.RunUntil(() => StableManager.pInstance is { pIsReady: true }, "the barn");
            game.Run(2);
            // The flags say what is already settled: a window must be absent exactly when its flag
            // is true.
            Assert.That(Stage.FindFirst<UIPetNameSelect>() == null, Is.EqualTo(hasName));
            Assert.That(Stage.FindFirst<UIPetCertificate>() == null, Is.EqualTo(hasCertificate));
            // With everything settled no certificate will come, so waiting for it below would be
            // in vain.
            if (hasCertificate)
                continue;
            if (!hasName)
            {
                game.RunUntil(
                    () => Stage.FindFirst<UIPetNameSelect>() is { m_BtnOk.pState: WidgetState.INTERACTIVE },
                    "the words"
                );
                game.Run(1);
                AssertNoBannerComes(game);
                game.Tap("BtnOk");
            }
            game.RunUntil(() => Stage.FindFirst<UIPetCertificate>() is { pVisible: true }, "the certificate");
            AssertNoBannerComes(game);
            Shots.Save("certificate");
            // The first start leaves the certificate open on purpose, so that the second one has
            // to bring it back.
            if (hasName)
                game.Tap("btnExit");
            game.Run(2);
            Assert.That(RaisedPetManager.pCurPetData!.Name, Is.Not.Empty);
        }
    }

    [Test]
    public void AnotherEggComesFromTheBarnAndItsPetGoesThere()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        // This first pet is the one expected among the inactive pets at the end, when the newly
        // hatched one has become the current pet.
        game.HatchAPet();
        // One egg of each kind; the last one must be in view as well.
        foreach (var egg in new[] { 3401, 3402, 3600, 3601 })
            CommonInventoryData.pInstance!.AddItem(egg, true);
        game.Run(2);
        ResourceManager.LoadLevel("WumbleStablesZVQ");
        game.RunUntil(() => StableManager.pInstance is { pIsReady: true }, "the barn");
        game.Run(1);
        game.Tap("BtnHatch");
        // Waits for all four eggs, because the last entry is picked next and would be another egg
        // in a list that is still filling.
        game.RunUntil(() => Stage.FindFirst<UIEggInventorySelect>() is { pMenu.pChildWidgets.Count: 4 }, "the eggs");
        game.Run(1);
        game.Tap(Finger.Place(Stage.FindFirst<UIEggInventorySelect>()!.pMenu!.pChildWidgets[^1].Owner));
        game.Tap("BtnChoose");
        game.RunUntil(() => Stage.Scene.Name == "WumbleHatchery", "the nest");
        Open(game);
        game.Tap(Egg);
        game.Tap("BtnHatch");
        game.Run(1);
        Solve(game);
        Christen(game);
        game.RunUntil(() => StableManager.pInstance is { pIsReady: true }, "the barn again");
        var now = RaisedPetManager.pCurPetData!;
        using (Assert.EnterMultipleScope())
        {
            Assert.That(now.PetTypeID, Is.EqualTo(4));
            Assert.That(now.pStage, Is.EqualTo(RaisedPetStage.BABY));
            Assert.That(RaisedPetData.pInactivePets, Has.Count.EqualTo(1));
            Assert.That(
                AchievementManager.GetAchievementProgress(
                    AchievementNameIDMapConfig.pInstance!.GetAchievement("PetKinds")
                ),
                Is.EqualTo(1),
                "the trophy counts"
            );
        }
    }

    [TestCase(Grade.Preschool)]
    [TestCase(Grade.First)]
    public void AllKindsAreHelpedOutOneAfterAnother(Grade grade)
    {
        using var game = HeadlessGame.Start("MainMenuZVQ", grade: grade);
        game.RunUntil(() => Stage.FindFirst<CommonLevel>() is { pInitialized: true }, "the village");
        var eggs = ItemCatalogue.Of(BareServer.OptionsFor("")).ItemsInStore(97);
        // One game goes through all configured types, so each pet hatches while the earlier ones
        // already exist. First throws if the store offers no egg of a type, so such a type fails
        // the test too.
        foreach (var kind in Library.Load<RaisedPetConfig>("PetKinds")!._PetTypes.Select(type => type._TypeID))
        {
            var egg = eggs.First(item => item.GetAttribute("PetTypeID", 0) == kind);
            CommonInventoryData.pInstance!.AddItem(egg.ItemID, true);
            game.Run(2);
            ResourceManager.LoadLevel("WumbleHatchery");
            game.RunUntil(() => Stage.Scene.Name == "WumbleHatchery", "the nest");
            Open(game);
            game.Tap("BtnHatch");
            game.Run(1);
            Shots.Save($"hatch-{grade}-{kind}");
            // KindsInPuzzle reads whichever of the two puzzles is open, so the same check serves
            // both grades.
            Assert.That(KindsInPuzzle(), Has.Member(kind), "it shows the pet that hatches");
            Solve(game);
            Christen(game);
            game.RunUntil(() => Stage.Scene.Name != "WumbleHatchery", "the way home");
            game.Run(2);
            Assert.That(RaisedPetManager.pCurPetData!.PetTypeID, Is.EqualTo(kind));
            Assert.That(RaisedPetManager.pCurPetData.pStage, Is.EqualTo(RaisedPetStage.BABY));
        }
    }

    [Test]
    public void WhoLeavesWhilePaintingFindsTheEggAsItWas([Values] bool isServerAway)
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        var colors = new List<Color>();
        // The first round paints, the second only looks. The number of collected colors tells them
        // apart: 0 in the first, 1 in the second.
        foreach (var _ in new[] { 1, 2 })
        {
            using var game = HeadlessGame.Start("WumbleHatchery", folder);
            Open(game);
            // A fresh egg starts with a filling tool, a painted one with free paint, since filling
            // would replace the earlier picture at a single touch.
            Assert.That(
                Painting!.mMenu!.IsFreePaint(),
                Is.EqualTo(colors.Count > 0),
                "one touch covers no old picture"
            );
            if (colors.Count == 0)
            {
                if (isServerAway)
                    game.StopServer();
                game.Tap(Egg);
                // Longer than the .4 seconds after which UIEggPaint saves, so in one of the two
                // cases the save happens while the server is away.
                game.Run(1);
                if (isServerAway)
                    game.RestartServer();
            }
            // In the second round nobody has painted in this game. The flag must be set by the
            // earlier painting, or the pet wouldn't get its colors.
            Assert.That(Painting!.mIsDirty, "painted");
            colors.Add(Painting._EggManager.pEgg.GetColorMap()[0]);
            game.Run(3);
        }
        Assert.That(colors[1], Is.EqualTo(colors[0]));
    }

    [TestCase(Grade.Preschool)]
    [TestCase(Grade.First)]
    public void EscapeLeadsFromThePuzzleToTheBrushesAndThenToTheBarn(Grade grade)
    {
        using var game = HeadlessGame.Start("WumbleHatchery", grade: grade);
        Open(game);
        game.Tap("BtnHatch");
        game.Run(1);
        Finger.Strike(KeyCode.Escape);
        Assert.That(Painting, Is.Not.Null);
        game.Run(1);
        Finger.Strike(KeyCode.Escape);
        game.RunUntil(() => Stage.Scene.Name == "WumbleStablesZVQ", "the barn");
    }

    [Test]
    public void ATapOnADialogDoesntPaintTheEggBehindIt()
    {
        using var game = HeadlessGame.Start("WumbleHatchery");
        Open(game);
        Utilities.ShowServerError(new LocaleString("One moment"), null, true);
        game.Tap("PfUIErrorHandler/Panel/OKBtn");
        // The tap has already closed the dialog, so no exclusive UI shields the egg any more.
        // UIEggPaint still ignores touches for .5 seconds after a dialog, which the following
        // second outlasts.
        Assert.That((UI._GlobalExclusiveUI, Painting!.mIsDirty), Is.EqualTo(((UI?)null, false)));
        game.Run(1);
        game.Tap(Egg);
        Assert.That(Painting.mIsDirty, "afterward it can be painted");
    }

    [Test]
    public void AColorAndAToolCanBeDraggedToTheEgg()
    {
        using var game = HeadlessGame.Start("WumbleHatchery");
        Open(game);
        var green = Stage.Find("Colors/Palette/Row")!.GetChild(4);
        // Filling happens when the finger is lifted over the egg, so a single drag both selects
        // the color and paints with it.
        game.Drag(Finger.Place(green), Egg);
        Assert.That($"{Painting!._EggManager.pEgg.GetColorMap()[0]}", Is.EqualTo($"{green.Get<UIWidget>()!.pColor}"));
        // Stars are stroked while the finger is down, and each stroke with a pattern records its
        // mark in the egg's data.
        game.Drag(Finger.Place("Tools/List/Stars"), Egg);
        Assert.That(Painting._EggManager.pData!.FindAttrData(PetCoat.Mark)?.Value, Is.EqualTo("stars"));
    }

    [TestCase(Grade.Preschool)]
    [TestCase(Grade.First)]
    public void ThePuzzleGoesOnWhereTheProgramEnded(Grade grade)
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        string[] laid = [];
        foreach (var isFirst in new[] { true, false })
        {
            using var game = HeadlessGame.Start("WumbleHatchery", folder, grade: grade);
            Open(game);
            game.Tap("BtnHatch");
            game.Run(1);
            Assert.That(Speech.IsSaying(Library.Load<SoundClip>("hatch-puzzle")), "the task is spoken each time");
            if (!isFirst)
            {
                // Read before any move in this game, so the pieces can only lie there because the
                // puzzle was restored.
                Assert.That(ReadPieces(), Is.EqualTo(laid));
                continue;
            }
            var atFirst = ReadPieces();
            Solve(game, 1);
            game.Run(1);
            laid = ReadPieces();
            // Without a visible change by the one move, the comparison after the restart would
            // also succeed for a puzzle that starts over.
            Assert.That(laid, Is.Not.EqualTo(atFirst));
        }
    }

    [Test]
    public void AHandThatStillHoldsAPieceOfThePuzzleDoesntPaint()
    {
        using var game = HeadlessGame.Start("WumbleHatchery", grade: Grade.First);
        Open(game);
        game.Tap("BtnHatch");
        game.RunUntil(() => Stage.FindFirst<Tangram>()?.pItems[0].pState == WidgetState.INTERACTIVE, "the pieces");
        // The first finger holds a piece over the egg while a second one taps the back button. The
        // paint screen thus opens with a finger already down.
        Finger.Press(Finger.Place(Stage.FindFirst<Tangram>()!.pItems[0].Owner));
        Finger.Move(Egg);
        Finger.Press(Finger.Place("BtnBack"), 1);
        Finger.Lift(1);
        game.Run(1);
        Finger.Lift();
        // Lifting a finger over the egg would normally fill it. Null isn't false either, so this
        // also fails if the paint screen didn't open.
        Assert.That(Painting?.mIsDirty, Is.False);
        // While the old finger is held, the pause of .5 seconds keeps starting anew, so it counts
        // from the release.
        game.Run(1);
        game.Tap(Egg);
        Assert.That(Painting!.mIsDirty, "afterward it can be painted");
    }

    [Test]
    public void WhoLeavesBeforeTheFirstStrokeFindsTheEgg()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        using (var game = HeadlessGame.Start("WumbleHatchery", folder))
        {
            Open(game);
            game.Run(3);
        }
        // Hatchery and barn show the egg under different objects of the nest. Both must find it
        // although no painting was ever saved.
        foreach (var (scene, egg) in new[] { ("WumbleHatchery", "Egg/Shown"), ("WumbleStablesZVQ", "WarmEgg/Shown") })
        {
            using var game = HeadlessGame.Start(scene, folder);
            game.RunUntil(() => Stage.Find("Barn/Nest/" + egg) is { IsActive: true }, "the egg");
        }
    }

    /// <summary>The game was quit at the moment the egg was created.</summary>
    [Test]
    public void AnEggThatWasNeverInTheNestStillComesThere()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        using (var game = HeadlessGame.Start("MainMenuZVQ", folder))
        {
            game.RunUntil(() => Stage.FindFirst<CommonLevel>() is { pInitialized: true }, "the village");
            var isMade = false;
            // The game ends as soon as the callback reports the egg, before a visit to the
            // hatchery in which Nest.Tend would set it to HATCHING.
            RaisedPetData.CreateNewPet(1, true, true, (_, _, _) => isMade = true, null);
            game.RunUntil(() => isMade, "the egg");
        }
        using var next = HeadlessGame.Start("WumbleStablesZVQ", folder);
        next.RunUntil(() => StableManager.pInstance is { pIsReady: true }, "the barn");
        next.Tap("Screen/BtnHatch");
        next.RunUntil(() => Stage.Scene.Name == "WumbleHatchery", "the nest, not the shop");
        Open(next);
        next.Tap("BtnHatch");
        next.Run(1);
        Solve(next);
        Christen(next);
        Assert.That(RaisedPetManager.pCurPetData!.pStage, Is.EqualTo(RaisedPetStage.BABY));
    }

    /// <summary>
    /// A shell of 10 red pixels leaves the default blue, 11 are enough for red. Of four colors the
    /// rarest is dropped, in a tie green precedes red, and the last color found fills the remaining
    /// places.
    /// </summary>
    [TestCase("", "blue blue blue")]
    [TestCase("red:10", "blue blue blue")]
    [TestCase("red:11", "red red red")]
    [TestCase("red:20 green:30 yellow:40 white:50", "white yellow green")]
    [TestCase("red:20 green:20", "green red red")]
    public void APetGetsWhatCoversMost(string shell, string coat)
    {
        // Turns "red:20 green:30" into 20 red pixels followed by 30 green ones. Removing empty
        // entries makes the empty shell a list without pixels; otherwise int.Parse would lack its
        // number.
        var pixels = shell
            .Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(part => part.Split(':'))
            .SelectMany(part => Enumerable.Repeat(Named(part[0]), int.Parse(part[1])));
        Assert.That(
            EggColors.FindMain([.. pixels]).Select(color => $"{color}"),
            Is.EqualTo(coat.Split(' ').Select(name => $"{Named(name)}"))
        );
    }

    private static void AssertNoBannerComes(HeadlessGame game)
    {
        // Checked only in silence, so that the result doesn't depend on words that are still being
        // spoken.
        game.RunUntil(() => !Speech.pIsSpeaking, "silence");
        Assert.That(UserMessage.CanDisturb, Is.False, "a trophy would cover the name");
    }

    /// <summary>
    /// Names that TryParse can't read are looked up here; an unknown one becomes blue, so a typing
    /// error in a test case shows up as blue.
    /// </summary>
    private static Color Named(string name) =>
        Color.TryParse(name, out var color)
            ? color
            : name switch
            {
                "red" => Color.Red,
                "green" => Color.Green,
                "yellow" => Color.Yellow,
                "white" => Color.White,
                _ => Color.Blue,
            };

    private static void Open(HeadlessGame game)
    {
        game.RunUntil(() => Stage.Find("BtnEgg") is { IsActive: true }, "the egg invites");
        game.Tap("BtnEgg");
        game.RunUntil(() => Painting != null, "the brushes");
        // On a later visit the egg may already count as painted, so the flag is compared with its
        // former value instead of false.
        var wasPainted = Painting!.mIsDirty;
        game.Tap(Egg);
        Assert.That(Painting.mIsDirty, Is.EqualTo(wasPainted), "an eager finger's second tap paints nothing");
        // Lets the .5 seconds pass in which UIEggPaint ignores touches; without this the caller's
        // first stroke would be lost.
        game.Run(.5f);
    }

    /// <summary>
    /// Accepts the name that is offered and closes the certificate. The wait is for an interactive
    /// button, because the screen appears before its button can be used.
    /// </summary>
    private static void Christen(HeadlessGame game)
    {
        game.RunUntil(
            () => Stage.FindFirst<UIPetNameSelect>() is { m_BtnOk.pState: WidgetState.INTERACTIVE },
            "the names"
        );
        game.Run(1);
        game.Tap("BtnOk");
        game.RunUntil(() => Stage.FindFirst<UIPetCertificate>() is { pVisible: true }, "the certificate");
        game.Tap("btnExit");
    }

    /// <summary>Returns the kinds of pets that have a picture of their own in the current puzzle.</summary>
    private static IEnumerable<int> KindsInPuzzle() =>
        Stage.FindFirst<Tangram>()?._PuzzleData.Select(picture => picture._PuzzleTypeID)
        ?? Stage.FindFirst<UIHatchPuzzleGame>()!.m_PuzzleData.Select(picture => picture._PetTypeID);

    /// <summary>
    /// Describes the state of either puzzle as text; the one that isn't open adds nothing.
    /// Positions are rounded to whole numbers, so tiny differences after a restart don't matter.
    /// </summary>
    private static string[] ReadPieces() =>
        [
            .. Stage.FindAll<PuzzlePiece>().Select(piece => $"{piece.pIsPlaced}"),
            .. Stage.FindFirst<Tangram>()?.pItems.Select(piece => $"{piece.pPlace:0} {piece.pAngle}") ?? [],
        ];

    /// <param name="moves">Maximum number of moves; the default is enough for all pieces.</param>
    private static void Solve(HeadlessGame game, int moves = 80)
    {
        // Plays the shape puzzle if it is open. A round without a piece to move counts as a try
        // too, so the loop ends after 80 rounds at the latest, or 80 × 1.2 = 96 seconds of pauses.
        for (
            var tries = 0;
            tries < moves && Stage.FindFirst<UIHatchPuzzleGame>() is { pIsComplete: false } shapes;
            tries++
        )
        {
            game.Run(1.2f);
            if (shapes.FindNext() is { } piece)
                game.Drag(Finger.Place(piece.Owner), Finger.Place(piece.pPlace!));
        }
        // Passes at once if there is no tangram. Otherwise its pieces must become interactive
        // first, or the taps and drags below would have no effect.
        game.RunUntil(
            () => Stage.FindFirst<Tangram>() is not { } board || board.pItems[0].pState == WidgetState.INTERACTIVE,
            "the word about the tangram"
        );
        // Board and move are looked up anew in each round, so the loop ends by itself once the
        // board is gone or no move is left.
        for (
            var tries = 0;
            tries < moves && Stage.FindFirst<Tangram>() is { } board && board.FindMove() is { } move;
            tries++
        )
        {
            // Each tap turns the piece, and its angle is read again until it is within 1 of the
            // target. The limit of 8 taps keeps the loop finite if the angles never meet.
            for (var turns = 0; turns < 8 && MathF.Abs(move.Piece.pAngle - move.Place.pAngle) > 1; turns++)
            {
                game.Tap(Finger.Place(move.Piece.Owner));
                game.Run(.4f);
            }
            game.Drag(Finger.Place(move.Piece.Owner), Finger.Place(move.Place.Owner));
            game.Run(.4f);
        }
    }
}
