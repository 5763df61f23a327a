namespace Zidaz;

/// <summary>Archives on disk across runs, by name and hash. Half-written files never count; nothing is cached without a hash.</summary>
public static class ArchiveCache
{
    private const string Folder = "/data/archives/";

    public static bool Has(string name, Hash128 hash) => Files.Exists(PathOf(name, hash));

    /// <summary>From the cache, or from the address and into the cache.</summary>
    public static ArchiveLoad Fetch(string address, string name, Hash128? hash)
    {
        address = WithEnding(address);
        if (hash is not { } known || address.StartsWith("file:", StringComparison.Ordinal))
            return ArchiveLoad.Begin(name, new WebRequest(address).Send(), bytes => new ArchiveFile(bytes));
        var path = PathOf(name, known);
        if (Files.Exists(path))
            return Archive.Open(path);
        return ArchiveLoad.Begin(name, new WebRequest(address).Send(), bytes =>
        {
            var archive = new ArchiveFile(bytes);
            if (Hash128.Of(bytes) != known)
                throw new FormatException("its content is not what the manifest says");
            Drop(name);
            Files.Write(path, bytes);
            return archive;
        });
    }

    /// <summary>Whether it worked.</summary>
    public static bool Clear()
    {
        try
        {
            foreach (var file in Files.List(Folder))
                Files.Delete(file);
            return true;
        }
        catch (IOException e)
        {
            Log.Warn($"The archive cache can't be cleared: {e.Message}");
            return false;
        }
    }

    // Older versions of the same archive.
    private static void Drop(string name)
    {
        foreach (var file in Files.List(Folder, FileName(name) + "@*"))
            Files.Delete(file);
    }

    /// <summary>Addresses name archives without the ending of their files.</summary>
    private static string WithEnding(string address)
    {
        var end = address.IndexOf('?') is >= 0 and var query ? query : address.Length;
        return address[..end].EndsWith(ArchiveFile.Ending, StringComparison.Ordinal)
            ? address
            : address.Insert(end, ArchiveFile.Ending);
    }

    private static string PathOf(string name, Hash128 hash) => $"{Folder}{FileName(name)}@{hash}{ArchiveFile.Ending}";

    private static string FileName(string name) => name.Replace('/', '+');
}
