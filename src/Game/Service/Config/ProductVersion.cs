namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>The current version of every product.</summary>
public class ProductVersion
{
    [XmlElement("Product")]
    public ProductInfo[]? Versions;

    /// <summary>Version of the running product; empty if it isn't listed.</summary>
    public string GetProductVersion() =>
        Versions?.FirstOrDefault(product => product.ProductID == ProductConfig.pProductID)?.Version ?? "";
}
