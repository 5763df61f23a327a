namespace Zidaz.Desktop;

using Silk.NET.OpenGL;
using SkiaSharp;

/// <summary>Render target on the GPU with a depth buffer. With several samples, it is anti-aliased (multisampling) when it is finished.</summary>
internal sealed class RenderTarget : GpuResource
{
    // Color and depth, four bytes each.
    private const int BytesPerPixel = 8;

    private readonly uint mDepth;
    private readonly uint mSampleBuffer;
    private readonly uint mSampleFramebuffer;
    private long mMemoryPressure;

    public RenderTarget(Gpu gpu, int width, int height, int samples = 1)
        : base(gpu)
    {
        Width = width;
        Height = height;
        Samples = samples;
        var gl = gpu.Gl;
        (Framebuffer, Texture) = gpu.CreateFramebuffer(width, height, InternalFormat.Rgba8, PixelFormat.Rgba);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)GLEnum.Linear);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)GLEnum.Linear);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)GLEnum.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)GLEnum.ClampToEdge);
        if (samples > 1)
        {
            mSampleFramebuffer = gl.GenFramebuffer();
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, mSampleFramebuffer);
            mSampleBuffer = AttachBuffer(InternalFormat.Rgba8, FramebufferAttachment.ColorAttachment0);
        }
        mDepth = AttachBuffer(InternalFormat.Depth24Stencil8, FramebufferAttachment.DepthStencilAttachment);
    }

    public int Width { get; }

    public int Height { get; }

    public int Samples { get; }

    public uint Texture { get; }

    /// <summary>Framebuffer with the finished image.</summary>
    public uint Framebuffer { get; }

    /// <summary>The finished image for reading and drawing with Skia.</summary>
    public SKImage? Image { get; set; }

    public SKSurface? Surface { get; set; }

    /// <summary>Returns the render target of a camera's texture.</summary>
    public static RenderTarget Of(Gpu gpu, CameraTexture texture)
    {
        if (texture.Store is RenderTarget known && known.Gpu == gpu)
            return known;
        texture.Store?.Dispose();
        var target = new RenderTarget(gpu, texture.Width, texture.Height, gpu.IsSoftware ? 1 : 4);
        texture.Store = target;
        // A texture that nobody destroys is left to the garbage collector, which wouldn't run for such a small object.
        target.mMemoryPressure = (long)target.Width * target.Height * BytesPerPixel * target.Samples;
        GC.AddMemoryPressure(target.mMemoryPressure);
        return target;
    }

    public void Bind()
    {
        Gpu.Gl.BindFramebuffer(
            FramebufferTarget.Framebuffer,
            mSampleFramebuffer != 0 ? mSampleFramebuffer : Framebuffer
        );
        Gpu.Gl.Viewport(0, 0, (uint)Width, (uint)Height);
    }

    /// <summary>Resolves the samples into the finished image.</summary>
    public void Resolve()
    {
        if (mSampleFramebuffer == 0)
            return;
        Gpu.Gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, mSampleFramebuffer);
        Gpu.Gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, Framebuffer);
        Gpu.Gl.BlitFramebuffer(
            0,
            0,
            Width,
            Height,
            0,
            0,
            Width,
            Height,
            ClearBufferMask.ColorBufferBit,
            BlitFramebufferFilter.Nearest
        );
    }

    /// <summary>Attaches a write-only buffer to the bound framebuffer.</summary>
    private uint AttachBuffer(InternalFormat format, FramebufferAttachment place)
    {
        var gl = Gpu.Gl;
        var buffer = gl.GenRenderbuffer();
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, buffer);
        gl.RenderbufferStorageMultisample(
            RenderbufferTarget.Renderbuffer,
            Samples > 1 ? (uint)Samples : 0,
            format,
            (uint)Width,
            (uint)Height
        );
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, place, RenderbufferTarget.Renderbuffer, buffer);
        return buffer;
    }

    protected override void Delete()
    {
        if (mMemoryPressure > 0)
            GC.RemoveMemoryPressure(mMemoryPressure);
        Gpu.Release(Image);
        Gpu.Release(Surface);
        Gpu.Gl.DeleteFramebuffer(Framebuffer);
        Gpu.Gl.DeleteTexture(Texture);
        Gpu.Gl.DeleteRenderbuffer(mDepth);
        if (mSampleFramebuffer == 0)
            return;
        Gpu.Gl.DeleteFramebuffer(mSampleFramebuffer);
        Gpu.Gl.DeleteRenderbuffer(mSampleBuffer);
    }
}
