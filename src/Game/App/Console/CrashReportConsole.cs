namespace DEZidaz;

/// <summary>Console command that throws an exception, to test the crash reports.</summary>
public class CrashReportConsole() : ConsoleCommands(new CrashReportCommands())
{
    public class CrashReportCommands() : ZVConsole.Command("AC")
    {
        public override string Help() => "";

        public override void Execute(string[] inArguments) =>
            throw new NullReferenceException($"NRE Exception to test CrashReport :: {ProductConfig.pProductName}");
    }
}
