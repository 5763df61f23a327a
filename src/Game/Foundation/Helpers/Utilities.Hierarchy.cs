namespace DEZidaz;

/// <summary>Searching and changing the tree of scene objects.</summary>
public static partial class Utilities
{
    /// <summary>Depth-first search that starts with the object itself. Inactive branches are skipped by default.</summary>
    public static Transform? FindChildTransform(SceneObject? obj, string name, bool includeInactive = false)
    {
        if (obj == null)
            return null;
        if (obj.Name == name)
            return obj.Transform;
        foreach (var child in obj.Children)
            if ((includeInactive || child.Active) && FindChildTransform(child, name, includeInactive) is { } found)
                return found;
        return null;
    }

    public static Transform? FindChildTransformContaining(SceneObject? obj, string text)
    {
        if (obj == null)
            return null;
        if (obj.Name.Contains(text, StringComparison.Ordinal))
            return obj.Transform;
        foreach (var child in obj.Children)
            if (FindChildTransformContaining(child, text) is { } found)
                return found;
        return null;
    }

    /// <summary>Appends the matching objects to the list.</summary>
    public static void FindChildTransformsContaining(SceneObject obj, string text, List<Transform> list)
    {
        if (obj.Name.Contains(text, StringComparison.Ordinal))
            list.Add(obj.Transform);
        foreach (var child in obj.Children)
            FindChildTransformsContaining(child, text, list);
    }

    /// <summary>Enforces a singleton: if there is an instance already, destroys the newcomer's object and returns true.</summary>
    public static bool GivesWay(Component newcomer, Component? first)
    {
        if (first == null)
            return false;
        StageObject.Destroy(newcomer.Owner);
        return true;
    }

    /// <summary>Returns the component of the nearest ancestor that has one; the object itself doesn't count.</summary>
    public static Component? GetComponentInParent(Type componentType, SceneObject? obj)
    {
        if (obj == null)
            Log.Error($" Object referance is not set for type : {componentType.Name}");
        for (var parent = obj.OrNull()?.Parent; parent != null; parent = parent.Parent)
            if (parent.Get(componentType) is { } component)
                return component;
        return null;
    }

    public static SceneObject[] GetChildObjectList(SceneObject obj) => [.. obj.Children];

    public static void SetChildrenActive(SceneObject obj, bool active, bool recursive = false)
    {
        foreach (var child in obj.Children)
        {
            child.Active = active;
            if (recursive)
                SetChildrenActive(child, active, true);
        }
    }

    public static void SetLayerRecursively(SceneObject obj, int layer)
    {
        obj.Layer = layer;
        foreach (var child in obj.Children)
            SetLayerRecursively(child, layer);
    }

    /// <summary>Attaches a copy of a template to a bone. If there is no such bone, the copy is returned unattached.</summary>
    public static SceneObject? AttachObject(
        SceneObject parent,
        SceneObject? template,
        string attachBone,
        Vector3 offset,
        Vector3 rotation
    )
    {
        if (template == null || attachBone.Length == 0)
            return null;
        var copy = template.Copy();
        if (FindChildTransform(parent, attachBone) is not { } bone)
            return copy;
        copy.SetParent(bone.Owner);
        copy.Transform.LocalPosition = offset;
        copy.Transform.LocalEuler = rotation;
        return copy;
    }

    public static void DetachObject(SceneObject parent, string text)
    {
        var found = new List<Transform>();
        FindChildTransformsContaining(parent, text, found);
        foreach (var part in found)
            StageObject.Destroy(part.Owner);
    }

    /// <summary>Converts a position to local space. Ignores the rotation and scale of the ancestors.</summary>
    public static Vector2 GetLocalPosition(SceneObject obj, Vector2 position)
    {
        for (var parent = obj.Parent; parent != null; parent = parent.Parent)
            position -= new Vector2(parent.Transform.LocalPosition.X, parent.Transform.LocalPosition.Y);
        return position;
    }
}
