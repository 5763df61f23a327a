namespace Zidaz.Content;

using System.Text;

/// <summary>
/// Up-to-date check: remembers the size and time of every file that the last build without errors has read or written. While they stay the
/// same, there is nothing to build.
/// </summary>
internal sealed class LastBuild(string root)
{
    private readonly string mPath = Path.Combine(root, ContentFolder.Built + ".state");

    // Read before the build, so that files saved in the meantime are built the next time. The program counts as well, since its classes
    // decide what a scene may contain.
    private readonly string mSources = Describe(
        FindSources(root).Concat(Directory.GetFiles(AppContext.BaseDirectory, "*.dll"))
    );

    public bool IsCurrent => File.Exists(mPath) && File.ReadAllText(mPath) == Summarize();

    public void Save() => File.WriteAllText(mPath, Summarize());

    private string Summarize()
    {
        var output = Directory.CreateDirectory(Path.Combine(root, ContentFolder.Built));
        var files = Directory.GetFiles(output.FullName, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal);
        return $"{Hash128.Of(Encoding.UTF8.GetBytes(mSources + Describe(files)))}";
    }

    private static IEnumerable<string> FindSources(string root) =>
        from folder in ContentBuild.Sources
        where Directory.Exists(Path.Combine(root, folder))
        let source = new SourceFolder(root, folder)
        from path in source.Files.Select(file => file.Path).Concat(source.Others)
        where !path.EndsWith(".cs", StringComparison.Ordinal)
        select Path.Combine(root, path);

    private static string Describe(IEnumerable<string> paths) =>
        string.Concat(
            from path in paths
            let file = new FileInfo(path)
            where file.Exists
            select $"{path} {file.Length} {file.LastWriteTimeUtc.Ticks}\n"
        );
}
