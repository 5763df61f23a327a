namespace ZVQMiniGames.TallyChart.Graphing;

public class Round
{
    public List<QuestionsPerRound> _QuestionsPerRound = [];
}
