/*
 * Turns one part of a record into objects on the figure. Wear chooses by part type: single parts
 * and pairs go through Attach to FigureParts, while bare ones are taken off or emptied. Legs and
 * tail exclude each other, and look._CurrentTail remembers which of them is on. After a change of
 * hat, CoverHair adjusts the hair to what the record then says.
 */
namespace DEZidaz;

/// <summary>Dresses a figure with single parts: it knows what each part type does.</summary>
internal sealed class PartDresser(AvatarData.InstanceInfo look, SceneObject figure)
{
    private const string ClonedPart = "ClonePart";
    private const string CrownBone = "Crown_J";
    private const string HidesHair = "HidesHair";

    /// <summary>The size of hair under a hat.</summary>
    private const float Hidden = .01f;

    private static AvatarPartSettings Types => AvatarData.pPartSettings;

    /// <summary>
    /// The version entry, a part without geometry and a type that isn't listed here leave the
    /// figure as it is. Hats, masks, hand props and things on the back get no skin texture.
    /// </summary>
    public void Wear(AvatarDataPart part, Texture? skin)
    {
        if (
            part.PartType is not { } type
            || AvatarData.IsSame(type, AvatarData.VERSION_PART_TYPE)
            || part.Geometries is not { Length: > 0 } geometries
        )
            return;
        // The first slot decides for the whole part, so a wristband or shoulder pad that is bare
        // there is bare on both sides. These cases must be tested before the pairs, whose list
        // contains the same types.
        var isBare = geometries[0] == AvatarDataPart.Bare;
        if (Is(Types.AVATAR_PART_LEGS))
            WearLegs(part, geometries[0], skin);
        else if (Is(Types.AVATAR_PART_TOP, Types.AVATAR_PART_HEAD, Types.AVATAR_PART_HAIR))
            Attach(part, geometries[0], type, 0, skin);
        else if (Is(Types.AVATAR_PART_WRISTBAND) && isBare)
            EmptyWrists();
        else if (Is(Types.AVATAR_PART_SHOULDERPAD) && isBare)
            TakeOff(type, 0, 1);
        else if (
            Is(
                Types.AVATAR_PART_FEET,
                Types.AVATAR_PART_HAND,
                Types.AVATAR_PART_WRISTBAND,
                Types.AVATAR_PART_SHOULDERPAD
            )
        )
            AttachPair(part, geometries, skin);
        else if (Is(Types.AVATAR_PART_TAIL))
            WearTail(part, geometries[0], isBare);
        else if (
            Is(
                Types.AVATAR_PART_HAT,
                Types.AVATAR_PART_FACEMASK,
                Types.AVATAR_PART_HAND_PROP_RIGHT,
                Types.AVATAR_PART_BACK
            )
        )
        {
            if (isBare)
                TakeOff(type, 0);
            else
                Attach(part, geometries[0], type, 0, null);
        }
        // Has to come after the hat was put on or taken off, because the record is read again:
        // without a hat in it, the hair returns to full size.
        if (Is(Types.AVATAR_PART_HAT))
            CoverHair();

        bool Is(params string[] types) => Array.Exists(types, other => AvatarData.IsSame(type, other));
    }

    /// <summary>Under most hats there is no room for buns and tufts: what hangs on the crown of the head is drawn in.</summary>
    public void CoverHair()
    {
        if (figure.FindBelow(CrownBone) is not { } crown)
            return;
        var hat = look.FindPart(Types.AVATAR_PART_HAT);
        // The attribute counts by its key alone, whatever its value. A bare hat has no valid
        // resource name and so hides nothing.
        var isCovered =
            hat?.Geometries is [var worn, ..]
            && AvatarDataPart.IsResourceValid(worn)
            && hat.Attributes?.Any(attribute => attribute.Key == HidesHair) == true;
        crown.Transform.LocalScale = isCovered ? new Vector3(Hidden) : Vector3.One;
    }

    /// <summary>
    /// The geometry is passed separately because a pair has one for each side. The side selects the
    /// bone, and the name is the one under which the object is found later.
    /// </summary>
    private void Attach(AvatarDataPart part, string? geometry, string name, int side, Texture? skin)
    {
        var place = AvatarPartPlace.Of(part.PartType);
        // If several attributes match, the last one counts.
        var cloned = part.Attributes?.LastOrDefault(one =>
            one.Key?.Contains(ClonedPart, StringComparison.Ordinal) == true
        );
        FigureParts.Attach(
            figure,
            geometry,
            new PartFit(
                place.GetBone(side),
                name,
                place.SwapsMesh,
                skin,
                cloned?.Value,
                look.mInstance?.GenderType ?? Gender.Unknown
            )
        );
    }

    /// <summary>
    /// Side 0 is the left one and side 1 the right one, while the settings say which slot belongs
    /// to each. A side whose slot is missing is skipped: with a single geometry, only the side with
    /// slot 0 is dressed.
    /// </summary>
    private void AttachPair(AvatarDataPart part, string?[] geometries, Texture? skin)
    {
        int[] slots = [AvatarData.pGeneralSettings.PART_LEFT_INDEX, AvatarData.pGeneralSettings.PART_RIGHT_INDEX];
        for (var side = 0; side < slots.Length; side++)
            if (slots[side] < geometries.Length)
                Attach(part, geometries[slots[side]], AvatarData.GetPartInstanceName(part.PartType!, side), side, skin);
    }

    /// <summary>
    /// Clears both the record and the figure; the sides apply only to the objects on the figure.
    /// </summary>
    private void TakeOff(string type, params ReadOnlySpan<int> sides)
    {
        AvatarData.RemovePartData(look, type);
        foreach (var side in sides)
            AvatarData.RemoveCurrentPart(look, type, side);
    }

    /// <summary>
    /// Unlike TakeOff, this keeps the wrist objects and the record's entry and only clears the
    /// meshes, on inactive surfaces too.
    /// </summary>
    private void EmptyWrists()
    {
        for (var side = 0; side < 2; side++)
        {
            if (AvatarData.GetPartObject(figure.Transform, Types.AVATAR_PART_WRISTBAND, side) is not { } wrist)
                continue;
            var surfaces = wrist.GetAllBelow<SkinnedRenderer>(inactive: true);
            foreach (var surface in surfaces)
                surface.Mesh = null;
            if (surfaces.Count == 0)
                Log.Error("mesh renderer in null!!!!!!!!!! for Wrist band");
        }
    }

    private void WearLegs(AvatarDataPart part, string? geometry, Texture? skin)
    {
        // The old value is needed twice below, after the flag has been cleared.
        var hadTail = look._CurrentTail;
        look._CurrentTail = false;
        // The tail hangs under the name of the legs, so removing the legs' object removes the
        // tail.
        if (hadTail)
            AvatarData.RemoveCurrentPart(look, part.PartType!);
        Attach(part, geometry, part.PartType!, 0, skin);
        // WearTail took the feet off the figure, so they have to come back with the legs.
        if (hadTail)
            AvatarData.RestoreCurrentPart(look, Types.AVATAR_PART_FEET);
    }

    // A tail takes the place of the legs' object, feet and all.
    private void WearTail(AvatarDataPart part, string? geometry, bool isBare)
    {
        if (isBare)
        {
            // Without a tail the legs are already on, and there is nothing to undo.
            if (!look._CurrentTail)
                return;
            AvatarData.RestoreCurrentPart(look, Types.AVATAR_PART_LEGS);
            AvatarData.RemovePartData(look, part.PartType!);
            return;
        }
        look._CurrentTail = true;
        // The torso is disconnected while the object below it is exchanged, and must be connected
        // again at the end.
        var torso = look.DisconnectParent(Types.AVATAR_PART_TOP, 0);
        AvatarData.RemoveCurrentPart(look, Types.AVATAR_PART_FEET, 0);
        AvatarData.RemoveCurrentPart(look, Types.AVATAR_PART_FEET, 1);
        // Attached under the name of the legs, so that it takes their place and WearLegs can find
        // it.
        FigureParts.Attach(
            figure,
            geometry,
            new PartFit(
                AvatarPartPlace.Of(part.PartType).Bone,
                Types.AVATAR_PART_LEGS,
                false,
                null,
                null,
                look.mInstance?.GenderType ?? Gender.Unknown
            )
        );
        look.ConnectParent(torso, Types.AVATAR_PART_TOP, 0);
    }
}
