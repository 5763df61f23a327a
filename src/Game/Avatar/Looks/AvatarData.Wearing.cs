namespace DEZidaz;

/// <summary>Single parts of a shown figure.</summary>
public partial class AvatarData
{
    private const string NotStarted = "ERROR: Avatar data not initialized, can not ";

    private const string CrownBone = "Crown_J";
    private const string HidesHair = "HidesHair";

    // Loaders stay in this list until they have answered.
    private static readonly List<RestoreRsAssetLoader> mBundleLoaderList = [];

    public static string GetPartShaderType(string? type) => pShaderSettings.SHADER_DIFFUSE;

    /// <summary>Puts one part on again as the record has it.</summary>
    public static void RestoreCurrentPart(string type)
    {
        if (pInitialized)
            RestoreCurrentPart(pInstanceInfo, type);
        else
            ZVDebug.LogError(NotStarted + "restore current avatar part!!");
    }

    public static void RestoreCurrentPart(InstanceInfo instance, string type)
    {
        if (HasFigure(instance, "restore current avatar part!!"))
            RestoreCurrentPart(instance, type, pShaderSettings.SHADER_DIFFUSE, SkinOf(instance.mAvatar!));
    }

    public static void RestoreCurrentPart(InstanceInfo instance, string type, string shader, Texture? skin)
    {
        if (instance.mInstance == null)
            ZVDebug.LogError("ERROR: Avatar data instance is null, can not restore current avatar part!!");
        else if ((instance.FindPart(type) ?? pDefault.Find(type)) is { } part)
            instance.UpdateAvatarPart(part, shader, skin);
    }

    /// <summary>The same after its archives are loaded.</summary>
    public static void RestoreCurrentPartCheckBundle(string type)
    {
        if (pInitialized)
            RestoreCurrentPartCheckBundle(pInstanceInfo, type);
        else
            ZVDebug.LogError(NotStarted + "restore current avatar part!!");
    }

    public static void RestoreCurrentPartCheckBundle(InstanceInfo instance, string type)
    {
        if (!HasFigure(instance, "restore current avatar part!!") || instance.FindPart(type) is not { } part)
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

    public static void RemoveCurrentPart(string type) => RemoveCurrentPart(pInstanceInfo, type);

    public static void RemoveCurrentPart(InstanceInfo instance, string type) => RemoveCurrentPart(instance, type, 0);

    public static void RemoveCurrentPart(InstanceInfo instance, string type, int index)
    {
        if (instance.mAvatar != null && GetPartObject(instance.mAvatar.Transform, type, index) is { } part)
            Drop(part);
    }

    public static SceneObject? GetPartObject(Transform? root, string type, int index) =>
        root != null
        && GetPartInstance(root.Owner, GetParentBone(type, index), GetPartInstanceName(type, index)) is { } part
            ? part.Owner
            : null;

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

    /// <summary>Dresses another model with the own record, of all parts or some, without loading anything.</summary>
    public static InstanceInfo? ApplyCurrent(SceneObject avatar, string[]? filter = null, bool include = true)
    {
        if (!pInitialized || pInstanceInfo.mInstance is not { } own)
        {
            ZVDebug.LogError(
                pInitialized
                    ? "ERROR: Avatar data instance is null, can not apply current avatar to object!!"
                    : NotStarted + "apply current avatar to object!!"
            );
            return null;
        }
        var instance = new InstanceInfo
        {
            mAvatar = avatar,
            mInstance = filter == null ? own : CreateFilteredData(own, filter, include),
            mBundlesReady = true,
            mMergeWithDefault = true,
        };
        instance.UpdateAvatar();
        return instance;
    }

    /// <summary>Whether the own look's archives stay when the scene changes.</summary>
    public static void SetDontDestroyOnBundles(bool flag)
    {
        if (!pIsReady || pInstanceInfo.mInstance is not { } own)
            return;
        var names = new List<string>();
        AddBundles(own, names);
        foreach (var archive in names.Select(name => DATA_LOCATION_PREFIX + name.Split('/')[0]).Distinct())
            if (!ResourceManager.SetDontDestroy(archive, flag))
                ZVDebug.LogError("ERROR: PART BUNDLE DESTROY FLAG NOT SET: " + archive);
    }

    public static void ApplyColorToObject(Transform? transform, Color color)
    {
        if (transform == null)
            return;
        foreach (var renderer in transform.Owner.GetAllBelow<Renderer>())
        foreach (var material in renderer.Materials)
            material.Set(pShaderSettings.SHADER_PROP_COLOR, color);
    }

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

    public partial class InstanceInfo
    {
        /// <summary>What each part type does to the figure.</summary>
        public void UpdateAvatarPart(AvatarDataPart part, string shader, Texture? skin)
        {
            if (
                mAvatar == null
                || part.PartType is not { } type
                || IsSame(type, VERSION_PART_TYPE)
                || part.Geometries is not { Length: > 0 } geometries
            )
                return;
            var names = pPartSettings;
            var isBare = geometries[0] == AvatarDataPart.Bare;
            bool Is(string other) => IsSame(type, other);

            if (Is(names.AVATAR_PART_LEGS))
            {
                var hadTail = _CurrentTail;
                _CurrentTail = false;
                if (hadTail)
                    RemoveCurrentPart(this, type);
                Wear(part, geometries[0], type, 0, skin);
                if (hadTail)
                    RestoreCurrentPart(this, names.AVATAR_PART_FEET);
            }
            else if (Is(names.AVATAR_PART_TOP) || Is(names.AVATAR_PART_HEAD) || Is(names.AVATAR_PART_HAIR))
                Wear(part, geometries[0], type, 0, skin);
            else if (Is(names.AVATAR_PART_FEET) || Is(names.AVATAR_PART_HAND))
                WearPair(part, geometries, skin);
            else if (Is(names.AVATAR_PART_WRISTBAND))
            {
                if (isBare)
                    EmptyWrists();
                else
                    WearPair(part, geometries, skin);
            }
            else if (Is(names.AVATAR_PART_SHOULDERPAD))
            {
                if (isBare)
                    TakeOff(type, 0, 1);
                else
                    WearPair(part, geometries, skin);
            }
            else if (
                Is(names.AVATAR_PART_HAT)
                || Is(names.AVATAR_PART_FACEMASK)
                || Is(names.AVATAR_PART_HAND_PROP_RIGHT)
                || Is(names.AVATAR_PART_BACK)
            )
            {
                if (isBare)
                    TakeOff(type, 0);
                else
                    Wear(part, geometries[0], type, 0, null);
            }
            else if (Is(names.AVATAR_PART_TAIL))
                WearTail(part, geometries[0], isBare);
            if (Is(names.AVATAR_PART_HAT))
                CoverHair();
        }

        /// <summary>Under most hats there is no room for buns and tufts: what hangs on the crown of the head vanishes.</summary>
        private void CoverHair()
        {
            if (mAvatar == null || mAvatar.FindBelow(CrownBone) is not { } crown)
                return;
            var hat = FindPart(pPartSettings.AVATAR_PART_HAT);
            var isCovered =
                hat?.Geometries is [var worn, ..]
                && AvatarDataPart.IsResourceValid(worn)
                && hat.Attributes?.Any(attribute => attribute.Key == HidesHair) == true;
            crown.Transform.LocalScale = isCovered ? new Vector3(.01f) : Vector3.One;
        }

        private void Wear(AvatarDataPart part, string? geometry, string name, int index, Texture? skin)
        {
            var cloned = part
                .Attributes?.LastOrDefault(attribute =>
                    attribute.Key?.Contains(ClonedPart, StringComparison.Ordinal) == true
                )
                ?.Value;
            Attach(
                mAvatar!,
                geometry,
                GetParentBone(part.PartType!, index),
                name,
                IsMeshSwap(part.PartType!),
                skin,
                cloned,
                mInstance?.GenderType ?? Gender.Unknown
            );
        }

        private void WearPair(AvatarDataPart part, string?[] geometries, Texture? skin)
        {
            var left = pGeneralSettings.PART_LEFT_INDEX;
            var right = pGeneralSettings.PART_RIGHT_INDEX;
            if (left < geometries.Length)
                Wear(part, geometries[left], GetPartInstanceName(part.PartType!, 0), 0, skin);
            if (right < geometries.Length)
                Wear(part, geometries[right], GetPartInstanceName(part.PartType!, 1), 1, skin);
        }

        private void TakeOff(string type, params ReadOnlySpan<int> indexes)
        {
            RemovePartData(this, type);
            foreach (var index in indexes)
                RemoveCurrentPart(this, type, index);
        }

        private void EmptyWrists()
        {
            for (var index = 0; index < 2; index++)
            {
                if (GetPartObject(mAvatar!.Transform, pPartSettings.AVATAR_PART_WRISTBAND, index) is not { } wrist)
                    continue;
                var surfaces = wrist.GetAllBelow<SkinnedRenderer>(inactive: true);
                foreach (var surface in surfaces)
                    surface.Mesh = null;
                if (surfaces.Count == 0)
                    Log.Error("mesh renderer in null!!!!!!!!!! for Wrist band");
            }
        }

        // A tail takes the place of the legs' object, feet and all.
        private void WearTail(AvatarDataPart part, string? geometry, bool isBare)
        {
            var names = pPartSettings;
            if (isBare)
            {
                if (!_CurrentTail)
                    return;
                RestoreCurrentPart(this, names.AVATAR_PART_LEGS);
                RemovePartData(this, part.PartType!);
                return;
            }
            _CurrentTail = true;
            var torso = DisconnectParent(names.AVATAR_PART_TOP, 0);
            RemoveCurrentPart(this, names.AVATAR_PART_FEET, 0);
            RemoveCurrentPart(this, names.AVATAR_PART_FEET, 1);
            Attach(
                mAvatar!,
                geometry,
                GetParentBone(part.PartType!),
                names.AVATAR_PART_LEGS,
                false,
                null,
                null,
                mInstance?.GenderType ?? Gender.Unknown
            );
            ConnectParent(torso, names.AVATAR_PART_TOP, 0);
        }
    }
}
