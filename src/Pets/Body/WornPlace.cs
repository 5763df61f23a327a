namespace DEZidaz.Pet;

/// <summary>Attachment point of an accessory on a bone.</summary>
/// <param name="Turn">Euler angles in degrees.</param>
internal sealed record WornPlace(string Bone, Vector3 Offset, Vector3 Scale, Vector3 Turn)
{
    /// <summary>
    /// Finds the attachment point: the accessory's own entry for this kind of pet takes precedence over the kind's
    /// default. Null if there is neither.
    /// </summary>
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
