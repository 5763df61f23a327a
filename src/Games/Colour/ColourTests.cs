/*
 * Plays the coloring game by tapping and dragging at places on the stage, then checks the page,
 * its stickers and the saved images. Open starts a game that is past its tutorials, Tap and
 * TakeSticker press buttons with a pause after each, and Kill copies the save folder, so that a
 * second Open shows what has survived. The page covers 680 by 510 units of the stage from (290,
 * 110), so the often used place (400, 570) lies close to pixel (103, 430) of a 640 by 480 canvas.
 * A few tests build a PaintPage or an ArtWorkData directly instead.
 */
namespace Zidaz.Tests;

using DEZidaz;
using DEZidaz.Content;
using DEZidaz.Graphics;
using DEZidaz.ImageData;
using ZVQMiniGames.ArtStudio;

public class ColourTests
{
    /// <summary>Number of measurements, of which the fastest counts.</summary>
    private const int Rounds = 9;

    /// <summary>
    /// Start of the paths to the items on the board; the name of a sheet, such as Patterns, follows
    /// it.
    /// </summary>
    private const string Sheet = "Hut/Board/Sheet/";

    /// <summary>
    /// Color the paint is expected to have as long as no other was chosen. The tests compare only
    /// its green, .51, which tells it from the 1 of a white page.
    /// </summary>
    private static readonly Color Orange = new(.96f, .51f, .125f);

    /// <summary>
    /// Looked up anew at each use, because a test may open several games in turn. It throws if
    /// there is no page yet, so a game must have been opened first.
    /// </summary>
    private static PaintPage Page => Stage.FindFirst<UIMain>()!.pPage!;

    /// <summary>
    /// The page's own list and not a copy: a sticker that a finger has picked up is missing from it
    /// until it is put down.
    /// </summary>
    private static List<ArtDecalData> Stickers => Page.mPaintData.mDecals;

    /// <summary>
    /// Without arguments, Values supplies each value of the Play enum, so a way of playing that is
    /// added there is tested here too.
    /// </summary>
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Colour");

    /// <summary>
    /// Three visits follow each other. The first is killed with the sticker in the hand. The second
    /// must find paint, picture and sticker, and finishes the page. The third must begin without a
    /// slot and be able to open slot 0 again from the gallery.
    /// </summary>
    [Test]
    public void WhatWasPaintedIsThereAfterTheGameWasKilled([Values] bool isServerAway)
    {
        var folder = Directory.CreateTempSubdirectory("colour").FullName;
        using (var game = Open(folder))
        {
            if (isServerAway)
                game.StopServer();
            game.Tap(new Vector2(400, 570));
            TakeSticker(game);
            game.Tap(new Vector2(600, 250));
            game.Run(1.5f);
            // The sticker is picked up again, nothing has been saved by hand, and the game is killed.
            game.Tap(new Vector2(600, 250));
            // The copy replaces the folder while the first game still runs, so whatever its end or
            // the returning server adds to the old folder can't help the second visit.
            folder = Kill(folder);
            if (isServerAway)
                game.RestartServer();
        }
        using (var game = Open(folder))
        {
            using (Assert.EnterMultipleScope())
            {
                Assert.That(Page.mMainDrawingBitmap.GetPixel(103, 430).G, Is.EqualTo(Orange.G).Within(.02));
                Assert.That(ImageData.GetSavedImageCount("Drawing"), Is.EqualTo(1));
                // When the game was killed, the sticker was in the hand and no longer in the list,
                // yet it has to come back.
                Assert.That(Stickers.Single().mTextureName, Is.EqualTo("star"));
            }
            game.Tap("Hut/BtnNext");
            game.Run(1);
        }
        using (var game = Open(folder))
        {
            Assert.That(Page.pSlot, Is.EqualTo(-1), "what is ready makes room for a new page");
            Tap(game, "Hut/BtnGallery", "Gallery/Row/Viewport/Content/Slot0", "Gallery/BtnPaint");
            Assert.That((Page.pSlot, Stickers.Count), Is.EqualTo((0, 1)));
            game.Tap("Hut/BtnGallery");
            game.Run(1);
            var frame = Stage.Find("Gallery/Row/Viewport/Content/Slot0")!.Get<GallerySlot>()!;
            Assert.That(frame.pIsEmpty, Is.False, "the picture also hangs there the next time");
        }
    }

    /// <summary>Another finger presses "back" during a stroke, the window is closed, or the game is killed before the stroke ends.</summary>
    [Test]
    public void AStrokeWithoutAnEndIsKept([Values("back", "closed", "killed")] string end)
    {
        var folder = Directory.CreateTempSubdirectory("colour").FullName;
        using (var game = Open(folder))
        {
            game.Tap("Hut/Tools/Tool_colour-brush");
            // Finger 0 isn't lifted in any of the three cases. For "killed" the game merely runs
            // on with the finger down, so the stroke has to be saved while it lasts.
            Finger.Press(new Vector2(400, 570));
            Finger.Move(new Vector2(500, 570));
            if (end == "killed")
                game.Run(16);
            else if (end == "closed")
                Stage.Quit();
            else
            {
                Finger.Press(Finger.Place("Hud/BtnBack"), 1);
                Finger.Lift(1);
            }
            game.Run(.1f);
            folder = Kill(folder);
        }
        using (var game = Open(folder))
            Assert.That(Page.mMainDrawingBitmap.GetPixel(103, 430).G, Is.EqualTo(Orange.G).Within(.02));
    }

    /// <summary>
    /// The drag begins on the fifth pot and ends on the page, which must then have that pot's
    /// color, whether a bucket or a brush is in use. The expected blue is read from the pot itself.
    /// </summary>
    [Test]
    public void AColorCanBeDraggedToThePage([Values("bucket", "brush")] string tool)
    {
        using var game = Open();
        game.Tap("Hut/Tools/Tool_colour-" + tool);
        var blue = Stage.Find("Hut/Pots/Palette")!.Children[4];
        game.Drag(Finger.Place(blue), new Vector2(400, 570));
        Assert.That(
            Page.mMainDrawingBitmap.GetPixel(103, 430).B,
            Is.EqualTo(blue.Get<UIWidget>()!.pColor.B).Within(.02)
        );
    }

    /// <summary>
    /// One tool is held and the other is dragged from the shelf to the page. The dragged one must
    /// be in use afterwards, a brush as FREEPAINT and a bucket as FLOODFILL, and must have painted
    /// where the drag ended.
    /// </summary>
    [TestCase("bucket", "brush", UIMain.PaintTool.FREEPAINT)]
    [TestCase("brush", "bucket", UIMain.PaintTool.FLOODFILL)]
    public void AToolCanBeDraggedToThePage(string held, string dragged, UIMain.PaintTool tool)
    {
        using var game = Open();
        game.Tap("Hut/Tools/Tool_colour-" + held);
        game.Drag(Finger.Place("Hut/Tools/Tool_colour-" + dragged), new Vector2(400, 570));
        Assert.That(Stage.FindFirst<UIMain>()!.pTool, Is.EqualTo(tool));
        Assert.That(Page.mMainDrawingBitmap.GetPixel(103, 430).G, Is.EqualTo(Orange.G).Within(.02));
    }

    /// <summary>Who is called to dinner gets no fewer coins for the picture.</summary>
    [Test]
    public void TheTimeSpentOnAPageCountsOnTheNextVisit([Values] bool isWindowClosed)
    {
        var folder = Directory.CreateTempSubdirectory("colour").FullName;
        using (var game = Open(folder))
        {
            game.Tap(new Vector2(400, 570));
            // The timer is set to 50 instead of being waited for. The second visit finishes the
            // page at once, so a score above 50 is expected to come from the first visit.
            Stage.FindFirst<UIGameHUD>()!.SetTimer(50);
            if (isWindowClosed)
                Stage.Quit();
            else
                game.Tap("Hud/BtnBack");
            game.Run(1);
        }
        using (var game = Open(folder))
        {
            game.Tap("Hut/BtnNext");
            Assert.That(Stage.FindFirst<GameManager>()!.GetScore(), Is.GreaterThan(50));
        }
    }

    /// <summary>A tool is called as its picture is.</summary>
    [Test]
    public void ToolsSayTheirNames()
    {
        using var game = Open();
        foreach (
            var tool in Stage.Find("Hut/Tools")!.GetAllBelow<UIButton>().Where(tool => tool.Name.StartsWith("Tool_"))
        )
        {
            game.Tap(Finger.Place(tool.Owner));
            // The clip is found by the part after the last hyphen: Tool_colour-brush must say
            // studio-brush. A new tool on the shelf needs a clip named in the same way.
            Assert.That(Speech.IsSaying(Library.Load<SoundClip>("studio-" + tool.Name.Split('-')[^1])), tool.Name);
        }
    }

    /// <summary>
    /// The strokes follow each other without a Run between them, so a save that waits for a pause
    /// in the painting would come too late for the count.
    /// </summary>
    [Test]
    public void APageIsKeptThoughTheHandNeverRests()
    {
        using var game = Open();
        game.Tap("Hut/Tools/Tool_colour-brush");
        for (var stroke = 0; stroke < 12; stroke++)
            game.Drag(new Vector2(400, 570), new Vector2(500, 570));
        Assert.That(ImageData.GetSavedImageCount("Drawing"), Is.EqualTo(1));
    }

    /// <summary>
    /// The same folder is opened with a chip that gets a page 512 wide and then with one that gets
    /// 640. Only the first visit paints, so the checks of the second pass only if paint and sticker
    /// were scaled on loading, here by 640 / 512 = 1.25.
    /// </summary>
    [Test]
    public void AWeakDeviceHasASmallPageAndOthersGoOnWithIt()
    {
        var folder = Directory.CreateTempSubdirectory("colour").FullName;
        foreach (var (chip, width) in new[] { ("Mali-400 MP", 512), ("Graphics", 640) })
        {
            // Disposed at the end of each round, before the next game opens the same folder.
            using var game = Open(folder, chip);
            Assert.That(Page.mDrawingCanvasSize.X, Is.EqualTo(width));
            if (width == 512)
            {
                game.Tap(new Vector2(400, 570));
                TakeSticker(game);
                game.Tap(new Vector2(600, 250));
                game.Run(1);
            }
            // The tapped place in pixels of this page: (82, 346) at a width of 512, (103, 432) at
            // 640.
            Assert.That(
                Page.mMainDrawingBitmap.GetPixel(width * 110 / 680, width * 460 / 680).G,
                Is.EqualTo(Orange.G).Within(.02)
            );
            // Turns a sticker's center back into units of the stage: 291.8 of 640 pixels are 310
            // units, and with the page's left edge at 290 that makes 600. Exactly one sticker must
            // lie within 2 units of the tap.
            Assert.That(
                Stickers.Select(sticker =>
                    Vector2.Distance(sticker.mRect.Center / width * 680 + new Vector2(290, 110), new Vector2(600, 250))
                ),
                Has.One.LessThan(2)
            );
        }
    }

    [Test]
    public void TheHandComesAfterTheExplanation()
    {
        // Started without Open, which would mark the tutorials as seen. When the hint's hand
        // appears, the tutorial must be gone.
        using var game = HeadlessGame.Start("Colour");
        game.RunUntil(
            () => Stage.FindFirst<ArtStudioTutorialManager>() is { pIsTutorialPaused: false },
            "the explanation"
        );
        game.RunUntil(() => Stage.FindFirst<GameManager>()!._HintManager!._AnimObject!.IsActive, "the hand");
        Assert.That(Stage.FindFirst<ArtStudioTutorialManager>() == null);
    }

    /// <summary>The tutorial doesn't play then, and waits for a later visit.</summary>
    [Test]
    public void WhoPaintsAtOnceIsHelpedToo()
    {
        using var game = HeadlessGame.Start("Colour");
        // Waits only for the page and not, as Open does, for the hut to be interactive, so the tap
        // comes very early. A next move must still be found afterwards.
        game.RunUntil(() => Stage.FindFirst<UIMain>() is { pPage: not null }, "the page");
        game.Tap(new Vector2(400, 570));
        game.RunUntil(() => Stage.FindFirst<GameManager>()!.FindMove(true) != null, "the next move");
    }

    /// <summary>
    /// Here the explanation is already running when the child taps. The tap must paint as usual and
    /// also end the tutorial.
    /// </summary>
    [Test]
    public void WhoPaintsIsntShownAround()
    {
        using var game = HeadlessGame.Start("Colour");
        game.RunUntil(
            () => Stage.FindFirst<ArtStudioTutorialManager>() is { pIsTutorialPaused: false },
            "the explanation"
        );
        game.Run(1);
        game.Tap(new Vector2(400, 570));
        Assert.That(Page.mMainDrawingBitmap.GetPixel(103, 430).G, Is.EqualTo(Orange.G).Within(.02));
        Assert.That(Stage.FindFirst<ArtStudioTutorialManager>() == null);
    }

    /// <summary>
    /// Leaves a painted page behind, goes back to the menu and starts the game from a lesson. The
    /// lesson's mandala must appear, and not the unfinished picture.
    /// </summary>
    [Test]
    public void ALessonBeginsWithItsOwnPage()
    {
        using var game = Open();
        game.Tap(new Vector2(400, 570));
        game.Run(1);
        game.Tap("Hud/BtnBack");
        // The map has to be ready before a lesson can be looked up in it.
        game.RunUntil(() => Stage.Scene.Name == "MainMenuZVQ" && UserProductMap.pIsReady, "the lessons");
        Map.Launch(
            PlayedFrom.Lesson,
            UserProductMap.pProductMapData!.All().First(node => node.Id == "P-3-1-3"),
            "Colour"
        );
        game.RunUntil(() => Stage.FindFirst<UIMain>() is { pPage: not null }, "the page");
        Assert.That(Page.mPaintData.mTemplateTextureName, Does.Contain("mandala"));
    }

    /// <summary>
    /// Each round paints and finds one saved picture. Undo then takes back the only step, and the
    /// picture must go with it, hence 0. Next finishes the page and keeps the picture, hence 1.
    /// </summary>
    [Test]
    public void NoBlankSheetHangsOnTheWall()
    {
        using var game = Open();
        foreach (var (button, count) in new[] { ("Hut/BtnUndo", 0), ("Hut/BtnNext", 1) })
        {
            game.Tap(new Vector2(400, 570));
            game.Run(1);
            Assert.That(ImageData.GetSavedImageCount("Drawing"), Is.EqualTo(1));
            game.Tap(button);
            game.Run(1);
            Assert.That(ImageData.GetSavedImageCount("Drawing"), Is.EqualTo(count), button);
        }
    }

    /// <summary>
    /// The picture is thrown away in the gallery while its page stays on the easel. Going on to the
    /// next page must save it anew, so the count rises from 0 to 1 again.
    /// </summary>
    [Test]
    public void AFinishedPictureHangsOnTheWallThoughItWasThrownAwayBefore()
    {
        using var game = Open();
        game.Tap(new Vector2(400, 570));
        Tap(
            game,
            "Hut/BtnGallery",
            "Gallery/Row/Viewport/Content/Slot0",
            "Gallery/BtnBin",
            "PfUIGenericDB/Panel/Buttons/BtnYes",
            "Gallery/BtnEasel"
        );
        Assert.That(ImageData.GetSavedImageCount("Drawing"), Is.EqualTo(0));
        Tap(game, "Hut/BtnNext");
        Assert.That(ImageData.GetSavedImageCount("Drawing"), Is.EqualTo(1));
    }

    [Test]
    public void AFullWallGrows()
    {
        using var game = Open();
        // Fills slots 0 to 11 without the page and waits for all twelve answers, so that the wall
        // is full before the child begins to paint.
        var saved = 0;
        for (var slot = 0; slot < 12; slot++)
            ImageData.SaveImage("Drawing", slot, White(64, 48), _ => saved++);
        game.RunUntil(() => saved == 12, "the pictures");
        Assert.That(Stage.FindFirst<UIMain>()!._SaveButton.pState, Is.EqualTo(WidgetState.DISABLED), "an empty page");
        game.Tap(new Vector2(400, 570));
        game.Run(1);
        // All slots up to 11 are taken, so the new picture goes to the next one.
        Assert.That(Page.pSlot, Is.EqualTo(12));
        // Its frame is in view. The child hangs it in the place of another picture, and takes down the one beside it.
        Tap(
            game,
            "Hut/BtnHang",
            "Gallery/BtnLeft",
            "Gallery/Row/Viewport/Content/Slot9",
            "PfUIGenericDB/Panel/Buttons/BtnYes",
            "Gallery/Row/Viewport/Content/Slot10",
            "Gallery/BtnBin",
            "PfUIGenericDB/Panel/Buttons/BtnYes",
            "Gallery/BtnEasel"
        );
        Assert.That((Stage.FindFirst<UIMain>()!.pState, Page.pSlot), Is.EqualTo((WidgetState.INTERACTIVE, 9)));
        // Slot 9 now holds the child's picture, 10 was taken down, and 12 is free again because
        // the picture moved away from it.
        Assert.That(
            Enumerable.Range(0, 20).Where(slot => ImageData.GetSlotState("Drawing", slot) == ImageData.SlotState.USED),
            Is.EqualTo(new[] { 0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 11 })
        );
        // Clearing the page leaves the picture on the wall and starts a new sheet. Clearing that again mustn't hang up an empty sheet.
        for (var wish = 0; wish < 2; wish++)
            Tap(game, "Hut/BtnClear", "PfUIGenericDB/Panel/Buttons/BtnYes");
        game.Run(1);
        Assert.That((Page.pSlot, Page.mMainDrawingBitmap.GetPixel(103, 430)), Is.EqualTo((-1, Color.White)));
        game.Tap(new Vector2(400, 570));
        game.Run(1);
        // The gap at 10 comes before the free slot 12 and is filled first.
        Assert.That(Page.pSlot, Is.EqualTo(10));
    }

    /// <summary>The first page is still waiting to be saved in its new slot, while the second one already has its old slot.</summary>
    [Test]
    public void NoPictureTakesAnotherDownWhileTheServerIsAway()
    {
        using var game = Open();
        var hut = Stage.FindFirst<UIMain>()!;
        game.Tap(new Vector2(400, 570));
        // The pauses in Tap let the first page reach slot 0 while the server still answers.
        Tap(game, "Hut/BtnGallery", "Gallery/BtnEasel");
        game.StopServer();
        // The first picture moves to slot 4, then the second one takes slot 0, both while nothing
        // can reach the server. When it is back, work left over from the move must not remove the
        // new picture in slot 0.
        hut.OnSaveSlotSelected(4);
        hut.SetUpContent(White(640, 480, "another"));
        game.Tap(new Vector2(400, 570));
        hut.OnSaveSlotSelected(0);
        game.Run(1);
        game.RestartServer();
        game.Run(10);
        // Checks only which slots hold a picture, 0 and 4, not which picture is in them.
        Assert.That(
            Enumerable.Range(0, 9).Select(slot => ImageData.GetImage("Drawing", slot)?.TemplateName != null),
            Is.EqualTo(new[] { true, false, false, false, true, false, false, false, false })
        );
    }

    /// <summary>
    /// The page keeps three steps. After red, green, blue and yellow, three undos show blue, green
    /// and red. The step back to white has been dropped, so a fourth undo leaves the page red.
    /// </summary>
    [Test]
    public void EachStepIsTakenBack()
    {
        var page = new PaintPage(White(40, 30), 3);
        var colors = new[] { Color.Red, Color.Green, Color.Blue, Color.Yellow };
        foreach (var color in colors)
            page.Fill(new Vector2(5, 5), new Bitmap("Paint", 1, 1, true, color), .4f);
        foreach (var color in new[] { Color.Blue, Color.Green, Color.Red, Color.Red })
        {
            page.Undo();
            Assert.That(page.mMainDrawingBitmap.GetPixel(7, 7), Is.EqualTo(color));
        }
        Assert.That(page.pCanUndo, Is.False);
    }

    /// <summary>
    /// The black line covers columns 15 to 24 over the full height. The tap at x = 17 is three
    /// pixels from the white on its left and eight from the white on its right, so the left side is
    /// filled and the right one stays white.
    /// </summary>
    [Test]
    public void WhoTapsALineFillsThePlaceBesideIt()
    {
        var sheet = White(40, 30);
        // Goes through the line's 300 pixels row by row: i = 23 gives column 15 + 3 = 18 in row 2.
        for (var i = 0; i < 30 * 10; i++)
            sheet.SetPixel(15 + i % 10, i / 10, Color.Black);
        sheet.Apply();
        var page = new PaintPage(sheet, 3);
        page.Fill(new Vector2(17, 12), new Bitmap("Paint", 1, 1, true, Color.Red), .4f);
        Assert.That(page.mMainDrawingBitmap.GetPixel(5, 5), Is.EqualTo(Color.Red));
        Assert.That(page.mMainDrawingBitmap.GetPixel(35, 5), Is.EqualTo(Color.White));
    }

    [Test]
    public void StickersAreMovedTakenAwayAndPutBack()
    {
        using var game = Open();
        var place = new Vector2(600, 250);
        // On the sticker, but away from its center. The place after it, at y = 705, is below the
        // page, which ends at 620.
        var edge = new Vector2(625, 262);
        var beside = new Vector2(640, 705);
        TakeSticker(game);
        game.Tap(place);
        var there = Stickers[0].mRect;

        // A sticker touched at its edge must not jump to the finger.
        Finger.Press(edge);
        Finger.Move(edge + new Vector2(100, 0));
        // A second finger taps undo and a pot while the first one holds the sticker. Neither may
        // put the sticker back on the page.
        foreach (var button in new[] { Stage.Find("Hut/BtnUndo")!, Stage.Find("Hut/Pots/Palette")!.Children[4] })
        {
            Finger.Press(Finger.Place(button), 1);
            Finger.Lift(1);
        }
        Assert.That(Stickers, Is.Empty, "nothing is taken back while a finger holds it");
        Finger.Lift();
        Assert.That(Stickers[0].mRect.Center.Y, Is.EqualTo(there.Center.Y).Within(1));
        // 100 units of the stage are 100 * 640 / 680 = 94.1 pixels of the canvas.
        Assert.That(Stickers[0].mRect.X, Is.EqualTo(there.X + 100 * Page.mDrawingCanvasSize.X / 680).Within(1));
        game.Tap("Hut/BtnUndo");
        // Undo brings back the stored rectangle itself, so no tolerance is allowed here.
        Assert.That(Stickers.Single().mRect, Is.EqualTo(there));

        // A tap picks a sticker up, another one puts it down; next to the page it disappears.
        game.Tap(edge);
        Assert.That(Stickers, Is.Empty);
        game.Tap(edge);
        Assert.That(Vector2.Distance(Stickers.Single().mRect.Center, there.Center), Is.LessThan(1));
        game.Tap(edge);
        game.Tap("Hut/Tools/Tool_colour-brush");
        Assert.That(Stickers, Has.Count.EqualTo(1), "who takes something else has lost nothing");
        // A new sticker is in the hand, but a tap on the one that lies there takes that one up
        // instead. The tap beside the page then leaves no sticker at all.
        TakeSticker(game);
        game.Tap(edge);
        game.Tap(beside);
        Assert.That(Stickers, Is.Empty);
        game.Tap(beside);
        game.Tap(new Vector2(400, 570));
        Assert.That(
            Page.mMainDrawingBitmap.GetPixel(103, 430).G,
            Is.EqualTo(Orange.G).Within(.02),
            "an empty hand takes up the last tool"
        );
    }

    /// <summary>The board with the stickers and the gallery cover the HUD, on which the hand usually is.</summary>
    [TestCase("Hut/BtnStickers", "Hut/Board")]
    [TestCase("Hut/BtnGallery", "Gallery")]
    public void TheHandIsSeenAboveWhatItPointsAt(string button, string screen)
    {
        using var game = Open();
        game.Tap(button);
        var hand = Stage.FindFirst<GameManager>()!._HintManager!._AnimObject!;
        game.RunUntil(() => hand.IsActive, "the hand");
        // The hand's nearest canvas must be that of the open screen. Below any other canvas, the
        // screen could cover it.
        Assert.That(hand.GetAbove<Canvas>()!.Owner, Is.EqualTo(Stage.Find(screen)));
    }

    [Test]
    public void ADoubleTapNeitherPaintsNorLeaves()
    {
        using var game = Open();
        foreach (var button in new[] { Sheet + "Patterns/MenuItem", "Gallery/BtnEasel" })
        {
            game.Tap(button.StartsWith(Sheet) ? "Hut/BtnPatterns" : "Hut/BtnGallery");
            game.Run(1);
            // Read before the first tap, because that tap may close the screen with the button on
            // it. The second tap must hit the same spot, where something else may be by then.
            var place = Finger.Place(button);
            game.Tap(place);
            game.Tap(place);
            game.Run(1);
            // No change and an interactive hut show that the second tap neither painted on the
            // page behind the screen nor pressed a button there.
            Assert.That(Stage.FindFirst<UIMain>() is { pChanges: 0, pState: WidgetState.INTERACTIVE }, button);
        }
    }

    /// <summary>
    /// The second of two quick taps is ignored. Two taps on the page make one step, so a single
    /// undo brings back white. Of the four taps with a sticker, two at x = 400 and two at 600, each
    /// pair leaves one sticker.
    /// </summary>
    [Test]
    public void ADoubleTapPaintsOnceAndLeavesItsSticker()
    {
        using var game = Open();
        for (var tap = 0; tap < 2; tap++)
            game.Tap(new Vector2(400, 570));
        game.Tap("Hut/BtnUndo");
        Assert.That(Page.mMainDrawingBitmap.GetPixel(103, 430), Is.EqualTo(Color.White));
        TakeSticker(game);
        for (var tap = 0; tap < 4; tap++)
            game.Tap(new Vector2(tap < 2 ? 400 : 600, 250));
        Assert.That(Stickers, Has.Count.EqualTo(2));
        game.Run(1);
        game.Tap(new Vector2(400, 250));
        Assert.That(Stickers, Has.Count.EqualTo(1), "later, a tap picks it up");
    }

    /// <summary>
    /// The second half of a double tap lands beside the board that has just opened and must not
    /// close it. After a pause, a tap at the same place must.
    /// </summary>
    [Test]
    public void ABoardStaysOpenAfterADoubleTap()
    {
        using var game = Open();
        var tool = Finger.Place("Hut/BtnPatterns");
        game.Tap(tool);
        game.Tap(tool);
        Assert.That(Stage.FindFirst<PopupMenus>()!.pVisible);
        game.Run(1);
        game.Tap(tool);
        Assert.That(Stage.FindFirst<PopupMenus>()!.pVisible, Is.False, "who wants nothing taps beside it");
    }

    [Test]
    public void APatternFillsAndTheNewestFingerPaints()
    {
        using var game = Open();
        Tap(game, "Hut/BtnPatterns", Sheet + "Patterns/MenuItem");
        var pattern = Stage.Find(Sheet + "Patterns/MenuItem")!.Get<UIButton>()!.pIconSprite!.Texture!;
        game.Tap(new Vector2(400, 570));
        // A pattern is tiled from the corner of the canvas and not from the finger: with a pattern
        // 64 wide, pixel 70 would show its column 6. Color32 compares whole bytes instead of
        // fractions.
        Assert.That(
            Enumerable.Range(60, 40).Select(x => (Color32)Page.mMainDrawingBitmap.GetPixel(x, 430)),
            Is.EqualTo(
                Enumerable.Range(60, 40).Select(x => (Color32)pattern.GetPixel(x % pattern.Width, 430 % pattern.Height))
            )
        );
        game.Tap("Hut/Tools/Tool_colour-brush");
        // Finger 1 paints a line while finger 0 is down, and finger 0 paints its own after finger
        // 1 has been lifted. Both lines must be there.
        Finger.Press(new Vector2(400, 300));
        Finger.Press(new Vector2(500, 500), 1);
        Finger.Move(new Vector2(700, 500), finger: 1);
        Finger.Lift(1);
        Finger.Move(new Vector2(400, 400));
        Finger.Lift();
        Assert.That(new[] { new Vector2(600, 500), new Vector2(400, 350) }.Select(IsOrange), Is.All.True);
        // Takes back the line of finger 0, which ended last, and leaves that of finger 1: each
        // finger's stroke is a step of its own.
        game.Tap("Hut/BtnUndo");
        Assert.That((IsOrange(new Vector2(600, 500)), IsOrange(new Vector2(400, 350))), Is.EqualTo((true, false)));
        // Finger 1 comes down in the middle of this stroke and then rests. The line of finger 0
        // must go on through (550, 250) all the same.
        Finger.Press(new Vector2(400, 250));
        Finger.Move(new Vector2(450, 250), 30);
        Finger.Press(new Vector2(650, 170), 1);
        Finger.Move(new Vector2(600, 250), 30);
        Assert.That(IsOrange(new Vector2(550, 250)), "the ball of the hand lies on the page");

        static bool IsOrange(Vector2 place)
        {
            // For example, (600, 500) is 310 of 680 units across and 390 of 510 down, which on a
            // 640 by 480 canvas is pixel (291, 367).
            var at = (place - new Vector2(290, 110)) / new Vector2(680, 510) * Page.mDrawingCanvasSize;
            return Math.Abs(Page.mMainDrawingBitmap.GetPixel((int)at.X, (int)at.Y).G - Orange.G) < .02;
        }
    }

    /// <summary>
    /// Finger 1 stays down until the test ends. It puts down one sticker and finger 0 another.
    /// After that, neither the brush nor the button for the next page may wait for finger 1 to be
    /// lifted.
    /// </summary>
    [Test]
    public void TheOtherHandMayLieOnThePage()
    {
        using var game = Open();
        TakeSticker(game);
        Finger.Press(new Vector2(600, 500), 1);
        game.Run(1);
        game.Tap(new Vector2(400, 300));
        Assert.That(Stickers, Has.Count.EqualTo(2), "one from each hand");
        game.Tap("Hut/Tools/Tool_colour-brush");
        game.Drag(new Vector2(400, 500), new Vector2(500, 500));
        game.Tap("Hut/BtnNext");
        Assert.That(Stage.FindFirst<UIMain>()!.pIsFinished);
    }

    /// <summary>
    /// Finger 0 leaves the page at its lower edge, finger 1 taps the page, and finger 0 comes back.
    /// Lifting finger 0 must still end its stroke, or the hut would stay busy.
    /// </summary>
    [Test]
    public void AFingerThatLeftThePageAndCameBackAlsoStops()
    {
        using var game = Open();
        game.Tap("Hut/Tools/Tool_colour-brush");
        Finger.Press(new Vector2(400, 300));
        Finger.Move(new Vector2(640, 700), 30);
        Finger.Press(new Vector2(500, 300), 1);
        Finger.Lift(1);
        Finger.Move(new Vector2(640, 400), 30);
        Finger.Lift();
        Assert.That(Stage.FindFirst<UIMain>()!.pIsBusy, Is.False);
    }

    /// <summary>
    /// The mask is opaque except at pixel (1, 1), where a photo must be cut away. The star lies
    /// above the photo and covers that pixel again, so the alpha there is 1 with the star and 0
    /// after it is removed.
    /// </summary>
    [Test]
    public void PhotosLieBehindTheirFrame()
    {
        var art = new ArtWorkData();
        var layer = new Bitmap(White(8, 8));
        var mask = new Bitmap("Frame", 8, 8, true, Color.White);
        mask.SetPixel(1, 1, Color.Clear);
        // The name decides the kind: "album/one" is a photo, "star" a sticker. The photo goes to
        // the front of the list and the star to its end, so the mask is applied between the two.
        foreach (var name in new[] { "album/one", "star" })
            art.AddDecal(White(8, 8, name), new Rect(0, 0, 8, 8), append: name == "star");
        art.RegenerateDecalLayer(layer, ArtWorkData.ART_TYPE_PHOTOFRAME, mask);
        Assert.That(layer.GetPixel(1, 1).A, Is.EqualTo(1), "stickers lie before it");
        // The star covers this point as well, but only photos are looked at, so the photo below it
        // is replaced.
        Assert.That(art.FindAndReplacePhoto(new Vector2(2, 2), White(8, 8, "album/two")), Is.SameAs(art.mDecals[0]));
        art.mDecals.RemoveAt(1);
        art.RegenerateDecalLayer(layer, ArtWorkData.ART_TYPE_PHOTOFRAME, mask);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(layer.GetPixel(1, 1).A, Is.EqualTo(0));
            Assert.That(layer.GetPixel(2, 2).A, Is.EqualTo(1));
            Assert.That(art.mDecals[0].mTextureName, Is.EqualTo("album/two"));
        }
    }

    /// <summary>Compared with a plain loop over as many pixels (2 ms), since a busy machine slows that down as well.</summary>
    [Test]
    public void PaintFollowsTheFinger()
    {
        // Has as many pixels as the array below has bytes, so that a fill and a walk cover the
        // same amount.
        var page = new PaintPage(White(1024, 768), 12);
        var bucket = new Bitmap("Paint", 200, 200, true, Color.Red);
        var brush = new Bitmap("Paint", 34, 34, true, Color.Blue);
        var pixels = new byte[1024 * 768];
        var (fill, dab, walk) = (double.MaxValue, double.MaxValue, double.MaxValue);
        for (var round = 0; round < Rounds; round++)
        {
            // Each action keeps its own shortest time, since a disturbance can only make a round
            // longer.
            walk = Math.Min(walk, Time(() => Walk(pixels)));
            fill = Math.Min(fill, Time(() => page.Fill(new Vector2(5, 5), bucket, .4f)));
            dab = Math.Min(dab, Time(() => page.Draw(new Vector2(500, 300), brush)));
        }
        TestContext.Out.WriteLine($"walk {walk:0.0} ms, fill {fill:0.0} ms, dab {dab:0.00} ms");
        // Ratios are checked instead of milliseconds. If a walk takes 2 ms, a fill must stay below
        // 160 ms and a dab below 2 ms.
        Assert.That(fill / walk, Is.LessThan(80));
        Assert.That(dab / walk, Is.LessThan(1));
    }

    /// <summary>
    /// Each byte depends on the one before it, so the loop can't be split into parts that run side
    /// by side. That keeps it a steady measure.
    /// </summary>
    private static void Walk(byte[] pixels)
    {
        for (var i = 1; i < pixels.Length; i++)
            pixels[i] = (byte)(pixels[i - 1] * 3 + i);
    }

    /// <summary>Opens the game for a child that has already seen the tutorials.</summary>
    private static HeadlessGame Open(string? folder = null, string chip = "Graphics")
    {
        var game = folder == null ? HeadlessGame.Start("Colour") : HeadlessGame.Start("Colour", folder);
        // Set before the page appears, because the chip decides the page's size. The tutorials are
        // marked here too, before they can begin.
        Device.Facts = Device.Facts with { Graphics = chip };
        foreach (var tutorial in new[] { "StudioWelcome", "StudioStickers" })
            UserState.AddTutorial(tutorial);
        game.RunUntil(
            () => Stage.FindFirst<UIMain>() is { pPage: not null, pState: WidgetState.INTERACTIVE },
            "the page"
        );
        game.Run(1);
        return game;
    }

    // Returns a copy of the data as a killed program leaves them, because the test's own end saves more.
    private static string Kill(string folder)
    {
        // Callers must go on with the returned path, and must call this before the running game is
        // disposed.
        var copy = Directory.CreateTempSubdirectory("colour").FullName;
        foreach (var file in Directory.GetFiles(folder, "*", SearchOption.AllDirectories))
        {
            var to = Path.Combine(copy, Path.GetRelativePath(folder, file));
            Directory.CreateDirectory(Path.GetDirectoryName(to)!);
            // Empty files are left out, so the next game finds them missing rather than empty.
            if (new FileInfo(file).Length > 0)
                File.Copy(file, to);
        }
        return copy;
    }

    /// <summary>
    /// Leaves the first sticker of the sheet in the hand. It is on the page only after a tap there.
    /// </summary>
    private static void TakeSticker(HeadlessGame game) => Tap(game, "Hut/BtnStickers", Sheet + "Stickers/MenuItem");

    /// <summary>
    /// The pause after each button lets screens open and close, and keeps two taps from counting as
    /// a double tap, whose second half the game ignores. Each name is looked up only at its turn,
    /// so a button may be on a screen that the one before it opens.
    /// </summary>
    private static void Tap(HeadlessGame game, params string[] buttons)
    {
        foreach (var button in buttons)
        {
            game.Tap(button);
            game.Run(1);
        }
    }

    /// <summary>
    /// The name matters where the texture becomes a decal, because it tells photos from stickers.
    /// </summary>
    private static Texture White(int width, int height, string name = "")
    {
        var page = new Texture(width, height) { Name = name };
        page.Pixels.Fill(Color.White);
        page.Apply();
        return page;
    }

    /// <summary>CPU time in milliseconds, which hardly depends on what else the machine is doing.</summary>
    private static double Time(Action action)
    {
        // Counts the whole process, so work that the action gives to other threads while it runs
        // is included.
        var before = System.Environment.CpuUsage.TotalTime;
        action();
        return (System.Environment.CpuUsage.TotalTime - before).TotalMilliseconds;
    }
}
