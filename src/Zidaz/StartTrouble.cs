namespace Zidaz.Program;

using Zidaz.Desktop;

/// <summary>Tells a grown-up in plain words why the game can't start, and lets them try again.</summary>
internal static class StartTrouble
{
    /// <summary>False if they give up.</summary>
    public static bool AskAgain(string text) => SystemQuestion.Ask("Zidaz", text, "Try again", "Close");

    public static string Explain(Exception trouble, string folder) =>
        trouble switch
        {
            FolderInUseException => "Zidaz is open already. Please look for its window.",
            UnauthorizedAccessException =>
                $"Zidaz may not read or write its own folder. Please ask whoever looks after this computer for the rights to\n{folder}",
            // On a full disk the database can't even open: an error of input or output.
            IOException
            and not EndOfStreamException
            or Microsoft.Data.Sqlite.SqliteException { SqliteErrorCode: 10 } =>
                $"Zidaz can't keep anything in its folder. Perhaps the disk is full.\n{folder}\n({trouble.Message})",
            Microsoft.Data.Sqlite.SqliteException { SqliteErrorCode: 5 or 6 } =>
                $"Another program is using the family's data, perhaps one that makes backups. Please try again when it is done.\n{folder}",
            Microsoft.Data.Sqlite.SqliteException { SqliteErrorCode: 8 or 14 } =>
                $"Zidaz may not open the family's data. Please ask whoever looks after this computer for the rights to\n{folder}",
            Microsoft.Data.Sqlite.SqliteException { SqliteErrorCode: 13 } =>
                $"The disk is full, so Zidaz can't keep what your child does. Please make some room.\n{folder}",
            _ => $"A part of Zidaz is missing or damaged. Please install it again.\n({trouble.Message})",
        };
}
