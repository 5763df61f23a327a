/*
 * Drives a raised pet's behavior tree and connects it to the RaisedPet component, which supplies
 * the avatar, follow target, camera and movement. SetState takes a mode, creates the tree's root
 * on first use and translates the mode to a state index through mStateMap. That map can only be
 * filled once the state machine has been found, so until then _State holds the request, and
 * UpdateStateMap replays it. Goals from toys go to an arbiter inside the tree.
 */
namespace DEZidaz.AI;

using DEZidaz.Pet;

/// <summary>
/// AI of a raised pet: a behavior tree whose top state is set from outside. Toys can add goals to the play state.
/// </summary>
public class AIActor_Pet : AIActor
{
    /// <summary>
    /// Path of object names below the root's owner. Renaming one of these objects makes the lookup
    /// of the play arbiter fail.
    /// </summary>
    private const string PlayHolder = "AI_Root_Pet(Clone)/FSM_PetState/PetPlay/Actions";

    /// <summary>
    /// Modes without an entry, namely CINEMATIC, CUSTOM and IDLE, become index -1 in SetState.
    /// </summary>
    private static readonly (AIRaisedPetFSM Mode, string State)[] mStates =
    [
        (AIRaisedPetFSM.NORMAL, "Normal"),
        (AIRaisedPetFSM.PET_PLAY, "PetPlay"),
        (AIRaisedPetFSM.MOUNTED, "Mounted"),
        (AIRaisedPetFSM.SCIENCE_LAB, "ScienceLab"),
        (AIRaisedPetFSM.REST, "Rest"),
        (AIRaisedPetFSM.SWIMMING, "Swim"),
        (AIRaisedPetFSM.NAVMESHFOLLOW, "NavMeshFollow"),
        (AIRaisedPetFSM.SPLINEFOLLOW, "SplineFollow"),
    ];

    public AIRaisedPetFSM _State = AIRaisedPetFSM.CUSTOM;

    private readonly Dictionary<AIRaisedPetFSM, int> mStateMap = [];
    private AIBehavior_Arbiter? mPetPlayGoalHolder;

    [Living]
    private AIEvaluator? mPetPlayGoal
    {
        get => field.OrNull();
        set;
    }

    [Living]
    public RaisedPet? RaisedPet => field = field.OrNull() ?? Get<RaisedPet>();

    public void SetState(AIRaisedPetFSM inMode)
    {
        _State = inMode;
        if (_BehaviorsRoot == null)
            _BehaviorsRoot = MakeRoot();
        UpdateCharacterFSM();
        SetState(mStateMap.GetValueOrDefault(inMode, -1));
    }

    public override void UpdateStateMap()
    {
        if (mStateMap.Count > 0)
            return;
        foreach (var (mode, state) in mStates)
            mStateMap[mode] = mFSMCharacter!.FindStateIndex(state);
        SetState(_State);
    }

    /// <summary>Adds a toy's goal to the play state, in place of the previous one.</summary>
    public void PushPetPlayGoal(AIEvaluator inEvaluator, bool inCopy = false)
    {
        // The arbiter can only be found once its part of the tree exists; before that the goal is
        // dropped, not queued.
        if (!UpdatePetPlayGoalHolder())
            return;
        if (mPetPlayGoal is { } former)
            mPetPlayGoalHolder!.RemoveEvaluator(former, this);
        mPetPlayGoal = inEvaluator;
        // PushEvaluator doesn't do this itself, unlike Collect, which does it for the arbiter's
        // own children.
        inEvaluator.CheckForChildEvaluators();
        mPetPlayGoalHolder!.PushEvaluator(inEvaluator);
    }

    public void RemovePetPlayGoal(AIEvaluator inEvaluator)
    {
        if (!UpdatePetPlayGoalHolder())
            return;
        if (mPetPlayGoal == inEvaluator)
            mPetPlayGoalHolder!.RemoveEvaluator(inEvaluator, this);
        mPetPlayGoal = null;
    }

    public bool UpdatePetPlayGoalHolder()
    {
        // A failed search is repeated on the next call, so callers may try again while the tree is
        // still loading.
        if (mPetPlayGoalHolder == null)
            mPetPlayGoalHolder =
                _BehaviorsRoot == null ? null : _BehaviorsRoot.Owner.FindChild(PlayHolder)?.Get<AIBehavior_Arbiter>();
        return mPetPlayGoalHolder != null;
    }

    public override void DoAction(string inAction, params object[] inValues)
    {
        if (inAction != "MissionComplete")
            return;
        if (Get<PathFollower>() is { } follower)
            Destroy(follower);
        SetState(AIRaisedPetFSM.NORMAL);
    }

    public override Transform? GetAvatar() => RaisedPet?.mAvatar;

    public override Transform? GetAvatarTarget()
    {
        // The target is moved before it is returned, so each query has this side effect.
        RaisedPet?.UpdateAvatarTargetPosition();
        return RaisedPet?.mAvatarTarget;
    }

    public override Camera? GetCamera() => RaisedPet?.GetCamera() is { } own ? own : base.GetCamera();

    public override void TeleportTo(Vector3 inPosition, Quaternion inRotation, bool inEffect) =>
        RaisedPet?.TeleportTo(inPosition, inRotation, inEffect);

    public override void FallToGround()
    {
        if (RaisedPet is { } pet)
            pet.FallToGround();
        else
            base.FallToGround();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // Replaces a value set in the scene. No state is chosen until SetState is called with a
        // mapped mode.
        _State = AIRaisedPetFSM.CUSTOM;
    }

    protected override void Update()
    {
        // Without an enabled RaisedPet the tree stands still, and so does the time of the last
        // update. If the pet is disabled at 10 s and enabled at 15 s of game time, the next
        // DeltaTime is about 5.
        if (RaisedPet is { Enabled: true })
            base.Update();
    }

    // All pets share one behavior tree, unless their template brings its own.
    private AIBehavior_TemplateRef MakeRoot()
    {
        var root = new SceneObject("Mind");
        root.SetParent(Owner);
        return root.Add<AIBehavior_TemplateRef>();
    }
}
