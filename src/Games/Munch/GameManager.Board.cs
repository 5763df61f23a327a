namespace ZVQMiniGames.Chompel.Book;

/// <summary>Board generation: answers, obstacles that cut off no tile, and enemies.</summary>
public partial class GameManager
{
    private const string LevelKey = "ChompelsLevel";

    /// <summary>Size of an answer's picture in pixels, per unit of tile height.</summary>
    private const float PictureSize = 74;

    public TileManager _TileManager;
    public Character _CharacterController;

    /// <summary>Middle of the board's lower edge, in world space.</summary>
    public Vector2 _Anchor;
    public GameDataConfig _GameDataConfig;
    public Grade _Grade;
    public Grade _DefaultGradeData;

    private readonly List<Enemy> mEnemies = [];
    private readonly List<TilePosition> mTilesPosition = [];
    private TileType[,] mMapData = new TileType[0, 0];
    private TilePosition mCenterPosition;
    private int mTotalNumberOfAnswers;
    private int mMinNoOfCorrectAnswers;
    private int mNumAnsweredCorrect;
    private bool mIsEnemiesGenerated;

    public int pCurrentLevel { get; private set; }

    public Grade pValidGrade =>
        Array.Exists(_GameDataConfig._GradeData, data => data._Grade == _Grade) ? _Grade : _DefaultGradeData;
    public GradeData pGameData =>
        Array.Find(_GameDataConfig._GradeData, data => data._Grade == pValidGrade) ?? _GameDataConfig._GradeData[0];
    public LevelData pCurrentLevelData => pGameData._LevelData[pCurrentLevel];
    public int pTotalNoLevels => pGameData._LevelData.Length;

    /// <summary>
    /// Level the child has reached, from its saved record. Clamped, as the table of levels may have become shorter since.
    /// </summary>
    public int pLevel
    {
        get => Math.Clamp(mPairData?.GetIntValue(LevelKey + _Grade, 0) ?? 0, 0, pTotalNoLevels - 1);
        set =>
            mPairData?.SetValueAndSave(
                LevelKey + _Grade,
                value.ToString(System.Globalization.CultureInfo.InvariantCulture)
            );
    }

    public void InitializeGame(List<Answer> answers)
    {
        ResetLevelData();
        mIsEnemiesGenerated = false;
        pCurrentLevel = pLevel;
        var rows = pGameData.pRows;
        var columns = pGameData.pColumns;
        _CharacterController._CurrentPosition = mCenterPosition = new TilePosition(rows / 2, columns / 2);
        mTilesPosition.Clear();
        for (var i = 0; i < rows * columns; i++)
            if (new TilePosition(i / columns, i % columns) is var cell && cell != mCenterPosition)
                mTilesPosition.Add(cell);
        Utilities.Shuffle(mTilesPosition);
        GenerateMapData(rows, columns);
        _TileManager._ScaleFactore = pGameData._TileScale;
        _TileManager.InitializeTileData(mMapData, _GameDataConfig._TileData);
        var moved =
            new Vector3(_Anchor.X, _Anchor.Y + _TileManager.pTileSize.Y * rows * .5f, _TileManager.Transform.Position.Z)
            - _TileManager.Transform.Position;
        _TileManager.Transform.Position += moved;
        DisplayContent(answers);
        _CharacterController.Initialize(_TileManager, pGameData._Lives);
    }

    /// <summary>Deals the required number of right answers, then wrong ones. Answers repeat if there are more tiles.</summary>
    public void DisplayContent(List<Answer> answers)
    {
        var right = answers.FindAll(answer => answer.IsCorrectAnswer);
        var wrong = answers.FindAll(answer => !answer.IsCorrectAnswer);
        Utilities.Shuffle(right);
        Utilities.Shuffle(wrong);
        // Without a right answer there is nothing to munch, so the board must not require any.
        if (right.Count == 0)
            mMinNoOfCorrectAnswers = 0;
        var dealt = new List<Answer>();
        for (var i = 0; i < mMinNoOfCorrectAnswers; i++)
            dealt.Add(right[i % right.Count]);
        for (var i = 0; wrong.Count > 0 && dealt.Count < mTotalNumberOfAnswers; i++)
            dealt.Add(wrong[i % wrong.Count]);
        Utilities.Shuffle(dealt);
        var next = 0;
        foreach (var tile in _TileManager.All())
        {
            if (tile.pAnswer == null || tile.pType is not (TileType.CONTENT or TileType.EMPTY))
                continue;
            if (tile.pType == TileType.CONTENT && next < dealt.Count)
            {
                tile.pAnswer._IconSize = new Vector2(tile.pSize.Y * PictureSize);
                tile.pAnswer.SetAnswer(dealt[next++]);
                continue;
            }
            tile.pType = TileType.EMPTY;
            tile.pAnswer.EnableContent(false);
        }
    }

    /// <summary>
    /// Spawns the enemies, once per board, after the question has been asked. There are none in tasks about the sounds of words: a bee would
    /// be an answer, as it rhymes with "key" and begins with "b".
    /// </summary>
    public void GenerateEnemies()
    {
        if (mIsEnemiesGenerated || _ContentManager.pQuestionResponse?.GetAttribute("By Ear") != null)
            return;
        var drawn = Chance.Value;
        foreach (var entry in pCurrentLevelData._Enemies)
        {
            if (drawn >= entry._Probability)
            {
                drawn -= entry._Probability;
                continue;
            }
            if (GetEnemyPrefab(entry._Type)?.Copy().Get<Enemy>() is not { } enemy)
                continue;
            mIsEnemiesGenerated = true;
            if (enemy.Initialize(_TileManager, GetEnemyDataOfType(entry._Type)!._Speed, _CharacterController))
                mEnemies.Add(enemy);
            else
                Destroy(enemy.Owner);
        }
    }

    public Template? GetEnemyPrefab(EnemyType type) =>
        Array.Find(_GameDataConfig._EnemyData, data => data._Type == type)?._Object;

    public EnemyLevelData? GetEnemyDataOfType(EnemyType type) =>
        Array.Find(pCurrentLevelData._Enemies, data => data._Type == type);

    public void ClearEnemies()
    {
        foreach (var enemy in mEnemies)
            Destroy(enemy.Owner);
        mEnemies.Clear();
        mIsEnemiesGenerated = false;
    }

    private void GenerateMapData(int rows, int columns)
    {
        mMapData = new TileType[rows, columns];
        var next = 0;
        for (var i = 0; i < mTotalNumberOfAnswers; i++)
        {
            if (next >= mTilesPosition.Count)
                return;
            var cell = mTilesPosition[next++];
            mMapData[cell._Row, cell._Column] = TileType.CONTENT;
        }
        var obstacles = new HashSet<TilePosition>();
        foreach (var obstacle in pCurrentLevelData._Obstacles)
        {
            for (var isPlaced = false; !isPlaced && next < mTilesPosition.Count; next++)
            {
                var cell = mTilesPosition[next];
                obstacles.Add(cell);
                isPlaced =
                    Reach.From(mCenterPosition, rows, columns, obstacles.Contains).Count
                    == rows * columns - obstacles.Count;
                if (isPlaced)
                    mMapData[cell._Row, cell._Column] = obstacle._Type;
                else
                    obstacles.Remove(cell);
            }
        }
    }
}
