namespace DEZidaz.Content;

/// <summary>A user as the service knows it.</summary>
public class User
{
    public string? Id;
    public string? Name;
    public string? Email;
}
