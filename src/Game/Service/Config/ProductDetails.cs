namespace DEZidaz;

/// <summary>Who the product is in one store.</summary>
[SceneRecord]
public class ProductDetails
{
    public ProductPlatform _Platform;
    public int _ProductID;
    public string _ProductName;
    public string _ApiKey;

    /// <summary>Key of enciphered texts and part of every signature; never logged or shown.</summary>
    public string _Secret;
    public string _ProductVersion = "1.0.0";
}
