namespace DEZidaz;

/// <summary>Console command that loads any level.</summary>
public class ResourceConsole() : ConsoleCommands(new LevelLoad())
{
    public class LevelLoad() : ZVConsole.Command("Load")
    {
        private readonly List<string> mLevels =
        [
            .. (Library.Load<TextAsset>("SceneList")?.Text ?? "").Split(
                ["\r\n", "\n"],
                StringSplitOptions.RemoveEmptyEntries
            ),
        ];
        private readonly List<string> mFilteredPrompts = [];

        public override string Help() => "Load <levelname>";

        public override List<string>? GetPrompts(string[] inArguments)
        {
            if (inArguments is not [var typed])
                return null;
            GetFilteredPrompts(mLevels, typed, mFilteredPrompts);
            return mFilteredPrompts;
        }

        public override void Execute(string[] inArguments)
        {
            if (inArguments.Length > 0)
                ResourceManager.LoadLevel(inArguments[0]);
            else
                WriteLine("The level to load is not specified");
        }
    }
}
