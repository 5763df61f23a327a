namespace Zidaz;

using System.Reflection;
using System.Text;
using System.Xml.Linq;

/// <summary>
/// Maps XML element names to component types. The content build writes a table of all the types in use, so that the
/// game needn't scan its assemblies by reflection.
/// </summary>
internal static class SceneTypes
{
    public const string TablePath = "kinds.tsv";

    private static readonly Dictionary<(string Name, Type Basis), Type?> Asked = [];
    private static Dictionary<string, List<Type>>? mAll;
    private static ILookup<string, string>? mTable;

    /// <summary>Finds a type by its full or simple name, first in the namespace that the file declares with "uses", or returns null.</summary>
    public static Type? Find(string name, Type basis, XObject? place = null)
    {
        var uses = (string?)place?.Document?.Root?.Attribute("uses");
        var key = uses == null ? name : $"{uses}/{name}";
        if (Asked.TryGetValue((key, basis), out var known))
            return known;
        foreach (var type in Table()[key])
            if (Type.GetType(type) is { } kind && basis.IsAssignableFrom(kind))
                return Asked[(key, basis)] = kind;
        return Asked[(key, basis)] = (uses == null ? null : Search($"{uses}.{name}", basis)) ?? Search(name, basis);
    }

    public static bool IsNamespace(string name) =>
        All().Keys.Any(known => known.StartsWith(name + ".", StringComparison.Ordinal));

    /// <summary>Returns a suggestion to append to the error message about an unknown name.</summary>
    public static string Hint(string name, Type basis) =>
        Spelling.Hint(
            name,
            All().Where(entry => entry.Value.Exists(basis.IsAssignableFrom)).Select(entry => entry.Key)
        );

    /// <summary>Writes the lookups made so far as a table: name and type, separated by a tab.</summary>
    public static byte[] WriteTable() =>
        Encoding.UTF8.GetBytes(
            string.Concat(
                Asked
                    .Where(entry => entry.Value != null)
                    .Select(entry =>
                        $"{entry.Key.Name}\t{entry.Value!.FullName}, {entry.Value.Assembly.GetName().Name}\n"
                    )
                    .Distinct()
                    .Order(StringComparer.Ordinal)
            )
        );

    private static ILookup<string, string> Table()
    {
        if (mTable != null)
            return mTable;
        var text = Library.FindOwn(TablePath) is { } file ? Texts.Read(file.Read()) : "";
        var table = text.Split('\n', StringSplitOptions.RemoveEmptyEntries)
            .Select(row => row.Split('\t'))
            .ToLookup(cells => cells[0], cells => cells[1]);
        return text.Length > 0 ? mTable = table : table;
    }

    private static Type? Search(string name, Type basis)
    {
        Type? found = null;
        foreach (var kind in All().GetValueOrDefault(name) ?? [])
        {
            // A type in a project never hides one of the same name in the projects that it references.
            if (!basis.IsAssignableFrom(kind) || found != null && IsLayerAbove(kind, found))
                continue;
            if (found != null && !IsLayerAbove(found, kind))
                throw new FormatException(
                    $"{found.FullName} and {kind.FullName} share the name {name}: say whose with <scene uses=\"{kind.Namespace}\">"
                );
            found = kind;
        }
        return found;
    }

    private static bool IsLayerAbove(Type upper, Type lower) =>
        Array.Exists(upper.Assembly.GetReferencedAssemblies(), name => name.FullName == lower.Assembly.FullName);

    private static Dictionary<string, List<Type>> All()
    {
        if (mAll != null)
            return mAll;
        var all = new Dictionary<string, List<Type>>();
        // An installed program is a single file without assemblies to scan, so there only the table counts.
        foreach (var file in Directory.GetFiles(AppContext.BaseDirectory, "Zidaz*.dll"))
        {
            foreach (var type in Assembly.Load(Path.GetFileNameWithoutExtension(file)).GetTypes())
            {
                if (type.IsAbstract || type.ContainsGenericParameters || !typeof(StageObject).IsAssignableFrom(type))
                    continue;
                Learn(type.Name, type);
                Learn(type.FullName!.Replace('+', '.'), type);
            }
        }
        return mAll = all;

        void Learn(string name, Type type)
        {
            if (!all.TryGetValue(name, out var types))
                all[name] = types = [];
            types.Add(type);
        }
    }
}
