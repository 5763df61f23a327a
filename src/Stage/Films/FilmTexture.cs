namespace Zidaz;

using SkiaSharp;

/// <summary>The picture that a film shows now. Its pixels belong to the film and are only borrowed.</summary>
internal sealed class FilmTexture() : Texture(1, 1)
{
    private SKBitmap? mFrame;
    private int mIndex = -1;
    private SKImage? mImage;

    internal override SKImage Image => mImage ?? base.Image;

    /// <summary>Shows another picture; the one before must live until then.</summary>
    /// <param name="index">Its number; black without one.</param>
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
