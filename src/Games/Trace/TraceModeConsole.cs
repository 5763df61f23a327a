namespace ZVQMiniGames.TraceMode;

/// <summary>Steers the tracing from the developers' console: to the next question, or to any letter.</summary>
public class TraceModeConsole() : ConsoleCommands(new TraceMode())
{
    private const string ScreenName = "PfUiTraceMode";

    public class TraceMode() : ZVConsole.Command("TM")
    {
        public override string Help() => "TM < ltr >";

        public override void Execute(string[] inArguments)
        {
            if (Stage.Find(ScreenName) is not { } screen)
                return;
            if (inArguments is ["next"])
            {
                screen.SendBelow("ShowNextLetter");
            }
            else if (inArguments is ["ltr", [var letter]])
            {
                screen.SendBelow("SetCase", char.IsUpper(letter));
                screen.SendBelow("ShowLetter", letter);
            }
        }
    }
}
