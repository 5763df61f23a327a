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

    /// <summary>Where shadows of those who move lie on it.</summary>
    public List<Patch> Shaded { get; } = [];

    /// <summary>Notes how all of it looks now; false as long as that still changes from picture to picture.</summary>
    public bool Follow(int look)
    {
        if (look == mLook)
            return true;
        mLook = look;
        IsKept = false;
        return false;
    }

    public void Keep(GpuTarget picture, List<Patch> shaded)
    {
        Shaded.Clear();
        Shaded.AddRange(shaded);
        if (mCopy is null || (mCopy.Width, mCopy.Height) != (picture.Width, picture.Height))
        {
            mCopy?.Dispose();
            mCopy = new GpuTarget(gpu, picture.Width, picture.Height);
        }
        Copy(picture, mCopy);
        picture.Bind();
        IsKept = true;
    }

    public void Show(GpuTarget picture)
    {
        Copy(mCopy!, picture);
        picture.Bind();
    }

    public void Dispose() => mCopy?.Dispose();

    private void Copy(GpuTarget from, GpuTarget to)
    {
        gpu.Gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, from.Frame);
        gpu.Gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, to.Frame);
        gpu.Gl.BlitFramebuffer(
            0,
            0,
            from.Width,
            from.Height,
            0,
            0,
            to.Width,
            to.Height,
            ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit,
            BlitFramebufferFilter.Nearest
        );
    }
}
