namespace ZVQMiniGames.ArtStudio;

using DEZidaz.Graphics;
using static ZVQMiniGames.ArtStudio.UIMain;

/// <summary>
/// The layers of a page: paint, the printed lines above it, and stickers on top. All positions are in pixels from the lower left corner.
/// </summary>
public sealed class PaintPage
{
    /// <summary>Width of the thickest printed line, in pixels.</summary>
    private const int LineWidth = 16;

    private readonly Bitmap mTemplateBMP;
    private readonly Rect mImageRect;
    private readonly TextureStateStack mEraserBuffer;
    private Bitmap? mDecalLayer;
    private int mSkipped;

    /// <param name="detail">Scale relative to the size in which the page was drawn.</param>
    public PaintPage(Texture page, int undoCount, float detail = 1)
    {
        pDetail = detail;
        mDrawingCanvasSize = new Vector2(page.Width, page.Height);
        mImageRect = new Rect(0, 0, page.Width, page.Height);
        mEraserBuffer = new TextureStateStack(undoCount);
        mTemplateBMP = new Bitmap(page);
        mMainDrawingBitmap = new Bitmap(
            new Texture(page.Width, page.Height) { Name = "canvasLayer" },
            true,
            Color.White
        );
        mTemplateLayer = DrawLines(page);
        mPaintData = new ArtWorkData { mTemplateTextureName = page.Name, mCanvasBMP = mMainDrawingBitmap };
    }

    public Vector2 mDrawingCanvasSize { get; }

    /// <summary>Scale of the page, which also applies to brushes and stickers.</summary>
    public float pDetail { get; }
    public Bitmap mMainDrawingBitmap { get; }

    /// <summary>Overlay with the printed lines: black where the page is dark, transparent where it is white.</summary>
    public Texture mTemplateLayer { get; }
    public ArtWorkData mPaintData { get; }

    /// <summary>Texture of the sticker layer. Null until there is a sticker, as most pages never have one.</summary>
    public Texture? pStickers => mDecalLayer?.GetTexture();

    public bool pCanUndo => !mEraserBuffer.pIsEmpty;

    public bool pIsClean =>
        mPaintData.mDecals.Count == 0
        && Array.TrueForAll(mMainDrawingBitmap._Colors, static color => color == Color.White);

    /// <summary>Slot in the child's drawings; -1 until the page is saved for the first time.</summary>
    public int pSlot { get; set; } = -1;

    /// <summary>Earlier slots, which are freed once the page is saved in its new one.</summary>
    public List<int> pFormerSlots { get; } = [];

    /// <summary>True if the latest state has been sent to the server.</summary>
    public bool pIsSent { get; set; }

    /// <summary>Game time at which the page is due to be saved.</summary>
    public double pKeepAt { get; set; }

    /// <summary>Game time of the first change since the last save.</summary>
    public double pChangedAt { get; set; }

    private Bitmap pDecalLayer =>
        mDecalLayer ??= new Bitmap(
            new Texture((int)mDrawingCanvasSize.X, (int)mDrawingCanvasSize.Y) { Name = "decalLayer" },
            true,
            Color.Clear
        );

    /// <summary>True for the page's slot, and for earlier ones that aren't freed yet.</summary>
    public bool Occupies(int slot) => pSlot == slot || pFormerSlots.Contains(slot);

    public bool Contains(Vector2 place) => mImageRect.Contains(place);

    /// <summary>Saves a snapshot of a layer for <see cref="Undo"/>.</summary>
    public void AddEraserBuffer(TextureLayer layer) =>
        mEraserBuffer.Push(
            layer == TextureLayer.CANVAS
                ? new CanvasStateData(layer, CopyPaint(), [])
                : new CanvasStateData(layer, [], [.. mPaintData.mDecals])
        );

    public void Undo()
    {
        if (mEraserBuffer.Pop() is not { } state)
            return;
        if (state.pTextureLayer == TextureLayer.DECAL)
        {
            mPaintData.mDecals = [.. state.pDecalData];
            RegenerateDecalLayer();
            return;
        }
        for (var i = 0; i < mMainDrawingBitmap._Colors.Length; i++)
            mMainDrawingBitmap._Colors[i] = state.pColorData[i];
        mMainDrawingBitmap.Apply();
    }

    /// <summary>
    /// Flood fill up to the printed lines, whatever has been painted there before. A tap on a line fills the area next to it.
    /// </summary>
    public void Fill(Vector2 place, Bitmap source, float tolerance)
    {
        var before = CopyPaint();
        var (x, y) = FindPaper((int)place.X, (int)place.Y, tolerance);
        mMainDrawingBitmap.FloodFill(source, mTemplateBMP, x, y, mImageRect, tolerance, true);
        // The second half of a double tap changes nothing, and undo would seem to do nothing either.
        if (!before.AsSpan().SequenceEqual(CopyPaint()))
            mEraserBuffer.Push(new CanvasStateData(TextureLayer.CANVAS, before, []));
    }

    /// <summary>Paints a single dab of the brush.</summary>
    public void Draw(Vector2 place, Bitmap stamp)
    {
        Stamp(place, stamp);
        Show(place, place, stamp);
    }

    /// <summary>
    /// Paints dabs along a segment of a stroke, with the given number of pixels between them. The count carries over from one segment to
    /// the next.
    /// </summary>
    public void DrawLine(Vector2 from, Vector2 to, Bitmap stamp, int skipDraws)
    {
        var way = to - from;
        var steps = (int)MathF.Ceiling(Math.Max(Math.Abs(way.X), Math.Abs(way.Y)));
        for (var i = 1; i <= steps; i++)
        {
            if (mSkipped++ < skipDraws)
                continue;
            mSkipped = 0;
            Stamp(from + way * i / steps, stamp);
        }
        Show(from, to, stamp);
    }

    /// <summary>Adds a sticker on top of all others.</summary>
    public void AddDecal(Texture texture, Vector2 position, Vector2 size)
    {
        mPaintData.AddDecal(texture, position, size).DoStamp(pDecalLayer);
        pDecalLayer.Apply();
    }

    public void RegenerateDecalLayer() =>
        mPaintData.RegenerateDecalLayer(pDecalLayer, ArtWorkData.ART_TYPE_COLORING, null);

    /// <summary>Back to white paper without stickers; the undo history is cleared as well.</summary>
    public void Clear()
    {
        mEraserBuffer.Clear();
        mPaintData.ClearAll();
        if (mDecalLayer != null)
            RegenerateDecalLayer();
        mMainDrawingBitmap.Clear(Color.White);
        mMainDrawingBitmap.Apply();
    }

    public PaintPage MakeClean(int undoCount) => new(mTemplateBMP.GetTexture()!, undoCount, pDetail);

    /// <summary>Flattens all layers into one picture.</summary>
    public Texture GenerateFinalTexture(string name)
    {
        var final = new Texture((int)mDrawingCanvasSize.X, (int)mDrawingCanvasSize.Y) { Name = name };
        var to = final.Pixels;
        var paint = mMainDrawingBitmap.GetTexture()!.Pixels;
        var lines = mTemplateLayer.Pixels;
        var decals = pStickers == null ? [] : pStickers.Pixels;
        for (var i = 0; i < to.Length; i++)
        {
            var color = paint[i];
            var paper = 255 - lines[i].A;
            var decal = decals.Length == 0 ? default : decals[i];
            to[i] = new Color32(
                Mix(color.R * paper / 255, decal.R, decal.A),
                Mix(color.G * paper / 255, decal.G, decal.A),
                Mix(color.B * paper / 255, decal.B, decal.A)
            );
        }
        final.Apply();
        return final;
    }

    private Color32[] CopyPaint() => Array.ConvertAll(mMainDrawingBitmap._Colors, color => (Color32)color);

    /// <summary>Searches in growing squares for the nearest pixel that isn't part of a printed line.</summary>
    private (int X, int Y) FindPaper(int x, int y, float tolerance)
    {
        for (var reach = 0; reach <= LineWidth; reach++)
        for (var i = -reach; i <= reach; i++)
            foreach (
                var (nearX, nearY) in new[]
                {
                    (x + i, y + reach),
                    (x + i, y - reach),
                    (x - reach, y + i),
                    (x + reach, y + i),
                }
            )
                if (Contains(new Vector2(nearX, nearY)) && mTemplateBMP.GetPixel(nearX, nearY).R >= tolerance)
                    return (nearX, nearY);
        return (x, y);
    }

    /// <summary>Alpha blending of one color channel.</summary>
    private static byte Mix(int below, int above, int alpha) => (byte)((below * (255 - alpha) + above * alpha) / 255);

    /// <summary>Turns the brightness of a page into the alpha of its printed lines.</summary>
    private static Texture DrawLines(Texture page)
    {
        var lines = new Texture(page.Width, page.Height) { Name = "templateLayer" };
        var from = page.CopyPixels();
        var to = new Color32[page.Width * page.Height];
        for (var i = 0; i < to.Length; i++)
            to[i] = new Color32(0, 0, 0, (byte)(255 - (from[i].R + from[i].G + from[i].B) / 3));
        to.CopyTo(lines.Pixels);
        lines.Apply();
        return lines;
    }

    private void Stamp(Vector2 place, Bitmap stamp)
    {
        stamp.SetBlendMode(BlendOp.USEALPHA, BlendOp.ADD, RepeatMode.STAMP);
        stamp.BlitTo(mMainDrawingBitmap, (int)(place.X - stamp._Width / 2f), (int)(place.Y - stamp._Height / 2f));
    }

    /// <summary>Updates only the part of the texture that a stroke has changed (a dirty rectangle).</summary>
    private void Show(Vector2 from, Vector2 to, Bitmap stamp)
    {
        var reach = new Vector2(stamp._Width, stamp._Height) / 2 + Vector2.One;
        mMainDrawingBitmap.Apply(Rect.FromCorners(Vector2.Min(from, to) - reach, Vector2.Max(from, to) + reach));
    }
}
