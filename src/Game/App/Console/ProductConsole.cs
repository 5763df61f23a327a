/*
 * One command stores the name of a server environment in the settings and empties the caches; the
 * other sets the test flag for the policy dialog in LoginManager. The environment is only stored
 * here, which is why its command asks for a new launch, while the flag is set at once.
 */
namespace DEZidaz;

/// <summary>Console commands that select the server environment and test the dialog about the terms.</summary>
public class ProductConsole() : ConsoleCommands(new BuildServerType(), new GDPRConsole())
{
    private sealed class BuildServerType() : ZVConsole.Command("BuildServerType")
    {
        private const string Key = "BuildServerType";
        private static readonly string[] mTypes = ["dev", "qa", "staging", "live"];

        public override string Help() => "Build <qa|dev|staging|live>";

        public override List<string>? GetPrompts(string[] inArguments) =>
            inArguments is [] or [""] ? [.. mTypes] : null;

        public override void Execute(string[] inArguments)
        {
            // Without an argument, or with more than one, the stored choice is removed and the
            // caches stay as they are.
            if (inArguments is not [var argument])
            {
                StoredSettings.Delete(Key);
                WriteLine("Build type set to app Default.");
                return;
            }
            // Lower case makes "QA" match the list and gives the stored value a single spelling.
            var type = argument.ToLowerInvariant();
            if (!mTypes.Contains(type))
            {
                WriteLine("Usage: BuildType Qa/Dev/Staging/Live");
                return;
            }
            StoredSettings.Set(Key, type);
            // Written as errors because LogConsole keeps those by default, but not plain entries.
            Log.Error($"Cache cleared : {ArchiveCache.Clear()}");
            // The names are collected before the loop starts deleting, so the loop runs over a
            // fixed array.
            var cached = Files.List(FileUtil.Folder);
            Log.Error(FileUtil.Folder);
            Log.Error($"Count : {cached.Length}");
            foreach (var file in cached)
            {
                Log.Error("Temp cache : " + file);
                Files.Delete(file);
            }
            WriteLine($"Build type set to {type}. Quit & launch the app again");
        }
    }

    private sealed class GDPRConsole() : ZVConsole.Command("GDPR")
    {
        public override string Help() => "GDPR <0|1>";

        public override void Execute(string[] inArguments)
        {
            if (inArguments.Length == 0)
                return;
            // Only the exact texts "0" and "1" count; "true" or "01" prints the error and leaves
            // the flag unchanged.
            if (inArguments[0] is not ("0" or "1"))
            {
                WriteLine("Error GDPR command");
                return;
            }
            LoginManager.pTestUserPolicy = inArguments[0] == "1";
            WriteLine(LoginManager.pTestUserPolicy ? "GDPR is Enabled" : "GDPR is Disabled");
        }
    }
}
