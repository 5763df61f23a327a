namespace DEZidaz;

/// <summary>An object for screens of a certain shape.</summary>
[SceneRecord]
public class AspectObjectRef
{
    private AspectRange m_AspectRange = new();
    private SceneObject? m_Object;

    public AspectRange pAspectRatioRange => m_AspectRange;
    public SceneObject? pObject => m_Object;
}
