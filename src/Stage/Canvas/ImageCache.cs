namespace Zidaz;

/// <summary>Cache of the appearances in which one sprite or texture is shown.</summary>
internal sealed class ImageCache : IDisposable
{
    private const int FramesUntilDropped = 300;

    private readonly List<CachedImage> mKept = [];
    private int mVersion = -1;
    private int mKnownSince;

    public CachedImage? Find(in ImageCacheKey key)
    {
        for (var i = mKept.Count - 1; i >= 0; i--)
        {
            if (mKept[i].IsFreed)
                mKept.RemoveAt(i);
            else if (mKept[i].Key == key)
                return mKept[i];
        }
        return null;
    }

    /// <summary>Returns false for a texture that has been written to since the last frame, because it may change in every tick.</summary>
    public bool IsStable(int version)
    {
        if (version == mVersion)
            return mKnownSince != CanvasPainter.FrameCount;
        var isNew = mVersion < 0;
        mVersion = version;
        mKnownSince = isNew ? -1 : CanvasPainter.FrameCount;
        Dispose();
        return isNew;
    }

    public void Add(CachedImage picture)
    {
        for (var i = mKept.Count - 1; i >= 0; i--)
        {
            if (CanvasPainter.FrameCount - mKept[i].LastUse < FramesUntilDropped)
                continue;
            mKept[i].Dispose();
            mKept.RemoveAt(i);
        }
        mKept.Add(picture);
    }

    public void Dispose()
    {
        foreach (var picture in mKept)
            picture.Dispose();
        mKept.Clear();
    }
}
