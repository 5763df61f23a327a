namespace DEZidaz;

/// <summary>The game's own names for what fingers and keys do.</summary>
public static class ZVInput
{
    /// <summary>The mouse or last touch for -1; null for a finger that is not down.</summary>
    public static Vector2? GetFingerOrMousePos(int fingerID)
    {
        var touches = Inputs.Touches;
        if (fingerID < 0) return touches.Count > 0 ? touches[^1].Position : Inputs.PointerPosition;
        foreach (var touch in touches)
            if (touch.Number == fingerID) return touch.Position;
        return null;
    }
}
