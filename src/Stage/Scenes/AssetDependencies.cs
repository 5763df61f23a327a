/*
 * Walks the references from one file through scenes, templates and settings assets, and starts
 * background decoding for each file it reaches. The whole walk happens in the constructor;
 * afterwards the object only reports how many files are still being decoded. Names are resolved
 * relative to the file that contains them.
 */
namespace Zidaz;

using System.Xml.Linq;

/// <summary>Finds all dependencies of a scene or template, and reads their images, sounds and models in parallel.</summary>
internal sealed class AssetDependencies
{
    /// <summary>
    /// Never empty, since the first file is added before anything can throw, so Progress can't
    /// divide by zero. With one of four files still decoding, it is .75.
    /// </summary>
    private readonly HashSet<AssetFile> mFiles = [];

    public AssetDependencies(AssetFile first)
    {
        // Errors are reported later, when the objects are created.
        try
        {
            // An error ends the whole walk, but the files found so far remain and go on decoding.
            Visit(first);
        }
        catch (Exception e) when (e is SceneFileException or FormatException) { }
    }

    /// <summary>Decoding progress from 0 to 1.</summary>
    public float Progress => 1 - mFiles.Count(file => file.IsDecoding) / (float)mFiles.Count;

    private void Visit(AssetFile file)
    {
        // Files already visited end the recursion, which also stops templates or assets that refer
        // to each other in a circle.
        if (!mFiles.Add(file))
            return;
        file.BeginDecoding();
        if (file.Root is "scene" or "template")
            VisitObject(file, file.ReadXml());
        else if (AssetReaders.Choose(file, null) is { } kind && typeof(SettingsAsset).IsAssignableFrom(kind))
            VisitMembers(file, file.ReadXml(), kind);
    }

    private void VisitObject(AssetFile file, XElement element)
    {
        if (element.Attribute("template") is { } template)
            VisitName(file, template.Value, typeof(Template));
        foreach (var part in element.Elements())
        {
            if (part.Name == "object")
                VisitObject(file, part);
            else if (SceneTypes.Find(part.Name.LocalName, typeof(Component), part) is { } kind)
                VisitMembers(file, part, kind);
        }
    }

    /// <summary>Follows all asset references in the attributes and child elements.</summary>
    private void VisitMembers(AssetFile file, XElement element, Type kind)
    {
        foreach (var attribute in element.Attributes())
        {
            if (SceneMembers.Find(kind, attribute.Name.LocalName)?.Type is not { } type)
                continue;
            // For a list, the type of its items decides, and the names in the attribute are
            // separated by ";".
            type = SceneMembers.ItemOf(type) ?? type;
            if (!typeof(StageObject).IsAssignableFrom(type))
                continue;
            // A member that holds an object or component rather than an asset is looked up as a
            // template.
            foreach (var name in attribute.Value.Split(';'))
                VisitName(file, name.Trim(), typeof(Asset).IsAssignableFrom(type) ? type : typeof(Template));
        }
        foreach (var part in element.Elements())
            if (SceneMembers.Find(kind, part.Name.LocalName)?.Type is { } type)
                VisitMembers(file, part, SceneMembers.ItemOf(type) ?? type);
    }

    private void VisitName(AssetFile file, string name, Type kind)
    {
        // Only the part before "#" names a file: "a#b" leads to "a", and "#b" to none.
        if (name.IndexOf('#') is >= 0 and var mark)
            name = name[..mark];
        if (name.Length > 0 && Library.Find(name, kind, file) is { } found)
            Visit(found);
    }
}
