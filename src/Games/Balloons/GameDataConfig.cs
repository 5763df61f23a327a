namespace ZVQMiniGames.Recognition.Letters;

/// <summary>One entry a grade.</summary>
[SceneRecord]
public class GameDataConfig
{
    public GameData[] _GameData = [];
}
