namespace Zidaz;

using System.Runtime.InteropServices;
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

    internal override void CopyTo(ref Color32[] buffer)
    {
        if (mFrame == null)
            base.CopyTo(ref buffer);
        else
            Flip(MemoryMarshal.Cast<byte, Color32>(mFrame.GetPixelSpan()), Reserve(ref buffer), Width);
    }

    protected override void OnDestroy()
    {
        mImage?.Dispose();
        mImage = null;
        mFrame = null;
        base.OnDestroy();
    }
}
