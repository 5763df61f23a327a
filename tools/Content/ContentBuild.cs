namespace Zidaz.Content;

using System.Collections.Concurrent;
using DEZidaz;

/// <summary>
/// Content build: reads the source files, checks them, and packs them into archives with a manifest. Only files that have changed are
/// packed again.
/// </summary>
internal sealed class ContentBuild(string root)
{
    /// <summary>Folders of the project whose media and data files are content.</summary>
    internal static readonly string[] Sources =
    [
        "src/Game",
        "src/Games",
        "src/Pets",
        "src/Dollhouse",
        "src/Parents",
        "content",
    ];

    /// <summary>Endings of the files that may lie between the content.</summary>
    private static readonly string[] NoContent = [".cs", ".csproj", ".user", ".md", ".ttf"];

    private readonly string mOutput = Path.Combine(root, ContentFolder.Built);
    private readonly PackedFiles mPacked = new(Path.Combine(root, "artifacts/packed"));

    public int FileCount { get; private set; }

    public int ArchiveCount { get; private set; }

    public List<SceneFileException> Faults { get; } = [];

    /// <summary>Paths of the files that are left out because the game can't read their type.</summary>
    public List<string> Unreadable { get; } = [];

    /// <param name="isTolerant">True to pack files with errors, too. The game shows a pink placeholder for them.</param>
    public void Run(bool isTolerant)
    {
        foreach (var (ending, pack) in Packers.ByEnding)
            SourceFolder.Packers[ending] = bytes => mPacked.Get(ending, bytes, pack);
        var sources = Sources
            .Where(folder => Directory.Exists(Path.Combine(root, folder)))
            .Select(folder => new SourceFolder(root, folder))
            .ToArray();
        Unreadable.AddRange(
            sources
                .SelectMany(source => source.Others)
                .Where(path => !NoContent.Contains(Path.GetExtension(path)) && Path.GetFileName(path)[0] != '.')
        );
        var files = sources.SelectMany(source => source.Files).ToList();
        var games = new GameTables([.. files]);
        files.AddRange(games.Files);
        Library.Use([.. sources, games]);

        var packed = Pack(files);
        var delivery = new Delivery(files);
        new ContentCheck(delivery).Run(files, Faults);
        Faults.AddRange(games.Check());
        if (Faults.Count > 0 && !isTolerant)
            return;
        Write(delivery, packed);
        mPacked.Tidy();
    }

    /// <summary>Packs all files in parallel, and records errors for those that can't be read.</summary>
    private ConcurrentDictionary<AssetFile, byte[]> Pack(List<AssetFile> files)
    {
        var packed = new ConcurrentDictionary<AssetFile, byte[]>();
        var faults = new ConcurrentBag<SceneFileException>();
        Parallel.ForEach(
            files,
            new ParallelOptions { MaxDegreeOfParallelism = Math.Min(4, System.Environment.ProcessorCount) },
            file =>
            {
                try
                {
                    packed[file] = file.Read();
                }
                catch (Exception e)
                {
                    faults.Add(new SceneFileException(file.Path, 1, e.Message));
                    packed[file] = [];
                }
            }
        );
        Faults.AddRange(faults.OrderBy(fault => fault.File, StringComparer.Ordinal));
        return packed;
    }

    private void Write(Delivery delivery, ConcurrentDictionary<AssetFile, byte[]> packed)
    {
        var written = new HashSet<string>();
        var archives = new List<(string Name, Hash128 Hash, int Size)>();
        foreach (var (name, files) in delivery.Archives)
        {
            var parts = files
                .Select(entry =>
                    (
                        entry.File.Path,
                        AssetReaders.IsSceneFormat(entry.File) ? entry.File.Root : "",
                        entry.IsLink ? null : packed[entry.File]
                    )
                )
                .ToList();
            if (name == Delivery.Program)
            {
                parts.Add((SceneTypes.TablePath, "", SceneTypes.WriteTable()));
                // A start reads a hundred scenes and drawings, which a hard disk then finds in one place.
                parts = [.. parts.OrderBy(part => Path.GetExtension(part.Path) is not (".xml" or ".svg" or ".tsv"))];
                Write(ContentFolder.ProgramArchive, MakeArchive(name, parts));
                continue;
            }
            var bytes = MakeArchive(name, parts);
            archives.Add((name, Hash128.Of(bytes), bytes.Length));
            Deliver(name + ArchiveFile.Extension, bytes);
        }
        foreach (var (path, file) in delivery.LooseFiles)
            Deliver(path, packed[file]);

        var manifest = Manifest.Write(
            archives.Select(archive => (archive.Name, archive.Hash, delivery.DependenciesOf(archive.Name)))
        );
        var project = (ProjectConfig.pInstance?._ProjectName ?? "Zidaz").ToLowerInvariant();
        Deliver(
            project + ArchiveFile.Extension,
            MakeArchive(project, [("Manifest" + AssetReaders.ManifestExtension, "", manifest)])
        );
        VersionList.Write(archives, delivery.LooseFiles.Select(loose => (loose.Path, packed[loose.File])), Deliver);
        foreach (var old in Directory.GetFiles(mOutput, "*", SearchOption.AllDirectories))
            if (!written.Contains(Path.GetRelativePath(mOutput, old).Replace('\\', '/')))
                File.Delete(old);
        ArchiveCount = archives.Count + 1;
        FileCount = packed.Count;

        void Deliver(string path, byte[] bytes) => Write($"{ContentFolder.Delivered}/{path}", bytes);

        // Writes to a temporary file first, so that a running game never reads a partial file.
        void Write(string path, byte[] bytes)
        {
            written.Add(path);
            var file = Path.Combine(mOutput, path);
            if (
                File.Exists(file)
                && new FileInfo(file).Length == bytes.Length
                && File.ReadAllBytes(file).AsSpan().SequenceEqual(bytes)
            )
                return;
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllBytes(file + ".new", bytes);
            File.Move(file + ".new", file, overwrite: true);
        }
    }

    private static byte[] MakeArchive(string name, IReadOnlyList<(string Path, string Root, byte[]? Bytes)> files)
    {
        var stream = new MemoryStream();
        ArchiveFile.Write(stream, name, files);
        return stream.ToArray();
    }
}
