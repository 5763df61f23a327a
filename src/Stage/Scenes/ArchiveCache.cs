namespace Zidaz;

/// <summary>Disk cache of downloaded archives, by name and content hash. Nothing is cached without a hash.</summary>
public static class ArchiveCache
{
    private const string Folder = "/data/archives/";

    public static bool Has(string name, Hash128 hash) => Files.Exists(PathOf(name, hash));

    /// <summary>Opens an archive from the cache, or downloads it and adds it to the cache.</summary>
    public static ArchiveLoad Fetch(string address, string name, Hash128? hash)
    {
        address = WithExtension(address);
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
            Delete(name);
            Files.Write(path, bytes);
            return archive;
        });
    }

    /// <summary>Clears the cache. Returns false if a file couldn't be deleted.</summary>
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

    // Deletes older versions of the same archive.
    private static void Delete(string name)
    {
        foreach (var file in Files.List(Folder, FileName(name) + "@*"))
            Files.Delete(file);
    }

    /// <summary>Adds the file extension, which the addresses of archives leave out.</summary>
    private static string WithExtension(string address)
    {
        var end = address.IndexOf('?') is >= 0 and var query ? query : address.Length;
        return address[..end].EndsWith(ArchiveFile.Extension, StringComparison.Ordinal)
            ? address
            : address.Insert(end, ArchiveFile.Extension);
    }

    private static string PathOf(string name, Hash128 hash) =>
        $"{Folder}{FileName(name)}@{hash}{ArchiveFile.Extension}";

    private static string FileName(string name) => name.Replace('/', '+');
}
