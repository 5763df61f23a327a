namespace DEZidaz;

using DEZidaz.Content;

/// <summary>A subject, a topic, a part of one, or a lesson; the root above them all.</summary>
public class AssignmentSkillTreeNode(string id, Skill? skill)
{
    /// <summary>What parents read.</summary>
    public string pID => id;

    /// <summary>None for a subject.</summary>
    public Skill? pSkill => skill;

    public List<AssignmentSkillTreeNode> pChildren { get; } = [];
}
