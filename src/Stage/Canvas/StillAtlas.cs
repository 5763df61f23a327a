namespace Zidaz;

using SkiaSharp;

/// <summary>
/// Large images that small pictures share, so that a GPU draws many widgets at once. What is too large keeps its own image for as
/// long as it is shown.
/// </summary>
internal static class StillAtlas
{
    private const int PageSize = 512;
    private const int MostPages = 24;
    private const int PicturesUntilDropped = 300;

    private static readonly List<Page> Pages = [];
    private static readonly List<StillPicture> Waiting = [];
    private static readonly List<StillPicture> Large = [];
    private static int mNextSweep;

    /// <summary>What was taken in before the number changed is gone.</summary>
    public static int Generation { get; private set; }

    public static void Ask(StillPicture picture)
    {
        if (picture.Size.Width <= PageSize / 2 && picture.Size.Height <= PageSize / 2)
            Waiting.Add(picture);
        else if (!Large.Contains(picture))
            Large.Add(picture);
    }

    /// <summary>Drops what has been shown so far; what is still in use comes back by itself.</summary>
    public static void Clear()
    {
        foreach (var page in Pages)
            page.Dispose();
        Pages.Clear();
        Generation++;
    }

    /// <summary>Between two pictures: shared images must not change while one is painted.</summary>
    public static void TakeIn()
    {
        foreach (var picture in Waiting)
        {
            var page = Pages.Find(page => page.FindRow(picture.Size));
            if (page == null)
            {
                if (Pages.Count == MostPages)
                    Clear();
                Pages.Add(page = new Page());
                page.FindRow(picture.Size);
            }
            picture.MoveTo(page);
        }
        Waiting.Clear();
        if (CanvasPainter.Pictures < mNextSweep)
            return;
        mNextSweep = CanvasPainter.Pictures + PicturesUntilDropped;
        foreach (var picture in Large)
            if (CanvasPainter.Pictures - picture.LastUse > PicturesUntilDropped)
                picture.Dispose();
        Large.RemoveAll(picture => picture.IsLost);
    }

    /// <summary>Rows of pictures that are about equally high.</summary>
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

        /// <summary>The same object until something was added. It uses the page's own pixels.</summary>
        public SKImage Image => mImage ??= SKImage.FromPixels(mBitmap.PeekPixels());

        /// <summary>Chooses the row for the next picture; false if there is no room.</summary>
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
