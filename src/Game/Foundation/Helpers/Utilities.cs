namespace DEZidaz;

/// <summary>General helper functions of the game, with a file for each subject.</summary>
public static partial class Utilities
{
    static Utilities() =>
        Stage.Resetting += () =>
        {
            _ConnectedToInternet = true;
            mRCL = -1;
            mSysLanguage = DefaultLanguage;
        };

    /// <summary>Always true, since all supported devices have a keyboard.</summary>
    public static bool IsKeyboardAttached() => true;
}
