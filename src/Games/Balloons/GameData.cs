namespace ZVQMiniGames.Recognition.Letters;

/// <summary>Level data for one grade.</summary>
[SceneRecord]
public class GameData
{
    public Grade _Grade;
    public LevelData _LevelData = new();
}
