namespace DEZidaz.AI;

/// <summary>Follows a navigation mesh path to the target, including off-mesh links between rooms.</summary>
public class AIBehavior_PathTo : AIBehavior
{
    /// <summary>Meters from the end of an off-mesh link at which it counts as crossed.</summary>
    private const float LinkEnd = .1f;

    // Cross-fade times in seconds, between gaits and into standing.
    private const float Fade = .3f;
    private const float Rest = .2f;

    /// <summary>
    /// Thresholds for changing gait, as shares from walking (0) to running (1); two of them for hysteresis.
    /// </summary>
    private const float SlowDown = .4f;
    private const float SpeedUp = .6f;

    /// <summary>Search radii for snapping to the navigation mesh, in meters, tried in turn.</summary>
    private static readonly float[] mReaches = [.01f, 3, 5200];

    public AITarget _Target = new();
    public float _DisablePathFindingIfFartherThan = 30;
    public float _ArriveWhenCloserThan = .05f;
    public string _BoneName = "";
    public string _IdleStandAnim = "IdleStand";
    public float _WalkSpeed = 3;
    public float _RunSpeed = 5;
    public float _WalkWhenCloserThan = 7;
    public float _RunWhenFartherThan = 10;

    /// <summary>Limits the walking speed to that of the avatar.</summary>
    public bool _WalkWithAvatarSpeed;
    public string _WalkAnim = "Walk";
    public string _RunAnim = "Run";
    public bool _DisableNavAgentOnTerminate = true;

    /// <summary>Navigation areas that it may enter besides the default one.</summary>
    public string[] _NavMeshMaskAreas = [];

    [Living]
    protected NavigationAgent? mAgent
    {
        get => field.OrNull();
        set;
    }

    protected Transform? mBone;

    internal int AreaMask =>
        _NavMeshMaskAreas.Aggregate(1, (mask, name) =>
            Navigation.Area(name) is >= 0 and var area ? mask | 1 << area : mask
        );

    public override void OnStart(AIActor inActor)
    {
        base.OnStart(inActor);
        mAgent = mAgent == null ? inActor.Get<NavigationAgent>() : mAgent;
        if (mAgent != null)
            mAgent.Enabled = false;
        foreach (var reach in mReaches)
        {
            if (!Navigation.Nearest(inActor.Position, out var place, reach, 1))
                continue;
            inActor.transform.Position = place;
            break;
        }
        if (mAgent == null)
        {
            mAgent = inActor.Owner.Add<NavigationAgent>();
            mAgent.Acceleration = 1000;
            mAgent.TurnSpeed = 300;
            mAgent.CrossesLinks = false;
        }
        _Target.Actor = inActor;
        mAgent.Enabled = true;
        mAgent.Destination = _Target.GetLocation();
        mAgent.IsStopped = false;
        mBone = AIBones.Find(inActor, false, _BoneName);
        inActor.Clips.Play(_IdleStandAnim, Rest);
    }

    public override AIBehaviorState Think(AIActor inActor)
    {
        if (mAgent == null || mAgent.Status != NavigationStatus.Complete)
            return State = AIBehaviorState.FAILED;
        _Target.Actor = inActor;
        var place = _Target.GetLocation();
        if (Vector3.Distance(place, inActor.Position) > _DisablePathFindingIfFartherThan)
        {
            mAgent.Enabled = false;
            return State = AIBehaviorState.FAILED;
        }
        SetSpeed(GetSpeed(inActor));
        SetDestination(place, inActor);
        if (HasArrived(inActor))
            return State = AIBehaviorState.COMPLETED;
        if (mAgent.IsOnLink)
            CrossLink(inActor);
        return State = AIBehaviorState.ACTIVE;
    }

    public override void OnTerminate(AIActor inActor)
    {
        base.OnTerminate(inActor);
        if (_DisableNavAgentOnTerminate && mAgent != null)
            mAgent.Enabled = false;
    }

    public bool HasArrived(AIActor inActor) =>
        mAgent is { HasPath: true, Status: NavigationStatus.Complete }
        && mAgent.RemainingDistance < _ArriveWhenCloserThan + AIBones.ReachOf(inActor, mBone);

    public void SetSpeed(float inSpeed)
    {
        if (mAgent != null)
            mAgent.Speed = inSpeed;
    }

    /// <summary>Returns the speed and plays the matching gait. Hysteresis keeps the gait from flickering.</summary>
    public virtual float GetSpeed(AIActor inActor)
    {
        var walk = _WalkSpeed;
        var clips = inActor.Clips;
        if (_WalkWithAvatarSpeed && inActor.GetAvatar()?.Get<AvatarController>() is { } figure)
            walk = Math.Min(walk, Math.Max(figure.pVelocity.Length(), walk / 3));
        if (!clips.Has(_WalkAnim))
            return walk;
        _Target.Actor = inActor;
        var share = AIBehavior_PetMoveTo_OnFloor.ShareOf(
            Vector3.Distance(_Target.GetLocation(), inActor.Position),
            _WalkWhenCloserThan + GetRoom(inActor),
            _RunWhenFartherThan + GetRoom(inActor)
        );
        var runs = clips.IsPlaying(_RunAnim);
        var walks = clips.IsPlaying(_WalkAnim);
        var wantsRun = runs ? share >= SlowDown : share > (walks ? SpeedUp : SlowDown);
        if (wantsRun != runs || !runs && !walks)
            clips.Play(wantsRun ? _RunAnim : _WalkAnim, Fade);
        return wantsRun ? _RunSpeed : walk;
    }

    public virtual void SetDestination(Vector3 inPlace, AIActor inActor)
    {
        if (mAgent != null)
            mAgent.Destination = inPlace;
    }

    /// <summary>Distance in meters that it keeps from its target, which doesn't count toward running.</summary>
    protected virtual float GetRoom(AIActor inActor) => 0;

    private void CrossLink(AIActor actor)
    {
        var walker = mAgent!.Transform;
        walker.Position = Maths.MoveTowards(walker.Position, mAgent.LinkEnd, mAgent.Speed * actor.DeltaTime);
        if (AITurns.Along(walker.Forward) is { } ahead)
            walker.Rotation = ahead;
        if (Vector3.Distance(walker.Position, mAgent.LinkEnd) < LinkEnd)
            mAgent.CompleteLink();
    }
}
