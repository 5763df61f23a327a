namespace DEZidaz.Pet;

/// <summary>Where pets and their things stand.</summary>
internal static class PetPlaces
{
    /// <summary>Turned as the other one, too.</summary>
    public static void TakePlaceOf(this Transform thing, Transform other)
    {
        thing.Position = other.Position;
        thing.Rotation = other.Rotation;
    }

    /// <summary>To where its parent is, turned as that.</summary>
    public static void ResetPlace(this Transform thing)
    {
        thing.LocalPosition = Vector3.Zero;
        thing.LocalRotation = Quaternion.Identity;
    }
}
