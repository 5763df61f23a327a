namespace Zidaz.Desktop;

using Silk.NET.OpenGL;
using SkiaSharp;

/// <summary>
/// The picture of a screen on which canvases lie before a plain colour. It is kept, and only the parts that have changed are
/// painted anew.
/// </summary>
internal sealed class FlatScreen(Gpu gpu, CanvasModels models, Func<GpuTarget, SKSurface> surfaceOf)
{
    private readonly PictureTrace mTrace = new();
    private readonly SKPictureRecorder mRecorder = new();

    /// <summary>What the last painting has changed, from the upper left.</summary>
    private readonly List<Patch> mParts = [];
    private GpuTarget? mTarget;
    private SKColor mBackground;

    /// <summary>False if the picture is still the same.</summary>
    public bool Paint(PictureArea area, SKColor background)
    {
        models.Begin(area with { Left = 0, Low = 0 }, 0);
        // What to paint is known only when all have told what they would draw.
        CanvasPainter.Paint(
            mRecorder.BeginRecording(new SKRect(0, 0, area.Width, area.Height)),
            area.Scale,
            trace: mTrace
        );
        using var picture = mRecorder.EndRecording();
        mParts.Clear();
        if (
            mTarget is not null
            && (mTarget.Width, mTarget.Height, mBackground) == (area.Width, area.Height, background)
        )
        {
            mTrace.TellChanges(changed =>
                Patch.Join(mParts, new Patch(changed.Left, changed.Top, changed.Right, changed.Bottom))
            );
        }
        else
        {
            Forget();
            mTarget = new GpuTarget(gpu, area.Width, area.Height);
            mBackground = background;
            mParts.Add(new Patch(0, 0, area.Width, area.Height));
        }
        if (mParts.Count == 0)
            return false;

        var surface = surfaceOf(mTarget);
        foreach (var part in mParts)
        {
            using var restored = new SKAutoCanvasRestore(surface.Canvas);
            surface.Canvas.ClipRect(new SKRect(part.Left, part.Low, part.Right, part.High));
            surface.Canvas.Clear(background);
            surface.Canvas.DrawPicture(picture);
        }
        surface.Flush();
        return true;
    }

    /// <summary>Copies the picture to the window.</summary>
    /// <param name="isWhole">The window doesn't show the picture before this one.</param>
    public void Show(PictureArea area, bool isWhole)
    {
        var gl = gpu.Gl;
        gl.Disable(EnableCap.ScissorTest);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        if (isWhole || !gpu.KeepsWindow)
        {
            gl.ClearColor(0, 0, 0, 1);
            gl.Clear(ClearBufferMask.ColorBufferBit);
            mParts.Clear();
            mParts.Add(new Patch(0, 0, area.Width, area.Height));
        }
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, mTarget!.Frame);
        foreach (var part in mParts)
        {
            var low = area.Height - part.High;
            var high = area.Height - part.Low;
            gl.BlitFramebuffer(
                part.Left,
                low,
                part.Right,
                high,
                area.Left + part.Left,
                area.Low + low,
                area.Left + part.Right,
                area.Low + high,
                ClearBufferMask.ColorBufferBit,
                BlitFramebufferFilter.Nearest
            );
        }
    }

    /// <summary>The next picture is painted as a whole.</summary>
    public void Forget()
    {
        mTarget?.Dispose();
        mTarget = null;
    }
}
