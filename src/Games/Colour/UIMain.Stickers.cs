namespace ZVQMiniGames.ArtStudio;

using DEZidaz.Tween;

/// <summary>
/// Stickers are dragged, and land where the finger is lifted. One that is only tapped stays picked up until the next tap, which puts it
/// down on the page or, next to it, throws it away.
/// </summary>
public partial class UIMain
{
    private const int PraisedDecals = 5;
    private const float HeldAlpha = .7f;

    /// <summary>Scale to which a sticker pulses while it is picked up.</summary>
    private const float Swelling = 1.12f;
    private const float SwellTime = .45f;

    /// <summary>Distance that a finger may slip during a tap, in pixels of a full-size page.</summary>
    private const float Slip = 24;

    /// <summary>Longest time in seconds from putting a sticker down to the second half of a double tap.</summary>
    private const float DoubleTap = .5f;

    /// <summary>Size of a new sticker, in pixels of a full-size page.</summary>
    public float _DecalSize = 118;
    public int _DecalLimit = 30;
    public LocaleString _DecalLimitExceededText = new("The page is full of stickers.");

    private ArtDecalData? mHeld;

    /// <summary>ID of the finger that drags the sticker, or -1.</summary>
    private int mHolder = -1;

    /// <summary>Offset from the finger to the sticker's center, in pixels of the page.</summary>
    private Vector2 mGrip;

    /// <summary>Point where a sticker of the page was touched. Null for a new one, and once the finger has been lifted.</summary>
    private Vector2? mPickedAt;

    /// <summary>Where and when the last sticker was put down.</summary>
    private (Vector2 Place, double Time) mPutDown;

    /// <summary>Selects a kind of sticker; each touch of the page then adds one.</summary>
    public void SetStamp(Sprite decal)
    {
        TakeChoice(PaintTool.STAMP, decal);
        SetTextureCursor(decal.Texture!, new Vector2(pDecalSize));
        Effects.Play(mUISoundFXs._NewStickerSelectedSFX);
    }

    protected override void OnPress(UIWidget widget, bool isPressed, PointerEvent eventData)
    {
        base.OnPress(widget, isPressed, eventData);
        if (!isPressed || widget != _BackgroundWidget || pIsBusy || mHeld == null && pTool != PaintTool.STAMP)
            return;
        Effects.Play(mUISoundFXs._DiscardDecalSFX);
        if (mHeld != null)
            PutDown(null);
        else
            ResetTool();
    }

    /// <summary>Shows a sticker under the pointer, in the same size as on the page.</summary>
    private void SetTextureCursor(Texture texture, Vector2 size)
    {
        SetCursor(Custom, new Vector2(.5f));
        UICursorManager.SetCustomCursor(null, texture.ToSprite(new Vector2(.5f)), null, 0, 0);
        if (UICursorManager.GetCursorItem() is not { } cursor)
            return;
        cursor.pSize = size * pScale;
        cursor.pAlpha = HeldAlpha;
        cursor.AttachToPointer(mGrip * pScale, mHolder);
        ShowCursor();
    }

    private float pDecalSize => _DecalSize * pPage!.pDetail;

    private Vector2 pScale => _CanvasItem.pRectTransform!.Size / pPage!.mDrawingCanvasSize;

    /// <summary>Picks up the sticker under a finger, or else a new one, which then follows the finger.</summary>
    private void TakeUp(int finger, Vector2 place)
    {
        if (mHolder >= 0 || mHeld == null && IsEager(place))
            return;
        if (mHeld == null && !PickUp(place) && !MakeNew())
            return;
        mHolder = finger;
        SetTextureCursor(mHeld!.mTexture!, mHeld.mRect.Size);
    }

    /// <summary>True for the second half of a double tap, which would pick up the sticker that the first one has put down.</summary>
    private bool IsEager(Vector2 place)
    {
        if (Clock.Game > mPutDown.Time + DoubleTap || Vector2.Distance(place, mPutDown.Place) > Slip * pPage!.pDetail)
            return false;
        mPutDown.Time = Clock.Game;
        return true;
    }

    private bool PickUp(Vector2 place)
    {
        var page = pPage!;
        if (!page.mPaintData.mDecals.Exists(decal => decal.Covers(place)))
            return false;
        page.AddEraserBuffer(TextureLayer.DECAL);
        // Work on a copy, as the undo history needs the original in its old place.
        mHeld = page.mPaintData.Pickup(place.X, place.Y)!.Copy();
        mGrip = mHeld.mRect.Center - place;
        mPickedAt = place;
        page.RegenerateDecalLayer();
        return true;
    }

    private bool MakeNew()
    {
        if (pPage!.mPaintData.mDecals.Count >= _DecalLimit)
        {
            GameUtilities.Tell(_DecalLimitExceededText.GetLocalizedString(), voice: mUISoundFXs._InvalidStickerStampVO);
            return false;
        }
        pPage.AddEraserBuffer(TextureLayer.DECAL);
        mHeld = new ArtDecalData { mRect = new Rect(0, 0, pDecalSize, pDecalSize) };
        mHeld.ChangeTexture(pStampTexture!);
        mGrip = default;
        mPickedAt = null;
        return true;
    }

    private void Lift(Vector2 place)
    {
        mHolder = -1;
        var isTap = mPickedAt is { } picked && Vector2.Distance(picked, place) < Slip * pPage!.pDetail;
        mPickedAt = null;
        if (!isTap)
        {
            PutDown(place);
            return;
        }
        ShowSteps();
        Effects.Play(mUISoundFXs._NewStickerSelectedSFX);
        // A mouse pointer carries it along; on a touch screen it waits where it is.
        SetTextureCursor(mHeld!.mTexture!, mHeld.mRect.Size);
        if (UICursorManager.GetCursorItem() is { } cursor)
            Tween.ScaleTo(
                cursor.Owner,
                Vector3.One,
                new Vector3(Swelling),
                new TweenParam(SwellTime, -1, true, EaseType.EaseInOutSine)
            );
    }

    /// <summary>Puts the sticker down, or throws it away if the place is outside the page or null.</summary>
    private void PutDown(Vector2? place)
    {
        var decal = mHeld!;
        var page = pPage!;
        mHeld = null;
        if (place is { } finger && page.Contains(finger))
        {
            page.AddDecal(decal.mTexture!, finger + mGrip - decal.mRect.Size / 2, decal.mRect.Size);
            mPutDown = (finger, Clock.Game);
            Effects.Play(mUISoundFXs._StickerStampSFX);
            if (page.mPaintData.mDecals.Count % PraisedDecals == 0)
                Speech.Say(mUISoundFXs._Add5thDecalVO);
        }
        else if (place != null)
            Effects.Play(mUISoundFXs._DiscardDecalSFX);
        Note();
        ShowHand();
    }

    /// <summary>Returns a sticker that is picked up to its old place. False if there is none.</summary>
    private bool PutBack()
    {
        if (mHeld == null)
            return false;
        mHeld = null;
        mHolder = -1;
        pPage!.Undo();
        ShowSteps();
        ShowHand();
        return true;
    }

    /// <summary>Shows the next new sticker under the pointer, if that kind of tool is selected.</summary>
    private void ShowHand()
    {
        mGrip = default;
        if (pTool == PaintTool.STAMP && pStampTexture != null)
            SetTextureCursor(pStampTexture, new Vector2(pDecalSize));
        else
            SetCursor(UICursorManager.DefaultCursor, default);
        ShowCursor();
    }
}
