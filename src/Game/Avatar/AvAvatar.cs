namespace DEZidaz;

/// <summary>The child's figure in the world: it stands where it was put.</summary>
public static class AvAvatar
{
    public const string pSpawnAtSetPosition = "Position";

    private static AvatarState mState = AvatarState.IDLE;
    private static AvatarSubState mSubState;

    static AvAvatar() => Stage.Resetting += () =>
    {
        (pObject, pToolbar, pStartLocation, pStartPosition, pStartRotation) = (null, null, null, default, Quaternion.Identity);
        (mState, pPrevState, mSubState) = (AvatarState.IDLE, AvatarState.IDLE, AvatarSubState.NORMAL);
    };

    public static SceneObject? pObject { get; set; }
    public static SceneObject? pToolbar { get; set; }

    /// <summary>An object's name, or <see cref="pSpawnAtSetPosition"/>.</summary>
    public static string? pStartLocation { get; set; }
    public static Vector3 pStartPosition { get; set; }
    public static Quaternion pStartRotation { get; set; } = Quaternion.Identity;
    public static AvatarState pPrevState { get; private set; } = AvatarState.IDLE;

    public static AvatarState pState
    {
        get => mState;
        set
        {
            (pPrevState, mState) = (mState, value);
            if (pObject != null) pObject.Send("OnSetState", value);
        }
    }

    public static AvatarSubState pSubState
    {
        get => mSubState;
        set
        {
            var previous = mSubState;
            mSubState = value;
            if (pObject != null) pObject.Send("OnSetSubState", previous);
        }
    }

    public static Vector3 position
    {
        get => pObject == null ? default : pObject.Transform.Position;
        set
        {
            if (pObject != null) pObject.Transform.Position = value;
        }
    }

    public static void Init() { }

    public static void Destroy()
    {
        if (pObject != null) StageObject.Destroy(pObject);
        pObject = null;
    }

    public static void SetPosition(Vector3 inPosition)
    {
        if (pObject == null) return;
        position = inPosition;
        pObject.Send("OnSetPosition", inPosition);
    }

    private static SceneObject? mCacheObject;

    public static void CacheAvatar() => mCacheObject = pObject;

    public static void SetDisplayNameVisible(bool inVisible) { }

    public static void SetActive(bool inActive)
    {
        if (pObject != null) pObject.Active = inActive;
        SetUIActive(inActive);
    }

    public static void SetUIActive(bool inActive)
    {
        if (pToolbar != null) pToolbar.Active = inActive;
    }
}
