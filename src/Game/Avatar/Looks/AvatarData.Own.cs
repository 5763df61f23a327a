namespace DEZidaz;

/// <summary>The child's own look; <see cref="OwnLook"/> fetches and sends it.</summary>
public partial class AvatarData
{
    static AvatarData() =>
        Stage.Resetting += () =>
        {
            Reset();
            pDefault = null!;
            pControlMode = 0;
            pDisplayYourName = false;
            pDisplayOtherName = false;
            pInstanceInfo = new InstanceInfo();
            mBundleLoaderList.Clear();
        };

    /// <summary>The figure of the child; always there, dressed once the look is ready.</summary>
    public static InstanceInfo pInstanceInfo { get; private set; } = new();

    /// <summary>Whether the own look was started.</summary>
    public static bool pInitialized { get; set; }

    /// <summary>The own record; asking for it starts its load.</summary>
    public static AvatarData? pInstance
    {
        get
        {
            if (!pIsReady)
                Init();
            return pInstanceInfo.mInstance;
        }
    }

    public static bool pIsReady => pInstanceInfo.pIsReady;
    public static bool pIsSaving => pInstanceInfo.pIsSaving;

    /// <summary>Something of the look has not reached the server yet.</summary>
    public static bool pIsUnsaved => OwnLook.IsUnsent || pIsSaving;
    public static bool pInitializedFromPreviousSave => pInstanceInfo.mInitializedFromPreviousSave;
    public static int pControlMode { get; set; }
    public static bool pDisplayYourName { get; set; }
    public static bool pDisplayOtherName { get; set; }
    public static AvatarPartSettings pPartSettings => AvatarSettings.pInstance._AvatarPartSettings;
    public static TextureSettings pTextureSettings => AvatarSettings.pInstance._TextureSettings;
    public static BoneSettings pBoneSettings => AvatarSettings.pInstance._BoneSettings;
    public static ShaderSettings pShaderSettings => AvatarSettings.pInstance._ShaderSettings;
    public static GeneralSettings pGeneralSettings => AvatarSettings.pInstance._GeneralSettings;

    /// <summary>Asks the server for the own look, once.</summary>
    public static void Init()
    {
        if (pInitialized)
            return;
        pInitialized = true;
        ReadStoredSettings();
        OwnLook.Fetch();
    }

    /// <summary>Starts with the look that came with the profile.</summary>
    public static void Init(AvatarData inData, string inCountryURL, string inMoodURL)
    {
        Reset();
        pInitialized = true;
        ReadStoredSettings();
        OwnLook.Take(inData);
    }

    /// <summary>Sends the own look: at once if it is ready, else as soon as it is.</summary>
    public static void Save() => OwnLook.Save();

    /// <summary>Forgets the look of whoever played, so that the next child begins with its own.</summary>
    public static void Reset()
    {
        pInstanceInfo.Release();
        pInstanceInfo.mInstance = null;
        pInstanceInfo.mBundleLoader = null;
        pInstanceInfo.mCustomAvatarState = null;
        pInstanceInfo.mBundlesReady = false;
        pInstanceInfo.mLoading = false;
        pInstanceInfo.mInitializedFromPreviousSave = false;
        pInstanceInfo.mSaveCount = 0;
        pInitialized = false;
        OwnLook.Forget();
    }

    /// <summary>Leaves the own record without any part.</summary>
    public static void Clear() => pInstanceInfo.mInstance = new AvatarData(VERSION, Vector3.One);

    public static Gender GetGender() => pInstanceInfo.mInstance?.GenderType ?? Gender.Female;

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

    /// <summary>One of the own head's colours; white without a head.</summary>
    public static Color GetColor(int index) =>
        pInstanceInfo.FindPart(pPartSettings.AVATAR_PART_HEAD)?.Offsets is { } colors
        && index >= 0
        && index < colors.Length
            ? CustomAvatarState.ColorFromOffset(colors[index])
            : Color.White;

    /// <summary>
    /// Another figure that looks like the child; it goes nowhere, and is dressed by its
    /// <see cref="InstanceInfo.LoadBundlesAndUpdateAvatar"/>. Null before the own look is there.
    /// </summary>
    public static InstanceInfo? MakeTwin(SceneObject parent, float scale)
    {
        var template = Library.Load<Template>("PfAvatar");
        if (pInstanceInfo.mInstance is not { } own || template == null)
            return null;
        var figure = template.Copy(parent);
        figure.Transform.LocalScale = new Vector3(scale);
        if (figure.Get<AvatarController>() is { } controller)
            controller.Enabled = false;
        return new InstanceInfo
        {
            mAvatar = figure,
            mInstance = own.Clone(),
            mBundlesReady = true,
        };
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

    private static void ReadStoredSettings()
    {
        pControlMode = StoredSettings.GetInt("AvatarControlMode");
        if (OwnLook.Child.Length == 0)
            return;
        pDisplayYourName = StoredSettings.GetInt("DYN" + OwnLook.Child) == 1;
        pDisplayOtherName = StoredSettings.GetInt("DON" + OwnLook.Child, 1) == 1;
    }
}
