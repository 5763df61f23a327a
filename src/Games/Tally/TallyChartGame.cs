namespace ZVQMiniGames.TallyChart;

/// <summary>What is counted and asked, and how far the child has come: first it makes the chart, then it answers questions about it.</summary>
public partial class TallyChartGame : ZVBehaviour
{
    /// <summary>The chart's rows, then the questions about it. What the scene leaves out comes from the curriculum.</summary>
    public List<RoundUnit> Modes = [];

    /// <summary>Rows begin with some marks already, but not with the right number. By the child's grade.</summary>
    [NotInScene]
    public bool _ShouldUseDistractor { get; set; }

    /// <summary>Not heard: the introduction and the praise after help are those of all games.</summary>
    public AudioSequencer m_ModeOneIntroVO = new();
    public AudioSequencer m_PositiveFeedbackVOs = new();

    /// <summary>Praise of their own for rows and for answers; without clips it is the usual one.</summary>
    public AudioSequencer m_ModeOneCorrectVO = new();
    public AudioSequencer m_ModeTwoCorrectVO = new();
    public AudioSequencer m_ModeOneCompleteVO = new();
    public AudioSequencer m_ModeTwoIntroVO = new();
    public AudioSequencer m_ModeOneWrongVOPlus = new();
    public AudioSequencer m_ModeOneWrongVOMinus = new();

    public event Action? OnContentReady;

    /// <summary>With the question's place in its mode.</summary>
    public event Action<int>? StartAttempt;

    /// <summary>With the answer's id and what the child has given.</summary>
    public event Action<bool, GameModes, string, string>? AnswerVerificationDone;
    public event Action? ModeOneComplete;
    public event Action? GameComplete;

    public enum GameModes
    {
        ONE = 0,
        TWO = 1,
    }

    [NotInScene]
    public GameModes pCurrentMode { get; set; }

    [NotInScene]
    public int pCurrentQuestionIndex { get; set; }

    public QNAUnit? pCurrent =>
        Modes.ElementAtOrDefault((int)pCurrentMode)?.QNAUnits.ElementAtOrDefault(pCurrentQuestionIndex);

    /// <summary>The rows and the questions are there.</summary>
    public void Begin()
    {
        if (Modes.Count > 0)
            OnContentReady?.Invoke();
    }

    public void Ask(GameModes mode, int index)
    {
        pCurrentMode = mode;
        pCurrentQuestionIndex = index;
        StartAttempt?.Invoke(index);
    }

    /// <summary>The child has made a row, or chosen one.</summary>
    public void Answer(bool isCorrect, string input) =>
        AnswerVerificationDone?.Invoke(isCorrect, pCurrentMode, GetAnswerID(pCurrentMode), input);

    /// <summary>Whether the row answers the question; rows are named from "0" on.</summary>
    public bool VerifyModeTwo(string rowName) =>
        int.TryParse(rowName, out var row) && pCurrent is { } current && current.Answer.CorrectAnswer == row + 1;

    public string GetAnswerID(GameModes gameMode) =>
        Modes.ElementAtOrDefault((int)gameMode)?.QNAUnits.ElementAtOrDefault(pCurrentQuestionIndex)?.Answer.ID ?? "";

    public void CompleteModeOne() => ModeOneComplete?.Invoke();

    /// <summary>After the last question about the chart.</summary>
    public void CheckForGameComplete()
    {
        if (pCurrentMode == GameModes.TWO && pCurrentQuestionIndex == Modes[1].QNAUnits.Count - 1)
            GameComplete?.Invoke();
    }
}
