namespace ZVQMiniGames.RetellStory.Storybook;

using DEZidaz.Graphics;

/// <summary>
/// Page turning. The model has a single leaf: before each turn, the leaf and the pages below it get new textures, so that any two
/// neighboring pages can be turned.
/// </summary>
public partial class StoryBookAnimation
{
    private const string mAnimName = "TurnPage";
    private const int TextWidth = 720;
    private const int TextHeight = 540;

    public Transform _PageTextGUIText;
    public Transform _PageTitleGUIText;
    public Transform _PageTextCamera;

    /// <summary>Renderer of the book; its object plays the turn animation, too.</summary>
    public MeshRenderer _Joint1Renderer;
    public Texture? _LeftPageEndTexture;
    public LocaleString _EndText = new("The End");

    /// <summary>Speed of the turn animation; negated to turn back.</summary>
    public float _AnimSpeed = 2;

    private Bitmap mPage1TextBMP = null!;
    private Bitmap mPage2TextBMP = null!;
    private Material mLeftPage1Mat = null!;
    private Material mRightPage1Mat = null!;
    private Material mLeftPage2Mat = null!;
    private Material mRightPage2Mat = null!;
    private Bitmap? mReadText;
    private bool mIsPageAnimating;
    private float mSpeed;

    private ClipPlayer Book => field == null ? field = _Joint1Renderer.Get<ClipPlayer>()! : field;

    private float TurnLength => Book.Find(mAnimName)!.Length;

    /// <summary>Progress of the turn: 0 with the leaf on the right, 1 with the leaf on the left.</summary>
    private float TurnedPart => Math.Clamp(Book.GetTime(mAnimName) / TurnLength, 0, 1);

    protected override void OnCreate()
    {
        base.OnCreate();
        var faces = _Joint1Renderer.Materials;
        mLeftPage1Mat = faces[BookModel.LeftUnder];
        mRightPage1Mat = faces[BookModel.LeafFront];
        mLeftPage2Mat = faces[BookModel.LeafBack];
        mRightPage2Mat = faces[BookModel.RightUnder];
        ListenToFingers();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        LeaveFingers();
    }

    public void ResetPageAnimation(float normalizedTime)
    {
        mSpeed = 0;
        Book.SetSpeed(mAnimName, 0);
        Book.Play(mAnimName);
        Book.SetTime(mAnimName, normalizedTime * TurnLength);
    }

    public void PlayTurnPage() => Run(_AnimSpeed);

    public void PlayTurnPageReverse() => Run(-_AnimSpeed);

    public void TurnPage()
    {
        if (mPageNum + 1 >= mPageCount || mIsPageAnimating)
            return;
        ResetPageAnimation(0);
        InitializePage(isBackward: false);
        mPageNum++;
        PlayTurnPage();
    }

    public void TurnPageBack()
    {
        if (mPageNum == 0 || mIsPageAnimating)
            return;
        ResetPageAnimation(1);
        InitializePage(isBackward: true);
        mPageNum--;
        PlayTurnPageReverse();
    }

    public void TurnPageBackToStartFromEnd()
    {
        FadeOutListenAgainButton();
        StopReading();
        ResetPageAnimation(1);
        FormatPage(mPageNum, mPage2TextBMP, mLeftPage2Mat);
        mPageNum = 0;
        FormatPage(0, mPage1TextBMP, mLeftPage1Mat);
        mReadText = mPage1TextBMP;
        PlayTurnPageReverse();
        DisableButtons();
    }

    public void DisplayPageNum()
    {
        if (mPageNumText != null)
            mPageNumText.pText = $"{mPageNum + 1} of {mPageCount}";
    }

    public void DisableButtons()
    {
        mIsPageAnimating = true;
        foreach (var button in new[] { mHelpButton, mRightButton, mLeftButton })
            Enable(button, false);
        ShowSpeaking(false);
        // The next page is read as soon as it lies open.
        if (_UIGameHUD != null)
            Enable(_UIGameHUD._HUDItems._SpeakerBtn, false);
    }

    public void EnableButtons()
    {
        mIsPageAnimating = false;
        Enable(mHelpButton, true);
        Enable(mRightButton, mPageCount > 1);
    }

    /// <summary>Called by events at both ends of the turn animation.</summary>
    public void OnEndAnim(string inEnd)
    {
        if (
            inEnd
            != (
                mSpeed > 0 ? "PageTurnEnd"
                : mSpeed < 0 ? "PageTurnBackEnd"
                : ""
            )
        )
            return;
        mSpeed = 0;
        mIsPageAnimating = false;
        Show(mLeftButton, mPageNum > 0);
        Enable(mLeftButton, mPageNum > 0);
        DisplayPageNum();
        if (mPageNum == mPageCount - 1)
        {
            mIsStoryRead = true;
            foreach (var widget in new[] { mLeftButton, mRightButton, mPageNumText })
                Show(widget, false);
        }
        else
        {
            EnableButtons();
            PlayPageVO();
        }
        SetCurrentPageRead();
    }

    private void PrepareBook()
    {
        if (mPage1TextBMP == null)
        {
            mPage1TextBMP = new Bitmap(new Texture(TextWidth, TextHeight));
            mPage2TextBMP = new Bitmap(new Texture(TextWidth, TextHeight));
            var turn = Book.Find(mAnimName)!;
            turn.AddEvent(new ClipEvent(turn.Length, nameof(OnEndAnim), "PageTurnEnd"));
            turn.AddEvent(new ClipEvent(0, nameof(OnEndAnim), "PageTurnBackEnd"));
        }
        mRightPage1Mat.MainTexture = mPage1TextBMP.GetTexture();
        mRightPage2Mat.MainTexture = mPage2TextBMP.GetTexture();
        ResetPageAnimation(0);
        SetRenderTextureCamera(m_Page1LiveShotCamera);
        FormatPage(1, mPage2TextBMP, mLeftPage2Mat);
        FormatPage(0, mPage1TextBMP, mLeftPage1Mat);
        mReadText = mPage1TextBMP;
        ResourceManager.DestroyLoadScreen();
    }

    /// <summary>Puts the open page and its neighbor on the leaf and below it.</summary>
    private void InitializePage(bool isBackward)
    {
        StopReading();
        foreach (var page in mPageData)
            page.ResetAnimatedPage();
        var first = isBackward ? mPageNum - 1 : mPageNum;
        FormatPage(first, mPage1TextBMP, mLeftPage1Mat);
        FormatPage(first + 1, mPage2TextBMP, mLeftPage2Mat);
        mReadText = isBackward ? mPage1TextBMP : mPage2TextBMP;
        DisableButtons();
    }

    private void FormatPage(int page, Bitmap text, Material picture)
    {
        if (page < 0 || page >= mPageData.Length)
            return;
        var isTitle = mIsTitlePageExist && page == 0 || page == mPageData.Length - 1;
        text.InitializeTextRenderer(_PageTextCamera, isTitle ? _PageTitleGUIText : _PageTextGUIText);
        text.RenderText(mPageData[page]._text, false);
        picture.MainTexture = GetTexture(page, picture == mLeftPage1Mat);
    }

    private void Run(float speed)
    {
        mSpeed = speed;
        mIsDragging = false;
        SetRenderTextureCamera(speed > 0 ? m_Page2LiveShotCamera : m_Page1LiveShotCamera);
        Book.SetSpeed(mAnimName, speed);
        Book.Play(mAnimName);
    }

    private void PlayTurnSound()
    {
        Effects.Play(_PageTurnSound);
    }
}
