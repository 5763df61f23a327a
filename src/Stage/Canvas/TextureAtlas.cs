namespace Zidaz;

using SkiaSharp;

/// <summary>
/// Texture atlas: packs small cached images into a few large ones, so that the GPU can draw many widgets in one batch.
/// Larger images stay separate and are freed when they are no longer shown.
/// </summary>
internal static class TextureAtlas
{
    private const int PageSize = 512;
    private const int MaxPages = 24;
    private const int FramesUntilDropped = 300;

    private static readonly List<Page> Pages = [];
    private static readonly List<CachedImage> Waiting = [];
    private static readonly List<CachedImage> Large = [];
    private static int mNextCleanup;

    /// <summary>Rises when the atlas is cleared. Images added before that are lost.</summary>
    public static int Generation { get; private set; }

    public static void Enqueue(CachedImage picture)
    {
        if (picture.Size.Width <= PageSize / 2 && picture.Size.Height <= PageSize / 2)
            Waiting.Add(picture);
        else if (!Large.Contains(picture))
            Large.Add(picture);
    }

    /// <summary>Clears the atlas. Images that are still in use are added again automatically.</summary>
    public static void Clear()
    {
        foreach (var page in Pages)
            page.Dispose();
        Pages.Clear();
        Generation++;
    }

    /// <summary>Adds the queued images. Called between frames, because the atlas must not change while one is painted.</summary>
    public static void AddQueued()
    {
        foreach (var picture in Waiting)
        {
            var page = Pages.Find(page => page.FindRow(picture.Size));
            if (page == null)
            {
                if (Pages.Count == MaxPages)
                    Clear();
                Pages.Add(page = new Page());
                page.FindRow(picture.Size);
            }
            picture.MoveTo(page);
        }
        Waiting.Clear();
        if (CanvasPainter.FrameCount < mNextCleanup)
            return;
        mNextCleanup = CanvasPainter.FrameCount + FramesUntilDropped;
        foreach (var picture in Large)
            if (CanvasPainter.FrameCount - picture.LastUse > FramesUntilDropped)
                picture.Dispose();
        Large.RemoveAll(picture => picture.IsFreed);
    }

    /// <summary>Page of the atlas, divided into rows of images with a similar height (shelf packing).</summary>
    internal sealed class Page : IDisposable
    {
        private readonly SKBitmap mBitmap = new(
            new SKImageInfo(PageSize, PageSize, SKColorType.Rgba8888, SKAlphaType.Premul)
        );
        private readonly SKCanvas mCanvas;
        private readonly List<(int Top, int Height, int Used)> mRows = [];
        private SKImage? mImage;
        private int mRow;
        private int mHeight;

        public Page()
        {
            mBitmap.Erase(SKColors.Empty);
            mCanvas = new SKCanvas(mBitmap);
        }

        /// <summary>Shares the pixels of the page. Replaced by a new object when something is added.</summary>
        public SKImage Image => mImage ??= SKImage.FromPixels(mBitmap.PeekPixels());

        /// <summary>Chooses the row for the next image. Returns false if the page is full.</summary>
        public bool FindRow(SKSizeI size)
        {
            for (mRow = 0; mRow < mRows.Count; mRow++)
            {
                var row = mRows[mRow];
                if (size.Height <= row.Height && size.Height * 4 >= row.Height * 3 && row.Used + size.Width <= PageSize)
                    return true;
            }
            if (mHeight + size.Height > PageSize)
                return false;
            mRows.Add((mHeight, size.Height, 0));
            mHeight += size.Height;
            return true;
        }

        public SKPointI Add(SKImage image)
        {
            var (top, height, used) = mRows[mRow];
            mRows[mRow] = (top, height, used + image.Width);
            mCanvas.DrawImage(image, used, top, SKSamplingOptions.Default);
            mImage?.Dispose();
            mImage = null;
            return new SKPointI(used, top);
        }

        public void Dispose()
        {
            mImage?.Dispose();
            mCanvas.Dispose();
            mBitmap.Dispose();
        }
    }
}
