namespace ZVQMiniGames.TraceMode;

using ZVQMiniGames.TraceMode.Savandra;

/// <summary>Shapes, numbers and letters of the lesson, traced one after another.</summary>
public class GameManager : MiniGameManager
{
    public UiTraceMode _UIMain;

    /// <summary>The first question is laid out while the introduction still speaks.</summary>
    public override void OnContentLoaded(UserQuestionResponse inQuestionResponse)
    {
        base.OnContentLoaded(inQuestionResponse);
        SetupQuestions();
    }

    public override void SetupQuestions()
    {
        base.SetupQuestions();
        if (_ContentManager.GetQuestion() is not { } question) return;
        mQuestion = question;
        _UIMain.Owner.Active = true;
        PlayPromptVO(question);
        question.StartAttempt();
        _UIMain.Init(question);
        StartIdle();
    }

    public override void StartNextRound()
    {
        base.StartNextRound();
        SetupQuestions();
    }

    public override int GetScore() => mScore = 1;

    public void SetAnswer()
    {
        if (mQuestion == null) return;
        SetAnswer(mQuestion, null, null, true);
        mQuestion.StartAttempt();
    }

    protected override void Start()
    {
        base.Start();
        _UIMain.onGameComplete += OnTraceComplete;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _UIMain.onGameComplete -= OnTraceComplete;
    }

    private void OnTraceComplete()
    {
        AnalyticAgent.LogEvent("TraceModeErrors", _UIMain.pTracingAnalyticsData.ToDictionary(entry => entry.Key, entry => (object)$"{entry.Value}"));
        _UIMain.pTracingAnalyticsData.Clear();
        SetupQuestions();
    }
}
