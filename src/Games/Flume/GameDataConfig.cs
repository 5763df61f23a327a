namespace ZVQMiniGames.Sorting.ConveyorBelt;

[SceneRecord]
public class GameDataConfig
{
    public GameData[] _GameData = [];
}
