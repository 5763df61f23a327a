namespace DEZidaz;

/// <summary>Identity of the product in an app store.</summary>
[SceneRecord]
public class ProductDetails
{
    public ProductPlatform _Platform;
    public int _ProductID;
    public string _ProductName;
    public string _ApiKey;

    /// <summary>Key for encrypted texts, and part of every signature. Never logged or displayed.</summary>
    public string _Secret;
    public string _ProductVersion = ProductConfig.ProgramVersion;
}
