namespace Zidaz;

using System.Xml.Linq;

/// <summary>
/// Deserialises the objects of a scene or template file in two passes: first all objects and components, then their
/// values, so that a value can refer to any object in the file. No lifecycle hooks run yet.
/// </summary>
internal sealed class SceneReader
{
    private static readonly HashSet<string> OwnAttributes =
    [
        "name",
        "template",
        "tag",
        "layer",
        "active",
        .. TransformReader.Attributes,
    ];

    private readonly AssetFile mFile;
    private readonly MemberReader mMembers;
    private readonly List<SceneObject> mRoots = [];
    private readonly List<(Component Component, XElement Element)> mStated = [];

    /// <summary>Objects that come from templates and whose values can be overridden by name.</summary>
    private readonly HashSet<SceneObject> mInherited = [];

    private SceneReader(AssetFile file)
    {
        mFile = file;
        mMembers = new MemberReader(file, mRoots);
    }

    public static List<SceneObject> ReadScene(AssetFile file)
    {
        var reader = new SceneReader(file);
        foreach (var element in reader.ReadRoot().Elements())
        {
            if (element.Name != "object")
                throw SceneFileException.At(file, element, $"a scene holds objects, not <{element.Name}>");
            reader.ReadObject(element, null);
        }
        reader.FillMembers();
        return reader.mRoots;
    }

    /// <summary>Reads a template file, whose root element is the root object.</summary>
    public static SceneObject ReadTemplate(AssetFile file)
    {
        var reader = new SceneReader(file);
        reader.ReadObject(reader.ReadRoot(), null);
        reader.FillMembers();
        return reader.mRoots[0];
    }

    private XElement ReadRoot()
    {
        var root = mFile.ReadXml();
        if (Library.IsChecking && root.Attribute("uses") is { } uses && !SceneTypes.IsNamespace(uses.Value))
            throw Fault(uses, $"{uses.Value} holds no component");
        return root;
    }

    private void ReadObject(XElement element, SceneObject? parent)
    {
        foreach (var attribute in element.Attributes())
        {
            var name = attribute.Name.LocalName;
            if (OwnAttributes.Contains(name) || name == "uses" && element.Parent == null)
                continue;
            throw Fault(attribute, $"an object has no {name}{Spelling.Hint(name, OwnAttributes)}");
        }
        var o = FindInherited(element, parent) ?? Make(element, parent);
        SetOwn(o, element);
        var claimed = new HashSet<Component>();
        foreach (var part in element.Elements())
            if (part.Name != "object")
                mStated.Add((FindComponent(o, part, claimed), part));
        try
        {
            TransformReader.Read(o, element);
        }
        catch (FormatException e)
        {
            throw Fault(element, e.Message);
        }
        foreach (var part in element.Elements("object"))
            ReadObject(part, o);
    }

    private SceneObject Make(XElement element, SceneObject? parent)
    {
        SceneObject o;
        var name = (string?)element.Attribute("name");
        if (element.Attribute("template") is { } template)
        {
            o = ObjectCopier.CopyDormant(mMembers.ReadTemplate(template));
            if (name != null)
                o.Name = name;
            Inherit(o);
        }
        else
        {
            name ??=
                parent is null && element.Name == "template"
                    ? mFile.Name
                    : element.Elements().FirstOrDefault()?.Name.LocalName ?? "Object";
            o = SceneObject.Dormant(
                name,
                rect: parent?.Transform is RectTransform || TransformReader.WantsRect(element)
            );
        }
        if (parent is null)
            mRoots.Add(o);
        else
            o.Attach(parent, parent.ChildCount);
        return o;
    }

    private void Inherit(SceneObject o)
    {
        foreach (var child in o.Children)
        {
            mInherited.Add(child);
            Inherit(child);
        }
    }

    private SceneObject? FindInherited(XElement element, SceneObject? parent)
    {
        if (parent is null || element.Attribute("name") is not { } name || element.Attribute("template") != null)
            return null;
        if (name.Value.Contains('/'))
            return parent.FindChild(name.Value) ?? throw Fault(name, $"there is no {name.Value} in the template");
        return Search(parent);

        SceneObject? Search(SceneObject above)
        {
            foreach (var child in above.Children)
            {
                if (!mInherited.Contains(child))
                    continue;
                if (child.Name == name.Value)
                    return child;
                if (Search(child) is { } found)
                    return found;
            }
            return null;
        }
    }

    private void SetOwn(SceneObject o, XElement element)
    {
        if (element.Attribute("tag") is { } tag)
            o.Tag = tag.Value;
        if (element.Attribute("layer") is { } layer)
            o.Layer = Read(layer, ValueReader.ReadLayer);
        if (element.Attribute("active") is { } active)
            o.Active = Read(active, text => (bool)ValueReader.Read(text, typeof(bool)));
    }

    /// <summary>Returns an existing component from the template or one added as a requirement, or else adds a new one.</summary>
    private Component FindComponent(SceneObject o, XElement element, HashSet<Component> claimed)
    {
        var name = element.Name.LocalName;
        Type? kind;
        try
        {
            kind = SceneTypes.Find(name, typeof(Component), element);
        }
        catch (FormatException e)
        {
            throw Fault(element, e.Message);
        }
        if (kind == null)
            throw Fault(element, $"there is no component {name}{SceneTypes.Hint(name, typeof(Component))}");
        foreach (var component in o.Components)
            if (component.GetType() == kind && claimed.Add(component))
                return component;
        var added = o.AddDormant(kind);
        claimed.Add(added);
        return added;
    }

    private void FillMembers()
    {
        foreach (var (component, element) in mStated)
            mMembers.Fill(component, element, component.Owner);
        foreach (var (component, _) in mStated)
            mMembers.FillUsual(component);
    }

    private T Read<T>(XAttribute attribute, Func<string, T> read)
    {
        try
        {
            return read(attribute.Value);
        }
        catch (FormatException e)
        {
            throw Fault(attribute, e.Message);
        }
    }

    private SceneFileException Fault(XObject place, string fault) => SceneFileException.At(mFile, place, fault);
}
