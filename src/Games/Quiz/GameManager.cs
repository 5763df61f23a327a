namespace ZVQMiniGames.MultipleChoice.BalloonQuiz;

using System.Collections;

/// <summary>A friend floats in with a question, and balloons bring the answers: the right one flies away, a wrong one pops.</summary>
public class GameManager : QuestionGame
{
    /// <summary>Seconds in which a character flies out of the picture.</summary>
    private const float ExitTime = 2;

    public UIMain m_UIMain;
    public AnswerBalloon[] m_AnswerBalloons;
    public GameDataConfig m_GameDataConfig;

    /// <summary>Holds the character.</summary>
    public SceneObject m_BalloonsParent;

    /// <summary>The balloons take no taps before the question has been said.</summary>
    public bool m_EnableBalloonsOnPromptDone;

    /// <summary>Asks in this round.</summary>
    private FloatingObject? mNPCBalloon;
    private Template? mCharacter;
    private Sprite? mTexture;

    /// <summary>The question that was said to its end.</summary>
    private Question? mHeard;

    /// <summary>The character has arrived; the right balloon was tapped; and it is out of sight.</summary>
    private bool mHasEntered;
    private bool mIsFound;
    private bool mCanLoadQuestion;

    /// <summary>True until the child needs help for the first time.</summary>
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

    /// <summary>Another friend asks in each round.</summary>
    public override void StartNextRound()
    {
        ExitBalloons();
        m_UIMain.LetGo();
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
            // What was left of the last round may still be on its way.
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

    /// <summary>The first time all balloons call, later a hand taps the right one.</summary>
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

    /// <summary>One for all: no answer stands out.</summary>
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

    /// <summary>Balloons without an answer stay away.</summary>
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

    /// <summary>The character and all that is still in the air fly away.</summary>
    private void ExitBalloons()
    {
        EnableAnswerBalloons(false);
        mNPCBalloon!.Exit();
        foreach (var balloon in m_AnswerBalloons)
            if (balloon.Owner.Active)
                balloon.Exit();
    }

    /// <summary>One that can be tapped, and has come to its place.</summary>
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

    /// <summary>After a wrong balloon has popped, the others can be tapped again.</summary>
    private void OnAnimationEnd(string name)
    {
        if (name == FloatingObject.mNPCEntryAnim)
            mHasEntered = true;
        else if (name != FloatingObject.mNPCExitTrigger)
            EnableAnswerBalloons(!mIsFound);
    }
}
