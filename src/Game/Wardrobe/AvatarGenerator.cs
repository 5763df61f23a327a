namespace DEZidaz;

/// <summary>Creates default looks for avatars, and loads the stores that sell their parts.</summary>
public class AvatarGenerator : Component
{
    public int[] _PartStoreIDs;

    private StoreData?[]? mStoreData;
    private int mNumStoresLoaded;
    private readonly Color[] mCustomColors = new Color[4];
    private bool mCustomColorsReady;

    /// <summary>True once every store has replied.</summary>
    public bool pIsReady { get; private set; }

    protected override void Start()
    {
        base.Start();
        mStoreData = new StoreData?[_PartStoreIDs.Length];
        foreach (var id in _PartStoreIDs)
            ItemStoreDataLoader.Load(id, OnStoreLoaded, -1);
    }

    public static void SetPartOffset(AvatarDataPart part, int index, Color c)
    {
        if (part.Offsets != null && index < part.Offsets.Length)
            part.Offsets[index] = AvatarData.ToOffset(c);
    }

    /// <summary>Sets the colors of the next avatar that asks for custom ones.</summary>
    public void SetCustomColors(Color skinColor, Color hairColor, Color eyeColor, Color warpaintColor)
    {
        var own = CustomAvatarState.pCustomAvatarSettings;
        mCustomColors[own.SKINCOLOR_INDEX] = skinColor;
        mCustomColors[own.HAIRCOLOR_INDEX] = hairColor;
        mCustomColors[own.EYECOLOR_INDEX] = eyeColor;
        mCustomColors[own.WARPAINTCOLOR_INDEX] = warpaintColor;
        mCustomColorsReady = true;
    }

    /// <summary>Dresses an avatar in the default look of its gender. Returns null before the component has started.</summary>
    public AvatarData.InstanceInfo? GenerateRandomAvatar(SceneObject obj, Gender genderType, bool useCustomColors)
    {
        if (mStoreData == null)
            return null;
        if (genderType == Gender.Unknown)
            genderType = Chance.Range(0, 2) == 0 ? Gender.Female : Gender.Male;
        var instance = new AvatarData.InstanceInfo
        {
            mAvatar = obj,
            mInstance = AvatarData.CreateDefault(genderType),
            mBundlesReady = true,
        };
        var look = new CustomAvatarState();
        look.FromAvatarData(instance.mInstance, true);
        look.ToAvatarData(instance);
        if (useCustomColors && mCustomColorsReady)
        {
            mCustomColorsReady = false;
            if (instance.FindPart(AvatarData.pPartSettings.AVATAR_PART_HEAD) is { } head)
                head.Offsets = Array.ConvertAll(mCustomColors, AvatarData.ToOffset);
        }
        instance.LoadBundlesAndUpdateAvatar();
        return instance;
    }

    /// <summary>True if the child or its family owns the item that this one requires.</summary>
    public bool PrereqCheck(ItemData item) => item.IsSubPart() || UIAvatarItemsMenu.IsUnlocked(item);

    private void OnStoreLoaded(StoreData? store)
    {
        if (this == null)
            return;
        mStoreData![mNumStoresLoaded++] = store;
        pIsReady = mNumStoresLoaded == _PartStoreIDs.Length;
    }
}
