namespace Zidaz;

/// <summary>Places what follows from other things: the screen's size, groups, fitted sizes, scrolled content.</summary>
internal static class CanvasLayout
{
    public static void Run() { }
}
