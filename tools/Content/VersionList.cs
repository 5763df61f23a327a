namespace Zidaz.Content;

using System.Text;
using DEZidaz;

/// <summary>Writes the list of asset versions and file sizes that the game downloads from its server.</summary>
internal static class VersionList
{
    // Address prefixes of the delivery folders.
    private static readonly Dictionary<string, string> Words = new()
    {
        [ResourceManager.DATA_FOLDER] = "RS_DATA",
        [ResourceManager.CONTENT_DATA_FOLDER] = "RS_CONTENT",
        [ResourceManager.SCENE_FOLDER] = "RS_SCENE",
        [ResourceManager.SOUND_FOLDER] = "RS_SOUND",
        [ResourceManager.MOVIE_FOLDER] = "RS_MOVIES",
    };

    /// <summary>Writes one list for each product whose settings name a file for it.</summary>
    public static void Write(
        IEnumerable<(string Name, Hash128 Hash, int Size)> archives,
        IEnumerable<(string Path, byte[] Bytes)> files,
        Action<string, byte[]> write
    )
    {
        var entries = archives
            .Select(archive => (Path: archive.Name, Version: VersionOf(archive.Hash), archive.Size))
            .Concat(
                files.Select(file => (file.Path, Version: VersionOf(Hash128.Of(file.Bytes)), Size: file.Bytes.Length))
            );
        var assets = entries
            .GroupBy(entry => SplitLocale(entry.Path).Name)
            .Select(group => new AssetVersion
            {
                AssetName = AddressOf(group.Key),
                Variants =
                [
                    .. group.Select(entry => new AssetVersion.Variant
                    {
                        Locale = SplitLocale(entry.Path).Locale,
                        Version = entry.Version,
                        FileSize = entry.Size,
                    }),
                ],
            });
        var text = Encoding.UTF8.GetBytes(
            Utilities.ProcessSendObject(new AssetVersionList { AssetVersions = [.. assets] })
        );
        foreach (var settings in Library.LoadAll<ProductSettings>())
            if (settings._AssetVersionFileName.Length > 0)
                write($"{ResourceManager.DATA_FOLDER}/{settings._AssetVersionFileName}", text);
    }

    /// <summary>Derives a version number from the hash, so that it changes with the content.</summary>
    private static int VersionOf(Hash128 hash) => (int)(hash.Low >> 33);

    private static string AddressOf(string path) =>
        path.IndexOf('/') is > 0 and var slash && Words.TryGetValue(path[..slash], out var word)
            ? word + path[slash..]
            : "RS_ROOT/" + path;

    /// <summary>Splits off the language: "data/Hints.es-MX.xml" and "data/pets.es-mx" are variants of the names without it.</summary>
    private static (string Name, string Locale) SplitLocale(string path)
    {
        var parts = path.Split('.');
        var place = Array.FindIndex(parts, 1, part => part.Length == 5 && part[2] == '-');
        return place < 0 ? (path, "") : (string.Join('.', parts.Where((_, i) => i != place)), parts[place]);
    }
}
