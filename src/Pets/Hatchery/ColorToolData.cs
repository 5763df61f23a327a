namespace DEZidaz.Pet.Hatching;

using DEZidaz.Graphics;

/// <summary>A way to paint an egg, and the brush that shows under the finger in the chosen colour.</summary>
[SceneRecord]
public class ColorToolData
{
    /// <summary>Paints a band where the egg is touched; otherwise the whole egg is covered at once.</summary>
    public bool _IsFreePaint;

    /// <summary>What a stroke looks like, white on nothing; what covers the egg, white and grey.</summary>
    public Texture _FillMask;
    public Texture _CursorTexture;

    /// <summary>Which part of the cursor takes the colour, by its alpha.</summary>
    public Texture _CursorMask;
    public SoundClip? _SFX;

    /// <summary>How far the finger must move up or down until the next stroke, in units of the screen: patterns need their room.</summary>
    public float _Spacing = 3;

    private Bitmap mSavedBMP, mMaskBMP, mColoredBMP;
    private Sprite? mCursor;

    [NotInScene] public Texture? mColoredCursorTexture { get; private set; }
    [NotInScene] public Bitmap? mFillMaskBMP { get; private set; }

    public void Initialize()
    {
        mColoredCursorTexture = new Texture(_CursorTexture.Width, _CursorTexture.Height) { Name = "PaintCursor" };
        mSavedBMP = new Bitmap(_CursorTexture);
        mMaskBMP = new Bitmap(_CursorMask);
        mMaskBMP.SetBlendMode(BlendOp.USEALPHA, BlendOp.NONE, RepeatMode.STAMP);
        mColoredBMP = new Bitmap(mColoredCursorTexture);
        if (_FillMask != null) mFillMaskBMP = new Bitmap(_FillMask);
    }

    public void SetCursor(UIWidget? inCursor)
    {
        if (inCursor == null || mColoredCursorTexture == null) return;
        if (mCursor == null) mCursor = Sprite.Create(mColoredCursorTexture, new Rect(0, 0, mColoredCursorTexture.Width, mColoredCursorTexture.Height), new Vector2(.5f, .5f));
        UICursorManager.SetCustomCursor(null, mCursor, null, 0, 0);
    }

    /// <param name="inOneMinusMask">Colours what the pattern leaves dark.</param>
    public void SetToolColor(Color inColor, bool inOneMinusMask)
    {
        if (mColoredCursorTexture == null) return;
        mMaskBMP.ReloadPixels();
        var tint = inColor.WithAlpha(1);
        if (!_IsFreePaint && mFillMaskBMP != null)
        {
            mFillMaskBMP.SetBlendMode(BlendOp.REPLACE, BlendOp.NONE, RepeatMode.REPEAT);
            mFillMaskBMP.BlitTo(mMaskBMP, default, new Rect(0, 0, mMaskBMP._Width, mMaskBMP._Height));
        }
        var pixels = mMaskBMP._Colors;
        for (var i = 0; i < pixels.Length; i++)
        {
            pixels[i] = inOneMinusMask && !_IsFreePaint
                ? new Color(inColor.R * (1 - pixels[i].R), inColor.G * (1 - pixels[i].G), inColor.B * (1 - pixels[i].B), pixels[i].A)
                : pixels[i] * tint;
        }
        ShowColored();
    }

    /// <summary>Another pattern for the same tool.</summary>
    public void ChangeFillMask(Texture inTexture)
    {
        _FillMask = inTexture;
        mFillMaskBMP = new Bitmap(inTexture);
        mFillMaskBMP.SetBlendMode(BlendOp.REPLACE, BlendOp.NONE, RepeatMode.REPEAT);
        if (mColoredCursorTexture == null) return;
        mFillMaskBMP.BlitTo(mMaskBMP, default, new Rect(0, 0, 50, 50));
        ShowColored();
    }

    private void ShowColored()
    {
        mColoredBMP.LoadPixels(mSavedBMP);
        mMaskBMP.BlitTo(mColoredBMP, 0, 0);
        mColoredBMP.Apply();
    }
}
