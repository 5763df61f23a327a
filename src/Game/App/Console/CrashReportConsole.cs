namespace DEZidaz;

/// <summary>A command that fails on purpose, to see that crashes are recorded.</summary>
public class CrashReportConsole() : ConsoleCommands(new CrashReportCommands())
{
    public class CrashReportCommands() : ZVConsole.Command("AC")
    {
        public override string Help() => "";

        public override void Execute(string[] inArguments) =>
            throw new NullReferenceException($"NRE Exception to test CrashReport :: {ProductConfig.pProductName}");
    }
}
