namespace Zidaz;

/// <summary>What a layer of a state machine is doing.</summary>
/// <param name="Time">In lengths of the clip; grows past 1, also when the pose stands still at the end.</param>
public readonly record struct AnimatorState(string Name, string Tag, bool Loops, float Length, float Time)
{
    public string Layer { get; init; } = "";

    public int Hash => Animator.HashOf(Name);

    /// <summary>By its name, or by that of its layer, a point and its name.</summary>
    public bool Is(string name) => IsMeant(name, Layer, Name);

    internal static bool IsMeant(string name, string layer, string state) =>
        name == state
        || name.Length == layer.Length + 1 + state.Length
            && name.StartsWith(layer, StringComparison.Ordinal)
            && name[layer.Length] == '.'
            && name.EndsWith(state, StringComparison.Ordinal);
}
