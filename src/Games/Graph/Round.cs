namespace ZVQMiniGames.TallyChart.Graphing;

/// <summary>Questions of a game, by mode.</summary>
public class Round
{
    public List<QuestionsPerRound> _QuestionsPerRound = [];
}
