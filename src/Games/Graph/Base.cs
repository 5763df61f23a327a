namespace ZVQMiniGames.TallyChart.Graphing;

public class Base
{
    /// <summary>What it was made from: a question or an answer of the curriculum.</summary>
    public object? pData { get; set; }
}
