namespace ZVQMiniGames.Sorting.ConveyorBelt;

/// <summary>Settings of the flume game, by grade.</summary>
[SceneRecord]
public class GameDataConfig
{
    public GameData[] _GameData = [];
}
