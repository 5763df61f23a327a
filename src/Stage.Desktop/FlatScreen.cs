namespace Zidaz.Desktop;

using Silk.NET.OpenGL;
using SkiaSharp;

/// <summary>
/// The picture of a screen on which canvases lie before a plain colour. It is kept, and only the parts that have changed are
/// painted anew. The rearmost canvas is kept by itself, too: the wall behind a game needn't be painted for those who move before it.
/// </summary>
internal sealed class FlatScreen(Gpu gpu, CanvasModels models, Func<GpuTarget, SKSurface> surfaceOf)
{
    private readonly PictureTrace mWallTrace = new();
    private readonly PictureTrace mTrace = new();
    private readonly SKPictureRecorder mWallRecorder = new();
    private readonly SKPictureRecorder mRecorder = new();

    /// <summary>What the last painting has changed, from the upper left.</summary>
    private readonly List<Patch> mParts = [];
    private GpuTarget? mWall;
    private GpuTarget? mTarget;
    private SKColor mBackground;

    /// <summary>False if the picture is still the same.</summary>
    public bool Paint(PictureArea area, SKColor background, bool hasNewModels)
    {
        models.BeginFlat(area with { Left = 0, Low = 0 }, hasNewModels);
        // What to paint is known only when all have told what they would draw.
        var whole = new SKRect(0, 0, area.Width, area.Height);
        CanvasPainter.Paint(
            mWallRecorder.BeginRecording(whole),
            area.Scale,
            trace: mWallTrace,
            above: (mRecorder.BeginRecording(whole), mTrace)
        );
        using var wall = mWallRecorder.EndRecording();
        using var picture = mRecorder.EndRecording();
        mParts.Clear();
        if (
            mWall is null
            || mTarget is null
            || (mTarget.Width, mTarget.Height, mBackground) != (area.Width, area.Height, background)
        )
        {
            Forget();
            mWall = new GpuTarget(gpu, area.Width, area.Height);
            mTarget = new GpuTarget(gpu, area.Width, area.Height);
            mBackground = background;
            mParts.Add(new Patch(0, 0, area.Width, area.Height));
        }
        mWallTrace.TellChanges(Join);
        if (mParts.Count > 0)
            Paint(wall, mWall, background);
        mTrace.TellChanges(Join);
        if (mParts.Count == 0)
            return false;
        Copy(mWall, mTarget.Frame);
        Paint(picture, mTarget, null);
        return true;
    }

    private void Join(SKRectI changed) =>
        Patch.Join(mParts, new Patch(changed.Left, changed.Top, changed.Right, changed.Bottom));

    private void Paint(SKPicture picture, GpuTarget target, SKColor? background)
    {
        var surface = surfaceOf(target);
        foreach (var part in mParts)
        {
            using var restored = new SKAutoCanvasRestore(surface.Canvas);
            surface.Canvas.ClipRect(new SKRect(part.Left, part.Low, part.Right, part.High));
            if (background is { } color)
                surface.Canvas.Clear(color);
            surface.Canvas.DrawPicture(picture);
        }
        surface.Flush();
    }

    /// <summary>Copies the parts to another frame, in which the picture's lower left corner stands at a place of its own.</summary>
    private void Copy(GpuTarget picture, uint frame, int left = 0, int low = 0)
    {
        var gl = gpu.Gl;
        gl.Disable(EnableCap.ScissorTest);
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, picture.Frame);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, frame);
        foreach (var part in mParts)
        {
            var bottom = picture.Height - part.High;
            var top = picture.Height - part.Low;
            gl.BlitFramebuffer(
                part.Left,
                bottom,
                part.Right,
                top,
                left + part.Left,
                low + bottom,
                left + part.Right,
                low + top,
                ClearBufferMask.ColorBufferBit,
                BlitFramebufferFilter.Nearest
            );
        }
    }

    /// <summary>Copies the picture to the window.</summary>
    /// <param name="isWhole">The window doesn't show the picture before this one.</param>
    public void Show(PictureArea area, bool isWhole)
    {
        if (isWhole || !gpu.KeepsWindow)
        {
            var gl = gpu.Gl;
            gl.Disable(EnableCap.ScissorTest);
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
            gl.ClearColor(0, 0, 0, 1);
            gl.Clear(ClearBufferMask.ColorBufferBit);
            mParts.Clear();
            mParts.Add(new Patch(0, 0, area.Width, area.Height));
        }
        Copy(mTarget!, 0, area.Left, area.Low);
    }

    /// <summary>The next picture is painted as a whole.</summary>
    public void Forget()
    {
        mWall?.Dispose();
        mWall = null;
        mTarget?.Dispose();
        mTarget = null;
    }
}
