namespace ZVQMiniGames.LaneCross.OneToOne;

/// <summary>Loads a level with its ships, houses and obstacles, and keeps the obstacles moving.</summary>
public class LevelManager : ZVBehaviour
{
    /// <summary>Greatest distance to the side from which a ship sails in, in world units.</summary>
    private const float FarthestOffset = 2;

    private readonly LevelLoader mLevelLoader = new();

    [NotInScene]
    public string _LevelFileUrl { get; set; } = "";

    public List<Ship> pQuestions { get; private set; } = [];

    public List<AnswerObject> pAnswers { get; private set; } = [];

    public List<Obstacle> pObstacles { get; private set; } = [];

    public float mSpeedIncreaseFactor { get; set; } = 1;

    /// <summary>True to let all obstacles stand still.</summary>
    [NotInScene]
    public bool pAreObstaclesWaiting { get; set; }

    protected override void Update()
    {
        foreach (var obstacle in pObstacles)
            obstacle.Translate(pAreObstaclesWaiting ? 0 : mSpeedIncreaseFactor);
    }

    /// <summary>Loads a level from the file. The callback receives false if it can't be played.</summary>
    public void LoadLevel(int difficulty, Action<bool> onLoaded) =>
        mLevelLoader.InstantiateLevelByDifficulty(Owner, _LevelFileUrl, difficulty, isLoaded =>
            OnLevelLoaded(Owner, isLoaded, onLoaded)
        );

    /// <summary>Uses a level that is already in the scene.</summary>
    public void LoadLocalLevel(SceneObject level, Action<bool> onLoaded) => OnLevelLoaded(level, true, onLoaded);

    /// <summary>Removes all obstacles for the rest of the level.</summary>
    public void ClearObstacles()
    {
        foreach (var obstacle in pObstacles)
            Destroy(obstacle.Owner);
        pObstacles.Clear();
    }

    private void OnLevelLoaded(SceneObject level, bool isLoaded, Action<bool> onLoaded)
    {
        // The child may have left the game while the level was loading.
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

    /// <summary>Brings an obstacle back in on the other side, or turns it round if it moves to and fro.</summary>
    private void OnObstacleBecameInvisible(Transform place, int lane)
    {
        var obstacle = place.Get<Obstacle>()!;
        if (obstacle._MovementDirection == LevelData.MoveDirection.LEFT_N_RIGHT)
            obstacle.pSpeed = -obstacle.pSpeed;
        else
            place.Position = place.Position with { X = -place.Position.X };
    }
}
