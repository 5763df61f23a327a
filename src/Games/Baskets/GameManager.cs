namespace ZVQMiniGames.Crates.Balloons;

using System.Collections;

/// <summary>
/// Manager of the basket game: the child sorts things into two baskets that hang from balloons. When all are sorted, new balloons bring the
/// next two questions.
/// </summary>
public class GameManager : MiniGameManager
{
    public int _NumQuestionsOnScreen = 2;
    public UIMain _UIMain;

    /// <summary>Said when a thing lands in the right basket. Its name was heard when it was picked up.</summary>
    public SoundClip? _WinVO;

    /// <summary>The current questions, one per balloon.</summary>
    private List<Question> mQuestions = [];

    /// <summary>Voice clips of each balloon's question.</summary>
    private List<SoundClip>[] mBalloonPromptVOs = [];
    private Answer[] mRandomizedAnswers = [];
    private int mCorrectAnswers;
    private Routine? mPrompt;

    protected override void Start()
    {
        base.Start();
        _UIMain._OnItemPicked += OnItemPicked;
        _UIMain._OnItemDropped += OnItemDropped;
        _UIMain._OnAnswered += CheckAnswer;
        _UIMain.OnBasketTapped += Repeat;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _UIMain._OnItemPicked -= OnItemPicked;
        _UIMain._OnItemDropped -= OnItemDropped;
        _UIMain._OnAnswered -= CheckAnswer;
        _UIMain.OnBasketTapped -= Repeat;
    }

    public override void OnTutorialComplete()
    {
        mIsTutorialPlaying = false;
        SetupQuestions();
    }

    public override void SetupQuestions()
    {
        base.SetupQuestions();
        DisplayNextQuestion();
    }

    public override void DisplayNextQuestion() => _ContentManager.GetQuestions(SetContentData, _NumQuestionsOnScreen);

    /// <summary>The full baskets fly away when the child has looked at them.</summary>
    public override void ShowRewards(bool inGameWon)
    {
        base.ShowRewards(inGameWon);
        _UIMain.OnRoundComplete();
        StartRoutine(_UIMain.MoveBaloons(false));
    }

    /// <summary>The balloons ask their questions in turn; the one that speaks is highlighted.</summary>
    public override void PlayPromptVO()
    {
        StopRoutine(mPrompt);
        mPrompt = StartRoutine(SayQuestions());
    }

    /// <summary>Suggests a thing that isn't sorted yet, with the right or the wrong basket for it.</summary>
    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight)
    {
        if (Array.Find(_UIMain._Answers, answer => answer.pVisible && answer.pData is Answer) is not { } answer)
            return null;
        return (
            answer.Owner,
            Array.Find(_UIMain._Questions, basket => UIMain.Belongs(answer, basket) == isRight)!.Owner
        );
    }

    protected override IEnumerable<Question?> pAskedTogether => mQuestions;

    /// <summary>Leaves one basket and what belongs in it. Any other thing would now seem to belong there, too.</summary>
    protected override void FadeWrong()
    {
        base.FadeWrong();
        if (FindMove(true)?.Where.OrNull() is not { } place)
            return;
        var basket = place.Get<UIWidget>()!;
        foreach (var thing in _UIMain._Answers)
            if (thing.pData is Answer && !UIMain.Belongs(thing, basket))
                FadeOut(thing);
    }

    public override void OnHelp()
    {
        StopPrompt();
        base.OnHelp();
    }

    private IEnumerator SayQuestions()
    {
        while (Speech.pIsSpeaking)
            yield return null;
        ShowSpeaking(true);
        yield return Speech.Say([.. mBasePromptVos]);
        for (var i = 0; i < mBalloonPromptVOs.Length; i++)
        {
            _UIMain.StartHighlightAt(i);
            yield return Speech.Say([.. mBalloonPromptVOs[i]]);
        }
        _UIMain.StopHighlight();
        OnPromptDone(true);
    }

    /// <summary>Stops the spoken questions as soon as the child begins to sort.</summary>
    private void StopPrompt()
    {
        if (mPrompt is not { IsDone: false })
            return;
        StopRoutine(mPrompt);
        _UIMain.StopHighlight();
        OnPromptDone(false);
    }

    private void Repeat(int basket)
    {
        if (Speech.pIsSpeaking || mDragDropController2D!.pSelectedWidget != null || basket >= mBalloonPromptVOs.Length)
            return;
        ResetIdle();
        Speech.Say([.. mBalloonPromptVOs[basket]]);
    }

    private void OnItemPicked()
    {
        StopPrompt();
        ResetIdle();
        _UIGameHUD!.pState = WidgetState.NOT_INTERACTIVE;
    }

    private void OnItemDropped() => EnableUiWidgets(mCorrectAnswers < mRandomizedAnswers.Length);

    private void SetContentData(List<Question> questions)
    {
        if (questions.Count < _NumQuestionsOnScreen)
        {
            // There are always two baskets, so a single question left over is skipped.
            _ContentManager.OnRoundComplete();
            return;
        }
        mQuestions = questions;
        foreach (var question in questions)
            question.StartAttempt();
        mBalloonPromptVOs = [.. questions.Select(question => GetPromptVOs(question.Parts))];
        mPromptVos = [.. mBasePromptVos, .. mBalloonPromptVOs.SelectMany(clips => clips)];
        mRandomizedAnswers = Utilities.Deal(
            questions.SelectMany(question => question.Answers ?? []).Take(_UIMain._Answers.Length)
        );
        mCorrectAnswers = 0;
        _UIMain.SetQuestion(questions);
        _UIMain.DisplayAnswers(mRandomizedAnswers);
        PlayPromptVO();
        StartIdle();
        EnableHint(true);
    }

    private void CheckAnswer(UIWidget answer, UIWidget basket, bool isRight)
    {
        ResetIdle();
        if (!isRight && mMistakes.IsEcho(answer))
            return;
        var content = (Answer)answer.pData!;
        var name = content.GetChosenName();
        var isOver = isRight && mCorrectAnswers + 1 == mRandomizedAnswers.Length;
        var reply =
            isOver ? FindPraise()
            // The thing has just said its name, as it was picked up.
            : mIsPlacing ? null
            : _WinVO;
        SetAnswer((Question)basket.pData!, content.Id, null, true);
        (isRight ? _CorrectSFX : _WrongSFX).Play(null);
        StartRoutine(_UIMain.Judge(basket, isRight));
        if (!isRight)
        {
            AddMistake(answer);
            SayWrong(name);
        }
        else
        {
            mCorrectAnswers++;
            var voice = Speech.Say([.. content.GetResults(), reply]);
            if (isOver)
                StartRoutine(OnGameEndsVO(voice));
        }
    }

    private IEnumerator OnGameEndsVO(Wait praise)
    {
        EnableHint(false);
        EnableUiWidgets(false);
        LockAtTheEnd();
        yield return praise;
        if (!pIsLastQuestion)
            yield return _UIMain.MoveBaloons(false);
        SetupQuestions();
    }
}
