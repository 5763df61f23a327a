namespace DEZidaz;

using DEZidaz.Content;

/// <summary>
/// Tree of all lessons of a grade by subject, topic and subtopic, from which parents choose. Built from the server's skill list, which has
/// no subjects.
/// </summary>
public class AssignmentSkillTree
{
    private const int Warned = 10;

    private static AssignmentSkillTree? mInstance;

    private readonly List<Action<AssignmentSkillTreeNode>> mOnAssignmentSkillTreeCreated = [];
    private readonly Dictionary<string, Skill> mCachedLessons = [];
    private AssignmentSkillTreeSettings? mAssignmentSkillTreeSettings;

    /// <summary>Id of the product (grade) whose skills are loaded.</summary>
    private string? mProduct;

    static AssignmentSkillTree() =>
        Stage.Resetting += () =>
        {
            mInstance = null;
            SelectedSkillsToAssign.Clear();
        };

    /// <summary>Lessons that the parent has ticked.</summary>
    public static HashSet<Skill> SelectedSkillsToAssign { get; } = [];

    public static AssignmentSkillTree pInstance
    {
        get
        {
            mInstance ??= new AssignmentSkillTree();
            if (mInstance.mAssignmentSkillTreeSettings == null)
                mInstance.mAssignmentSkillTreeSettings = Library.Load<AssignmentSkillTreeSettings>(
                    "AssignmentSkillTreeSettings"
                );
            if (mInstance.mAssignmentSkillTreeSettings == null)
                ZVDebug.LogError("Skill tree setting not found", Warned);
            return mInstance;
        }
    }

    /// <summary>Root of the server's skills; null until they are loaded.</summary>
    public Skill? pSkillTree { get; private set; }

    public AssignmentSkillTreeNode? pRoot { get; private set; }

    /// <summary>Returns all nodes at a certain depth below a node, from left to right.</summary>
    public static List<AssignmentSkillTreeNode> GetNodes(int atDistance, AssignmentSkillTreeNode fromNode)
    {
        List<AssignmentSkillTreeNode> nodes = [fromNode];
        for (; atDistance > 0; atDistance--)
            nodes = [.. nodes.SelectMany(node => node.pChildren)];
        return nodes;
    }

    public static Skill? GetLessonInfo(string? standard)
    {
        var tree = pInstance;
        var lessons = pInstance.mCachedLessons;
        if (lessons.Count == 0 && tree.pRoot != null)
            foreach (var skill in Leaves(tree.pRoot).Select(node => node.pSkill))
                if (skill?.Standard is { Length: > 0 } code)
                    lessons.TryAdd(code, skill);
        return lessons.GetValueOrDefault(standard ?? "");
    }

    /// <summary>
    /// Builds the tree and calls back with its root, at once if the skills are loaded. If the server can't be reached, the root is empty
    /// and the next call tries again.
    /// </summary>
    /// <param name="child">Id of the child whose grade is loaded; by default the child who is playing.</param>
    public void Init(Action<AssignmentSkillTreeNode>? onCreated, string? child = null)
    {
        var product = (child == null ? null : LoginManager.GetGrade(child)?.ToString())
            ?? ContentService.GetProductId();
        if (pSkillTree != null && mProduct == product)
        {
            onCreated?.Invoke(Build(pSkillTree));
            return;
        }
        mOnAssignmentSkillTreeCreated.Add(onCreated ?? (_ => { }));
        if (mOnAssignmentSkillTreeCreated.Count > 1)
            return;
        ContentService.GetUserSkills(
            Reply<List<Skill>>.Then(answer =>
            {
                var skills = new Skill { SubGroup = answer };
                (pSkillTree, mProduct) = skills.SubGroup is { Count: > 0 } ? (skills, product) : (null, null);
                mCachedLessons.Clear();
                var root = Build(skills);
                var waiting = mOnAssignmentSkillTreeCreated.ToArray();
                mOnAssignmentSkillTreeCreated.Clear();
                foreach (var hear in waiting)
                    hear(root);
            }),
            null,
            product
        );
    }

    private AssignmentSkillTreeNode Build(Skill skills)
    {
        pRoot = new AssignmentSkillTreeNode("Root", skills);
        foreach (var topic in skills.SubGroup ?? [])
        {
            var node = new AssignmentSkillTreeNode(topic.Name ?? "", topic);
            foreach (var part in topic.SubGroup ?? [])
            {
                var child = new AssignmentSkillTreeNode(part.Name ?? "", part);
                node.pChildren.Add(child);
                LinkLessons(node, child, part);
            }
            if (!string.IsNullOrEmpty(topic.Standard))
                PutUnderSubject(node, topic.Standard);
        }
        return pRoot;
    }

    private void LinkLessons(AssignmentSkillTreeNode topic, AssignmentSkillTreeNode part, Skill skill)
    {
        if (skill.SubGroup is not { Count: > 0 })
        {
            ZVDebug.LogWarning(
                $"Subtopic {skill.Name} does not contain any lesson information under the topic {topic.pID}"
            );
            return;
        }
        var open = new Queue<Skill>(skill.SubGroup);
        while (open.TryDequeue(out var next))
        {
            if (next.SubGroup is { Count: > 0 } below)
            {
                below.ForEach(open.Enqueue);
                continue;
            }
            part.pChildren.Add(new AssignmentSkillTreeNode(next.Name ?? "", next));
            // A topic gets its code from its first lesson.
            if (string.IsNullOrEmpty(topic.pSkill!.Standard))
                topic.pSkill.Standard = mAssignmentSkillTreeSettings.OrNull()?.GetStandard(next.Standard);
        }
    }

    private void PutUnderSubject(AssignmentSkillTreeNode topic, string standard)
    {
        var name = mAssignmentSkillTreeSettings.OrNull()?.GetSubjectName(standard) ?? "";
        var subject = pRoot!.pChildren.Find(node => node.pID == name);
        if (subject == null)
        {
            subject = new AssignmentSkillTreeNode(name, null);
            pRoot.pChildren.Add(subject);
        }
        subject.pChildren.Add(topic);
    }

    private static IEnumerable<AssignmentSkillTreeNode> Leaves(AssignmentSkillTreeNode node) =>
        node.pChildren.Count == 0 ? [node] : node.pChildren.SelectMany(Leaves);
}
