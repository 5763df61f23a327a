namespace DEZidaz;

/// <summary>Object for screens in a certain range of aspect ratios.</summary>
[SceneRecord]
public class AspectObjectRef
{
    private AspectRange m_AspectRange = new();
    private SceneObject? m_Object;

    public AspectRange pAspectRatioRange => m_AspectRange;
    public SceneObject? pObject => m_Object;
}
