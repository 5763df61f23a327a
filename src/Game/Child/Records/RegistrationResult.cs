namespace DEZidaz;

public class RegistrationResult
{
    public MembershipUserStatus Status;
    public string? ApiToken;
    public string? ParentLoginInfo;
    public string? UserID;
    public SuggestionResult? Suggestions;
}
