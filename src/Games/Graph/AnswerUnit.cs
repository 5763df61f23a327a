namespace ZVQMiniGames.TallyChart.Graphing;

public class AnswerUnit : Base
{
    /// <summary>How many there are; of a question about the bars, which one, counted from 1.</summary>
    public int _Value;
}
