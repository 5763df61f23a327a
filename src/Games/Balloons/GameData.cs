namespace ZVQMiniGames.Recognition.Letters;

[SceneRecord]
public class GameData
{
    public Grade _Grade;
    public LevelData _LevelData = new();
}
