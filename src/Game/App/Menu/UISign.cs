namespace DEZidaz;

/// <summary>Component that keeps a button over an object in the world, such as the sign of a house.</summary>
public class UISign : Component
{
    /// <summary>Position in the world that the button follows.</summary>
    public Transform _Place;

    /// <summary>Object that a click activates, instead of the button's own action.</summary>
    public SceneObject? _House;

    /// <summary>Start location of the avatar when it returns, unless a house sets one.</summary>
    public Transform? _Spot;

    /// <summary>Voice-over that names the destination.</summary>
    public SoundClip? _Voice;

    protected override void LateUpdate()
    {
        if (Camera.Main is not { } view || Owner.Rect is not { } rect)
            return;
        var at = view.WorldToScreen(_Place.Position);
        rect.AnchoredPosition = new Vector2(at.X, at.Y);
    }
}
