namespace DEZidaz.Pet;

/// <summary>Where something that is worn sits on a bone.</summary>
/// <param name="Turn">In degrees.</param>
internal sealed record WornPlace(string Bone, Vector3 Offset, Vector3 Scale, Vector3 Turn)
{
    /// <summary>What a thing itself says for a kind of pet counts before what that kind says of all such things. Null if neither does.</summary>
    public static WornPlace? Find(SceneObject thing, string? kind, RaisedPetAccInfo? usual)
    {
        if (
            thing.Get<ObjectAccInfo>() is { } info
            && Array.Find(info._AccViewInfos, view => view._Name == kind) is { } own
        )
            return new WornPlace(own._BoneName, own._Offset, own._Scale, own._Rotation);
        return usual == null
            ? null
            : new WornPlace(usual._BoneName, usual._PositionOffset, usual._Scale, usual._Rotation);
    }
}
