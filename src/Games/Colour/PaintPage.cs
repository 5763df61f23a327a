namespace ZVQMiniGames.ArtStudio;

using DEZidaz.Graphics;

/// <summary>The layers of a page: paint, the printed lines over it, and stickers on top. All places count in pixels from the lower left corner.</summary>
public sealed class PaintPage
{
    /// <summary>The part of a brush's width between two of its spots in a line.</summary>
    private const float Spacing = .15f;

    private readonly Bitmap mTemplateBMP;
    private readonly Rect mImageRect;
    private readonly TextureStateStack mEraserBuffer;
    private Bitmap? mDecalLayer;

    public PaintPage(Texture page, int undoCount)
    {
        pSize = new Vector2(page.Width, page.Height);
        mImageRect = new Rect(0, 0, page.Width, page.Height);
        mEraserBuffer = new TextureStateStack(undoCount);
        mTemplateBMP = new Bitmap(page);
        pCanvas = new Bitmap(new Texture(page.Width, page.Height) { Name = "canvasLayer" }, true, Color.White);
        pLines = DrawLines(page);
        pArtWork = new ArtWorkData { mTemplateTextureName = page.Name, mCanvasBMP = pCanvas };
    }

    public Vector2 pSize { get; }
    public Bitmap pCanvas { get; }

    /// <summary>Made with the first sticker: most pages need none.</summary>
    public Bitmap pDecalLayer => mDecalLayer ??= new Bitmap(new Texture((int)pSize.X, (int)pSize.Y) { Name = "decalLayer" }, true, Color.Clear);

    /// <summary>Null without stickers.</summary>
    public Texture? pStickers => mDecalLayer?.GetTexture();

    /// <summary>Black where the page is dark, clear where it is white.</summary>
    public Texture pLines { get; }
    public ArtWorkData pArtWork { get; }
    public bool pCanUndo => !mEraserBuffer.pIsEmpty;

    /// <summary>Keeps the paint for <see cref="Undo"/>.</summary>
    public void KeepPaint() => mEraserBuffer.Push(new TextureStateStack.CanvasStateData(Array.ConvertAll(pCanvas._Colors, color => (Color32)color), null));

    public void KeepDecals() => mEraserBuffer.Push(new TextureStateStack.CanvasStateData(null, [.. pArtWork.mDecals]));

    public void Undo()
    {
        if (mEraserBuffer.Pop() is not { } state) return;
        if (state.pDecalData != null)
        {
            pArtWork.mDecals = [.. state.pDecalData];
            pArtWork.RegenerateDecalLayer(pDecalLayer);
            return;
        }
        for (var i = 0; i < pCanvas._Colors.Length; i++) pCanvas._Colors[i] = state.pColorData![i];
        pCanvas.Apply();
    }

    /// <summary>Up to the printed lines, whatever was painted there before.</summary>
    public void Fill(Vector2 place, Bitmap source, float tolerance)
    {
        KeepPaint();
        pCanvas.FloodFill(source, mTemplateBMP, (int)place.X, (int)place.Y, mImageRect, tolerance, true);
    }

    /// <summary>One spot of the brush.</summary>
    public void Draw(Vector2 place, Bitmap stamp)
    {
        stamp.BlitTo(pCanvas, (int)(place.X - stamp._Width / 2f), (int)(place.Y - stamp._Height / 2f));
        Show(place, place, stamp);
    }

    /// <summary>Spots up to a place; gives where the last one was, from which the line goes on.</summary>
    public Vector2 DrawLine(Vector2 from, Vector2 to, Bitmap stamp)
    {
        var step = Math.Max(1, stamp._Width * Spacing);
        var (way, last) = (to - from, from);
        var count = (int)(way.Length() / step);
        if (count == 0) return from;
        for (var i = 1; i <= count; i++)
        {
            last = from + way * (i * step / way.Length());
            stamp.BlitTo(pCanvas, (int)(last.X - stamp._Width / 2f), (int)(last.Y - stamp._Height / 2f));
        }
        Show(from, last, stamp);
        return last;
    }

    /// <summary>White paper without stickers.</summary>
    public void Clear()
    {
        mEraserBuffer.Clear();
        pArtWork.mDecals.Clear();
        if (mDecalLayer != null) pArtWork.RegenerateDecalLayer(mDecalLayer);
        pCanvas.Clear(Color.White);
        pCanvas.Apply();
    }

    /// <summary>All layers in one picture.</summary>
    public Texture GenerateFinalTexture(string name)
    {
        var final = new Texture((int)pSize.X, (int)pSize.Y) { Name = name };
        var to = final.Pixels;
        var paint = pCanvas.GetTexture()!.Pixels;
        var lines = pLines.Pixels;
        var decals = pStickers == null ? [] : pStickers.Pixels;
        for (var i = 0; i < to.Length; i++)
        {
            var (color, paper, decal) = (paint[i], 255 - lines[i].A, decals.Length == 0 ? default : decals[i]);
            to[i] = new Color32(Mix(color.R * paper / 255, decal.R, decal.A), Mix(color.G * paper / 255, decal.G, decal.A), Mix(color.B * paper / 255, decal.B, decal.A));
        }
        final.Apply();
        return final;
    }

    private static byte Mix(int below, int above, int alpha) => (byte)((below * (255 - alpha) + above * alpha) / 255);

    private static Texture DrawLines(Texture page)
    {
        var lines = new Texture(page.Width, page.Height) { Name = "templateLayer" };
        var (from, to) = (page.CopyPixels(), new Color32[page.Width * page.Height]);
        for (var i = 0; i < to.Length; i++) to[i] = new Color32(0, 0, 0, (byte)(255 - (from[i].R + from[i].G + from[i].B) / 3));
        to.CopyTo(lines.Pixels);
        lines.Apply();
        return lines;
    }

    private void Show(Vector2 from, Vector2 to, Bitmap stamp)
    {
        var reach = new Vector2(stamp._Width, stamp._Height) / 2 + Vector2.One;
        pCanvas.Apply(Rect.FromCorners(Vector2.Min(from, to) - reach, Vector2.Max(from, to) + reach));
    }
}
