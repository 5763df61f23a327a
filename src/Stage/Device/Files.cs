namespace Zidaz;

/// <summary>
/// The three folders that the game sees: "/data" is kept, "/cache" may be emptied at any time, "/app" holds the content
/// and can't be written. Names can't lead out of them.
/// </summary>
public static class Files
{
    private static string mHome = "";

    /// <summary>Where "/data" and "/cache" lie; the program sets it before the first tick. Without one it is a new temporary folder.</summary>
    internal static string Home
    {
        get => mHome.Length > 0 ? mHome : mHome = Directory.CreateTempSubdirectory("zidaz-").FullName;
        set => mHome = value.Length == 0 ? "" : Path.GetFullPath(value);
    }

    /// <summary>Where "/app" lies: the built content.</summary>
    internal static string App { get; set; } = "";

    public static bool Exists(string path) => File.Exists(Locate(path));

    public static string ReadText(string path) => File.ReadAllText(Locate(path));

    public static byte[] ReadBytes(string path) => File.ReadAllBytes(Locate(path));

    /// <summary>Writes beside the file and renames, so that it is never half there.</summary>
    public static void Write(string path, string text) => Write(path, System.Text.Encoding.UTF8.GetBytes(text));

    public static void Write(string path, byte[] bytes) => Replace(Target(path), bytes);

    public static void Move(string from, string to) => File.Move(Target(from), Target(to), overwrite: true);

    public static void Copy(string from, string to) => File.Copy(Locate(from), Target(to), overwrite: true);

    /// <summary>True if there was such a file.</summary>
    public static bool Delete(string path)
    {
        var file = Target(path);
        if (!File.Exists(file)) return false;
        File.Delete(file);
        return true;
    }

    /// <summary>Full paths of the files in a folder whose names fit a pattern such as "*.png".</summary>
    public static string[] List(string folder, string pattern = "*")
    {
        var real = Locate(folder);
        return Directory.Exists(real) ? [.. Directory.EnumerateFiles(real, pattern).Order(StringComparer.Ordinal).Select(file => $"{folder.TrimEnd('/')}/{Path.GetFileName(file)}")] : [];
    }

    /// <summary>A text writer that has everything on disk after each write.</summary>
    public static TextWriter OpenWriter(string path, bool append = false) => new StreamWriter(Target(path), append) { AutoFlush = true };

    /// <summary>The real place of a name that the game uses.</summary>
    internal static string Locate(string path)
    {
        if (path.Split('/').Contains("..") || path.AsSpan().IndexOfAny('\\', ':') >= 0) throw new ArgumentException($"{path} leads out of the game's folders.");
        if (path == "/app" || path.StartsWith("/app/", StringComparison.Ordinal)) return Path.Join(App, path[4..]);
        if (path is "/data" or "/cache" || path.StartsWith("/data/", StringComparison.Ordinal) || path.StartsWith("/cache/", StringComparison.Ordinal)) return Path.Join(Home, path);
        throw new ArgumentException($"{path} lies in none of the game's folders.");
    }

    /// <summary>Puts a whole file in place in one step.</summary>
    internal static void Replace(string file, byte[] bytes)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        var half = file + ".part";
        File.WriteAllBytes(half, bytes);
        File.Move(half, file, overwrite: true);
    }

    private static string Target(string path)
    {
        if (path.StartsWith("/app", StringComparison.Ordinal)) throw new UnauthorizedAccessException($"{path} can't be written.");
        var file = Locate(path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        return file;
    }
}
