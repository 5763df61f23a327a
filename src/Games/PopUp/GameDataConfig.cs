namespace ZVQMiniGames.Popup;

/// <summary>Difficulty of PopUp, with one entry per grade.</summary>
[SceneRecord]
public class GameDataConfig
{
    public GameData[] _GameData = [];
}
