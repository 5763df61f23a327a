namespace DEZidaz;

using System.Xml.Serialization;

[XmlRoot("getProductRulesResponse")]
public class GetProductRulesResponse
{
    /// <summary>Key of the replies' signatures; never logged.</summary>
    [XmlElement("globalKey")]
    public string? GlobalSecretKey;

    [XmlElement("productRules")]
    public ProductRules? Rules;
}
