namespace ZVQMiniGames.Sequence.ChompelSpelling;

/// <summary>Adaptive difficulty of the boards: too many lost lives lower the level, and enough cleared boards reset the count.</summary>
public class CharacterLevelProgression
{
    private LevelData[] mLevelData = [];
    private int mLevel = -1;
    private int mBoardsCleared = -1;
    private int mLivesLost = -1;

    public int pPlayerLevel => mLevel;
    public int pBoardsCleared => mBoardsCleared;
    public int pLivesLost => mLivesLost;

    /// <summary>The level is clamped, as the table of levels may have become shorter since it was saved.</summary>
    public void Initialize(int level, LevelData[] levelData, int boardsCleared, int livesLost)
    {
        mLevel = Math.Clamp(level, 0, levelData.Length - 1);
        mLevelData = levelData;
        mBoardsCleared = boardsCleared;
        mLivesLost = livesLost;
    }

    public void LiveLost() => mLivesLost++;

    public void BoardCleared() => mBoardsCleared++;

    /// <summary>Called before every board. Lowers the level if too many lives were lost.</summary>
    public int GetUpdatedPlayerLevel()
    {
        var level = mLevelData[mLevel];
        if (mBoardsCleared >= level._NoOfBoardsToClear)
        {
            mBoardsCleared = 0;
            mLivesLost = 0;
        }
        if (mLivesLost > level._NoLostLives)
        {
            mLevel = Math.Max(mLevel - 1, 0);
            mBoardsCleared = 0;
            mLivesLost = 0;
        }
        return mLevel;
    }
}
