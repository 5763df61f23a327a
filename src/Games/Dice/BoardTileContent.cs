namespace ZVQMiniGames.Sequence.BoardGame;

/// <summary>A leaf of the board. Shows its item, and accepts an answer that is dropped on it.</summary>
public class BoardTileContent : Component
{
    public UIWidget m_ContentDisplayer;
    public bool m_Visible = true;

    /// <summary>True if an answer may be dropped here.</summary>
    public bool m_Interactable;

    /// <summary>The item of the row that belongs here.</summary>
    public object? pData { get; set; }

    public UIWidget pLeaf => Get<UIWidget>()!;

    protected override void Start()
    {
        SetVisibilty(m_Visible);
        Interactable(m_Interactable);
    }

    /// <summary>Shows a word or a picture; null clears it.</summary>
    public void SetDisplayContent(DEZidaz.Content.Asset? asset) => new Slot(pLeaf, m_ContentDisplayer).Show(asset);

    public void SetVisibilty(bool show) => m_ContentDisplayer.pVisible = m_Visible = show;

    public void SetColor(Color color) => m_ContentDisplayer.pTextColor = color;

    public void Interactable(bool state) => m_Interactable = state;
}
