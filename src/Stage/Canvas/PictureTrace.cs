namespace Zidaz;

using SkiaSharp;

/// <summary>
/// Finds the dirty rectangles: where a frame of the canvases differs from the previous one. Each painted item is
/// recorded with a number for its look and the pixels that it may touch.
/// </summary>
internal sealed class PictureTrace
{
    /// <summary>Marks an item that may look different in each frame, so it always counts as changed.</summary>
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

    /// <summary>Reports the old and new areas of everything that was changed, added or removed. They may overlap.</summary>
    public void TellChanges(Action<SKRectI> tell)
    {
        var first = 0;
        var now = mNow.Count;
        var last = mLast.Count;
        // An added or removed item shifts all later ones, so the equal parts at the start and end are skipped.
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
