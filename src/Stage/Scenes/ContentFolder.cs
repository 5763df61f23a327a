namespace Zidaz;

/// <summary>
/// Locates the built content: next to the program if it is installed, or else in the project's artifacts folder. The
/// game accesses it as "/app".
/// </summary>
public static class ContentFolder
{
    /// <summary>Archive with all the content that is installed with the program.</summary>
    public const string ProgramArchive = "program" + ArchiveFile.Extension;

    /// <summary>Output folder of the content build, relative to the project.</summary>
    public const string Built = "artifacts/content";

    /// <summary>Subfolder with the archives that the home server delivers.</summary>
    public const string Delivered = "assets";

    /// <summary>Path of the content folder, or empty if the content hasn't been built yet.</summary>
    public static string Path { get; } = Find();

    /// <summary>Returns the project folder that the running program was built from, or null if it is an installed copy.</summary>
    public static string? FindProject()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (folder != null && !File.Exists(System.IO.Path.Combine(folder.FullName, "Zidaz.slnx")))
            folder = folder.Parent;
        return folder?.FullName;
    }

    private static string Find()
    {
        string?[] places =
        [
            System.IO.Path.Combine(AppContext.BaseDirectory, "content"),
            FindProject() is { } project ? System.IO.Path.Combine(project, Built) : null,
        ];
        return Array.Find(places, place => place != null && File.Exists(System.IO.Path.Combine(place, ProgramArchive)))
            ?? "";
    }
}
