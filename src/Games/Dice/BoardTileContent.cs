namespace ZVQMiniGames.Sequence.BoardGame;

/// <summary>One leaf: shows what belongs there, and takes what is dropped on it.</summary>
public class BoardTileContent : Component
{
    public UIWidget m_ContentDisplayer;
    public bool m_Visible = true;

    /// <summary>Whether something may be dropped here.</summary>
    public bool m_Interactable;

    /// <summary>The thing of the row that belongs here.</summary>
    public object? pData { get; set; }

    public UIWidget pLeaf => Get<UIWidget>()!;

    protected override void Start()
    {
        SetVisibilty(m_Visible);
        Interactable(m_Interactable);
    }

    /// <summary>A word or a picture; null empties it.</summary>
    public void SetDisplayContent(DEZidaz.Content.Asset? asset) => new Slot(pLeaf, m_ContentDisplayer).Show(asset);

    public void SetVisibilty(bool show) => m_ContentDisplayer.pVisible = m_Visible = show;

    public void SetColor(Color color) => m_ContentDisplayer.pTextColor = color;

    public void Interactable(bool state) => m_Interactable = state;
}
