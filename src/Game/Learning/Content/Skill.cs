namespace DEZidaz.Content;

/// <summary>Node of the skill tree.</summary>
public class Skill
{
    public string? Standard;
    public string? Locale;
    public string? ParentId;
    public string? RootNodeId;
    public string? Id;
    public List<Skill>? SubGroup;
    public List<SkillGame>? SkillGames;
    public string? Name;
    public string? Description;
}
