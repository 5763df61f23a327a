/*
 * Switches the static display flag of GrFPS by the first argument and confirms the new state in
 * the console.
 */
namespace DEZidaz;

/// <summary>Console command that shows or hides the frame rate (FPS).</summary>
public class FrameRateConsole() : ConsoleCommands(new FrameRate())
{
    public class FrameRate() : ZVConsole.Command("FrameRate")
    {
        public override string Help() => "FrameRate <on/off>";

        public override void Execute(string[] inArguments)
        {
            if (inArguments.Length == 0)
                return;
            var wish = inArguments[0].ToLowerInvariant();
            // The word is already in lower case here, so "ON" passes as well. Anything else leaves
            // the display as it was and prints the usage.
            if (wish is not ("on" or "off"))
            {
                WriteLine("Invalid Arguement : Correct Usage - FrameRate <on/off>");
                return;
            }
            GrFPS._Display = wish == "on";
            WriteLine("framerate display " + wish.ToUpperInvariant());
        }
    }
}
