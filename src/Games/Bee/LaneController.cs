namespace ZVQMiniGames.LaneCross.Bee;

using System.Globalization;
using DEZidaz.Tween;

/// <summary>
/// Moves obstacles along the lanes in an endless loop: one that leaves the screen is reused at the end of its lane's queue.
/// </summary>
public class LaneController : ZVBehaviour
{
    /// <summary>Obstacles in each lane on top of those that fill the screen.</summary>
    private const int Waiting = 3;

    /// <summary>Depth of a turned lane, whose obstacles would otherwise crawl behind the flowers.</summary>
    private const float InFront = -2;

    /// <summary>
    /// Greatest distance between the screen's edge and the start of a queue, in world units. Below zero, the first obstacles are visible at
    /// once.
    /// </summary>
    public float _Offset = 1;

    /// <summary>Time for clearing the lanes, in seconds.</summary>
    public float _ResetLaneDuration = 2;

    private readonly List<Obstacle> mObstacles = [];
    private LevelData.LaneData[] mLanesData = [];

    public float pSpeedIncreaseFactor { get; set; } = 1;

    /// <summary>True to let all obstacles stand still.</summary>
    [NotInScene]
    public bool pAreLanesWaiting { get; set; }

    private float mScreenWidth => LaneView.Corner.X * 2;

    protected override void Update()
    {
        foreach (var obstacle in mObstacles)
            obstacle.Translate(pAreLanesWaiting ? 0 : pSpeedIncreaseFactor);
    }

    public void GenerateLanes(LevelData.LaneData[]? lanes)
    {
        DestroyLanes();
        pSpeedIncreaseFactor = 1;
        if (lanes == null)
            ZVDebug.LogError("Level data is not available");
        else
            SetupLanes(lanes);
    }

    /// <summary>Clears the lanes: all obstacles leave the screen and none is reused.</summary>
    public void Reset(Action onDone)
    {
        foreach (var obstacle in mObstacles)
            obstacle.Reset();
        foreach (var (i, lane) in mLanesData.Index())
        {
            var from = lane._LaneObj!.Transform.Position;
            var to = new Vector3(-mScreenWidth * (int)lane._MoveDirection, from.Y, from.Z);
            Tween.MoveTo(lane._LaneObj, from, to, new TweenParam(_ResetLaneDuration, i == 0 ? _ => onDone() : null));
        }
        if (mLanesData.Length == 0)
            onDone();
    }

    public void DestroyLanes()
    {
        foreach (var lane in mLanesData)
            if (lane._LaneObj != null)
                Destroy(lane._LaneObj);
        mObstacles.Clear();
        mLanesData = [];
    }

    private void SetupLanes(LevelData.LaneData[] lanes)
    {
        mLanesData = lanes;
        for (var i = 0; i < lanes.Length; i++)
            SetupLane(i, lanes[i]);
    }

    private void SetupLane(int index, LevelData.LaneData lane)
    {
        lane._LaneObj = new SceneObject("Lane" + index.ToString(CultureInfo.InvariantCulture), Owner);
        if (lane._ObstacleObjs.Length == 0 || lane._MinimumSafetySpace <= 0)
        {
            ZVDebug.Log($"No obstacles on lane {index}");
            return;
        }
        var count = GetMaxObstaclesOnLane(lane);
        var x = 0f;
        for (var i = 0; i < count; i++)
        {
            var obstacle = lane._ObstacleObjs[Chance.Range(0, lane._ObstacleObjs.Length)]
                .Copy(lane._LaneObj)
                .Get<Obstacle>()!;
            obstacle.Transform.LocalPosition = new Vector3(x, 0, 0);
            obstacle.pLaneIndex = index;
            obstacle.pSpeed = lane._Speed;
            obstacle._MovementDirection = lane._MoveDirection;
            obstacle.pOnBecameInvisible += OnObstacleBecameInvisible;
            mObstacles.Add(obstacle);
            x += GetRandomSafetySpace(lane);
        }
        var side = (int)lane._MoveDirection;
        var isTurned = lane._MoveDirection == LevelData.MoveDirection.LEFT_TO_RIGHT;
        // The queue extends from the screen's edge outwards.
        lane._LaneObj.Transform.Position = new Vector3(
            side * (mScreenWidth / 2 + Chance.Value * _Offset),
            lane._YPosition,
            isTurned ? InFront : 0
        );
        if (isTurned)
            lane._LaneObj.Transform.LocalEuler = new Vector3(0, 180, 0);
    }

    private void OnObstacleBecameInvisible(Transform obstacle, int index)
    {
        var lane = mLanesData[index];
        var last = lane._LaneObj!.Children.Max(other => other.Transform.LocalPosition.X);
        obstacle.LocalPosition = obstacle.LocalPosition with { X = Math.Max(last, 0) + GetRandomSafetySpace(lane) };
    }

    private int GetMaxObstaclesOnLane(LevelData.LaneData lane) =>
        (int)(mScreenWidth / lane._MinimumSafetySpace) + Waiting;

    private static float GetRandomSafetySpace(LevelData.LaneData lane) =>
        Chance.Range(lane._MinimumSafetySpace, Math.Max(lane._MinimumSafetySpace, lane._MaximumSafetySpace));
}
