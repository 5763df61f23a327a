namespace DEZidaz;

/// <summary>
/// Who is with the child's figure, as avatar, levels and shop know it: it can be ridden and flown, and hears where the avatar goes. The
/// pets derive from it; what they are beyond that, the game doesn't see.
/// </summary>
public class Companion : SplineControl
{
    static Companion() =>
        Stage.Resetting += () =>
        {
            pCurrent = null;
            pOwned = null;
        };

    /// <summary>The one that is with the child in this scene.</summary>
    [Living]
    public static Companion? pCurrent
    {
        get => field.OrNull();
        set;
    }

    /// <summary>The one that the child has chosen, also where it isn't in the scene; null for a child without any.</summary>
    public static ICompanionRecord? pOwned { get; set; }

    public bool pIsFlying { get; set; }

    /// <summary>The avatar sits on it.</summary>
    public bool pIsMounted { get; set; }

    /// <summary>The figure that it belongs to.</summary>
    [NotInScene]
    public Transform? mAvatar;

    /// <summary>In the air, whoever is slower than this lands.</summary>
    public virtual float pRunSpeed { get; set; }

    /// <summary>From 0, a baby, to 4.</summary>
    public virtual int pAge { get; set; }

    /// <summary>Notices what a flight runs into.</summary>
    [Living]
    public Transform? pFlyCollider
    {
        get => field.OrNull();
        set;
    }

    public virtual void SetAvatar(Transform? inAvatar, bool inSpawnEffect, bool inTeleportPet) => mAvatar = inAvatar;

    public virtual float GetFlightSpeedModifer() => 1;

    public virtual bool IsSwimming() => false;

    /// <summary>Tells it of water that it may have come into.</summary>
    public virtual void CheckSwim(Collider inCollider) { }

    /// <summary>The avatar jumps with it: true at take-off, false at landing.</summary>
    public virtual void TriggerJumpEvent(bool inIsJump) { }

    public void SetClickableActive(bool inActive)
    {
        if (Get<ObjectClickable>() is { } clickable)
            clickable.Enabled = inActive;
    }

    /// <summary>The avatar goes on by itself in the air.</summary>
    public virtual void OnFlyDismount(SceneObject inAvatar)
    {
        pIsMounted = false;
        Owner.SetParent(null);
    }

    /// <summary>Hears of the end of all that the avatar does; a few of them have operations of their own.</summary>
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

    public virtual void OnAvatarSlidingStateEnded(Vector3 inPosition) { }

    public virtual void OnAvatarSpringBoardStateEnded() { }

    public virtual void OnAvatarZiplineStateEnded() { }
}
