namespace ZVQMiniGames.TraceMode;

using System.Collections;
using ZVQMiniGames.TraceMode.Savandra;

/// <summary>Shapes, numbers and letters of the lesson, traced one after another.</summary>
public class GameManager : MiniGameManager
{
    public UiTraceMode _UIMain;

    /// <summary>Seconds between two sentences of a question.</summary>
    public float _PromptVOIntervalDuration = .3f;

    private Routine? mPrompting;

    /// <summary>The child has been through the line: it needs no hint until the next question.</summary>
    private bool mTracingDone;

    /// <summary>The line was traced, and is celebrated: until it comes again, nobody asks for it.</summary>
    private bool mIsCelebrating;

    /// <summary>The first question is laid out while the introduction still speaks.</summary>
    public override void OnContentLoaded(UserQuestionResponse inQuestionResponse)
    {
        base.OnContentLoaded(inQuestionResponse);
        SetupQuestions();
    }

    public override void SetupQuestions()
    {
        base.SetupQuestions();
        StopRoutine(mPrompting);
        if (BeginQuestion() is not { } question)
            return;
        mTracingDone = mIsCelebrating = false;
        _UIMain.Owner.Active = true;
        PlayPromptVO(question);
        _UIMain.Init(question);
        StartIdle();
    }

    public void SetAnswer()
    {
        mIsCelebrating = false;
        if (mQuestion == null)
            return;
        SetAnswer(mQuestion, null, null, true);
        mQuestion.StartAttempt();
    }

    /// <summary>Sentence by sentence, until the line is traced. The praise for the last one isn't cut short.</summary>
    public override void PlayPromptVO()
    {
        // The first question brings its own prompt.
        if (mQuestion == null)
            return;
        StopRoutine(mPrompting);
        mPrompting = StartRoutine(SayPrompt([.. mPromptVos]));
    }

    public override void OnPromptDone(bool inCompleted)
    {
        base.OnPromptDone(inCompleted);
        EnableHint(!mTracingDone);
    }

    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight) => _UIMain.FindMove();

    public override void PlayHint() => _UIMain.ShowWayOn(_HintManager!);

    public void OnTap(int fingerId, Vector2 position)
    {
        _UIMain.OnTap(fingerId, position);
        ResetIdle();
    }

    protected override void Start()
    {
        base.Start();
        _UIMain.onGameComplete += OnTraceComplete;
        _UIMain.OnTracingDone += OnLastMarkerReached;
        TouchManager.OnTapEvent += OnTap;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _UIMain.onGameComplete -= OnTraceComplete;
        _UIMain.OnTracingDone -= OnLastMarkerReached;
        TouchManager.OnTapEvent -= OnTap;
    }

    private IEnumerator SayPrompt(SoundClip[] sentences)
    {
        while (Speech.pIsSpeaking)
            yield return null;
        ShowSpeaking(true);
        foreach (var sentence in sentences.TakeWhile(_ => !mIsCelebrating))
        {
            yield return Speech.Say(sentence);
            yield return Wait.Seconds(_PromptVOIntervalDuration);
        }
        OnPromptDone(true);
    }

    private void OnLastMarkerReached()
    {
        mTracingDone = mIsCelebrating = true;
        EnableHint(false);
    }

    private void OnTraceComplete()
    {
        AnalyticAgent.LogEvent(
            "TraceModeErrors",
            _UIMain.pTracingAnalyticsData.ToDictionary(entry => entry.Key, entry => (object)$"{entry.Value}")
        );
        _UIMain.pTracingAnalyticsData.Clear();
        SetupQuestions();
    }
}
