namespace DEZidaz;

/// <summary>Server response to the registration of a parent or a child.</summary>
public class RegistrationResult
{
    public MembershipUserStatus Status;
    public string? ApiToken;
    public string? ParentLoginInfo;
    public string? UserID;
    public SuggestionResult? Suggestions;
}
