namespace Zidaz;

using SkiaSharp;

/// <summary>
/// Finds where a picture of the canvases differs from the one before. All that is painted leaves a mark: what it is, a number for
/// its look, and the pixels that it may touch.
/// </summary>
internal sealed class PictureTrace
{
    /// <summary>The look of what may be another one in the next picture, whatever the stage knows of it.</summary>
    public const int Passing = 0;

    private readonly record struct Mark(Component Thing, int Look, SKRectI Area)
    {
        public bool IsSame(in Mark last) =>
            ReferenceEquals(Thing, last.Thing) && Look != Passing && Look == last.Look && Area == last.Area;
    }

    private List<Mark> mNow = [];
    private List<Mark> mLast = [];

    public void Begin()
    {
        (mNow, mLast) = (mLast, mNow);
        mNow.Clear();
    }

    public void Add(Component thing, int look, SKRectI area) => mNow.Add(new Mark(thing, look, area));

    /// <summary>Tells all areas, old and new, of what has changed, come or gone. They may overlap.</summary>
    public void TellChanges(Action<SKRectI> tell)
    {
        var first = 0;
        var now = mNow.Count;
        var last = mLast.Count;
        // What comes or goes moves all marks after it.
        if (now != last)
        {
            while (first < now && first < last && mNow[first].IsSame(mLast[first]))
                first++;
            while (now > first && last > first && mNow[now - 1].IsSame(mLast[last - 1]))
            {
                now = now - 1;
                last = last - 1;
            }
        }
        for (var i = first; i < Math.Max(now, last); i++)
        {
            if (i < now && i < last && mNow[i].IsSame(mLast[i]))
                continue;
            if (i < now)
                tell(mNow[i].Area);
            if (i < last)
                tell(mLast[i].Area);
        }
    }
}
