namespace ZVQMiniGames.Sequence.ChompelSpelling;

using DEZidaz.Tween;

/// <summary>Spell HUD: the word as cards that turn over one by one.</summary>
public class UIHUD : Chompel.Book.UIHUD
{
    /// <param name="index">Index of the card, from 0.</param>
    public void ShowAnswer(int index, Answer answer)
    {
        if (_UIMenu.pChildWidgets.ElementAtOrDefault(index) is not { } card)
            return;
        card.pText = answer.GetText();
        card.pSprite = _ImageChecked;
        Tween.ScaleTo(card.Owner, new Vector2(1.4f), Vector2.One, new TweenParam(.4f, EaseType.EaseOutBack));
    }

    /// <summary>Turns all cards face down again.</summary>
    public void ResetAnswerStatus()
    {
        foreach (var card in _UIMenu.pChildWidgets)
        {
            card.pText = "";
            card.pSprite = _Template.pSprite;
        }
    }
}
