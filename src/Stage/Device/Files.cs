namespace Zidaz;

using System.Runtime.InteropServices;

/// <summary>
/// File access in a sandbox of three virtual folders: "/data" is permanent, "/cache" may be cleared at any time, and
/// "/app" contains the content and is read-only. Paths that lead outside throw an <see cref="ArgumentException"/>, and
/// such files don't exist.
/// </summary>
public static class Files
{
    private const FileShare Open = FileShare.ReadWrite | FileShare.Delete;

    private static string mHome = "";
    private static bool mIsTemporary;

    static Files() =>
        Stage.Resetting += () =>
        {
            if (mIsTemporary)
                Home = "";
        };

    /// <summary>Real folder that contains "/data" and "/cache". Set by the program; otherwise a temporary folder is created.</summary>
    internal static string Home
    {
        get
        {
            if (mHome.Length == 0)
            {
                mHome = MakeTemporary();
                mIsTemporary = true;
            }
            return mHome;
        }
        set
        {
            mHome = value.Length == 0 ? "" : Path.GetFullPath(value);
            mIsTemporary = false;
        }
    }

    /// <summary>Real folder of "/app", with the built content.</summary>
    internal static string App { get; set; } = "";

    public static bool Exists(string path) => TryLocate(path, out var file) && File.Exists(file);

    public static bool FolderExists(string path) => TryLocate(path, out var folder) && Directory.Exists(folder);

    public static string ReadText(string path)
    {
        using var reader = new StreamReader(OpenRead(path));
        return reader.ReadToEnd();
    }

    public static byte[] ReadBytes(string path)
    {
        using var stream = OpenRead(path);
        var bytes = new byte[stream.Length];
        stream.ReadExactly(bytes);
        return bytes;
    }

    /// <summary>Writes a file atomically: to a temporary file first, which then replaces the old one.</summary>
    public static void Write(string path, string text) => Write(path, System.Text.Encoding.UTF8.GetBytes(text));

    /// <param name="flush">False only for files that can be downloaded again: a power failure may leave them damaged or missing.</param>
    public static void Write(string path, byte[] bytes, bool flush = true) =>
        Replace(Target(path), bytes, flush: flush);

    public static void Move(string from, string to) => File.Move(Target(from), Target(to), overwrite: true);

    public static void Copy(string from, string to) => File.Copy(Locate(from), Target(to), overwrite: true);

    /// <summary>Deletes a file. Returns false if it didn't exist.</summary>
    public static bool Delete(string path)
    {
        var file = Target(path);
        if (!File.Exists(file))
            return false;
        File.Delete(file);
        return true;
    }

    /// <summary>Returns the full paths of the files in a folder (without subfolders) that match a pattern such as "*.png".</summary>
    public static string[] List(string folder, string pattern = "*")
    {
        if (pattern.AsSpan().IndexOfAny('/', '\\') >= 0)
            throw new ArgumentException($"{pattern} leads into other folders.");
        var real = Locate(folder);
        return Directory.Exists(real)
            ?
            [
                .. Directory
                    .EnumerateFiles(real, pattern)
                    .Order(StringComparer.Ordinal)
                    .Select(file => $"{folder.TrimEnd('/')}/{Path.GetFileName(file)}"),
            ]
            : [];
    }

    /// <summary>Opens a text writer that writes everything to disk immediately. Other programs can read the file at the same time.</summary>
    public static TextWriter OpenWriter(string path, bool append = false) =>
        new StreamWriter(
            new FileStream(Target(path), append ? FileMode.Append : FileMode.Create, FileAccess.Write, Open)
        )
        {
            AutoFlush = true,
        };

    /// <summary>Returns the real path of a virtual one, to show where a file is on the disk.</summary>
    public static string Locate(string path) =>
        TryLocate(path, out var file)
            ? file
            : throw new ArgumentException($"{path} lies in none of the game's folders.");

    /// <summary>Replaces a file atomically.</summary>
    internal static void Replace(string file, byte[] bytes, bool isSecret = false, bool flush = true)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        var half = file + ".part";
        var options = new FileStreamOptions
        {
            Mode = FileMode.Create,
            Access = FileAccess.Write,
            BufferSize = 0,
        };
        if (isSecret && !OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using (var stream = new FileStream(half, options))
        {
            stream.Write(bytes);
            // Without this, a power failure could leave the renamed file without its content.
            stream.Flush(flushToDisk: flush);
        }
        MoveWithRetries(half, file);
        if (flush)
            SyncFolder(Path.GetDirectoryName(file)!);
    }

    // Retries on Windows, where a virus scanner may lock one of the files for a moment.
    private static void MoveWithRetries(string half, string file)
    {
        const int MaxTries = 20;
        const int Pause = 5;
        for (var left = OperatingSystem.IsWindows() ? MaxTries : 1; ; Thread.Sleep(Pause))
        {
            try
            {
                File.Move(half, file, overwrite: true);
                return;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException && --left > 0) { }
        }
    }

    /// <summary>Creates a temporary folder that is deleted when the program exits.</summary>
    internal static string MakeTemporary()
    {
        var folder = Directory.CreateTempSubdirectory("zidaz-").FullName;
        AppDomain.CurrentDomain.ProcessExit += (_, _) =>
        {
            try
            {
                Directory.Delete(folder, recursive: true);
            }
            catch (IOException) { }
        };
        return folder;
    }

    // Flushes the folder as well, because otherwise a power failure could bring the old file back. Windows does this by itself.
    private static void SyncFolder(string folder)
    {
        if (OperatingSystem.IsWindows() || OpenFolder(folder, 0) is not (>= 0 and var handle))
            return;
        _ = Sync(handle);
        _ = Close(handle);
    }

    [DllImport("libc", EntryPoint = "open")]
    private static extern int OpenFolder([MarshalAs(UnmanagedType.LPUTF8Str)] string path, int flags);

    [DllImport("libc", EntryPoint = "fsync")]
    private static extern int Sync(int handle);

    [DllImport("libc", EntryPoint = "close")]
    private static extern int Close(int handle);

    private static bool TryLocate(string path, out string file)
    {
        file = "";
        var parts = path.Split('/');
        if (
            parts.Length < 2
            || parts[0].Length > 0
            || parts.Contains("..")
            || path.AsSpan().IndexOfAny('\\', ':', '\0') >= 0
        )
            return false;
        if (parts[1] is not ("app" or "data" or "cache"))
            return false;
        file = parts[1] == "app" ? Path.Join(App, path[4..]) : Path.Join(Home, path);
        return true;
    }

    private static FileStream OpenRead(string path) => new(Locate(path), FileMode.Open, FileAccess.Read, Open);

    private static string Target(string path)
    {
        var file = Locate(path);
        if (path.StartsWith("/app", StringComparison.Ordinal))
            throw new UnauthorizedAccessException($"{path} can't be written.");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        return file;
    }
}
