namespace Zidaz.Desktop;

using Silk.NET.OpenGL;
using SkiaSharp;

/// <summary>
/// Renderer for 2D screens, on which canvases cover a plain background. The image is kept, and only the dirty
/// rectangles are painted again. The rearmost canvas has an image of its own, so that the background of a game isn't
/// repainted for everything that moves in front of it.
/// </summary>
internal sealed class FlatScreen(Gpu gpu, CanvasModels models, Func<GpuTarget, SKSurface> surfaceOf)
{
    private readonly PictureTrace mWallTrace = new();
    private readonly PictureTrace mTrace = new();
    private readonly SKPictureRecorder mWallRecorder = new();
    private readonly SKPictureRecorder mRecorder = new();

    /// <summary>Dirty rectangles of the last frame, from the upper left corner.</summary>
    private readonly List<Patch> mParts = [];
    private GpuTarget? mWall;
    private GpuTarget? mTarget;
    private SKColor mBackground;

    /// <summary>Paints a frame. Returns false if nothing has changed.</summary>
    public bool Paint(PictureArea area, SKColor background, bool hasNewModels)
    {
        models.BeginFlat(area with { Left = 0, Low = 0 }, hasNewModels);
        // Drawing is recorded first, because the changed areas are only known after all graphics have been visited.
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

    /// <summary>Copies the dirty rectangles to another framebuffer, at an offset.</summary>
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
    /// <param name="isWhole">True if the window doesn't show the previous frame.</param>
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

    /// <summary>Discards the image, so that the next frame is painted completely.</summary>
    public void Forget()
    {
        mWall?.Dispose();
        mWall = null;
        mTarget?.Dispose();
        mTarget = null;
    }
}
