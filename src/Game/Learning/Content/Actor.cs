namespace DEZidaz.Content;

/// <summary>Speaker of a game's voice-overs.</summary>
public class Actor
{
    public int Id;
    public string? Name;
}
