namespace DEZidaz.Content;

using System.Text.Json.Serialization;

/// <summary>Game that practices a skill.</summary>
public class SkillGame
{
    [JsonPropertyName("id")]
    public string? Id;
    public string? HelpVideoIcon;
    public List<string>? HelpVideo;
    public string? Icon;
    public string? GameContentName;
    public string? GameContentDescription;
    public List<Attribute>? Attributes;
}
