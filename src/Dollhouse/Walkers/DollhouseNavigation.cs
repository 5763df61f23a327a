/*
 * Sends a character from room to room over the navigation mesh. A subclass supplies mNavMeshAgent
 * and calls Init; before that, Update and Pause do nothing. Update notices arrival,
 * OnDestinationReached clears the path and starts WaitHere, and once that ends GetNextDestination
 * supplies the next marker. House events rebuild or extend the room lists and pause the walk in
 * build mode. Subclasses hook into arrival, pause, resume and the end of a wait.
 */
namespace DEZidaz;

using System.Collections;

/// <summary>Base class for characters that wander from room to room, preferably to those that they haven't visited lately.</summary>
public class DollhouseNavigation : Component
{
    private const float Near = .1f;

    public DollhouseManager _DollhouseManager;
    public float _Speed = 1.5f;
    public float _AngularSpeed = 360;
    public float _Acceleration = 8;
    public float _Radius = .3f;

    /// <summary>Waiting time at each destination, in seconds.</summary>
    public MinMax _WaitTime = new(3, 8);

    protected readonly Dictionary<int, List<NavigationData>> mNavigationData = [];
    /// <summary>
    /// Rooms free to be chosen. A room is either here or in mRecentlyVisitedRooms, and
    /// GetNextDestination moves it between the two.
    /// </summary>
    protected readonly List<NavigationData> mLowCostRooms = [];
    protected readonly Queue<NavigationData> mRecentlyVisitedRooms = [];
    protected NavigationAgent? mNavMeshAgent;
    protected NavMeshLinkNavigation? mNavMeshLinkNavigation;
    protected Animator? mAnimator;
    /// <summary>
    /// True from arrival until OnWaitDone or SetPosition; it keeps Update from choosing a
    /// destination although the path is gone.
    /// </summary>
    protected bool mWaiting;
    protected int mRecentQueueCount;
    protected int mTotalRooms;
    protected bool mIsInitialized;
    protected bool mIsPaused;

    private Routine? mWait;

    public bool pIsPaused => mIsPaused;

    private bool pStands =>
        mIsInitialized && mNavMeshAgent.OrNull() is { } agent && (agent.IsOnLink || agent.IsOnSurface);

    protected override void Start()
    {
        _DollhouseManager.OnDollhouseUpdated += UpdateNavigation;
        _DollhouseManager.OnDollhouseBuildMode += Pause;
        DollhouseRoom.OnItemSwapped += OnRoomItemSwap;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _DollhouseManager.OnDollhouseUpdated -= UpdateNavigation;
        _DollhouseManager.OnDollhouseBuildMode -= Pause;
        DollhouseRoom.OnItemSwapped -= OnRoomItemSwap;
        mIsInitialized = false;
        SetAnimSpeed(0);
        Destroy(mNavMeshLinkNavigation);
        Destroy(mNavMeshAgent);
    }

    protected virtual void Init() => mIsInitialized = true;

    protected override void Update()
    {
        if (!pStands)
            return;
        var agent = mNavMeshAgent!;
        // A partial path means that the destination can't be reached, so the character stops and chooses another one.
        if (
            agent.HasPath
            && !agent.IsOnLink
            && agent.RemainingDistance < Near
            && (!mWaiting || agent.Status == NavigationStatus.Partial)
        )
            OnDestinationReached();
        // GetNextDestination comes last because each call marks a room as visited; it may run only
        // when its result is used.
        if (!agent.HasPath && !mWaiting && GetNextDestination() is { } place)
            agent.Destination = place;
    }

    public virtual void UpdateNavigation(SceneObject? room, int floor)
    {
        // A room and its floor add just that room; null or -1 reads the whole house anew and
        // forgets which rooms were visited.
        if (room != null && floor != -1)
        {
            Add(room, floor);
        }
        else
        {
            mTotalRooms = 0;
            mNavigationData.Clear();
            mRecentlyVisitedRooms.Clear();
            mLowCostRooms.Clear();
            foreach (var (number, rooms) in _DollhouseManager.pRoomDict)
            {
                mNavigationData[number] = [];
                foreach (var one in rooms)
                    if (one._Object.Get<DollhouseRoom>() is { _NavigationMarkers.Count: > 0 })
                        Add(one._Object, number);
            }
        }
        StartRoutine(_DollhouseManager.StairReset());
        // Half of the rooms, rounded down, are held back as recently visited: 2 of 5.
        mRecentQueueCount = mTotalRooms / 2;
    }

    public void Pause(bool pause)
    {
        // Whoever lies in a bed isn't on the navigation mesh, but has to stay there, too.
        if (!mIsInitialized || mNavMeshAgent == null)
            return;
        if (pause)
            OnPause();
        else if (mIsPaused)
            OnResume();
        mNavMeshAgent.IsStopped = pause;
    }

    public void SetPosition(Vector3 position)
    {
        if (!mIsInitialized || mNavMeshAgent.OrNull() is not { } agent)
            return;
        // A crossing in progress has to end before the warp, or it would go on moving the
        // character from its old place.
        if (agent.IsOnLink && mNavMeshLinkNavigation != null)
            mNavMeshLinkNavigation.StopOffLinkMovement();
        agent.Warp(position);
        // With mWaiting still set, OnDestinationReached would only clear the path; reset, it
        // replaces the old wait by a full new one.
        mWaiting = false;
        mIsPaused = false;
        OnDestinationReached();
    }

    public void SetAnimSpeed(float speed)
    {
        if (mAnimator != null)
            mAnimator.Set("fSpeed", speed);
    }

    public float GetAnimSpeed() => mAnimator == null ? 0 : mAnimator.GetFloat("fSpeed");

    public SceneObject? GetCurrentRoom() => mIsInitialized && mNavMeshAgent != null ? mNavMeshAgent.Ground : null;

    protected virtual void OnDestinationReached()
    {
        // A partial path can bring the character here during a wait; then the running wait goes on
        // and only the path is dropped.
        if (!mWaiting)
        {
            mWaiting = true;
            mWait?.Stop();
            mWait = StartRoutine(WaitHere());
        }
        mNavMeshAgent!.ResetPath();
    }

    protected virtual void OnRoomItemSwap() { }

    protected virtual void OnPause() => mIsPaused = true;

    protected virtual void OnResume() => mIsPaused = false;

    protected virtual void OnWaitDone()
    {
        mWaiting = false;
        // SetPosition clears mIsPaused but not the agent's stop, so the stop is released here at
        // the latest.
        Pause(false);
    }

    /// <summary>
    /// Picks a random room that wasn't visited lately and a random marker in it. With 5 rooms and a
    /// queue of 2, a room chosen now is out of the draw for the next two choices.
    /// </summary>
    protected Vector3? GetNextDestination()
    {
        // Rooms may have been destroyed since the last choice; they are sorted out before the
        // draw.
        if (mLowCostRooms.RemoveAll(data => data._Room == null) > 0)
            mNavMeshAgent!.ResetPath();
        // Without any room, the character stays where it is.
        if (mLowCostRooms.Count + mRecentlyVisitedRooms.Count == 0)
            return null;
        var room =
            mLowCostRooms.Count > 0
                ? mLowCostRooms[Chance.Range(0, mLowCostRooms.Count)]
                : mRecentlyVisitedRooms.Dequeue();
        // The oldest room returns only after the draw, so it can't be chosen in this round. With a
        // single room the limit would be 0 and Dequeue would fail on the empty queue, hence at
        // least 1.
        if (mRecentlyVisitedRooms.Count >= Math.Max(mRecentQueueCount, 1))
            mLowCostRooms.Add(mRecentlyVisitedRooms.Dequeue());
        mRecentlyVisitedRooms.Enqueue(room);
        mLowCostRooms.Remove(room);
        // The cleanup above covers only mLowCostRooms, so a room taken from the queue has its
        // object checked here.
        if (room._RoomMarkers.Count > 0 && room._Room != null)
            return room._RoomMarkers[Chance.Range(0, room._RoomMarkers.Count)].Position;
        ZVDebug.Log("Returning default nav position");
        return Vector3.Zero;
    }

    private IEnumerator WaitHere()
    {
        yield return Wait.Seconds(Chance.Range(_WaitTime.Min, _WaitTime.Max));
        // A wait that runs out in build mode is prolonged until the pause ends, so the character
        // doesn't set off in between.
        while (mIsPaused)
            yield return null;
        OnWaitDone();
    }

    private void Add(SceneObject room, int floor)
    {
        foreach (var link in room.GetAll<NavigationLink>())
            link.Enabled = true;
        if (room.Get<NavigationSurface>() is { } surface)
            surface.Build();
        var data = new NavigationData(room, room.Get<DollhouseRoom>()?._NavigationMarkers ?? []);
        if (!mNavigationData.TryGetValue(floor, out var rooms))
            mNavigationData[floor] = rooms = [];
        rooms.Add(data);
        mLowCostRooms.Add(data);
        // DollhouseWumbleNavigation compares this count before and after an update to see whether
        // rooms were added or lost.
        mTotalRooms++;
    }
}
