namespace DEZidaz.AI;

/// <summary>Finds its way round whatever stands between, and over the links from room to room.</summary>
public class AIBehavior_PathTo : AIBehavior
{
    /// <summary>Metres from the end of a link at which it is crossed.</summary>
    private const float LinkEnd = .1f;

    // Seconds in which a clip goes over into another gait, and into standing.
    private const float Fade = .3f;
    private const float Rest = .2f;

    /// <summary>Shares of a run at which it changes its gait.</summary>
    private const float SlowDown = .4f;
    private const float SpeedUp = .6f;

    /// <summary>How far it looks for ground to stand on.</summary>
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

    /// <summary>Never much faster than the child's figure.</summary>
    public bool _WalkWithAvatarSpeed;
    public string _WalkAnim = "Walk";
    public string _RunAnim = "Run";
    public bool _DisableNavAgentOnTerminate = true;

    /// <summary>Areas that it may enter besides plain ground.</summary>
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

    /// <summary>Chooses the gait, too. One that is taken up is kept for a while, so that it doesn't change at every step.</summary>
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

    /// <summary>Metres that it keeps between itself and its target: these don't make it run.</summary>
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
