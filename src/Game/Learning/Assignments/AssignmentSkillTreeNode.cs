namespace DEZidaz;

using DEZidaz.Content;

/// <summary>Node of the skill tree: the root, a subject, a topic, a subtopic or a lesson.</summary>
public class AssignmentSkillTreeNode(string id, Skill? skill)
{
    /// <summary>Name that parents see.</summary>
    public string pID => id;

    /// <summary>The server's skill; null for a subject.</summary>
    public Skill? pSkill => skill;

    public List<AssignmentSkillTreeNode> pChildren { get; } = [];
}
