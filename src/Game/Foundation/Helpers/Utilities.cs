namespace DEZidaz;

/// <summary>Helpers of the whole game, a file for each subject.</summary>
public static partial class Utilities
{
    static Utilities() =>
        Stage.Resetting += () =>
        {
            _ConnectedToInternet = true;
            mRCL = -1;
            mSysLanguage = DefaultLanguage;
        };
}
