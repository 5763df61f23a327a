namespace ZVQMiniGames.Sequence.BoardGame;

using DEZidaz.Tween;

/// <summary>A card that the child puts on a leaf.</summary>
public class AnswerTile : Component
{
    public UIWidget m_ContentDisplayer;

    /// <summary>What the card stands for.</summary>
    public AnswerSequence? pData { get; private set; }

    public UIWidget pCard => Get<UIWidget>()!;

    /// <summary>Its place among the others.</summary>
    public Vector3 pHome { get; set; }

    public void SetDisplayContent(AnswerSequence item)
    {
        pData = item;
        new Slot(pCard, m_ContentDisplayer).Show(item.pAsset);
    }

    /// <summary>Becomes a copy of another card; null empties it.</summary>
    public void UpdaAnswerContent(AnswerTile? inAnswer)
    {
        m_ContentDisplayer.Owner.Active = inAnswer != null;
        pData = inAnswer == null ? null : inAnswer.pData;
        new Slot(pCard, m_ContentDisplayer).Show(pData?.pAsset, isFaint: true);
    }

    public void SetColor(Color color) => m_ContentDisplayer.pTextColor = color;

    public void Show(bool isShown)
    {
        pCard.pVisible = isShown;
        if (!isShown)
            return;
        pCard.pLocalPosition = pHome;
        Owner.PopIn(0);
    }

    public void GlideHome() => Owner.GlideLocalTo(pHome, .3f);
}
