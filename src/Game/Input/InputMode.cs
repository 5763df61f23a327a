namespace DEZidaz;

public enum InputMode
{
    TOUCH,
    MOUSE,
    NONE,
}
