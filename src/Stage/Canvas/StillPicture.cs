namespace Zidaz;

using SkiaSharp;

/// <summary>A sprite or texture just as it is shown, ready to be copied: an image of its own at first, later a part of a shared one.</summary>
internal sealed class StillPicture(SKImage image, StillLook look)
{
    private SKImage? mImage = image;
    private StillAtlas.Page? mPage;
    private SKPointI mCorner;
    private int mGeneration;

    public StillLook Look => look;

    /// <summary>With the margin.</summary>
    public SKSizeI Size { get; } = new(image.Width, image.Height);

    /// <summary>The number of the picture in which it was last used.</summary>
    public int LastUse { get; private set; } = CanvasPainter.Pictures;

    /// <summary>Its pixels were given up.</summary>
    public bool IsLost => mPage == null ? mImage == null : mGeneration != StillAtlas.Generation;

    public SKImage Use(out SKPointI corner)
    {
        // A picture that stays the same for a second time is worth a place in the atlas.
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
