namespace Zidaz;

/// <summary>Animation curve: a cubic Hermite spline through its keys, constant before the first and after the last.</summary>
public sealed class Curve
{
    /// <summary>Keyframes, sorted by time.</summary>
    public List<CurveKey> Keys { get; } = [];

    public Curve(params ReadOnlySpan<CurveKey> keys)
    {
        foreach (var key in keys)
            Keys.Add(key);
        Keys.Sort((a, b) => a.Time.CompareTo(b.Time));
    }

    /// <summary>Returns the value at a time, or 0 if the curve has no keys.</summary>
    public float At(float time)
    {
        if (Keys.Count == 0)
            return 0;
        if (time <= Keys[0].Time)
            return Keys[0].Value;
        if (time >= Keys[^1].Time)
            return Keys[^1].Value;
        var i = 1;
        while (Keys[i].Time < time)
            i++;
        var a = Keys[i - 1];
        var b = Keys[i];
        var width = b.Time - a.Time;
        var t = (time - a.Time) / width;
        var t2 = t * t;
        var t3 = t * t * t;
        return (2 * t3 - 3 * t2 + 1) * a.Value
            + (t3 - 2 * t2 + t) * width * a.Out
            + (3 * t2 - 2 * t3) * b.Value
            + (t3 - t2) * width * b.In;
    }
}
