namespace Zidaz;

/// <summary>The settings of pointer events, on the screen manager's object. Events work without it, too.</summary>
public sealed class PointerSystem : Component
{
    /// <summary>Units that a press moves before it is a drag.</summary>
    public int DragThreshold { get; set; } = 15;
}
