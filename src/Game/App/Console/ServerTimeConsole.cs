namespace DEZidaz;

/// <summary>Console command that shows and shifts the server time.</summary>
public class ServerTimeConsole() : ConsoleCommands(new ServerTimeConsoleCommand())
{
    private sealed class ServerTimeConsoleCommand() : ZVConsole.Command("Servertime")
    {
        public override string Help() => "Servertime <show | reset | add <YY:MM:DD:hh:mm:ss>>";

        public override void Execute(string[] inArguments)
        {
            switch (inArguments)
            {
                case ["show", ..]:
                    break;
                case ["reset", ..]:
                    ServerTime.ResetOffsetTime();
                    break;
                case ["add", var duration, ..]:
                    ServerTime.AddOffsetTime(duration);
                    break;
                default:
                    return;
            }
            WriteLine($"Current Time : {ServerTime.pCurrentTime}");
        }
    }
}
