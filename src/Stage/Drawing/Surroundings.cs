namespace Zidaz;

/// <summary>Environment settings of the scene: sky, fog and ambient light.</summary>
public sealed class Surroundings : Component
{
    private static readonly Color Haze = new(.867f, .953f, .984f);

    public bool HasFog
    {
        get;
        set => FramePainter.Set(ref field, value);
    } = true;

    /// <summary>Inverse of the distance in meters over which the fog becomes opaque.</summary>
    public float FogDensity
    {
        get;
        set => FramePainter.Set(ref field, value);
    } = 1 / 13f;

    public Color FogColor
    {
        get;
        set => FramePainter.Set(ref field, value);
    } = Haze;

    /// <summary>Distance from the camera in meters at which the fog starts.</summary>
    public float FogStart
    {
        get;
        set => FramePainter.Set(ref field, value);
    } = 7;

    public Color SkyTop
    {
        get;
        set => FramePainter.Set(ref field, value);
    } = new(.557f, .827f, .969f);

    public Color SkyLow
    {
        get;
        set => FramePainter.Set(ref field, value);
    } = Haze;

    protected override void OnEnable() => FramePainter.Invalidate();

    protected override void OnDisable() => FramePainter.Invalidate();
}
