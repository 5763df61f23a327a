namespace DEZidaz.AI;

/// <summary>Makes a goal available to actors within a radius, such as a place to play at.</summary>
public class AIBeacon : Component
{
    public AIEvaluator? _EvaluatorRoot;

    /// <summary>In meters; 0 for unlimited.</summary>
    public float _Radius = 10;

    /// <summary>Only perceived by the child's own pets.</summary>
    public bool _OnlyMainAvatar;

    static AIBeacon() => Stage.Resetting += Beacons.Clear;

    public static List<AIBeacon> Beacons { get; } = [];

    public virtual AIEvaluator? GetEvaluator() => _EvaluatorRoot;

    public virtual bool CanBePerceivedBy(AIActor inActor, AIBehavior_Arbiter_BeaconScanner inScanner) =>
        (_Radius <= 0 || Vector3.Distance(inActor.Position, Transform.Position) <= _Radius)
        && (!_OnlyMainAvatar || AvAvatar.pObject != null && inActor.GetAvatar() == AvAvatar.pObject.Transform);

    protected override void Start()
    {
        base.Start();
        if (_EvaluatorRoot == null)
            _EvaluatorRoot = Owner.GetBelow<AIEvaluator>();
        if (_EvaluatorRoot == null)
            return;
        _EvaluatorRoot.CheckForChildEvaluators();
        Beacons.Add(this);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Beacons.Remove(this);
    }
}
