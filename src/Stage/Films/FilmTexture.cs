namespace Zidaz;

using SkiaSharp;

/// <summary>Texture with the current frame of a film. Uses the pixels of the decoder's buffer directly.</summary>
internal sealed class FilmTexture() : Texture(1, 1)
{
    private SKBitmap? mFrame;
    private int mIndex = -1;
    private SKImage? mImage;

    internal override SKImage Image => mImage ?? base.Image;

    /// <summary>Displays another frame. The previous one must stay valid until then.</summary>
    /// <param name="index">Index of the frame. Ignored if the frame is null, which shows black.</param>
    public void Show(SKBitmap? frame, int index)
    {
        if (frame != null && index == mIndex)
            return;
        mFrame = frame;
        mIndex = index;
        mImage?.Dispose();
        mImage = frame == null ? null : SKImage.FromPixels(frame.PeekPixels());
        if (frame != null)
        {
            Changed(frame.Width, frame.Height);
            return;
        }
        Resize(1, 1);
        SetPixel(0, 0, Color.Black);
        Apply();
    }

    internal override bool CopyTo(ref Color32[] pixels)
    {
        if (mFrame == null)
            return false;
        if (pixels.Length < Width * Height)
            pixels = new Color32[Width * Height];
        Flip(
            System.Runtime.InteropServices.MemoryMarshal.Cast<byte, Color32>(mFrame.GetPixelSpan()),
            pixels.AsSpan(0, Width * Height),
            Width
        );
        return true;
    }

    protected override void OnDestroy()
    {
        mImage?.Dispose();
        mImage = null;
        mFrame = null;
        base.OnDestroy();
    }
}
