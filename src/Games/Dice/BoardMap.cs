namespace ZVQMiniGames.Sequence.BoardGame;

/// <summary>The board for rows of more than one number of things and up to another.</summary>
[SceneRecord]
public class BoardMap
{
    public int m_MinTileCount;
    public int m_MaxTileCount;

    /// <summary>Goes on where the address of all boards ends, such as "PfBoardSmall".</summary>
    public string m_BoardName = "";

    public int pMinTileCount => m_MinTileCount;
    public int pMaxTileCount => m_MaxTileCount;
    public string pBoardName => m_BoardName;

    public bool Fits(int count) => m_MinTileCount < count && count <= m_MaxTileCount;
}
