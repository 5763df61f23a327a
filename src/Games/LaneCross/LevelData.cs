namespace ZVQMiniGames.LaneCross;

[SceneRecord]
public class LevelData
{
    public string _Name = "";

    /// <summary>Questions in a round. Levels that lie in a file are chosen by this number.</summary>
    public int _QuestionCount;
    public string _LevelFileUrl = "";
    public LaneData[] _Lanes = [];

    /// <summary>The first two are also the sides of the screen on which their lane begins.</summary>
    public enum MoveDirection
    {
        NONE = 0,
        LEFT_TO_RIGHT = -1,
        RIGHT_TO_LEFT = 1,

        /// <summary>To and fro.</summary>
        LEFT_N_RIGHT = 2,
    }

    /// <summary>A way on which things cross the screen. Units and seconds of the world.</summary>
    [SceneRecord]
    public class LaneData
    {
        public string _Name = "";

        /// <summary>One of them by chance for each place in the queue.</summary>
        public Template[] _ObstacleObjs = [];

        /// <summary>Between two that follow each other.</summary>
        public float _MinimumSafetySpace = 4;
        public float _MaximumSafetySpace = 6;

        /// <summary>Along the queue: below zero it comes towards the screen.</summary>
        public float _Speed = -1;
        public MoveDirection _MoveDirection;
        public float _YPosition;

        /// <summary>Holds the lane's queue while it is played.</summary>
        internal SceneObject? _LaneObj { get; set; }
    }
}
