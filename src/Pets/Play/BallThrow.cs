namespace DEZidaz.Pet.Activity;

/// <summary>How a ball flies that the child throws. Metres and seconds.</summary>
internal static class BallThrow
{
    /// <summary>The pet shall stay in sight.</summary>
    public const float Farthest = 2.6f;

    /// <summary>It flies higher than the finger points.</summary>
    private const float Lift = .35f;

    /// <param name="direction">Where the finger points.</param>
    /// <param name="height">From which it falls to the ground.</param>
    public static Vector3 Aim(Vector3 direction, float speed, float height)
    {
        var way = Vector3.Normalize(direction + Vector3.UnitY * Lift) * speed;
        var share = Math.Min(1, Farthest / Math.Max(TimeInAir(way.Y, height) * (way with { Y = 0 }).Length(), .01f));
        return new Vector3(way.X * share, way.Y, way.Z * share);
    }

    public static float TimeInAir(float rising, float height)
    {
        var fall = -PhysicsWorld.Gravity.Y;
        return (rising + MathF.Sqrt(rising * rising + 2 * fall * Math.Max(height, 0))) / fall;
    }
}
