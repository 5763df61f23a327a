namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Current version numbers of all products.</summary>
public class ProductVersion
{
    [XmlElement("Product")]
    public ProductInfo[]? Versions;

    /// <summary>Returns the current version of the running product; empty if it isn't listed.</summary>
    public string GetProductVersion() =>
        Versions?.FirstOrDefault(product => product.ProductID == ProductConfig.pProductID)?.Version ?? "";
}
