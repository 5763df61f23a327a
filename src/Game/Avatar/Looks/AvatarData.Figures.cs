namespace DEZidaz;

/// <summary>
/// Looks on figures: what each of them wears can be asked for, changed in its record, and put on. Operations without a figure mean the
/// child's own. Most changes only write the record: who makes them puts the part on again, or saves.
/// </summary>
public partial class AvatarData
{
    private const string NotStarted = "ERROR: Avatar data not initialized, can not ";
    private const string CantRestore = "restore current avatar part!!";

    // Attributes of an item that its wearer doesn't take over.
    private static readonly string[] NotWorn = ["Gender", "New"];

    // Loaders stay in this list until they have answered.
    private static readonly List<RestoreRsAssetLoader> mBundleLoaderList = [];

    /// <summary>True if this user's look was asked for earlier, and there is one.</summary>
    public static bool IsKnown(string userID) => KnownLooks.Has(userID);

    /// <summary>Dresses a figure as a user looks.</summary>
    public static void Load(InstanceInfo instance, string userID)
    {
        instance.BeginLoad();
        instance.mInitializedFromPreviousSave = false;
        KnownLooks.Ask(userID, instance.ServiceEventHandler);
    }

    /// <summary>Dresses a figure with a record.</summary>
    public static void Load(InstanceInfo instance, AvatarData record)
    {
        instance.BeginLoad();
        instance.mInstance = record;
        instance.mInitializedFromPreviousSave = true;
        instance.OnLoadBundlesAndUpdateAvatar();
    }

    /// <summary>Made if there is none; null while the figure loads.</summary>
    public static AvatarDataPart? GetPart(InstanceInfo instance, string type) =>
        instance.pIsReady ? instance.mInstance?.GetOrAdd(type) : null;

    public static AvatarDataPart? GetPart(string type) => GetPart(pInstanceInfo, type);

    public static void SetGeometry(InstanceInfo instance, string type, string name, int index) =>
        GetPart(instance, type)?.SetGeometry(index, name);

    public static void SetGeometry(string type, string name, int index = 0) =>
        SetGeometry(pInstanceInfo, type, name, index);

    /// <summary>The same, and what was there before the first try-on stays as the saved default.</summary>
    public static void SetGeometrySaveDefault(InstanceInfo instance, string type, string name, int index)
    {
        if (!instance.pIsReady || instance.mInstance is not { } record)
            return;
        FittingRoom.SetAside(record, type, index);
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

    public static void SetAttributes(InstanceInfo instance, string type, List<AvatarPartAttribute>? attributes)
    {
        if (instance.pIsReady && instance.FindPart(type) is { } part)
            part.Attributes = attributes?.ToArray();
    }

    public static void SetAttributes(string type, List<AvatarPartAttribute>? attributes) =>
        SetAttributes(pInstanceInfo, type, attributes);

    public static void SetAttributes(InstanceInfo instance, string type, ItemAttribute[]? attributes) =>
        SetAttributes(
            instance,
            type,
            [
                .. (attributes ?? [])
                    .Where(one => !NotWorn.Contains(one.Key))
                    .Select(one => new AvatarPartAttribute { Key = one.Key, Value = one.Value }),
            ]
        );

    public static void SetAttributes(string type, ItemAttribute[]? attributes) =>
        SetAttributes(pInstanceInfo, type, attributes);

    /// <summary>One attribute by its key, whose letter case counts.</summary>
    public static void SetAttribute(InstanceInfo instance, string type, AvatarPartAttribute? attribute)
    {
        if (!instance.pIsReady || attribute == null || instance.FindPart(type) is not { } part)
            return;
        if (part.Attributes?.FirstOrDefault(one => one.Key == attribute.Key) is { } known)
            known.Value = attribute.Value;
        else
            part.Attributes = [.. part.Attributes ?? [], attribute];
    }

    public static void SetAttribute(string type, AvatarPartAttribute? attribute) =>
        SetAttribute(pInstanceInfo, type, attribute);

    public static void RemovePartData(InstanceInfo instance, string type)
    {
        if (instance.FindPart(type) is { } part)
            instance.mInstance!.Part = [.. instance.mInstance.Parts.Where(one => one != part)];
    }

    public static void RemovePartData(string type) => RemovePartData(pInstanceInfo, type);

    /// <summary>Puts back in the record what was worn before things were tried on.</summary>
    public static void RestorePartData(InstanceInfo instance)
    {
        if (instance.mInstance is { Part: not null } record)
            FittingRoom.PutBack(record);
    }

    public static void RestorePartData() => RestorePartData(pInstanceInfo);

    /// <summary>The same, and puts the parts on again.</summary>
    public static void RestoreDefault(InstanceInfo instance)
    {
        if (instance.mInstance is not { Part: not null })
            return;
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
    public static bool IsDefaultSaved(AvatarData? record) => FittingRoom.IsInUse(record);

    public static bool IsDefaultSaved(InstanceInfo instance) => IsDefaultSaved(instance.mInstance);

    public static bool IsDefaultSaved(InstanceInfo instance, string type) =>
        FittingRoom.IsInUse(instance.mInstance, type);

    public static bool IsDefaultSaved(string type) => IsDefaultSaved(pInstanceInfo, type);

    /// <summary>Puts items on; the look is sent to the server if it shall be saved.</summary>
    public static void SetPartsByItemIDs(InstanceInfo instance, int[] itemIDs, bool save) =>
        new Outfit(instance, save, isGroup: false).Load(itemIDs);

    /// <summary>Puts on an outfit: an item and its members. What was only tried on is taken off first.</summary>
    public static void SetGroupPart(InstanceInfo instance, int itemID, bool save = false)
    {
        if (!instance.pIsReady)
            return;
        RestoreDefault(instance);
        instance.mParentItemID = itemID;
        new Outfit(instance, save, isGroup: true).Load([itemID]);
    }

    public static void SetGroupPart(int itemID, bool save = false) => SetGroupPart(pInstanceInfo, itemID, save);

    /// <summary>Puts one part on again as the record has it.</summary>
    public static void RestoreCurrentPart(string type)
    {
        if (pInitialized)
            RestoreCurrentPart(pInstanceInfo, type);
        else
            ZVDebug.LogError(NotStarted + CantRestore);
    }

    public static void RestoreCurrentPart(InstanceInfo instance, string type)
    {
        if (HasFigure(instance, CantRestore))
            RestoreCurrentPart(instance, type, pShaderSettings.SHADER_DIFFUSE, SkinOf(instance.mAvatar!));
    }

    public static void RestoreCurrentPart(InstanceInfo instance, string type, string shader, Texture? skin)
    {
        if (instance.mInstance == null)
            ZVDebug.LogError("ERROR: Avatar data instance is null, can not " + CantRestore);
        else if ((instance.FindPart(type) ?? pDefault.Find(type)) is { } part)
            instance.UpdateAvatarPart(part, shader, skin);
    }

    /// <summary>The same after its archives are loaded.</summary>
    public static void RestoreCurrentPartCheckBundle(string type)
    {
        if (pInitialized)
            RestoreCurrentPartCheckBundle(pInstanceInfo, type);
        else
            ZVDebug.LogError(NotStarted + CantRestore);
    }

    public static void RestoreCurrentPartCheckBundle(InstanceInfo instance, string type)
    {
        if (!HasFigure(instance, CantRestore) || instance.FindPart(type) is not { } part)
            return;
        var names = new List<string>();
        part.AddBundles(names);
        if (names.Count == 0)
        {
            RestoreCurrentPart(instance, type);
            return;
        }
        var loader = new RestoreRsAssetLoader { mInstanceInfo = instance, mInType = type };
        mBundleLoaderList.Add(loader);
        loader.Load([.. names], DATA_LOCATION, OnPartLoaded, true, false, null);
    }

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
            if (instance.mInstance?.Parts.Any(own => own.PartType == type) == true)
                continue;
            RemoveCurrentPart(instance, type, 0);
            if (type == part.AVATAR_PART_SHOULDERPAD)
                RemoveCurrentPart(instance, type, 1);
        }
    }

    public static void RemoveCurrentPart(string type) => RemoveCurrentPart(pInstanceInfo, type);

    public static void RemoveCurrentPart(InstanceInfo instance, string type) => RemoveCurrentPart(instance, type, 0);

    public static void RemoveCurrentPart(InstanceInfo instance, string type, int index)
    {
        if (instance.mAvatar != null && GetPartObject(instance.mAvatar.Transform, type, index) is { } part)
            FigureParts.Drop(part);
    }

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

    public static void RemovePartScale() => RemovePartScale(pInstanceInfo);

    public static void RemovePartScale(InstanceInfo instance)
    {
        if (HasFigure(instance, "remove part scale!!"))
            instance.RemovePartScale();
    }

    public static string GetPartShaderType(string? type) => pShaderSettings.SHADER_DIFFUSE;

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

    private static void OnPartLoaded(AssetLoader? loader, ResourceLoadEvent loadEvent, float progress, object? userData)
    {
        if (
            loadEvent is not (ResourceLoadEvent.COMPLETE or ResourceLoadEvent.ERROR)
            || loader is not RestoreRsAssetLoader { mInstanceInfo: { } instance } part
        )
            return;
        mBundleLoaderList.Remove(part);
        if (instance.mAvatar == null)
            return;
        RestoreCurrentPart(instance, part.mInType);
        if (CustomAvatarState.mCurrentInstance is { } edited)
            edited.mIsDirty = true;
        if (instance == pInstanceInfo)
            SetDontDestroyOnBundles(true);
    }

    private static bool HasFigure(InstanceInfo instance, string wish)
    {
        if (instance.mInstance != null && instance.mAvatar != null)
            return true;
        ZVDebug.LogError(
            $"ERROR: Avatar {(instance.mInstance == null ? "data" : "object")} instance is null, can not {wish}"
        );
        return false;
    }

    private static Texture? SkinOf(SceneObject avatar) =>
        avatar.Get<AvatarProperties>() is { } properties ? properties._DefaultSkin : null;

    /// <summary>Loads one part of one figure.</summary>
    public class RestoreRsAssetLoader : AssetLoader
    {
        public InstanceInfo? mInstanceInfo;
        public string mInType = "";
    }
}
