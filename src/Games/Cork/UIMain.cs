namespace ZVQMiniGames.MultipleChoice.CorkBoard;

using System.Collections;
using DEZidaz.Tween;

/// <summary>The board: a question's card, and the cards of its answers.</summary>
public class UIMain : UI
{
    private const float KeepTime = .6f;

    public UIWidget _QuestionCard;
    public List<UIButton> _AnswerCards;
    public Sprite _Card;
    public Sprite _RightCard;
    public Sprite _WrongCard;

    /// <summary>Where found cards stay pinned, and how large.</summary>
    public Vector2[] _KeptPlaces;
    public float _KeptScale = .5f;
    public SoundClip? _PinSFX;

    private readonly Queue<UIWidget> mKept = [];
    private int mFound;

    /// <summary>Says whether the choice counts.</summary>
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

    /// <summary>Whether cards can be chosen at all.</summary>
    public void SetBoardInteraction(bool interactive) =>
        pState = interactive ? WidgetState.INTERACTIVE : WidgetState.NOT_INTERACTIVE;

    /// <summary>Takes the question and its cards away.</summary>
    public void ClearBoard()
    {
        _QuestionCard.pVisible = false;
        DisplayAnswers([]);
    }

    /// <summary>One that can be tapped now.</summary>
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

    /// <summary>Green or red, and no longer to be tapped.</summary>
    private void Mark(UIButton card)
    {
        card.pSprite = ((Answer)card.pData!).IsCorrectAnswer ? _RightCard : _WrongCard;
        card.pState = WidgetState.NOT_INTERACTIVE;
        Tween.ScaleTo(card.Owner, new Vector2(1.12f), Vector2.One, new TweenParam(.3f, EaseType.EaseOutQuad));
    }

    /// <summary>The board fills with what was right.</summary>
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
        // It hangs where an older one did.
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

    /// <summary>No card is marked, and all can be tapped.</summary>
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
        // A finger that slides over the cards hears them.
        card._HoverEffects._Clip._AudioClip = null;
        card.SpeakUnderPointer(answer.GetSound("VO"));
        card.Owner.PopIn(.08f * index);
    }
}
