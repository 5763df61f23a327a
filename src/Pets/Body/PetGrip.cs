namespace DEZidaz.Pet;

/// <summary>
/// Attaches items to the pet's mouth or paw, or places them on the ground in front of it, to match its animations.
/// </summary>
internal sealed class PetGrip(RaisedPet pet)
{
    /// <summary>Height of the nose in meters, for a pet of the middle age.</summary>
    private const float UsualNose = .41f;

    /// <summary>Default attachment points for a pet of the middle age; all pets have the same proportions.</summary>
    private static readonly Dictionary<PetToyType, (Vector3 At, Vector3 Turn)> UsualPlaces = new()
    {
        [PetToyType.FOODBOWL] = (new Vector3(0, 0, .5f), default),
        [PetToyType.FOODCUP] = (new Vector3(0, .29f, .33f), default),
        [PetToyType.FOODBOTTLE] = (new Vector3(.05f, .02f, .04f), new Vector3(-60, 0, 0)),
        [PetToyType.CHEWTOY] = (new Vector3(0, -.06f, .02f), default),
        [PetToyType.TOW] = (new Vector3(0, -.07f, .02f), default),
        [PetToyType.BALL] = (new Vector3(0, -.12f, .02f), default),
    };

    // Height of this pet's nose relative to the middle age.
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

    public PetToyData? FindPlace(PetToyType type) => pet.pCurAgeData?.GetToyData(type) ?? FindUsualPlace(type);

    /// <summary>Applies an attachment point; without one the item stays as it is.</summary>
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

    /// <summary>Held items are kinematic, so that they don't fall.</summary>
    public static void SetHeld(Transform thing, bool on)
    {
        if (thing.Get<Body>() is { } body)
            body.IsKinematic = on;
    }

    private PetToyData? FindUsualPlace(PetToyType type)
    {
        if (!UsualPlaces.TryGetValue(type, out var place))
            return null;
        var standsOnGround = type is PetToyType.FOODBOWL or PetToyType.FOODCUP;
        return new()
        {
            _PetToyType = type,
            _PositionOffset = place.At * (standsOnGround ? mSize : pet._WearScale),
            _Rotation = place.Turn,
            _Scale = new Vector3(pet._WearScale),
        };
    }
}
