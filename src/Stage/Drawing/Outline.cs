namespace Zidaz;

/// <summary>Draws a colored outline around the models of this object and its children while it is enabled.</summary>
public sealed class Outline : Component
{
    public Color Color
    {
        get;
        set => FramePainter.Set(ref field, value);
    } = new(1, .85f, .2f);

    /// <summary>Width in screen units, regardless of the distance.</summary>
    public float Width
    {
        get;
        set => FramePainter.Set(ref field, value);
    } = 5;

    protected override void OnEnable() => FramePainter.Invalidate();

    protected override void OnDisable() => FramePainter.Invalidate();
}
