namespace DEZidaz;

/// <summary>What the server answers to a parent's login.</summary>
public class ParentLoginInfo
{
    public string? ApiToken;
}
