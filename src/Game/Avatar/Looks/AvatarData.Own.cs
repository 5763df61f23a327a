namespace DEZidaz;

using System.Collections;

/// <summary>The child's own look: it is started once, sent whenever it has changed, and sent again until the server has it.</summary>
public partial class AvatarData
{
    private const string CacheKey = "_AvatarData";
    private const float RetryAfter = 3;

    // The default look stands in for one that could not be fetched: it must not replace it.
    private static bool mIsProvisional;
    private static bool mWantsSave;
    private static int mChange;

    static AvatarData() =>
        Stage.Resetting += () =>
        {
            Reset();
            mDefault = null;
            mControlMode = 0;
            mDisplayYourName = false;
            mDisplayOtherName = false;
            pInstanceInfo = new InstanceInfo();
            mGetAvatarCache.Clear();
            mBundleLoaderList.Clear();
        };

    private static int mControlMode;
    private static bool mDisplayYourName;
    private static bool mDisplayOtherName;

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

    /// <summary>Another figure that looks like the child; it goes nowhere, and is dressed by its <see cref="InstanceInfo.LoadBundlesAndUpdateAvatar"/>. Null before the own look is there.</summary>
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

    public static bool pIsReady => pInstanceInfo.pIsReady;

    public static bool pIsSaving => pInstanceInfo.pIsSaving;

    /// <summary>Something of the look has not reached the server yet.</summary>
    public static bool pIsUnsaved => mWantsSave || pIsSaving;

    public static bool pInitializedFromPreviousSave => pInstanceInfo.mInitializedFromPreviousSave;

    public static int pControlMode
    {
        get => mControlMode;
        set => mControlMode = value;
    }

    public static bool pDisplayYourName
    {
        get => mDisplayYourName;
        set => mDisplayYourName = value;
    }

    public static bool pDisplayOtherName
    {
        get => mDisplayOtherName;
        set => mDisplayOtherName = value;
    }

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
        pInstanceInfo.mLoading = true;
        pInstanceInfo.mBundlesReady = false;
        AvatarService.GetAvatarData(pInstanceInfo.ServiceEventHandler, null);
    }

    /// <summary>Starts with the look that came with the profile.</summary>
    public static void Init(AvatarData inData, string inCountryURL, string inMoodURL)
    {
        Reset();
        pInitialized = true;
        ReadStoredSettings();
        pInstanceInfo.mLoading = true;
        pInstanceInfo.ServiceEventHandler(AvatarService.GET_AVATAR, ServiceEvent.COMPLETE, 1, inData, null);
    }

    /// <summary>Sends the own look: at once if it is ready, else as soon as it is.</summary>
    public static void Save()
    {
        mWantsSave = true;
        SendWaitingSave();
    }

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
        mIsProvisional = false;
        mWantsSave = false;
        mChange++;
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

    private static string OwnID => UserInfo.pInstance?.UserID ?? "";

    private static void ReadStoredSettings()
    {
        mControlMode = StoredSettings.GetInt("AvatarControlMode");
        if (OwnID.Length == 0)
            return;
        mDisplayYourName = StoredSettings.GetInt("DYN" + OwnID) == 1;
        mDisplayOtherName = StoredSettings.GetInt("DON" + OwnID, 1) == 1;
    }

    private static void SendWaitingSave()
    {
        if (!mWantsSave || mIsProvisional || !pIsReady || pInstanceInfo.mInstance is not { } own)
            return;
        mWantsSave = false;
        pInstanceInfo.mInitializedFromPreviousSave = true;
        pInstanceInfo.mSaveCount++;
        UnsentLook.Keep(OwnID, own);
        AvatarService.SetAvatar(own, pInstanceInfo.ServiceEventHandler, new SentLook(OwnID, ++mChange));
    }

    private static void OnSaved(SentLook sent, bool isStored, bool isRefused)
    {
        // Newer saves speak for themselves.
        if (sent.Change != mChange)
            return;
        if (isStored || isRefused)
            UnsentLook.Forget(sent.Child);
        else
            RoutineRunner.RunRoutine(TryAgain(Save));
    }

    // Ends when another child, or a newer save, has come meanwhile.
    private static IEnumerator TryAgain(Action action)
    {
        var change = mChange;
        yield return Wait.Seconds(RetryAfter);
        if (change == mChange)
            action();
    }

    private static void FetchAgain()
    {
        var change = mChange;
        if (mIsProvisional)
            AvatarService.GetAvatarData(
                Reply<AvatarData>.Then((found, hasFailed) => OnFetchedAgain(change, found, hasFailed)),
                null
            );
    }

    private static void OnFetchedAgain(int change, AvatarData? found, bool hasFailed)
    {
        if (!mIsProvisional || change != mChange)
            return;
        if (hasFailed)
        {
            RoutineRunner.RunRoutine(TryAgain(FetchAgain));
            return;
        }
        mIsProvisional = false;
        if (found is not { Part: not null })
        {
            SendWaitingSave();
            return;
        }
        mWantsSave = false;
        pInstanceInfo.mLoading = true;
        pInstanceInfo.mBundlesReady = false;
        pInstanceInfo.ServiceEventHandler(AvatarService.GET_AVATAR, ServiceEvent.COMPLETE, 1, found, null);
    }

    /// <summary>Whose look a call has sent, and which of its changes.</summary>
    private sealed record SentLook(string Child, int Change);

    public partial class InstanceInfo
    {
        /// <summary>Hears the answers to this figure's calls.</summary>
        public void ServiceEventHandler(
            string inType,
            ServiceEvent inEvent,
            float inProgress,
            object? inObject,
            object? inUserData
        )
        {
            if (inEvent is not (ServiceEvent.COMPLETE or ServiceEvent.ERROR))
                return;
            if (inType == AvatarService.SET_AVATAR)
            {
                mSaveCount = Math.Max(mSaveCount - 1, 0);
                if (inUserData is SentLook sent)
                    OnSaved(
                        sent,
                        inObject is SetAvatarResult { Success: true },
                        inObject is SetAvatarResult { Success: false }
                    );
                return;
            }
            if (inType is not (AvatarService.GET_AVATAR or AvatarService.GET_AVATAR_BY_USER_ID))
                return;
            var isOwn = inType == AvatarService.GET_AVATAR;
            if (inEvent == ServiceEvent.ERROR)
            {
                ZVDebug.LogError("WEB SERVICE CALL GetAvatarData FAILED!!!");
                mInstance = CreateDefault(Gender.Unknown);
                if (isOwn && this == pInstanceInfo)
                {
                    mIsProvisional = true;
                    RoutineRunner.RunRoutine(TryAgain(FetchAgain));
                }
            }
            else
            {
                var unsent = isOwn ? UnsentLook.Find(OwnID) : null;
                mWantsSave |= unsent != null;
                var found = unsent ?? inObject as AvatarData;
                mInitializedFromPreviousSave = found is { Part.Length: > 0 };
                mInstance = OrFirst(found, isOwn ? OwnID : "");
                if (isOwn && OwnID.Length > 0)
                    DataCache.Set(OwnID + CacheKey, mInstance);
            }
            OnLoadBundlesAndUpdateAvatar();
        }
    }
}
