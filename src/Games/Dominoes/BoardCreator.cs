namespace ZVQMiniGames.Dominoes;

/// <summary>Makes the board as its file says.</summary>
public class BoardCreator : Component
{
    public Board m_Board;
    public string m_BoardShapeDataPath;

    public Board pBoard => m_Board;

    /// <summary>The handler hears when the board is there, and never without its file.</summary>
    public void LoadShapeData(Action onCreated) =>
        ResourceManager.Load(
            m_BoardShapeDataPath,
            (_, told, _, file, _) =>
            {
                if (told == ResourceLoadEvent.ERROR)
                    ZVDebug.LogError("Error loading url " + m_BoardShapeDataPath);
                // The child may have left meanwhile.
                if (told != ResourceLoadEvent.COMPLETE || this == null)
                    return;
                m_Board.pDominoTilesData = DominoTile.Read((string)file!);
                m_Board.Create(null);
                onCreated();
            },
            ResourceType.TEXT_ASSET
        );
}
