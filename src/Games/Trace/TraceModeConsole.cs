namespace ZVQMiniGames.TraceMode;

/// <summary>Developer console command that goes to the next question or loads any letter.</summary>
public class TraceModeConsole() : ConsoleCommands(new TraceMode())
{
    private const string ScreenName = "PfUiTraceMode";

    /// <summary>Handles "TM next" and "TM ltr x".</summary>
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
