/*
 * Fades the picture between full and half opacity while a hint is on; Update moves the alpha each
 * frame until StopFlash restores it to full.
 */
namespace ZVQMiniGames.Calendar.Bosko;

/// <summary>Sticker with a picture of an activity. It can pulse, as a hint.</summary>
public class StickerActivity : UIWidget, ISticker
{
    private const float mFadeInAlpha = 1;
    private const float mFadeOutAlpha = .5f;
    private const float Near = .02f;
    private const float Speed = 5;

    private float mCurTarget = mFadeInAlpha;
    private bool mFlash;

    [NotInScene]
    public int pStickerID { get; set; } = -1;

    [NotInScene]
    public SoundClip? pRolloverVo { get; set; }

    public void Initialize(Vector3 place, Sprite? sprite, int stickerID)
    {
        pStickerID = stickerID;
        Owner.Name = "DefaultStickerName";
        pLocalPosition = place;
        pSprite = sprite;
    }

    public void StartFlash()
    {
        mCurTarget = mFadeOutAlpha;
        mFlash = true;
    }

    public void StopFlash()
    {
        mFlash = false;
        pAlpha = mFadeInAlpha;
    }

    protected override void Update()
    {
        base.Update();
        if (!mFlash)
            return;
        // The easing covers only part of the gap, so the pulse turns round within .02 of its
        // target.
        if (MathF.Abs(pAlpha - mCurTarget) < Near)
            mCurTarget = mCurTarget == mFadeOutAlpha ? mFadeInAlpha : mFadeOutAlpha;
        // The cap prevents overshoot in a long frame: a delta of .3 gives 1.5, cut to 1.
        pAlpha += (mCurTarget - pAlpha) * Math.Min(1, Speed * Clock.Delta);
    }
}
