namespace ZVQMiniGames.LaneCross;

/// <summary>The part of the game's plane that the main camera sees. The origin is in its middle.</summary>
internal static class LaneView
{
    /// <summary>Upper right corner, in world units.</summary>
    public static Vector2 Corner => ToWorld(new Vector2(Screen.Width, Screen.Height));

    /// <summary>Converts a point on the screen, counted from the lower left, into a point on the plane.</summary>
    public static Vector2 ToWorld(Vector2 screen)
    {
        var ray = Camera.Main!.ScreenRay(screen);
        return (ray.Origin - ray.Direction * (ray.Origin.Z / ray.Direction.Z)).AsVector2();
    }
}
