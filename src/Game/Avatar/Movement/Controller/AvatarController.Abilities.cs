namespace DEZidaz.Avatar;

/// <summary>Part of the class with the actions that other code can request: to walk somewhere, to jump, to hold something.</summary>
public partial class AvatarController
{
    public delegate void OnTakeDamageDelegate(SceneObject? inSource, ref float ioDamage);

    public delegate void OnAvatarHealthDelegate(float inHealth);

    public delegate void OnAvatarCollisionDelegate(SceneObject inAvatar, SceneObject inObject);

    /// <summary>Raised before the avatar takes damage; listeners may change the amount.</summary>
    public event OnTakeDamageDelegate? OnTakeDamage;

    public event OnAvatarHealthDelegate? OnAvatarHealth;

    public event OnAvatarCollisionDelegate? OnAvatarCollision;

    public SceneObject? pCarriedObject => pHands.Carried;

    /// <summary>Object that the avatar is on its way to use, or null.</summary>
    public SceneObject? pActivateObject => mErrand.Thing;

    public bool OnGround() => pCurrentStateData != null && mFeet.IsOnGround;

    public string GetUserID() => UserInfo.pInstance?.UserID ?? "";

    public AvatarData.InstanceInfo GetInstanceInfo() => AvatarData.pInstanceInfo;

    public void SetPet(Companion? inPet) => pPetObject = inPet;

    /// <summary>Sends the avatar to a point, around obstacles.</summary>
    public void MoveTo(Vector3 inTarget) => mErrand.GoTo(inTarget);

    /// <summary>Sends the avatar to a point to use an object there, which is its <see cref="pActivateObject"/> until then.</summary>
    public void MoveTo(Vector3 inTarget, SceneObject inActivate)
    {
        MoveTo(inTarget);
        mErrand.Thing = inActivate;
    }

    /// <summary>Called when an object is clicked: the avatar goes there and uses it.</summary>
    public void OnClick(SceneObject inObject)
    {
        if (
            _ControlMode is AvatarControlMode.MOUSE or AvatarControlMode.BOTH
            && inObject.Get<ObjectClickable>() is { } clickable
        )
            mErrand.GoToUse(clickable);
    }

    /// <summary>Called by objects of the scene that turn the avatar, with a value from -1 to 1.</summary>
    public void OnRotate(float inDir)
    {
        ClearSpline();
        Straighten();
        pRotation = GetTurn(inDir);
        transform.Rotate(new Vector3(0, pRotation, 0));
    }

    /// <summary>Requests a jump in the next tick.</summary>
    public void Jump(ISound? inSound) => mJumps.Ask(inSound);

    /// <summary>Called when the avatar wears something else.</summary>
    public void OnUpdateAvatar()
    {
        if (pIsPlayer)
            mRecords.Refresh();
    }

    /// <summary>Picks up an object, or a copy of it; whatever the avatar carried before is dropped.</summary>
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

    /// <summary>Starts to drag a heavy object: by its child "Handle", or else from where it stands.</summary>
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

    /// <summary>Makes all renderers of the avatar flash, since skinned parts are beside the bones that move them.</summary>
    public void StartFlashing(float inInterval) => mFlashing.Start(Owner.GetAllBelow<Renderer>(), inInterval);

    public void StopFlashing() => mFlashing.Stop();

    /// <summary>Called by the ball that bounces in the avatar's place.</summary>
    public void StopBouncing() => mSoftGround.End();

    public void PlayBounceSound(bool inWithAnimation) => mSoftGround.PlaySound(inWithAnimation);

    /// <summary>Meant to show a short effect, but does nothing so far.</summary>
    public virtual void PlayParticleAtPos(Template? inEffect, Vector3 inPosition, Quaternion inRotation) { }

    /// <summary>Returns the working record of a medium, not a copy.</summary>
    internal AvatarStateData? FindStateData(AvatarSubState inSubState) => mRecords.Find(inSubState);

    /// <summary>Called at the end of a pull-up onto a wall.</summary>
    internal void StandOnLedge() => mClimber.StandOnLedge();
}
