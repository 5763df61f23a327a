namespace ZVQMiniGames.Sequence.ChompelSpelling;

/// <summary>How hard the boards are: many lost lives make the next ones easier, some won boards let them be forgotten.</summary>
public class CharacterLevelProgression
{
    private LevelData[] mLevelData = [];
    private int mLevel = -1;
    private int mBoardsCleared = -1;
    private int mLivesLost = -1;

    public int pPlayerLevel => mLevel;
    public int pBoardsCleared => mBoardsCleared;
    public int pLivesLost => mLivesLost;

    /// <summary>An older table may have had more levels.</summary>
    public void Initialize(int level, LevelData[] levelData, int boardsCleared, int livesLost)
    {
        mLevel = Math.Clamp(level, 0, levelData.Length - 1);
        mLevelData = levelData;
        mBoardsCleared = boardsCleared;
        mLivesLost = livesLost;
    }

    public void LiveLost() => mLivesLost++;

    public void BoardCleared() => mBoardsCleared++;

    /// <summary>Asked before every board.</summary>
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
