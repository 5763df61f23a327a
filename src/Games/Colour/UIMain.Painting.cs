namespace ZVQMiniGames.ArtStudio;

using DEZidaz.Graphics;

/// <summary>Fill and strokes. One finger paints at a time: the newest on the page.</summary>
public partial class UIMain
{
    /// <summary>Seconds of painting between two words of praise.</summary>
    private const float ShortestPraise = 5;
    private const float LongestPraise = 10;

    /// <summary>Seconds after which a stroke without an end is kept as far as it has come.</summary>
    private const float LongStroke = 15;

    /// <summary>Pixels of the page, squared: less is no movement.</summary>
    private const float Rest = 5;

    public int _UndoBufferCount = 12;

    /// <summary>Darker places of the page stop the paint.</summary>
    public float _FillTollerence = .01f;

    /// <summary>In the order in which they came onto the page.</summary>
    private readonly List<int> mTouches = [];
    private AudioList mUISoundFXs = new();
    private SoundChannel? mRoll;
    private Vector2 mPrevMousePos;
    private float mPaintTimer = LongestPraise;
    private double mKeepStrokeAt;
    private bool mIsDrawing;

    /// <summary>The finger that paints; -1 for none. A stroke ends with it.</summary>
    public int pCurrentPointerId
    {
        get;
        set
        {
            field = value;
            StopRepeat();
            if (!mIsDrawing)
                return;
            mIsDrawing = false;
            Note();
        }
    } = -1;

    private bool mCanPaint => pCurrentPointerId >= 0 && pTool == PaintTool.FREEPAINT && pStamp != null && pCanTouch;

    private bool pCanTouch =>
        pPage != null && !pIsFinished && _CanvasItem.pInteractableInHierarchy && _GlobalExclusiveUI == null;

    public void SetSoundFX(AudioList sounds) => mUISoundFXs = sounds;

    public void Undo()
    {
        Effects.Play(mUISoundFXs._UndoSFX);
        pPage!.Undo();
        Note();
    }

    public void ProcessFingerDown(int finger, Vector2 position)
    {
        if (!pCanTouch || !IsCursorOnCanvas(finger))
            return;
        mTouches.Add(finger);
        var place = GetCursorPosOnCanvasTexture(finger);
        if (
            mHeld == null
            && pTool == PaintTool.DECALPICKER
            && !pPage!.mPaintData.mDecals.Exists(decal => decal.Covers(place))
        )
            m_ColorMenu.SelectPreviousTool();
        if (mHeld != null || pTool is PaintTool.STAMP or PaintTool.DECALPICKER)
            TakeUp(finger, place);
        else if (pTool == PaintTool.FLOODFILL)
            Fill(place);
        pCurrentPointerId = finger;
        ShowCursor();
    }

    /// <summary>A finger that came down beside the page slides onto it.</summary>
    public bool ProcessFingerMove(int finger, Vector2 position)
    {
        if (pCurrentPointerId >= 0)
            return false;
        if (pTool == PaintTool.FREEPAINT)
            ProcessFingerDown(finger, position);
        return true;
    }

    public void ProcessFingerUp(int finger, Vector2 position)
    {
        mTouches.Remove(finger);
        if (finger == mHolder)
            Lift(GetCursorPosOnCanvasTexture(finger));
        if (finger != pCurrentPointerId)
            return;
        if (mIsDrawing)
            DrawTo(GetCursorPosOnCanvasTexture(finger));
        pCurrentPointerId = mTouches.FindLastIndex(IsCursorOnCanvas) is >= 0 and var last ? mTouches[last] : -1;
        ShowCursor();
    }

    protected override void Update()
    {
        base.Update();
        if (mCanPaint)
            Paint();
        KeepSoon();
    }

    private void ListenToFingers()
    {
        TouchManager.Init();
        TouchManager.OnFingerDownEvent += ProcessFingerDown;
        TouchManager.OnTouchMoveEvent += ProcessFingerMove;
        TouchManager.OnFingerUpEvent += ProcessFingerUp;
    }

    private void StopListeningToFingers()
    {
        TouchManager.OnFingerDownEvent -= ProcessFingerDown;
        TouchManager.OnTouchMoveEvent -= ProcessFingerMove;
        TouchManager.OnFingerUpEvent -= ProcessFingerUp;
    }

    /// <summary>A mouse always shows what it holds; beside a finger it is seen while that is down.</summary>
    private void ShowCursor() => UICursorManager.pIsForceCursorVisibility = pCurrentPointerId >= 0 || mHeld != null;

    private void Fill(Vector2 place)
    {
        pStamp ??= new Bitmap(pStampTexture);
        pPage!.Fill(place, pStamp, _FillTollerence);
        Effects.Play(mUISoundFXs._FillSFX);
        Note();
    }

    private void Paint()
    {
        var cursor = GetCursorPosOnCanvasTexture(pCurrentPointerId);
        if (!mIsDrawing)
        {
            mIsDrawing = true;
            mKeepStrokeAt = Clock.Game + LongStroke;
            pPage!.AddEraserBuffer(TextureLayer.CANVAS);
            PlayRepeat(mUISoundFXs._PaintRollSFX);
            pPage.Draw(cursor, pStamp!);
            mPrevMousePos = cursor;
        }
        if (Clock.Game >= mKeepStrokeAt)
        {
            mKeepStrokeAt = Clock.Game + LongStroke;
            KeepLater(pPage!, 0);
            KeepAll();
        }
        if (Vector2.DistanceSquared(mPrevMousePos, cursor) <= Rest)
            return;
        if ((mPaintTimer -= Clock.Delta) <= 0)
        {
            mPaintTimer = Chance.Range(ShortestPraise, LongestPraise);
            if (!Speech.pIsSpeaking)
                Speech.SayOneOf(mUISoundFXs._PaintGoodVO);
        }
        DrawTo(cursor);
    }

    private void DrawTo(Vector2 place)
    {
        pPage!.DrawLine(mPrevMousePos, place, pStamp!, _SkipDraws);
        mPrevMousePos = place;
    }

    private void PlayRepeat(SoundClip? clip)
    {
        mRoll = Effects.Play(clip);
        if (mRoll != null)
            mRoll.pLoop = true;
    }

    private void StopRepeat()
    {
        // Another sound may have taken its place.
        if (mRoll != null && SoundChannel.ClipCompare(mRoll.pClip, mUISoundFXs._PaintRollSFX))
            mRoll.Stop();
        mRoll = null;
    }

    /// <summary>The page has changed: it can be finished, taken back, and wants to be kept.</summary>
    private void Note()
    {
        pChanges++;
        ShowSteps();
        _NextButton.pState = _SaveButton.pState = WidgetState.INTERACTIVE;
        KeepLater(pPage!, KeepPause);
    }

    /// <summary>The stickers as they are now, and whether there is a way back.</summary>
    private void ShowSteps()
    {
        _DecalLayerItem.pTexture = pPage!.pStickers;
        _DecalLayerItem.pVisible = pPage.pStickers != null;
        _EraserButton.pState = pPage.pCanUndo ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
    }

    private bool IsCursorOnCanvas(int finger) => pPage != null && pPage.Contains(GetCursorPosOnCanvasTexture(finger));

    /// <summary>A finger's place in pixels of the page, also beside it.</summary>
    private Vector2 GetCursorPosOnCanvasTexture(int finger)
    {
        var area = _CanvasItem.pRectTransform!.Rect;
        var local = _CanvasItem.Transform.ToLocal(
            new Vector3(_CanvasItem.ScreenToUIPoint(ZVInput.GetFingerOrMousePos(finger) ?? default), 0)
        );
        return (new Vector2(local.X, local.Y) - area.Min) / area.Size * pPage!.mDrawingCanvasSize;
    }
}
