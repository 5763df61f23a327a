namespace ZVQMiniGames.Correspond.Critter;

using System.Collections;
using System.Globalization;

/// <summary>
/// Manager of the critter game: the child dresses puppets for their show, so that each gets exactly one of whatever is asked for.
/// </summary>
public class GameManager : QuestionGame
{
    private const string Game = "Critters";
    private const float BowTime = 1.6f;
    private const float CurtainTime = 1.2f;

    /// <summary>Width of the question card for each thing on it, in canvas units.</summary>
    private const float ThingWidth = 96;

    public UIMain m_UIMain;

    /// <summary>Pictures on the question card, indexed by the kind of item.</summary>
    public SceneObject[] _Asked;

    /// <summary>Spoken task for each question.</summary>
    public SoundClip[] _PromptVOs;

    /// <summary>Reply to a mistake, indexed by the kind of item that is missing.</summary>
    public SoundClip[] _WrongVOs;
    public Particles _Confetti;

    protected override void Start()
    {
        m_UIMain.Done += OnDone;
        base.Start();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        m_UIMain.Done -= OnDone;
    }

    /// <summary>The space key skips the introduction.</summary>
    protected override void Update()
    {
        base.Update();
        if (ZVInput.GetKeyDown(KeyCode.Space))
            Speech.Stop(mCurrentShortIntroVO);
    }

    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight) => m_UIMain.FindMove(isRight);

    /// <summary>Nothing that a critter wears is ever wrong, so a mere tap leaves it on.</summary>
    public override SceneObject? FindPlaceFor(SceneObject thing) => m_UIMain.pLastWearer?.pHotSpot.Owner;

    public override void OnQuestionLoaded(Question? inQuestion)
    {
        if (inQuestion != null)
            m_UIMain.ReadItemContent(
                FindTypes(_ContentManager.pQuestionIndex),
                new MinMax(Level("mQuantityMin"), Level("mQuantityMax")),
                new MinMax(Level("mItemQuantityMin"), Level("mItemQuantityMax"))
            );
        base.OnQuestionLoaded(inQuestion);
    }

    public override void LoadPromptVO(List<DEZidaz.Content.Asset>? inParts, bool inIncludeBase) =>
        mPromptVos = [_PromptVOs[m_UIMain.mQuestionId]];

    protected override SoundClip? pNextStep =>
        FindMove(true) != null && m_UIMain.CheckIfSequenceIsCorrect() == null
            ? Library.Load<SoundClip>("row-check")
            : null;

    protected override List<Question> MakeQuestions() => NumberedQuestions(Level("mMinNumQuestionsPerRound"));

    /// <summary>Includes the number of missing items, so that each one put on counts as progress.</summary>
    protected override object? FindState() => base.FindState() is { } state ? (state, m_UIMain.pMissing) : null;

    protected override IEnumerator Ask(Question question)
    {
        ShowAsked(CritterRules.GetAsked(m_UIMain.mQuestionId));
        yield return Answered();
        yield return Wait.Seconds(BowTime);
        // After the last question the critters stay on the stage.
        mIsAdmired = pIsLastQuestion;
        if (mIsAdmired)
            yield break;
        m_UIMain.ShowLights(false);
        m_UIMain.MoveCurtains(false);
        yield return Wait.Seconds(CurtainTime);
    }

    /// <summary>Only removes loose items, since nothing that a critter wears is ever wrong.</summary>
    protected override void FadeWrong() => m_UIMain.RemoveLooseItems();

    /// <summary>Dresses the critters for the child, item by item, then presses the button.</summary>
    protected override void Make((SceneObject What, SceneObject? Where) move) => StartRoutine(MakeAll());

    /// <summary>Shows on the question card what each puppet needs, for children who can't hear the task.</summary>
    private void ShowAsked(int[] kinds)
    {
        for (var kind = 0; kind < _Asked.Length; kind++)
            _Asked[kind].Active = kinds.Contains(kind);
        var card = _UIGameHUD!._HUDItems._QuestionGroup!;
        card.pRectTransform!.SizeDelta = card.pRectTransform.SizeDelta with { X = 8 + ThingWidth * kinds.Length };
        card.pVisible = true;
    }

    private void OnDone()
    {
        if (m_UIMain.CheckIfSequenceIsCorrect() is { } missing)
        {
            Miss(m_UIMain.pMissing, _WrongVOs[missing]);
            // A tap that was meant for the last question marks nothing.
            m_UIMain.pShowsWrong = mMisses > 0;
            return;
        }
        if (!Take(mQuestion!.Answers![0]))
            return;
        m_UIMain.EnableClickShield();
        m_UIMain.RemoveLooseItems();
        m_UIMain.ShowLights(true);
        _Confetti.Play();
    }

    /// <summary>Number of kinds that a question asks for. "1 2 3" in the level table means one more with each question.</summary>
    private static int FindTypes(int question)
    {
        var types = GameLevels.Get(Game, "mNumberOfTypes").Split(' ');
        return int.Parse(types[Math.Clamp(question, 0, types.Length - 1)], CultureInfo.InvariantCulture);
    }

    private static int Level(string setting) => int.Parse(GameLevels.Get(Game, setting), CultureInfo.InvariantCulture);
}
