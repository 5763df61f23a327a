namespace DEZidaz;

/// <summary>Type of pointer that the player is using.</summary>
public enum InputMode
{
    TOUCH,
    MOUSE,
    NONE,
}
