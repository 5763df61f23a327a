namespace Zidaz;

/// <summary>Detail settings that quality levels read and write; it draws nothing.</summary>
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
