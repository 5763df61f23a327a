/*
 * Edits the parts in a figure's record and handles trying things on. Setters go through GetPart or
 * FindPart, and quietly do nothing when that yields no part. A try-on renames the worn part with
 * the saved-default prefix and writes the new item under the plain type; RestorePartData undoes
 * this by name, so the prefix is the only link between the two. RestoreDefault, RemovePart and
 * UseHandPropRight also bring the model in line. Overloads without a figure pass pInstanceInfo.
 */
namespace DEZidaz;

/// <summary>Changes parts of a loaded look. Most only write the record: who changes it puts the parts on again, or saves.</summary>
public partial class AvatarData
{
    /// <summary>Made if there is none; null while the figure loads.</summary>
    public static AvatarDataPart? GetPart(InstanceInfo instance, string type)
    {
        if (!instance.pIsReady || instance.mInstance is not { } record)
            return null;
        if (record.Find(type) is { } part)
            return part;
        part = new AvatarDataPart(type);
        // Part gets a new array, so an array fetched before this call doesn't contain the added
        // part.
        record.Part = [.. record.Part ?? [], part];
        return part;
    }

    public static AvatarDataPart? GetPart(string type) => GetPart(pInstanceInfo, type);

    public static void SetGeometry(InstanceInfo instance, string type, string name, int index)
    {
        // With may return a different array than it was given, so its result has to be assigned
        // back.
        if (GetPart(instance, type) is { } part)
            part.Geometries = With(part.Geometries, name, index);
    }

    public static void SetGeometry(string type, string name, int index = 0) =>
        SetGeometry(pInstanceInfo, type, name, index);

    /// <summary>The same, and what was there before the first try-on stays as the saved default.</summary>
    public static void SetGeometrySaveDefault(InstanceInfo instance, string type, string name, int index)
    {
        if (!instance.pIsReady)
            return;
        // Only the first try-on sets the worn part aside. Wearing A and trying B renames A's part
        // and makes a new one for B; trying C then finds the saved part and just overwrites B, so
        // A is still what comes back.
        if (instance.FindPart(AvatarDataPart.SAVED_DEFAULT_PREFIX + type) == null)
        {
            var old = instance.FindPart(type);
            // If nothing was worn, an empty part is made and marked with the placeholder, so that
            // RestorePartData can drop it instead of putting it back. The assignment to old holds
            // even if the slot test after it fails.
            if (old == null && (old = GetPart(instance, type)) is { Geometries: { } slots } && index < slots.Length)
                slots[index] = AvatarDataPart.PLACEHOLDER;
            // Once renamed, the part is no longer found under its plain type, so the SetGeometry
            // call below makes a fresh one rather than overwriting it.
            if (old != null)
                old.PartType = AvatarDataPart.SAVED_DEFAULT_PREFIX + type;
        }
        SetGeometry(instance, type, name, index);
    }

    public static void SetGeometrySaveDefault(string type, string name, int index = 0) =>
        SetGeometrySaveDefault(pInstanceInfo, type, name, index);

    public static void SetStyleTexture(InstanceInfo instance, string type, string name, int index)
    {
        if (pIsReady && GetPart(instance, type) is { } part)
            part.Textures = With(part.Textures, name, index);
    }

    public static void SetStyleTexture(string type, string name, int index = 0) =>
        SetStyleTexture(pInstanceInfo, type, name, index);

    public static void SetAttributes(InstanceInfo instance, string type, List<AvatarPartAttribute>? attributes)
    {
        // Uses FindPart, so a missing part isn't created and the attributes are dropped. A null
        // list clears those of the part.
        if (instance.pIsReady && instance.FindPart(type) is { } part)
            part.Attributes = attributes?.ToArray();
    }

    public static void SetAttributes(string type, List<AvatarPartAttribute>? attributes) =>
        SetAttributes(pInstanceInfo, type, attributes);

    /// <summary>One attribute by its key, whose letter case counts.</summary>
    public static void SetAttribute(InstanceInfo instance, string type, AvatarPartAttribute? attribute)
    {
        if (!instance.pIsReady || attribute == null || instance.FindPart(type) is not { } part)
            return;
        // A known key gets its value changed within the existing attribute object; otherwise the
        // caller's own object is appended, so later changes to it show in the record.
        if (part.Attributes?.FirstOrDefault(one => one.Key == attribute.Key) is { } known)
            known.Value = attribute.Value;
        else
            part.Attributes = [.. part.Attributes ?? [], attribute];
    }

    public static void SetAttribute(string type, AvatarPartAttribute? attribute) =>
        SetAttribute(pInstanceInfo, type, attribute);

    public static void RemovePartData(InstanceInfo instance, string type)
    {
        // A part set aside by a try-on has another type name and stays, so RestorePartData can
        // still bring it back. mInstance can't be null here, because FindPart searches through it.
        if (instance.FindPart(type) is { } part)
            instance.mInstance!.Part = [.. instance.mInstance.Parts.Where(one => one != part)];
    }

    public static void RemovePartData(string type) => RemovePartData(pInstanceInfo, type);

    /// <summary>Puts back in the record what was worn before things were tried on.</summary>
    public static void RestorePartData(InstanceInfo instance)
    {
        if (instance.mInstance is not { Part: not null } record)
            return;
        var kept = record.Parts.ToList();
        // The array is built first because the loop renames parts while it goes through them.
        foreach (var saved in record.Parts.Where(part => part.IsDefault()).ToArray())
        {
            var type = saved.PartType![AvatarDataPart.SAVED_DEFAULT_PREFIX.Length..];
            // With B tried on over A, this drops B. It must come before the renaming below, or the
            // search could hit the saved part itself.
            if (kept.Find(part => IsSame(part.PartType, type)) is { } tried)
                kept.Remove(tried);
            saved.PartType = type;
        }
        // Drops the placeholder parts, so a type that was empty before the try-on is missing from
        // the record again.
        record.Part = [.. kept.Where(part => !part.IsPlaceHolder())];
    }

    public static void RestorePartData() => RestorePartData(pInstanceInfo);

    /// <summary>The same, and puts the parts on again.</summary>
    public static void RestoreDefault(InstanceInfo instance)
    {
        if (instance.mInstance is not { Part: not null })
            return;
        // The record has to be restored first, as the loop below puts the parts on from it. Wings,
        // eyes, mouth and skin are restored in the record but aren't in that list.
        RestorePartData(instance);
        var part = pPartSettings;
        foreach (
            var type in (string[])
                [
                    part.AVATAR_PART_LEGS,
                    part.AVATAR_PART_FEET,
                    part.AVATAR_PART_TOP,
                    part.AVATAR_PART_HEAD,
                    part.AVATAR_PART_HAIR,
                    part.AVATAR_PART_HAT,
                    part.AVATAR_PART_HAND_PROP_RIGHT,
                    part.AVATAR_PART_WRISTBAND,
                    part.AVATAR_PART_HAND,
                    part.AVATAR_PART_SHOULDERPAD,
                    part.AVATAR_PART_FACEMASK,
                    part.AVATAR_PART_BACK,
                ]
        )
            RestoreCurrentPart(instance, type);
    }

    public static void RestoreDefault() => RestoreDefault(pInstanceInfo);

    /// <summary>Whether something is only being tried on.</summary>
    public static bool IsDefaultSaved(AvatarData? record) => record?.Parts.Any(part => part.IsDefault()) == true;

    public static bool IsDefaultSaved(InstanceInfo instance) => IsDefaultSaved(instance.mInstance);

    /// <summary>
    /// Looks for the prefixed name, so it answers for one type, while the overloads without a type
    /// ask about the whole record.
    /// </summary>
    public static bool IsDefaultSaved(InstanceInfo instance, string type) =>
        instance.FindPart(AvatarDataPart.SAVED_DEFAULT_PREFIX + type) != null;

    public static bool IsDefaultSaved(string type) => IsDefaultSaved(pInstanceInfo, type);

    /// <summary>Takes off the model what the record no longer has.</summary>
    public static void RemovePart(InstanceInfo instance)
    {
        var part = pPartSettings;
        foreach (
            var type in (string[])
                [
                    part.AVATAR_PART_HAT,
                    part.AVATAR_PART_SHOULDERPAD,
                    part.AVATAR_PART_FACEMASK,
                    part.AVATAR_PART_HAND_PROP_RIGHT,
                    part.AVATAR_PART_BACK,
                ]
        )
        {
            // Being in the record is enough, even with a bare geometry. Without a record, all the
            // listed types are taken off.
            if (instance.mInstance?.Parts.Any(own => own.PartType == type) == true)
                continue;
            RemoveCurrentPart(instance, type, 0);
            // Shoulder pads come as a pair, so the second slot has to be cleared as well.
            if (type == part.AVATAR_PART_SHOULDERPAD)
                RemoveCurrentPart(instance, type, 1);
        }
    }

    /// <summary>Shows what the right hand holds, or hides it.</summary>
    public static void UseHandPropRight(InstanceInfo instanceInfo, bool restore)
    {
        var prop = pPartSettings.AVATAR_PART_HAND_PROP_RIGHT;
        // Without a valid first geometry in the record there is nothing to show or hide, whatever
        // restore says.
        if (!PartHasGeo(instanceInfo, prop))
            return;
        if (restore)
            RestoreCurrentPart(instanceInfo, prop);
        else
            RemoveCurrentPart(instanceInfo, prop);
    }

    /// <summary>
    /// Writes a name into a slot and lengthens the array if needed: null, "a" and index 2 give
    /// [null, null, "a"]. An array that is long enough is changed in place, so others holding it
    /// see the new name. A negative index throws.
    /// </summary>
    private static string?[] With(string?[]? slots, string name, int index)
    {
        slots ??= [];
        if (slots.Length <= index)
            Array.Resize(ref slots, index + 1);
        slots[index] = name;
        return slots;
    }

    public partial class InstanceInfo
    {
        /// <summary>Takes off the model what the record no longer has.</summary>
        public void RemovePart()
        {
            // The parts come off first, so that CoverHair works with the model as it is
            // afterwards.
            AvatarData.RemovePart(this);
            CoverHair();
        }
    }
}
