/*
 * Two commands that change the static fields of ZVDebug, which hold for the whole program, and
 * write the new state to the console. Arguments that can't be parsed leave the fields as they are.
 */
namespace DEZidaz;

using System.Globalization;

/// <summary>Console commands for the log level and the log mask.</summary>
public class DebugConsole() : ConsoleCommands(new DebugCommand(), new DebugMaskCommand())
{
    private sealed class DebugCommand() : ZVConsole.Command("Debug")
    {
        public override string Help() => "Debug <level>";

        /// <summary>
        /// Levels are suggested only while the single argument is still empty; after the first
        /// character there are none.
        /// </summary>
        public override List<string>? GetPrompts(string[] inArguments) =>
            inArguments is [""] ? ["0", "10", "50", "100"] : null;

        public override void Execute(string[] inArguments)
        {
            // A lone number sets the level, as in "Debug 50"; the other form needs two words, as
            // in "Debug showerror t".
            if (inArguments is [var level] && int.TryParse(level, CultureInfo.InvariantCulture, out var number))
            {
                ZVDebug._Level = number;
                WriteLine($"Debug Level = {number}");
            }
            else if (
                inArguments is [var word, var state, ..]
                && word.Equals("showerror", StringComparison.OrdinalIgnoreCase)
            )
            {
                // Any other word, such as "yes" or "on", counts as false and switches the override
                // off.
                ZVDebug._IsOverridenToError = state.ToLowerInvariant() is "t" or "1" or "true";
                WriteLine($"Debug Logs overriden to error: {ZVDebug._IsOverridenToError}");
            }
        }
    }

    private sealed class DebugMaskCommand() : ZVConsole.Command("DebugMask")
    {
        public override string Help() => "DebugMask <mask> <1|0>";

        public override void Execute(string[] inArguments)
        {
            if (inArguments.Length >= 2)
            {
                // The mask is read as a plain decimal number, so "0x10" ends the command without
                // any output.
                if (!uint.TryParse(inArguments[0], out var mask) || !int.TryParse(inArguments[1], out var isAdded))
                    return;
                // Only the given bits change: from mask 5, "DebugMask 2 1" gives 7, and "DebugMask
                // 4 0" then gives 3.
                ZVDebug._Mask = isAdded != 0 ? ZVDebug._Mask | mask : ZVDebug._Mask & ~mask;
                WriteLine($"DebugMask {mask} {(isAdded != 0 ? "added" : "cleared")}");
            }
            // Also reached with fewer than two arguments, so the bare command just reports the
            // mask.
            WriteLine($"DebugMask is {ZVDebug._Mask}");
        }
    }
}
