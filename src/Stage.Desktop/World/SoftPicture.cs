namespace Zidaz.Desktop;

using Silk.NET.OpenGL;

/// <summary>
/// The finished picture of the worlds for machines without a real GPU. It lies in memory as the window does, so that showing it is a mere copy.
/// </summary>
internal sealed class SoftPicture : GpuThing
{
    private readonly uint mTexture;
    private readonly uint mFrame;

    public SoftPicture(Gpu gpu, int width, int height)
        : base(gpu)
    {
        Width = width;
        Height = height;
        // Only the format without a size takes over the order of the colours, which is that of windows.
        (mFrame, mTexture) = gpu.MakeFrame(width, height, InternalFormat.Rgba, PixelFormat.Bgra);
    }

    public int Width { get; }

    public int Height { get; }

    /// <summary>Takes over a picture of the same size.</summary>
    public void Take(GpuTarget picture, SoftEdges edges, bool softens) =>
        edges.Copy(picture, Width, Height, mTexture, isForWindow: true, softens);

    public void Show(uint frame, PictureArea area)
    {
        Gpu.Gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, mFrame);
        Gpu.Gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, frame);
        Gpu.Gl.BlitFramebuffer(
            0,
            0,
            Width,
            Height,
            area.Left,
            area.Low + area.Height,
            area.Left + area.Width,
            area.Low,
            ClearBufferMask.ColorBufferBit,
            Width == area.Width ? BlitFramebufferFilter.Nearest : BlitFramebufferFilter.Linear
        );
    }

    protected override void Delete()
    {
        Gpu.Gl.DeleteFramebuffer(mFrame);
        Gpu.Gl.DeleteTexture(mTexture);
    }
}
