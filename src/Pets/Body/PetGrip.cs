namespace DEZidaz.Pet;

/// <summary>
/// What a pet is given sits in its mouth, in its paw or before it on the ground, as its clips need it.
/// </summary>
internal sealed class PetGrip(RaisedPet pet)
{
    /// <summary>Metres from the ground at a pet of the middle age.</summary>
    private const float UsualNose = .41f;

    // As high as its nose is, compared with the middle age.
    private float mSize = 1;

    public void Measure()
    {
        if (pet.FindBoneTransform(pet._Bone_Nose) is { } nose)
            mSize = pet.transform.ToLocal(nose.Position).Y / UsualNose;
    }

    public void Take(Transform thing, PetToyType type)
    {
        var holder = type switch
        {
            PetToyType.FOODBOWL or PetToyType.FOODCUP => pet.transform,
            PetToyType.FOODBOTTLE => pet.FindBoneTransform(pet._Bone_RFinger),
            _ => pet.FindBoneTransform(pet._Bone_Nose),
        };
        if (holder != null)
            thing.Owner.SetParent(holder.Owner);
        Place(thing, FindPlace(type));
    }

    public PetToyData? FindPlace(PetToyType type) =>
        pet.pCurAgeData?.GetToyData(type) ?? ToyPlaces.Find(type, mSize, pet._WearScale);

    /// <summary>Without a place of its own the thing stays as it is.</summary>
    public static void Place(Transform thing, PetToyData? place)
    {
        if (place == null)
            return;
        thing.LocalPosition = place._PositionOffset;
        thing.LocalEuler = place._Rotation;
        thing.LocalScale = place._Scale;
    }

    public static void LetFall(Transform thing)
    {
        thing.Owner.SetParent(null);
        SetHeld(thing, false);
    }

    /// <summary>What is held doesn't fall.</summary>
    public static void SetHeld(Transform thing, bool on)
    {
        if (thing.Get<Body>() is { } body)
            body.IsKinematic = on;
    }
}
