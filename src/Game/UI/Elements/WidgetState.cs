namespace DEZidaz;

/// <summary>An element's own state and that of what stands above it: the smaller counts.</summary>
public enum WidgetState
{
    DISABLED,
    NOT_INTERACTIVE,
    INTERACTIVE,
}
