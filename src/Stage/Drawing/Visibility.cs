namespace Zidaz;

/// <summary>Tells components when their renderer comes into view or leaves it.</summary>
internal static class Visibility
{
    public static void Check() { }
}
