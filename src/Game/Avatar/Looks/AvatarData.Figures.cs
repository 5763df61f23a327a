namespace DEZidaz;

/// <summary>
/// Part of the class that dresses figures: reads and changes the parts in a figure's record, and has a <see cref="Dresser"/> put them on
/// the model. Overloads without a figure mean the child's own avatar. Most setters only change the record: the caller then has to put the
/// part on again, or to save.
/// </summary>
public partial class AvatarData
{
    /// <summary>True if this user's look is in the cache.</summary>
    public static bool IsKnown(string userID) => LookCache.Has(userID);

    /// <summary>Loads a user's look and dresses a figure with it.</summary>
    public static void Load(InstanceInfo instance, string userID)
    {
        instance.BeginLoad();
        LookCache.Ask(userID, instance.OnLookFound);
    }

    /// <summary>
    /// Returns the part of a type from the figure's record, where it is added if missing; null while the figure is loading.
    /// </summary>
    public static AvatarDataPart? GetPart(InstanceInfo instance, string type) =>
        instance.pIsReady ? instance.mInstance?.GetOrAdd(type) : null;

    public static void SetGeometry(InstanceInfo instance, string type, string name, int index) =>
        GetPart(instance, type)?.SetGeometry(index, name);

    public static void SetGeometry(string type, string name, int index = 0) =>
        SetGeometry(pInstanceInfo, type, name, index);

    /// <summary>
    /// Sets a geometry that is only tried on. The part that was worn before the first try-on stays in the record as the saved default.
    /// </summary>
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

    /// <summary>Sets one attribute; its key is case-sensitive.</summary>
    public static void SetAttribute(InstanceInfo instance, string type, AvatarPartAttribute? attribute)
    {
        if (instance.pIsReady && attribute != null)
            instance.FindPart(type)?.SetAttribute(attribute);
    }

    public static void SetAttribute(string type, AvatarPartAttribute? attribute) =>
        SetAttribute(pInstanceInfo, type, attribute);

    public static void RemovePartData(InstanceInfo instance, string type) => instance.mInstance?.Remove(type);

    /// <summary>Restores the record to what was worn before items were tried on.</summary>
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

    /// <summary>Restores the record after a try-on, and dresses the figure with it.</summary>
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

    /// <summary>True while an item of this part type is only being tried on.</summary>
    public static bool IsDefaultSaved(string type) => IsDefaultSaved(pInstanceInfo, type);

    public static bool IsDefaultSaved(InstanceInfo instance, string type) =>
        instance.FindPart(AvatarDataPart.SAVED_DEFAULT_PREFIX + type) != null;

    /// <summary>Puts on an outfit: an item and its members. Items that were only tried on are taken off first.</summary>
    public static void SetGroupPart(InstanceInfo instance, int itemID, bool save = false)
    {
        if (!instance.pIsReady)
            return;
        RestoreDefault(instance);
        instance.mParentItemID = itemID;
        new OutfitLoader(instance, save, isGroup: true).Load([itemID]);
    }

    public static void SetGroupPart(int itemID, bool save = false) => SetGroupPart(pInstanceInfo, itemID, save);

    /// <summary>Puts a part on the model again, as the record has it.</summary>
    public static void RestoreCurrentPart(string type)
    {
        if (IsStarted(Dresser.Wish))
            RestoreCurrentPart(pInstanceInfo, type);
    }

    public static void RestoreCurrentPart(InstanceInfo instance, string type) => new Dresser(instance).PutOn(type);

    /// <summary>Loads the archives of a part, then puts it on the model again.</summary>
    public static void RestoreCurrentPartCheckBundle(string type)
    {
        if (IsStarted(Dresser.Wish))
            new Dresser(pInstanceInfo).LoadAndPutOn(type);
    }

    /// <summary>Takes the optional parts off the model that the record no longer has.</summary>
    public static void RemovePart(InstanceInfo instance) => new Dresser(instance).TakeOffMissing();

    public static void RemoveCurrentPart(string type) => RemoveCurrentPart(pInstanceInfo, type);

    public static void RemoveCurrentPart(InstanceInfo instance, string type, int index = 0) =>
        new Dresser(instance).TakeOff(type, index);

    public static bool PartHasGeo(string type) => PartHasGeo(pInstanceInfo, type);

    public static bool PartHasGeo(InstanceInfo instance, string type) =>
        instance.FindPart(type)?.Geometries is [var first, ..] && AvatarDataPart.IsResourceValid(first);

    /// <summary>Switches between tail and legs, if the look has a tail.</summary>
    public static void UseTail(bool wanted) => UseTail(pInstanceInfo, wanted);

    public static void UseTail(InstanceInfo instance, bool wanted)
    {
        var part = pPartSettings;
        if (PartHasGeo(instance, part.AVATAR_PART_TAIL) && instance._CurrentTail != wanted)
            RestoreCurrentPart(instance, wanted ? part.AVATAR_PART_TAIL : part.AVATAR_PART_LEGS);
    }

    /// <summary>Returns the part type that an item category dresses; empty if there is none.</summary>
    public static string GetPartType(int cID) => PartCategories.GetType(cID);

    /// <summary>Returns the item category of a part type; 0 if it is unknown.</summary>
    public static int GetCategoryID(string? partType) => PartCategories.GetCategory(partType);

    /// <summary>Returns the part type that an item dresses, by its first category that has one; empty if there is none.</summary>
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
    /// <param name="inParent">Path of the part's bone below the figure.</param>
    /// <param name="inName">Name of the part's object.</param>
    public static Transform? GetPartInstance(SceneObject inAvatar, string inParent, string inName) =>
        inAvatar.FindChild(inParent.Length == 0 ? inName : $"{inParent}/{inName}").OrNull()?.Transform;

    public static string GetPartInstanceName(string partType, int index) =>
        AvatarPartPlace.Of(partType).GetName(partType, index);

    /// <summary>Sets the worn part aside for the first item that is tried on; later ones leave it alone.</summary>
    /// <param name="index">Slot that the item will fill.</param>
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
        // A face that is tried on keeps the colors of the old one.
        GetOrAdd(type).Offsets = worn.Offsets?.ToArray();
    }

    /// <summary>Loads the archives of one part of a figure.</summary>
    public class RestoreRsAssetLoader : AssetLoader
    {
        public InstanceInfo? mInstanceInfo;
        public string mInType = "";
    }
}
