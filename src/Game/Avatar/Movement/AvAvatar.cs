namespace DEZidaz.Avatar;

/// <summary>
/// The child's own avatar, which exists for the whole run: other code places, hides, moves and animates it through this class. Its state is
/// kept here, too; the <see cref="AvatarController"/> on the figure is informed of each change by a message.
/// </summary>
public static partial class AvAvatar
{
    public const uint LOG_MASK = 2;
    public const string pSpawnAtSetPosition = "Position";

    private const string TemplateName = "PfAvatar";

    /// <summary>Far below the world, where the avatar waits until a level places it.</summary>
    private static readonly Vector3 WaitingPlace = new(0, -5000, 0);

    public static Transform? pAvatarCamTransform;
    public static string UserEventMsg = "";
    public static int UserEventSeqID;

    /// <summary>Velocity of the avatar in the last tick.</summary>
    public static Vector3 mNetworkVelocity;

    private static SceneObject? mObject;
    private static Transform? mTransform;
    private static SceneObject? mCacheObject;
    private static SceneObject? mAvatarCam;
    private static SceneObject? mDelayObject;
    private static AvatarState mState;
    private static AvatarSubState mSubState;

    static AvAvatar() =>
        Stage.Resetting += () =>
        {
            mObject = null;
            mTransform = null;
            mCacheObject = null;
            mAvatarCam = null;
            mDelayObject = null;
            pAvatarCamTransform = null;
            pToolbar = null;
            mState = AvatarState.NONE;
            pPrevState = AvatarState.NONE;
            mSubState = AvatarSubState.NORMAL;
            pLevelState = AvatarLevelState.NORMAL;
            pInputEnabled = true;
            pStartLocation = null;
            pStartPosition = default;
            pStartRotation = Quaternion.Identity;
            UserEventMsg = "";
            UserEventSeqID = 0;
            mNetworkVelocity = default;
            FigurePlace.Forget();
            CameraPlace.Forget();
        };

    public static SceneObject? pObject
    {
        get => mObject;
        set
        {
            mObject = value;
            mTransform = value == null ? null : value.Transform;
        }
    }

    public static AvatarState pState
    {
        get => mState;
        set
        {
            pPrevState = mState;
            mState = value;
            Tell("OnSetState");
        }
    }

    public static AvatarSubState pSubState
    {
        get => mSubState;
        set
        {
            var previous = mSubState;
            mSubState = value;
            Tell("OnSetSubState", previous);
        }
    }

    public static AvatarState pPrevState { get; private set; }

    public static AvatarLevelState pLevelState { get; set; }

    public static SceneObject? pAvatarCam
    {
        get => mAvatarCam;
        set
        {
            mAvatarCam = value;
            pAvatarCamTransform = value == null ? null : value.Transform;
        }
    }

    public static SceneObject? pToolbar { get; set; }

    /// <summary>True while the child can steer the avatar.</summary>
    public static bool pInputEnabled { get; set; } = true;

    public static ClipPlayer? pAnimation => mObject == null ? null : mObject.GetBelow<ClipPlayer>();

    /// <summary>Where the avatar starts in the next level: the name of an object, or <see cref="pSpawnAtSetPosition"/>.</summary>
    public static string? pStartLocation { get; set; }

    public static Vector3 pStartPosition { get; set; }

    public static Quaternion pStartRotation { get; set; } = Quaternion.Identity;

    /// <summary>Called by levels: creates the avatar as soon as its look is known.</summary>
    public static void Init()
    {
        if (mObject == null)
            SpawnAvatar();
    }

    public static string GetAvatarTemplateName() => TemplateName;

    public static bool IsPlayerOnRide() => false;

    public static bool IsCurrentPlayer(SceneObject? inObject) => inObject == mObject;

    public static bool IsFlying() => mSubState is AvatarSubState.FLYING or AvatarSubState.GLIDING;

    /// <summary>Creates the avatar, if its look is known. It waits far below the world.</summary>
    public static void SpawnAvatar()
    {
        if (AvatarData.pInstance != null)
            Spawn();
    }

    /// <summary>Creates the avatar with a given look, or with the default one.</summary>
    public static void CreateDefault(AvatarData? inData)
    {
        AvatarData.pInstanceInfo.mInstance = inData ?? AvatarData.CreateDefault(Gender.Unknown);
        AvatarData.pInitialized = true;
        if (mObject == null)
            Spawn();
        AvatarData.pInstanceInfo.mAvatar = mObject;
        AvatarData.pInstanceInfo.LoadBundlesAndUpdateAvatar();
    }

    public static void Destroy()
    {
        StageObject.Destroy(mObject);
        pObject = null;
    }

    /// <summary>Remembers the avatar while another figure takes its place, as in a preview.</summary>
    public static void CacheAvatar() => mCacheObject = mObject;

    public static void RestoreAvatar()
    {
        if (mCacheObject != null)
            pObject = mCacheObject;
    }

    /// <summary>Shows or hides the avatar, its camera and all inputs.</summary>
    public static void SetActive(bool inActive)
    {
        SetOnlyAvatarActive(inActive);
        SetUIActive(inActive);
        if (mAvatarCam != null)
            mAvatarCam.Active = inActive;
    }

    public static void SetOnlyAvatarActive(bool inActive)
    {
        if (mObject == null)
            return;
        if (mObject.Get<Walker>() is { } walker)
            walker.DetectsCollisions = inActive;
        if (!inActive)
            Tell("OnActive", false);
        mObject.Active = inActive;
        if (!inActive)
            return;
        SetDisplayNameVisible(AvatarData.pDisplayYourName);
        Tell("OnActive", true);
    }

    public static void SetUIActive(bool inActive)
    {
        if (pToolbar != null)
        {
            if (inActive)
                StageObject.Destroy(mDelayObject);
            pToolbar.Active = inActive;
        }
        EnableAllInputs(inActive);
    }

    public static bool GetUIActive() => pToolbar != null && pToolbar.Active;

    public static void EnableAllInputs(bool inActive)
    {
        // Joystick and buttons on the screen steer an avatar that is seen from behind; elsewhere they would cover the game.
        ZVInput.pInstance.ShowInputs(inActive && mAvatarCam != null);
        if (IsFlying())
            Tell("DisableFlightControls", !inActive);
        ObjectClickable.pGlobalActive = inActive;
        if (!inActive)
            Tell("ResetVelocity");
    }

    public static void SetDisplayNameVisible(bool inVisible)
    {
        if (mObject != null)
            AvatarData.SetDisplayNameVisible(mObject, inVisible, AvatarData.pDisplayYourName);
    }

    public static void UseProp(string inName) => Tell("UseProp", inName);

    public static void UseProp(PropStates inProp) => Tell("UseProp", inProp);

    public static void StopUseProp() => Tell("StopUseProp");

    public static void AddUserEvent(string inEvent)
    {
        UserEventSeqID++;
        UserEventMsg += inEvent + ":";
    }

    public static bool HasUserEventMsg() => !string.IsNullOrEmpty(UserEventMsg);

    public static string GetUserEventMsg(bool inClear)
    {
        var message = $"{UserEventSeqID}:{UserEventMsg}::";
        if (!inClear)
            return message;
        UserEventSeqID++;
        UserEventMsg = "";
        return message;
    }

    private static void Spawn()
    {
        if (ResourceManager.LoadAssetFromResources<Template>(TemplateName) is not { } template)
            return;
        // If a scene with a preview ended early, the avatar that was cached for it is still there: nothing else would bring it back.
        StageObject.Destroy(mCacheObject);
        // Created before it becomes the player's avatar, since its first methods must not take it for that yet.
        var figure = template.Root.Copy(WaitingPlace, Quaternion.Identity);
        figure.Name = TemplateName;
        figure.Keep();
        pObject = figure;
    }

    private static void Tell(string inMessage)
    {
        if (mObject != null)
            mObject.Send(inMessage);
    }

    private static void Tell(string inMessage, object inArgument)
    {
        if (mObject != null)
            mObject.Send(inMessage, inArgument);
    }
}
