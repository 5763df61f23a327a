namespace Zidaz;

/// <summary>What weak machines give up, step by step: shadows of figures, smooth edges, parts of the 3D resolution.</summary>
public static class Quality
{
    public static readonly string[] Names = ["Fastest", "Fast", "Fair", "Fine", "Fantastic"];

    static Quality() =>
        Stage.Resetting += () =>
        {
            Level = 4;
            PictureRate = 60;
        };

    /// <summary>0 to 4; unknown levels change nothing.</summary>
    public static int Level
    {
        get;
        set
        {
            if (value >= 0 && value < Names.Length)
                Picture.Change(ref field, value);
        }
    } = 4;

    /// <summary>1 / the seconds that the last picture took, without the wait for the display: at most 60.</summary>
    public static float PictureRate { get; internal set; } = 60;

    internal static bool HasSmoothEdges => Level > 2;

    /// <summary>The part of the resolution in which worlds are drawn; canvases stay sharp.</summary>
    internal static float Resolution =>
        Level switch
        {
            0 => .5f,
            1 => .75f,
            _ => 1,
        };
}
