namespace Zidaz;

using SkiaSharp;

/// <summary>Cached image of a sprite or texture exactly as it appears on the screen. Later moves into the atlas.</summary>
internal sealed class CachedImage(SKImage image, ImageCacheKey key)
{
    private SKImage? mImage = image;
    private TextureAtlas.Page? mPage;
    private SKPointI mCorner;
    private int mGeneration;

    public ImageCacheKey Key => key;

    /// <summary>Size in pixels, including the margin.</summary>
    public SKSizeI Size { get; } = new(image.Width, image.Height);

    /// <summary>Number of the frame in which it was last used.</summary>
    public int LastUse { get; private set; } = CanvasPainter.FrameCount;

    /// <summary>True if its pixels have been freed.</summary>
    public bool IsFreed => mPage == null ? mImage == null : mGeneration != TextureAtlas.Generation;

    public SKImage Use(out SKPointI corner)
    {
        // An image that is used in a second frame is worth a place in the atlas.
        if (mImage != null && LastUse != CanvasPainter.FrameCount)
            TextureAtlas.Enqueue(this);
        LastUse = CanvasPainter.FrameCount;
        corner = mCorner;
        return mImage ?? mPage!.Image;
    }

    public void MoveTo(TextureAtlas.Page page)
    {
        if (mImage == null)
            return;
        mPage = page;
        mCorner = page.Add(mImage);
        mGeneration = TextureAtlas.Generation;
        Dispose();
    }

    public void Dispose()
    {
        mImage?.Dispose();
        mImage = null;
    }
}
