namespace DEZidaz;

/// <summary>Registers the console command for assignments.</summary>
public class AssignmentConsole() : ConsoleCommands(new AssignmentCheats());
