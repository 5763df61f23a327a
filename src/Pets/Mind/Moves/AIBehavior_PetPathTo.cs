/*
 * Moves a pet in one of two modes, which OnStart selects through mTargetFlying. If the target is
 * an avatar that flies or glides, FlyBeside moves the transform directly and no navigation agent
 * is set up; otherwise the base class follows a path, at speeds from the pet's age data. When the
 * avatar's flight ends, Think leaves the flying mode and returns INACTIVE, so path following needs
 * a new OnStart. A flight that begins during path following is likewise picked up only by the next
 * OnStart.
 */
namespace DEZidaz.AI;

/// <summary>Path following for pets, which fly beside an avatar that flies.</summary>
public class AIBehavior_PetPathTo : AIBehavior_PathTo
{
    /// <summary>In degrees per second.</summary>
    private const float TurnSpeed = 860;
    private const float Fade = .2f;
    private const float Nothing = .0001f;

    public bool _UseHeadBone;
    public float _FlyingSpeed = 7;
    public string _FlyForwardAnim = "FlyForward";
    public string _FlyIdleAnim = "FlyIdle";

    /// <summary>Meters to the right of a flying avatar.</summary>
    public float _PetDistance = 1;

    private bool mTargetFlying;

    public static bool ApproximatelyEqual(float inA, float inB) => MathF.Abs(inA - inB) <= Nothing;

    public override void OnStart(AIActor inActor)
    {
        if (AIBones.PetOf(inActor) is { } pet)
        {
            pet.MoveToHeight(0);
            pet.FallToGround();
            mTargetFlying = FollowsFlight(pet);
            if (mTargetFlying)
            {
                _Target.Actor = inActor;
                // The early return skips base.OnStart, which would otherwise set the state.
                State = AIBehaviorState.ACTIVE;
                return;
            }
        }
        base.OnStart(inActor);
        // Must follow base.OnStart, which assigns mBone from its own lookup.
        if (_UseHeadBone)
            mBone = AIBones.Find(inActor, true, _BoneName);
    }

    public override AIBehaviorState Think(AIActor inActor)
    {
        if (!mTargetFlying || AIBones.PetOf(inActor) is not { } pet)
            return base.Think(inActor);
        if (FollowsFlight(pet) && pet.mAvatar != null)
        {
            FlyBeside(inActor, pet.mAvatar);
            return State = AIBehaviorState.ACTIVE;
        }
        // With the flag cleared, a following OnTerminate takes its path branch and brings the pet
        // to the ground.
        mTargetFlying = false;
        inActor.Clips.Play(_IdleStandAnim, Fade);
        pet.SetAvatar(pet.mAvatar, false, true);
        return State = AIBehaviorState.INACTIVE;
    }

    public override void OnTerminate(AIActor inActor)
    {
        // Ending in mid-flight resets only the state; the pet isn't brought down.
        if (mTargetFlying)
        {
            State = AIBehaviorState.INACTIVE;
            return;
        }
        base.OnTerminate(inActor);
        if (AIBones.PetOf(inActor) is not { } pet)
            return;
        pet.MoveToHeight(0);
        pet.FallToGround();
    }

    public override float GetSpeed(AIActor inActor)
    {
        // Overwrites the public speed fields, so values set there count only without age data.
        if (AIBones.PetOf(inActor)?.pCurAgeData is { } age)
        {
            _WalkSpeed = age._WalkSpeed;
            _RunSpeed = age._RunSpeed;
        }
        return base.GetSpeed(inActor);
    }

    /// <summary>
    /// The base class adds this to both gait thresholds: a follow distance of 2 turns the defaults
    /// 7 and 10 into 9 and 12.
    /// </summary>
    protected override float GetRoom(AIActor inActor) =>
        _WalkWithAvatarSpeed && AIBones.PetOf(inActor) is { } pet ? pet._FollowFrontDistance : 0;

    public override void SetDestination(Vector3 inPlace, AIActor inActor)
    {
        base.SetDestination(inPlace, inActor);
        // On a link, CrossLink moves the walker, so its height is left alone.
        if (mAgent is not { IsOnLink: false } || AIBones.PetOf(inActor) is not { } pet)
            return;
        pet.FallToGround();
        pet.MoveToHeight(inPlace.Y);
    }

    private bool FollowsFlight(RaisedPet pet) =>
        _Target.TargetType == TargetTypes.AVATAR && pet.pAvatarController is { } figure && figure.IsFlyingOrGliding();

    private void FlyBeside(AIActor actor, Transform figure)
    {
        _Target.Actor = actor;
        var goal = _Target.GetLocation() + figure.Right * _PetDistance;
        var gap = Vector3.Distance(actor.Position, goal);
        var clip = _FlyIdleAnim;
        // With the defaults and a tick of 0.02 s, a gap of 2 m gives a step of 0.28 m, and a gap
        // of 0.5 m one of 0.07 m.
        if (gap > Nothing)
        {
            // Slows down as it gets closer.
            actor.transform.Position = Maths.MoveTowards(
                actor.Position,
                goal,
                gap * _FlyingSpeed * actor.DeltaTime / _PetDistance
            );
            // Uses the way left after the step; if none is left, the rotation stays.
            if (AITurns.Along(goal - actor.Position) is { } ahead)
                actor.transform.Rotation = Maths.TurnTowards(
                    actor.transform.Rotation,
                    ahead,
                    TurnSpeed * actor.DeltaTime
                );
            clip = _FlyForwardAnim;
        }
        if (!actor.Clips.IsPlaying(clip))
            actor.Clips.Play(clip, Fade);
    }
}
