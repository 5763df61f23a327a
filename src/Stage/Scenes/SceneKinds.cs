namespace Zidaz;

using System.Reflection;

/// <summary>Which class an element of a scene file names.</summary>
internal static class SceneKinds
{
    private static Dictionary<string, List<Type>>? mKnown;

    /// <summary>By its bare name, or by its full one where two classes share that. Null if there is none.</summary>
    public static Type? Find(string name, Type basis)
    {
        Type? found = null;
        foreach (var kind in (mKnown ??= Collect()).GetValueOrDefault(name) ?? [])
        {
            if (!basis.IsAssignableFrom(kind)) continue;
            if (found != null) throw new FormatException($"{found.FullName} and {kind.FullName} share the name {name}: write it with its namespace");
            found = kind;
        }
        return found;
    }

    /// <summary>The known name most like a mistyped one.</summary>
    public static string? Nearest(string name, Type basis) => Spelling.Nearest(name,
        (mKnown ??= Collect()).Where(entry => entry.Value.Exists(basis.IsAssignableFrom)).Select(entry => entry.Key));

    private static Dictionary<string, List<Type>> Collect()
    {
        var known = new Dictionary<string, List<Type>>();
        foreach (var file in Directory.GetFiles(AppContext.BaseDirectory, "Zidaz*.dll"))
        {
            var assembly = Assembly.Load(Path.GetFileNameWithoutExtension(file));
            foreach (var type in assembly.GetTypes())
            {
                if (type.IsAbstract || type.ContainsGenericParameters || !typeof(StageObject).IsAssignableFrom(type)) continue;
                Learn(type.Name, type);
                Learn(type.FullName!.Replace('+', '.'), type);
            }
        }
        return known;

        void Learn(string name, Type type)
        {
            if (!known.TryGetValue(name, out var types)) known[name] = types = [];
            types.Add(type);
        }
    }
}
