namespace DEZidaz;

using System.Text.RegularExpressions;

/// <summary>
/// Cache of downloaded images and sounds: a file for each name, and an index with the address and hash of its content.
/// </summary>
public static class FileUtil
{
    public const string Folder = "/cache/";
    private const string IndexPath = Folder + "downloads.index";

    private static Dictionary<string, (string Entry, string Hash)>? mIndex;

    static FileUtil() => Stage.Resetting += () => mIndex = null;

    private static Dictionary<string, (string Entry, string Hash)> Index => mIndex ??= ReadIndex();

    /// <summary>Returns the cache path for an address, made of its last part without the query; null if there is none.</summary>
    public static string? GetTemporaryCacheSavePathForURL(string url)
    {
        var slash = url.LastIndexOf('/');
        if (slash < 0)
            return null;
        var name = url[(slash + 1)..].Split('?')[0];
        return Folder + Regex.Replace(name, @"[\\:*""<>|]|\.\.", "_");
    }

    /// <summary>Returns the address of a cached file, with "%" escaped, or null if this address and version aren't cached.</summary>
    public static string? GetTemporaryCacheLoadPathForURL(string url, int version = 0)
    {
        var path = GetTemporaryCacheSavePathForURL(url);
        return path != null && Files.Exists(path) && Index.GetValueOrDefault(path).Entry == Entry(url, version)
            ? "file://" + path.Replace("%", "%25", StringComparison.Ordinal)
            : null;
    }

    public static void SaveToFile(string filePath, byte[] data) => Files.Write(filePath, data);

    /// <summary>
    /// Caches a download under its address and version. The file isn't flushed to the disk, which would delay frames: its hash shows later
    /// whether all of it is there.
    /// </summary>
    public static void SaveDownload(string url, int version, byte[] data)
    {
        if (GetTemporaryCacheSavePathForURL(url) is not { } path || path.EndsWith('/'))
            return;
        Files.Write(path, data, flush: false);
        var (entry, hash) = Index[path] = (Entry(url, version), $"{Hash128.Of(data)}");
        // The index is only appended to: the last line about a file counts.
        using var writer = Files.OpenWriter(IndexPath, append: true);
        writer.Write($"\n{path}\t{entry}\t{hash}");
    }

    /// <summary>Returns whether a cached file has the content that was downloaded.</summary>
    /// <param name="cachedCopy">Address that <see cref="GetTemporaryCacheLoadPathForURL"/> returned.</param>
    public static bool IsIntact(string cachedCopy, byte[] data) =>
        Index.GetValueOrDefault(PathOf(cachedCopy)).Hash == $"{Hash128.Of(data)}";

    /// <summary>Deletes a cached file by the address that <see cref="GetTemporaryCacheLoadPathForURL"/> returned.</summary>
    public static void Forget(string cachedCopy) => Files.Delete(PathOf(cachedCopy));

    /// <summary>Deletes the files in a folder that have one of these extensions, or all files if there is no list.</summary>
    public static void DeleteFilesOnPath(string folderPath, List<string>? extensions = null)
    {
        if (!Files.FolderExists(folderPath))
        {
            ZVDebug.Log(folderPath + " does not exist");
            return;
        }
        foreach (var file in Files.List(folderPath))
        {
            if (extensions != null && !extensions.Exists(ending => file.EndsWith(ending, StringComparison.Ordinal)))
                continue;
            try
            {
                Files.Delete(file);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                ZVDebug.LogWarning($"{file} Failed to delete {e.Message}");
            }
        }
    }

    private static string Entry(string url, int version) => $"{version} {url.Trim()}";

    private static string PathOf(string cachedCopy) => Uri.UnescapeDataString(cachedCopy["file://".Length..]);

    private static Dictionary<string, (string Entry, string Hash)> ReadIndex()
    {
        var index = new Dictionary<string, (string Entry, string Hash)>();
        if (!Files.Exists(IndexPath))
            return index;
        foreach (var line in Files.ReadText(IndexPath).Split('\n'))
            if (line.Split('\t') is [var path, var entry, var hash])
                index[path] = (entry, hash);
        return index;
    }
}
