namespace DEZidaz.Pet;

/// <summary>How a head turns to what it looks at. All directions are in the world.</summary>
internal static class Neck
{
    /// <param name="before">Where it looked.</param>
    /// <param name="way">To what it looks at.</param>
    /// <param name="ahead">Where the body looks.</param>
    /// <param name="least">The least agreement of the two (a cosine): what lies further behind isn't followed.</param>
    /// <param name="share">Of the turn that it makes now.</param>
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
