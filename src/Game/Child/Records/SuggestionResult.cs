namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Names to take when the wanted one is taken.</summary>
public class SuggestionResult
{
    [XmlElement("Suggestion")]
    public List<string>? Suggestion;
}
