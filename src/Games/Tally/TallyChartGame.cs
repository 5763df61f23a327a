namespace ZVQMiniGames.TallyChart;

/// <summary>
/// State of the game: the chart's rows, the questions, and how far the child has come. In mode one it makes the chart, in mode two it
/// answers questions about it.
/// </summary>
public partial class TallyChartGame : ZVBehaviour
{
    /// <summary>The rows of the chart, then the questions about it. Taken from the curriculum if the scene defines none.</summary>
    public List<RoundUnit> Modes = [];

    /// <summary>If true, rows begin with some marks, whose number is usually wrong. Depends on the child's grade.</summary>
    [NotInScene]
    public bool _ShouldUseDistractor { get; set; }

    /// <summary>Unused: the introduction and the praise after help are those of all games.</summary>
    public AudioSequencer m_ModeOneIntroVO = new();
    public AudioSequencer m_PositiveFeedbackVOs = new();

    /// <summary>Special praise for rows and for answers; without clips, the usual praise is heard.</summary>
    public AudioSequencer m_ModeOneCorrectVO = new();
    public AudioSequencer m_ModeTwoCorrectVO = new();
    public AudioSequencer m_ModeOneCompleteVO = new();
    public AudioSequencer m_ModeTwoIntroVO = new();
    public AudioSequencer m_ModeOneWrongVOPlus = new();
    public AudioSequencer m_ModeOneWrongVOMinus = new();

    public event Action? OnContentReady;

    /// <summary>Raised with the index of the question in its mode.</summary>
    public event Action<int>? StartAttempt;

    /// <summary>Raised with the result, the mode, the answer's ID and the child's input.</summary>
    public event Action<bool, GameModes, string, string>? AnswerVerificationDone;
    public event Action? ModeOneComplete;
    public event Action? GameComplete;

    /// <summary>Phases of the game: making the chart, then answering questions about it.</summary>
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

    /// <summary>Called when the rows and the questions are loaded.</summary>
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

    /// <summary>Called when the child has finished or chosen a row.</summary>
    public void Answer(bool isCorrect, string input) =>
        AnswerVerificationDone?.Invoke(isCorrect, pCurrentMode, GetAnswerID(pCurrentMode), input);

    /// <summary>Returns true if the row answers the question. Rows are named "0", "1" and so on.</summary>
    public bool VerifyModeTwo(string rowName) =>
        int.TryParse(rowName, out var row) && pCurrent is { } current && current.Answer.CorrectAnswer == row + 1;

    public string GetAnswerID(GameModes gameMode) =>
        Modes.ElementAtOrDefault((int)gameMode)?.QNAUnits.ElementAtOrDefault(pCurrentQuestionIndex)?.Answer.ID ?? "";

    public void CompleteModeOne() => ModeOneComplete?.Invoke();

    /// <summary>Raises <see cref="GameComplete"/> after the last question about the chart.</summary>
    public void CheckForGameComplete()
    {
        if (pCurrentMode == GameModes.TWO && pCurrentQuestionIndex == Modes[1].QNAUnits.Count - 1)
            GameComplete?.Invoke();
    }
}
