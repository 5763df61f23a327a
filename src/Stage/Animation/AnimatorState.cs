namespace Zidaz;

/// <summary>Current state of an animation layer.</summary>
/// <param name="Time">Normalized time: 1 is the length of the clip. Continues to rise, even if the pose stays at the end.</param>
public readonly record struct AnimatorState(string Name, string Tag, bool Loops, float Length, float Time)
{
    public string Layer { get; init; } = "";

    /// <summary>Compares the name, either alone or with the layer as "Layer.State".</summary>
    public bool Is(string name) => IsMeant(name, Layer, Name);

    internal static bool IsMeant(string name, string layer, string state) =>
        name == state
        || name.Length == layer.Length + 1 + state.Length
            && name.StartsWith(layer, StringComparison.Ordinal)
            && name[layer.Length] == '.'
            && name.EndsWith(state, StringComparison.Ordinal);
}
