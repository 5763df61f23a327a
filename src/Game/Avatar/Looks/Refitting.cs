namespace DEZidaz;

/// <summary>Puts single parts of a figure on again, as its record has them, and takes them off.</summary>
internal static class Refitting
{
    /// <summary>What can't be done without a figure, as the log says it.</summary>
    public const string Wish = "restore current avatar part!!";

    /// <summary>Loaders stay here until they have answered.</summary>
    private static readonly List<AvatarData.RestoreRsAssetLoader> Loaders = [];

    static Refitting() => Stage.Resetting += Loaders.Clear;

    private static AvatarPartSettings Types => AvatarData.pPartSettings;

    public static void PutOn(AvatarData.InstanceInfo look, string type)
    {
        if (IsPossible(look))
            PutOn(look, type, look.pSkin);
    }

    /// <summary>What the record lacks is taken from the default look.</summary>
    public static void PutOn(AvatarData.InstanceInfo look, string type, Texture? skin)
    {
        if (look.mInstance == null)
            ZVDebug.LogError("ERROR: Avatar data instance is null, can not " + Wish);
        else if ((look.FindPart(type) ?? AvatarData.pDefault.Find(type)) is { } part)
            look.UpdateAvatarPart(part, AvatarData.pShaderSettings.SHADER_DIFFUSE, skin);
    }

    /// <summary>The same after its archives are loaded.</summary>
    public static void LoadAndPutOn(AvatarData.InstanceInfo look, string type)
    {
        if (!IsPossible(look) || look.FindPart(type) is not { } part)
            return;
        var names = new List<string>();
        part.AddBundles(names);
        if (names.Count == 0)
        {
            PutOn(look, type);
            return;
        }
        var loader = new AvatarData.RestoreRsAssetLoader { mInstanceInfo = look, mInType = type };
        Loaders.Add(loader);
        loader.Load([.. names], AvatarData.DATA_LOCATION, OnLoaded, true, false, null);
    }

    /// <summary>Puts everything on that was worn before things were tried on.</summary>
    public static void PutBack(AvatarData.InstanceInfo look)
    {
        if (look.mInstance is not { Part: not null } record)
            return;
        FittingRoom.PutBack(record);
        foreach (
            var type in (string[])
                [
                    Types.AVATAR_PART_LEGS,
                    Types.AVATAR_PART_FEET,
                    Types.AVATAR_PART_TOP,
                    Types.AVATAR_PART_HEAD,
                    Types.AVATAR_PART_HAIR,
                    Types.AVATAR_PART_HAT,
                    Types.AVATAR_PART_HAND_PROP_RIGHT,
                    Types.AVATAR_PART_WRISTBAND,
                    Types.AVATAR_PART_HAND,
                    Types.AVATAR_PART_SHOULDERPAD,
                    Types.AVATAR_PART_FACEMASK,
                    Types.AVATAR_PART_BACK,
                ]
        )
            PutOn(look, type);
    }

    /// <param name="side">0 is left, or the only one.</param>
    public static void TakeOff(AvatarData.InstanceInfo look, string type, int side = 0)
    {
        if (look.mAvatar != null && AvatarData.GetPartObject(look.mAvatar.Transform, type, side) is { } part)
            FigureParts.Drop(part);
    }

    /// <summary>Takes off what the record no longer has.</summary>
    public static void TakeOffMissing(AvatarData.InstanceInfo look)
    {
        foreach (
            var type in (string[])
                [
                    Types.AVATAR_PART_HAT,
                    Types.AVATAR_PART_SHOULDERPAD,
                    Types.AVATAR_PART_FACEMASK,
                    Types.AVATAR_PART_HAND_PROP_RIGHT,
                    Types.AVATAR_PART_BACK,
                ]
        )
        {
            if (look.mInstance?.Parts.Any(own => own.PartType == type) == true)
                continue;
            TakeOff(look, type);
            if (type == Types.AVATAR_PART_SHOULDERPAD)
                TakeOff(look, type, 1);
        }
    }

    /// <summary>There must be a record and a figure; without them it says so.</summary>
    public static bool IsPossible(AvatarData.InstanceInfo look)
    {
        if (look.mInstance != null && look.mAvatar != null)
            return true;
        var missing = look.mInstance == null ? "data" : "object";
        ZVDebug.LogError($"ERROR: Avatar {missing} instance is null, can not {Wish}");
        return false;
    }

    private static void OnLoaded(AssetLoader? loader, ResourceLoadEvent loadEvent, float progress, object? userData)
    {
        if (
            loadEvent is not (ResourceLoadEvent.COMPLETE or ResourceLoadEvent.ERROR)
            || loader is not AvatarData.RestoreRsAssetLoader { mInstanceInfo: { } look } part
        )
            return;
        Loaders.Remove(part);
        if (look.mAvatar == null)
            return;
        PutOn(look, part.mInType);
        if (CustomAvatarState.mCurrentInstance is { } edited)
            edited.mIsDirty = true;
        if (look == AvatarData.pInstanceInfo)
            AvatarData.SetDontDestroyOnBundles(true);
    }
}
