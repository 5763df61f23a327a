namespace Zidaz;

/// <summary>The keys of one property of one object.</summary>
/// <param name="Path">Below the player's object; empty for the object itself.</param>
/// <param name="Property">"at", "turn", "size", "color", "alpha", "active", or "Component.Member" for a number.</param>
/// <param name="Times">Seconds, rising.</param>
/// <param name="Values">For each time as many numbers as the property has (a turn has four).</param>
/// <param name="Steps">Holds each value until the next key.</param>
public sealed record ClipTrack(string Path, string Property, float[] Times, float[] Values, bool Steps = false)
{
    public int Width => Values.Length / Times.Length;

    /// <summary>Writes the value at a time.</summary>
    internal void Sample(float time, Span<float> value)
    {
        var width = Width;
        var next = Array.BinarySearch(Times, time);
        if (next < 0)
            next = ~next;
        if (next == 0 || next < Times.Length && (Times[next] == time))
        {
            Values.AsSpan(next * width, width).CopyTo(value);
            return;
        }
        var before = Values.AsSpan((next - 1) * width, width);
        if (Steps || next == Times.Length)
        {
            before.CopyTo(value);
            return;
        }
        var after = Values.AsSpan(next * width, width);
        var fraction = (time - Times[next - 1]) / (Times[next] - Times[next - 1]);
        // Two turns may stand for the same with opposite signs: take the short way.
        var sign = 1f;
        if (width == 4 && Property == "turn")
        {
            var dot = 0f;
            for (var i = 0; i < 4; i++)
                dot += before[i] * after[i];
            if (dot < 0)
                sign = -1;
        }
        for (var i = 0; i < width; i++)
            value[i] = before[i] + (after[i] * sign - before[i]) * fraction;
    }
}
