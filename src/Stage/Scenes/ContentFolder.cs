namespace Zidaz;

/// <summary>
/// Where the built content lies: beside the program once it is installed, in the project's artifacts before that. The game
/// sees it as "/app".
/// </summary>
public static class ContentFolder
{
    /// <summary>What comes with the program, as one archive.</summary>
    public const string ProgramArchive = "program" + ArchiveFile.Ending;

    /// <summary>Where the content build writes, in the project.</summary>
    public const string Built = "artifacts/content";

    /// <summary>What the home server hands out lies in this folder below it.</summary>
    public const string Delivered = "assets";

    /// <summary>Empty if nothing was built yet.</summary>
    public static string Path { get; } = Find();

    /// <summary>The folder of the sources that the running program was built from; null where it is installed.</summary>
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
