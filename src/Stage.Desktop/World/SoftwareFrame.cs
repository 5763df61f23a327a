namespace Zidaz.Desktop;

using Silk.NET.OpenGL;

/// <summary>
/// Finished image of the 3D worlds for machines without a real GPU. It has the same memory layout as the window, so
/// that displaying it is a simple copy.
/// </summary>
internal sealed class SoftwareFrame : GpuResource
{
    private readonly uint mTexture;
    private readonly uint mFrame;

    public SoftwareFrame(Gpu gpu, int width, int height)
        : base(gpu)
    {
        Width = width;
        Height = height;
        // Only the unsized format keeps the channel order of the window (BGRA).
        (mFrame, mTexture) = gpu.CreateFramebuffer(width, height, InternalFormat.Rgba, PixelFormat.Bgra);
    }

    public int Width { get; }

    public int Height { get; }

    /// <summary>Copies an image of the same size.</summary>
    public void CopyFrom(RenderTarget picture, SoftwareAntiAliasing edges, bool softens) =>
        edges.Copy(picture, Width, Height, mTexture, isForWindow: true, softens);

    public void Present(uint frame, Viewport area)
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
