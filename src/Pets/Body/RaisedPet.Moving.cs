/*
 * Chooses the clips for idling, moving and fidgeting by mood and by whether the pet is in water,
 * and handles its arrival at a goal and its place beside the avatar.
 */
namespace DEZidaz.Pet;

/// <summary>How it moves and rests, as its mood is.</summary>
public partial class RaisedPet
{
    public override bool IsSwimming() => _IdleAnimName == _AnimNameSwim;

    public override string GetIdleAnimationName()
    {
        // Mood decides only while one of the three mood clips is set; any other idle clip, such as
        // the one for swimming, is kept as it is.
        if (_IdleAnimName != _AnimNameIdle && _IdleAnimName != _AnimNameIdleSad && _IdleAnimName != _AnimNameIdleAngry)
            return _IdleAnimName;
        // Sad is asked first, so a pet both sad and angry looks sad.
        return HasMood(Character_Mood.sad) ? _AnimNameIdleSad
            : HasMood(Character_Mood.angry) ? _AnimNameIdleAngry
            : _AnimNameIdle;
    }

    public override void PlayMoveAnimation()
    {
        if (pWaterObject != null)
            PlayAnim(_AnimNameSwim, -1, 1, 0);
        else
            base.PlayMoveAnimation();
    }

    public override void DoFidget()
    {
        if (_FidgetAnim.Length > 0 && pWaterObject == null)
            PlayAnim(_FidgetAnim[Chance.Range(0, _FidgetAnim.Length)]);
    }

    /// <summary>It finds its way step by step.</summary>
    public override void GenerateMoveToPath() { }

    public override void MoveToDone(Transform? inTarget)
    {
        base.MoveToDone(inTarget);
        if (inTarget != null)
            Report("MoveToDone", inTarget.Owner);
    }

    /// <summary>Without a free place the goal stays where it was.</summary>
    public override void UpdateAvatarTargetPosition()
    {
        if (ChooseSide(mAvatarOffsetOffset, out var angle, out var distance))
            PlaceTarget(angle, distance, _AvatarDistanceCheckInterval, _MaxHeightDiffWithAvatar);
    }
}
