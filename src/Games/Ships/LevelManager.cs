namespace ZVQMiniGames.LaneCross.OneToOne;

/// <summary>A level with its ships, its houses, and what swims between them. It keeps those going.</summary>
public class LevelManager : ZVBehaviour
{
    /// <summary>Units of the world: how far to the side a ship comes from, at most.</summary>
    private const float FarthestOffset = 2;

    private readonly LevelLoader mLevelLoader = new();

    [NotInScene]
    public string _LevelFileUrl { get; set; } = "";

    public List<Ship> pQuestions { get; private set; } = [];

    public List<AnswerObject> pAnswers { get; private set; } = [];

    public List<Obstacle> pObstacles { get; private set; } = [];

    public float mSpeedIncreaseFactor { get; set; } = 1;

    protected override void Update()
    {
        foreach (var obstacle in pObstacles)
            obstacle.Translate(mSpeedIncreaseFactor);
    }

    /// <summary>The callback hears whether there is something to play.</summary>
    public void LoadLevel(int difficulty, Action<bool> onLoaded) =>
        mLevelLoader.InstantiateLevelByDifficulty(Owner, _LevelFileUrl, difficulty, isLoaded =>
            OnLevelLoaded(Owner, isLoaded, onLoaded)
        );

    /// <summary>One that stands in the scene already.</summary>
    public void LoadLocalLevel(SceneObject level, Action<bool> onLoaded) => OnLevelLoaded(level, true, onLoaded);

    /// <summary>What crosses the bay dives, and doesn't come back.</summary>
    public void ClearObstacles()
    {
        foreach (var obstacle in pObstacles)
            Destroy(obstacle.Owner);
        pObstacles.Clear();
    }

    private void OnLevelLoaded(SceneObject level, bool isLoaded, Action<bool> onLoaded)
    {
        // The child may have left meanwhile.
        if (this == null)
            return;
        if (!isLoaded)
            ZVDebug.LogError("Could not load Level");
        pQuestions = level.GetAllBelow<Ship>();
        pAnswers = level.GetAllBelow<AnswerObject>();
        pObstacles = level.GetAllBelow<Obstacle>();
        foreach (var ship in pQuestions)
            ship.SetInitialPosition(FarthestOffset);
        foreach (var obstacle in pObstacles)
            obstacle.pOnBecameInvisible += OnObstacleBecameInvisible;
        onLoaded(isLoaded && pQuestions.Count > 0 && pAnswers.Count >= pQuestions.Count);
    }

    /// <summary>In again at the other side; who swims to and fro turns.</summary>
    private void OnObstacleBecameInvisible(Transform place, int lane)
    {
        var obstacle = place.Get<Obstacle>()!;
        if (obstacle._MovementDirection == LevelData.MoveDirection.LEFT_N_RIGHT)
            obstacle.pSpeed = -obstacle.pSpeed;
        else
            place.Position = place.Position with { X = -place.Position.X };
    }
}
