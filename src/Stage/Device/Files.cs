namespace Zidaz;

/// <summary>
/// The three folders that the game sees: "/data" is kept, "/cache" may be emptied at any time, "/app" holds the content
/// and can't be written. Names can't lead out of them.
/// </summary>
public static class Files
{
    /// <summary>Where "/data" and "/cache" lie; the program sets it before the first tick.</summary>
    internal static string Home { get; set; } = "";

    /// <summary>Where "/app" lies: the built content.</summary>
    internal static string App { get; set; } = "";

    public static bool Exists(string path) => throw new NotImplementedException();

    public static string ReadText(string path) => throw new NotImplementedException();

    public static byte[] ReadBytes(string path) => throw new NotImplementedException();

    /// <summary>Writes beside the file and renames, so that it is never half there.</summary>
    public static void Write(string path, string text) => throw new NotImplementedException();

    public static void Write(string path, byte[] bytes) => throw new NotImplementedException();

    public static void Move(string from, string to) => throw new NotImplementedException();

    public static void Copy(string from, string to) => throw new NotImplementedException();

    /// <summary>True if there was such a file.</summary>
    public static bool Delete(string path) => throw new NotImplementedException();

    /// <summary>Full paths of the files in a folder whose names fit a pattern such as "*.png".</summary>
    public static string[] List(string folder, string pattern = "*") => throw new NotImplementedException();

    /// <summary>A text writer that has everything on disk after each write.</summary>
    public static TextWriter OpenWriter(string path, bool append = false) => throw new NotImplementedException();
}
