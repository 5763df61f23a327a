namespace Zidaz.Content;

using System.Diagnostics;

/// <summary>Entry point of the content build, which runs after every build of the game.</summary>
internal static class Program
{
    private static int Main(string[] arguments)
    {
        var watch = Stopwatch.StartNew();
        var root = arguments.Length > 0 ? Path.GetFullPath(arguments[0]) : ContentFolder.FindProject()!;
        var last = new LastBuild(root);
        if (last.IsCurrent)
        {
            Console.WriteLine($"Content: nothing has changed, {watch.Elapsed.TotalSeconds:0.0} s");
            return 0;
        }
        var isTolerant = arguments.Contains("--tolerant");
        var build = new ContentBuild(root);
        build.Run(isTolerant);
        // They have the format of compiler errors, so that editors can jump to them.
        foreach (var fault in build.Faults)
            Console.Error.WriteLine(
                $"{Path.Combine(root, fault.File)}({fault.Line}): {(isTolerant ? "to mend" : "error CONTENT")}: {fault.Fault}"
            );
        foreach (var path in build.Unreadable)
            Console.Error.WriteLine(
                $"{Path.Combine(root, path)}(1): warning CONTENT: it is left out, since the game can't read {Path.GetExtension(path)} files"
            );
        if (build.Faults.Count > 0 && !isTolerant)
            return 1;
        // Errors and warnings are repeated until they are gone.
        if (build.Faults.Count + build.Unreadable.Count == 0)
            last.Save();
        Console.WriteLine(
            $"Content: {build.FileCount} files in {build.ArchiveCount} archives, {watch.Elapsed.TotalSeconds:0.0} s"
        );
        return 0;
    }
}
