namespace DEZidaz.Graphics;

/// <summary>Base class of painting tools. The mouse cursor shows the tool dipped into the selected color.</summary>
[SceneRecord]
public abstract class ColorTool
{
    /// <summary>True if the tool paints where it touches, false if it fills a whole area.</summary>
    public bool _IsFreePaint;

    /// <summary>Shape of the brush, or pattern that fills an area.</summary>
    public Texture _FillMask;
    public Texture _CursorTexture;

    /// <summary>Mask for the cursor: its alpha channel marks the part that takes the color.</summary>
    public Texture _CursorMask;
    public SoundClip? _SFX;

    private Bitmap mSavedBMP;
    private Bitmap mMaskBMP;
    private Bitmap mColoredBMP;
    private Sprite? mCursor;

    [NotInScene]
    public Texture? mColoredCursorTexture { get; private set; }

    [NotInScene]
    public Bitmap? mFillMaskBMP { get; private set; }

    public void Initialize()
    {
        mColoredCursorTexture = new Texture(_CursorTexture.Width, _CursorTexture.Height) { Name = "PaintCursor" };
        mSavedBMP = new Bitmap(_CursorTexture);
        mMaskBMP = new Bitmap(_CursorMask);
        mMaskBMP.SetBlendMode(BlendOp.USEALPHA, BlendOp.NONE, RepeatMode.STAMP);
        mColoredBMP = new Bitmap(mColoredCursorTexture);
        if (_FillMask != null)
            mFillMaskBMP = new Bitmap(_FillMask);
    }

    public void SetCursor(UIWidget? inCursor)
    {
        if (inCursor == null || mColoredCursorTexture == null)
            return;
        if (mCursor == null)
            mCursor = Sprite.Create(
                mColoredCursorTexture,
                new Rect(0, 0, mColoredCursorTexture.Width, mColoredCursorTexture.Height),
                new Vector2(.5f, .5f)
            );
        UICursorManager.SetCustomCursor(null, mCursor, null, 0, 0);
    }

    /// <param name="inOneMinusMask">Inverts the pattern, so that its dark parts are colored.</param>
    public void SetToolColor(Color inColor, bool inOneMinusMask)
    {
        if (mColoredCursorTexture == null)
            return;
        mMaskBMP.ReloadPixels();
        var tint = inColor.WithAlpha(1);
        if (!_IsFreePaint)
            CoverMask();
        var pixels = mMaskBMP._Colors;
        for (var i = 0; i < pixels.Length; i++)
        {
            pixels[i] =
                inOneMinusMask && !_IsFreePaint
                    ? new Color(
                        inColor.R * (1 - pixels[i].R),
                        inColor.G * (1 - pixels[i].G),
                        inColor.B * (1 - pixels[i].B),
                        pixels[i].A
                    )
                    : pixels[i] * tint;
        }
        ShowColored();
    }

    /// <summary>Changes the pattern of the tool.</summary>
    public void ChangeFillMask(Texture inTexture)
    {
        _FillMask = inTexture;
        mFillMaskBMP = new Bitmap(inTexture);
        if (mColoredCursorTexture == null)
            return;
        CoverMask();
        ShowColored();
    }

    private void CoverMask()
    {
        if (mFillMaskBMP == null)
            return;
        mFillMaskBMP.SetBlendMode(BlendOp.REPLACE, BlendOp.NONE, RepeatMode.REPEAT);
        mFillMaskBMP.BlitTo(mMaskBMP, default, new Rect(0, 0, mMaskBMP._Width, mMaskBMP._Height));
    }

    private void ShowColored()
    {
        mColoredBMP.LoadPixels(mSavedBMP);
        mMaskBMP.BlitTo(mColoredBMP, 0, 0);
        mColoredBMP.Apply();
    }
}
