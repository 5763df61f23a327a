/*
 * On creation, goes through the groups one by one: picks an object by aspect ratio or else by
 * default index, destroys its alternatives, then renames and activates it. Subclasses can react to
 * each kept object in OnObjectActivated.
 */
namespace DEZidaz;

/// <summary>Keeps, of each group of objects, the one that suits the screen's aspect ratio, and destroys the others.</summary>
public class AspectBasedObjectActivator : Component
{
    private AspectBasedObjectInfo[] m_AspectBasedObjectInfos;

    protected override void OnCreate()
    {
        base.OnCreate();
        foreach (var info in m_AspectBasedObjectInfos)
            Choose(info);
    }

    /// <summary>
    /// The cast prevents integer division: 1920 by 1080 must give 1.78, not 1.
    /// </summary>
    public static AspectObjectRef? GetAspectBasedObject(AspectObjectRef[] references) =>
        GetAspectBasedObject(references, Screen.Width / (float)Screen.Height);

    /// <summary>
    /// If ranges overlap, the first match in the array wins.
    /// </summary>
    public static AspectObjectRef? GetAspectBasedObject(AspectObjectRef[] references, float aspect) =>
        Array.Find(references, reference => reference.pAspectRatioRange.Contains(aspect));

    protected virtual void OnObjectActivated(SceneObject inObject) { }

    private void Choose(AspectBasedObjectInfo info)
    {
        var references = info.pAspectObjectRefs;
        var chosen = GetAspectBasedObject(references)?.pObject;
        // Also applies if the matching entry has no object. Indexes are clamped: 5 among two
        // entries picks the second.
        if (chosen == null && info.pDefaultIndex != -1 && references.Length > 0)
            chosen = references[Math.Clamp(info.pDefaultIndex, 0, references.Length - 1)].pObject;
        // Without a choice, the group stays as it is and nothing is destroyed.
        if (chosen == null)
            return;
        foreach (var reference in references)
            if (reference.pObject != null && reference.pObject != chosen)
                Destroy(reference.pObject);
        if (info.pObjectName.Length > 0)
            chosen.Name = info.pObjectName;
        chosen.Active = true;
        OnObjectActivated(chosen);
    }
}
