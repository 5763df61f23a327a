namespace DEZidaz;

public static partial class Utilities
{
    /// <summary>Inserts text before a file name's extension, or at its end if there is none.</summary>
    public static string AppendToFilename(string filenameWithExtension, string toAppend)
    {
        var dot = filenameWithExtension.LastIndexOf('.');
        return dot < 0 ? filenameWithExtension + toAppend : filenameWithExtension.Insert(dot, toAppend);
    }

    /// <summary>Returns the file name without its extension, in lower case.</summary>
    public static string RemoveFileExtension(string filename)
    {
        var dot = filename.LastIndexOf('.');
        return (dot < 0 ? filename : filename[..dot]).ToLowerInvariant();
    }
}
