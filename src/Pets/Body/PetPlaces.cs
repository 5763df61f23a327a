namespace DEZidaz.Pet;

/// <summary>Transform extensions for placing pets and items.</summary>
internal static class PetPlaces
{
    /// <summary>Copies position and rotation of another transform.</summary>
    public static void TakePlaceOf(this Transform thing, Transform other)
    {
        thing.Position = other.Position;
        thing.Rotation = other.Rotation;
    }

    /// <summary>Resets position and rotation relative to the parent.</summary>
    public static void ResetPlace(this Transform thing)
    {
        thing.LocalPosition = Vector3.Zero;
        thing.LocalRotation = Quaternion.Identity;
    }
}
