namespace DEZidaz;

/// <summary>Entry effect of a tooltip.</summary>
public enum TooltipStyle
{
    FADE,
    SCALE,
    FADE_AND_SCALE,
}
