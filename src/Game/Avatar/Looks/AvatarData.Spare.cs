namespace DEZidaz;

/// <summary>Part of the class that the game doesn't use at present, such as the name label above a figure, or that does nothing.</summary>
public partial class AvatarData
{
    private static readonly string[] LabelPaths = ["QRAvatar/DisplayName", "Sprite/DisplayName", "DisplayName"];

    public static bool pInitializedFromPreviousSave => pInstanceInfo.mInitializedFromPreviousSave;

    /// <summary>Replaces all parts of a record with the default look.</summary>
    public static void MakeDefault(AvatarData data) => DefaultLook.Fill(data);

    public static void SetGender(Gender gender)
    {
        if (pInstance is { } own)
            own.GenderType = gender;
    }

    public static void SetDisplayName(string name)
    {
        if (pInstance is { } own)
            own.DisplayName = name;
    }

    /// <summary>Dresses a figure with a given record.</summary>
    public static void Load(InstanceInfo instance, AvatarData record)
    {
        instance.BeginLoad();
        instance.Take(record, isSaved: true);
    }

    public static AvatarDataPart? GetPart(string type) => GetPart(pInstanceInfo, type);

    public static void SetAttributes(string type, List<AvatarPartAttribute>? attributes) =>
        SetAttributes(pInstanceInfo, type, attributes);

    public static void SetAttributes(string type, ItemAttribute[]? attributes) =>
        SetAttributes(pInstanceInfo, type, attributes);

    public static void RemovePartData(string type) => RemovePartData(pInstanceInfo, type);

    public static void RestorePartData() => RestorePartData(pInstanceInfo);

    public static bool IsDefaultSaved(AvatarData? record) => record?.Parts.Any(part => part.IsDefault()) == true;

    public static bool IsDefaultSaved(InstanceInfo instance) => IsDefaultSaved(instance.mInstance);

    public static bool IsDefaultSaved() => IsDefaultSaved(pInstanceInfo);

    /// <summary>Puts items on a figure, and saves the look if requested.</summary>
    public static void SetPartsByItemIDs(InstanceInfo instance, int[] itemIDs, bool save) =>
        new OutfitLoader(instance, save, isGroup: false).Load(itemIDs);

    public static void RestoreCurrentPart(InstanceInfo instance, string type, string shader, Texture? skin) =>
        new Dresser(instance).PutOn(type, skin);

    public static void RestoreCurrentPartCheckBundle(InstanceInfo instance, string type) =>
        new Dresser(instance).LoadAndPutOn(type);

    public static void RemovePartScale() => RemovePartScale(pInstanceInfo);

    public static void RemovePartScale(InstanceInfo instance)
    {
        if (new Dresser(instance).IsPossible())
            instance.RemovePartScale();
    }

    public static string GetPartShaderType(string? type) => pShaderSettings.SHADER_DIFFUSE;

    public static string GetParentBone(string partType) => GetParentBone(partType, 0);

    /// <param name="partType">Not case-sensitive, like all part types in these tables.</param>
    /// <param name="index">0 is left, all others are right.</param>
    public static string GetParentBone(string partType, int index) => AvatarPartPlace.Of(partType).GetBone(index);

    public static bool IsMeshSwap(string partType) => AvatarPartPlace.Of(partType).SwapsMesh;

    public static int GetPartTypeEnumIdx(string partType) => GetPartTypeEnumIdx(partType, 0);

    public static int GetPartTypeEnumIdx(string partType, int idx) =>
        AvatarPartPlace.Of(partType) is var place && idx == 0 ? place.Index : place.IndexRight;

    /// <param name="inAvatar">The figure.</param>
    /// <param name="inGeoName">Name as in a record. "NULL" takes the part off; one that isn't loaded leaves the figure as it is.</param>
    /// <param name="inParent">Path of the part's bone below the figure.</param>
    /// <param name="inName">Name of the part's object.</param>
    /// <param name="inMeshSwap">Replaces only the mesh if the figure has such a part already.</param>
    /// <param name="inSkin">Texture for the skin material.</param>
    /// <param name="partBoneAttribute">Name of an object of the figure that is copied instead of the template's.</param>
    public static void ApplyAvatarGeometry(
        SceneObject inAvatar,
        string? inGeoName,
        string inParent,
        string inName,
        bool inMeshSwap,
        Texture? inSkin = null,
        string? partBoneAttribute = null
    ) => new Dresser(WithOwnLook(inAvatar)).Attach(inGeoName, inParent, inName, inMeshSwap, inSkin, partBoneAttribute);

    public static void ApplyAvatarGeometry(
        SceneObject inAvatar,
        Template? inPreFab,
        string inParent,
        string inName,
        bool inMeshSwap,
        Texture? inSkin = null,
        string? partBoneAttribute = null
    ) => new Dresser(WithOwnLook(inAvatar)).Attach(inPreFab, inParent, inName, inMeshSwap, inSkin, partBoneAttribute);

    public static void ApplyColorToObject(Transform? transform, Color color)
    {
        if (transform == null)
            return;
        foreach (var renderer in transform.Owner.GetAllBelow<Renderer>())
        foreach (var material in renderer.Materials)
            material.Set(pShaderSettings.SHADER_PROP_COLOR, color);
    }

    public static Transform? GetDisplayNameObj(SceneObject avatar)
    {
        foreach (var path in LabelPaths)
            if (avatar.FindChild(path) is { } label)
                return label.Transform;
        return null;
    }

    public static Transform? GetGroupNameObj(SceneObject avatar) => PartOfLabel(avatar, "GroupName");

    public static Transform? GetDEZStarsObj(SceneObject avatar) => PartOfLabel(avatar, "DEZStarsIcon");

    public static Vector3 GetDisplayNameLocalPosition(SceneObject avatar) =>
        GetDisplayNameObj(avatar) is { } label ? label.LocalPosition : default;

    public static void SetDisplayNameLocalPosition(SceneObject avatar, Vector3 offset)
    {
        if (GetDisplayNameObj(avatar) is { } label)
            label.LocalPosition = offset;
    }

    public static string GetParentPartType(string partType) => AvatarPartPlace.Of(partType).ParentType;

    /// <summary>True if the child wears an item of a category that is in its inventory.</summary>
    public static bool HasItemOfCategory(int categoryID, string partType) =>
        pInstanceInfo.mInstance is { } own
        && CommonInventoryData.pInstance is { } inventory
        && own.Parts.Any(part =>
            (partType.Length == 0 || part.PartType == partType)
            && inventory.GetItemDataFromGeometry(part.Geometries?.OfType<string>().ToArray(), categoryID) != null
        );

    /// <summary>Puts an item into the right hand of the child's avatar, and saves the look.</summary>
    public static void AttachRightHandProp(int itemID) => SetPartsByItemIDs(pInstanceInfo, [itemID], true);

    /// <summary>Shows or hides what the right hand holds.</summary>
    public static void UseHandPropRight(InstanceInfo instanceInfo, bool restore)
    {
        var prop = pPartSettings.AVATAR_PART_HAND_PROP_RIGHT;
        if (!PartHasGeo(instanceInfo, prop))
            return;
        if (restore)
            RestoreCurrentPart(instanceInfo, prop);
        else
            RemoveCurrentPart(instanceInfo, prop);
    }

    public static void UseHandPropRight(bool restore) => UseHandPropRight(pInstanceInfo, restore);

    /// <summary>Writes what a figure wears to the log.</summary>
    public static void DumpData(InstanceInfo instance)
    {
        const string Entry = "================>>>>> PART ";
        Log.Info(">>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>> Begin Dump <<<<<<<<<<<<<<<<<<<<<<<<<<<<<<<<<<");
        foreach (var part in instance.mInstance?.Parts ?? [])
        {
            foreach (var geometry in part.Geometries ?? [])
                Log.Info(Entry + "GEO: " + geometry);
            foreach (var texture in part.Textures ?? [])
                Log.Info(Entry + "TEX: " + texture);
            foreach (var offset in part.Offsets ?? [])
                Log.Info(FormattableString.Invariant($"{Entry}OFF: {offset.X},{offset.Y}"));
        }
        Log.Info(">>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>> End Dump <<<<<<<<<<<<<<<<<<<<<<<<<<<<<<<<<<");
    }

    public static void ApplyAvatarRankStyle(SceneObject? inAvatar, Color rColor)
    {
        if (inAvatar == null)
            return;
        foreach (var renderer in inAvatar.GetAllBelow<Renderer>())
            Dresser.PaintRank(renderer, rColor);
    }

    // Not supported: these operations do nothing.
    public static void SetDisplayNameVisible(SceneObject avatar, bool visible, bool isOwn) { }

    public static void SetDEZStarsVisible(SceneObject avatar, bool visible) { }

    public static void SetGroupNameVisible(SceneObject avatar, bool visible) { }

    public static void AddRankToDisplayName(SceneObject avatar, string? url) { }

    public static void AddCountryToDisplayName(SceneObject avatar, string? url) { }

    public static void AddMoodToDisplayName(SceneObject avatar, string? url) { }

    public static void SetDisplayName(SceneObject avatar, string name) { }

    public static void CheckHelmetHair() { }

    private static InstanceInfo WithOwnLook(SceneObject figure) =>
        new() { mAvatar = figure, mInstance = pInstanceInfo.mInstance };

    private static Transform? PartOfLabel(SceneObject avatar, string name) =>
        GetDisplayNameObj(avatar) is { } label && label.Owner.FindChild(name) is { } part ? part.Transform : null;

    public partial class InstanceInfo
    {
        public Vector3 GetVersion() => FindPart(VERSION_PART_TYPE)?.GetVersion() ?? default;

        /// <summary>Tints the hair; other parts are ignored.</summary>
        public void UpdateAvatar(AvatarDataPart part, Color color)
        {
            if (mAvatar != null && IsSame(part.PartType, pPartSettings.AVATAR_PART_HAIR))
                ApplyColorToObject(
                    GetPartObject(mAvatar.Transform, part.PartType!, 0) is { } hair ? hair.Transform : null,
                    color
                );
        }

        public void RemovePartScale()
        {
            foreach (var part in mInstance?.Parts ?? [])
                ResetPartScale(part);
        }

        public void ResetPartScale(AvatarDataPart part)
        {
            for (var i = 0; i < (part.Geometries?.Length ?? 0); i++)
                if (mAvatar != null && GetPartObject(mAvatar.Transform, part.PartType!, i) is { } found)
                    found.Transform.LocalScale = Vector3.One;
        }

        /// <summary>Does nothing: a figure doesn't show its rank, its country or its mood.</summary>
        public void LoadRank(string? inURL) { }

        public void LoadCountry(string? inURL) => mCountryTextureURL = inURL ?? "";

        public void LoadMood(string? inURL) { }
    }
}
