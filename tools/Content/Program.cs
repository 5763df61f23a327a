namespace Zidaz.Content;

using System.Diagnostics;

/// <summary>Checks and packs the content; it runs after every build of the game.</summary>
internal static class Program
{
    private static int Main(string[] arguments)
    {
        var watch = Stopwatch.StartNew();
        var root = arguments.Length > 0 ? Path.GetFullPath(arguments[0]) : ContentFolder.FindProject()!;
        try
        {
            var build = new ContentBuild(root);
            build.Run();
            Console.WriteLine($"Content: {build.FileCount} files in {build.ArchiveCount} archives, {watch.Elapsed.TotalSeconds:0.0} s");
            return 0;
        }
        catch (SceneFault fault)
        {
            // The form in which compilers tell errors, so that editors jump to the place.
            Console.Error.WriteLine($"{Path.Combine(root, fault.File)}({fault.Line}): error CONTENT: {fault.Fault}");
            return 1;
        }
    }
}
