namespace ZVQMiniGames.Sequence.Book;

using DEZidaz.Tween;

/// <summary>
/// Manager of the book game: the child puts stickers onto books to complete a row. The books come out of a shelf, one for each item; an owl
/// comments on every check.
/// </summary>
public partial class GameManager : Sequence.GameManager
{
    private const string PlaceName = "PfStickerMarker0";
    private const string StickerName = "PfSrcSticker";
    private const string ComeOut = "All@In";

    /// <summary>Pause between two idle animations of the owl, in seconds. While nothing moves, no frames need to be drawn.</summary>
    private const float OwlRest = 5;

    public UIMain m_UIMain;

    /// <summary>The books from left to right; each contains the <see cref="Sticker"/> that marks its place.</summary>
    public SceneObject[] m_Books;
    public Template m_StickerPrefab;

    /// <summary>Top left corner of the grid of loose stickers.</summary>
    public Transform m_BoardTopLeftMarker;
    public float m_StickerSpaceX = .1f;
    public float m_StickerSpaceY = .1f;
    public float m_StickerSizeX = 1;
    public float m_StickerSizeY = 1;
    public int m_NumColumns = 2;
    public Transform m_StickerBoard;

    /// <summary>Bring the books out with every question.</summary>
    public Animator[] m_Animators;

    /// <summary>Distance between the camera and a dragged sticker.</summary>
    public float m_DragDistFromCamera = 1.5f;
    public Texture m_CorrectHighlight;
    public Texture m_WrongHighlight;

    /// <summary>Clue spoken after the second failed check.</summary>
    public SoundClip? m_CluePrompt;
    public SoundClip? m_ItemPickSFX;
    public SoundClip? m_ItemDropSFX;

    /// <summary>Position of a sticker relative to its book.</summary>
    public Vector3 m_PlaceHolderPosOffset = new(0, 0, -.03f);

    /// <summary>Scale of a sticker on its book.</summary>
    public Vector3 m_PlaceHolderScaleOffset = new(.9f);

    /// <summary>Distance between two books.</summary>
    public float _BookSpace = 1.42f;

    /// <summary>Room for all books; if there are too many, they shrink to fit.</summary>
    public float _ShelfWidth = 5.8f;

    /// <summary>Plays the clips "OwlIdle", "OwlWin" and "OwlWonder".</summary>
    public ClipPlayer _Owl;

    private Sticker[] mPlaceHolders = [];
    private Sticker[] mStickers = [];
    private Vector3[] mSrcPositions = [];
    private Vector3 mBoardCorner;
    private Sticker? mAimed;

    /// <summary>The book from which the dragged sticker was taken; null if it came from the board.</summary>
    private Sticker? mTakenFrom;
    private bool mIsGoingHome;
    private int mNumberOfAttemps;
    private int mSoundToPlay;
    private double mOwlRestsUntil;
    private double mShownUntil;

    protected override void Start()
    {
        mBoardCorner = m_BoardTopLeftMarker.LocalPosition;
        foreach (var book in m_Books)
            book.Active = false;
        base.Start();
        m_UIMain._OnAnswerCheckButton += CheckIfSequenceIsCorrect;
        m_UIMain._DoneButton.pState = WidgetState.DISABLED;
        EnableUI(false);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        m_UIMain._OnAnswerCheckButton -= CheckIfSequenceIsCorrect;
    }

    protected override void Update()
    {
        base.Update();
        if (_Owl.IsPlaying())
            mOwlRestsUntil = Clock.Game + OwlRest;
        else if (Clock.Game >= mOwlRestsUntil)
            _Owl.Play("OwlIdle");
        var dragged = mDragDropController3D == null ? null : mDragDropController3D.pSelectedObject;
        Aim(dragged == null ? null : FindPlace(mDragDropController3D!.GetRayHitObject(OnScreen(dragged).AsVector2())));
    }

    public override void OnContentLoaded(UserQuestionResponse inQuestionResponse)
    {
        base.OnContentLoaded(inQuestionResponse);
        LoadQuestion();
        LoadPrompt(inQuestionResponse.Prompt);
    }

    public override void SetupQuestions()
    {
        base.SetupQuestions();
        EnableUI(true);
        LoadQuestion();
    }

    public override void OnTutorialComplete()
    {
        base.OnTutorialComplete();
        EnableControls(true);
        EnableUI(true);
        ResetIdle();
    }

    public override void StartNextRound() => LoadQuestion();

    public override void OnGameComplete()
    {
        base.OnGameComplete();
        StopIdle();
    }

    public void LoadQuestion() => DisplayNextQuestion();

    public override void OnQuestionLoaded(Question? inQuestion)
    {
        if (inQuestion == null)
            return;
        ClearStickers();
        mQuestion = inQuestion;
        mNumberOfAttemps = 0;
        inQuestion.StartAttempt();
        ReadQuestion(inQuestion);
        if (!IsPlayable(inQuestion, m_Books.Length))
        {
            LoadQuestion();
            return;
        }
        CreateStickersOnBoard(mAnswersSequence.Count);
        CreateBooks(mAnswersSequence.Count);
        InitialSlotSetUp();
        for (var i = 0; i < m_Animators.Length; i++)
        {
            if (!m_Animators[i].IsActive)
                continue;
            m_Animators[i].Speed = 1.25f - .09f * i;
            m_Animators[i].Trigger(ComeOut);
        }
        StartIdle();
        if (!mIsTutorialPlaying)
            EnableUI(true);
        PlayPromptVO(inQuestion);
    }

    /// <summary>Shows the question's text and picture, if the screen has a place for them.</summary>
    public void LoadPrompt(List<DEZidaz.Content.Asset>? inParts) => m_UIMain.ShowTask(inParts);

    /// <summary>Locks or unlocks the books; the button back always works.</summary>
    public void EnableUI(bool inEnable) =>
        m_UIMain.pState = inEnable ? WidgetState.INTERACTIVE : WidgetState.NOT_INTERACTIVE;

    /// <summary>Allows dragging while this component is enabled, whatever the argument says.</summary>
    public void EnableControls(bool inEnable)
    {
        if (mDragDropController3D != null)
            mDragDropController3D.Enabled = Enabled;
    }

    public static void EnableInputOnStickers(IEnumerable<Sticker> inStickers, bool inEnable)
    {
        foreach (var sticker in inStickers)
            sticker.EnableInput(inEnable);
    }

    /// <summary>Fills the books, leaving gaps whose stickers wait on the board.</summary>
    public override void InitialSlotSetUp()
    {
        base.InitialSlotSetUp();
        m_UIMain._DoneButton.pState = WidgetState.DISABLED;
        mDestItemsList = new List<int>[mAnswersSequence.Count];
        mSrcItemsList = new List<int>[mAnswersSequence.Count];
        var loose = 0;
        for (var i = 0; i < mAnswersSequence.Count; i++)
        {
            var isGap = mAnswersSequence[i]._DisplayType == AnswerSequence.DisplayType.HIDE;
            AddDestItemAtIndex(i, isGap ? Empty : i);
            mPlaceHolders[i].EnableInput(true);
            mPlaceHolders[i].ShowHighlight(false, null);
            ShowItem(mPlaceHolders[i], isGap ? null : i);
            if (!isGap)
                continue;
            AddSrcItemAtIndex(loose, i);
            ShowItem(mStickers[loose], i);
            mStickers[loose].Owner.Active = true;
            mSrcItemsNameList.Add(mStickers[loose++].Name);
        }
        for (var i = loose; i < mSrcItemsList.Length; i++)
            AddSrcItemAtIndex(i, Empty);
        LayStickers(loose);
    }

    /// <summary>Shuffles the loose stickers, so that their order doesn't give the answer away.</summary>
    private void LayStickers(int inCount)
    {
        var places = mSrcPositions[..inCount];
        Mix(places);
        for (var i = 0; i < inCount; i++)
        {
            mStickers[i].Transform.Position = mSrcPositions[i] = places[i];
            mStickers[i].Transform.LocalScale = CellSize * .01f;
            Tween.ScaleTo(
                mStickers[i].Owner,
                CellSize * .01f,
                CellSize,
                new TweenParam(.4f, .6f + .1f * i, EaseType.EaseOutBack)
            );
        }
    }

    private void ClearStickers()
    {
        foreach (var sticker in mStickers)
            Destroy(sticker.Owner);
        mStickers = [];
    }

    /// <summary>Creates a grid with one sticker per item, row by row; the needed ones are centered.</summary>
    private void CreateStickersOnBoard(int inCount)
    {
        var needed = mAnswersSequence.Count(item => item._DisplayType == AnswerSequence.DisplayType.HIDE);
        var cellX = m_StickerSizeX + m_StickerSpaceX;
        var cellY = m_StickerSizeY + m_StickerSpaceY;
        m_BoardTopLeftMarker.LocalPosition =
            mBoardCorner + new Vector3(cellX * Math.Max(m_NumColumns - needed, 0) / 2, 0, 0);
        var corner = m_BoardTopLeftMarker.Position;
        var right = m_BoardTopLeftMarker.Right;
        mStickers = new Sticker[inCount];
        mSrcPositions = new Vector3[inCount];
        for (var i = 0; i < inCount; i++)
        {
            var row = i / m_NumColumns;
            var column = i % m_NumColumns;
            mSrcPositions[i] =
                corner
                + new Vector3(
                    column * cellX + m_StickerSizeX / 2,
                    -row * cellY - m_StickerSizeY / 2,
                    right.Z * m_StickerSizeX * (column + .5f)
                );
            var sticker = m_StickerPrefab.Copy(m_StickerBoard.Owner);
            sticker.Name = StickerName + i;
            sticker.Active = false;
            sticker.Transform.Position = mSrcPositions[i];
            sticker.Transform.Rotation = m_BoardTopLeftMarker.Rotation;
            sticker.Transform.LocalScale = CellSize;
            mStickers[i] = sticker.Get<Sticker>()!;
        }
    }

    private void CreateBooks(int inCount)
    {
        mPlaceHolders = new Sticker[inCount];
        var space = Math.Min(_BookSpace, _ShelfWidth / inCount);
        for (var i = 0; i < m_Books.Length; i++)
        {
            m_Books[i].Active = i < inCount;
            if (i >= inCount)
                continue;
            m_Books[i].Transform.LocalPosition = new Vector3(space * (i - (inCount - 1) / 2f), 0, 0);
            m_Books[i].Transform.LocalScale = new Vector3(space / _BookSpace);
            mPlaceHolders[i] = m_Books[i].GetBelow<Sticker>(inactive: true)!;
            mPlaceHolders[i].Owner.Name = PlaceName + (i + 1);
            mDestItemsNameList.Add(mPlaceHolders[i].Name);
        }
    }

    private Vector3 CellSize => new(m_StickerSizeX, m_StickerSizeY, 1);
}
