namespace ZVQMiniGames.Chompel.Book;

/// <summary>Developer console commands for trying out boards, available while the game is open.</summary>
public class Console() : ConsoleCommands(new ResetLevel(), new ChangeGrade())
{
    /// <summary>Replaces the board with a new one of the same level.</summary>
    public class ResetLevel() : ZVConsole.Command("ResetLevel")
    {
        public override void Execute(string[] inArguments)
        {
            if (Stage.FindFirst<GameManager>() is { } game)
                game.ResetLevel();
        }
    }

    public class ChangeGrade() : ZVConsole.Command("ChangeGrade")
    {
        private readonly List<string> grades = [.. Enum.GetNames<Grade>()];

        public override string Help() => "Change Grade <grade>";

        public override List<string>? GetPrompts(string[] inArguments) => inArguments is [] or [""] ? grades : null;

        public override void Execute(string[] inArguments)
        {
            if (inArguments is [var grade, ..] && Stage.FindFirst<GameManager>() is { } game)
                game.ChangeGrade(grade);
        }
    }
}
