namespace Zidaz;

/// <summary>Runs a state machine on the object and what lies below it. What is set or triggered is taken up before the next Update at the latest.</summary>
public sealed class Animator : Component
{
    public StateMachine? Machine { get; set; }

    [NotInScene]
    public float Speed { get; set; } = 1;

    public int LayerCount => throw new NotImplementedException();

    public IReadOnlyList<AnimatorParameter> Parameters => throw new NotImplementedException();

    public static int HashOf(string name) => throw new NotImplementedException();

    public bool HasState(string name, int layer = 0) => throw new NotImplementedException();

    public AnimatorState GetState(int layer = 0) => throw new NotImplementedException();

    public IReadOnlyList<Clip> GetClips(int layer = 0) => throw new NotImplementedException();

    public void Play(string state, int layer = 0, float normalizedTime = 0) => throw new NotImplementedException();

    public float GetFloat(string name) => throw new NotImplementedException();

    public int GetInt(string name) => throw new NotImplementedException();

    public bool GetBool(string name) => throw new NotImplementedException();

    public void Set(string name, float value) => throw new NotImplementedException();

    public void Set(string name, int value) => throw new NotImplementedException();

    public void Set(string name, bool value) => throw new NotImplementedException();

    public void Trigger(string name) => throw new NotImplementedException();

    public void Untrigger(string name) => throw new NotImplementedException();

    public float GetWeight(int layer) => throw new NotImplementedException();

    public void SetWeight(int layer, float weight) => throw new NotImplementedException();

    /// <summary>Finds new children and returns to the first state.</summary>
    public void Rebind() => throw new NotImplementedException();
}
