namespace DEZidaz.Pet;

/// <summary>What a pet is given sits in its mouth, in its paw or before it on the ground, as its clips need it.</summary>
internal sealed class PetGrip(RaisedPet pet)
{
    /// <summary>Metres from the ground at a pet of the middle age.</summary>
    private const float UsualNose = .41f;

    /// <summary>At a pet of the middle age, for kinds that don't say so themselves: all pets are built alike.</summary>
    private static readonly Dictionary<PetToyType, (Vector3 At, Vector3 Turn)> UsualPlaces = new()
    {
        [PetToyType.FOODBOWL] = (new Vector3(0, 0, .5f), default),
        [PetToyType.FOODCUP] = (new Vector3(0, .29f, .33f), default),
        [PetToyType.FOODBOTTLE] = (new Vector3(.05f, .02f, .04f), new Vector3(-60, 0, 0)),
        [PetToyType.CHEWTOY] = (new Vector3(0, -.06f, .02f), default),
        [PetToyType.TOW] = (new Vector3(0, -.07f, .02f), default),
        [PetToyType.BALL] = (new Vector3(0, -.12f, .02f), default),
    };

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

    public PetToyData? FindPlace(PetToyType type) => pet.pCurAgeData?.GetToyData(type) ?? FindUsualPlace(type);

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
