namespace DEZidaz.Content;

/// <summary>The questions of one game, made for one child.</summary>
public class UserQuestionResponse
{
    public string? SetID;
    public string? UserID;
    public DateTime GeneratedDate;
    public GameSetup? GameSetup;
    public string? Version;
    public List<Attribute>? Attributes;

    /// <summary>Said before every question.</summary>
    public List<Asset>? Prompt;
    public List<Round>? Rounds;

    /// <summary>Null without such an attribute.</summary>
    public string? GetAttribute(string name) => Attributes?.Find(attribute => attribute.Key == name)?.Value;

    /// <summary>The values of all attributes whose names begin so; null without any attributes.</summary>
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
