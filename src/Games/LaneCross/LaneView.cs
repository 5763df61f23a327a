namespace ZVQMiniGames.LaneCross;

/// <summary>What the main camera sees of the plane on which the game takes place; its middle is the origin.</summary>
internal static class LaneView
{
    /// <summary>Upper right.</summary>
    public static Vector2 Corner => ToWorld(new Vector2(Screen.Width, Screen.Height));

    /// <summary>A point of the screen, counted from the lower left.</summary>
    public static Vector2 ToWorld(Vector2 screen)
    {
        var ray = Camera.Main!.ScreenRay(screen);
        return (ray.Origin - ray.Direction * (ray.Origin.Z / ray.Direction.Z)).AsVector2();
    }
}
