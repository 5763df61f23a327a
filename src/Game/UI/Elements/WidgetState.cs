namespace DEZidaz;

/// <summary>State of a UI element. The lowest value of the element and its ancestors applies.</summary>
public enum WidgetState
{
    DISABLED,
    NOT_INTERACTIVE,
    INTERACTIVE,
}
