namespace ZVQMiniGames.ArtStudio;

using DEZidaz.Graphics;

/// <summary>What fingers do on the page. Several may paint at once.</summary>
public partial class UIMain
{
    /// <summary>Seconds of painting between two words of praise.</summary>
    private const float ShortestPraise = 8, LongestPraise = 14;

    public int _UndoBufferCount = 12;

    /// <summary>Darker places of the page stop the paint.</summary>
    public float _FillTollerence = .4f;

    /// <summary>Said to who has painted for a while.</summary>
    public SoundClip[] _PaintGoodVO;

    /// <summary>On the page.</summary>
    public float _DecalSize = 118;
    public int _DecalLimit = 30;

    /// <summary>The sticker under the finger, and the tool beside it.</summary>
    public UIWidget _HeldDecal;
    public UIButton _HeldTool;

    /// <summary>Where each painting finger has drawn last.</summary>
    private readonly Dictionary<int, Vector2> mStrokes = [];
    private readonly List<int> mFingers = [];
    private readonly Vector2 mToolOffset = new(38, 40);
    private ArtDecalData? mHeld;
    private SoundChannel? mRoll;
    private float mPaintTimer = LongestPraise;
    private int mHolder;

    protected override void OnPress(UIWidget widget, bool isPressed, PointerEvent eventData)
    {
        base.OnPress(widget, isPressed, eventData);
        if (widget != _CanvasItem || pPage == null || pIsFinished) return;
        var place = ToPage(eventData.Position);
        HoldTool(isPressed && pTool != PaintTool.STAMP ? eventData.Pointer : -1);
        if (!isPressed) Lift(eventData.Pointer, place);
        else if (pTool == PaintTool.STAMP) TakeUp(eventData.Pointer, place);
        else if (mStamp != null && pTool == PaintTool.FLOODFILL) Fill(place, mStamp);
        else if (mStamp != null && pTool == PaintTool.FREEPAINT) BeginStroke(eventData.Pointer, place, mStamp);
    }

    public void Undo()
    {
        Effects.Play(_UndoSFX);
        pPage!.Undo();
        Note();
    }

    protected override void Update()
    {
        base.Update();
        if (mStrokes.Count > 0) Paint();
        // The lift may have gone to a screen that has opened meanwhile.
        if (_HeldTool.pVisible && ZVInput.touchCount == 0) HoldTool(-1);
        if (mHeld != null && ZVInput.GetTouchByFingerID(mHolder) == null) PutDown(ToPage(new Vector2(_HeldDecal.pPosition.X, _HeldDecal.pPosition.Y)));
        KeepSoon();
    }

    /// <summary>Beside a finger, or beside none.</summary>
    private void HoldTool(int finger)
    {
        _HeldTool.DetachFromPointer();
        _HeldTool.pVisible = finger >= 0;
        if (finger < 0) return;
        var tool = pTool == mTool!.pTool ? mTool : Array.Find(_Tools, one => one.pTool == pTool)!;
        (_HeldTool.pIconSprite, _HeldTool.pSprite, _HeldTool.pColor) = (tool._CursorTexture, tool._CursorMask, mColor);
        _HeldTool.AttachToPointer(mToolOffset, finger);
    }

    private void Fill(Vector2 place, Bitmap stamp)
    {
        pPage!.Fill(place, stamp, _FillTollerence);
        Effects.Play(_FillSFX);
        Note();
    }

    private void BeginStroke(int finger, Vector2 place, Bitmap stamp)
    {
        if (mStrokes.Count == 0)
        {
            pPage!.KeepPaint();
            mRoll = Effects.Play(_PaintRollSFX);
            if (mRoll != null) mRoll.pLoop = true;
        }
        pPage!.Draw(place, stamp);
        mStrokes[finger] = place;
    }

    private void Paint()
    {
        if ((mPaintTimer -= Clock.Delta) <= 0)
        {
            mPaintTimer = Chance.Range(ShortestPraise, LongestPraise);
            if (!Speech.pIsSpeaking) Speech.SayOneOf(_PaintGoodVO);
        }
        mFingers.Clear();
        mFingers.AddRange(mStrokes.Keys);
        foreach (var finger in mFingers)
        {
            if (ZVInput.GetTouchByFingerID(finger) is { } touch) mStrokes[finger] = pPage!.DrawLine(mStrokes[finger], ToPage(touch.position), mStamp!);
            else Lift(finger, mStrokes[finger]);
        }
    }

    private void Lift(int finger, Vector2 place)
    {
        if (mStrokes.Remove(finger, out var last))
        {
            pPage!.DrawLine(last, place, mStamp!);
            if (mStrokes.Count == 0) StopRepeat();
            Note();
        }
        if (mHeld != null && finger == mHolder) PutDown(place);
    }

    private void StopRepeat()
    {
        // Another sound may have taken its place.
        if (mRoll != null && SoundChannel.ClipCompare(mRoll.pClip, _PaintRollSFX)) mRoll.Stop();
        mRoll = null;
    }

    /// <summary>A sticker of the page, or a new one, goes with the finger.</summary>
    private void TakeUp(int finger, Vector2 place)
    {
        if (mHeld != null) return;
        pPage!.KeepDecals();
        mHeld = pPage.pArtWork.Pickup(place);
        if (mHeld != null) pPage.pArtWork.RegenerateDecalLayer(pPage.pDecalLayer);
        else if (pPage.pArtWork.mDecals.Count >= _DecalLimit) return;
        else
        {
            mHeld = new ArtDecalData { mRect = new Rect(0, 0, _DecalSize, _DecalSize) };
            mHeld.ChangeTexture(mDecal!.Texture!);
        }
        mHolder = finger;
        var scale = _CanvasItem.pRectTransform!.Size / pPage.pSize;
        (_HeldDecal.pTexture, _HeldDecal.pSize, _HeldDecal.pVisible) = (mHeld.mTexture, mHeld.mRect.Size * scale, true);
        _HeldDecal.AttachToPointer(finger);
    }

    /// <summary>Beside the page it is gone.</summary>
    private void PutDown(Vector2 place)
    {
        _HeldDecal.DetachFromPointer();
        _HeldDecal.pVisible = false;
        var decal = mHeld!;
        mHeld = null;
        if (new Rect(0, 0, pPage!.pSize.X, pPage.pSize.Y).Contains(place))
        {
            decal.mRect = decal.mRect with { X = place.X - decal.mRect.Width / 2, Y = place.Y - decal.mRect.Height / 2 };
            pPage.pArtWork.mDecals.Add(decal);
            decal.DoStamp(pPage.pDecalLayer);
            pPage.pDecalLayer.Apply();
            Effects.Play(_StickerStampSFX);
        }
        else Effects.Play(_DiscardDecalSFX);
        Note();
    }

    /// <summary>The page has changed: it can be finished, taken back, and wants to be kept.</summary>
    private void Note()
    {
        pChanges++;
        ShowDecals();
        _NextButton.pState = WidgetState.INTERACTIVE;
        _EraserButton.pState = pPage!.pCanUndo ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
        (mIsDirty, mChangedAt) = (true, Clock.Game);
    }

    private void ShowDecals() => (_DecalLayerItem.pTexture, _DecalLayerItem.pVisible) = (pPage!.pStickers, pPage.pStickers != null);

    /// <summary>A point of the screen in pixels of the page.</summary>
    private Vector2 ToPage(Vector2 point)
    {
        var area = _CanvasItem.pRectTransform!.Rect;
        var local = _CanvasItem.Transform.ToLocal(new Vector3(_CanvasItem.ScreenToUIPoint(new Vector3(point, 0)), 0));
        return (new Vector2(local.X, local.Y) - area.Min) / area.Size * pPage!.pSize;
    }
}
