namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Response to a request for the product rules.</summary>
[XmlRoot("getProductRulesResponse")]
public class GetProductRulesResponse
{
    /// <summary>Key for the signatures of replies. Never logged.</summary>
    [XmlElement("globalKey")]
    public string? GlobalSecretKey;

    [XmlElement("productRules")]
    public ProductRules? Rules;
}
