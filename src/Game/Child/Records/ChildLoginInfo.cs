namespace DEZidaz;

/// <summary>Response to the login of a child.</summary>
public class ChildLoginInfo
{
    public string? ApiToken;
    public string? OrvaloToken;

    /// <summary>Status of the parent's token. The login only succeeds if that is valid.</summary>
    public ApiTokenStatus ParentTokenStatus;
}
