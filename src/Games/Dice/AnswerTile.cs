namespace ZVQMiniGames.Sequence.BoardGame;

using DEZidaz.Tween;

/// <summary>Card with an answer, which the child drags onto a leaf.</summary>
public class AnswerTile : Component
{
    public UIWidget m_ContentDisplayer;

    /// <summary>The item of the row that the card shows.</summary>
    public AnswerSequence? pData { get; private set; }

    public UIWidget pCard => Get<UIWidget>()!;

    /// <summary>Position of the card among the others.</summary>
    public Vector3 pHome { get; set; }

    public void SetDisplayContent(AnswerSequence item)
    {
        pData = item;
        new Slot(pCard, m_ContentDisplayer).Show(item.pAsset);
    }

    /// <summary>Shows a faint copy of another card; null clears it.</summary>
    public void UpdaAnswerContent(AnswerTile? inAnswer)
    {
        m_ContentDisplayer.Owner.Active = inAnswer != null;
        pData = inAnswer == null ? null : inAnswer.pData;
        new Slot(pCard, m_ContentDisplayer).Show(pData?.pAsset, isFaint: true);
        // As large as on the card.
        if (inAnswer != null)
            m_ContentDisplayer._Text!.LargestSize = inAnswer.m_ContentDisplayer._Text!.LargestSize;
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
