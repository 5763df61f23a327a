namespace DEZidaz;

/// <summary>What the server says to a look.</summary>
public class SetAvatarResult
{
    public bool Success;
    public AvatarValidationResult StatusCode;
    public string? DisplayName;
    public SuggestionResult? Suggestions;
}
