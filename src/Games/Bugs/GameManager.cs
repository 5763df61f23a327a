namespace ZVQMiniGames.Finder.Bug;

using System.Collections;

/// <summary>Manager of the bug game: at a picnic, the child puts bugs into a box, in the kinds and numbers that a notebook lists.</summary>
public class GameManager : QuestionGame
{
    private const string Game = "Bugs";
    private const int FullScore = 8;
    private static readonly string[] Colors = ["red", "blue", "green", "yellow", "purple"];
    private static readonly string[] Shapes = ["round", "square", "triangle", "heart", "star"];

    public UIMain m_UIMain;

    protected override void Start()
    {
        m_UIMain.Done += OnDone;
        base.Start();
        m_UIMain.EnableClickShield();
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
        m_UIMain.pIsQuiet = pIsListening;
        if (ZVInput.GetKeyDown(KeyCode.Space))
            Speech.Stop(mCurrentShortIntroVO);
    }

    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight) => m_UIMain.FindMove(isRight);

    /// <summary>A tapped bug runs into the box, or out of it unless it has only just been put there.</summary>
    public override SceneObject? FindPlaceFor(SceneObject thing) =>
        thing.Transform.Position.X < BugBehavior.mBoxRect.Min.X || m_UIMain._Hand.pTaps.IsConfirmed(thing)
            ? m_UIMain.FindFree()
            : m_UIMain._Blanket;

    public override void OnQuestionLoaded(Question? inQuestion)
    {
        if (inQuestion != null)
        {
            var rules = m_UIMain.pRules;
            rules.mNumberOfAttributes = Level("mNumberOfAttributes");
            rules.mNumberOfTypes = Level("mNumberOfTypes");
            rules.mDistracters = Level("mDistracters");
            rules.mQuantityMin = Level("mQuantityMin");
            rules.mQuantityMax = Level("mQuantityMax");
            m_UIMain.ReadItemContent();
        }
        base.OnQuestionLoaded(inQuestion);
    }

    /// <summary>Adds the notebook's lines to the spoken question: "Find the red bugs. Take three."</summary>
    public override void LoadPromptVO(List<DEZidaz.Content.Asset>? inParts, bool inIncludeBase)
    {
        base.LoadPromptVO(inParts, inIncludeBase);
        foreach (var kind in m_UIMain.pRules.mBugTypeList)
        {
            string[] words =
            [
                "bugs",
                .. kind.GetColor() < 0 ? [] : new[] { Colors[kind.GetColor()] },
                .. kind.GetShape() < 0 ? [] : new[] { Shapes[kind.GetShape()] },
            ];
            mPromptVos.AddRange(
                new[] { string.Join('-', words), $"bugs-take-{kind.GetNumDesired()}" }
                    .Select(Library.Load<SoundClip>)
                    .OfType<SoundClip>()
            );
        }
    }

    public override int GetScore() => FullScore;

    /// <summary>Holds the bugs still while the hint's hand points at one of them.</summary>
    public override void PlayHint()
    {
        m_UIMain.pAreBugsWaiting = FindMove(true) != null;
        base.PlayHint();
    }

    public override void OnHintComplete(HintStep inHintStep)
    {
        base.OnHintComplete(inHintStep);
        m_UIMain.pAreBugsWaiting = false;
    }

    public override void OnHintInterrupt()
    {
        base.OnHintInterrupt();
        m_UIMain.pAreBugsWaiting = false;
    }

    protected override List<Question> MakeQuestions() => NumberedQuestions(Level("mMinNumQuestionsPerRound"));

    protected override IEnumerator Ask(Question question)
    {
        StartRoutine(m_UIMain.FlashNotepad());
        yield return Answered();
    }

    protected override void FadeWrong() => m_UIMain.EmptyBoxOfOthers();

    /// <summary>Solves the question for the child: bug by bug, then the button.</summary>
    protected override void Make((SceneObject What, SceneObject? Where) move) => StartRoutine(MakeAll());

    private void OnDone()
    {
        // A quick child doesn't wait until the last bug has arrived in the box.
        if (m_UIMain.pIsBugOnItsWay)
        {
            StartRoutine(After(Wait.While(() => m_UIMain.pIsBugOnItsWay), OnDone));
            return;
        }
        if (!m_UIMain.CheckNotepadConditions())
        {
            Miss(
                m_UIMain.pBoxed,
                mMisses switch
                {
                    0 => m_UIMain.mWrongFeedbackVO,
                    1 => m_UIMain._WrongVOs[Chance.Range(0, m_UIMain._WrongVOs.Length)],
                    _ => m_UIMain._Wrong3VO,
                }
            );
            // What doesn't belong in the box may just have been taken out of it. A tap that was meant for the last question marks nothing.
            if (mMisses > 0)
                m_UIMain.MarkWrong();
            return;
        }
        if (Take(mQuestion!.Answers![0]))
            m_UIMain.EnableClickShield();
    }

    private static int Level(string setting) =>
        int.Parse(GameLevels.Get(Game, setting), System.Globalization.CultureInfo.InvariantCulture);
}
