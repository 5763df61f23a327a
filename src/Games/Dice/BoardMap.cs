namespace ZVQMiniGames.Sequence.BoardGame;

/// <summary>Maps the length of a row to a board: it is used for more items than the minimum, and up to the maximum.</summary>
[SceneRecord]
public class BoardMap
{
    public int m_MinTileCount;
    public int m_MaxTileCount;

    /// <summary>End of the board's address, such as "PfBoardSmall".</summary>
    public string m_BoardName = "";

    public int pMinTileCount => m_MinTileCount;
    public int pMaxTileCount => m_MaxTileCount;
    public string pBoardName => m_BoardName;

    public bool Fits(int count) => m_MinTileCount < count && count <= m_MaxTileCount;
}
