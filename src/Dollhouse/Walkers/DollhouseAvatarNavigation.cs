namespace DEZidaz;

using DEZidaz.Room;

/// <summary>Moves the child's avatar through the house, where it wanders about on its own and rests on chairs and beds.</summary>
public class DollhouseAvatarNavigation : DollhouseNavigation
{
    private const int AvoidancePriority = 2;

    /// <summary>Scale of the avatar in the house, to match the furniture.</summary>
    private const float Size = 1.5f;

    /// <summary>Offset from the middle of a seat toward its front, in meters.</summary>
    private const float SeatFront = .15f;

    /// <summary>Greatest distance between the middles of a table and a chair, in meters.</summary>
    private const float AtTable = 1.8f;

    /// <summary>Attribute of a table that names the template of the food on it.</summary>
    private const string Meal = "Meal";

    private const string Sitting = "Sit";
    private const string Sleeping = "Sleep";

    /// <summary>Greatest value of the animator's speed parameter, so that the avatar walks and never runs indoors.</summary>
    private const float FastestWalk = .6f;

    /// <summary>Speed at which the avatar hops onto a seat or down from it, in meters per second.</summary>
    private const float HopSpeed = 6;
    private const float HopHeight = .5f;

    public Transform _StartMarker;

    /// <summary>Template of the avatar's blob shadow; null to keep the one that it has.</summary>
    public SceneObject? m_BlobShadow;

    protected AvatarState mPausedState;
    protected float mPausedSpeed;
    protected ActivateShadow? mAvatarShadow;

    /// <summary>Probability that the avatar ignores a seat or a bed, from 0 (never) to 1 (always).</summary>
    public float _Restless = .35f;

    /// <summary>Position of the avatar before it sat or lay down; null while it is up.</summary>
    private Vector3? mFloor;
    private RoomObject? mSeat;
    private Vector3 mSeatPlace;
    private AvatarController? mController;
    private AvatarAnim? mGestures;

    // Turns the avatar toward the camera, or in the direction of its seat.
    private readonly Facing mFacing = new();

    // Offset from the avatar to the point where its hop began.
    private Vector3 mHop;

    // Remaining part of the hop, from 1 to 0.
    private float mHopLeft;

    private float pWalk => Math.Min(_Speed, FastestWalk);

    protected override void OnDestroy()
    {
        if (mAvatarShadow != null)
            Destroy(mAvatarShadow.Owner);
        base.OnDestroy();
        if (AvAvatar.pObject == null)
            return;
        Destroy(AvAvatar.pObject.Get<Snack>());
        Steer(true);
        AvAvatar.SetScale(Vector3.One);
        AvAvatar.SetOnlyAvatarActive(false);
    }

    protected override void Update()
    {
        // Every change of the avatar's state enables its own controller again.
        if (mIsInitialized && mController != null)
        {
            if (mController.Enabled)
                Steer(false);
            if (mAnimator != null)
                mAnimator.Enabled = !mController.pIsWaiting;
        }
        // Ends gestures after a tap, since the component that usually does so is disabled here.
        if (mGestures != null)
            mGestures.UpdateCannedAnim();
        // The child has carried the seat away, or has tapped the avatar, which gets up to wave.
        if (
            mFloor != null
            && (
                mSeat == null
                || mSeat.Transform.Position != mSeatPlace
                || mAnimator != null && mAnimator.GetState().Name is not (Sitting or Sleeping)
            )
        )
        {
            StandUp();
            FaceCamera();
        }
        if (AvAvatar.pObject != null)
            mFacing.Turn(AvAvatar.pObject.Transform);
        base.Update();
    }

    /// <summary>Animates hops: the avatar moves to its new position at once, and only its body follows along a curve.</summary>
    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (mHopLeft <= 0 || Clock.Delta <= 0 || mController.OrNull()?._MainRoot.OrNull() is not { } body)
            return;
        mHopLeft -= Clock.Delta * HopSpeed / mHop.Length();
        if (mHopLeft > 0 && mAnimator.OrNull() is { Enabled: true })
            body.Position += mHop * mHopLeft + new Vector3(0, 4 * HopHeight * mHopLeft * (1 - mHopLeft), 0);
    }

    public override void UpdateNavigation(SceneObject? room, int floor)
    {
        base.UpdateNavigation(room, floor);
        StandUp();
        mHopLeft = 0;
        SetPosition(_StartMarker.Position);
        if (!mIsInitialized && (_DollhouseManager._TutorialManager.OrNull()?.pIsTutCompleted ?? true))
            Init();
    }

    /// <summary>Lets the avatar stand still at the door during the tutorial.</summary>
    public void SetAvatarTutorialPos()
    {
        if (AvAvatar.pObject == null)
            return;
        AvAvatar.SetOnlyAvatarActive(true);
        AvAvatar.SetScale(new Vector3(Size));
        Steer(false);
        AvAvatar.SetPosition(_StartMarker);
        AvAvatar.pObject.GetBelow<Animator>()?.Set("fSpeed", 0f);
    }

    public void SetAvatarShadow()
    {
        if (m_BlobShadow == null || AvAvatar.pObject == null)
            return;
        var shadow = m_BlobShadow.Copy(AvAvatar.pObject);
        mAvatarShadow = shadow.Get<ActivateShadow>();
        if (mAvatarShadow != null)
            mAvatarShadow.pQualitySettingsBasedShadow = true;
        if (shadow.Get<Projector>() is { } projector)
            projector.Ignored |= LayerMask.Of("Default");
    }

    protected override void Init()
    {
        AvAvatar.SetActive(true);
        if (AvAvatar.pObject.OrNull() is { } figure)
        {
            Steer(false);
            AvAvatar.SetScale(new Vector3(Size));
            mNavMeshAgent = figure.Add<NavigationAgent>();
            mNavMeshLinkNavigation = figure.Add<NavMeshLinkNavigation>();
            mNavMeshLinkNavigation._DollhouseNavigation = this;
            mAnimator = figure.GetBelow<Animator>();
            SetAvatarShadow();
            mNavMeshAgent.Speed = _Speed;
            mNavMeshAgent.Radius = _Radius;
            mNavMeshAgent.TurnSpeed = _AngularSpeed;
            mNavMeshAgent.Acceleration = _Acceleration;
            mNavMeshAgent.Priority = AvoidancePriority;
            AvAvatar.pState = AvatarState.IDLE;
            SetAnimSpeed(0);
            base.Init();
        }
        SetPosition(_StartMarker.Position);
    }

    protected override void OnDestinationReached()
    {
        base.OnDestinationReached();
        AvAvatar.pState = AvatarState.IDLE;
        SetAnimSpeed(0);
        if (!TryRest())
            FaceCamera();
    }

    protected override void OnWaitDone()
    {
        StandUp();
        mFacing.End();
        base.OnWaitDone();
        SetAnimSpeed(pWalk);
        AvAvatar.pState = AvatarState.MOVING;
    }

    protected override void OnPause()
    {
        if (!mIsPaused)
        {
            mPausedState = AvAvatar.pState;
            mPausedSpeed = GetAnimSpeed();
        }
        base.OnPause();
        AvAvatar.pState = AvatarState.PAUSED;
        SetAnimSpeed(0);
    }

    protected override void OnResume()
    {
        base.OnResume();
        AvAvatar.pState = mPausedState;
        SetAnimSpeed(mPausedSpeed);
    }

    /// <summary>Called when an item has been placed in a room: the avatar stops to look.</summary>
    protected override void OnRoomItemSwap()
    {
        if (!mIsInitialized || mNavMeshAgent.OrNull() is not { } agent)
            return;
        StandUp();
        if (agent.IsOnLink)
        {
            if (mNavMeshLinkNavigation != null)
                mNavMeshLinkNavigation.StopOffLinkMovement();
            agent.CompleteLink();
            AvAvatar.position = agent.NextPoint;
        }
        OnDestinationReached();
    }

    // Lets the avatar sit or lie down on the nearest furniture that is made for it. Returns true if it rests.
    private bool TryRest()
    {
        if (mFloor != null)
            return true;
        if (
            Chance.Value < _Restless
            || GetCurrentRoom().OrNull() is not { } room
            || AvAvatar.pObject.OrNull() is not { } figure
            || mAnimator == null
        )
            return false;
        var seats = room.GetAllBelow<RoomObject>().FindAll(thing => SeatOf(thing) + BedOf(thing) > 0);
        if (seats.Count == 0)
            return false;
        var seat = seats.MinBy(seat => Vector3.Distance(seat.Transform.Position, figure.Transform.Position))!;
        var isBed = BedOf(seat) > 0;
        var place = seat.Transform;
        mFloor = figure.Transform.Position;
        mSeat = seat;
        mSeatPlace = place.Position;
        figure.Transform.Position = place.Position + new Vector3(0, SeatOf(seat) + BedOf(seat), isBed ? 0 : SeatFront);
        mFacing.TurnTo(place.Rotation * Maths.Turn(0, isBed ? -90 : 0, 0));
        HopFrom(mFloor.Value);
        mAnimator.Play(isBed ? Sleeping : Sitting);
        if (!isBed && FindMeal(room, place.Position) is { } food)
            figure.Add<Snack>()._Food = food;
        return true;
    }

    // Returns the food on a table next to a seat, or null.
    private static Template? FindMeal(SceneObject room, Vector3 seat) =>
        room.GetAllBelow<RoomObject>()
            .Find(thing =>
                thing.pUserItemData?.Item?.HasAttribute(Meal) == true
                && Vector3.Distance(thing.Transform.Position, seat) < AtTable
            )
            ?.pUserItemData?.Item?.GetAttribute(Meal, "")
            is { } food
            ? Library.Load<Template>(food)
            : null;

    private void StandUp()
    {
        if (mFloor is not { } floor || AvAvatar.pObject == null)
            return;
        mFloor = null;
        var seat = AvAvatar.position;
        AvAvatar.pObject.Transform.Position = floor;
        HopFrom(seat);
        Destroy(AvAvatar.pObject.Get<Snack>());
        if (mAnimator != null)
            mAnimator.Play("Idle");
    }

    // Starts a hop from a position. If the previous hop hasn't ended, its remaining offset is added.
    private void HopFrom(Vector3 place)
    {
        mHop = place + mHop * Math.Max(mHopLeft, 0) - AvAvatar.position;
        mHopLeft = 1;
    }

    private static float SeatOf(RoomObject thing) => thing.pUserItemData?.Item?.GetAttribute("Sit", 0f) ?? 0;

    private static float BedOf(RoomObject thing) => thing.pUserItemData?.Item?.GetAttribute("Lie", 0f) ?? 0;

    private void FaceCamera()
    {
        if (AvAvatar.pObject != null)
            mFacing.Look(_DollhouseManager._Camera.Transform.Position - AvAvatar.position);
    }

    // Enables the avatar's own controller, or disables it, since it would overwrite this movement in every tick.
    private void Steer(bool byItself)
    {
        if (AvAvatar.pObject == null)
            return;
        mController = AvAvatar.pObject.Get<AvatarController>();
        mGestures = AvAvatar.pObject.GetBelow<AvatarAnim>(true);
        if (mController != null)
            mController.Enabled = byItself;
        if (mGestures != null)
            mGestures.Enabled = byItself;
    }
}
