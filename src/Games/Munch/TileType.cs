namespace ZVQMiniGames.Chompel.Book;

public enum TileType
{
    EMPTY = 0,

    /// <summary>Shows an answer.</summary>
    CONTENT = 1,
    BLOCKED = 2,

    /// <summary>Holds the creature for a while.</summary>
    STICKY = 3,

    /// <summary>Leads to some other cell.</summary>
    PORTAL = 4,
    STATIONARY_ENEMY = 5,
}
