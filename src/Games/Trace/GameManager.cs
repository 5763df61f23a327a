namespace ZVQMiniGames.TraceMode;

using System.Collections;
using ZVQMiniGames.TraceMode.Savandra;

/// <summary>Trace: the child follows the lines of shapes, numbers and letters with a finger.</summary>
public class GameManager : MiniGameManager
{
    public UiTraceMode _UIMain;

    /// <summary>Pause between two sentences of a question, in seconds.</summary>
    public float _PromptVOIntervalDuration = .3f;

    private Routine? mPrompting;

    /// <summary>True once the child has traced the line; hints stay off until the next question.</summary>
    private bool mTracingDone;

    /// <summary>True while a traced line is celebrated. The prompt isn't spoken until the line comes again.</summary>
    private bool mIsCelebrating;

    /// <summary>Lays out the first question while the introduction is still spoken.</summary>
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
        _HintManager.OrNull()?.Restart();
        if (mQuestion == null)
            return;
        SetAnswer(mQuestion, null, null, true);
        mQuestion.StartAttempt();
    }

    /// <summary>Says the prompt sentence by sentence until the line is traced. Waits for the end of the last praise.</summary>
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
            // Help that the child has asked for in the meantime is heard to its end.
            while (Speech.pIsSpeaking)
                yield return null;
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
