/*
 * Runs a character's behavior tree in each update and answers the nodes' questions about the
 * avatar, camera, clips and ground. Update measures the elapsed time, lets the tree think and then
 * looks for the tree's state machine. SetState keeps the requested index in mState, so the state
 * can still be entered when the state machine turns up later. Subclasses override the virtual
 * methods to answer for their own kind of character.
 */
namespace DEZidaz.AI;

/// <summary>Character controlled by a behavior tree.</summary>
public class AIActor : ZVBehaviour
{
    public AIBehavior? _BehaviorsRoot;
    public ClipPlayer? _Animation;
    public bool _CanFly;
    public Character? _Character;
    public SoundMapper _SoundMapper = new();
    public float _GroundCheckStartHeight = 2;
    public float _GroundCheckDist = 20;
    public List<AnimationData> _AnimationDataList = [];

    /// <summary>Result set by functions that <see cref="AIBehavior_FuncCall"/> calls.</summary>
    [NotInScene]
    public AIBehaviorState BehaviorFunctionCallResult = AIBehaviorState.FAILED;

    /// <summary>Seconds since the last update of the tree.</summary>
    [NotInScene]
    public float DeltaTime;

    [Living]
    protected AIBehavior_FSM? mFSMCharacter
    {
        get => field.OrNull();
        set;
    }

    /// <summary>
    /// Last requested index, kept even while there is no state machine to enter it.
    /// </summary>
    private int mState = -1;
    private double mLastUpdateTime = -1;

    [Living]
    private AIBehavior_PlayAnim? mCustomPlayAnim
    {
        get => field.OrNull();
        set;
    }

    public Vector3 Position => transform.Position;
    public ActorClips Clips => new(Owner);

    /// <summary>Another actor that controls this one; unused so far.</summary>
    public AIActor? pController { get; set; }
    public bool pHasController => pController != null;
    public AIBehavior_PlayAnim? pCustomPlayAnim => mCustomPlayAnim;

    /// <summary>
    /// True while the state machine is in a valid state; otherwise the character's own idle behavior applies.
    /// </summary>
    public bool pIsAtWork => mFSMCharacter is { } modes && modes.IsCurrentStateValid();

    /// <summary>For debugging: names of the active nodes of the tree.</summary>
    public string GetThoughts() =>
        _BehaviorsRoot == null
            ? ""
            : string.Join(
                ", ",
                _BehaviorsRoot
                    .Owner.GetAllBelow<AIBehavior>()
                    .Where(one => one.State == AIBehaviorState.ACTIVE)
                    .Select(one => one.Owner.Name)
            );

    public virtual void SetState(int inIndex)
    {
        // Stored before the search, because UpdateCharacterFSM may find the state machine right
        // here, and the base UpdateStateMap then enters mState.
        mState = inIndex;
        UpdateCharacterFSM();
        mFSMCharacter?.MoveToState(inIndex, this, false);
    }

    /// <summary>Finds the tree's state machine as soon as the tree has loaded.</summary>
    public virtual void UpdateCharacterFSM()
    {
        if (mFSMCharacter != null || _BehaviorsRoot == null)
            return;
        // Assigned before UpdateStateMap runs: that calls SetState, which comes back into this
        // method and must leave at the check above instead of searching again.
        mFSMCharacter = _BehaviorsRoot.Owner.GetBelow<AIBehavior_FSM>();
        if (mFSMCharacter != null)
            UpdateStateMap();
    }

    public virtual void UpdateStateMap() => SetState(mState);

    public virtual void DoAction(string inAction, params object[] inValues) { }

    public virtual Transform GetTransformOnFlying() => transform;

    public virtual bool CanFly() => _CanFly && AvAvatar.IsFlying();

    public virtual bool IsFlying() => false;

    public virtual string GetAnimationName(string inAction) =>
        _AnimationDataList.Find(one => one._Action == inAction)?._Name ?? "";

    public virtual Transform? GetAvatar() => AvAvatar.pObject == null ? null : AvAvatar.pObject.Transform;

    public virtual Transform? GetAvatarTarget() => null;

    public virtual Camera? GetCamera() => Camera.Main;

    public virtual void TeleportTo(Vector3 inPosition, Quaternion inRotation, bool inEffect) =>
        transform.Position = inPosition;

    public virtual void FallToGround()
    {
        // The probe starts above the actor, so that ground slightly higher than its origin can be
        // found too. Without a hit the actor drops by _GroundCheckDist: at Y 5 with the default
        // values, the probe starts at 7 and a miss puts the actor at -15.
        var place = Position;
        if (
            Utilities.GetGroundHeight(place + Vector3.UnitY * _GroundCheckStartHeight, _GroundCheckDist, out var height)
            == null
        )
            height = place.Y - _GroundCheckDist;
        transform.Position = place with { Y = height };
    }

    public void PlayCustomAnim(string inName, WrapMode inMode, int inLoops)
    {
        // Looked up by the child's name on first use and then kept. Without a tree or such a
        // child, the call does nothing.
        if (mCustomPlayAnim == null && _BehaviorsRoot != null)
            mCustomPlayAnim = Utilities
                .FindChildTransform(_BehaviorsRoot.Owner, "PlayCustomAnim")
                ?.Get<AIBehavior_PlayAnim>();
        if (mCustomPlayAnim is not { } leaf)
            return;
        leaf._AnimName = inName;
        leaf._NumLoops = inLoops;
        leaf.OnStart(this);
        leaf.State = AIBehaviorState.INACTIVE;
        leaf._Mode = inMode;
    }

    public void PlaySound(string inName) => Effects.Play(_SoundMapper.GetAudioClip(inName));

    public void PlayRandomSound(string inName) => Effects.Play(_SoundMapper.GetRandomAudioClip(inName));

    protected override void Update()
    {
        base.Update();
        // 0 in the first update, as mLastUpdateTime is still -1, and never negative, even if the
        // clock jumps back. From 10.00 to 10.05 it gives .05.
        DeltaTime = mLastUpdateTime > 0 ? (float)Math.Max(Clock.Game - mLastUpdateTime, 0) : 0;
        mLastUpdateTime = Clock.Game;
        if (_BehaviorsRoot != null)
            _BehaviorsRoot.Think(this);
        // Comes after Think, so that a state machine that appears during it is found in the same
        // update. Once one is found, the call returns at once.
        UpdateCharacterFSM();
    }
}
