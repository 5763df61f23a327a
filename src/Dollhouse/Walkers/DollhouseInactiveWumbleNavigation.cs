/*
 * Runs the life of a pet in a pets' room as a small state machine. Start looks up the room's
 * handler and the agent, and SettleIn sets mInit once the room has landed; until then Update does
 * nothing. Each tick turns the pet, then either moves a running hop or checks for arrival and
 * advances the state. IDLE picks a target, DESTINATION_REACHED becomes the type of that activity,
 * and EAT, SIT or SLEEP last until the delayed EndState returns to IDLE. Sleep switches the agent
 * off, and the hop out of the basket switches it on again.
 */
namespace DEZidaz;

using System.Collections;

/// <summary>AI of a pet in its own room: it eats, sits and sleeps for random times, in random order.</summary>
public class DollhouseInactiveWumbleNavigation : Component
{
    private const float Near = .2f;
    private const float WalkPace = .25f;

    /// <summary>Duration of the hop into the basket or out of it, in seconds.</summary>
    private const float HopLasts = .5f;
    private const float HopHeight = .4f;

    protected readonly string mWumbleSleepTransform = "Anim/WumbleSleep";
    protected readonly string mWumbleBedName = "WumbleBed";
    protected readonly int mWumbleBedCategory = 653;
    protected NavigationAgent? mNavMeshAgent;
    protected ZVAnimator? mAnimator;
    protected DollhouseWumbleRoomHandler mRoomHandler;
    protected DollhouseRoom? mRoom;
    /// <summary>
    /// Set while the pet walks to an activity. The state is still IDLE then, so a value here keeps
    /// UpdateState from picking another target.
    /// </summary>
    protected Vector3? mCurDestination;
    /// <summary>
    /// Stays -1 until DoNextActivity has run, so pActivity must not be read before that.
    /// </summary>
    protected int mCurActivityIndex = -1;
    protected InactiveWumbleState mCurState = InactiveWumbleState.IDLE;
    protected bool mInit;
    /// <summary>
    /// UpdateState calls StartState in every tick of an activity; this flag lets only the first
    /// call through, so one timer is set.
    /// </summary>
    protected bool mStateStarted;

    // Turns the pet toward the camera, or in the direction of its basket.
    private readonly Facing mFacing = new();

    // Basket in which the pet sleeps, and its position at that time.
    private SceneObject? mBasket;
    /// <summary>
    /// Update compares this with the basket's current position to notice that the basket was moved
    /// under the sleeping pet.
    /// </summary>
    private Vector3 mBasketPlace;

    // Progress of the hop, from 0 to 1.
    private float mHopped = 1;
    private Vector3 mHopFrom;
    private Vector3 mHopTo;

    private InactiveWumbleActivity pActivity => mRoomHandler._InactiveWumbleActivities[mCurActivityIndex];

    protected override void Start()
    {
        mAnimator = Owner.GetBelow<ZVAnimator>();
        mNavMeshAgent = Get<NavigationAgent>();
        // Without a handler, an agent or an activity, mInit stays false and the pet just stays
        // put.
        if (
            Owner.GetAbove<DollhouseWumbleRoomHandler>() is not { } handler
            || mNavMeshAgent == null
            || handler._InactiveWumbleActivities.Count == 0
        )
            return;
        mRoomHandler = handler;
        mRoom = Owner.GetAbove<DollhouseRoom>();
        if (mRoom != null)
            mRoom.OnSwappingItem += OnWumbleBedSwap;
        // This event is static and outlives the room, so OnDestroy has to unsubscribe or the
        // destroyed pet would still be called.
        DollhouseRoom.OnInventoryClicked += OnRoomInventoryChange;
        StartRoutine(SettleIn(handler, mNavMeshAgent));
    }

    // Coroutine: enables the navigation once the new room has landed, since there is no floor to walk on before.
    private IEnumerator SettleIn(DollhouseWumbleRoomHandler handler, NavigationAgent agent)
    {
        while (handler.Get<RoomDrop>() is { IsLanded: false })
            yield return null;
        agent.Enabled = true;
        agent.Speed = handler._WumbleSpeed;
        agent.Radius = handler._WumbleRadius;
        agent.TurnSpeed = handler._WumbleAngularSpeed;
        agent.Acceleration = handler._WumbleAcceleration;
        agent.Priority = handler._WumbleAvoidancePriority;
        agent.Warp(Transform.Position);
        mInit = true;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        // ReferenceEquals bypasses any == operator of the class, so the step is skipped only if no
        // room was ever found.
        if (!ReferenceEquals(mRoom, null))
            mRoom.OnSwappingItem -= OnWumbleBedSwap;
        DollhouseRoom.OnInventoryClicked -= OnRoomInventoryChange;
    }

    protected override void Update()
    {
        if (!mInit || mNavMeshAgent == null)
            return;
        // The basket has changed places with another thing, or has made way for one.
        if (
            mCurState == InactiveWumbleState.SLEEP
            && mStateStarted
            && mBasket != null
            && mBasket.Transform.Position != mBasketPlace
        )
            ForceEndState();
        mFacing.Turn(Transform);
        // During a hop neither arrival nor state is handled. Thus no new target is set while the
        // agent is still off.
        if (mHopped < 1)
        {
            Hop();
            return;
        }
        if (mNavMeshAgent.Enabled && mNavMeshAgent.HasPath && mNavMeshAgent.RemainingDistance < Near)
            OnDestinationReached();
        UpdateState();
    }

    /// <summary>Ends the current activity at once: the pet gets up or stops eating.</summary>
    public void ForceEndState()
    {
        // The timer from StartState has to go first, or it would later cut short the next
        // activity.
        CancelCalls(nameof(EndState));
        EndState();
    }

    public void OnWumbleBedSwap(SceneObject thing)
    {
        // Any thing with the basket's name in its own wakes the pet, not only the basket it lies
        // in.
        if (mCurState == InactiveWumbleState.SLEEP && thing.Name.Contains(mWumbleBedName, StringComparison.Ordinal))
            ForceEndState();
    }

    public void OnRoomInventoryChange(int[] categories, DollhouseRoom room)
    {
        if (mCurState == InactiveWumbleState.SLEEP && room == mRoom && categories.Contains(mWumbleBedCategory))
            ForceEndState();
    }

    public void SetAnimSpeed(float speed)
    {
        if (mAnimator != null)
            mAnimator.SetFloat("fSpeed", speed);
    }

    private void OnDestinationReached()
    {
        // Cleared so that IDLE can choose a new target when the coming activity has ended.
        mCurDestination = null;
        mCurState = InactiveWumbleState.DESTINATION_REACHED;
        mNavMeshAgent!.ResetPath();
        SetAnimSpeed(0);
    }

    private void UpdateState()
    {
        switch (mCurState)
        {
            case InactiveWumbleState.IDLE when mCurDestination == null:
                Play(mRoomHandler._WumbleSitIdleTrigger);
                DoNextActivity();
                break;
            case InactiveWumbleState.DESTINATION_REACHED:
                mCurState = pActivity._Type;
                break;
            case InactiveWumbleState.EAT:
                // Runs in every tick of the meal, but Play skips an animation that is already
                // running, so it doesn't restart.
                Play(mRoomHandler._WumbleEatTrigger);
                StartState();
                break;
            case InactiveWumbleState.SLEEP or InactiveWumbleState.SIT:
                StartState();
                break;
        }
    }

    private void DoNextActivity()
    {
        // Leaves out the current activity so that none comes twice in a row: with three activities
        // and index 1, the choice is between 0 and 2. At the first call the index is -1, so
        // nothing is left out.
        var others = Enumerable
            .Range(0, mRoomHandler._InactiveWumbleActivities.Count)
            .Where(index => index != mCurActivityIndex)
            .ToArray();
        // A single activity is repeated.
        if (others.Length > 0)
            mCurActivityIndex = others[Chance.Range(0, others.Length)];
        // Drops a turn toward the camera that isn't finished, since it would work against the
        // agent's own turning.
        mFacing.End();
        mCurDestination = pActivity._Transform.Position;
        mNavMeshAgent!.Destination = mCurDestination.Value;
        SetAnimSpeed(WalkPace);
    }

    private void StartState()
    {
        if (mStateStarted)
            return;
        mStateStarted = true;
        if (mCurState == InactiveWumbleState.SLEEP)
            LieDown();
        else
            FaceCamera();
        if (mCurState == InactiveWumbleState.SIT)
            Play(mRoomHandler._WumbleSitIdleTrigger);
        // The time counts from here, so for sleep it includes the hop: 10 seconds drawn mean 9.5
        // seconds in the basket.
        CallLater(nameof(EndState), Chance.Range(pActivity._Duration.Min, pActivity._Duration.Max));
    }

    private void LieDown()
    {
        // The hop writes the position directly, which an active agent would contend with.
        mNavMeshAgent!.Enabled = false;
        // The pet sleeps in the nearest basket.
        var bed = mRoomHandler
            .Owner.Children.ToArray()
            .Where(thing => thing.Name.Contains(mWumbleBedName, StringComparison.Ordinal))
            .MinBy(thing => Vector3.DistanceSquared(thing.Transform.Position, Transform.Position));
        // Without a basket the pet sleeps at the activity's own place; a basket without the sleep
        // transform serves as the place itself.
        var anchor = bed == null ? pActivity._Transform : (bed.FindChild(mWumbleSleepTransform) ?? bed).Transform;
        mBasket = bed;
        if (bed != null)
            mBasketPlace = bed.Transform.Position;
        mFacing.TurnTo(anchor.Rotation);
        HopTo(anchor.Position);
    }

    private void HopTo(Vector3 place)
    {
        mHopped = 0;
        // Starts from the current position, so a hop broken off midway turns back without a jump.
        mHopFrom = Transform.Position;
        mHopTo = place;
    }

    private void Hop()
    {
        mHopped = Math.Min(mHopped + Clock.Delta / HopLasts, 1);
        // A parabola that is 0 at both ends and peaks at HopHeight: progress .25 gives 4 * .4 *
        // .25 * .75 = .3, and .5 gives .4.
        var height = 4 * HopHeight * mHopped * (1 - mHopped);
        Transform.Position = Vector3.Lerp(mHopFrom, mHopTo, mHopped) + new Vector3(0, height, 0);
        if (mHopped < 1)
            return;
        // The state tells the direction: SLEEP means that the pet has landed in the basket, while
        // EndState has already set IDLE for the way out.
        if (mCurState == InactiveWumbleState.SLEEP)
        {
            Play(mRoomHandler._WumbleSleepTrigger);
            return;
        }
        mNavMeshAgent!.Enabled = true;
        mNavMeshAgent.Warp(mHopTo);
    }

    private void EndState()
    {
        if (mCurState == InactiveWumbleState.SLEEP)
        {
            Play(mRoomHandler._WumbleSitIdleTrigger);
            // Goes back to the place the pet had walked to before it lay down, where the agent can
            // take over again.
            HopTo(pActivity._Transform.Position);
        }
        mStateStarted = false;
        mCurState = InactiveWumbleState.IDLE;
    }

    private void Play(string animation)
    {
        if (mAnimator != null && !mAnimator.IsPlaying(animation))
            mAnimator.Play(animation, 0);
    }

    private void FaceCamera()
    {
        if (Camera.Main is { } viewer)
            mFacing.Look(viewer.Transform.Position - Transform.Position);
    }
}
