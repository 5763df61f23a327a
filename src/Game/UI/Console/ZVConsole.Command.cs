/*
 * Base of the console's commands: ZVConsole finds one by its name and passes it the words after
 * the name, both to run it and to complete its arguments, and subclasses override what they need.
 */
namespace DEZidaz;

public partial class ZVConsole
{
    /// <summary>Command that developers can type into the console. Features register their own when they start.</summary>
    public class Command
    {
        protected readonly string mDefaultHelp;

        public Command(string inName)
        {
            // Command lines are split at spaces, so a name with a space could not be found: "give
            // all" is registered as "giveall".
            pName = inName.Replace(SPACE, "");
            mDefaultHelp = pName + SPACE;
            if (pName != inName)
                ZVDebug.LogError("Command names must not have spaces in them. The command name is now " + pName);
        }

        public string pName { get; }

        public static void WriteLine(string inText)
        {
            if (mInstance != null && mInstance._UIConsole != null)
                mInstance._UIConsole.WriteLine(inText);
        }

        public virtual string Help() => mDefaultHelp;

        public virtual void Execute(string[] inArguments) { }

        public virtual List<string>? GetPrompts(string[] inArguments) => null;

        protected static void GetFilteredPrompts(
            IEnumerable<string> inPrompts,
            string inArgument,
            List<string> outPrompts
        )
        {
            // Replaces the contents of the caller's list; an empty argument matches all prompts.
            outPrompts.Clear();
            outPrompts.AddRange(
                inPrompts.Where(prompt => prompt.StartsWith(inArgument, StringComparison.OrdinalIgnoreCase))
            );
        }
    }
}
