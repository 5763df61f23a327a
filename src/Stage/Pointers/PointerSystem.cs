namespace Zidaz;

/// <summary>Settings for pointer events. Optional: without this component the defaults apply.</summary>
public sealed class PointerSystem : Component
{
    /// <summary>Distance in screen units that a pressed pointer must move before a drag starts.</summary>
    public int DragThreshold { get; set; } = 15;
}
