namespace DEZidaz;

/// <summary>A land of <see cref="Maps"/>.</summary>
[SceneRecord]
public class MapData
{
    public string _Name = "";
    public List<Dot> _Dots = [];

    [SceneRecord]
    public class Dot
    {
        public List<GameInfo> _Games = [];
        public bool _IsLocked;
    }

    [SceneRecord]
    public class GameInfo
    {
        public string _Name = "";
        public bool _IsCompleted;
    }
}
