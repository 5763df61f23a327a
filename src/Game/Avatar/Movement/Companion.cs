namespace DEZidaz;

/// <summary>
/// Companion of the child's avatar (its pet), as far as avatar, levels and shop know it: it can be ridden and flown, and is told where the
/// avatar goes. The classes of the pets derive from it.
/// </summary>
public class Companion : SplineControl
{
    static Companion() =>
        Stage.Resetting += () =>
        {
            pCurrent = null;
            pOwned = null;
        };

    /// <summary>Companion that is with the child in this scene, or null.</summary>
    [Living]
    public static Companion? pCurrent
    {
        get => field.OrNull();
        set;
    }

    /// <summary>Record of the companion that the child has chosen, even if it isn't in the scene; null if there is none.</summary>
    public static ICompanionRecord? pOwned { get; set; }

    public bool pIsFlying { get; set; }

    /// <summary>True while the avatar rides it.</summary>
    public bool pIsMounted { get; set; }

    /// <summary>Avatar to which it belongs.</summary>
    [NotInScene]
    public Transform? mAvatar;

    /// <summary>Speed below which a flight ends in a landing.</summary>
    public virtual float pRunSpeed { get; set; }

    /// <summary>Age from 0 (a baby) to 4.</summary>
    public virtual int pAge { get; set; }

    /// <summary>Object that detects obstacles during a flight.</summary>
    [Living]
    public Transform? pFlyCollider
    {
        get => field.OrNull();
        set;
    }

    public virtual void SetAvatar(Transform? inAvatar, bool inSpawnEffect, bool inTeleportPet) => mAvatar = inAvatar;

    public virtual float GetFlightSpeedModifer() => 1;

    public virtual bool IsSwimming() => false;

    /// <summary>Called with a body of water that the companion may have entered.</summary>
    public virtual void CheckSwim(Collider inCollider) { }

    /// <summary>Called when the avatar jumps while riding: true at take-off, false at landing.</summary>
    public virtual void TriggerJumpEvent(bool inIsJump) { }

    public void SetClickableActive(bool inActive)
    {
        if (Get<ObjectClickable>() is { } clickable)
            clickable.Enabled = inActive;
    }

    /// <summary>Called when the avatar leaves it in the air and flies on alone.</summary>
    public virtual void OnFlyDismount(SceneObject inAvatar)
    {
        pIsMounted = false;
        Owner.SetParent(null);
    }

    /// <summary>Called when any movement state of the avatar ends. Some states have a method of their own.</summary>
    public void OnAvatarStateEnded(AvatarState inState, Vector3 inPosition)
    {
        if (inState == AvatarState.SPRINGBOARD)
            OnAvatarSpringBoardStateEnded();
        else if (inState == AvatarState.SLIDING)
            OnAvatarSlidingStateEnded(inPosition);
        else if (inState == AvatarState.ZIPLINE)
            OnAvatarZiplineStateEnded();
    }

    public virtual void OnAvatarSetPositionDone(Vector3 inPosition) { }

    /// <summary>Sends it to one side of the standing avatar, where there is room. It stays there until the avatar moves on.</summary>
    public virtual void StandBeside(Vector3 inWay) { }

    public virtual void OnAvatarSlidingStateEnded(Vector3 inPosition) { }

    public virtual void OnAvatarSpringBoardStateEnded() { }

    public virtual void OnAvatarZiplineStateEnded() { }
}
