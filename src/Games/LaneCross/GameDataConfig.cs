namespace ZVQMiniGames.LaneCross;

/// <summary>Settings of a lane game, by grade.</summary>
[SceneRecord]
public class GameDataConfig
{
    public GameData[] _GameData;
}
