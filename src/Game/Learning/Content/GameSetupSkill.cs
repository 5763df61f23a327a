namespace DEZidaz.Content;

/// <summary>A skill that a game practises.</summary>
public class GameSetupSkill
{
    public string? Id;
    public string? Name;
}
