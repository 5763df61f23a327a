namespace DEZidaz;

/// <summary>Alternatives of which one stays.</summary>
[SceneRecord]
public class AspectBasedObjectInfo
{
    private string m_ObjectName = "";
    private int m_DefaultIndex = -1;
    private AspectObjectRef[] m_AspectObjectRefs = [];

    /// <summary>Given to the one that stays, unless empty.</summary>
    public string pObjectName => m_ObjectName;

    /// <summary>Stays when no range fits; -1 for none.</summary>
    public int pDefaultIndex => m_DefaultIndex;
    public AspectObjectRef[] pAspectObjectRefs => m_AspectObjectRefs;
}
