namespace ZVQMiniGames.LaneCross;

/// <summary>How hard it is in each grade.</summary>
[SceneRecord]
public class GameDataConfig
{
    public GameData[] _GameData;
}
