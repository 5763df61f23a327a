namespace DEZidaz;

/// <summary>A button that lies over something in the world and goes with it, such as the sign of a house.</summary>
public class UISign : Component
{
    /// <summary>Where in the world it lies.</summary>
    public Transform _Place;

    /// <summary>Is activated by a click, in the button's place.</summary>
    public SceneObject? _House;

    /// <summary>Where the child's figure comes back when no house sees to it.</summary>
    public Transform? _Spot;

    /// <summary>Says what it is.</summary>
    public SoundClip? _Voice;

    protected override void LateUpdate()
    {
        if (Camera.Main is not { } view || Owner.Rect is not { } rect)
            return;
        var at = view.WorldToScreen(_Place.Position);
        rect.AnchoredPosition = new Vector2(at.X, at.Y);
    }
}
