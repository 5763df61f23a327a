namespace ZVQMiniGames.RetellStory.Storybook;

using System.Collections;
using System.Globalization;

/// <summary>
/// A picture book that reads itself aloud. Pages turn by arrows, under the finger, and by themselves a while after they were read; on the
/// last one the story counts.
/// </summary>
public partial class StoryBookAnimation : MiniGameManager
{
    private const string HighlightAttribute = "Highlight Time";

    public UIStoryRetell _UIStoryRetell;
    public WordHighlighter _WordHighlighter;
    public SoundClip? _PageTurnSound;

    /// <summary>Games whose questions are a title page.</summary>
    public List<string> _TitlePageGameName;

    /// <summary>Seconds after a page was read.</summary>
    public float m_AutoTurnPageInterval = 3;

    /// <summary>Seconds after a help, before the page is read again.</summary>
    public float m_PageVODelayAfterInterruption = 2;

    private SrPageData[] mPageData = [];
    private int mPageNum;
    private int mReadingPageIndex;
    private int mPageCount = 1;
    private bool mIsStoryRead;
    private bool mIsReported;
    private bool mIsTitlePageExist;
    private bool mIsPromptDone;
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
    }

    public override void OnContentLoaded(UserQuestionResponse inQuestionResponse)
    {
        LoadBasePromptVO(inQuestionResponse);
        mIsTitlePageExist = _TitlePageGameName.Contains(inQuestionResponse.GameSetup?.GameName ?? "");
        PlayBackgroundMusic();
        mCachedSleepTime = Device.SleepTimeout;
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

    /// <summary>With a title page, the question itself is the first one.</summary>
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

    /// <summary>The next page, when this one has been read.</summary>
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

    /// <summary>Each page counts once, the whole book once a reading.</summary>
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

    /// <summary>A child listens with its hands in its lap.</summary>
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

    /// <summary>0 for what is no number.</summary>
    private static float ReadSeconds(string text) =>
        float.TryParse(text.Trim(), NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out var seconds)
            ? seconds
            : 0;

    private IEnumerator Finish()
    {
        yield return Wait.Seconds(1);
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
