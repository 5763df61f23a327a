namespace ZVQMiniGames.Popup;

/// <summary>How hard the game is; one entry a grade.</summary>
public class GameDataConfig : SettingsAsset
{
    public GameData[] _GameData;
}
