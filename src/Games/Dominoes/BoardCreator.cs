namespace ZVQMiniGames.Dominoes;

/// <summary>Creates the board from a file that describes its shape.</summary>
public class BoardCreator : Component
{
    public Board m_Board;
    public string m_BoardShapeDataPath;

    public Board pBoard => m_Board;

    /// <summary>Calls the handler when the board is ready; never if its file can't be loaded.</summary>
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
