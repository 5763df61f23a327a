namespace Zidaz.Desktop;

using Silk.NET.OpenGL;
using SkiaSharp;

/// <summary>
/// Renderer for 2D screens, on which canvases cover a plain background. The image is kept, and only the dirty
/// rectangles are painted again. The rearmost canvas has an image of its own, so that the background of a game isn't
/// repainted for everything that moves in front of it.
/// </summary>
internal sealed class FlatScreenPainter(Gpu gpu, CanvasModelPainter models, Func<RenderTarget, SKSurface> surfaceOf)
{
    private readonly DirtyRectTracker mBackdropTracker = new();
    private readonly DirtyRectTracker mTracker = new();
    private readonly SKPictureRecorder mBackdropRecorder = new();
    private readonly SKPictureRecorder mRecorder = new();

    /// <summary>Dirty rectangles of the last frame, from the upper left corner.</summary>
    private readonly List<PixelRect> mDirtyRects = [];
    private RenderTarget? mBackdrop;
    private RenderTarget? mTarget;
    private SKColor mBackground;

    /// <summary>Paints a frame. Returns false if nothing has changed.</summary>
    public bool Paint(Viewport area, SKColor background, bool hasNewModels)
    {
        models.BeginFlat(area with { Left = 0, Low = 0 }, hasNewModels);
        // Drawing is recorded first, because the changed areas are only known after all graphics have been visited.
        var whole = new SKRect(0, 0, area.Width, area.Height);
        CanvasPainter.Paint(
            mBackdropRecorder.BeginRecording(whole),
            area.Scale,
            tracker: mBackdropTracker,
            above: (mRecorder.BeginRecording(whole), mTracker)
        );
        using var backdrop = mBackdropRecorder.EndRecording();
        using var picture = mRecorder.EndRecording();
        mDirtyRects.Clear();
        if (
            mBackdrop is null
            || mTarget is null
            || (mTarget.Width, mTarget.Height, mBackground) != (area.Width, area.Height, background)
        )
        {
            Invalidate();
            mBackdrop = new RenderTarget(gpu, area.Width, area.Height);
            mTarget = new RenderTarget(gpu, area.Width, area.Height);
            mBackground = background;
            mDirtyRects.Add(new PixelRect(0, 0, area.Width, area.Height));
        }
        mBackdropTracker.ReportChanges(AddDirtyRect);
        if (mDirtyRects.Count > 0)
            Paint(backdrop, mBackdrop, background);
        mTracker.ReportChanges(AddDirtyRect);
        if (mDirtyRects.Count == 0)
            return false;
        Copy(mBackdrop, mTarget.Framebuffer);
        Paint(picture, mTarget, null);
        return true;
    }

    private void AddDirtyRect(SKRectI changed) =>
        PixelRect.AddMerged(mDirtyRects, new PixelRect(changed.Left, changed.Top, changed.Right, changed.Bottom));

    private void Paint(SKPicture picture, RenderTarget target, SKColor? background)
    {
        var surface = surfaceOf(target);
        foreach (var part in mDirtyRects)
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
    private void Copy(RenderTarget picture, uint frame, int left = 0, int low = 0)
    {
        var gl = gpu.Gl;
        gl.Disable(EnableCap.ScissorTest);
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, picture.Framebuffer);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, frame);
        foreach (var part in mDirtyRects)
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
    public void Present(Viewport area, bool isWhole)
    {
        if (isWhole || !gpu.KeepsWindow)
        {
            var gl = gpu.Gl;
            gl.Disable(EnableCap.ScissorTest);
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
            gl.ClearColor(0, 0, 0, 1);
            gl.Clear(ClearBufferMask.ColorBufferBit);
            mDirtyRects.Clear();
            mDirtyRects.Add(new PixelRect(0, 0, area.Width, area.Height));
        }
        Copy(mTarget!, 0, area.Left, area.Low);
    }

    /// <summary>Discards the image, so that the next frame is painted completely.</summary>
    public void Invalidate()
    {
        mBackdrop?.Dispose();
        mBackdrop = null;
        mTarget?.Dispose();
        mTarget = null;
    }
}
