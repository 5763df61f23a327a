namespace DEZidaz;

/// <summary>Base class for components that add commands to the developer console for as long as their object exists.</summary>
public abstract class ConsoleCommands(params ZVConsole.Command[] commands) : Component
{
    protected override void Start() => Array.ForEach(commands, ZVConsole.AddCommand);

    protected override void OnDestroy() => Array.ForEach(commands, ZVConsole.RemoveCommand);
}
