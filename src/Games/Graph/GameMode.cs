namespace ZVQMiniGames.TallyChart.Graphing;

/// <summary>Modes of the game: the child builds the bars, reads them, and puts them in order.</summary>
public enum GameMode
{
    None = 0,
    Tally = 1,
    QA = 2,
    Sequencing = 3,
}
