namespace Zidaz;

using System.Text;

/// <summary>Manifest of the downloadable archives: their names ("name.variant"), content hashes and dependencies.</summary>
public sealed class Manifest : Asset
{
    private readonly Dictionary<string, (Hash128 Hash, string[] Dependencies)> mArchives = [];

    /// <summary>Parses one archive per line: name, hash and the names of its direct dependencies, separated by tabs.</summary>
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

    /// <summary>All archives that are variants, as "name.variant".</summary>
    public IReadOnlyList<string> Variants { get; }

    /// <summary>Returns the content hash, or null if the archive is unknown.</summary>
    public Hash128? HashOf(string archive) => mArchives.TryGetValue(archive, out var known) ? known.Hash : null;

    /// <summary>Returns the direct dependencies of an archive.</summary>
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
