namespace ZVQMiniGames.Sequence.ChompelSpelling;

/// <summary>Template of what can lie on a tile, by its name.</summary>
[SceneRecord]
public class TileData
{
    public string _Name = "";
    public Template _Object;
}
