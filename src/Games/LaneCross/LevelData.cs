namespace ZVQMiniGames.LaneCross;

/// <summary>A level of a lane game.</summary>
[SceneRecord]
public class LevelData
{
    public string _Name = "";

    /// <summary>Questions in a round. Levels that come from a file are selected by this number.</summary>
    public int _QuestionCount;
    public string _LevelFileUrl = "";
    public LaneData[] _Lanes = [];

    /// <summary>The numbers of the first two also give the side of the screen on which the lane begins.</summary>
    public enum MoveDirection
    {
        NONE = 0,
        LEFT_TO_RIGHT = -1,
        RIGHT_TO_LEFT = 1,

        /// <summary>Back and forth.</summary>
        LEFT_N_RIGHT = 2,
    }

    /// <summary>A lane on which obstacles cross the screen. All lengths are in world units.</summary>
    [SceneRecord]
    public class LaneData
    {
        public string _Name = "";

        /// <summary>Each place in the queue gets a random one of these.</summary>
        public Template[] _ObstacleObjs = [];

        /// <summary>Smallest distance between two obstacles.</summary>
        public float _MinimumSafetySpace = 4;

        /// <summary>Largest distance between two obstacles.</summary>
        public float _MaximumSafetySpace = 6;

        /// <summary>Units per second along the queue; a negative speed leads toward the screen.</summary>
        public float _Speed = -1;
        public MoveDirection _MoveDirection;
        public float _YPosition;

        /// <summary>Parent of the lane's obstacles during the game.</summary>
        internal SceneObject? _LaneObj { get; set; }
    }
}
