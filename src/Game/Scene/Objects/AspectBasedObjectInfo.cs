namespace DEZidaz;

/// <summary>Group of alternative objects for different aspect ratios, of which one is kept.</summary>
[SceneRecord]
public class AspectBasedObjectInfo
{
    private string m_ObjectName = "";
    private int m_DefaultIndex = -1;
    private AspectObjectRef[] m_AspectObjectRefs = [];

    /// <summary>New name for the object that is kept, unless empty.</summary>
    public string pObjectName => m_ObjectName;

    /// <summary>Index of the object that is kept if no range fits; -1 for none.</summary>
    public int pDefaultIndex => m_DefaultIndex;
    public AspectObjectRef[] pAspectObjectRefs => m_AspectObjectRefs;
}
