namespace ZVQMiniGames.Crates.Balloons;

using System.Collections;

/// <summary>Things are sorted into two baskets. When the last one is in, the balloons bring the next two questions.</summary>
public class GameManager : MiniGameManager
{
    public int _NumQuestionsOnScreen = 2;
    public UIMain _UIMain;

    /// <summary>What each balloon asks.</summary>
    private List<SoundClip>[] mBalloonPromptVOs = [];
    private Routine? mPrompt;

    protected override void Start()
    {
        base.Start();
        mDragDropController2D!.OnWidgetSelected += OnItemPicked;
        mDragDropController2D!.OnWidgetDropped += OnItemDropped;
        _UIMain.OnBasketTapped += Repeat;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        mDragDropController2D!.OnWidgetSelected -= OnItemPicked;
        mDragDropController2D!.OnWidgetDropped -= OnItemDropped;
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

    /// <summary>The balloons ask in turn; who speaks, swells.</summary>
    public override void PlayPromptVO()
    {
        StopRoutine(mPrompt);
        mPrompt = StartRoutine(SayQuestions());
    }

    /// <summary>A thing that waits, and its basket or the other one.</summary>
    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight)
    {
        if (Array.Find(_UIMain._Answers, answer => answer.pVisible && answer.pData is Answer) is not { } answer) return null;
        return (answer.Owner, Array.Find(_UIMain._Questions, basket => Belongs(answer, basket) == isRight)!.Owner);
    }

    private static bool Belongs(UIWidget answer, UIWidget basket) => ((Question)basket.pData!).Answers!.Contains((Answer)answer.pData!);

    private IEnumerator SayQuestions()
    {
        while (Speech.pIsSpeaking) yield return null;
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

    /// <summary>The child has begun: the balloons needn't ask any longer.</summary>
    private void StopPrompt()
    {
        StopRoutine(mPrompt);
        _UIMain.StopHighlight();
        ShowSpeaking(false);
    }

    private void Repeat(int basket)
    {
        if (Speech.pIsSpeaking || mDragDropController2D!.pSelectedWidget != null || basket >= mBalloonPromptVOs.Length) return;
        ResetIdle();
        Speech.Say([.. mBalloonPromptVOs[basket]]);
    }

    private void OnItemPicked(UIWidget? answer)
    {
        StopPrompt();
        ResetIdle();
        if (answer != null && answer.pData is Answer content) Speech.Say(content.FindPart(AssetType.Sound)?.pVO);
    }

    private void SetContentData(List<Question> questions)
    {
        if (questions.Count < _NumQuestionsOnScreen) return;
        foreach (var question in questions) question.StartAttempt();
        mBalloonPromptVOs = [.. questions.Select(question => GetPromptVOs(question.Parts))];
        mPromptVos = [.. mBasePromptVos, .. mBalloonPromptVOs.SelectMany(clips => clips)];
        var answers = questions.SelectMany(question => question.Answers ?? []).Take(_UIMain._Answers.Length).ToArray();
        Utilities.Shuffle(answers);
        _UIMain.SetQuestion(questions);
        _UIMain.DisplayAnswers(answers);
        PlayPromptVO();
        StartIdle();
        EnableHint(true);
    }

    private void OnItemDropped(UIWidget? answer, UIWidget? target, Vector3 from)
    {
        if (answer == null || answer.pData is not Answer content) return;
        ResetIdle();
        var basket = _UIMain.FindBasket(answer);
        var isRight = basket != null && Belongs(answer, basket);
        if (basket == null || !isRight && mMistakes.IsEcho(answer))
        {
            _UIMain.ResetDragItem(answer);
            return;
        }
        SetAnswer((Question)basket.pData!, content.Id, null, true);
        if (isRight)
        {
            OnCorrectDrop(answer, basket);
            return;
        }
        _WrongSFX.Play(null);
        StartRoutine(_UIMain.Judge(basket, false));
        _UIMain.ResetDragItem(answer);
        AddMistake(answer);
        SayWrong(content.FindPart(AssetType.Sound)?.pVO);
    }

    private void OnCorrectDrop(UIWidget answer, UIWidget basket)
    {
        _CorrectSFX.Play(null);
        StartRoutine(_UIMain.Judge(basket, true));
        var voice = ((Answer)answer.pData!).FindPart(AssetType.Sound)?.pVO;
        _UIMain.DropDragItemAtBaloon(answer, basket);
        if (Array.TrueForAll(_UIMain._Answers, other => !other.pVisible)) StartRoutine(GoOn());
        else Speech.Say(voice);
    }

    private IEnumerator GoOn()
    {
        EnableHint(false);
        yield return Speech.End(_CorrectVO.Play(null) as SoundChannel);
        yield return _UIMain.MoveBaloons(false);
        SetupQuestions();
    }
}
