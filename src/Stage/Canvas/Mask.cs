namespace Zidaz;

/// <summary>Clips everything below this object to its rectangle, or to the shape of the image on the same object.</summary>
[Needs(typeof(RectTransform))]
public sealed class Mask : Component
{
    public bool ShowsImage
    {
        get;
        set => FramePainter.Set(ref field, value);
    } = true;

    /// <summary>Corner radius of the rectangle.</summary>
    public float Radius
    {
        get;
        set => FramePainter.Set(ref field, value);
    }

    protected override void OnEnable() => FramePainter.Invalidate();

    protected override void OnDisable() => FramePainter.Invalidate();
}
