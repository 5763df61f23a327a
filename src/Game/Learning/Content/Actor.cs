namespace DEZidaz.Content;

/// <summary>Who speaks.</summary>
public class Actor
{
    public int Id;
    public string? Name;
}
