namespace Zidaz;

using System.Text;

/// <summary>What the archives of one delivery are: names ("name.variant"), hashes of their content, dependencies.</summary>
public sealed class Manifest : Asset
{
    private readonly Dictionary<string, (Hash128 Hash, string[] Dependencies)> mArchives = [];

    /// <summary>One archive a line: name, hash, then the names of its direct dependencies, with tabs between them.</summary>
    internal Manifest(string text)
    {
        foreach (var row in text.Split('\n', StringSplitOptions.RemoveEmptyEntries))
        {
            var cells = row.Split('\t');
            mArchives[cells[0]] = (Hash128.Parse(cells[1]), cells[2..]);
        }
        Archives = [.. mArchives.Keys];
        Variants = [.. mArchives.Keys.Where(name => name.Contains('.'))];
    }

    public IReadOnlyList<string> Archives { get; }

    /// <summary>All names that have a variant, as "name.variant".</summary>
    public IReadOnlyList<string> Variants { get; }

    /// <summary>Null if the archive is unknown.</summary>
    public Hash128? HashOf(string archive) => mArchives.TryGetValue(archive, out var known) ? known.Hash : null;

    /// <summary>The direct ones.</summary>
    public IReadOnlyList<string> DependenciesOf(string archive) =>
        mArchives.TryGetValue(archive, out var known) ? known.Dependencies : [];

    internal static byte[] Write(IEnumerable<(string Name, Hash128 Hash, IEnumerable<string> Dependencies)> archives) =>
        Encoding.UTF8.GetBytes(
            string.Concat(
                archives.Select(archive =>
                    string.Join('\t', [archive.Name, archive.Hash.ToString(), .. archive.Dependencies]) + "\n"
                )
            )
        );
}
