namespace Zidaz.Tests;

using System.Diagnostics;
using DEZidaz.Graphics;
using DEZidaz.ImageData;
using ZVQMiniGames.ArtStudio;

public class ColourTests
{
    private static readonly Color Orange = new(.96f, .51f, .125f);

    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Colour");

    [Test]
    public void WhatWasPaintedIsThereAfterTheGameWasKilled()
    {
        var folder = Directory.CreateTempSubdirectory("colour").FullName;
        using (var game = HeadlessGame.Start("Colour", folder))
        {
            game.RunUntil(() => Stage.FindFirst<UIMain>() is { pPage: not null }, "the page");
            game.Run(1);
            game.Tap(new Vector2(400, 570));
            game.Tap("Hut/BtnStickers");
            game.Tap("Hut/Board/Paper/Choices/PfStudioChoice");
            game.Tap(new Vector2(600, 250));
            // Nobody has pressed a button; it is simply gone.
            game.Run(1.5f);
        }
        using (var game = HeadlessGame.Start("Colour", folder))
        {
            game.RunUntil(() => Stage.FindFirst<UIMain>() is { pPage.pArtWork.mDecals.Count: 1 }, "the page as it was left");
            var page = Stage.FindFirst<UIMain>()!.pPage!;
            Assert.That(page.pCanvas.GetPixel(103, 430).G, Is.EqualTo(Orange.G).Within(.02));
            Assert.That((ImageData.GetSavedImageCount("Drawing"), page.pArtWork.mDecals[0].mTextureName), Is.EqualTo((1, "star")));
        }
        Directory.Delete(folder, true);
    }

    [Test]
    public void OnlyThePictureThatTheChildTakesOffTheWallIsGone()
    {
        using var game = HeadlessGame.Start("Colour");
        game.RunUntil(() => ImageData.IsReady("Drawing"), "the wall");
        var saved = 0;
        for (var slot = 0; slot < 4; slot++) ImageData.SaveImage("Drawing", slot, White(64, 48), _ => saved++);
        game.RunUntil(() => saved == 4, "the pictures");
        // The newest hang on the first part of the wall, so this is the first one.
        string[] taps = ["Hut/BtnGallery", "Gallery/BtnOlder", "Gallery/Frame1", "Gallery/BtnBin", "PfUIGenericDB/Panel/Buttons/BtnYes"];
        foreach (var tap in taps)
        {
            game.Tap(tap);
            game.Run(1);
        }
        Assert.That(Enumerable.Range(0, 5).Where(slot => ImageData.GetSlotState("Drawing", slot) == ImageData.SlotState.USED), Is.EqualTo(new[] { 1, 2, 3 }));
    }

    [Test]
    public void EachStepIsTakenBack()
    {
        var page = new PaintPage(White(40, 30), 3);
        var colors = new[] { Color.Red, Color.Green, Color.Blue, Color.Yellow };
        foreach (var color in colors) page.Fill(new Vector2(5, 5), new Bitmap("Paint", 1, 1, true, color), .4f);
        foreach (var color in new[] { Color.Blue, Color.Green, Color.Red, Color.Red })
        {
            page.Undo();
            Assert.That(page.pCanvas.GetPixel(7, 7), Is.EqualTo(color));
        }
        Assert.That(page.pCanUndo, Is.False);
    }

    [Test]
    public void AStickerThatWasMovedGoesBack()
    {
        using var game = HeadlessGame.Start("Colour");
        game.RunUntil(() => Stage.FindFirst<UIMain>() is { pPage: not null }, "the page");
        game.Run(1);
        game.Tap("Hut/BtnStickers");
        game.Tap("Hut/Board/Paper/Choices/PfStudioChoice");
        game.Tap(new Vector2(600, 250));
        var page = Stage.FindFirst<UIMain>()!.pPage!;
        var there = page.pArtWork.mDecals[0].mRect;
        Finger.Press(new Vector2(600, 250));
        Finger.Move(new Vector2(400, 400));
        Finger.Press(Finger.Place("Hut/BtnUndo"), 1);
        Finger.Lift(1);
        Assert.That(page.pArtWork.mDecals, Is.Empty, "nothing is taken back while a finger holds it");
        Finger.Lift();
        Assert.That(page.pArtWork.mDecals[0].mRect, Is.Not.EqualTo(there));
        game.Tap("Hut/BtnUndo");
        Assert.That(page.pArtWork.mDecals.Select(decal => decal.mRect), Is.EqualTo(new[] { there }));
    }

    [Test]
    public void PaintFollowsTheFinger()
    {
        var (page, tool) = (new PaintPage(White(1024, 768), 12), new ColorToolData { _IsFreePaint = true, _FreePaintBrushSize = 34 });
        var (bucket, brush) = (new Bitmap("Paint", 1, 1, true, Color.Red), tool.MakeStamp(Color.Blue));
        var (fill, dab) = (Time(() => page.Fill(new Vector2(5, 5), bucket, .4f)), Time(() => page.Draw(new Vector2(500, 300), brush)));
        TestContext.Out.WriteLine($"fill {fill:0.0} ms, dab {dab:0.00} ms, picture {Time(() => page.GenerateFinalTexture("")):0.0} ms, png {Time(() => page.pCanvas.GetTexture()!.EncodePng()):0.0} ms");
        Assert.That((fill < 90, dab < 4), Is.EqualTo((true, true)), "with room for busy machines");
    }

    private static Texture White(int width, int height)
    {
        var page = new Texture(width, height);
        page.Pixels.Fill(Color.White);
        page.Apply();
        return page;
    }

    private static double Time(Action action) => Enumerable.Range(0, 5).Min(_ =>
    {
        var watch = Stopwatch.StartNew();
        action();
        return watch.Elapsed.TotalMilliseconds;
    });
}
