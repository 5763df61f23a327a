namespace DEZidaz;

/// <summary>
/// Keeps the guide hand fully visible near the edges of the screen. It extends to the right and down from its fingertip, and is mirrored
/// where there is no room for that.
/// </summary>
public static class PointingHand
{
    /// <summary>Space that the hand needs beside and below its fingertip, in pixels.</summary>
    private static readonly Vector2 mRoom = new(85, 130);

    /// <summary>Returns the scale of the hand for its whole way between two points on the screen, with -1 for a mirrored axis.</summary>
    public static Vector3 FindScale(Vector2 from, Vector2 to)
    {
        var low = Vector2.Min(from, to);
        var high = Vector2.Max(from, to);
        var comesFromLeft = high.X > Screen.Width - mRoom.X && low.X > mRoom.X;
        var comesFromAbove = low.Y < mRoom.Y && high.Y < Screen.Height - mRoom.Y;
        return new Vector3(comesFromLeft ? -1 : 1, comesFromAbove ? -1 : 1, 1);
    }
}
