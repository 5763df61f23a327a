namespace DEZidaz.Pet;

/// <summary>Creates posed copies of pets for photos, far below the scene.</summary>
internal static class PetPose
{
    public static readonly Vector3 Place = new(0, -10000, 0);

    private const string Clip = "PicturePose";

    /// <param name="data">Provides the copy's colors.</param>
    /// <param name="scale">Scale of the copy, or of one of its bones.</param>
    public static SceneObject Copy(SceneObject pet, RaisedPetData? data, PetAgeBoneData? scale)
    {
        var copy = pet.Copy(Place, Quaternion.Identity);
        copy.Name = "Posing " + pet.Name;
        foreach (var part in copy.GetAllBelow<Component>())
            if (part is Character or AIActor_Pet or ZVAnimator or Animator or NavigationAgent)
                part.Enabled = false;
        if (data is { Colors.Length: >= 3 } && copy.Get<RaisedPet>() is { } posing)
            posing.SetColors(false, data.GetColor(0), data.GetColor(1), data.GetColor(2));
        copy.GetBelow<ClipPlayer>()?.Play(Clip);
        Resize(copy, scale);
        if (copy.GetBelow<Renderer>() is { } body)
            body.CastsShadow = true;
        return copy;
    }

    private static void Resize(SceneObject copy, PetAgeBoneData? scale)
    {
        var part = string.IsNullOrEmpty(scale?._BoneName)
            ? copy.Transform
            : Utilities.FindChildTransform(copy, scale._BoneName);
        if (part != null)
            part.LocalScale = scale?._Scale ?? Vector3.One;
    }
}
