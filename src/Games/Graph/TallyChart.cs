namespace ZVQMiniGames.TallyChart.Graphing;

/// <summary>The questions of all modes, which one is current, and whether an answer is right.</summary>
public class TallyChart : Component
{
    public ModeActionData[] m_ModeActionData;
    public ModeCompletionActionData[] m_ModeCompletionActionData;
    public ModeVOMap[] m_ModeVOMaps;
    public GameMode[] m_GameModeSequence;

    /// <summary>Value of a crate, and of the highest bar.</summary>
    public int m_Multiplier = 1;
    public int m_MaxAllowedCount = 10;

    /// <summary>The buttons add whole crates.</summary>
    public bool m_UseMultiplierToUpdateCount;

    private readonly QAData mQAData = new();
    private GameMode mCurrentMode;

    public event Action<QuestionUnit, AnswerUnit, string>? OnAnswerSubmit;

    /// <summary>With what is missing, below 0 if it was too much.</summary>
    public event Action<int>? OnWrongAnswer;

    /// <summary>While the bars are put in order: which one was tapped, counted from 1.</summary>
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
        // A list of its own: that of the data stays whole.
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

    /// <summary>Null after the last.</summary>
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

    /// <summary>After the last one the game is over.</summary>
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

    /// <summary>What the scene states for the end of a voice.</summary>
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
