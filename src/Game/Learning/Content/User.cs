namespace DEZidaz.Content;

/// <summary>User record of the content service.</summary>
public class User
{
    public string? Id;
    public string? Name;
    public string? Email;
}
