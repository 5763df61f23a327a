namespace DEZidaz;

/// <summary>Description of a land in <see cref="Maps"/>.</summary>
[SceneRecord]
public class MapData
{
    public string _Name = "";
    public List<Dot> _Dots = [];

    /// <summary>Stone on the map, with its games.</summary>
    [SceneRecord]
    public class Dot
    {
        public List<GameInfo> _Games = [];
        public bool _IsLocked;
    }

    /// <summary>Game at a stone.</summary>
    [SceneRecord]
    public class GameInfo
    {
        public string _Name = "";
        public bool _IsCompleted;
    }
}
