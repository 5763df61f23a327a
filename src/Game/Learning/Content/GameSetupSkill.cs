namespace DEZidaz.Content;

/// <summary>Skill that a game practices.</summary>
public class GameSetupSkill
{
    public string? Id;
    public string? Name;
}
