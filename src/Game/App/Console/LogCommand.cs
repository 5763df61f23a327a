/*
 * Works on the LogConsole component of the object named PfLogConsole, which it looks up anew on
 * each run. It takes exactly one word: "clear", "new" and "all" are actions, and any other word is
 * read as a set of letters that select the kinds of entries to log.
 */
namespace DEZidaz;

/// <summary>Console command for the log file: clears it, starts a new one, or selects what is logged.</summary>
internal sealed class LogCommand() : ZVConsole.Command("Log")
{
    /// <summary>
    /// The last entry has no case of its own in Execute: it shows the four letters that the default
    /// branch looks for.
    /// </summary>
    private static readonly string[] mWords = ["clear", "new", "all", "lews"];

    public override List<string>? GetPrompts(string[] inArguments)
    {
        if (inArguments is not [var typed])
            return null;
        var prompts = new List<string>();
        GetFilteredPrompts(mWords, typed, prompts);
        return prompts;
    }

    public override void Execute(string[] inArguments)
    {
        if (inArguments is not [var argument])
        {
            WriteLine("Invalid arguments");
            return;
        }
        var home = Stage.Find("PfLogConsole");
        if (home == null)
        {
            WriteLine("PfLogConsole object not found.");
            return;
        }
        var log = home.Get<LogConsole>();
        if (log == null)
            return;
        var word = argument.ToLowerInvariant();
        switch (word)
        {
            case "clear":
                // ClearLog returns false if the log file doesn't exist; otherwise it deletes the
                // file and begins a new one.
                WriteLine(log.ClearLog() ? "Log file cleared." : "Failed to clear the log file.");
                break;
            case "new":
                log.CreateLogFile();
                WriteLine("Created new Log file : " + log._FileName);
                break;
            case "all":
                log._ShowLog = log._ShowWarning = log._ShowError = log._ShowStackTrace = true;
                // Raised along with the four switches. The letters below leave this level alone.
                ZVDebug._Level = 1000;
                WriteLine("Logging everything");
                break;
            default:
                // Each switch follows its letter, so a missing letter turns it off: "we" leaves
                // warnings and errors on, plain entries and stack traces off. A mistyped "cler"
                // lands here too and selects "l" and "e".
                log._ShowLog = word.Contains('l');
                log._ShowWarning = word.Contains('w');
                log._ShowError = word.Contains('e');
                log._ShowStackTrace = word.Contains('s');
                break;
        }
    }
}
