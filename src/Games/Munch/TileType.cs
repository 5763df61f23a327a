namespace ZVQMiniGames.Chompel.Book;

/// <summary>What is on a tile of the Munch board.</summary>
public enum TileType
{
    EMPTY = 0,

    /// <summary>Shows an answer.</summary>
    CONTENT = 1,
    BLOCKED = 2,

    /// <summary>Holds the creature for a while.</summary>
    STICKY = 3,

    /// <summary>Sends the creature to another cell.</summary>
    PORTAL = 4,
    STATIONARY_ENEMY = 5,
}
