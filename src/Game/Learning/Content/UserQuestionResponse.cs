namespace DEZidaz.Content;

/// <summary>Question set of a game, generated for one child.</summary>
public class UserQuestionResponse
{
    public string? SetID;
    public string? UserID;
    public DateTime GeneratedDate;
    public GameSetup? GameSetup;
    public string? Version;
    public List<Attribute>? Attributes;

    /// <summary>Assets that are spoken before every question.</summary>
    public List<Asset>? Prompt;
    public List<Round>? Rounds;

    /// <summary>Returns the value of an attribute, or null if it is missing.</summary>
    public string? GetAttribute(string name) => Attributes?.Find(attribute => attribute.Key == name)?.Value;

    /// <summary>Returns the values of all attributes with a certain prefix; null if there are no attributes at all.</summary>
    public List<string?>? GetAllAttributes(string name) =>
        Attributes is { Count: > 0 }
            ?
            [
                .. Attributes
                    .Where(attribute => attribute.Key?.StartsWith(name, StringComparison.Ordinal) == true)
                    .Select(attribute => attribute.Value),
            ]
            : null;
}
