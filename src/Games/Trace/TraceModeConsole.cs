namespace ZVQMiniGames.TraceMode;

/// <summary>Steers the tracing from the developers' console: to the next question, or to any letter.</summary>
public class TraceModeConsole : Component
{
    private const string ScreenName = "PfUiTraceMode";

    private readonly TraceMode mCommand = new();

    protected override void Start()
    {
        base.Start();
        ZVConsole.AddCommand(mCommand);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        ZVConsole.RemoveCommand(mCommand);
    }

    public class TraceMode() : ZVConsole.Command("TM")
    {
        public override string Help() => "TM < ltr >";

        public override void Execute(string[] inArguments)
        {
            if (Stage.Find(ScreenName) is not { } screen) return;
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
