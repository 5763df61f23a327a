namespace ZVQMiniGames.TallyChart.Graphing;

/// <summary>Answer to a question of the bar chart.</summary>
public class AnswerUnit : Base
{
    /// <summary>The number of things to be counted. For a question about the bars: the number of the right bar, counted from 1.</summary>
    public int _Value;
}
