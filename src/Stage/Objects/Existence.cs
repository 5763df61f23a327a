namespace Zidaz;

public static class Existence
{
    /// <summary>Null once it was destroyed, so that ?., ?? and patterns can go on from there.</summary>
    public static T? OrNull<T>(this T? what)
        where T : StageObject => what == null ? null : what;
}
