namespace ZVQMiniGames.MultipleChoice.CorkBoard;

using System.Collections;
using DEZidaz.Tween;

/// <summary>Screen of the cork board game: the question's card, and the cards with answers.</summary>
public class UIMain : UI
{
    private const float KeepTime = .6f;

    public UIWidget _QuestionCard;
    public List<UIButton> _AnswerCards;
    public Sprite _Card;
    public Sprite _RightCard;
    public Sprite _WrongCard;

    /// <summary>Places where the cards of earlier right answers stay pinned.</summary>
    public Vector2[] _KeptPlaces;

    /// <summary>Scale of the pinned cards.</summary>
    public float _KeptScale = .5f;
    public SoundClip? _PinSFX;

    private readonly Queue<UIWidget> mKept = [];
    private int mFound;

    /// <summary>Called with the tapped answer; returns true if the choice counts.</summary>
    public Func<Answer, bool>? pOnAnswerSelected { get; set; }

    /// <summary>The answer on the card that was chosen last.</summary>
    public Answer? pSelectedAnswer { get; private set; }

    public void DisplayQuestion(Question question)
    {
        _QuestionCard.pVisible = question.ShowOn(_QuestionCard);
        DisplayAnswers(question.DealAnswers(_AnswerCards.Count));
        ResetAnswerWidgetState();
        SetBoardInteraction(true);
    }

    /// <summary>Enables or disables all cards at once.</summary>
    public void SetBoardInteraction(bool interactive) =>
        pState = interactive ? WidgetState.INTERACTIVE : WidgetState.NOT_INTERACTIVE;

    /// <summary>Takes the question and its cards away.</summary>
    public void ClearBoard()
    {
        _QuestionCard.pVisible = false;
        DisplayAnswers([]);
    }

    /// <summary>Returns a right or wrong card that can be tapped now, or null.</summary>
    public UIButton? FindCard(bool isRight) =>
        _AnswerCards.Find(card =>
            card.pInteractableInHierarchy && card.pData is Answer answer && answer.IsCorrectAnswer == isRight
        );

    /// <summary>Shows the right card after the last attempt.</summary>
    public void ShowRight()
    {
        if (FindRight() is { } card)
            Mark(card);
    }

    /// <summary>Colors a card green or red and disables it.</summary>
    private void Mark(UIButton card)
    {
        card.pSprite = ((Answer)card.pData!).IsCorrectAnswer ? _RightCard : _WrongCard;
        card.pState = WidgetState.NOT_INTERACTIVE;
        Tween.ScaleTo(card.Owner, new Vector2(1.12f), Vector2.One, new TweenParam(.3f, EaseType.EaseOutQuad));
    }

    /// <summary>Pins the right card to the board, which fills up during the game.</summary>
    public IEnumerator Keep()
    {
        if (_KeptPlaces.Length == 0 || FindRight() is not { } card)
            yield break;
        var kept = card.Duplicate();
        AddWidget(kept);
        kept.pData = null;
        kept.pState = WidgetState.NOT_INTERACTIVE;
        kept.pSprite = _Card;
        kept.pLocalPosition = card.pLocalPosition;
        card.pVisible = false;
        Tween.MoveLocalTo(
            kept.Owner,
            kept.pLocalPosition,
            new Vector3(_KeptPlaces[mFound++ % _KeptPlaces.Length], 0),
            new TweenParam(KeepTime, EaseType.EaseInOutQuad)
        );
        Tween.ScaleTo(
            kept.Owner,
            Vector2.One,
            new Vector2(_KeptScale),
            new TweenParam(KeepTime, EaseType.EaseInOutQuad)
        );
        yield return Wait.Seconds(KeepTime);
        Effects.Play(_PinSFX);
        // When all places are taken, the new card replaces the oldest.
        mKept.Enqueue(kept);
        if (mKept.Count > _KeptPlaces.Length)
            RemoveWidget(mKept.Dequeue(), true);
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget is not UIButton { pData: Answer answer } card || pOnAnswerSelected?.Invoke(answer) != true)
            return;
        pSelectedAnswer = answer;
        Mark(card);
    }

    /// <summary>Unmarks all answer cards and enables them.</summary>
    private void ResetAnswerWidgetState()
    {
        foreach (var card in _AnswerCards)
        {
            card.pSprite = _Card;
            card.pState = WidgetState.INTERACTIVE;
        }
    }

    private UIButton? FindRight() => _AnswerCards.Find(card => card.pData is Answer { IsCorrectAnswer: true });

    private void DisplayAnswers(Answer[] answers)
    {
        for (var i = 0; i < _AnswerCards.Count; i++)
            DisplayAnswer(i, answers.ElementAtOrDefault(i));
    }

    private void DisplayAnswer(int index, Answer? answer)
    {
        var card = _AnswerCards[index];
        card.pVisible = answer != null;
        card.pData = answer;
        if (answer == null)
            return;
        answer.ShowOn(card.FindWidget("Shown")!);
        // Sliding a finger over the cards speaks their names.
        card._HoverEffects._Clip._AudioClip = null;
        card.SpeakUnderPointer(answer.GetSound("VO"));
        card.Owner.PopIn(.08f * index);
    }
}
