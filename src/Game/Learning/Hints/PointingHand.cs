namespace DEZidaz;

/// <summary>A hand reaches to the right and down from its fingertip. Near an edge it points from the other side, so that it is seen whole.</summary>
public static class PointingHand
{
    /// <summary>What it needs beside and below its fingertip, on the screen.</summary>
    private static readonly Vector2 mRoom = new(85, 130);

    /// <summary>The hand's scale for its whole way between two places of the screen: mirrored where the room is on the other side only.</summary>
    public static Vector3 FindScale(Vector2 from, Vector2 to)
    {
        var low = Vector2.Min(from, to);
        var high = Vector2.Max(from, to);
        var comesFromLeft = high.X > Screen.Width - mRoom.X && low.X > mRoom.X;
        var comesFromAbove = low.Y < mRoom.Y && high.Y < Screen.Height - mRoom.Y;
        return new Vector3(comesFromLeft ? -1 : 1, comesFromAbove ? -1 : 1, 1);
    }
}
