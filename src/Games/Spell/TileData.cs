namespace ZVQMiniGames.Sequence.ChompelSpelling;

[SceneRecord]
public class TileData
{
    public string _Name = "";
    public Template _Object;
}
