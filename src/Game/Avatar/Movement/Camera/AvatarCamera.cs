namespace DEZidaz.Avatar;

/// <summary>
/// Third-person camera for the child's avatar: stays behind it and in front of walls, and can be turned and zoomed by the child. It has
/// several layers (ways of looking at the avatar), one of which is active.
/// </summary>
[Needs(typeof(Camera))]
public partial class AvatarCamera : ZVBehaviour
{
    /// <summary>Distance in meters by which the camera falls back while wings flap.</summary>
    public static float _AccelRadius = 3;

    private const float mMinCameraDistance = 2;
    private const float mMaxCameraDistance = 12;

    /// <summary>Fraction of the remaining way that the camera covers per tick and unit of speed.</summary>
    private const float cFixedRate = .05f;
    private const float mLerpMod = 6;
    private const float YawRange = 180;
    private const float TurnPerPixel = .2f;

    /// <summary>Pixels by which a finger may slip in a tap.</summary>
    private const float Smear = 30;
    private const float LowestPitch = -45;
    private const float HighestPitch = 85;
    private const float RestingPitch = 30;
    private const float PitchRest = 5;
    private const float ReturnRate = 3;

    /// <summary>Must be above 0, or the camera doesn't move.</summary>
    public float _Speed;
    public bool _IgnoreCollision;
    public bool _FreeRotate = true;
    public float _CollisionRadius = .25f;
    public float _DefaultPitch = 25;
    public float _DefaultDistance = 4;
    public float _OptimizationFarClipScaleFactor = 1;

    private readonly CamInterpData[] mCamData = new CamInterpData[(int)CameraLayer.LAYER_COUNT];
    private CameraLayer mCurLayer;
    private bool mIsReady;
    private bool mUpdateAvatarCamParam = true;
    private bool mForceFreeRotate;
    private bool mFreeRotate;
    private bool mNoLerp;
    private Vector3 mOffset;
    private Vector3 mDampLookAt;
    private Vector2 mMousePrev;
    private Vector2 mPullFrom;
    private double mLastTimeCameraWasRotatedByPlayer;

    static AvatarCamera() => Stage.Resetting += () => _AccelRadius = 3;

    /// <summary>Layers of the camera, each with its own way of looking at the avatar.</summary>
    public enum CameraLayer
    {
        LAYER_AVATAR,
        LAYER_FLYING,
        LAYER_ENGAGEMENT,
        LAYER_FISHING,
        LAYER_COUNT,
    }

    /// <summary>How the position of the camera is determined.</summary>
    public enum CameraMode
    {
        /// <summary>Relative to the target.</summary>
        MODE_RELATIVE,

        /// <summary>At a fixed position.</summary>
        MODE_ABSOLUTE,
        MODE_SHAKE,
    }

    /// <summary>True while a finger drags across the world, which turns the view instead of sending the avatar anywhere.</summary>
    public bool pIsPulled { get; private set; }

    private ref CamInterpData Current => ref mCamData[(int)mCurLayer];

    protected override void Start()
    {
        base.Start();
        for (var i = 0; i < mCamData.Length; i++)
        {
            mCamData[i] = new CamInterpData
            {
                speed = _Speed,
                offset = new Vector3(0, _DefaultPitch, -_DefaultDistance),
                postLerp = true,
                lookQuat = Quaternion.Identity,
            };
            mCamData[i].Reset();
        }
        mIsReady = true;
        if ((AvAvatar.pObject.OrNull() ?? Stage.Find(AvAvatar.GetAvatarTemplateName())) is { } player)
        {
            SetLookAt(player.Transform, null, 0);
            AvAvatar.pAvatarCam = Owner;
        }
        ResetCamera();
        if (GameDataConfig.pInstance != null)
            camera!.Far *= _OptimizationFarClipScaleFactor;
        FollowFingers();
        TouchManager.Init();
    }

    protected override void LateUpdate()
    {
        if (!mIsReady)
            return;
        if (Current.mode == CameraMode.MODE_SHAKE)
        {
            ShakeOn();
            return;
        }
        if (Current.lookAt == null)
            return;
        UpdateFingers();
        for (var i = 0; i < mCamData.Length; i++)
            mCamData[i].Update();
        mOffset = Current.mCurWorldPos;
        TurnByPlayer();
        RestorePitch();
        if (Current.mode != CameraMode.MODE_ABSOLUTE && Current.offset.Z < 0)
            Zoom();
        KeepBeforeObstacles(Current.GetLookAt());
        Place(Current.GetLookAt());
    }

    /// <summary>Makes the camera follow an object, or none if null. If a bone is given, the pitch of the camera follows that.</summary>
    public void SetLookAt(Transform? inLookAt, Transform? inPitchBone, float inRelativePitch)
    {
        if (inLookAt == null)
        {
            for (var i = 0; i < mCamData.Length; i++)
                mCamData[i].lookAt = null;
            return;
        }
        var height = inLookAt.Get<Walker>() is { } walker ? walker.Height * 1.4f : 0;
        for (var i = 0; i < mCamData.Length; i++)
        {
            ref var layer = ref mCamData[i];
            var isCurrent = i == (int)mCurLayer;
            if (!isCurrent && layer.lookAt != null)
                continue;
            layer.lookAt = inLookAt;
            layer.lookQuat = inLookAt.Rotation;
            layer.lookAtHeight = height;
            if (isCurrent)
            {
                layer.pitchBone = inPitchBone;
                layer.relativePitch = inRelativePitch;
                layer.lookAtController = inLookAt.Get<AvatarController>();
            }
            layer.Reset();
        }
    }

    /// <summary>Places the camera at its position in the next frame, without interpolation.</summary>
    public void ResetCamera()
    {
        Current.Reset();
        mNoLerp = true;
    }

    public void SetYaw(float inYaw) => Current.SetYaw(inYaw);

    /// <summary>Turns a walker to where the camera looks. The camera stays where it is, which is now behind the walker.</summary>
    public void TurnToView(Transform inWalker)
    {
        if (Current.mode != CameraMode.MODE_RELATIVE)
            return;
        inWalker.Rotate(new Vector3(0, Current.offset.X, 0));
        SetYaw(0);
        ResetLookAt();
    }

    /// <summary>Moves the camera back behind the avatar smoothly, unless the child is looking round.</summary>
    public void ComeBehind()
    {
        if (!ZVInput.GetMouseButton(1))
            SetYaw(Maths.Lerp(Current.offset.X, 0, Clock.Delta * ReturnRate));
    }

    public void SetPitch(float inPitch) => Current.SetPitch(inPitch);

    public void SetDistance(float inDistance) => Current.SetDistance(inDistance);

    public Vector3 GetOffset() => Current.offset;

    public Vector3 GetWorldPosition() => Current.mCurWorldPos;

    public CamInterpData GetCurrentLayer() => Current;

    public void SetPosition(Vector3 inOffset, float inFocusHeight, float inNewT, float inLookAtHeight) =>
        SetPosition(ref Current, inOffset, inFocusHeight, inLookAtHeight);

    public void SetPosition(CameraLayer inLayer, Vector3 inOffset, float inFocusHeight, float inNewT) =>
        SetPosition(ref mCamData[(int)inLayer], inOffset, inFocusHeight, 0);

    public void SetLayer(CameraLayer inLayer, float inNewT) => mCurLayer = inLayer;

    public void CopyLayer(CameraLayer inLayer) => Current = mCamData[(int)inLayer];

    public void SetSpeed(float inSpeed) => Current.speed = inSpeed;

    public void ResetSpeed() => Current.speed = _Speed;

    public void SetMode(CameraMode inMode) => Current.mode = inMode;

    public void ResetLookAt() => Current.ResetLookAt();

    public void ForceFreeRotate(bool inForce) => mForceFreeRotate = inForce;

    /// <summary>True if the child may turn the camera now.</summary>
    public bool AllowFreeRotate()
    {
        if (mForceFreeRotate)
            return true;
        if (AvAvatar.pSubState == AvatarSubState.WALLCLIMB || !_FreeRotate)
            return false;
        if (
            (Platform.IsMobile() || Platform.IsWSA())
            && ZVInput.GetJoystick(JoystickPosition.BOTTOM_LEFT) is { pIsPressed: true }
        )
            return false;
        return mFreeRotate || AvAvatar.pState is AvatarState.IDLE or AvatarState.MOVING;
    }

    /// <summary>Selects the layer for a medium; flights are seen from further above.</summary>
    public void SetAvatarCamParams(AvatarCamParams inParams, AvatarSubState inSubState)
    {
        if (!mUpdateAvatarCamParam)
            return;
        mCurLayer = inSubState == AvatarSubState.FLYING ? CameraLayer.LAYER_FLYING : CameraLayer.LAYER_AVATAR;
        if (mCurLayer != CameraLayer.LAYER_FLYING)
            return;
        CopyLayer(CameraLayer.LAYER_AVATAR);
        Current.lookAtHeight += 1;
        Current.postLerp = false;
    }

    public bool IsFPSGood() =>
        GameDataConfig.pInstance?.OptimizationData is { } limits && GrFPS.pFrameRate > limits.GoodFPS;

    private static void SetPosition(ref CamInterpData layer, Vector3 offset, float focusHeight, float lookAtHeight)
    {
        layer.offset = offset;
        layer.focusHeight = focusHeight;
        layer.lookAtHeight = lookAtHeight;
        layer.Reset();
    }

    private void TurnByPlayer()
    {
        var way = new Vector2(ZVInput.GetAxis("CameraRotationX"), ZVInput.GetAxis("CameraRotationY"));
        var isHeld =
            AvAvatar.pState == AvatarState.PAUSED
            || AvAvatar.pState == AvatarState.NONE && !mForceFreeRotate
            || Current.mode == CameraMode.MODE_ABSOLUTE;
        FollowPull();
        if (isHeld || way == default && !ZVInput.GetMouseButton(1) && !pIsPulled)
        {
            mFreeRotate = false;
            return;
        }
        var pointer = Inputs.PointerPosition;
        if (!mFreeRotate)
        {
            mFreeRotate = true;
            mMousePrev = pointer;
        }
        if (way == default)
            way = pointer - mMousePrev;
        mMousePrev = pointer;
        Current.offset.X = Maths.Repeat(Current.offset.X + way.X * TurnPerPixel + YawRange, 2 * YawRange) - YawRange;
        if (AvAvatar.pLevelState is AvatarLevelState.NORMAL or AvatarLevelState.WORLDEVENT)
            Current.offset.Y = Math.Clamp(Current.offset.Y - way.Y * TurnPerPixel, LowestPitch, HighestPitch);
        mLastTimeCameraWasRotatedByPlayer = Clock.Real;
    }

    private void FollowPull()
    {
        if (Inputs.Touches is not [var touch])
        {
            pIsPulled = false;
            return;
        }
        if (touch.Phase == TouchPhase.Began)
        {
            mPullFrom = touch.Position;
            pIsPulled = false;
        }
        else
            pIsPulled |=
                Vector2.Distance(touch.Position, mPullFrom) > Smear
                && AllowFreeRotate()
                && TouchManager.pInstance?.TouchStartedOnUI(touch.Number) != true;
    }

    /// <summary>Returns the pitch to a steeper angle while the frame rate is low, since less of the world is visible from above.</summary>
    private void RestorePitch()
    {
        if (
            GameDataConfig.pInstance == null
            || IsFPSGood()
            || mCurLayer == CameraLayer.LAYER_FISHING
            || Current.mode == CameraMode.MODE_ABSOLUTE
        )
        {
            mLastTimeCameraWasRotatedByPlayer = Clock.Real;
            return;
        }
        var share = Math.Clamp((float)(Clock.Real - mLastTimeCameraWasRotatedByPlayer - PitchRest) / PitchRest, 0, 1);
        Current.offset.Y = Maths.MoveTowards(Current.offset.Y, RestingPitch, share * PitchRest);
    }

    private void Place(Vector3 look)
    {
        var share = mNoLerp || !Current.postLerp ? 1 : Math.Clamp(_Speed * cFixedRate * mLerpMod, 0, 1);
        mDampLookAt = Vector3.Lerp(mDampLookAt, look, share);
        transform.Position = Vector3.Lerp(transform.Position, mOffset + mCollisionOffset, share);
        transform.LookAt(mDampLookAt);
        mNoLerp = false;
    }
}
