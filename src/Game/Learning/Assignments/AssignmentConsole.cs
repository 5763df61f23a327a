namespace DEZidaz;

/// <summary>A command for trying out lessons that parents give.</summary>
public class AssignmentConsole() : ConsoleCommands(new AssignmentCheats());
