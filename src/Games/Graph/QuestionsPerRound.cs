namespace ZVQMiniGames.TallyChart.Graphing;

/// <summary>Questions of one mode.</summary>
public class QuestionsPerRound
{
    public GameMode _Mode;

    /// <summary>In the order in which they are asked. For the mode that builds the bars, this is also the order of the bars.</summary>
    public List<QuestionUnit> _Questions = [];
}
