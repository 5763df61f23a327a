namespace Zidaz;

/// <summary>The first active one is the sun; it shines along its forward axis.</summary>
public sealed class Light : Component
{
    public Color Color
    {
        get;
        set => Picture.Change(ref field, value);
    } = Color.White;

    public float Strength
    {
        get;
        set => Picture.Change(ref field, value);
    } = 1;

    public bool HasShadows
    {
        get;
        set => Picture.Change(ref field, value);
    } = true;

    /// <summary>Width of the area before the camera in which shadows are drawn, in metres: the smaller, the sharper.</summary>
    public float ShadowWidth
    {
        get;
        set => Picture.Change(ref field, value);
    } = 24;

    protected override void OnEnable() => Picture.Change();

    protected override void OnDisable() => Picture.Change();
}
