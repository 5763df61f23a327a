namespace DEZidaz.Avatar;

/// <summary>What others ask of an avatar: to go somewhere, to jump, to take something into its hands.</summary>
public partial class AvatarController
{
    public delegate void OnTakeDamageDelegate(SceneObject? inSource, ref float ioDamage);

    public delegate void OnAvatarHealthDelegate(float inHealth);

    public delegate void OnAvatarCollisionDelegate(SceneObject inAvatar, SceneObject inObject);

    /// <summary>Listeners may change the damage.</summary>
    public event OnTakeDamageDelegate? OnTakeDamage;

    public event OnAvatarHealthDelegate? OnAvatarHealth;

    public event OnAvatarCollisionDelegate? OnAvatarCollision;

    public SceneObject? pCarriedObject => pHands.Carried;

    /// <summary>What it is on its way to use.</summary>
    public SceneObject? pActivateObject => mErrand.Thing;

    public bool OnGround() => pCurrentStateData != null && mFeet.IsOnGround;

    public string GetUserID() => UserInfo.pInstance?.UserID ?? "";

    public AvatarData.InstanceInfo GetInstanceInfo() => AvatarData.pInstanceInfo;

    public void SetPet(Companion? inPet) => pPetObject = inPet;

    /// <summary>Sends it to a point, round whatever stands in its way.</summary>
    public void MoveTo(Vector3 inTarget) => mErrand.GoTo(inTarget);

    /// <summary>Walks to a point and uses something there. Until then, and in that moment, the thing is its goal.</summary>
    public void MoveTo(Vector3 inTarget, SceneObject inActivate)
    {
        MoveTo(inTarget);
        mErrand.Thing = inActivate;
    }

    /// <summary>Hears of a clicked thing: it goes there and uses it.</summary>
    public void OnClick(SceneObject inObject)
    {
        if (
            _ControlMode is AvatarControlMode.MOUSE or AvatarControlMode.BOTH
            && inObject.Get<ObjectClickable>() is { } clickable
        )
            mErrand.GoToUse(clickable);
    }

    /// <summary>Hears things of the scene that turn it, from -1 to 1.</summary>
    public void OnRotate(float inDir)
    {
        ClearSpline();
        Straighten();
        pRotation = GetTurn(inDir);
        transform.Rotate(new Vector3(0, pRotation, 0));
    }

    /// <summary>Asks for a jump in the next tick.</summary>
    public void Jump(ISound? inSound) => mJumps.Ask(inSound);

    /// <summary>Hears that the figure wears something else.</summary>
    public void OnUpdateAvatar()
    {
        if (pIsPlayer)
            mRecords.Refresh();
    }

    /// <summary>Takes something up, or a copy of it; what it carried before is dropped.</summary>
    public void CarryObject(SceneObject? inObject, bool inDuplicate)
    {
        if (pHands.IsCarrying)
            RemoveCarriedObject(false);
        if (inObject == null || mSubState != AvatarSubState.NORMAL || pPlayerMounted)
            return;
        pPlayerCarrying = true;
        pHands.Carry(inObject, inDuplicate);
    }

    public void RemoveCarriedObject(bool inForceDestroy)
    {
        pPlayerCarrying = false;
        pHands.Drop(inForceDestroy);
    }

    /// <summary>Takes hold of something heavy: by its child "Handle", or from where it stands.</summary>
    public void StartDrag(SceneObject inObject)
    {
        pHands.Drag(inObject);
        pPlayerDragging = true;
    }

    public void StopDrag(bool inForce = false)
    {
        pHands.Drag(null);
        pPlayerDragging = false;
    }

    public void UseProp(string inName)
    {
        if (pProperties == null || string.IsNullOrEmpty(inName))
            return;
        StopUseProp();
        if (Array.Find(pProperties._PropStates, prop => prop._Name == inName) is { } found)
            UseProp(found);
    }

    public void UseProp(PropStates inProp) => pHands.Use(inProp);

    public void StopUseProp() => pHands.PutAway();

    public void OnCannedAnimEnd(string inName) => pHands.EndAnimation(inName);

    public void TakeHit(float inDamage, SceneObject? inSource)
    {
        if (inDamage == 0 || !pIsPlayer || mHealth.IsProtected || mState is AvatarState.NONE or AvatarState.PAUSED)
            return;
        OnTakeDamage?.Invoke(inSource, ref inDamage);
        if (Companion.pCurrent == null)
            _Stats._CurrentHealth = Math.Max(0, _Stats._CurrentHealth - inDamage);
        OnAvatarHealth?.Invoke(_Stats._CurrentHealth);
        mHealth.Protect(_FireballImmuneTime);
    }

    /// <summary>Skinned parts hang beside the bones that move them, so all that it has flashes.</summary>
    public void StartFlashing(float inInterval) => mFlashing.Start(Owner.GetAllBelow<Renderer>(), inInterval);

    public void StopFlashing() => mFlashing.Stop();

    /// <summary>Told by the ball that bounces in its place.</summary>
    public void StopBouncing() => mSoftGround.End();

    public void PlayBounceSound(bool inWithAnimation) => mSoftGround.PlaySound(inWithAnimation);

    /// <summary>Shows an effect for a moment; there is none so far.</summary>
    public virtual void PlayParticleAtPos(Template? inEffect, Vector3 inPosition, Quaternion inRotation) { }

    /// <summary>The working record itself.</summary>
    internal AvatarStateData? FindStateData(AvatarSubState inSubState) => mRecords.Find(inSubState);

    /// <summary>The end of a pull-up onto a wall.</summary>
    internal void StandOnLedge() => mClimber.StandOnLedge();
}
