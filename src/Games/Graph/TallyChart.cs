namespace ZVQMiniGames.TallyChart.Graphing;

/// <summary>Logic of the bar chart: holds the questions of all modes, knows the current one, and checks the answers.</summary>
public class TallyChart : Component
{
    public ModeActionData[] m_ModeActionData;
    public ModeCompletionActionData[] m_ModeCompletionActionData;
    public ModeVOMap[] m_ModeVOMaps;
    public GameMode[] m_GameModeSequence;

    /// <summary>Value of a crate.</summary>
    public int m_Multiplier = 1;

    /// <summary>Value of the highest bar.</summary>
    public int m_MaxAllowedCount = 10;

    /// <summary>True if the buttons add and remove whole crates.</summary>
    public bool m_UseMultiplierToUpdateCount;

    private readonly QAData mQAData = new();
    private GameMode mCurrentMode;

    public event Action<QuestionUnit, AnswerUnit, string>? OnAnswerSubmit;

    /// <summary>Raised with the difference from the right answer, which is negative if the child's was too high.</summary>
    public event Action<int>? OnWrongAnswer;

    /// <summary>Raised while the bars are put in order, with the number of the bar that was tapped, counted from 1.</summary>
    public event Action<int>? OnBarChosen;
    public event Action? OnRoundComplete;
    public event Action<List<QuestionUnit>>? OnQuestionDataReady;
    public event Action<GameMode>? OnModeChanged;
    public event Action<QuestionUnit>? OnQuestionChanged;

    [NotInScene]
    public List<Round> _QuestionsData { get; set; } = [];

    [NotInScene]
    public int pCurrentRound { get; set; }

    [NotInScene]
    public GameMode pCurrentMode
    {
        get => mCurrentMode;
        set
        {
            if (mCurrentMode == value)
                return;
            mCurrentMode = value;
            OnModeChanged?.Invoke(value);
        }
    }

    public int pMaxAllowedCount => m_MaxAllowedCount;
    public int pMultiplier => m_Multiplier;
    public bool pUseMultiplierToUpdateCount => m_UseMultiplierToUpdateCount;
    public int pCurrentQuestionCount => mQAData.pCurrentQuestionCount;

    [NotInScene]
    public int pAnswerToSubmit
    {
        get => mQAData.pSubmittedAnswer;
        set => mQAData.pSubmittedAnswer = value;
    }

    public void Begin() => pCurrentMode = m_GameModeSequence[0];

    /// <summary>Starts the questions of the current mode.</summary>
    public void DisplayQuestions()
    {
        mQAData.Reset();
        // A copy, so that the original list never changes.
        List<QuestionUnit> questions =
        [
            .. _QuestionsData[pCurrentRound]._QuestionsPerRound.Find(one => one._Mode == mCurrentMode)?._Questions
                ?? [],
        ];
        mQAData.pOnAnswerSubmit = OnAnswerSubmit;
        mQAData.pModeAction = Array.Find(m_ModeActionData, data => data.m_Mode == mCurrentMode);
        mQAData.pModeCompletionAction = Array.Find(m_ModeCompletionActionData, data => data.m_Mode == mCurrentMode);
        mQAData.pQuestions = questions;
        mQAData.pMaxQuestionCount = questions.Count;
        mQAData.pOnQuestionChanged = OnQuestionChanged;
        OnQuestionDataReady?.Invoke(questions);
        if (questions.Count > 0)
            OnQuestionChanged?.Invoke(questions[0]);
    }

    /// <summary>Returns null after the last question.</summary>
    public QuestionUnit? GetCurrentQuestion() => mQAData.pQuestions.ElementAtOrDefault(pCurrentQuestionCount);

    public AudioSequencer? GetIntroVO() => Array.Find(m_ModeVOMaps, map => map.m_Mode == mCurrentMode)?.m_IntroVO;

    public virtual void SubmitAnswer()
    {
        if (GetCurrentQuestion() == null)
            return;
        if (mCurrentMode == GameMode.Sequencing)
        {
            OnBarChosen?.Invoke(pAnswerToSubmit);
            return;
        }
        var difference = GetAnswerCountDifference();
        if (difference != 0)
            OnWrongAnswer?.Invoke(difference);
        mQAData.Submit(difference == 0, Owner);
    }

    public int GetAnswerCountDifference() =>
        mCurrentMode == GameMode.Sequencing || GetCurrentQuestion() is not { } question
            ? -1
            : question._Answer[0]._Value - pAnswerToSubmit;

    public bool HasReachedToMaxAllowedCount() => pAnswerToSubmit == m_MaxAllowedCount;

    /// <summary>Completes the round after the last mode.</summary>
    public virtual void MoveToNextMode()
    {
        var next = Array.IndexOf(m_GameModeSequence, mCurrentMode) + 1;
        if (next < m_GameModeSequence.Length)
        {
            pCurrentMode = m_GameModeSequence[next];
            return;
        }
        OnRoundComplete?.Invoke();
        Log.Info("Round has been completed" + mCurrentMode);
    }

    /// <summary>Called when a voice ends: runs the actions that the scene has set for this.</summary>
    public virtual void OnSnEvent(SoundEvent soundEvent)
    {
        if (soundEvent.mType is not (SoundEventType.STOP or SoundEventType.END or SoundEventType.END_QUEUE))
            return;
        var answer = mQAData.pModeAction?.pAnswerSubmissionAction;
        new[] { answer?.m_RightAttemptAction, answer?.pWrongAction, mQAData.pModeCompletionAction?.pAudioActionMap }
            .FirstOrDefault(map => map?.m_AudioSequencer.CheckForCompletion(soundEvent) == true)
            ?.InvokeVOCompletionActions();
    }
}
