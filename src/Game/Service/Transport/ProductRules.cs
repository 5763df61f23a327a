namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Product rules: which server calls need encryption and signatures.</summary>
[XmlRoot("productRules")]
public class ProductRules
{
    /// <summary>Addresses that must be called over HTTPS.</summary>
    [XmlElement("sslRules")]
    public List<Rule>? SslRules;

    /// <summary>Addresses whose replies must be signed.</summary>
    [XmlElement("responseHashValidationRules")]
    public List<Rule>? ResponseHashValidationRules;
}
