namespace Zidaz;

/// <summary>Cache of the appearances in which one sprite or texture is shown.</summary>
internal sealed class StillPictures : IDisposable
{
    private const int PicturesUntilDropped = 300;

    private readonly List<StillPicture> mKept = [];
    private int mVersion = -1;
    private int mKnownSince;

    public StillPicture? Find(in StillLook look)
    {
        for (var i = mKept.Count - 1; i >= 0; i--)
        {
            if (mKept[i].IsLost)
                mKept.RemoveAt(i);
            else if (mKept[i].Look == look)
                return mKept[i];
        }
        return null;
    }

    /// <summary>Returns false for a texture that has been written to since the last frame, because it may change in every tick.</summary>
    public bool HasSettled(int version)
    {
        if (version == mVersion)
            return mKnownSince != CanvasPainter.Pictures;
        var isNew = mVersion < 0;
        mVersion = version;
        mKnownSince = isNew ? -1 : CanvasPainter.Pictures;
        Dispose();
        return isNew;
    }

    public void Add(StillPicture picture)
    {
        for (var i = mKept.Count - 1; i >= 0; i--)
        {
            if (CanvasPainter.Pictures - mKept[i].LastUse < PicturesUntilDropped)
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
