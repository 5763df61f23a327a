namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Rule that selects service addresses.</summary>
[XmlRoot("rule")]
public class Rule
{
    [XmlAttribute("urlContains")]
    public string? UrlContains;

    [XmlAttribute("enableAll")]
    public bool EnableAll;

    /// <summary>Names of the selected methods, unless <see cref="EnableAll"/> is set.</summary>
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
