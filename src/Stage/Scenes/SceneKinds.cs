namespace Zidaz;

using System.Reflection;
using System.Text;
using System.Xml.Linq;

/// <summary>
/// Which class an element of a scene file names. The content build leaves a table of all that it met, so that the game needn't
/// look through its assemblies.
/// </summary>
internal static class SceneKinds
{
    public const string TablePath = "kinds.tsv";

    private static readonly Dictionary<(string Name, Type Basis), Type?> Asked = [];
    private static Dictionary<string, List<Type>>? mAll;
    private static ILookup<string, string>? mTable;

    /// <summary>By its bare name, looked up first in the namespace that the file uses, or by its full one. Null if there is none.</summary>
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

    /// <summary>Ends a complaint about an unknown name.</summary>
    public static string Hint(string name, Type basis) =>
        Spelling.Hint(
            name,
            All().Where(entry => entry.Value.Exists(basis.IsAssignableFrom)).Select(entry => entry.Key)
        );

    /// <summary>All answers so far: name and class, with tabs between them.</summary>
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
            // What a project adds never takes a name from those that it stands on.
            if (!basis.IsAssignableFrom(kind) || found != null && StandsOn(kind, found))
                continue;
            if (found != null && !StandsOn(found, kind))
                throw new FormatException(
                    $"{found.FullName} and {kind.FullName} share the name {name}: say whose with <scene uses=\"{kind.Namespace}\">"
                );
            found = kind;
        }
        return found;
    }

    private static bool StandsOn(Type upper, Type lower) =>
        Array.Exists(upper.Assembly.GetReferencedAssemblies(), name => name.FullName == lower.Assembly.FullName);

    private static Dictionary<string, List<Type>> All()
    {
        if (mAll != null)
            return mAll;
        var all = new Dictionary<string, List<Type>>();
        // An installed program is one file and has only the table.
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
