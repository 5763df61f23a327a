namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Alternatives for a user name that is already taken.</summary>
public class SuggestionResult
{
    [XmlElement("Suggestion")]
    public List<string>? Suggestion;
}
