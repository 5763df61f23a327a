namespace Zidaz.Tests;

/// <summary>The delivered files as the game finds them.</summary>
internal static class TestContent
{
    public static string Folder { get; } = Lay();

    private static string Lay()
    {
        var folder = Directory.CreateTempSubdirectory("zidaz-content-").FullName;
        var data = Directory.CreateDirectory(Path.Combine(folder, "assets/data")).FullName;
        foreach (var file in Directory.GetFiles(Path.Combine(SourceFolder.FindProject()!, "content/delivery/data"))) File.Copy(file, Path.Combine(data, Path.GetFileName(file)));
        return folder;
    }
}
