namespace Zidaz.Desktop;

using Silk.NET.OpenGL;

/// <summary>
/// Cache of all static objects in front of a camera that isn't moving, including their depth. With a software renderer,
/// each frame starts with this copy and only draws what moves. So a large house takes no longer than a small one.
/// </summary>
internal sealed class StillLayer(Gpu gpu) : IDisposable
{
    private GpuTarget? mCopy;
    private int mLook;

    /// <summary>True if the cached image is valid.</summary>
    public bool IsKept { get; private set; }

    /// <summary>Version of the shadow map that the cached image was drawn with.</summary>
    public int Shadows { get; set; }

    /// <summary>Compares the appearance of the static objects with the last frame. Returns false if it has changed.</summary>
    public bool Follow(int look)
    {
        if (look == mLook)
            return true;
        mLook = look;
        IsKept = false;
        return false;
    }

    /// <summary>Stores an image of all static objects.</summary>
    public void Keep(GpuTarget picture)
    {
        if (mCopy is null || (mCopy.Width, mCopy.Height) != (picture.Width, picture.Height))
        {
            mCopy?.Dispose();
            mCopy = new GpuTarget(gpu, picture.Width, picture.Height);
        }
        Keep(picture, new Patch(0, 0, picture.Width, picture.Height));
        IsKept = true;
    }

    public void Keep(GpuTarget picture, Patch part)
    {
        Copy(picture, mCopy!, part);
        picture.Bind();
    }

    public void Show(GpuTarget picture)
    {
        Copy(mCopy!, picture, new Patch(0, 0, picture.Width, picture.Height));
        picture.Bind();
    }

    public void Dispose() => mCopy?.Dispose();

    private void Copy(GpuTarget from, GpuTarget to, Patch part)
    {
        gpu.Gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, from.Frame);
        gpu.Gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, to.Frame);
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
