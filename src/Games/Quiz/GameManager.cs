namespace ZVQMiniGames.MultipleChoice.BalloonQuiz;

using System.Collections;

/// <summary>Quiz: a friend floats in with a question, and the child taps the balloon with the right answer.</summary>
public class GameManager : QuestionGame
{
    /// <summary>Seconds that a character takes to fly away.</summary>
    private const float ExitTime = 2;

    public UIMain m_UIMain;
    public AnswerBalloon[] m_AnswerBalloons;
    public GameDataConfig m_GameDataConfig;

    /// <summary>Parent of the character.</summary>
    public SceneObject m_BalloonsParent;

    /// <summary>If true, the balloons can't be tapped before the question has been spoken.</summary>
    public bool m_EnableBalloonsOnPromptDone;

    /// <summary>Said when the balloons won so far fly away and the next round begins.</summary>
    public SoundClip? _NextRoundVO;

    /// <summary>The character that asks in this round.</summary>
    private FloatingObject? mNPCBalloon;
    private Template? mCharacter;
    private Sprite? mTexture;

    /// <summary>The last question that was spoken to its end.</summary>
    private Question? mHeard;

    /// <summary>
    /// Progress of the question: the character has arrived, the right balloon was tapped, and that balloon is out of sight.
    /// </summary>
    private bool mHasEntered;
    private bool mIsFound;
    private bool mCanLoadQuestion;

    /// <summary>True until the child asks for help for the first time.</summary>
    private bool mIsFirstTimeShowingHint = true;

    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight) =>
        (FindBalloon(isRight) ?? FindBalloon(true)) is { } balloon ? (balloon.Owner, null) : null;

    protected override void OnEnable()
    {
        base.OnEnable();
        AnswerBalloon._OnAnswerBalloonClick += OnAnswerBalloonClicked;
        AnswerBalloon._OnCorrectAnswerAnimEnd += OnCorrectAnswerAnimEnd;
        FloatingObject._OnAnimationEnd += OnAnimationEnd;
    }

    protected override void Start()
    {
        base.Start();
        ActivateFloatingObjects(FloatingObject.ObjectType.AnswerObject, false);
        LoadNPCBalloon();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        AnswerBalloon._OnAnswerBalloonClick -= OnAnswerBalloonClicked;
        AnswerBalloon._OnCorrectAnswerAnimEnd -= OnCorrectAnswerAnimEnd;
        FloatingObject._OnAnimationEnd -= OnAnimationEnd;
    }

    /// <summary>Each round has another character.</summary>
    public override void StartNextRound()
    {
        ExitBalloons();
        m_UIMain.LetGo();
        Speech.Say(_NextRoundVO);
        LoadNPCBalloon();
        base.StartNextRound();
    }

    public override void OnPromptDone(bool inCompleted)
    {
        base.OnPromptDone(inCompleted);
        mHeard = mQuestion;
        if (m_EnableBalloonsOnPromptDone && !mIsFound)
            EnableAnswerBalloons(true);
    }

    public override void OnGameComplete()
    {
        base.OnGameComplete();
        ExitBalloons();
    }

    protected override IEnumerator Ask(Question question)
    {
        m_UIMain.DisplayQuestion(question);
        if (_ContentManager.pQuestionIndex == 0)
        {
            mHasEntered = false;
            mNPCBalloon!.SetActive(true);
            // Balloons of the last round may still be flying away.
            yield return Wait.While(() =>
                !mHasEntered || Array.Exists(m_AnswerBalloons, balloon => balloon.Owner.Active)
            );
            SetBalloonTexture();
        }
        mIsFound = false;
        mCanLoadQuestion = false;
        ActivateFloatingObjects(FloatingObject.ObjectType.AnswerObject, false);
        InitAnswers(question.DealAnswers(m_AnswerBalloons.Length));
        ActivateFloatingObjects(FloatingObject.ObjectType.AnswerObject, true);
        EnableAnswerBalloons(!m_EnableBalloonsOnPromptDone || mHeard == question);
        yield return Answered();
        yield return Wait.While(() => !mCanLoadQuestion);
    }

    /// <summary>The first time, all balloons pulse; after that, a hand taps the right one.</summary>
    protected override void ShowHelp()
    {
        if (mIsFirstTimeShowingHint)
            FlashAnswers();
        else
            base.ShowHelp();
        mIsFirstTimeShowingHint = false;
    }

    private void LoadNPCBalloon()
    {
        if (mNPCBalloon != null)
            Destroy(mNPCBalloon.Owner, ExitTime);
        mCharacter = m_GameDataConfig.GetNPCBalloon(mCharacter);
        mNPCBalloon = mCharacter!.Copy(m_BalloonsParent).Get<FloatingObject>()!;
        ActivateFloatingObjects(FloatingObject.ObjectType.NPC, false);
    }

    /// <summary>All balloons share one texture, so that no answer stands out.</summary>
    private void SetBalloonTexture()
    {
        mTexture = m_GameDataConfig.GetBalloonTexture(mTexture);
        if (mTexture == null)
            return;
        foreach (var balloon in m_AnswerBalloons)
            balloon.SetTexture(mTexture);
    }

    private void InitAnswers(Answer[] answers)
    {
        for (var i = 0; i < m_AnswerBalloons.Length; i++)
            m_AnswerBalloons[i].InitAnswer(answers.ElementAtOrDefault(i));
    }

    /// <summary>Shows or hides the character or the balloons. Balloons without an answer stay hidden.</summary>
    private void ActivateFloatingObjects(FloatingObject.ObjectType type, bool active)
    {
        if (type == FloatingObject.ObjectType.NPC)
            mNPCBalloon!.SetActive(active);
        else
            foreach (var balloon in m_AnswerBalloons)
                balloon.SetActive(active && balloon.pAnswer != null);
    }

    private void EnableAnswerBalloons(bool enable)
    {
        foreach (var balloon in m_AnswerBalloons)
            balloon.pState = enable ? AnswerBalloon.BalloonState.Active : AnswerBalloon.BalloonState.InActive;
    }

    private void FlashAnswers()
    {
        foreach (var balloon in m_AnswerBalloons)
            balloon.FlashAnswer();
    }

    /// <summary>Sends away the character and all remaining balloons.</summary>
    private void ExitBalloons()
    {
        EnableAnswerBalloons(false);
        mNPCBalloon!.Exit();
        foreach (var balloon in m_AnswerBalloons)
            if (balloon.Owner.Active)
                balloon.Exit();
    }

    /// <summary>Finds a balloon that has arrived at its place and can be tapped.</summary>
    private AnswerBalloon? FindBalloon(bool isRight) =>
        Array.Find(m_AnswerBalloons, balloon =>
            balloon.Owner.Active
            && balloon.pState == AnswerBalloon.BalloonState.Active
            && !balloon.pIsRising
            && balloon.m_IsCorrect == isRight
        );

    private void OnAnswerBalloonClicked(Answer answer)
    {
        EnableAnswerBalloons(false);
        mIsFound = answer.IsCorrectAnswer;
        mNPCBalloon!.PlayAnimation(mIsFound ? FloatingObject.mNPCCorrectTrigger : FloatingObject.mNPCInCorrectTrigger);
        Take(answer);
    }

    private void OnCorrectAnswerAnimEnd()
    {
        mCanLoadQuestion = true;
        m_UIMain.Keep(Array.Find(m_AnswerBalloons, balloon => balloon.m_IsCorrect)!);
    }

    /// <summary>Once a wrong balloon has popped, the others can be tapped again.</summary>
    private void OnAnimationEnd(string name)
    {
        if (name == FloatingObject.mNPCEntryAnim)
            mHasEntered = true;
        else if (name != FloatingObject.mNPCExitTrigger)
            EnableAnswerBalloons(!mIsFound);
    }
}
