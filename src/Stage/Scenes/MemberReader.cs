namespace Zidaz;

using System.Collections;
using System.Xml.Linq;

/// <summary>Deserialises XML: sets the members of a component, record or settings asset from the attributes and child elements.</summary>
internal sealed class MemberReader(AssetFile file, List<SceneObject> roots)
{
    public MemberReader(AssetFile file)
        : this(file, []) { }

    /// <param name="scope">Object from which "#" references are resolved, or null if there are no objects.</param>
    public void Fill(object owner, XElement element, SceneObject? scope)
    {
        foreach (var attribute in element.Attributes())
        {
            var member = Find(owner, attribute, attribute.Name.LocalName);
            Set(member, owner, attribute, ReadText(attribute, attribute.Value, member.Type, scope));
        }
        foreach (var group in element.Elements().GroupBy(part => part.Name.LocalName))
        {
            var stated = group.ToArray();
            var member = Find(owner, stated[0], group.Key);
            Set(member, owner, stated[0], ReadElements(stated, member, owner, scope));
        }
    }

    /// <summary>Resolves the default references (<see cref="UsuallyAttribute"/>) that the scene hasn't set.</summary>
    public void FillUsual(Component owner)
    {
        foreach (var member in SceneMembers.Of(owner.GetType()))
            if (
                member.Usual is { } usual
                && member.Get(owner) is null
                && FindObject(usual[1..], owner.Owner) is { } found
            )
                member.Set(owner, member.Type == typeof(SceneObject) ? found : found.Get(member.Type));
    }

    public SceneObject ReadTemplate(XAttribute name) => ((Template)Load(name, name.Value, typeof(Template))!).Root;

    /// <summary>Reads a material, state machine or settings asset that is defined inline by an XML element.</summary>
    public Asset ReadAsset(XElement element, Type type)
    {
        if (type.IsAbstract || type.GetConstructor(Type.EmptyTypes) == null)
            throw Fault(element, $"{type.Name} comes from a file: write its name");
        var asset = (Asset)Activator.CreateInstance(type)!;
        asset.Name = file.Name;
        SceneMembers.FillEmpty(asset);
        Fill(asset, element, null);
        return asset;
    }

    private SceneMember Find(object owner, XObject place, string name) =>
        SceneMembers.Find(owner.GetType(), name)
        ?? throw Fault(
            place,
            $"{owner.GetType().Name} has no {name}{Spelling.Hint(name, SceneMembers.Of(owner.GetType()).ToArray().Select(member => member.Name))}"
        );

    private void Set(SceneMember member, object owner, XObject place, object? value)
    {
        try
        {
            member.Set(owner, value);
        }
        catch (Exception e) when (e is not SceneFileException)
        {
            throw Fault(place, $"{member.Name}: {(e.InnerException ?? e).Message}");
        }
    }

    private object? ReadElements(XElement[] stated, SceneMember member, object owner, SceneObject? scope)
    {
        if (SceneMembers.ItemOf(member.Type) is { } item)
            return MakeList(member.Type, item, [.. stated.Select(element => ReadElement(element, item, null, scope))]);
        if (stated.Length > 1)
            throw Fault(stated[1], $"{member.Name} is stated twice");
        return ReadElement(stated[0], member.Type, member.Get(owner), scope);
    }

    /// <summary>A record keeps its current values for everything that the element leaves out.</summary>
    private object? ReadElement(XElement element, Type type, object? current, SceneObject? scope)
    {
        if (typeof(CallList).IsAssignableFrom(type))
            return ReadCalls(element, type, scope);
        if (SceneMembers.IsRecord(type))
        {
            var record = current ?? SceneMembers.Create(type);
            Fill(record, element, scope);
            return record;
        }
        if (typeof(Asset).IsAssignableFrom(type) && element.HasAttributes)
            return ReadAsset(element, type);
        if (SceneMembers.ItemOf(type) is { } item && element.HasElements)
            return MakeList(
                type,
                item,
                [.. element.Elements("item").Select(part => ReadElement(part, item, null, scope))]
            );
        if (element.Attributes().FirstOrDefault() is { } attribute)
            throw Fault(attribute, $"{element.Name} takes a plain value: write it between the tags");
        return ReadText(element, element.Value.Trim(), type, scope);
    }

    private object? ReadText(XObject place, string text, Type type, SceneObject? scope)
    {
        if (typeof(StageObject).IsAssignableFrom(type))
            return ReadReference(place, text, type, scope);
        if (SceneMembers.ItemOf(type) is { } item)
        {
            var parts = text.Length == 0 ? [] : text.Split(';');
            return MakeList(type, item, [.. parts.Select(part => ReadText(place, part.Trim(), item, scope))]);
        }
        // A record with a constructor that takes one string can be written as plain text.
        if (SceneMembers.IsRecord(type) && type.GetConstructor([typeof(string)]) is { } constructor)
            return constructor.Invoke([text]);
        try
        {
            return ValueReader.Read(text, type);
        }
        catch (FormatException e)
        {
            var list =
                SceneMembers.IsRecord(type) || typeof(CallList).IsAssignableFrom(type)
                    ? ": it needs an element of its own"
                    : "";
            throw Fault(place, e.Message + list);
        }
    }

    /// <summary>
    /// Resolves a reference: "#Path/To/Object" or "#Object:Component" within the file, "Template#Path" within a
    /// template, or anything else as the name of an asset.
    /// </summary>
    private object? ReadReference(XObject place, string text, Type type, SceneObject? scope)
    {
        if (text.Length == 0)
            return null;
        var inside =
            typeof(SceneObject).IsAssignableFrom(type)
            || typeof(Component).IsAssignableFrom(type)
            || type == typeof(StageObject);
        if (!inside)
            return Load(place, text, type);
        var mark = text.IndexOf('#');
        if (mark >= 0 && text.LastIndexOf(':') is > 0 and var colon && type.IsAssignableFrom(typeof(Component)))
        {
            var name = text[(colon + 1)..];
            var kind = SceneTypes.Find(name, typeof(Component), place)
                ?? throw Fault(place, $"there is no component {name}");
            return ReadReference(place, text[..colon], kind, scope);
        }
        var o = mark == 0 ? FindObject(text[1..], scope) : FindInTemplate(place, text, mark);
        if (o is null)
            throw Fault(place, $"there is no object {text}");
        if (!typeof(Component).IsAssignableFrom(type))
            return o;
        return o.Get(type) ?? throw Fault(place, $"{text} has no {type.Name}");
    }

    private SceneObject? FindInTemplate(XObject place, string text, int mark)
    {
        var root = ((Template)Load(place, mark < 0 ? text : text[..mark], typeof(Template))!).Root;
        return mark < 0 ? root : root.FindChild(text[(mark + 1)..]);
    }

    /// <summary>Returns the nearest match: on or below the referring object first, then below each of its ancestors.</summary>
    private SceneObject? FindObject(string path, SceneObject? scope)
    {
        if (path.Length == 0)
            return scope;
        if (path[0] != '/')
        {
            for (var o = scope; o is not null; o = o.Parent)
                if (FindFrom(o, path) is { } found)
                    return found;
        }
        foreach (var root in roots)
            if ((path[0] == '/' ? FollowPath(root, path[1..]) : FindFrom(root, path)) is { } found)
                return found;
        return null;
    }

    private static SceneObject? FindFrom(SceneObject o, string path)
    {
        if (FollowPath(o, path) is { } found)
            return found;
        for (var i = 0; i < o.ChildCount; i++)
            if (FindFrom(o.GetChild(i), path) is { } below)
                return below;
        return null;
    }

    private static SceneObject? FollowPath(SceneObject o, string path)
    {
        if (!path.StartsWith(o.Name, StringComparison.Ordinal))
            return null;
        if (path.Length == o.Name.Length)
            return o;
        return path[o.Name.Length] == '/' ? o.FindChild(path[(o.Name.Length + 1)..]) : null;
    }

    /// <summary>Loads a referenced asset. If it is missing, logs an error and returns a pink placeholder, so that the scene still loads.</summary>
    private Asset? Load(XObject place, string name, Type type)
    {
        try
        {
            if (Library.Load(name, type, file) is { } asset)
                return asset;
        }
        catch (FormatException e)
        {
            throw Fault(place, e.Message);
        }
        var fault = Fault(place, $"there is no {type.Name} {name}{Library.Hint(name, type)}");
        if (Library.IsChecking)
            throw fault;
        Log.Error(fault.Message);
        return PlaceholderAssets.Make(type, name);
    }

    private CallList ReadCalls(XElement element, Type type, SceneObject? scope)
    {
        var list = (CallList)Activator.CreateInstance(type)!;
        foreach (var call in element.Elements())
        {
            if (call.Name != "call")
                throw Fault(
                    call,
                    $"a list of calls holds <call to=\"#Object\" do=\"Operation\" with=\"value\"/>, not <{call.Name}>"
                );
            var to = call.Attribute("to") is { } stated
                ? (StageObject?)ReadReference(stated, stated.Value, typeof(StageObject), scope)
                : scope;
            if (to is null)
                throw Fault(call, "the call has no target");
            var operation = (string?)call.Attribute("do") ?? throw Fault(call, "the call lacks what to do");
            list.Calls.Add(ReadCall(call, to, operation, scope));
        }
        return list;
    }

    private BoundCall ReadCall(XElement call, StageObject to, string operation, SceneObject? scope)
    {
        var with = call.Attribute("with");
        var parameters = BoundCalls.ParametersOf(to, operation).ToArray();
        if (parameters.Length == 0)
            throw Fault(
                call,
                $"{to.Name} has no public operation {operation}{Spelling.Hint(operation, BoundCalls.OperationsOf(to))}"
            );
        if (with == null)
            return parameters.Contains(null)
                ? new BoundCall(to, operation)
                : throw Fault(call, $"{operation} needs a value: add with=\"…\"");
        SceneFileException? fault = null;
        // Strings accept any value, so overloads with other types are tried first.
        foreach (
            var parameter in parameters
                .OfType<Type>()
                .Where(SceneMembers.CanState)
                .OrderBy(type => type == typeof(string))
        )
        {
            try
            {
                return new BoundCall(to, operation, ReadText(with, with.Value, parameter, scope), hasArgument: true);
            }
            catch (SceneFileException e)
            {
                fault ??= e;
            }
        }
        throw fault ?? Fault(with, $"{operation} takes no value that a file can state");
    }

    private static object MakeList(Type type, Type item, object?[] items)
    {
        var array = Array.CreateInstance(item, items.Length);
        for (var i = 0; i < items.Length; i++)
            array.SetValue(items[i], i);
        return type.IsArray ? array : Activator.CreateInstance(type, (IEnumerable)array)!;
    }

    private SceneFileException Fault(XObject place, string fault) => SceneFileException.At(file, place, fault);
}
