namespace Zidaz;

/// <summary>Debug drawing: thin lines in the world that are visible for one frame.</summary>
public static class DebugLines
{
    static DebugLines() => Stage.Resetting += Waiting.Clear;

    internal static List<(Vector3 From, Vector3 To, Color Color)> Waiting { get; } = [];

    public static void Add(Vector3 from, Vector3 to, Color color)
    {
        if (Stage.Headless)
            return;
        Waiting.Add((from, to, color));
        FramePainter.Invalidate();
    }

    /// <summary>Adds a wireframe sphere: one circle around each axis.</summary>
    public static void AddSphere(Vector3 center, float radius, Color color)
    {
        const int Steps = 32;
        for (var i = 0; i < Steps; i++)
        {
            var ((y0, x0), (y1, x1)) = (MathF.SinCos(i * MathF.Tau / Steps), MathF.SinCos((i + 1) * MathF.Tau / Steps));
            Add(center + radius * new Vector3(x0, y0, 0), center + radius * new Vector3(x1, y1, 0), color);
            Add(center + radius * new Vector3(x0, 0, y0), center + radius * new Vector3(x1, 0, y1), color);
            Add(center + radius * new Vector3(0, x0, y0), center + radius * new Vector3(0, x1, y1), color);
        }
    }
}
