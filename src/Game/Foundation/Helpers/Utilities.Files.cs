namespace DEZidaz;

public static partial class Utilities
{
    /// <summary>Before the last "."; at the end without one.</summary>
    public static string AppendToFilename(string filenameWithExtension, string toAppend)
    {
        var dot = filenameWithExtension.LastIndexOf('.');
        return dot < 0 ? filenameWithExtension + toAppend : filenameWithExtension.Insert(dot, toAppend);
    }

    /// <summary>In lower case.</summary>
    public static string RemoveFileExtension(string filename)
    {
        var dot = filename.LastIndexOf('.');
        return (dot < 0 ? filename : filename[..dot]).ToLowerInvariant();
    }
}
