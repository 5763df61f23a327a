namespace DEZidaz;

public static partial class Utilities
{
    /// <summary>The machines on which the game runs have one.</summary>
    public static bool IsKeyboardAttached() => true;
}
