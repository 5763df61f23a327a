namespace ZVQMiniGames.Calendar.Bosko;

using System.Collections;
using System.Globalization;

/// <summary>
/// Manager of the day planner: the child completes a page for the current month, then plans on it what it is going to do.
/// </summary>
public class GameManager : PlannerGame
{
    private const int FullScore = 8;

    public UIMain m_UIMain;
    public UILesson mKnLessonMenu;
    public ActivityQuestions _Questions;

    /// <summary>Task for completing the page.</summary>
    public SoundClip _BuildPrompt;

    /// <summary>Said once before the questions.</summary>
    public SoundClip _QuestionIntro;

    /// <summary>Beginning of each question.</summary>
    public SoundClip _QuestionPrompt;

    /// <summary>
    /// Lines while the page is being completed (Build) or planned (Question): for the help button, as reminders, and after each mistake.
    /// </summary>
    public SoundClip[] _BuildHelp;
    public SoundClip[] _QuestionHelp;
    public SoundClip[] _BuildIdle;
    public SoundClip[] _QuestionIdle;
    public SoundClip[] _BuildWrong;
    public SoundClip[] _QuestionWrong;

    private UserQuestionResponse mQuestionResponse = new();

    protected override Tray pTray => m_UIMain.mStickerMenu;

    protected override UIWidget pDoneButton => m_UIMain.mDoneBtn;

    protected override int pPlaced => m_UIMain.pNumStickersPlaced;

    private bool pIsChoosing => mKnLessonMenu.Owner.IsActive;

    protected override void Start()
    {
        m_UIMain.Checked += OnChecked;
        m_UIMain.Begun += OnBegun;
        base.Start();
        m_UIMain.pState = WidgetState.NOT_INTERACTIVE;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        m_UIMain.Checked -= OnChecked;
        m_UIMain.Begun -= OnBegun;
    }

    /// <summary>The space key skips the introduction to the questions.</summary>
    protected override void Update()
    {
        base.Update();
        if (ZVInput.GetKeyDown(KeyCode.Space))
            Speech.Stop(_QuestionIntro);
    }

    /// <summary>Before the game starts, the child chooses a level.</summary>
    public override void OnContentLoaded(UserQuestionResponse inQuestionResponse)
    {
        mQuestionResponse = inQuestionResponse;
        ResourceManager.DestroyLoadScreen();
        mKnLessonMenu.Open(
            int.Parse(GameLevels.Get(UIMain.Game, nameof(UILesson.mCurLevel)), CultureInfo.InvariantCulture)
        );
    }

    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight) =>
        pIsChoosing ? (mKnLessonMenu._OKBtn.Owner, null) : m_UIMain.FindMove(isRight);

    public override void OnQuestionLoaded(Question? inQuestion)
    {
        if (inQuestion != null && inQuestion != mBuild)
            m_UIMain.DoNextQuestion();
        base.OnQuestionLoaded(inQuestion);
    }

    public override void LoadPromptVO(List<DEZidaz.Content.Asset>? inParts, bool inIncludeBase) =>
        mPromptVos =
            m_UIMain.pMode == 1
                ? [_BuildPrompt]
                :
                [
                    _QuestionPrompt,
                    .. m_UIMain.GetActivityVo() is var name && name != null ? [name] : Array.Empty<SoundClip>(),
                    .. _Questions.pQuestionVO,
                ];

    public override void OnSpeakerClick()
    {
        if (pIsChoosing)
            mKnLessonMenu.PlayIntro();
        else
            base.OnSpeakerClick();
    }

    public override void OnHelp()
    {
        if (!pIsChoosing)
        {
            base.OnHelp();
            return;
        }
        mKnLessonMenu.PlayIntro();
        PointAt(OnScreen(mKnLessonMenu._OKBtn.Owner));
    }

    public override int GetScore() => FullScore;

    protected override List<Question> MakeQuestions() => [mBuild, .. NumberedQuestions(m_UIMain.pNumQuestions)];

    /// <summary>A child that is still trying out the levels needs no hints.</summary>
    protected override object? FindState() => pIsChoosing ? null : base.FindState();

    protected override IEnumerator Ask(Question question)
    {
        if (question == mBuild)
            SetVoices(_BuildHelp, _BuildIdle);
        m_UIMain.pState = WidgetState.INTERACTIVE;
        yield return Answered();
        if (question != mBuild)
            yield break;
        m_UIMain.StartMode2();
        SetVoices(_QuestionHelp, _QuestionIdle);
        yield return Speech.Say(_QuestionIntro);
    }

    /// <summary>Solves the whole task at once.</summary>
    protected override void Make((SceneObject What, SceneObject? Where) move)
    {
        m_UIMain.PlaceCorrectActivitiyStickers();
        m_UIMain.CheckAnswer();
    }

    private void OnBegun() => base.OnContentLoaded(mQuestionResponse);

    private void OnChecked(bool isRight)
    {
        if (isRight)
        {
            if (!Take(mQuestion!.Answers![0]))
                return;
            m_UIMain.pState = WidgetState.NOT_INTERACTIVE;
            m_UIMain.mDoneBtn.pState = WidgetState.DISABLED;
            if (m_UIMain.pMode == 2)
                m_UIMain.StopSlotAndStickerFlash();
            return;
        }
        var lines = m_UIMain.pMode == 1 ? _BuildWrong : _QuestionWrong;
        // If only the picture was wrong, the child isn't told to look for another day.
        var line = mMisses == 0 && !m_UIMain.pWasOtherDay ? null : lines[Math.Min(mMisses, lines.Length - 1)];
        Miss(new object(), line);
        if (m_UIMain.pMode == 1 && mMisses == 2)
            m_UIMain.LoadShadows();
        else if (m_UIMain.pMode == 1 && mMisses > 2)
            m_UIMain.ApplyShadows();
        else if (mMisses >= 2)
            m_UIMain.FlashSlotAndSticker();
    }
}
