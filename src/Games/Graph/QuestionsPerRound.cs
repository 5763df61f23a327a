namespace ZVQMiniGames.TallyChart.Graphing;

public class QuestionsPerRound
{
    public GameMode _Mode;

    /// <summary>In the order in which they are asked; while the bars are built, also that of the bars.</summary>
    public List<QuestionUnit> _Questions = [];
}
