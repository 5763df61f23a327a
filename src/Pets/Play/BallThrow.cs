namespace DEZidaz.Pet.Activity;

/// <summary>Ballistics of the ball that the child throws, in meters and seconds.</summary>
internal static class BallThrow
{
    /// <summary>Maximum range, so that the pet stays in view.</summary>
    public const float Farthest = 2.6f;

    /// <summary>Upward component added to the direction that the finger points in.</summary>
    private const float Lift = .35f;

    /// <param name="direction">Direction of the finger's ray.</param>
    /// <param name="height">Height of the ball above the ground.</param>
    public static Vector3 Aim(Vector3 direction, float speed, float height)
    {
        var way = Vector3.Normalize(direction + Vector3.UnitY * Lift) * speed;
        // Reduces only the horizontal speed, so that a shortened throw flies as high as any other.
        var share = Math.Min(1, Farthest / Math.Max(TimeInAir(way.Y, height) * (way with { Y = 0 }).Length(), .01f));
        return new Vector3(way.X * share, way.Y, way.Z * share);
    }

    public static float TimeInAir(float rising, float height)
    {
        var fall = -PhysicsWorld.Gravity.Y;
        return (rising + MathF.Sqrt(rising * rising + 2 * fall * Math.Max(height, 0))) / fall;
    }
}
