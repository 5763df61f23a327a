namespace DEZidaz.Content;

/// <summary>Authentication token of a user.</summary>
public class UserToken
{
    public string? token;
}
