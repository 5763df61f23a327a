/*
 * Adapts the wandering of the base class to the active pet. DollhouseWumblesManager adds the
 * component, sets _DollhouseManager and then calls InitWumbleNavigation, which configures the
 * pet's own agent and reads in the rooms. The overrides add what the base leaves out: animation
 * speed, a look at the camera during waits, and a return to the start when the number of rooms
 * changes. Update also switches the radius of both agents by their distance.
 */
namespace DEZidaz;

using DEZidaz.Pet;

/// <summary>
/// Lets the active pet wander through the house. Near the avatar, both agents get a smaller radius, which has no effect so far.
/// </summary>
public class DollhouseWumbleNavigation : DollhouseNavigation
{
    private const int AvoidancePriority = 1;
    private const float WalkPace = .25f;

    protected RaisedPet? mCurPet;
    protected Vector3 mPetStartPosition;
    protected float mSpeed;
    protected NavigationAgent? mAvatarAgent;
    protected float mWumbleAgentRadius;
    protected float mAvatarAgentRadius;
    protected readonly float mWumbleAvoidanceRadius = .01f;
    protected readonly float mAvatarAvoidanceRadius = .01f;

    /// <summary>Squared distance between pet and avatar below which their radius shrinks.</summary>
    protected readonly float mAvoidanceDistance = 1;
    protected bool mIsInsideCollisionRange;

    // Turns the pet toward the camera once it has arrived.
    private readonly Facing mFacing = new();

    public void InitWumbleNavigation(
        float speed,
        float angularSpeed,
        float acceleration,
        float radius,
        float height,
        float minWait,
        float maxWait,
        Vector3 startPosition
    )
    {
        mCurPet = Get<RaisedPet>();
        // Without a pet or its agent, mIsInitialized stays false and the inherited navigation
        // remains idle.
        if (mCurPet == null || mCurPet.pNavMeshAgent is not { } agent)
            return;
        agent.Enabled = true;
        mNavMeshAgent = agent;
        mNavMeshLinkNavigation = Owner.Add<NavMeshLinkNavigation>();
        mNavMeshLinkNavigation._DollhouseNavigation = this;
        mAnimator = Owner.GetBelow<Animator>();
        mAvatarAgent = AvAvatar.pObject == null ? null : AvAvatar.pObject.Get<NavigationAgent>();
        mPetStartPosition = startPosition;
        mSpeed = speed;
        _WaitTime = new MinMax(minWait, maxWait);
        agent.Speed = speed;
        agent.Radius = radius;
        agent.Height = height;
        agent.TurnSpeed = angularSpeed;
        agent.Acceleration = acceleration;
        agent.Priority = AvoidancePriority;
        // Has to precede UpdateNavigation: the room count rises from 0 there, and the SetPosition
        // that follows is ignored before initialization.
        Init();
        UpdateNavigation(null, -1);
        mCurPet.SetFidgetOnOff(false);
        mWumbleAgentRadius = radius;
        mAvatarAgentRadius = mAvatarAgent == null ? 0 : mAvatarAgent.Radius;
    }

    protected override void Update()
    {
        base.Update();
        mFacing.Turn(Transform);
        if (!mIsInitialized || mAvatarAgent == null || mNavMeshAgent == null)
            return;
        var distance = Vector3.DistanceSquared(mAvatarAgent.Transform.Position, Transform.Position);
        // Goes on only when the border is crossed. At a squared distance of .81 with the flag
        // false, the radii shrink once; later ticks return here until it exceeds 1. Exactly 1
        // changes nothing.
        if (distance < mAvoidanceDistance == mIsInsideCollisionRange || distance == mAvoidanceDistance)
            return;
        mIsInsideCollisionRange = !mIsInsideCollisionRange;
        (mNavMeshAgent.Radius, mAvatarAgent.Radius) = mIsInsideCollisionRange
            ? (mWumbleAvoidanceRadius, mAvatarAvoidanceRadius)
            : (mWumbleAgentRadius, mAvatarAgentRadius);
    }

    public override void UpdateNavigation(SceneObject? room, int floor)
    {
        // Taken before the base call, which may reset and recount the rooms.
        var former = mTotalRooms;
        base.UpdateNavigation(room, floor);
        // The end of the tutorial updates the house, too, but changes no rooms: the pet walks on.
        if (mTotalRooms != former)
            SetPosition(mPetStartPosition);
    }

    protected override void OnDestinationReached()
    {
        base.OnDestinationReached();
        SetAnimSpeed(0);
        mFacing.Look(_DollhouseManager._Camera.Transform.Position - Transform.Position);
    }

    protected override void OnWaitDone()
    {
        base.OnWaitDone();
        mFacing.End();
        SetAnimSpeed(WalkPace);
    }

    protected override void OnPause()
    {
        base.OnPause();
        SetAnimSpeed(0);
    }

    protected override void OnResume()
    {
        base.OnResume();
        // A pet that was paused while waiting still stands after the pause; OnWaitDone sets its
        // walking pace later.
        SetAnimSpeed(mWaiting ? 0 : WalkPace);
    }
}
