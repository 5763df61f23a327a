namespace DEZidaz;

/// <summary>Region of a figure and the smaller parts inside it, as tags of their colliders.</summary>
[SceneRecord]
public class ParentChildrenPartMap
{
    public string m_ParentPartName;
    public List<string> m_Children;

    public string pParentPartName => m_ParentPartName;

    public bool Contains(string name) => m_Children.Contains(name);
}
