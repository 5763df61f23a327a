namespace Zidaz;

using System.Runtime.InteropServices;

/// <summary>
/// The three folders that the game sees: "/data" is kept, "/cache" may be emptied at any time, "/app" holds the content
/// and can't be written. A name that leads out of them is refused with an <see cref="ArgumentException"/>; there is no such file.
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

    /// <summary>Where "/data" and "/cache" lie; the program sets it before the first tick. Without one it is a new temporary folder.</summary>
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

    /// <summary>Where "/app" lies: the built content.</summary>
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

    /// <summary>Writes beside the file and renames, so that it is never half there.</summary>
    public static void Write(string path, string text) => Write(path, System.Text.Encoding.UTF8.GetBytes(text));

    public static void Write(string path, byte[] bytes) => Replace(Target(path), bytes);

    public static void Move(string from, string to) => File.Move(Target(from), Target(to), overwrite: true);

    public static void Copy(string from, string to) => File.Copy(Locate(from), Target(to), overwrite: true);

    /// <summary>True if there was such a file.</summary>
    public static bool Delete(string path)
    {
        var file = Target(path);
        if (!File.Exists(file))
            return false;
        File.Delete(file);
        return true;
    }

    /// <summary>Full paths of the files in a folder, without those below it, whose names fit a pattern such as "*.png".</summary>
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

    /// <summary>A text writer that has everything on disk after each write. Others can read the file meanwhile.</summary>
    public static TextWriter OpenWriter(string path, bool append = false) =>
        new StreamWriter(
            new FileStream(Target(path), append ? FileMode.Append : FileMode.Create, FileAccess.Write, Open)
        )
        {
            AutoFlush = true,
        };

    /// <summary>The real place of a name that the game uses.</summary>
    internal static string Locate(string path) =>
        TryLocate(path, out var file)
            ? file
            : throw new ArgumentException($"{path} lies in none of the game's folders.");

    /// <summary>Puts a whole file in place in one step.</summary>
    internal static void Replace(string file, byte[] bytes, bool isSecret = false)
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
            // A power cut may keep the new name and lose what is still on its way to the disk.
            stream.Flush(flushToDisk: true);
        }
        TakePlace(half, file);
        SyncFolder(Path.GetDirectoryName(file)!);
    }

    // On Windows a virus scanner may hold either file for a moment.
    private static void TakePlace(string half, string file)
    {
        const int MostTries = 20;
        const int Pause = 5;
        for (var left = OperatingSystem.IsWindows() ? MostTries : 1; ; Thread.Sleep(Pause))
        {
            try
            {
                File.Move(half, file, overwrite: true);
                return;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException && --left > 0) { }
        }
    }

    /// <summary>A new folder that ends with the program.</summary>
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

    // A cut of power may bring the old file back, until the folder is on the disk as well. Windows writes that down by itself.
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
