namespace DEZidaz;

/// <summary>Component that keeps a button over an object in the world, such as the sign of a house.</summary>
public class UISign : Component
{
    private const float Margin = 8;

    /// <summary>Position in the world that the button follows.</summary>
    public Transform _Place;

    /// <summary>Object that a click activates, instead of the button's own action.</summary>
    public SceneObject? _House;

    /// <summary>Start location of the avatar when it returns, unless a house sets one.</summary>
    public Transform? _Spot;

    /// <summary>Voice-over that names the destination.</summary>
    public SoundClip? _Voice;

    /// <summary>Waits at the edge of the screen while its object is out of view, so that the child always finds the way there.</summary>
    public bool _StaysInView;

    protected override void LateUpdate()
    {
        if (Camera.Main is not { } view || Owner.Rect is not { } rect)
            return;
        var at = view.WorldToScreen(_Place.Position);
        var margin = _StaysInView ? rect.Size.X / 2 + Margin : float.NegativeInfinity;
        rect.AnchoredPosition = new Vector2(Math.Clamp(at.X, margin, Screen.Width - margin), at.Y);
    }
}
