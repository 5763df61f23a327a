namespace Zidaz.Desktop;

using Silk.NET.OpenGL;

/// <summary>
/// Cache of all static objects in front of a camera that isn't moving, including their depth. With a software renderer,
/// each frame starts with this copy and only draws what moves. So a large house takes no longer than a small one.
/// </summary>
internal sealed class StaticLayer(Gpu gpu) : IDisposable
{
    private RenderTarget? mCopy;
    private int mAppearanceHash;

    /// <summary>True if the cached image is valid.</summary>
    public bool IsValid { get; private set; }

    /// <summary>Version of the shadow map that the cached image was drawn with.</summary>
    public int ShadowVersion { get; set; }

    /// <summary>Compares the appearance of the static objects with the last frame. Returns false if it has changed.</summary>
    public bool CheckAppearance(int look)
    {
        if (look == mAppearanceHash)
            return true;
        mAppearanceHash = look;
        IsValid = false;
        return false;
    }

    /// <summary>Stores an image of all static objects.</summary>
    public void Store(RenderTarget picture)
    {
        if (mCopy is null || (mCopy.Width, mCopy.Height) != (picture.Width, picture.Height))
        {
            mCopy?.Dispose();
            mCopy = new RenderTarget(gpu, picture.Width, picture.Height);
        }
        Store(picture, new PixelRect(0, 0, picture.Width, picture.Height));
        IsValid = true;
    }

    public void Store(RenderTarget picture, PixelRect part)
    {
        Copy(picture, mCopy!, part);
        picture.Bind();
    }

    public void Restore(RenderTarget picture)
    {
        Copy(mCopy!, picture, new PixelRect(0, 0, picture.Width, picture.Height));
        picture.Bind();
    }

    public void Dispose() => mCopy?.Dispose();

    private void Copy(RenderTarget from, RenderTarget to, PixelRect part)
    {
        gpu.Gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, from.Framebuffer);
        gpu.Gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, to.Framebuffer);
        gpu.Gl.BlitFramebuffer(
            part.Left,
            part.Low,
            part.Right,
            part.High,
            part.Left,
            part.Low,
            part.Right,
            part.High,
            ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit,
            BlitFramebufferFilter.Nearest
        );
    }
}
