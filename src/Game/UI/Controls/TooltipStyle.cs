namespace DEZidaz;

/// <summary>How a tooltip comes in.</summary>
public enum TooltipStyle
{
    FADE,
    SCALE,
    FADE_AND_SCALE,
}
