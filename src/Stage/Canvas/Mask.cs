namespace Zidaz;

/// <summary>Cuts what stands below it to its rectangle, or to the shape of the image beside it.</summary>
[Needs(typeof(RectTransform))]
public sealed class Mask : Component
{
    public bool ShowsImage
    {
        get;
        set => Picture.Change(ref field, value);
    } = true;

    /// <summary>Rounds the corners of a rectangle, in units.</summary>
    public float Radius
    {
        get;
        set => Picture.Change(ref field, value);
    }

    protected override void OnEnable() => Picture.Change();

    protected override void OnDisable() => Picture.Change();
}
