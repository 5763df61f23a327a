namespace Zidaz;

/// <summary>Animation track: the keyframes of one property of one object.</summary>
/// <param name="Path">Path of the object below the player's object. Empty for that object itself.</param>
/// <param name="Property">Animated property: "at", "turn", "size", "color", "alpha", "active", or "Component.Member" for a number.</param>
/// <param name="Times">Times of the keyframes in seconds, in ascending order.</param>
/// <param name="Values">Values of all keyframes, with as many numbers for each as the property has (four for a rotation).</param>
/// <param name="Steps">Stepped: keeps each value until the next keyframe instead of interpolating.</param>
public sealed record ClipTrack(string Path, string Property, float[] Times, float[] Values, bool Steps = false)
{
    public int Width => Values.Length / Times.Length;

    /// <summary>Interpolates the value at a certain time.</summary>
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
        // Two quaternions with opposite signs are the same rotation, so the sign for the shorter way is chosen.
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
