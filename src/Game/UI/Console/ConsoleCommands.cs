namespace DEZidaz;

/// <summary>Its commands can be typed as long as its object lives.</summary>
public abstract class ConsoleCommands(params ZVConsole.Command[] commands) : Component
{
    protected override void Start() => Array.ForEach(commands, ZVConsole.AddCommand);

    protected override void OnDestroy() => Array.ForEach(commands, ZVConsole.RemoveCommand);
}
