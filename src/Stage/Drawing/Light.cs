namespace Zidaz;

/// <summary>
/// Directional light (the sun), which shines along its forward axis. A camera uses the light below its own object, otherwise the first
/// active light that belongs to no camera.
/// </summary>
public sealed class Light : Component
{
    public Color Color
    {
        get;
        set => FramePainter.Set(ref field, value);
    } = Color.White;

    public float Strength
    {
        get;
        set => FramePainter.Set(ref field, value);
    } = 1;

    public bool HasShadows
    {
        get;
        set => FramePainter.Set(ref field, value);
    } = true;

    /// <summary>Width in meters of the area in front of the camera that has shadows. A smaller area gives a sharper shadow map.</summary>
    public float ShadowWidth
    {
        get;
        set => FramePainter.Set(ref field, value);
    } = 24;

    protected override void OnEnable() => FramePainter.Invalidate();

    protected override void OnDisable() => FramePainter.Invalidate();
}
