namespace Zidaz;

using SkiaSharp;

/// <summary>
/// Finds the dirty rectangles: where a frame of the canvases differs from the previous one. Each painted item is
/// recorded with a number for its look and the pixels that it may touch.
/// </summary>
internal sealed class DirtyRectTracker
{
    /// <summary>Marks an item that may look different in each frame, so it always counts as changed.</summary>
    public const int Transient = 0;

    private readonly record struct Entry(Component Component, int AppearanceVersion, SKRectI Area)
    {
        public bool IsSame(in Entry last) =>
            ReferenceEquals(Component, last.Component)
            && AppearanceVersion != Transient
            && AppearanceVersion == last.AppearanceVersion
            && Area == last.Area;
    }

    private List<Entry> mNow = [];
    private List<Entry> mLast = [];

    public void Begin()
    {
        (mNow, mLast) = (mLast, mNow);
        mNow.Clear();
    }

    public void Add(Component component, int appearanceVersion, SKRectI area) =>
        mNow.Add(new Entry(component, appearanceVersion, area));

    /// <summary>Reports the old and new areas of everything that was changed, added or removed. They may overlap.</summary>
    public void ReportChanges(Action<SKRectI> tell)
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
