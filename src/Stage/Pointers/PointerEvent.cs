namespace Zidaz;

/// <summary>
/// Data of a pointer event. There is one instance per pointer, updated in place, which handlers may keep while the
/// pointer is pressed. Code can also create one to simulate an event.
/// </summary>
public sealed class PointerEvent
{
    /// <summary>The number of the touch.</summary>
    public int Pointer { get; set; }

    public PointerButton Button { get; set; }

    /// <summary>Position in screen units, from the lower left corner.</summary>
    public Vector2 Position { get; set; }

    /// <summary>Movement since the last event.</summary>
    public Vector2 Delta { get; set; }

    public Vector2 PressPosition { get; set; }

    /// <summary>Rotation of the mouse wheel.</summary>
    public Vector2 Wheel { get; set; }

    /// <summary>The object that handled the press.</summary>
    public SceneObject? Pressed { get; set; }

    public SceneObject? Dragged { get; set; }

    /// <summary>The topmost object under the pointer.</summary>
    public SceneObject? Below { get; set; }

    public bool IsDragging { get; set; }

    /// <summary>
    /// True if the finger merely rested on the screen while another one played, or while that changed. Lifting it doesn't click.
    /// </summary>
    public bool HasRested { get; set; }

    /// <summary>Camera through which the object was hit. Null for overlay canvases.</summary>
    public Camera? Camera { get; set; }

    /// <summary>The point in the world that was hit.</summary>
    public Vector3 WorldPosition { get; set; }
}
