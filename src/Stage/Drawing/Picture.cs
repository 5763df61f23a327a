namespace Zidaz;

/// <summary>Has the screen drawn when something changed: by the window, or without one when a picture is asked for.</summary>
internal static class Picture
{
    public static void Draw() { }

    public static Texture Capture() => throw new NotImplementedException();
}
