namespace Zidaz.Desktop;

using Silk.NET.OpenGL;

/// <summary>
/// All that stands still before a resting camera, with its depths. Where the processor draws by itself, pictures begin with this copy and
/// draw only what moves: a large house then costs no more than a small one.
/// </summary>
internal sealed class StillLayer(Gpu gpu) : IDisposable
{
    private GpuTarget? mCopy;
    private int mLook;

    /// <summary>It can be shown.</summary>
    public bool IsKept { get; private set; }

    /// <summary>The version of the map whose shadows lie on it.</summary>
    public int Shadows { get; set; }

    /// <summary>Notes how all of it looks now; false as long as that still changes from picture to picture.</summary>
    public bool Follow(int look)
    {
        if (look == mLook)
            return true;
        mLook = look;
        IsKept = false;
        return false;
    }

    /// <summary>Takes over a picture of all that stands still.</summary>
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
