namespace Zidaz;

/// <summary>Extension methods to test whether an object has been destroyed.</summary>
public static class StageObjectExtensions
{
    /// <summary>Returns null if the object has been destroyed, so that ?., ?? and patterns can be used on the result.</summary>
    public static T? OrNull<T>(this T? what)
        where T : StageObject => what == null ? null : what;
}
