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
            Loaded<string>.Then(this, file => Create(file, onCreated)),
            ResourceType.TEXT_ASSET
        );

    private void Create(string? file, Action onCreated)
    {
        if (file == null)
        {
            ZVDebug.LogError("Error loading url " + m_BoardShapeDataPath);
            return;
        }
        m_Board.pDominoTilesData = DominoTile.Read(file);
        m_Board.Create(null);
        onCreated();
    }
}
