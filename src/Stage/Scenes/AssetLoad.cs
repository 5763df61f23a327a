namespace Zidaz;

public sealed class AssetLoad : Operation
{
    public Asset? Asset { get; internal set; }
}
