namespace DEZidaz;

using System.Xml.Serialization;

[XmlRoot("productRules")]
public class ProductRules
{
    /// <summary>Addresses to call over https.</summary>
    [XmlElement("sslRules")]
    public List<Rule>? SslRules;

    /// <summary>Replies that must be signed.</summary>
    [XmlElement("responseHashValidationRules")]
    public List<Rule>? ResponseHashValidationRules;
}
