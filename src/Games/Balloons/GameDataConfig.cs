namespace ZVQMiniGames.Recognition.Letters;

/// <summary>Level data for each grade.</summary>
[SceneRecord]
public class GameDataConfig
{
    public GameData[] _GameData = [];
}
