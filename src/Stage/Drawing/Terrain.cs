namespace Zidaz;

/// <summary>Stores terrain detail settings for the quality levels. It doesn't render anything.</summary>
public sealed class Terrain : Component
{
    public float PixelError { get; set; } = 5;
    public float BaseMapDistance { get; set; } = 1000;
    public float DetailDistance { get; set; } = 80;
    public float DetailDensity { get; set; } = 1;
    public float TreeDistance { get; set; } = 2000;
    public float BillboardStart { get; set; } = 50;
    public float CrossFadeLength { get; set; } = 5;
    public int MostMeshTrees { get; set; } = 50;
}
