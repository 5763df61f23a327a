namespace Zidaz.Content;

using System.Collections;
using System.Xml.Linq;

/// <summary>
/// Reports required references that are missing in scenes and templates. Templates that other files are based on may leave them open.
/// </summary>
internal sealed class NeededFields
{
    private readonly List<(AssetFile File, List<SceneObject> Roots)> mRead = [];
    private readonly HashSet<AssetFile> mParts = [];

    public void Add(AssetFile file, List<SceneObject> roots)
    {
        mRead.Add((file, roots));
        foreach (var name in file.ReadXml().DescendantsAndSelf().Attributes("template"))
            if (Library.Find(name.Value, typeof(Template), file) is { } part)
                mParts.Add(part);
    }

    public IEnumerable<SceneFileException> Check() =>
        from read in mRead
        where !mParts.Contains(read.File)
        from component in read.Roots.SelectMany(root => root.GetAllBelow<Component>(inactive: true))
        let missing = FindMissing(component)
        where missing != null
        select SceneFileException.At(
            read.File,
            FindPlace(read.File.ReadXml(), component),
            $"{component.GetType().Name} in {component.Name} needs {missing}"
        );

    private static string? FindMissing(object owner)
    {
        foreach (var member in SceneMembers.Of(owner.GetType()))
        {
            var value = member.Get(owner);
            if (value == null && member.IsNeeded)
                return member.Name;
            var records = value is IList list ? list.Cast<object?>() : [value];
            foreach (var record in records)
                if (record != null && SceneMembers.IsRecord(record.GetType()) && FindMissing(record) is { } inner)
                    return $"{member.Name} {inner}";
        }
        return null;
    }

    /// <summary>Returns the XML element of the component, or else that of its object or of the file.</summary>
    private static XElement FindPlace(XElement file, Component component)
    {
        var own = file.DescendantsAndSelf()
            .FirstOrDefault(element => (string?)element.Attribute("name") == component.Name)
            ?? file;
        return own.Element(component.GetType().Name) ?? own;
    }
}
