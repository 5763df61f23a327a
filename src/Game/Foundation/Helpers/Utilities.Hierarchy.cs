namespace DEZidaz;

/// <summary>Searches and changes in the tree of objects.</summary>
public static partial class Utilities
{
    /// <summary>Depth first, the object itself included; without <paramref name="includeInactive"/> a child that is off hides what is below it.</summary>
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

    /// <summary>Adds to what is in the list.</summary>
    public static void FindChildTransformsContaining(SceneObject obj, string text, List<Transform> list)
    {
        if (obj.Name.Contains(text, StringComparison.Ordinal))
            list.Add(obj.Transform);
        foreach (var child in obj.Children)
            FindChildTransformsContaining(child, text, list);
    }

    /// <summary>Of what exists once, the first stays: a newcomer goes with its object. True for that one.</summary>
    public static bool GivesWay(Component newcomer, Component? first)
    {
        if (first == null)
            return false;
        StageObject.Destroy(newcomer.Owner);
        return true;
    }

    /// <summary>On the nearest ancestor; the object itself doesn't count.</summary>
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

    /// <summary>Hangs a copy of a template on a bone; without the bone it stays where it is.</summary>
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

    /// <summary>Only the places of the ancestors count, not their turns and sizes.</summary>
    public static Vector2 GetLocalPosition(SceneObject obj, Vector2 position)
    {
        for (var parent = obj.Parent; parent != null; parent = parent.Parent)
            position -= new Vector2(parent.Transform.LocalPosition.X, parent.Transform.LocalPosition.Y);
        return position;
    }
}
