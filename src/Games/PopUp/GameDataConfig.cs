namespace ZVQMiniGames.Popup;

/// <summary>How hard the game is; one entry a grade.</summary>
[SceneRecord]
public class GameDataConfig
{
    public GameData[] _GameData = [];
}
