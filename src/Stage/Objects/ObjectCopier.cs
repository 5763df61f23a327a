namespace Zidaz;

using System.Collections;

/// <summary>
/// Deep-copies objects with their components and children. Assets are shared, records and lists are cloned, and
/// references within the original point to the matching parts of the copy.
/// </summary>
internal static class ObjectCopier
{
    public static SceneObject Copy(
        SceneObject original,
        SceneObject? parent,
        (Vector3 Position, Quaternion Rotation)? place
    ) => Place(CopyDormant(original), parent, place);

    /// <summary>Copies an object without adding it to a scene or running its lifecycle hooks.</summary>
    public static SceneObject CopyDormant(SceneObject original)
    {
        var pairs = new Dictionary<StageObject, StageObject>();
        var copy = CopyTree(original, pairs);
        foreach (var (from, to) in pairs)
        {
            if (from is not Component component || from is Transform)
                continue;
            CopyMembers(from, to, pairs);
            ((Component)to).CopiedFrom(component);
        }
        return copy;
    }

    private static SceneObject Place(
        SceneObject copy,
        SceneObject? parent,
        (Vector3 Position, Quaternion Rotation)? place
    )
    {
        if (parent != null)
            copy.Attach(parent, parent.ChildCount);
        else
            Stage.Scene.Add(copy);
        copy.Transform.ParentChanged();
        if (place is var (position, rotation))
        {
            copy.Transform.Position = position;
            copy.Transform.Rotation = rotation;
        }
        if (parent == null || parent.IsLive)
            Lifecycle.BringToLife(copy);
        return copy;
    }

    private static SceneObject CopyTree(SceneObject original, Dictionary<StageObject, StageObject> pairs)
    {
        var copy = SceneObject.Dormant(original.Name, original.Transform is RectTransform);
        copy.Tag = original.Tag;
        copy.Layer = original.Layer;
        copy.Active = original.Active;
        pairs[original] = copy;
        foreach (var component in original.Components)
        {
            var counterpart = component is Transform ? copy.Transform : CreateCounterpart(component, copy);
            pairs[component] = counterpart;
        }
        copy.Transform.CopyFrom(original.Transform);
        foreach (var child in original.Children)
            CopyTree(child, pairs).Attach(copy, copy.ChildCount);
        return copy;
    }

    private static Component CreateCounterpart(Component component, SceneObject owner)
    {
        var counterpart = (Component)Activator.CreateInstance(component.GetType(), nonPublic: true)!;
        owner.AttachComponent(counterpart);
        return counterpart;
    }

    private static void CopyMembers(object from, object to, Dictionary<StageObject, StageObject> pairs)
    {
        foreach (var member in SceneMembers.Of(from.GetType()))
        {
            var value = member.Get(from);
            // The constructor has already created the records, so values are copied into them.
            if (!member.IsPlain && value != null)
                value = CopyValue(value, member.Get(to), pairs);
            member.Set(to, value);
        }
    }

    /// <summary>Copies a member's value: references are mapped to the copy, records and lists are cloned.</summary>
    private static object? CopyValue(object? value, object? current, Dictionary<StageObject, StageObject> pairs)
    {
        switch (value)
        {
            case null or string or Curve:
                return value;
            case StageObject reference:
                return pairs.GetValueOrDefault(reference, reference);
            case CallList calls:
                var copy = (CallList)Activator.CreateInstance(calls.GetType())!;
                foreach (var call in calls.Calls)
                    copy.Calls.Add(
                        new BoundCall(
                            (StageObject?)CopyValue(call.Target, null, pairs),
                            call.Operation,
                            CopyValue(call.Argument, null, pairs),
                            call.HasArgument
                        )
                    );
                return copy;
            case Array array:
                return CopyArray(array, pairs);
            case IList list:
                var counterpart = (IList)Activator.CreateInstance(list.GetType())!;
                foreach (var item in list)
                    counterpart.Add(CopyValue(item, null, pairs));
                return counterpart;
        }
        var kind = value.GetType();
        if (!SceneMembers.IsRecord(kind))
            return value;
        var record = current?.GetType() == kind ? current : Activator.CreateInstance(kind, nonPublic: true)!;
        CopyMembers(value, record, pairs);
        return record;
    }

    private static Array CopyArray(Array array, Dictionary<StageObject, StageObject> pairs)
    {
        var item = array.GetType().GetElementType()!;
        if (array.Length == 0 || SceneMembers.IsPlain(item))
            return (Array)array.Clone();
        var copy = Array.CreateInstance(item, array.Length);
        for (var i = 0; i < array.Length; i++)
            copy.SetValue(CopyValue(array.GetValue(i), null, pairs), i);
        return copy;
    }
}
