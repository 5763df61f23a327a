namespace ZVQMiniGames.Chompel.Book;

/// <summary>Names that the code of Munch shares with its scene: tags, messages, input axes and sound pools.</summary>
public static class Constants
{
    public const string TAG_OBSTACLE = "Obstacle";
    public const string TAG_CHARACTER = "Player";
    public const string BOARD_CLEARED = "Board Cleared";
    public const string LEVEL_CLEARED = "Level Cleared";
    public const string ALL_LEVELS_CLEARED = "All Levels Cleared";
    public const string GAME_LOSE = "You Lose";
    public const string HORIZONTAL = "Horizontal";
    public const string VERTICAL = "Vertical";
    public const string SPACE = "Space";
    public const string SFX_POOL = Effects.Pool;
    public const string WM_SFX_POOL1 = "Wm_SFX_Pool1";
    public const string WM_SFX_POOL2 = "Wm_SFX_Pool2";
    public const string VO_POOL = Speech.Pool;
    public const string MUSIC_POOL = SoundChannel.MusicPool;
}
