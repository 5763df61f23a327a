namespace Zidaz;

/// <summary>Thin lines in the world for those who build the game; each lasts for one picture.</summary>
public static class DebugLines
{
    static DebugLines() => Stage.Resetting += Waiting.Clear;

    internal static List<(Vector3 From, Vector3 To, Color Color)> Waiting { get; } = [];

    public static void Add(Vector3 from, Vector3 to, Color color)
    {
        if (Stage.Headless) return;
        Waiting.Add((from, to, color));
        Picture.Change();
    }
}
