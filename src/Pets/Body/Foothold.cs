namespace DEZidaz.Pet;

/// <summary>
/// Ground check for pets: ignores triggers and obstacles in the way, and bridges gaps between planks.
/// </summary>
internal static class Foothold
{
    /// <summary>Maximum step height in meters. Anything taller is an obstacle, unless the target is up there.</summary>
    private const float Highest = .8f;

    /// <summary>Drop in meters up to which no check for a gap is needed.</summary>
    private const float Lowest = .1f;

    /// <summary>Finds the ground for the next step of a walking pet.</summary>
    /// <param name="above">Start of the downward ray.</param>
    public static Collider? Step(PetBase pet, Vector3 above, out float height, out Vector3 normal)
    {
        var feet = pet.transform.Position.Y;
        var reach = pet.GroundCheckDist;
        var ground = Utilities.GetSolidGround(above, reach, out height, out normal);
        above.Y = Math.Max(feet, pet.GetMoveToTransform()?.Position.Y ?? feet) + Highest;
        if (height > above.Y)
            ground = Utilities.GetSolidGround(above, reach, out height, out normal);
        if (height >= feet - Lowest)
            return ground;
        foreach (var way in new[] { pet.transform.Forward, pet.transform.Right })
        {
            var plank = above + way * pet._BodyRadius;
            if (IsAtFeet(plank) && IsAtFeet(above - way * pet._BodyRadius))
                return Utilities.GetSolidGround(plank, reach, out height, out normal);
        }
        return ground;

        bool IsAtFeet(Vector3 place) =>
            Utilities.GetSolidGround(place, reach, out var found, out _) != null && Math.Abs(found - feet) < Lowest;
    }
}
