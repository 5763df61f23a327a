namespace DEZidaz;

/// <summary>The answer to a child's login.</summary>
public class ChildLoginInfo
{
    public string? ApiToken;
    public string? OrvaloToken;

    /// <summary>Only a valid parent's token makes a login.</summary>
    public ApiTokenStatus ParentTokenStatus;
}
