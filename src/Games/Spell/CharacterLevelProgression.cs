namespace ZVQMiniGames.Sequence.ChompelSpelling;

/// <summary>How hard the boards are: many lost lives make the next ones easier, some won boards let them be forgotten.</summary>
public class CharacterLevelProgression(int level, LevelData[] levels, int boardsCleared, int livesLost)
{
    public int pPlayerLevel { get; private set; } = Math.Clamp(level, 0, levels.Length - 1);
    public int pBoardsCleared { get; private set; } = boardsCleared;
    public int pLivesLost { get; private set; } = livesLost;

    public void LiveLost() => pLivesLost++;

    public void BoardCleared() => pBoardsCleared++;

    /// <summary>Asked before every board.</summary>
    public int GetUpdatedPlayerLevel()
    {
        var level = levels[pPlayerLevel];
        if (pBoardsCleared >= level._NoOfBoardsToClear) (pBoardsCleared, pLivesLost) = (0, 0);
        if (pLivesLost > level._NoLostLives) (pPlayerLevel, pBoardsCleared, pLivesLost) = (Math.Max(pPlayerLevel - 1, 0), 0, 0);
        return pPlayerLevel;
    }
}
