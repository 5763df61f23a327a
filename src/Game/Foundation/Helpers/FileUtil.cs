namespace DEZidaz;

using System.Text.RegularExpressions;

/// <summary>Cache of downloaded images and sounds: a file for each name, and an index of the addresses that they hold.</summary>
public static class FileUtil
{
    public const string Folder = "/cache/";
    private const string IndexPath = Folder + "downloads.index";

    private static Dictionary<string, string>? mIndex;

    static FileUtil() => Stage.Resetting += () => mIndex = null;

    private static Dictionary<string, string> Index => mIndex ??= ReadIndex();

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
        return path != null && Files.Exists(path) && Index.GetValueOrDefault(path) == Entry(url, version)
            ? "file://" + path.Replace("%", "%25", StringComparison.Ordinal)
            : null;
    }

    public static void SaveToFile(string filePath, byte[] data) => Files.Write(filePath, data);

    /// <summary>Caches a download under its address and version.</summary>
    public static void SaveDownload(string url, int version, byte[] data)
    {
        if (GetTemporaryCacheSavePathForURL(url) is not { } path || path.EndsWith('/'))
            return;
        SaveToFile(path, data);
        Index[path] = Entry(url, version);
        // The index is only appended to: the last line about a file counts.
        using var writer = Files.OpenWriter(IndexPath, append: true);
        writer.Write($"\n{path}\t{Index[path]}");
    }

    /// <summary>Deletes a cached file by the address that <see cref="GetTemporaryCacheLoadPathForURL"/> returned.</summary>
    public static void Forget(string cachedCopy) =>
        Files.Delete(Uri.UnescapeDataString(cachedCopy["file://".Length..]));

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

    private static Dictionary<string, string> ReadIndex()
    {
        var index = new Dictionary<string, string>();
        if (!Files.Exists(IndexPath))
            return index;
        foreach (var line in Files.ReadText(IndexPath).Split('\n'))
            if (line.Split('\t') is [var path, var entry])
                index[path] = entry;
        return index;
    }
}
