namespace DEZidaz;

public enum InputState
{
    NONE,
    INIT,
    LOADING,
    READY,
}
