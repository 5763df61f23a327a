namespace DEZidaz.Avatar;

/// <summary>Part of the class that handles changes of state, medium and position, and mounting a pet.</summary>
public partial class AvatarController
{
    /// <summary>Handles a new state. Also called by message for each new <see cref="AvAvatar.pState"/>.</summary>
    public void OnSetState()
    {
        if (pIsPlayer)
        {
            mState = AvAvatar.pState;
            mPrevState = AvAvatar.pPrevState;
            OnAvatarStateChange?.Invoke();
        }
        if (mState != mPrevState)
        {
            if (pPetObject != null)
                pPetObject.OnAvatarStateEnded(mPrevState, transform.Position);
            if (mPrevState == AvatarState.NONE)
                pCurrentAnim = "";
            mRides.Leave(mPrevState);
        }
        switch (mState)
        {
            case AvatarState.NONE or AvatarState.IDLE or AvatarState.PAUSED:
                if (!pPlayerMounted)
                    Straighten();
                ResetFidgetTime();
                break;
            case AvatarState.SPRINGBOARD or AvatarState.CANNON:
                mRides.Launch();
                break;
            case AvatarState.SPIN:
                mVelocity.Y = 0;
                break;
        }
    }

    /// <summary>Handles a new medium. Also called by message for each new <see cref="AvAvatar.pSubState"/>.</summary>
    public void OnSetSubState(AvatarSubState inPrevious)
    {
        if (pIsPlayer)
            mSubState = AvAvatar.pSubState;
        if (mRecords.Find(mSubState)?.Clone() is not { } data)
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
            mSwimmer.Show(SwimAnimState.NONE);
        else if (inPrevious is AvatarSubState.FLYING or AvatarSubState.GLIDING)
            FlyingCleanup();
        if (inPrevious == AvatarSubState.GLIDING)
            mGlider.End();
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

    /// <summary>Called by message from <see cref="AvAvatar.SetOnlyAvatarActive"/>.</summary>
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
        mHealth.Unprotect();
        ClearSpline();
        mFeet.LeaveCarrier();
        foreach (var attachment in FindLabels())
            Destroy(attachment);
    }

    /// <summary>Called by message from <see cref="AvAvatar.SetPosition(Vector3)"/>.</summary>
    public void OnSetPosition()
    {
        if (!pIsPlayer)
            ZVDebug.LogError("OnSetPosition should only be used on the current player!");
        ClearSpline();
        mSoftGround.StopBall();
        Straighten();
        ResetFidgetTime();
        mVelocity = default;
        TellCamera("ResetCamera");
        if (pPetObject != null)
            pPetObject.OnAvatarSetPositionDone(transform.Position);
    }

    public void SetMounted(bool inMounted)
    {
        mRecords.OutdateFlight();
        pPlayerMounted = inMounted;
        mZones.Fit(inMounted);
        if (inMounted && pHands.IsCarrying)
            RemoveCarriedObject(false);
    }

    public void ClearSpline()
    {
        pEndSplineMessageObject = null;
        if (mSpline is not null)
            SetSpline(null);
    }

    public void SetPosition(Vector3 inPosition)
    {
        if (pIsPlayer)
            AvAvatar.SetPosition(inPosition);
        else
            transform.Position = inPosition;
    }

    public void ResetVelocity()
    {
        mVelocity = default;
        mFlight.Speed = 0;
    }

    public void SetFlyingAvatarCamParams(Transform? inTarget, Transform? inPitchBone)
    {
        if (!pIsPlayer || pCamera is not { } camera)
            return;
        camera.SetLookAt(inTarget == null ? transform : inTarget, inPitchBone, _DefaultFlightPitch);
        if (inPitchBone != null)
            camera.SetDistance(-_DefaultFlightDistance);
    }

    /// <summary>Switches the camera back from its layer for flights.</summary>
    public void FlyingCleanup()
    {
        if (pIsPlayer && pCamera is { } camera)
            camera.SetLayer(AvatarCamera.CameraLayer.LAYER_AVATAR, 0);
    }

    /// <summary>Removes all tilt from the body.</summary>
    internal void Straighten()
    {
        if (_MainRoot != null)
            _MainRoot.LocalEuler = default;
    }

    /// <summary>Turns the avatar upright, since a path may have ended steeply.</summary>
    internal void StandUpright() => transform.LocalEuler = new Vector3(0, transform.LocalEuler.Y, 0);

    internal void TellCamera(string inMessage, object? inArgument = null)
    {
        if (!pIsPlayer || AvAvatar.pAvatarCam == null)
            return;
        if (inArgument is null)
            AvAvatar.pAvatarCam.Send(inMessage);
        else
            AvAvatar.pAvatarCam.Send(inMessage, inArgument);
    }

    private void ResetFidgetTime()
    {
        if (pCurrentStateData != null)
            pFidgetTime = pCurrentStateData._FidgetTimeMax;
    }

    /// <summary>Returns the emoticon and the chat bubble, if there are any.</summary>
    private List<SceneObject> FindLabels() =>
        [
            .. new[] { "AvatarEmoticon", pIsPlayer ? "PfMyChatBubble" : "PfChatBubble" }
                .Select(name => Owner.FindBelow(name))
                .OfType<SceneObject>(),
        ];
}
