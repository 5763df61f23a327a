namespace DEZidaz;

/// <summary>Answer of the server to a look that was saved.</summary>
public class SetAvatarResult
{
    public bool Success;
    public AvatarValidationResult StatusCode;
    public string? DisplayName;
    public SuggestionResult? Suggestions;
}
