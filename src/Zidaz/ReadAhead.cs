namespace Zidaz.Program;

using System.Runtime.InteropServices;
using Microsoft.Win32.SafeHandles;

/// <summary>
/// Has Linux read the program's files from start to end. It would otherwise read their pages one by one as they are used, which takes a hard
/// disk several times as long. Windows remembers what a program needs at its start, and a Mac has no hard disk.
/// </summary>
internal static class ReadAhead
{
    // The system cuts longer requests short.
    private const int Block = 128 << 10;
    private const int WillNeed = 3;

    /// <summary>Scenes and drawings, which are at the front of the content archive.</summary>
    private const int StartOfContent = 5 << 19;

    /// <summary>Takes a millisecond or two if the files are in memory already.</summary>
    public static void Run()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            Request(Environment.ProcessPath!, long.MaxValue);
            foreach (var library in Directory.GetFiles(AppContext.BaseDirectory, "*.so"))
                Request(library, long.MaxValue);
            Request(Path.Combine(ContentFolder.Path, ContentFolder.ProgramArchive), StartOfContent);
        }
        // Then the files are read as they are used.
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { }
    }

    private static void Request(string file, long length)
    {
        using var handle = File.OpenHandle(file);
        length = Math.Min(length, RandomAccess.GetLength(handle));
        for (long start = 0; start < length; start += Block)
            _ = Advise(handle, start, Block, WillNeed);
    }

    [DllImport("libc", EntryPoint = "posix_fadvise")]
    private static extern int Advise(SafeFileHandle file, long start, long length, int advice);
}
