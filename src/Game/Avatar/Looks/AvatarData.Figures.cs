namespace DEZidaz;

/// <summary>
/// Looks on figures: what each of them wears can be asked for, changed in its record, and put on by a <see cref="Dresser"/>. Operations
/// without a figure mean the child's own. Most changes only write the record: who makes them puts the part on again, or saves.
/// </summary>
public partial class AvatarData
{
    /// <summary>True if this user's look was asked for earlier, and there is one.</summary>
    public static bool IsKnown(string userID) => LookCache.Has(userID);

    /// <summary>Dresses a figure as a user looks.</summary>
    public static void Load(InstanceInfo instance, string userID)
    {
        instance.BeginLoad();
        LookCache.Ask(userID, instance.OnLookFound);
    }

    /// <summary>Made if there is none; null while the figure loads.</summary>
    public static AvatarDataPart? GetPart(InstanceInfo instance, string type) =>
        instance.pIsReady ? instance.mInstance?.GetOrAdd(type) : null;

    public static void SetGeometry(InstanceInfo instance, string type, string name, int index) =>
        GetPart(instance, type)?.SetGeometry(index, name);

    public static void SetGeometry(string type, string name, int index = 0) =>
        SetGeometry(pInstanceInfo, type, name, index);

    /// <summary>The same, and what was there before the first try-on stays as the saved default.</summary>
    public static void SetGeometrySaveDefault(InstanceInfo instance, string type, string name, int index)
    {
        if (!instance.pIsReady || instance.mInstance is not { } record)
            return;
        record.SaveDefault(type, index);
        SetGeometry(instance, type, name, index);
    }

    public static void SetGeometrySaveDefault(string type, string name, int index = 0) =>
        SetGeometrySaveDefault(pInstanceInfo, type, name, index);

    public static void SetStyleTexture(InstanceInfo instance, string type, string name, int index)
    {
        if (pIsReady)
            GetPart(instance, type)?.SetTexture(index, name);
    }

    public static void SetStyleTexture(string type, string name, int index = 0) =>
        SetStyleTexture(pInstanceInfo, type, name, index);

    public static void SetAttributes(InstanceInfo instance, string type, ItemAttribute[]? attributes) =>
        SetAttributes(instance, type, AvatarPartAttribute.Of(attributes));

    public static void SetAttributes(InstanceInfo instance, string type, List<AvatarPartAttribute>? attributes)
    {
        if (instance.pIsReady && instance.FindPart(type) is { } part)
            part.Attributes = attributes?.ToArray();
    }

    /// <summary>One attribute by its key, whose letter case counts.</summary>
    public static void SetAttribute(InstanceInfo instance, string type, AvatarPartAttribute? attribute)
    {
        if (instance.pIsReady && attribute != null)
            instance.FindPart(type)?.SetAttribute(attribute);
    }

    public static void SetAttribute(string type, AvatarPartAttribute? attribute) =>
        SetAttribute(pInstanceInfo, type, attribute);

    public static void RemovePartData(InstanceInfo instance, string type) => instance.mInstance?.Remove(type);

    /// <summary>Puts back in the record what was worn before things were tried on.</summary>
    public static void RestorePartData(InstanceInfo instance)
    {
        if (instance.mInstance is not { Part: not null } record)
            return;
        var kept = record.Parts.ToList();
        foreach (var saved in record.Parts.Where(part => part.IsDefault()).ToArray())
        {
            var type = saved.PartType![AvatarDataPart.SAVED_DEFAULT_PREFIX.Length..];
            if (kept.Find(part => IsSame(part.PartType, type)) is { } tried)
                kept.Remove(tried);
            saved.PartType = type;
        }
        record.Part = [.. kept.Where(part => !part.IsPlaceHolder())];
    }

    /// <summary>The same, and puts it on again.</summary>
    public static void RestoreDefault(InstanceInfo instance)
    {
        if (instance.mInstance?.Part == null)
            return;
        RestorePartData(instance);
        var dresser = new Dresser(instance);
        foreach (var type in pPartSettings.pChangeable)
            dresser.PutOn(type);
    }

    public static void RestoreDefault() => RestoreDefault(pInstanceInfo);

    /// <summary>Whether something is only being tried on.</summary>
    public static bool IsDefaultSaved(string type) => IsDefaultSaved(pInstanceInfo, type);

    public static bool IsDefaultSaved(InstanceInfo instance, string type) =>
        instance.FindPart(AvatarDataPart.SAVED_DEFAULT_PREFIX + type) != null;

    /// <summary>Puts on an outfit: an item and its members. What was only tried on is taken off first.</summary>
    public static void SetGroupPart(InstanceInfo instance, int itemID, bool save = false)
    {
        if (!instance.pIsReady)
            return;
        RestoreDefault(instance);
        instance.mParentItemID = itemID;
        new OutfitLoader(instance, save, isGroup: true).Load([itemID]);
    }

    public static void SetGroupPart(int itemID, bool save = false) => SetGroupPart(pInstanceInfo, itemID, save);

    /// <summary>Puts one part on again as the record has it.</summary>
    public static void RestoreCurrentPart(string type)
    {
        if (IsStarted(Dresser.Wish))
            RestoreCurrentPart(pInstanceInfo, type);
    }

    public static void RestoreCurrentPart(InstanceInfo instance, string type) => new Dresser(instance).PutOn(type);

    /// <summary>The same after its archives are loaded.</summary>
    public static void RestoreCurrentPartCheckBundle(string type)
    {
        if (IsStarted(Dresser.Wish))
            new Dresser(pInstanceInfo).LoadAndPutOn(type);
    }

    /// <summary>Takes off the model what the record no longer has.</summary>
    public static void RemovePart(InstanceInfo instance) => new Dresser(instance).TakeOffMissing();

    public static void RemoveCurrentPart(string type) => RemoveCurrentPart(pInstanceInfo, type);

    public static void RemoveCurrentPart(InstanceInfo instance, string type, int index = 0) =>
        new Dresser(instance).TakeOff(type, index);

    public static bool PartHasGeo(string type) => PartHasGeo(pInstanceInfo, type);

    public static bool PartHasGeo(InstanceInfo instance, string type) =>
        instance.FindPart(type)?.Geometries is [var first, ..] && AvatarDataPart.IsResourceValid(first);

    /// <summary>Shows the tail or the legs, if the look has a tail.</summary>
    public static void UseTail(bool wanted) => UseTail(pInstanceInfo, wanted);

    public static void UseTail(InstanceInfo instance, bool wanted)
    {
        var part = pPartSettings;
        if (PartHasGeo(instance, part.AVATAR_PART_TAIL) && instance._CurrentTail != wanted)
            RestoreCurrentPart(instance, wanted ? part.AVATAR_PART_TAIL : part.AVATAR_PART_LEGS);
    }

    /// <summary>The part type that an item category dresses; empty for others.</summary>
    public static string GetPartType(int cID) => PartCategories.GetType(cID);

    /// <summary>0 for a text that is no part type.</summary>
    public static int GetCategoryID(string? partType) => PartCategories.GetCategory(partType);

    /// <summary>The part that an item dresses: its first category that names one.</summary>
    public static string GetItemPartType(ItemData? item) =>
        (item?.Category ?? [])
            .Select(category => GetPartType(category.CategoryId))
            .FirstOrDefault(type => type.Length > 0)
        ?? "";

    public static SceneObject? GetPartObject(Transform? root, string type, int index)
    {
        var place = AvatarPartPlace.Of(type);
        return root != null && GetPartInstance(root.Owner, place.GetBone(index), place.GetName(type, index)) is { } part
            ? part.Owner
            : null;
    }

    /// <param name="inAvatar">The figure.</param>
    /// <param name="inParent">The path of the part's bone.</param>
    /// <param name="inName">Of the part's object.</param>
    public static Transform? GetPartInstance(SceneObject inAvatar, string inParent, string inName) =>
        inAvatar.FindChild(inParent.Length == 0 ? inName : $"{inParent}/{inName}").OrNull()?.Transform;

    public static string GetPartInstanceName(string partType, int index) =>
        AvatarPartPlace.Of(partType).GetName(partType, index);

    /// <summary>Of several things that are tried on, the first sets aside what was worn before.</summary>
    /// <param name="index">The slot that will be filled.</param>
    private void SaveDefault(string type, int index)
    {
        var aside = AvatarDataPart.SAVED_DEFAULT_PREFIX + type;
        if (Find(aside) != null)
            return;
        if (Find(type) is not { } worn)
        {
            worn = GetOrAdd(type);
            if (index < worn.Geometries!.Length)
                worn.Geometries[index] = AvatarDataPart.PLACEHOLDER;
        }
        worn.PartType = aside;
        // Another face has the same colours.
        GetOrAdd(type).Offsets = worn.Offsets?.ToArray();
    }

    /// <summary>Loads one part of one figure.</summary>
    public class RestoreRsAssetLoader : AssetLoader
    {
        public InstanceInfo? mInstanceInfo;
        public string mInType = "";
    }
}
