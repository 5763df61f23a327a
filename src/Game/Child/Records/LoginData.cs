namespace DEZidaz;

/// <summary>What all logins send.</summary>
public class LoginData
{
    public string? UserName;
    public string? Password;
    public string? Locale;
    public string? ChildName;
}
