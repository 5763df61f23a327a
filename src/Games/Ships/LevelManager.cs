namespace ZVQMiniGames.LaneCross.OneToOne;

/// <summary>A level as it lies in its file: ships, houses, and what swims between them. It keeps those going.</summary>
public class LevelManager : ZVBehaviour
{
    public List<Ship> pQuestions { get; private set; } = [];

    public List<AnswerObject> pAnswers { get; private set; } = [];

    public List<Obstacle> pObstacles { get; private set; } = [];

    public float mSpeedIncreaseFactor { get; set; } = 1;

    protected override void Update()
    {
        foreach (var obstacle in pObstacles) obstacle.Translate(mSpeedIncreaseFactor);
    }

    /// <summary>The callback hears whether there is something to play.</summary>
    public void LoadLevel(string file, int difficulty, Action<bool> onLoaded) =>
        new LevelLoader().InstantiateLevelByDifficulty(Owner, file, difficulty, isLoaded => OnJsonLevelLoaded(isLoaded, onLoaded));

    /// <summary>What crosses the bay dives, and doesn't come back.</summary>
    public void ClearLevelData()
    {
        foreach (var obstacle in pObstacles) Destroy(obstacle.Owner);
        pObstacles.Clear();
    }

    private void OnJsonLevelLoaded(bool isLoaded, Action<bool> onLoaded)
    {
        // The child may have left meanwhile.
        if (this == null) return;
        (pQuestions, pAnswers, pObstacles) = (Owner.GetAllBelow<Ship>(), Owner.GetAllBelow<AnswerObject>(), Owner.GetAllBelow<Obstacle>());
        foreach (var ship in pQuestions) ship.Anchor();
        foreach (var obstacle in pObstacles) obstacle.pOnBecameInvisible += OnObstacleBecameInvisible;
        onLoaded(isLoaded && pQuestions.Count > 0 && pAnswers.Count >= pQuestions.Count);
    }

    /// <summary>In again at the other side; who swims to and fro turns.</summary>
    private void OnObstacleBecameInvisible(Obstacle obstacle)
    {
        var place = obstacle.Transform.Position;
        if (obstacle._MovementDirection == LevelData.MoveDirection.LEFT_N_RIGHT) obstacle.pSpeed = -obstacle.pSpeed;
        else obstacle.Transform.Position = place with { X = -place.X };
    }
}
