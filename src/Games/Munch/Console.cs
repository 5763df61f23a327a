namespace ZVQMiniGames.Chompel.Book;

/// <summary>Commands for trying the boards out, as long as the game is open.</summary>
public class Console() : ConsoleCommands(new ResetLevel(), new ChangeGrade())
{
    /// <summary>A new board of the same level.</summary>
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
