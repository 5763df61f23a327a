namespace DEZidaz.Pet;

/// <summary>Look-at math for heads. All directions are in world space.</summary>
internal static class Neck
{
    /// <param name="before">Previous direction of the head.</param>
    /// <param name="way">Direction to the look-at target.</param>
    /// <param name="ahead">Heading of the body.</param>
    /// <param name="least">Minimum cosine between way and ahead; targets further behind are ignored.</param>
    /// <param name="share">Share of the turn to make now.</param>
    public static Vector3 Follow(Vector3 before, Vector3 way, Vector3 ahead, float least, float share)
    {
        if (way.LengthSquared() < 1e-6f)
            return before;
        way = Vector3.Normalize(way);
        if (Vector3.Dot(way, ahead) < least)
            return before;
        return share < 1 ? Turn(before, way, share) : way;
    }

    private static Vector3 Turn(Vector3 from, Vector3 to, float share) =>
        Vector3.Transform(Vector3.UnitZ, Quaternion.Slerp(Maths.Look(from), Maths.Look(to), share));
}
