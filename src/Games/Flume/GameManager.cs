namespace ZVQMiniGames.Sorting.ConveyorBelt;

using System.Collections;

/// <summary>
/// Boats bring things down the mountain. In the middle of the flume each waits until the child sends it to the sign where it belongs.
/// </summary>
public class GameManager : QuestionGame
{
    private const string Draggable = "Draggable";

    /// <summary>Metres before the dial at which the next boat queues.</summary>
    private const float Queue = 1.75f;

    public GridManager _Grid;
    public UI _Screen;
    public Template _BotTemplate, _CardTemplate, _ScannerTemplate;
    public SoundClip? _TugboatSFX;

    private readonly List<AnswerScanner> mAnswerScanner = [];
    private List<Question> mQuestions = [];
    private Bot? mPlayerInSwitcherDial;
    private bool mIsLast;

    protected override void Start()
    {
        base.Start();
        mDragDropController2D!.OnWidgetDropped += OnDrop;
        _Screen.pEventReceiver.OnClick += OnScannerClick;
    }

    protected override void OnDestroy()
    {
        mDragDropController2D!.OnWidgetDropped -= OnDrop;
        base.OnDestroy();
    }

    public override void OnContentLoaded(UserQuestionResponse inQuestionResponse)
    {
        LoadGridWithAnswerScanner(inQuestionResponse.GameSetup?.QuestionsPerRound ?? 0);
        base.OnContentLoaded(inQuestionResponse);
    }

    /// <summary>The card of the boat that waits, and the sign where it belongs or another one.</summary>
    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight)
    {
        if (mPlayerInSwitcherDial == null) return null;
        var scanner = mAnswerScanner.Find(one => one.pQuestion != null && one.IsCorrectAnswer(mPlayerInSwitcherDial.pAnswer) == isRight);
        return scanner == null ? null : (mPlayerInSwitcherDial.pCard!.Owner, scanner.Owner);
    }

    /// <summary>All signs ask at once.</summary>
    public override void PlayPromptVO(Question inQuestion)
    {
        var isFirst = pIsFirstQuestion;
        mQuestions = [inQuestion];
        while (mQuestions.Count < mAnswerScanner.Count && _ContentManager.pQuestionIndex + 1 < _ContentManager.pQuestionResponse!.Rounds![_ContentManager.pRoundIndex].Questions!.Count) mQuestions.Add(_ContentManager.GetQuestion()!);
        SoundClip[] signs = [.. mQuestions.SelectMany(question => GetPromptVOs(question.Parts))];
        mPromptVos = [.. mBasePromptVos, .. signs];
        if (isFirst && !mIsTutorialPlaying) PlayPromptVO();
        else Speech.Say(signs);
    }

    protected override IEnumerator Ask(Question question)
    {
        for (var i = 0; i < mQuestions.Count; i++) mAnswerScanner[i].DisplayQuestion(mQuestions[i]);
        foreach (var other in mQuestions.Skip(1)) other.StartAttempt();
        Answer[] answers = [.. mQuestions.SelectMany(one => one.Answers ?? []).Where(answer => answer.IsCorrectAnswer)];
        if (answers.Length == 0) yield break;
        Utilities.Shuffle(answers);
        Bot? next = null;
        for (var i = 0; i < answers.Length; i++)
        {
            var boat = next == null ? StartBot(answers[i]) : next;
            boat.Sail([_Grid.pMiddle]);
            yield return Wait.Until(() => boat.pHasArrived);
            next = i + 1 < answers.Length ? StartBot(answers[i + 1]) : null;
            (mPlayerInSwitcherDial, mIsLast, mQuestion) = (boat, next == null, mQuestions.Find(one => one.Answers!.Contains(boat.pAnswer!)));
            boat.pCard!.pState = WidgetState.INTERACTIVE;
            yield return Wait.While(() => mPlayerInSwitcherDial != null);
        }
        yield return Answered();
    }

    private void LoadGridWithAnswerScanner(int answerScannerCount)
    {
        if (mAnswerScanner.Count > 0) return;
        _Grid.GenerateGrid(GridSave.Load(answerScannerCount));
        foreach (var route in _Grid.pGrid.pRoutes.Where(route => route.Scanner != null).OrderBy(route => route.Scanner!.pRow))
        {
            var scanner = _ScannerTemplate.Copy().Get<AnswerScanner>()!;
            _Screen.AddWidget(scanner);
            scanner.pRoute = route;
            scanner.pPosition = Camera.Main!.WorldToScreen(GridSave.PlaceOf(route.Scanner!.pRow, route.Scanner.pColumn) + new Vector3(0, 1.08f, .54f)) with { Z = 0 };
            mAnswerScanner.Add(scanner);
        }
    }

    /// <summary>From the mountain to the queue before the dial.</summary>
    private Bot StartBot(Answer answer)
    {
        var boat = _BotTemplate.Copy(_Grid.Owner).Get<Bot>()!;
        var card = _CardTemplate.Copy().Get<UIWidget>()!;
        _Screen.AddWidget(card);
        (card.Owner.Tag, card.pState) = (Draggable, WidgetState.NOT_INTERACTIVE);
        var entry = Array.Find(_Grid.pGrid.pRoutes, route => route.Chute == TileData.Entry)!;
        boat.Init(answer, card, entry.Points.AsEnumerable().Reverse());
        boat.Sail([], Queue - 1);
        return boat;
    }

    private void OnScannerClick(UIWidget widget, PointerEvent? eventData)
    {
        if (widget is AnswerScanner scanner) Choose(scanner);
    }

    private void OnDrop(UIWidget? card, UIWidget? below, Vector3 from)
    {
        if (card == null) return;
        var scanner = mAnswerScanner.Find(one => Vector3.Distance(one.pPosition, card.pPosition) < one.pRectTransform!.Size.X * .75f);
        if (scanner != null) Choose(scanner);
    }

    /// <summary>Sends the waiting boat, if it belongs there.</summary>
    private void Choose(AnswerScanner scanner)
    {
        var boat = mPlayerInSwitcherDial;
        if (boat == null || scanner.pQuestion == null) return;
        scanner.Swing();
        var isRight = scanner.IsCorrectAnswer(boat.pAnswer);
        if (!TakePart((boat.pAnswer, scanner.pQuestion), boat.pAnswer, isRight, isRight && mIsLast)) return;
        if (!isRight)
        {
            boat.Rock();
            return;
        }
        mPlayerInSwitcherDial = null;
        _Grid.Blow();
        boat.pCard!.pState = WidgetState.NOT_INTERACTIVE;
        StartRoutine(Leave(boat, scanner.pRoute!));
    }

    /// <summary>Through the gate, under the sign and off the board.</summary>
    private IEnumerator Leave(Bot boat, FlumeRoute route)
    {
        Effects.Play(_TugboatSFX);
        _Grid.OpenGate(route.Gate);
        boat.Sail(route.Points);
        yield return Wait.Until(() => boat == null || boat.pHasArrived);
        _Grid.OpenGate(route.Gate, false);
        if (boat != null) Destroy(boat.Owner);
    }
}
