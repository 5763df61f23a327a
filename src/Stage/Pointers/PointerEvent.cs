namespace Zidaz;

/// <summary>One for each pointer, updated in place: screens keep it while it is pressed. Code can make one and call a handler with it.</summary>
public sealed class PointerEvent
{
    /// <summary>The number of the touch.</summary>
    public int Pointer { get; set; }

    public PointerButton Button { get; set; }

    /// <summary>In screen units from the lower left.</summary>
    public Vector2 Position { get; set; }

    /// <summary>Since the last event.</summary>
    public Vector2 Delta { get; set; }

    public Vector2 PressPosition { get; set; }

    /// <summary>What the wheel turned.</summary>
    public Vector2 Wheel { get; set; }

    /// <summary>The object that handled the press.</summary>
    public SceneObject? Pressed { get; set; }

    /// <summary>The object that is dragged.</summary>
    public SceneObject? Dragged { get; set; }

    /// <summary>The topmost object under the pointer.</summary>
    public SceneObject? Below { get; set; }

    public bool IsDragging { get; set; }

    /// <summary>The finger has only rested there while another one played: its lift clicks nothing.</summary>
    public bool HasRested { get; set; }

    /// <summary>The camera of what was hit; null on overlay canvases.</summary>
    public Camera? Camera { get; set; }

    /// <summary>The point in the world that was hit.</summary>
    public Vector3 WorldPosition { get; set; }
}
