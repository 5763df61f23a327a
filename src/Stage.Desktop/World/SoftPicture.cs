namespace Zidaz.Desktop;

using Silk.NET.OpenGL;

/// <summary>
/// The finished picture of the worlds for machines without a real GPU. It lies in memory as the window does, so that showing it is a mere copy.
/// </summary>
internal sealed unsafe class SoftPicture : GpuThing
{
    private readonly uint mTexture;
    private readonly uint mFrame;

    public SoftPicture(Gpu gpu, int width, int height)
        : base(gpu)
    {
        Width = width;
        Height = height;
        var gl = gpu.Gl;
        mTexture = gl.GenTexture();
        gpu.Bind(0, mTexture);
        // Only the format without a size takes over the order of the colours, which is that of windows.
        gl.TexImage2D(
            TextureTarget.Texture2D,
            0,
            InternalFormat.Rgba,
            (uint)width,
            (uint)height,
            0,
            PixelFormat.Bgra,
            PixelType.UnsignedByte,
            null
        );
        mFrame = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, mFrame);
        gl.FramebufferTexture2D(
            FramebufferTarget.Framebuffer,
            FramebufferAttachment.ColorAttachment0,
            TextureTarget.Texture2D,
            mTexture,
            0
        );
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
