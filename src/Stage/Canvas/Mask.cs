namespace Zidaz;

/// <summary>Cuts what stands below it to its rectangle, or to the shape of the image beside it.</summary>
[Needs(typeof(RectTransform))]
public sealed class Mask : Component
{
    public bool ShowsImage { get; set; } = true;

    /// <summary>Rounds the corners of a rectangle, in units.</summary>
    public float Radius { get; set; }
}
