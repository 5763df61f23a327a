namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Selects service addresses.</summary>
[XmlRoot("rule")]
public class Rule
{
    [XmlAttribute("urlContains")]
    public string? UrlContains;

    [XmlAttribute("enableAll")]
    public bool EnableAll;

    /// <summary>Otherwise only the methods with one of these names.</summary>
    [XmlElement("enable")]
    public string[]? Enable;

    public bool Selects(string url)
    {
        if (!url.Contains(UrlContains ?? "", StringComparison.OrdinalIgnoreCase))
            return false;
        return EnableAll
            || !string.IsNullOrEmpty(
                Array.Find(Enable ?? [], method => url.Contains(method, StringComparison.OrdinalIgnoreCase))
            );
    }
}
