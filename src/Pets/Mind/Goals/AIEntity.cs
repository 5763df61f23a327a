/*
 * On each update, an entity with directives first gathers stimuli and then runs its top goal.
 * GatherStimulus walks the emitters in AIManager, where entities with stimuli register in OnEnable
 * and leave in OnDisable. It compares their distance with this entity's range for that sense plus
 * the stimulus's own range. The sense ranges are sums over mCurrentStates, so change that list
 * through AddStateToCurrent and RemoveStateFromCurrent, which recompute them. Both perceiver and
 * emitter need pObject, which AttachAI sets.
 */
namespace DEZidaz.AI;

/// <summary>
/// Goal-based AI. Stimuli from nearby entities push goals on a stack; the action of the highest-priority goal runs
/// until it is done.
/// </summary>
public partial class AIEntity : Component
{
    public AIStateData[] _States = [];

    /// <summary>Goals that it can pursue; an entity without any only emits stimuli.</summary>
    public AIDirective[] _Directives = [];

    /// <summary>Stimuli that it emits to others.</summary>
    public AIGoalData[] _Stimuli = [];
    /// <summary>
    /// While false, others ignore its stimuli and IsGoalObjectOK rejects goals aimed at it. Its own
    /// goals still run.
    /// </summary>
    public bool _StimulusOn = true;

    /// <summary>Draws the goal stack on screen, for debugging.</summary>
    public bool _Debug;
    public Vector2 _DebugPos = new(0, 100);

    public AIGoal[] mDebugGoals = [];

    /// <summary>Sorted by priority; the first goal is the active one.</summary>
    public readonly List<AIGoal> mGoalStack = [];
    public readonly List<AIStateData> mCurrentStates = [];
    /// <summary>
    /// Indexed by AIStimulus. Derived from mCurrentStates by UpdateStimulusRanges, so don't set it
    /// by hand.
    /// </summary>
    public readonly float[] mStimulusRanges = new float[(int)AIStimulus.NUMBERSTIMULUS];

    /// <summary>The scene object that this AI controls.</summary>
    [NotInScene, Living]
    public SceneObject? pObject
    {
        get => field.OrNull();
        set;
    }

    /// <summary>Receives the message "AIDirectiveDone" with each completed goal.</summary>
    [NotInScene, Living]
    public SceneObject? pMessageObject
    {
        get => field.OrNull();
        set;
    }

    /// <summary>Attaches an AI template to an object, unless it has one already.</summary>
    public static AIEntity? AttachAI(SceneObject inObject, string inTemplateName)
    {
        if (GetObjectAIEntity(inObject) is { } known)
            return known;
        if (ResourceManager.LoadAssetFromResources<Template>(inTemplateName) is not { } template)
            return null;
        var copy = template.Copy(inObject);
        copy.Transform.ResetPlace();
        ZVDebug.Log($"AI {copy.Name} attached to {inObject.Name}");
        if (copy.Get<AIEntity>() is not { } entity)
            return null;
        // Without this, GatherStimulus returns early and other entities skip this one as an
        // emitter.
        entity.pObject = inObject;
        return entity;
    }

    public static void DetachAI(SceneObject inObject)
    {
        if (GetObjectAIEntity(inObject) is not { } entity)
            return;
        // Unparented first, so that GetObjectAIEntity no longer finds the entity below the object,
        // even if it is not destroyed yet.
        entity.Owner.SetParent(null);
        Destroy(entity.Owner);
    }

    public static void ActivateAI(SceneObject inObject, bool inOn)
    {
        if (GetObjectAIEntity(inObject) is not { } entity)
            return;
        Utilities.SetChildrenActive(entity.Owner, inOn);
        entity.Enabled = inOn;
    }

    public static AIEntity? GetObjectAIEntity(SceneObject? inObject) =>
        inObject == null ? null : inObject.GetBelow<AIEntity>();

    public void EnableAI() => Enabled = true;

    public void DisableAI() => Enabled = false;

    /// <summary>
    /// Lets stimuli that reached their `_ActiveCounter` trigger again.
    /// </summary>
    public void ResetStimuli()
    {
        foreach (var stimulus in _Stimuli)
            stimulus._UsedCounter = 0;
    }

    public void SetStimulasOnOff(bool inOn) => _StimulusOn = inOn;

    public AIStateData? FindStateData(string inName) => Array.Find(_States, state => state._Name == inName);

    public AIStateData? FindStateInCurrent(string inName) => mCurrentStates.Find(state => state._Name == inName);

    public AIDirective? FindDirective(string inName) => Array.Find(_Directives, directive => directive._Name == inName);

    /// <summary>
    /// A state that is already current is returned as it is, so its ranges count only once. Returns
    /// null for a name that is not in `_States`.
    /// </summary>
    public AIStateData? AddStateToCurrent(string inName)
    {
        if (FindStateInCurrent(inName) is { } known)
            return known;
        if (FindStateData(inName) is not { } state)
            return null;
        mCurrentStates.Add(state);
        UpdateStimulusRanges();
        return state;
    }

    public void RemoveStateFromCurrent(string inName)
    {
        if (FindStateInCurrent(inName) is not { } state)
            return;
        mCurrentStates.Remove(state);
        UpdateStimulusRanges();
    }

    /// <summary>
    /// Rebuilt from zero, so it can be called at any time. Two current states with visual ranges 10
    /// and 5 give 15; with no state the ranges are 0 and only the stimulus's own range counts.
    /// </summary>
    public void UpdateStimulusRanges()
    {
        Array.Clear(mStimulusRanges);
        foreach (var state in mCurrentStates)
        {
            mStimulusRanges[(int)AIStimulus.VISUAL] += state._VisualRange;
            mStimulusRanges[(int)AIStimulus.AUDITORY] += state._AuditoryRange;
            mStimulusRanges[(int)AIStimulus.REACTIONARY] += state._ReactionRange;
        }
    }

    /// <summary>Collects stimuli in range and pushes the matching goals.</summary>
    public void GatherStimulus()
    {
        if (pObject is not { } self)
            return;
        // Runs backward and checks the index again, because activating a goal can shrink the list:
        // WyrmlingPickUp disables the entity of the object it picks up.
        for (var i = AIManager.pStimulusList.Count - 1; i >= 0; i--)
        {
            if (
                i >= AIManager.pStimulusList.Count
                || AIManager.pStimulusList[i].OrNull() is not { _StimulusOn: true, Enabled: true } emitter
                || emitter.pObject is not { } thing
            )
                continue;
            var distance = Vector3.Distance(thing.Transform.Position, self.Transform.Position);
            foreach (var stimulus in emitter._Stimuli)
            {
                // A stimulus that is used up also blocks those listed after it.
                if (stimulus._ActiveCounter != -1 && stimulus._UsedCounter >= stimulus._ActiveCounter)
                    break;
                // With a sense range of 10 and a stimulus range of 5, the stimulus is noticed
                // below 15 meters, but not at exactly 15.
                if (distance >= mStimulusRanges[(int)stimulus._Type] + stimulus._Range)
                    continue;
                // Counted before the directive lookup, so an entity that has no use for the
                // stimulus uses it up too. It also counts on every tick in range: an
                // `_ActiveCounter` of 3 can be spent by one entity in three ticks.
                stimulus._UsedCounter++;
                if (FindDirective(stimulus._DirectiveName) is { } directive)
                    AddGoalToStack(directive, stimulus._Priority, thing, emitter);
            }
        }
    }

    public void EvaluateEntity()
    {
        EvaluateStack();
        GatherStimulus();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        // Entities that only perceive stay out of the list, which each perceiver walks on every
        // update.
        if (_Stimuli.Length > 0)
            AIManager.AddStimulus(this);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        // Does nothing for an entity that was never registered.
        AIManager.RemoveStimulus(this);
    }

    protected override void Start()
    {
        base.Start();
        UpdateStimulusRanges();
    }

    protected override void Update()
    {
        if (_Debug)
            ShowGoals();
        if (_Directives.Length == 0)
            return;
        // Gathering comes first, so a goal triggered in this update can already run in it.
        EvaluateEntity();
        UpdateEntity();
    }

    private void ShowGoals()
    {
        DeveloperView.Label($"{pObject?.Name}:{Owner.Name}", new Rect(_DebugPos.X, _DebugPos.Y, 400, 20));
        for (var i = 0; i < mGoalStack.Count; i++)
            DeveloperView.Label(
                mGoalStack[i].GetDebugString(),
                new Rect(_DebugPos.X, _DebugPos.Y + 20 * (i + 1), 400, 20)
            );
    }
}
