namespace Zidaz;

/// <summary>
/// Animation state machine: runs on this object and its descendants, with the clips of the clip player on the same
/// object. Changes to parameters and triggers take effect before the next Update at the latest.
/// </summary>
[Needs(typeof(ClipPlayer))]
public sealed class Animator : Component
{
    private readonly Dictionary<string, float> mValues = [];

    // Pending triggers in the order in which they were set. All layers consume them together.
    private readonly List<string> mTriggers = [];
    private readonly List<string> mUsed = [];
    private readonly Dictionary<StateBehaviour, StateBehaviour> mBehaviours = [];
    private StateMachine? mMachine;
    private LayerState[] mLayers = [];
    private ClipPlayer mPlayer = null!;

    /// <summary>The state machine to run. Setting it starts in the first state, with default parameters.</summary>
    public StateMachine? Machine
    {
        get => mMachine;
        set
        {
            if (mMachine == value)
                return;
            mMachine = value;
            mValues.Clear();
            mTriggers.Clear();
            foreach (var parameter in Parameters)
                mValues[parameter.Name] = parameter.Default;
            if (Created)
                Begin();
        }
    }

    [NotInScene]
    public float Speed { get; set; } = 1;

    public int LayerCount => mLayers.Length;

    public IReadOnlyList<AnimatorParameter> Parameters => mMachine == null ? [] : mMachine.Parameters;

    protected override void OnCreate()
    {
        mPlayer = Get<ClipPlayer>()!;
        Begin();
    }

    protected override void OnEnable()
    {
        Begin();
        AnimationSystem.Add(this);
    }

    protected override void OnDisable() => AnimationSystem.Remove(this);

    public bool HasState(string name, int layer = 0) =>
        (uint)layer < (uint)mLayers.Length && FindState(name, mLayers[layer]) != null;

    public AnimatorState GetState(int layer = 0)
    {
        if ((uint)layer >= (uint)mLayers.Length)
            return default;
        var current = mLayers[layer];
        return Describe(current);
    }

    public IReadOnlyList<Clip> GetClips(int layer = 0) =>
        (uint)layer < (uint)mLayers.Length && mLayers[layer].Head is { } head ? [head.Clip] : [];

    /// <summary>Starts a state immediately. Fades from the previous pose, unless a start time is given.</summary>
    public void Play(string state, int layer = 0, float normalizedTime = 0)
    {
        if ((uint)layer >= (uint)mLayers.Length || FindState(state, mLayers[layer]) is not { } found)
        {
            Log.Error($"{Name} has no state {state}.");
            return;
        }
        mPlayer.Stop();
        var left = mLayers[layer];
        // If the previous state was never displayed, its fade is continued. The very first state doesn't fade.
        var fade =
            normalizedTime > 0 ? 0
            : left.IsShown ? StateMachineReader.DefaultFade
            : left.FadeLength;
        if (fade > 0)
            mPlayer.Pose.SaveForFade();
        Enter(left, found, fade, normalizedTime);
    }

    public float GetFloat(string name) => mValues.GetValueOrDefault(name);

    public int GetInt(string name) => (int)mValues.GetValueOrDefault(name);

    public bool GetBool(string name) => mValues.GetValueOrDefault(name) != 0;

    public void Set(string name, float value)
    {
        if (mValues.ContainsKey(name))
            mValues[name] = value;
    }

    public void Set(string name, int value) => Set(name, (float)value);

    public void Set(string name, bool value) => Set(name, value ? 1f : 0f);

    /// <summary>Sets a trigger, pending until a transition uses it. One with the name of a state leads there from any state.</summary>
    public void Trigger(string name)
    {
        if (mValues.ContainsKey(name) && !mTriggers.Contains(name))
            mTriggers.Add(name);
    }

    public void Untrigger(string name) => mTriggers.Remove(name);

    public void SetWeight(int layer, float weight) => mLayers[layer].Weight = weight;

    /// <summary>Looks for new child objects and restarts in the first state.</summary>
    public void Rebind()
    {
        mPlayer.Pose.ClearBindings();
        Begin();
    }

    /// <summary>
    /// Evaluates the transitions. Each layer changes its state at most once, and not again in the next evaluation, so
    /// that code polling in Update or LateUpdate sees every state.
    /// </summary>
    internal void EvaluateTransitions()
    {
        var trigger = FindTrigger();
        foreach (var layer in mLayers)
        {
            if (layer.TakeFreshness())
                continue;
            var triggered = trigger == null ? null : FindTransition(layer, trigger);
            if ((triggered ?? FindTransition(layer, null)) is not { } way)
                continue;
            foreach (var condition in way.When)
                mUsed.Add(condition.Parameter);
            if (
                (FindState(way.To, layer) ?? EnterGroup(way.To, layer)) is not { } next
                || next == layer.State && next.Loops
            )
                continue;
            if (triggered != null)
                mPlayer.Stop();
            if (way.Fade > 0 && !mPlayer.OverridesStateMachine)
                mPlayer.Pose.SaveForFade();
            Enter(layer, next, way.Fade);
            layer.IsFresh = true;
        }
        foreach (var parameter in mUsed)
            mTriggers.Remove(parameter);
        mUsed.Clear();
    }

    internal void Sample(float seconds, List<ClipEvent> passed)
    {
        EvaluateTransitions();
        foreach (var layer in mLayers)
        {
            var told = passed.Count;
            layer.Advance(seconds * Speed, passed);
            // Events of a layer with weight 0 are dropped.
            if (layer.Weight <= 0)
                passed.RemoveRange(told, passed.Count - told);
        }
        // A named clip overrides the state machine until it ends.
        if (mPlayer.OverridesStateMachine || mLayers.Length == 0)
            return;
        var pose = mPlayer.Pose;
        pose.Begin();
        for (var i = 0; i < mLayers.Length; i++)
        {
            var layer = mLayers[i];
            if (layer.Head is { } head)
                pose.Apply(
                    head.Clip,
                    head.PoseTime(layer.State.Loops ? WrapMode.Loop : WrapMode.Clamp),
                    i == 0 ? 1 : layer.Weight
                );
            if (i == 0 && layer.Fade < layer.FadeLength)
                pose.Fade(layer.Fade / layer.FadeLength);
        }
        pose.End();
    }

    private void Begin()
    {
        mLayers = mMachine == null ? [] : [.. mMachine.Layers.Select(layer => new LayerState(layer))];
        foreach (var layer in mLayers)
            Enter(layer, Choose(layer.Layer.Whole, layer), 0);
    }

    private void Enter(LayerState layer, MachineState state, float fade, float normalizedTime = 0)
    {
        var clip = mPlayer.Find(state.Clip);
        layer.Enter(state, clip, fade, normalizedTime);
        foreach (var behaviour in state.Behaviours)
            ExceptionGuard.Run(behaviour, shared => OwnOf(shared).OnStateEnter(this, Describe(layer), clip));
    }

    private MachineState? EnterGroup(string name, LayerState layer) =>
        Array.Find(layer.Layer.Groups, group => group.Name == name) is { } group ? Choose(group, layer) : null;

    /// <summary>Behaviors run first, because they may set the parameters that decide.</summary>
    private MachineState Choose(StateGroup group, LayerState layer)
    {
        foreach (var behaviour in group.Behaviours)
            ExceptionGuard.Run(behaviour, shared => OwnOf(shared).OnGroupEnter(this));
        foreach (var way in group.Entries)
            if (
                Array.TrueForAll(way.When, condition => condition.Holds(mValues.GetValueOrDefault(condition.Parameter)))
            )
                return FindState(way.To, layer) ?? EnterGroup(way.To, layer)!;
        return FindState(group.First, layer)!;
    }

    private StateBehaviour OwnOf(StateBehaviour shared)
    {
        if (!mBehaviours.TryGetValue(shared, out var own))
            mBehaviours[shared] = own = shared.Copy();
        return own;
    }

    private static AnimatorState Describe(LayerState layer) =>
        new(layer.State.Name, layer.State.Tag, layer.State.Loops, layer.Length, layer.NormalizedTime)
        {
            Layer = layer.Layer.Name,
        };

    private static MachineState? FindState(string name, LayerState layer)
    {
        foreach (var state in layer.Layer.States)
            if (AnimatorState.IsMeant(name, layer.Layer.Name, state.Name))
                return state;
        return null;
    }

    /// <summary>Returns the first trigger that leads to a transition. It waits while one of the layers has only just changed its state.</summary>
    private string? FindTrigger()
    {
        foreach (var trigger in mTriggers)
        {
            var leads = false;
            var waits = false;
            foreach (var layer in mLayers)
            {
                if (FindTransition(layer, trigger) == null)
                    continue;
                leads = true;
                waits |= layer.IsFresh;
            }
            if (leads)
                return waits ? null : trigger;
        }
        return null;
    }

    /// <summary>Returns the transition from a layer's current state for a trigger, or without one, the first whose conditions hold.</summary>
    private StateTransition? FindTransition(LayerState layer, string? trigger)
    {
        foreach (var way in layer.State.Transitions)
            if (CanTake(way, layer, trigger))
                return way;
        // Conditions alone don't restart the current state over and over again.
        foreach (var way in layer.Layer.FromAny)
            if ((trigger != null || way.To != layer.State.Name) && CanTake(way, layer, trigger))
                return way;
        return null;
    }

    private bool CanTake(StateTransition way, LayerState layer, string? trigger)
    {
        var isMeant = trigger == null;
        foreach (var condition in way.When)
        {
            isMeant |= condition.Parameter == trigger;
            if (
                !condition.Holds(mValues.GetValueOrDefault(condition.Parameter))
                && (trigger == null || !mTriggers.Contains(condition.Parameter))
            )
                return false;
        }
        return isMeant && (way.AtEnd ? layer.NormalizedTime >= 1 : way.When.Length > 0);
    }
}
