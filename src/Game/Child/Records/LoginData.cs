namespace DEZidaz;

/// <summary>Base class for the data of all logins.</summary>
public class LoginData
{
    public string? UserName;
    public string? Password;
    public string? Locale;
    public string? ChildName;
}
