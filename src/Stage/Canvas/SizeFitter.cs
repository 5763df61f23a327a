namespace Zidaz;

/// <summary>Gives its rectangle the size that the layout group or text beside it needs.</summary>
public sealed class SizeFitter : Component
{
    public bool Width { get; set; }

    public bool Height { get; set; } = true;
}
