namespace Zidaz;

/// <summary>Runs a state machine on the object and what lies below it, with the clips of the player beside it. What is set or triggered is taken up before the next Update at the latest.</summary>
[Needs(typeof(ClipPlayer))]
public sealed class Animator : Component
{
    private readonly Dictionary<string, float> mValues = [];

    // In the order in which they were set; all layers use them together.
    private readonly List<string> mTriggers = [];
    private StateMachine? mMachine;
    private LayerState[] mLayers = [];
    private ClipPlayer mPlayer = null!;

    /// <summary>A new one begins in its first state with default parameters.</summary>
    public StateMachine? Machine
    {
        get => mMachine;
        set
        {
            if (mMachine == value) return;
            mMachine = value;
            mValues.Clear();
            mTriggers.Clear();
            foreach (var parameter in Parameters) mValues[parameter.Name] = parameter.Default;
            if (Created) Begin();
        }
    }

    [NotInScene]
    public float Speed { get; set; } = 1;

    public int LayerCount => mLayers.Length;

    public IReadOnlyList<AnimatorParameter> Parameters => mMachine == null ? [] : mMachine.Parameters;

    /// <summary>The same in every run.</summary>
    public static int HashOf(string name)
    {
        var hash = 2166136261u;
        foreach (var character in name) hash = (hash ^ character) * 16777619;
        return (int)hash;
    }

    protected override void OnCreate()
    {
        mPlayer = Get<ClipPlayer>()!;
        Begin();
    }

    protected override void OnEnable()
    {
        Begin();
        Animators.Add(this);
    }

    protected override void OnDisable() => Animators.Remove(this);

    public bool HasState(string name, int layer = 0) => FindState(name, layer) != null;

    public AnimatorState GetState(int layer = 0)
    {
        if ((uint)layer >= (uint)mLayers.Length) return default;
        var current = mLayers[layer];
        return new AnimatorState(current.State.Name, current.State.Tag, current.State.Loops, current.Length, current.NormalizedTime);
    }

    public IReadOnlyList<Clip> GetClips(int layer = 0) => (uint)layer < (uint)mLayers.Length && mLayers[layer].Head is { } head ? [head.Clip] : [];

    public void Play(string state, int layer = 0, float normalizedTime = 0)
    {
        if (FindState(state, layer) is not { } found)
        {
            Log.Error($"{Name} has no state {state}.");
            return;
        }
        mPlayer.Stop();
        mLayers[layer].Enter(found, mPlayer.Find(found.Clip), 0, normalizedTime);
    }

    public float GetFloat(string name) => mValues.GetValueOrDefault(name);

    public int GetInt(string name) => (int)mValues.GetValueOrDefault(name);

    public bool GetBool(string name) => mValues.GetValueOrDefault(name) != 0;

    public void Set(string name, float value)
    {
        if (mValues.ContainsKey(name)) mValues[name] = value;
    }

    public void Set(string name, int value) => Set(name, (float)value);

    public void Set(string name, bool value) => Set(name, value ? 1f : 0f);

    /// <summary>Waits until a transition uses it. Named like a state, it leads there from any state.</summary>
    public void Trigger(string name)
    {
        if (mValues.ContainsKey(name) && !mTriggers.Contains(name)) mTriggers.Add(name);
    }

    public void Untrigger(string name) => mTriggers.Remove(name);

    public float GetWeight(int layer) => mLayers[layer].Weight;

    public void SetWeight(int layer, float weight) => mLayers[layer].Weight = weight;

    /// <summary>Finds new children and returns to the first state.</summary>
    public void Rebind()
    {
        mPlayer.Pose.Forget();
        Begin();
    }

    /// <summary>At most one transition for each layer, and none right after one, so that a poll in Update or LateUpdate sees every state.</summary>
    internal void TakeUp()
    {
        var used = new List<string>();
        foreach (var layer in mLayers)
        {
            if (layer.TakeFreshness() || Next(layer, used) is not var (state, fade)) continue;
            mPlayer.Stop();
            if (fade > 0) mPlayer.Pose.Hold();
            layer.Enter(state, mPlayer.Find(state.Clip), fade);
            layer.IsFresh = true;
        }
        foreach (var trigger in used) mTriggers.Remove(trigger);
    }

    internal void Sample(float seconds, List<ClipEvent> passed)
    {
        TakeUp();
        foreach (var layer in mLayers) layer.Advance(seconds * Speed, passed);
        // A named clip covers the state machine until it ends.
        if (mPlayer.Covers || mLayers.Length == 0) return;
        var pose = mPlayer.Pose;
        pose.Begin();
        for (var i = 0; i < mLayers.Length; i++)
        {
            var layer = mLayers[i];
            if (layer.Head is { } head) pose.Apply(head.Clip, head.PoseTime(layer.State.Loops ? WrapMode.Loop : WrapMode.Clamp), i == 0 ? 1 : layer.Weight);
            if (i == 0 && layer.Fade < layer.FadeLength) pose.Fade(layer.Fade / layer.FadeLength);
        }
        pose.End();
    }

    private void Begin()
    {
        mLayers = mMachine == null ? [] : [.. mMachine.Layers.Select(layer => new LayerState(layer))];
        foreach (var layer in mLayers) layer.Enter(layer.State, mPlayer.Find(layer.State.Clip), 0);
    }

    private MachineState? FindState(string name, int layer) =>
        (uint)layer < (uint)mLayers.Length ? Array.Find(mLayers[layer].Layer.States, state => state.Name == name) : null;

    private (MachineState State, float Fade)? Next(LayerState layer, List<string> used)
    {
        foreach (var trigger in mTriggers)
        {
            if (Array.Find(layer.Layer.States, state => state.Name == trigger) is not { } named) continue;
            used.Add(trigger);
            return named == layer.State && named.Loops ? null : (named, .15f);
        }
        foreach (var way in layer.State.Ways.Concat(layer.Layer.FromAny))
        {
            if (way.AtEnd && layer.NormalizedTime < 1 || !Array.TrueForAll(way.When, Holds) || way.When.Length == 0 && !way.AtEnd) continue;
            if (Array.Find(layer.Layer.States, state => state.Name == way.To) is not { } next || next == layer.State && next.Loops) continue;
            used.AddRange(way.When.Select(condition => condition.Parameter).Where(mTriggers.Contains));
            return (next, way.Fade);
        }
        return null;
    }

    private bool Holds(StateCondition condition) => mTriggers.Contains(condition.Parameter) || condition.Holds(mValues.GetValueOrDefault(condition.Parameter));
}
