namespace DEZidaz.Content;

/// <summary>Skill that a game practises.</summary>
public class GameSetupSkill
{
    public string? Id;
    public string? Name;
}
