namespace ZVQMiniGames.StickerBook;

using System.Collections;
using ZVQMiniGames.TraceMode;

/// <summary>
/// Page of the sticker book. The child takes stickers from the panel, puts them on the picture, moves them, and taps them to hear their
/// names. Each question has a page of its own.
/// </summary>
public partial class ABCBook : UI
{
    public const int STICKER_MENU = 0;

    /// <summary>
    /// Areas where a tapped sticker isn't placed, in UI units: the panel, the letters, and a margin at the top and bottom.
    /// </summary>
    private const float PanelWidth = 350;
    private const float LettersWidth = 280;
    private const float Margin = 200;

    /// <summary>Number of places from which a tapped sticker takes the best.</summary>
    private const int Places = 8;

    /// <summary>Number of stickers that make a picture. After that, hints point to the button for the next page.</summary>
    private const int FewStickers = 3;

    public UIMenu[] _MenuList;
    public ABCBookLetterMenu? _ABCBookLetterMenu;
    public UIWidget _BackgroundWidget;

    /// <summary>Parent of the stickers, which keeps them behind the panel and the buttons.</summary>
    public SceneObject _Page;

    /// <summary>Backgrounds of the pages, used in turn.</summary>
    public Sprite[] _BackgroundTextures;

    /// <summary>Pages that need a background of their own: kitchen things don't belong on a beach.</summary>
    public StickerPlace[] _Places = [];
    public UIWidget _StickerTemplate;
    public Image _UpperCaseLetterHolder;
    public Text? _LetterText;

    /// <summary>Darker copy of the text behind a large letter, which makes it look solid; null if there is none.</summary>
    public Text? _LetterSide;
    public float _MenuStickerScale = .75f;
    public float _BookStickerScale = 1;
    public LocaleString _ConfirmClearStickers = new("Are you sure you want to clear this page?");

    /// <summary>Tag of the objects on which a sticker can be dropped.</summary>
    public string _BackgroundTag = "Background";
    public int _StickerLimit = 50;
    public UIGameHUD _UIGameHUD;
    public GameManager _GameManager;
    public UIWidget m_BtnNext;

    /// <summary>Size to which the picture of a letter is scaled, in pixels.</summary>
    public Vector2 m_LetterSze = new(512);

    private readonly List<DroppedItem> mDroppedItems = [];
    private readonly List<PointerHit> mHits = [];
    private UIWidget? mSongButton;
    private UIWidget? mPoemButton;
    private UIWidget? mClearButton;
    private UIWidget? mPanelButton;
    private UIWidget? mFlickArea;
    private UIWidget? mLetterButton;
    private SoundClip? mLetterVO;
    private SoundClip? mSongVO;
    private SoundClip? mPoemVO;
    private bool mIsLetterSpeaking;
    private bool mIsLetterFlicked;
    private DroppedItem? mSelected;

    /// <summary>ID of the finger that holds the selected sticker. Other fingers may rest on the screen.</summary>
    private int mFinger;
    private bool mIsSelectedFromPage;
    private bool mIsJustDragged;
    private Vector3 mPreviousPosition;
    private Rect mStickerArea;
    private int mBackground;
    private Question? mQuestion;
    private UIGenericDB? mClearDialog;

    public delegate void SetAnswerHandler(Question? question, string? answerId, string? answerInput, bool attemptDone);

    /// <summary>Raised when a sticker has been put down.</summary>
    public event SetAnswerHandler? SetAnswer;

    /// <summary>Stickers on the page, oldest first.</summary>
    public IReadOnlyList<DroppedItem> pDroppedItems => mDroppedItems;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        mSongButton = FindWidget("BtnABCSongIcon");
        mPoemButton = FindWidget("BtnABCPoemIcon");
        mLetterButton = FindWidget("LetterHolder");
        mClearButton = FindWidget("BtnABCClearIcon");
        mPanelButton = FindWidget("BtnABCSlidingPanel");
        mFlickArea = FindWidget("FlickObject");
        mOpenPosition = _SlidingPanel.Transform.LocalPosition;
        SetState(mClearButton, WidgetState.DISABLED);
        ListenToGuide();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (_UiSkipTutorial != null)
            _UiSkipTutorial.RemoveMessageObject();
    }

    protected override void Start()
    {
        base.Start();
        Init();
    }

    protected override void Update()
    {
        base.Update();
        if (mSelected is { _Widget.pIsAttachedToPointer: true } && FindDropPlace() is { } place)
            Drop(mSelected, place);
        if (mIsPanelMoving)
            SlidePanel();
        RemindOnce();
    }

    public void Init()
    {
        ShowMenu(STICKER_MENU);
        mStickerArea = new Rect(0, 0, pRectTransform!.Size.X, pRectTransform.Size.Y);
        pState = WidgetState.INTERACTIVE;
        _UIGameHUD.pVisible = true;
    }

    public void ShowMenu(int index)
    {
        for (var i = 0; i < _MenuList.Length; i++)
            _MenuList[i].pVisible = i == index;
    }

    public void LoadQuestion(Question question)
    {
        mQuestion = question;
        ClearStickers();
        SetState(m_BtnNext, WidgetState.DISABLED);
        if (question.GetPicture() == null && question.GetText().Length == 0)
            ZVDebug.LogError("Texture asset not found");
        AddLetter(question.GetPicture(), question.GetName().FirstOrDefault());
        if (Array.Find(_Places, place => place._Question == question.FindPart(AssetType.Sound)?.Name) is { } place)
            _BackgroundWidget.pSprite = place._Background;
        OfferRhyme(question.GetSound("Song"), question.GetSound("Poem"));
        if (_LetterText != null)
            _LetterText.Content = question.GetPicture() == null ? question.GetText() : "";
        LoadAnswer(question.Answers ?? []);
        _UIGameHUD.SetTimer(0);
        _UIGameHUD.StartTimer();
    }

    /// <summary>Opens the page of a letter, with stickers of all things that begin with it.</summary>
    public void MenuLetterClicked(UIWidget letter)
    {
        CleanObjects();
        mQuestion = null;
        var small = letter.Name.ToLowerInvariant();
        AddLetter(null, Library.Load<SoundClip>("letter-" + small));
        OfferRhyme(Library.Load<SoundClip>("song-" + small), Library.Load<SoundClip>("rhyme-" + small));
        if (_LetterText != null)
            _LetterText.Content = letter.Name + small;
        if (_LetterSide != null)
            _LetterSide.Content = letter.Name + small;
        foreach (var word in PictureWord.All.Where(word => word.StartsAsTaught && word.Letter == letter.Name[0]))
            AddStickers(word.Picture.OrNull()?.Texture, word.Voice, word.Name, new Answer { Id = word.Name });
        ShowFirstStickers();
        Init();
        SayLetter();
    }

    /// <summary>Shows the buttons for the letter's song and poem, as far as it has them.</summary>
    private void OfferRhyme(SoundClip? song, SoundClip? poem)
    {
        mSongVO = song;
        mPoemVO = poem;
        if (mPoemButton != null)
            mPoemButton.pVisible = poem != null;
        if (mSongButton != null)
            mSongButton.pVisible = song != null;
    }

    /// <summary>Clears the page and the panel.</summary>
    public void CleanObjects()
    {
        ClearStickers();
        SetState(m_BtnNext, WidgetState.DISABLED);
        SetState(mClearButton, WidgetState.DISABLED);
        _MenuList[STICKER_MENU].ClearChildren();
        SoundChannel.StopPool(Speech.Pool);
        mIsLetterSpeaking = false;
    }

    public void AddLetter(Texture? texture, SoundClip? clip)
    {
        _UpperCaseLetterHolder.Sprite =
            texture == null
                ? null
                : Utilities.ScaleTexture(texture, (int)m_LetterSze.X, (int)m_LetterSze.Y).ToSprite(Vector2.Zero);
        _UpperCaseLetterHolder.Enabled = texture != null;
        mLetterVO = clip;
        mIsLetterFlicked = false;
        if (_BackgroundTextures.Length == 0)
            return;
        mBackground = (mBackground + 1) % _BackgroundTextures.Length;
        _BackgroundWidget.pSprite = _BackgroundTextures[mBackground];
    }

    public void LoadAnswer(List<Answer> answers)
    {
        _MenuList[STICKER_MENU].ClearChildren();
        foreach (var answer in answers)
            AddStickers(
                answer.GetPicture(),
                answer.FindPart(AssetType.Sound)?.pVO,
                answer.FindPart(AssetType.Image)?.Name ?? answer.Name ?? "",
                answer
            );
        ShowFirstStickers();
    }

    /// <summary>Scrolls the panel back to its first stickers.</summary>
    private void ShowFirstStickers()
    {
        if (_MenuList[STICKER_MENU].pScrollRect is ScrollableRect list)
            list.SetScrollValue(1);
    }

    public void AddStickers(Texture? texture, SoundClip? clip, string name, Answer answer)
    {
        if (texture == null)
            return;
        var sticker = _StickerTemplate.Duplicate();
        if (sticker.Get<StickerAnimation>() is { } animation)
            Destroy(animation);
        sticker.Name = name;
        sticker.pSprite = texture.ToSprite(Vector2.Zero);
        sticker.pData = answer;
        sticker._ClickEffects._Clip._AudioClip = clip;
        _MenuList[STICKER_MENU].AddWidget(sticker);
        sticker.pLocalScale = new Vector3(_MenuStickerScale);
        sticker.Owner.Active = true;
        sticker.pVisible = true;
    }

    /// <summary>First sticker in view in the panel; null if the panel is closed.</summary>
    public UIWidget? FindMenuSticker() =>
        mIsPanelOpen ? _MenuList[STICKER_MENU].pChildWidgets.Find(_MenuList[STICKER_MENU].IsInView) : null;

    /// <summary>
    /// What a hint points at: a sticker, or the button for the next page if there are some already. With a closed panel, the button that
    /// opens it.
    /// </summary>
    public UIWidget? FindNext() =>
        pState != WidgetState.INTERACTIVE ? null
        : mDroppedItems.Count >= FewStickers ? m_BtnNext
        : mIsPanelOpen ? FindMenuSticker()
        : mPanelButton;

    /// <summary>Coroutine for the finished page: each kind of sticker moves and says its name.</summary>
    public IEnumerator ReadPage()
    {
        foreach (
            var sticker in mDroppedItems.Select(item => item._Widget).DistinctBy(sticker => sticker.Name).ToArray()
        )
        {
            PlayRandomAnimOnSticker(sticker);
            yield return Speech.Say(sticker._ClickEffects._Clip._AudioClip);
        }
    }

    /// <summary>Puts a copy of a sticker on the page: attached to the finger if it is dragged, otherwise at a random place.</summary>
    public void MenuStickerClicked(UIWidget menuSticker, bool isDragged, int finger = 0)
    {
        // The other hand may be moving a sticker of the page.
        if (mSelected != null && mIsSelectedFromPage)
            DropSelectedSticker();
        else
            DeleteSelectedSticker();
        if (mDroppedItems.Count == _StickerLimit)
        {
            RemoveWidget(mDroppedItems[0]._Widget, true);
            mDroppedItems.RemoveAt(0);
        }
        var sticker = menuSticker.Duplicate();
        AddWidget(sticker);
        sticker.Owner.SetParent(_Page);
        sticker.Name = menuSticker.Name;
        sticker.pData = menuSticker.pData;
        sticker.pSize = menuSticker.pSize;
        sticker.pLocalScale = new Vector3(_BookStickerScale);
        mSelected = new DroppedItem { _Widget = sticker };
        mIsSelectedFromPage = false;
        Say(sticker);
        if (isDragged)
        {
            sticker.pPosition = new Vector3(-999, -999, 0);
            sticker.AttachToPointer(mFinger = finger);
            return;
        }
        // The place with the most room around it: nobody would notice a sticker on top of the same one.
        sticker.pPosition = Enumerable
            .Range(0, Places)
            .Select(_ => FindPlace())
            .MaxBy(place =>
                mDroppedItems.Select(item => Vector3.Distance(item._Widget.pPosition, place)).DefaultIfEmpty().Min()
            );
        DropSelectedSticker();
    }

    /// <summary>Returns a place on the page at random, clear of the letters and the panel, which would hide a sticker.</summary>
    private Vector3 FindPlace()
    {
        var left = mStickerArea.X + (_ABCBookLetterMenu == null ? 0 : LettersWidth);
        return new Vector3(
            Chance.Range(left, mStickerArea.X + mStickerArea.Width - PanelWidth),
            Chance.Range(mStickerArea.Y + Margin, mStickerArea.Y + mStickerArea.Height - Margin),
            0
        );
    }

    public void DeleteSelectedSticker()
    {
        if (mSelected == null)
            return;
        mSelected._Widget.DetachFromPointer();
        RemoveWidget(mSelected._Widget, true);
        mSelected = null;
    }

    public void DropSelectedSticker()
    {
        if (mSelected is not { } item)
            return;
        item._Widget.DetachFromPointer();
        mDroppedItems.Add(item);
        mSelected = null;
        SetState(m_BtnNext, WidgetState.INTERACTIVE);
        SetState(mClearButton, WidgetState.INTERACTIVE);
        if (item._Widget.pData is Answer answer)
            SetAnswer?.Invoke(mQuestion, answer.Id, null, true);
        PushSticker(item._Widget);
        PlayRandomAnimOnSticker(item._Widget);
    }

    /// <summary>Moves a sticker back onto the page if it sticks out.</summary>
    public void PushSticker(UIWidget sticker)
    {
        var half = sticker.pSize / 2;
        var place = sticker.pPosition;
        sticker.pPosition = new Vector3(
            Math.Clamp(place.X, mStickerArea.X + half.X, mStickerArea.X + mStickerArea.Width - half.X),
            Math.Clamp(place.Y, mStickerArea.Y + half.Y, mStickerArea.Y + mStickerArea.Height - half.Y),
            place.Z
        );
    }

    public void PlayRandomAnimOnSticker(UIWidget? sticker)
    {
        if (sticker == null || _StickerTemplate.Get<StickerAnimation>() is not { } template)
            return;
        var animation = sticker.Get<StickerAnimation>();
        if (animation == null)
            animation = sticker.Owner.Add<StickerAnimation>();
        else
            animation.SwitchState(StickerAnimation.AnimationType.NONE);
        animation.CopyConstructor(template);
        animation.PlayRandomAnim();
    }

    public DroppedItem? IsDroppedItem(UIWidget widget) => mDroppedItems.Find(item => item._Widget == widget);

    /// <summary>Removes all stickers, including the one that the child is dragging.</summary>
    public void ClearStickers()
    {
        DeleteSelectedSticker();
        foreach (var item in mDroppedItems)
            RemoveWidget(item._Widget, true);
        mDroppedItems.Clear();
    }

    public void ConfirmClearStickers()
    {
        mClearDialog = GameUtilities.Ask(
            this,
            _ConfirmClearStickers.GetLocalizedString(),
            OnClearStickersYes,
            OnClearStickersNo,
            voice: _GameManager._ConfirmClearPageVO
        );
        if (mClearDialog == null)
            return;
        mClearDialog.SetExclusive(new Color(1, 1, 1, .5f));
        pState = WidgetState.NOT_INTERACTIVE;
    }

    public void OnClearStickersYes()
    {
        CloseDialog();
        ClearStickers();
        _GameManager.PlaySFX(_GameManager._ClearPageSFX, null);
        SetState(mClearButton, WidgetState.DISABLED);
        SetState(m_BtnNext, WidgetState.DISABLED);
    }

    public void OnClearStickersNo() => CloseDialog();

    public void OnSnEvent(SoundEvent soundEvent)
    {
        if (
            soundEvent.mType is SoundEventType.STOP or SoundEventType.END
            && ReferenceEquals(soundEvent.mClip, mLetterVO)
        )
            mIsLetterSpeaking = false;
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (mSelected != null)
            return;
        if (widget == mLetterButton)
            SayLetter();
        else if (widget == mSongButton)
            _GameManager.PlayVO(mSongVO, null);
        else if (widget == mPoemButton)
            _GameManager.PlayVO(mPoemVO, null);
        else if (widget == mPanelButton)
            TogglePanel();
        else if (widget == mClearButton && mDroppedItems.Count > 0)
            ConfirmClearStickers();
        else if (IsDroppedItem(widget) != null)
            TapSticker(widget);
    }

    protected override void OnDrag(UIWidget widget, PointerEvent eventData)
    {
        base.OnDrag(widget, eventData);
        if (mSelected != null)
            return;
        if (widget == mPanelButton)
            DragPanel(eventData.Delta.X);
        else if (widget == mLetterButton || widget == mFlickArea)
            mIsLetterFlicked = true;
        else if (IsDroppedItem(widget) is { } item)
            Lift(item, eventData);
    }

    protected override void OnPress(UIWidget widget, bool isPressed, PointerEvent eventData)
    {
        base.OnPress(widget, isPressed, eventData);
        if (widget == mPanelButton && !isPressed)
            ReleasePanel();
    }

    private static void SetState(UIWidget? widget, WidgetState state)
    {
        if (widget != null)
            widget.pState = state;
    }

    private void Say(UIWidget sticker) => _GameManager.PlayVO(sticker._ClickEffects._Clip._AudioClip, null);

    private void SayLetter()
    {
        if (mIsLetterFlicked || mIsLetterSpeaking || mLetterVO == null)
            return;
        mIsLetterSpeaking = SoundChannel.Play(mLetterVO, Speech.Pool, true, Owner) != null;
    }

    private void TapSticker(UIWidget sticker)
    {
        if (mIsJustDragged)
        {
            mIsJustDragged = false;
            return;
        }
        if (sticker._ClickEffects._Clip._AudioClip != null)
            Say(sticker);
        else
            _GameManager.PlayUnlockStickerSFX();
        PlayRandomAnimOnSticker(sticker);
    }

    private void Lift(DroppedItem item, PointerEvent eventData)
    {
        mDroppedItems.Remove(item);
        mSelected = item;
        mIsSelectedFromPage = true;
        mIsJustDragged = true;
        mPreviousPosition = item._Widget.pPosition;
        if (item._Widget.Get<StickerAnimation>() is { } animation)
        {
            animation.StopAnimation();
            Destroy(animation);
        }
        // Reset the pressed state, so that the sticker is as bright as one from the panel.
        item._Widget.Get<Selectable>()!.OnPointerUp(eventData);
        item._Widget.Owner.MoveToFront();
        item._Widget.AttachToPointer(mFinger = eventData.Pointer);
    }

    /// <summary>Where the finger has let go; null while it still holds the sticker.</summary>
    private Vector2? FindDropPlace()
    {
        foreach (var touch in Inputs.Touches)
            if (touch.Number == mFinger)
                return touch.Phase < TouchPhase.Ended ? null : touch.Position;
        return Inputs.PointerPosition;
    }

    /// <summary>
    /// Drops a sticker on the page or on another sticker. Beside the page, a new sticker is deleted and one from the page goes back to its
    /// place.
    /// </summary>
    private void Drop(DroppedItem item, Vector2 place)
    {
        Pointers.HitAll(place, mHits);
        if (mHits is not [var top, ..] || top.Object.Tag != _BackgroundTag && !top.Object.IsBelow(_Page))
        {
            if (!mIsSelectedFromPage)
            {
                DeleteSelectedSticker();
                return;
            }
            item._Widget.DetachFromPointer();
            item._Widget.pPosition = mPreviousPosition;
        }
        DropSelectedSticker();
        mIsJustDragged = false;
    }

    private void CloseDialog()
    {
        if (mClearDialog != null)
        {
            mClearDialog.RemoveExclusive();
            Destroy(mClearDialog.Owner);
        }
        mClearDialog = null;
        pState = WidgetState.INTERACTIVE;
    }
}
