namespace ZVQMiniGames.RetellStory.Storybook;

using System.Collections;
using System.Globalization;

/// <summary>
/// Story: the child listens to a picture book and turns its pages, with the arrows or a finger. They also turn by themselves some time
/// after they were read; on the last page the story is complete.
/// </summary>
public partial class StoryBookAnimation : MiniGameManager
{
    private const string HighlightAttribute = "Highlight Time";

    public UIStoryRetell _UIStoryRetell;
    public WordHighlighter _WordHighlighter;
    public SoundClip? _PageTurnSound;

    /// <summary>Names of the games whose question serves as a title page.</summary>
    public List<string> _TitlePageGameName;

    /// <summary>Seconds between the end of the narration and the turn of the page.</summary>
    public float m_AutoTurnPageInterval = 3;

    /// <summary>Seconds between a help message and the repeated narration.</summary>
    public float m_PageVODelayAfterInterruption = 2;

    private SrPageData[] mPageData = [];
    private int mPageNum;
    private int mReadingPageIndex;
    private int mPageCount = 1;
    private bool mIsStoryRead;
    private bool mIsReported;
    private bool mIsTitlePageExist;
    private bool mIsPromptDone;
    private float mSecondsPerWord;
    private UIWidget? mLeftButton;
    private UIWidget? mRightButton;
    private UIWidget? mListenAgainButton;
    private UIWidget? mHelpButton;
    private UIWidget? mPageNumText;

    protected override void Start()
    {
        base.Start();
        _UIStoryRetell.pVisible = false;
        mRightButton = _UIStoryRetell.FindWidget("BtnSrScrollRight");
        mLeftButton = _UIStoryRetell.FindWidget("BtnSrScrollLeft");
        mListenAgainButton = _UIStoryRetell.FindWidget("BtnSrListenAgain");
        mPageNumText = _UIStoryRetell.FindWidget("PageNumberText");
        mHelpButton = _UIGameHUD == null ? null : _UIGameHUD.FindWidget("BtnHelp");
        Show(mLeftButton, false);
        FadeOutListenAgainButton();
        DisplayPageNum();
        DisableButtons();
        mLastInputTimer = Clock.Game;
        _ = float.TryParse(
            GameLevels.Get("Story", "secondsPerWord"),
            CultureInfo.InvariantCulture,
            out mSecondsPerWord
        );
    }

    public override void OnContentLoaded(UserQuestionResponse inQuestionResponse)
    {
        LoadBasePromptVO(inQuestionResponse);
        mIsTitlePageExist = _TitlePageGameName.Contains(inQuestionResponse.GameSetup?.GameName ?? "");
        PlayBackgroundMusic();
        mCachedSleepTime = Device.SleepTimeout;
        if (_NeverSleep)
            Device.SleepTimeout = Device.NeverSleep;
        if (_ContentManager.GetQuestion() is { } book)
            LoadLivePages(book, () => LoadBook(book));
    }

    public void LoadBook(Question? inQuestion)
    {
        mQuestion = inQuestion;
        if (mQuestion == null)
            return;
        mQuestion.StartAttempt();
        mPageNum = 0;
        mReadingPageIndex = 0;
        mIsStoryRead = false;
        mIsReported = false;
        mPageCount = (mQuestion.Answers?.Count ?? 0) + (mIsTitlePageExist ? 2 : 1);
        DisplayPageNum();
        ReadContent();
        if (mPageCount == 1)
        {
            mIsStoryRead = true;
            SetCurrentPageRead();
        }
    }

    /// <summary>Creates the pages. With a title page, the question itself is the first one.</summary>
    public void ReadContent()
    {
        foreach (var page in mPageData)
            if (page._AnimatedPageObject != null)
                Destroy(page._AnimatedPageObject);
        DEZidaz.Content.Base[] sources =
        [
            .. mIsTitlePageExist ? new[] { mQuestion! } : [],
            .. mQuestion!.Answers ?? [],
        ];
        mPageData =
        [
            .. sources.Select(ReadPage),
            new SrPageData { _text = _EndText.GetLocalizedString(), _texture = _LeftPageEndTexture },
        ];
        CreateLivePages(sources);
        PrepareBook();
        DisableButtons();
        _UIStoryRetell.pVisible = true;
        PlayTutorial();
    }

    public override void OnTutorialComplete()
    {
        if (!mIsTitlePageExist)
            LoadPromptVO(mQuestion?.Parts, true);
        base.OnTutorialComplete();
        EnableHint(false);
    }

    public override void OnPromptDone(bool inCompleted)
    {
        base.OnPromptDone(inCompleted);
        if (mIsPromptDone)
            return;
        mIsPromptDone = true;
        EnableButtons();
        PlayPageVO();
    }

    /// <summary>Offers the next page once this one has been read.</summary>
    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight) =>
        isRight && !Speech.pIsSpeaking && mRightButton.OrNull() is { pInteractableInHierarchy: true } arrow
            ? (arrow.Owner, null)
            : null;

    public override void OnPlayAgain()
    {
        mIsStoryRead = false;
        mIsPromptDone = false;
        base.OnPlayAgain();
        _UIStoryRetell.pState = WidgetState.INTERACTIVE;
    }

    public override void OnExit()
    {
        base.OnExit();
        _UIStoryRetell.pVisible = false;
    }

    public override int GetScore() => mPageCount - 1;

    public override void ShowResultDB(bool inGameWon)
    {
        _UIStoryRetell.pState = WidgetState.NOT_INTERACTIVE;
        base.ShowResultDB(inGameWon);
    }

    /// <summary>Reports each page once, and the whole book once per reading.</summary>
    public void SetCurrentPageRead()
    {
        if (mReadingPageIndex < (mQuestion?.Answers?.Count ?? 0) && mReadingPageIndex != mPageNum)
        {
            SetAnswer(mQuestion, mQuestion!.Answers![mReadingPageIndex].Id, null, true);
            mReadingPageIndex = mPageNum;
        }
        if (!mIsStoryRead || mIsReported)
            return;
        mIsReported = true;
        StartRoutine(Finish());
    }

    public void FadeInListenAgainButton() => Fade(Color.White);

    public void FadeOutListenAgainButton()
    {
        if (mListenAgainButton != null)
            mListenAgainButton.pState = WidgetState.NOT_INTERACTIVE;
        Fade(Color.White.WithAlpha(0));
    }

    public bool IsPageAnimating() => mIsPageAnimating;

    /// <summary>Listening counts as activity, as the child has no need to touch anything.</summary>
    protected override bool IsShowing() => base.IsShowing() || mIsPageAnimating || mCanAutoTurnPage;

    private static SrPageData ReadPage(DEZidaz.Content.Base source) =>
        new()
        {
            _texture = source.Parts?.Find(part => part.AssetType == nameof(AssetType.Image))?.pTexture,
            _text = source.Parts?.Find(part => part.AssetType == nameof(AssetType.Text))?.Description ?? "",
            _VOs = [.. source.GetVOs()],
            _HighlightTime =
            [
                .. (source.GetAttribute(HighlightAttribute) ?? "")
                    .Split(',', StringSplitOptions.RemoveEmptyEntries)
                    .Select(ReadSeconds),
            ],
        };

    /// <summary>Parses a number of seconds; 0 if it isn't a number.</summary>
    private static float ReadSeconds(string text) =>
        float.TryParse(text.Trim(), NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out var seconds)
            ? seconds
            : 0;

    private IEnumerator Finish()
    {
        yield return Wait.Seconds(1);
        mIsAdmired = true;
        SetResult(true);
    }

    private void Fade(Color color)
    {
        if (mListenAgainButton == null)
            return;
        mListenAgainButton.pVisible = color.A > 0;
        mListenAgainButton.pColor = color;
        _UIStoryRetell.EndColorBlendTo(mListenAgainButton.Owner);
    }

    private static void Show(UIWidget? widget, bool isVisible)
    {
        if (widget != null)
            widget.pVisible = isVisible;
    }

    private static void Enable(UIWidget? widget, bool isEnabled)
    {
        if (widget != null)
            widget.pState = isEnabled ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
    }
}
