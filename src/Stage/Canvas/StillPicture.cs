namespace Zidaz;

using SkiaSharp;

/// <summary>Cached image of a sprite or texture exactly as it appears on the screen. Later moves into the atlas.</summary>
internal sealed class StillPicture(SKImage image, StillLook look)
{
    private SKImage? mImage = image;
    private StillAtlas.Page? mPage;
    private SKPointI mCorner;
    private int mGeneration;

    public StillLook Look => look;

    /// <summary>Size in pixels, including the margin.</summary>
    public SKSizeI Size { get; } = new(image.Width, image.Height);

    /// <summary>Number of the frame in which it was last used.</summary>
    public int LastUse { get; private set; } = CanvasPainter.Pictures;

    /// <summary>True if its pixels have been freed.</summary>
    public bool IsLost => mPage == null ? mImage == null : mGeneration != StillAtlas.Generation;

    public SKImage Use(out SKPointI corner)
    {
        // An image that is used in a second frame is worth a place in the atlas.
        if (mImage != null && LastUse != CanvasPainter.Pictures)
            StillAtlas.Ask(this);
        LastUse = CanvasPainter.Pictures;
        corner = mCorner;
        return mImage ?? mPage!.Image;
    }

    public void MoveTo(StillAtlas.Page page)
    {
        if (mImage == null)
            return;
        mPage = page;
        mCorner = page.Add(mImage);
        mGeneration = StillAtlas.Generation;
        Dispose();
    }

    public void Dispose()
    {
        mImage?.Dispose();
        mImage = null;
    }
}
