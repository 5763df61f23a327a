namespace DEZidaz.Content;

/// <summary>The token of a user.</summary>
public class UserToken
{
    public string? token;
}
