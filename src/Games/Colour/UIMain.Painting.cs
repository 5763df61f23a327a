namespace ZVQMiniGames.ArtStudio;

using DEZidaz.Graphics;

/// <summary>
/// Filling and strokes. With several fingers on the page, only the newest one paints, unless it lies still like the ball of a hand.
/// </summary>
public partial class UIMain
{
    /// <summary>Shortest time between two lines of praise, in seconds of painting.</summary>
    private const float ShortestPraise = 5;

    /// <summary>Longest time between two lines of praise, in seconds of painting.</summary>
    private const float LongestPraise = 10;

    /// <summary>Seconds after which a stroke that is still going on is saved as far as it has come.</summary>
    private const float LongStroke = 15;

    /// <summary>Squared distance, in pixels of the page, below which a finger counts as still.</summary>
    private const float Rest = 5;

    public int _UndoBufferCount = 12;

    /// <summary>The flood fill stops at darker places of the page.</summary>
    public float _FillTollerence = .01f;

    /// <summary>IDs of the fingers on the page, in the order in which they came.</summary>
    private readonly List<int> mTouches = [];
    private AudioList mUISoundFXs = new();
    private SoundChannel? mRoll;
    private Vector2 mPrevMousePos;
    private float mPaintTimer = LongestPraise;
    private double mKeepStrokeAt;
    private bool mIsDrawing;

    /// <summary>ID of the finger that has dragged a color or a tool to the page, or -1.</summary>
    private int mBringer = -1;

    /// <summary>True once the finger that paints has moved.</summary>
    private bool mHasMoved;

    /// <summary>ID of the finger that paints, or -1. Setting it ends the current stroke.</summary>
    public int pCurrentPointerId
    {
        get;
        set
        {
            field = value;
            mHasMoved = false;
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
        // A hand that merely lies on the page neither paints nor holds a sticker, or nothing would listen to the other one.
        if (Inputs.IsResting(pCurrentPointerId))
            pCurrentPointerId = -1;
        if (Inputs.IsResting(mHolder))
        {
            mPickedAt = null;
            Lift(GetCursorPosOnCanvasTexture(mHolder));
        }
        if (!pCanTouch || !IsCursorOnCanvas(finger))
            return;
        // A finger that left the page and comes back is still in the list.
        mTouches.Remove(finger);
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

    /// <summary>
    /// Lets a finger that came down next to the page start to paint when it slides onto it, and one that paints go on when the rest of the
    /// hand touches the page.
    /// </summary>
    public bool ProcessFingerMove(int finger, Vector2 position)
    {
        if (pCurrentPointerId >= 0 && (mHasMoved || finger == pCurrentPointerId || Inputs.IsResting(finger)))
            return false;
        TakeAlong(finger);
        if (pTool == PaintTool.FREEPAINT)
            ProcessFingerDown(finger, position);
        return true;
    }

    public void ProcessFingerUp(int finger, Vector2 position)
    {
        mTouches.Remove(finger);
        TakeAlong(finger);
        if (finger == mBringer)
        {
            mBringer = -1;
            // The bucket fills the place where it is let go.
            if (pCanTouch && pTool == PaintTool.FLOODFILL && IsCursorOnCanvas(finger))
                Fill(GetCursorPosOnCanvasTexture(finger));
        }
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

    /// <summary>Selects the color or the tool with which a finger has come to the page, as if it had been tapped.</summary>
    private void TakeAlong(int finger)
    {
        if (
            pCanTouch
            && IsCursorOnCanvas(finger)
            && (_ColorPicker._ColorPaletteMenu.TakeAlong(finger) || m_ColorMenu.TakeAlong(finger))
        )
            mBringer = finger;
    }

    /// <summary>Shows the tool while a finger is down or a sticker is held. A mouse cursor is always visible.</summary>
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
        mHasMoved = true;
    }

    private void PlayRepeat(SoundClip? clip)
    {
        mRoll = Effects.Play(clip);
        if (mRoll != null)
            mRoll.pLoop = true;
    }

    private void StopRepeat()
    {
        // The channel may be playing another sound by now.
        if (mRoll != null && SoundChannel.ClipCompare(mRoll.pClip, mUISoundFXs._PaintRollSFX))
            mRoll.Stop();
        mRoll = null;
    }

    /// <summary>Called after each change to the page: enables the buttons that depend on it, and schedules a save.</summary>
    private void Note()
    {
        pChanges++;
        ShowSteps();
        _NextButton.pState = _SaveButton.pState = WidgetState.INTERACTIVE;
        KeepLater(pPage!, KeepPause);
    }

    /// <summary>Updates the sticker layer and the undo button.</summary>
    private void ShowSteps()
    {
        _DecalLayerItem.pTexture = pPage!.pStickers;
        _DecalLayerItem.pVisible = pPage.pStickers != null;
        _EraserButton.pState = pPage.pCanUndo ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
    }

    private bool IsCursorOnCanvas(int finger) => pPage != null && pPage.Contains(GetCursorPosOnCanvasTexture(finger));

    /// <summary>Converts a finger's position to pixels of the page. It may lie outside.</summary>
    private Vector2 GetCursorPosOnCanvasTexture(int finger)
    {
        var area = _CanvasItem.pRectTransform!.Rect;
        var local = _CanvasItem.Transform.ToLocal(
            new Vector3(_CanvasItem.ScreenToUIPoint(ZVInput.GetFingerOrMousePos(finger) ?? default), 0)
        );
        return (new Vector2(local.X, local.Y) - area.Min) / area.Size * pPage!.mDrawingCanvasSize;
    }
}
