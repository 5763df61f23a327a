namespace DEZidaz.Gallery;

/// <summary>Pet in the debug scene for movement, which uses pathfinding to get from one marker to the next.</summary>
public sealed class MovesPet : Component
{
    public SceneObject _Goals;

    public string _Idle = "IdleStand";
    public string _Walk = "Walk";

    public float _SecondsBetween = 1;

    /// <summary>Number of markers that it has reached.</summary>
    public int pReached { get; private set; }

    private NavigationAgent mAgent;
    private ClipPlayer mPlayer;
    private float mWait;

    protected override void Start()
    {
        base.Start();
        mAgent = Owner.Get<NavigationAgent>()!;
        mPlayer = Owner.GetBelow<ClipPlayer>()!;
        mAgent.Destination = _Goals.GetChild(0).Transform.Position;
    }

    protected override void Update()
    {
        base.Update();
        var clip = mAgent.Velocity.LengthSquared() > .01f ? _Walk : _Idle;
        if (!mPlayer.IsPlaying(clip))
            mPlayer.CrossFade(clip, .2f);
        // In front of a closed door, the path is incomplete and the pet waits.
        if (mAgent.Status != NavigationStatus.Complete || mAgent.RemainingDistance > 0)
            return;
        mWait += Clock.Delta;
        if (mWait < _SecondsBetween)
            return;
        mWait = 0;
        pReached++;
        mAgent.Destination = _Goals.GetChild(pReached % _Goals.ChildCount).Transform.Position;
    }
}
