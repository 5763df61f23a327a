namespace ZVQMiniGames.TallyChart.Graphing;

/// <summary>Base class for the questions and answers of the bar chart.</summary>
public class Base
{
    /// <summary>The question or answer of the curriculum from which it was made.</summary>
    public object? pData { get; set; }
}
