namespace DEZidaz;

/// <summary>Stages of setting up the named inputs.</summary>
public enum InputState
{
    NONE,
    INIT,
    LOADING,
    READY,
}
