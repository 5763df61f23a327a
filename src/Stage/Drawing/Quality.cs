namespace Zidaz;

/// <summary>What weak machines give up, step by step: shadows of figures, smooth edges, parts of the 3D resolution.</summary>
public static class Quality
{
    public static readonly string[] Names = ["Fastest", "Fast", "Fair", "Fine", "Fantastic"];

    /// <summary>0 to 4; unknown levels change nothing.</summary>
    public static int Level { get; set; } = 4;

    /// <summary>1 / the seconds that the last picture took, without the wait for the display: at most 60.</summary>
    public static float PictureRate { get; internal set; } = 60;
}
