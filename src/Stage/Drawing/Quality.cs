namespace Zidaz;

/// <summary>Graphics quality levels for slow machines. Lower ones drop figure shadows, anti-aliasing and part of the 3D resolution.</summary>
public static class Quality
{
    public static readonly string[] Names = ["Fastest", "Fast", "Fair", "Fine", "Fantastic"];

    static Quality() =>
        Stage.Resetting += () =>
        {
            Level = 4;
            PictureRate = 60;
        };

    /// <summary>Quality level from 0 to 4. Invalid values are ignored.</summary>
    public static int Level
    {
        get;
        set
        {
            if (value >= 0 && value < Names.Length)
                FramePainter.Set(ref field, value);
        }
    } = 4;

    /// <summary>Frame rate that the machine could reach, from the duration of the last frame without waiting for the display. At most 60.</summary>
    public static float PictureRate { get; internal set; } = 60;

    internal static bool HasSmoothEdges => Level > 2;

    /// <summary>Resolution scale of 3D worlds. Canvases are always drawn at full resolution.</summary>
    internal static float Resolution =>
        Level switch
        {
            0 => .5f,
            1 => .75f,
            _ => 1,
        };
}
