namespace Zidaz.Program;

using Zidaz.Desktop;

/// <summary>Tells a grown-up in plain words why the game can't start, and lets them try again.</summary>
internal static class StartTrouble
{
    /// <summary>Shows the text with a button to try again. Returns false if the user closes the game instead.</summary>
    public static bool AskAgain(string text) => SystemMessageBox.Ask("Zidaz", text, "Try again", "Close");

    public static string Explain(Exception trouble, string folder)
    {
        // Only the innermost exception names a missing library. Denied access has an I/O error inside it.
        while (trouble is not UnauthorizedAccessException && trouble.InnerException is { } cause)
            trouble = cause;
        return trouble switch
        {
            FolderInUseException => "Zidaz is already open. Please look for its window.",
            UnauthorizedAccessException =>
                $"Zidaz isn't allowed to use its own folder. Please ask whoever manages this computer to give you access to\n{folder}",
            // On a full disk, opening the database already fails, with an I/O error (10).
            IOException
            and not EndOfStreamException
            or Microsoft.Data.Sqlite.SqliteException { SqliteErrorCode: 10 } =>
                $"Zidaz can't save anything in its folder. The disk may be full.\n{folder}\n({trouble.Message})",
            Microsoft.Data.Sqlite.SqliteException { SqliteErrorCode: 5 or 6 } =>
                $"Another program, perhaps a backup, is using your family's data. Please try again when it has finished.\n{folder}",
            Microsoft.Data.Sqlite.SqliteException { SqliteErrorCode: 8 or 14 } =>
                $"Zidaz isn't allowed to open your family's data. Please ask whoever manages this computer to give you access to\n{folder}",
            Microsoft.Data.Sqlite.SqliteException { SqliteErrorCode: 13 } =>
                $"The disk is full, so Zidaz can't save your child's progress. Please free up some space.\n{folder}",
            // Linux names the version of its C library that is missing.
            DllNotFoundException when trouble.Message.Contains("GLIBC_") =>
                "This computer's system is too old for Zidaz, which needs Debian 12, Ubuntu 22.04 or something newer.",
            // The system's advice on how to find a library isn't for families.
            _ => $"Part of Zidaz is missing or damaged. Please reinstall it.\n({trouble.Message.Split(". ")[0]})",
        };
    }
}
