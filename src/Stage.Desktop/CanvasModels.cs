namespace Zidaz.Desktop;

using Silk.NET.OpenGL;
using SkiaSharp;

/// <summary>
/// Models, sprites, lines and particles among widgets. Those of a canvas are drawn into one transparent picture of the screen's
/// size, of which each then shows its piece; so clips, opacity and widgets above them just work.
/// </summary>
internal sealed class CanvasModels(Gpu gpu, WorldPainter world, Func<GpuTarget, SKImage> look) : ICanvasModels
{
    private readonly List<GpuTarget> mTargets = [];
    private readonly Dictionary<Renderer, (GpuTarget Target, SKRectI Piece)> mPieces = [];
    private readonly Camera mScreenEye = MakeScreenEye();
    private PictureArea mArea;
    private int mUsed, mTop;

    /// <summary>Begins the picture of a screen or of a camera's texture.</summary>
    /// <param name="top">Pixels above it on its surface.</param>
    public void Begin(PictureArea area, int top)
    {
        (mArea, mTop, mUsed) = (area, top, 0);
        mPieces.Clear();
    }

    public void Prepare(Canvas canvas, IReadOnlyList<Renderer> renderers)
    {
        var camera = canvas.Camera ?? mScreenEye;
        var whole = new SKRectI(0, 0, mArea.Width, mArea.Height);
        var used = SKRectI.Empty;
        var target = NextTarget();
        world.Refresh(renderers);
        foreach (var renderer in renderers)
        {
            var piece = PieceOf(camera, Standing.Of(renderer).Box);
            piece.Intersect(whole);
            if (piece.IsEmpty) continue;
            mPieces[renderer] = (target, piece);
            used = used.IsEmpty ? piece : SKRectI.Union(used, piece);
        }
        if (used.IsEmpty) return;
        mUsed++;

        target.Bind();
        var gl = gpu.Gl;
        gpu.BeginWorld();
        gl.Enable(EnableCap.ScissorTest);
        gl.Scissor(used.Left, mArea.Height - used.Bottom, (uint)used.Width, (uint)used.Height);
        gl.ClearColor(0, 0, 0, 0);
        gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
        world.PaintAlone(camera, mArea.Height, renderers);
        target.Finish();
        gl.Disable(EnableCap.ScissorTest);
        look(target);
    }

    public void Paint(SKCanvas surface, Renderer renderer)
    {
        if (!mPieces.TryGetValue(renderer, out var found)) return;
        var (from, to) = ((SKRect)found.Piece, (SKRect)found.Piece);
        to.Offset(mArea.Left, mTop);
        surface.DrawImage(look(found.Target), from, to, new SKSamplingOptions(SKFilterMode.Nearest));
    }

    private GpuTarget NextTarget()
    {
        var samples = Quality.HasSmoothEdges ? 4 : 1;
        if (mUsed < mTargets.Count && mTargets[mUsed] is var known)
        {
            if ((known.Width, known.Height, known.Samples) == (mArea.Width, mArea.Height, samples)) return known;
            known.Dispose();
            mTargets.RemoveAt(mUsed);
        }
        mTargets.Insert(mUsed, new GpuTarget(gpu, mArea.Width, mArea.Height, samples));
        return mTargets[mUsed];
    }

    /// <summary>The box on the picture, in pixels from its upper left.</summary>
    private SKRectI PieceOf(Camera camera, Bounds box)
    {
        var (min, max) = (new Vector2(float.PositiveInfinity), new Vector2(float.NegativeInfinity));
        for (var corner = 0; corner < 8; corner++)
        {
            var sign = new Vector3((corner & 1) * 2 - 1, (corner & 2) - 1, (corner & 4) / 2 - 1);
            var seen = camera.WorldToViewport(box.Center + box.Extents * sign);
            var point = new Vector2(seen.X * mArea.Width, (1 - seen.Y) * mArea.Height);
            (min, max) = (Vector2.Min(min, point), Vector2.Max(max, point));
        }
        const float Most = 100_000;
        (min, max) = (Vector2.Clamp(min, new Vector2(-Most), new Vector2(Most)), Vector2.Clamp(max, new Vector2(-Most), new Vector2(Most)));
        return new SKRectI((int)MathF.Floor(min.X), (int)MathF.Floor(min.Y), (int)MathF.Ceiling(max.X) + 1, (int)MathF.Ceiling(max.Y) + 1);
    }

    /// <summary>Overlay canvases measure in units of the screen from its lower left.</summary>
    private static Camera MakeScreenEye()
    {
        var eye = (Camera)SceneObject.Dormant("Screen", rect: false).AddDormant(typeof(Camera));
        eye.Transform.LocalPosition = new Vector3(Screen.Width / 2f, Screen.Height / 2f, -5000);
        (eye.IsOrthographic, eye.HalfHeight, eye.Near, eye.Far) = (true, Screen.Height / 2f, 0, 10_000);
        return eye;
    }
}
