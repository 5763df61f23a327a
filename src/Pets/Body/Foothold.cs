namespace DEZidaz.Pet;

/// <summary>The ground below a pet on foot: neither whoever crosses its way nor a gap between two planks.</summary>
internal static class Foothold
{
    /// <summary>Metres that it climbs at one step; what is taller is no ground.</summary>
    private const float Highest = .8f;

    /// <summary>Metres that it steps down without a look whether that is only a gap.</summary>
    private const float Lowest = .1f;

    /// <param name="above">Where it looks down from.</param>
    public static Collider? Find(PetBase pet, Vector3 above, out float height, out Vector3 normal)
    {
        var feet = pet.transform.Position.Y;
        var reach = pet.GroundCheckDist;
        var ground = Utilities.GetGroundHeight(above, reach, out height, out normal);
        above.Y = feet + Highest;
        if (height > above.Y)
            ground = Utilities.GetGroundHeight(above, reach, out height, out normal);
        if (height >= feet - Lowest)
            return ground;
        foreach (var way in new[] { pet.transform.Forward, pet.transform.Right })
        {
            var plank = above + way * pet._BodyRadius;
            if (IsAtFeet(plank) && IsAtFeet(above - way * pet._BodyRadius))
                return Utilities.GetGroundHeight(plank, reach, out height, out normal);
        }
        return ground;

        bool IsAtFeet(Vector3 place) => Math.Abs(Utilities.GetGroundHeight(place, reach) - feet) < Lowest;
    }
}
