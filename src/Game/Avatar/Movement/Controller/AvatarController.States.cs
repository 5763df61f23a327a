namespace DEZidaz.Avatar;

/// <summary>What follows from a new state, a new medium, a new place, and from getting on and off a pet.</summary>
public partial class AvatarController
{
    private const int LaunchCameraSpeed = 100;

    /// <summary>Metres from a rider, and from somebody on foot, in which things that fly hit it.</summary>
    private const float RiderSize = 1.5f;
    private const float WalkerSize = 1;

    public Vector3 _CSMColliderMountedPosition;
    public Vector3 _CSMColliderUnmountedPosition;
    public float _CSMColliderMountedHeight = 1;
    public float _CSMColliderUnmountedHeight = 1.6f;
    public float _CSMColliderRadius = .3f;

    private SphereCollider? mProjCollider;
    private CapsuleCollider? mCSMCollider;

    /// <summary>Called for each new <see cref="AvAvatar.pState"/>, too.</summary>
    public void OnSetState()
    {
        if (pIsPlayer)
        {
            mState = AvAvatar.pState;
            mPrevState = AvAvatar.pPrevState;
            OnAvatarStateChange?.Invoke();
        }
        if (mState != mPrevState)
            Leave(mPrevState);
        switch (mState)
        {
            case AvatarState.NONE or AvatarState.IDLE or AvatarState.PAUSED:
                if (!pPlayerMounted)
                    Straighten();
                ResetFidgetTime();
                break;
            case AvatarState.SPRINGBOARD or AvatarState.CANNON:
                TellCamera("SetSpeed", LaunchCameraSpeed);
                break;
            case AvatarState.SPIN:
                mVelocity.Y = 0;
                break;
        }
    }

    /// <summary>Called for each new <see cref="AvAvatar.pSubState"/>, too.</summary>
    public void OnSetSubState(AvatarSubState inPrevious)
    {
        if (pIsPlayer)
            mSubState = AvAvatar.pSubState;
        if (GetStateDataFromSubState(mSubState) is not { } data)
        {
            if (pIsPlayer)
                Log.Error("Missing avatar substate " + mSubState);
            return;
        }
        pCurrentStateData = data;
        if (mSubState == inPrevious)
            return;
        if (pIsPlayer && pCamera is { } camera)
            camera.SetAvatarCamParams(data._AvatarCameraParams, mSubState);
        if (data._Gravity == 0)
            mVelocity.Y = 0;
        if (inPrevious == AvatarSubState.SWIMMING)
            ApplySwimAnim(SwimAnimState.NONE);
        else if (inPrevious is AvatarSubState.FLYING or AvatarSubState.GLIDING)
            FlyingCleanup();
        if (Owner.GetBelow<Animator>() is { } animator)
        {
            if (inPrevious == AvatarSubState.DIVESUIT)
                animator.Set("bUnderwaterWalk", false);
            else if (inPrevious == AvatarSubState.GLIDING)
                animator.Set("fVertical", 0f);
        }
        if (mSubState != AvatarSubState.NORMAL && pHands.IsCarrying)
            RemoveCarriedObject(false);
    }

    /// <summary>Hears <see cref="AvAvatar.SetOnlyAvatarActive"/>.</summary>
    public void OnActive(bool inActive)
    {
        if (!pIsPlayer)
            ZVDebug.LogError("OnActive should only be used on the current player!");
        pCurrentAnim = "none";
        Straighten();
        if (inActive)
        {
            Enabled = true;
            ResetFidgetTime();
            mVelocity = default;
            AvAvatar.pInputEnabled = true;
            return;
        }
        mImmuneTimer = -1;
        ClearSpline();
        mFeet.LeaveCarrier();
        foreach (var attachment in FindLabels())
            Destroy(attachment);
    }

    /// <summary>Hears <see cref="AvAvatar.SetPosition(Vector3)"/>.</summary>
    public void OnSetPosition()
    {
        if (!pIsPlayer)
            ZVDebug.LogError("OnSetPosition should only be used on the current player!");
        ClearSpline();
        StopBouncingObject();
        Straighten();
        ResetFidgetTime();
        mVelocity = default;
        TellCamera("ResetCamera");
        if (pPetObject != null)
            pPetObject.OnAvatarSetPositionDone(transform.Position);
    }

    public void SetMounted(bool inMounted)
    {
        mRefreshFlightData = true;
        pPlayerMounted = inMounted;
        if (mProjCollider != null)
        {
            mProjCollider.Center = Vector3.UnitY * (inMounted ? RiderSize : WalkerSize / 2);
            mProjCollider.Radius = inMounted ? RiderSize : WalkerSize;
        }
        if (mCSMCollider != null)
        {
            mCSMCollider.Transform.LocalPosition = inMounted
                ? _CSMColliderMountedPosition
                : _CSMColliderUnmountedPosition;
            mCSMCollider.Height = inMounted ? _CSMColliderMountedHeight : _CSMColliderUnmountedHeight;
        }
        if (inMounted && pHands.IsCarrying)
            RemoveCarriedObject(false);
    }

    /// <summary>With this things that fly notice it.</summary>
    public void CreateProjectileCollider()
    {
        mProjCollider = new SceneObject("ProjCollider", Owner) { Layer = Layers.IgnoreRaycast }.Add<SphereCollider>();
        mProjCollider.IsTrigger = true;
    }

    /// <summary>With this fingers find it.</summary>
    public void CreateCSMCollider()
    {
        var holder = new SceneObject(AVATAR_CSM_COLLIDER_TAG, _MainRoot == null ? Owner : _MainRoot.Owner)
        {
            Tag = AVATAR_CSM_COLLIDER_TAG,
            Layer = Layers.Number("Avatar"),
        };
        mCSMCollider = holder.Add<CapsuleCollider>();
        mCSMCollider.Radius = _CSMColliderRadius;
        mCSMCollider.IsTrigger = true;
    }

    /// <summary>Emoticon and chat bubble.</summary>
    private List<SceneObject> FindLabels() =>
        [
            .. new[] { "AvatarEmoticon", pIsPlayer ? "PfMyChatBubble" : "PfChatBubble" }
                .Select(name => Owner.FindBelow(name))
                .OfType<SceneObject>(),
        ];

    private void Leave(AvatarState inPrevious)
    {
        var wasAtEnd = mEndReached;
        if (pPetObject != null)
            pPetObject.OnAvatarStateEnded(inPrevious, transform.Position);
        switch (inPrevious)
        {
            case AvatarState.NONE:
                pCurrentAnim = "";
                break;
            case AvatarState.ZIPLINE or AvatarState.SLIDING or AvatarState.SPRINGBOARD:
                ClearSpline();
                if (pIsPlayer)
                    GiveBackControl();
                if (inPrevious == AvatarState.ZIPLINE && transform.Parent is { } carrier)
                {
                    mFeet.LeaveCarrier();
                    Destroy(carrier.Owner);
                }
                StandUpright();
                if (inPrevious == AvatarState.SPRINGBOARD)
                    EndLaunch();
                else if (!wasAtEnd)
                    SoundChannel.StopPool(SoundChannel.MusicPool);
                break;
            case AvatarState.CANNON:
                ClearSpline();
                StandUpright();
                EndLaunch();
                break;
            case AvatarState.ONSPLINE:
                ClearSpline();
                StandUpright();
                CurrentPos = 0;
                Speed = 0;
                break;
        }
    }

    /// <summary>A path may have ended steeply.</summary>
    internal void StandUpright() => transform.LocalEuler = new Vector3(0, transform.LocalEuler.Y, 0);

    private void EndLaunch()
    {
        TellCamera("ResetSpeed");
        SoundChannel.StopPool(Effects.Pool);
    }

    private void GiveBackControl()
    {
        AvAvatar.SetUIActive(true);
        AvAvatar.pInputEnabled = true;
        if (pCamera is { } camera)
            camera._IgnoreCollision = false;
    }

    /// <summary>Takes all tilt from the body.</summary>
    private void Straighten()
    {
        if (_MainRoot != null)
            _MainRoot.LocalEuler = default;
    }

    private void ResetFidgetTime()
    {
        if (pCurrentStateData != null)
            pFidgetTime = pCurrentStateData._FidgetTimeMax;
    }

    private void TellCamera(string inMessage, object? inArgument = null)
    {
        if (!pIsPlayer || AvAvatar.pAvatarCam == null)
            return;
        if (inArgument is null)
            AvAvatar.pAvatarCam.Send(inMessage);
        else
            AvAvatar.pAvatarCam.Send(inMessage, inArgument);
    }
}
