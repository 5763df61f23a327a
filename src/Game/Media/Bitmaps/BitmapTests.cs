/*
 * Checks how one bitmap is blended, copied and flood-filled onto another, using pictures small
 * enough to work out by hand. The blend tests call BlendColors on single colors, while the copy
 * and fill tests draw onto a paper bitmap and then read its pixels back. Each test builds its own
 * bitmaps, so only the two constant colors are shared.
 */
namespace Zidaz.Tests;

using DEZidaz.Graphics;

/// <summary>Tests of the bitmaps for the painting games.</summary>
public class BitmapTests
{
    private static readonly Color Grey = new(.6f, .6f, .6f);
    private static readonly Color Ink = new(.2f, .4f, .6f, .5f);

    /// <summary>
    /// Red is .2 in Ink and .6 in Grey: ADD gives .2 + .6 = .8, MULTIPLY .2 * .6 = .12, INVERSE 1 -
    /// .2 = .8, and USEALPHA mixes them half and half to .4. The alphas .5 and 1 add up to 1.5,
    /// which must be capped at 1.
    /// </summary>
    [TestCase(BlendOp.ADD, .8f, 1f)]
    [TestCase(BlendOp.MULTIPLY, .12f, .5f)]
    [TestCase(BlendOp.INVERSE, .8f, .5f)]
    [TestCase(BlendOp.USEALPHA, .4f, .5f)]
    [TestCase(BlendOp.NONE, .6f, 1f)]
    public void EachRuleBlendsItsOwnWay(BlendOp rule, float red, float alpha)
    {
        var brush = new Bitmap("brush", 1, 1, true, Ink);
        brush.SetBlendMode(rule, rule, RepeatMode.STAMP);
        var result = brush.BlendColors(Ink, Grey);
        Assert.That(result.R, Is.EqualTo(red).Within(.001f));
        Assert.That(result.A, Is.EqualTo(alpha).Within(.001f));
    }

    [Test]
    public void AnOverlaySparesWhatIsDark()
    {
        var brush = new Bitmap("brush", 1, 1, true, Ink);
        brush.SetBlendMode(BlendOp.OVERLAY, BlendOp.REPLACE, RepeatMode.STAMP);
        var dark = new Color(.4f, .4f, .4f, .3f);
        // The alpha stays .3 as well, although REPLACE alone would take .5 from the ink.
        Assert.That(brush.BlendColors(Ink, dark), Is.EqualTo(dark));
        // Above the dark range the result is 1 - (1 - .2) * (1 - .8) = .84.
        Assert.That(brush.BlendColors(Ink, new Color(.8f, .8f, .8f)).R, Is.EqualTo(.84f).Within(.001f));
    }

    /// <summary>
    /// Digits are stamp pixels and dashes are untouched paper, row by row. Tiling from (1, 1)
    /// starts with pixel 0 under REPEAT, but with pixel 3 under ALIGNEDREPEAT, because the pattern
    /// is counted from the paper's corner. Empty rectangles stand for the whole stamp at its own
    /// size.
    /// </summary>
    [TestCase(RepeatMode.STAMP, 2, 2, 4, 4, 0, 0, "0011 0011 2233 2233")]
    [TestCase(RepeatMode.STAMP, 2, 2, 8, 8, 3, 3, "---- ---- ---- ---0")]
    [TestCase(RepeatMode.REPEAT, 2, 2, 3, 3, 1, 1, "---- -010 -232 -010")]
    [TestCase(RepeatMode.ALIGNEDREPEAT, 2, 2, 3, 3, 1, 1, "---- -323 -101 -323")]
    [TestCase(RepeatMode.STAMP, 0, 0, 0, 0, 3, 3, "---- ---- ---- ---0")]
    [TestCase(RepeatMode.STAMP, 0, 0, 0, 0, -1, -1, "3--- ---- ---- ----")]
    public void WhatOverhangsIsCutAndTheRestStaysInPlace(
        RepeatMode mode,
        int ws,
        int hs,
        int wd,
        int hd,
        int x,
        int y,
        string expected
    )
    {
        var stamp = new Bitmap("stamp", 2, 2, false, default);
        // Red carries the pixel's index, so the paper's red of 9 can't be mistaken for a stamped
        // pixel.
        for (var i = 0; i < 4; i++)
            stamp._Colors[i] = new Color(i, 0, 0);
        stamp.SetBlendMode(BlendOp.REPLACE, BlendOp.REPLACE, mode);
        var paper = new Bitmap("paper", 4, 4, true, new Color(9, 9, 9));
        stamp.BlitTo(paper, new Rect(0, 0, ws, hs), new Rect(x, y, wd, hd));
        Assert.That(
            string.Join(
                ' ',
                paper
                    ._Colors.Chunk(4)
                    .Select(row => string.Concat(row.Select(pixel => pixel.R == 9 ? "-" : $"{pixel.R}")))
            ),
            Is.EqualTo(expected)
        );
    }

    [Test]
    public void FillingStopsAtLines()
    {
        // A ring of ink; its corners touch only diagonally.
        string[] lines = ["..#..", ".#.#.", "#...#", ".#.#.", "..#.."];
        var outline = new Bitmap("outline", 5, 5, true, Color.White);
        for (var y = 0; y < 5; y++)
        for (var x = 0; x < 5; x++)
            if (lines[y][x] == '#')
                outline.SetPixel(x, y, Color.Black);
        var paint = new Bitmap("paint", 1, 1, true, Color.Red);
        var paper = new Bitmap("paper", 5, 5, true, Color.White);
        paper.FloodFill(paint, outline, 2, 2, default, .05f, false);
        // Five pixels lie inside the ring. A fill that also moved diagonally would leak out
        // between the corners.
        Assert.That(paper._Colors.Count(pixel => pixel == Color.Red), Is.EqualTo(5));
        paper.FloodFill(paint, outline, 2, 2, default, .05f, true);
        // The last argument adds the eight ring pixels to the five inside. The start is already
        // red by now, so the extent must come from the outline.
        Assert.That(paper._Colors.Count(pixel => pixel == Color.Red), Is.EqualTo(13));
        // Column 7 is outside the bitmap, so this call must neither throw nor paint.
        paper.FloodFill(paint, outline, 7, 2, default, .05f, true);
        Assert.That(paper.GetPixel(0, 0), Is.EqualTo(Color.White));
    }

    [Test]
    public void ALargePictureIsFilled()
    {
        var paper = new Bitmap(new Texture(1024, 768));
        var outline = new Bitmap("outline", 1024, 768, true, Color.White);
        var paint = new Bitmap("paint", 8, 8, true, Color.Blue);
        paper.FloodFill(paint, outline, 5, 5, default, .05f, true);
        // The last of 786,432 pixels is read from the texture, so the fill must both get that far
        // and reach the texture.
        Assert.That(paper.GetTexture()!.GetPixel(1023, 767), Is.EqualTo(Color.Blue));
    }
}
