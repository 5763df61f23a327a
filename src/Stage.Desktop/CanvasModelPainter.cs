namespace Zidaz.Desktop;

using Silk.NET.OpenGL;
using SkiaSharp;

/// <summary>
/// Renders models, sprites, lines and particles between widgets. Those of a canvas that don't overlap are rendered together into a
/// transparent texture, and each one then displays its part of it. So clipping, opacity and the drawing order of
/// widgets apply to them as usual.
/// </summary>
internal sealed class CanvasModelPainter(
    Gpu gpu,
    WorldPainter world,
    SoftwareAntiAliasing edges,
    Func<RenderTarget, SKImage> look
) : ICanvasModelPainter
{
    /// <param name="Place">Position on the screen, in pixels from the upper left corner.</param>
    /// <param name="Shift">Offset from there to the pixels of the target.</param>
    private readonly record struct Piece(RenderTarget Target, SKRectI Place, SKPointI Shift);

    private readonly List<RenderTarget> mTargets = [];
    private readonly Dictionary<Renderer, Piece> mDrawn = [];
    private readonly List<(Renderer Renderer, Vector3 Place)> mPositions = [];
    private readonly List<Renderer> mNearer = [];
    private readonly Camera mScreenEye = MakeScreenEye();
    private Viewport mViewport;
    private int mUsed;
    private int mTop;

    // The 2D screen whose models are cached in the targets, or null if some of their positions aren't known.
    private (int Tree, Viewport Area)? mScreen;
    private bool mIsKept;

    public int Version { get; private set; }

    /// <summary>Starts a frame of a 2D screen.</summary>
    /// <param name="hasNewModels">False if only widgets have moved. Models with idle animations may then keep their previous image.</param>
    public void BeginFlat(Viewport area, bool hasNewModels)
    {
        var screen = (Stage.TreeVersion, area);
        mIsKept = !hasNewModels && mScreen == screen && mPositions.Count > 0 && mPositions.TrueForAll(HasStayed);
        if (mIsKept)
        {
            // Requests another frame, so that the models are updated even if nothing else changes.
            FramePainter.Invalidate();
            return;
        }
        Begin(area, 0);
        mScreen = screen;
    }

    /// <summary>Starts a frame of the screen or of a camera's texture.</summary>
    /// <param name="top">Number of pixels above it on its surface.</param>
    public void Begin(Viewport area, int top)
    {
        mViewport = area;
        mTop = top;
        mUsed = 0;
        mDrawn.Clear();
        mPositions.Clear();
        mIsKept = false;
        mScreen = null;
        Version++;
    }

    public void FreeTargets()
    {
        foreach (var target in mTargets)
            target.Dispose();
        mTargets.Clear();
        mScreen = null;
    }

    public void Prepare(Canvas canvas, IReadOnlyList<IReadOnlyList<Renderer>> figures)
    {
        if (mIsKept)
            return;
        if (canvas.Camera is not null)
            mScreen = null;
        var camera = canvas.Camera ?? mScreenEye;
        // Figures that overlap are rendered apart. Otherwise, the front one would also show the other, over the widgets between them.
        var targets = new List<(List<Renderer> Renderers, List<SKRectI> Places)>();
        foreach (var figure in figures)
        {
            foreach (var renderer in figure)
                mPositions.Add((renderer, renderer.Transform.Position));
            var place = FindScreenBox(figure, camera);
            var target = targets.Find(one => !one.Places.Exists(place.IntersectsWith));
            if (target.Renderers is null)
                targets.Add(target = ([], []));
            target.Renderers.AddRange(figure);
            target.Places.Add(place);
        }
        foreach (var (renderers, _) in targets)
            Draw(camera, renderers);
    }

    public SKRectI Paint(SKCanvas surface, Renderer renderer) =>
        mDrawn.TryGetValue(renderer, out var piece) ? DrawPiece(surface, piece) : SKRectI.Empty;

    public void PaintNearer(SKCanvas surface, IReadOnlyList<Canvas> canvases, int painted)
    {
        if (canvases[painted].Camera is not { IsOrthographic: true } camera)
            return;
        var depth = WorldPainter.DepthOf(canvases[painted].RootCanvas.Owner, camera) - WorldPainter.CanvasTolerance;
        var nearer = float.NegativeInfinity;
        for (var i = painted + 1; i < canvases.Count; i++)
            if (ReferenceEquals(canvases[i].Camera, camera))
                nearer = Math.Max(
                    nearer,
                    WorldPainter.DepthOf(canvases[i].RootCanvas.Owner, camera) - WorldPainter.CanvasTolerance
                );
        mNearer.Clear();
        world.FindBetween(camera, depth, nearer, mNearer);
        // Renderers of canvases that were painted earlier are drawn again, without their masks.
        foreach (var renderer in mDrawn.Keys)
        {
            if (
                RendererCache.Of(renderer).CanvasOf(renderer) is not { } own
                || !ReferenceEquals(own.Camera, camera)
                || ReferenceEquals(own.RootCanvas, canvases[painted].RootCanvas)
            )
                continue;
            var place = WorldPainter.DepthOf(renderer.Owner, camera);
            if (place < depth && place >= nearer)
                mNearer.Add(renderer);
        }
        if (mNearer.Count == 0)
            return;
        mScreen = null;
        if (Draw(camera, mNearer) is { } whole)
            DrawPiece(surface, whole);
    }

    private static bool HasStayed((Renderer Renderer, Vector3 Place) last) =>
        last.Renderer is not LineRenderer and not Particles { Flying.Count: > 0 }
        && Vector3.Distance(last.Renderer.Transform.Position, last.Place) <= Graphic.Step;

    /// <summary>Renders the objects into a target that is just large enough, and returns the area that they cover.</summary>
    private Piece? Draw(Camera camera, IReadOnlyList<Renderer> renderers)
    {
        var used = FindScreenBox(renderers, camera);
        if (used.Width == 0)
            return null;

        var target = NextTarget(used.Width, used.Height);
        var whole = new Piece(target, used, new SKPointI(-used.Left, target.Height - used.Bottom));
        foreach (var renderer in renderers)
            mDrawn[renderer] = whole with { Place = ScreenBoxOf(renderer, camera) };

        target.Bind();
        var gl = gpu.Gl;
        gl.Viewport(-used.Left, used.Bottom - mViewport.Height, (uint)mViewport.Width, (uint)mViewport.Height);
        gpu.BeginWorld();
        gl.ClearColor(0, 0, 0, 0);
        gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
        world.PaintAlone(camera, mViewport.Height, renderers);
        target.Resolve();
        if (gpu.IsSoftware && Quality.HasSmoothEdges)
            edges.Copy(target, used.Width, used.Height, target.Texture, isForWindow: false);
        look(target);
        return whole;
    }

    private SKRectI DrawPiece(SKCanvas surface, Piece piece)
    {
        if (piece.Place is not { Width: > 0, Height: > 0 })
            return SKRectI.Empty;
        var from = piece.Place;
        var to = piece.Place;
        from.Offset(piece.Shift);
        to.Offset(mViewport.Left, mTop);
        surface.DrawImage(look(piece.Target), from, to, new SKSamplingOptions(SKFilterMode.Nearest));
        return to;
    }

    private RenderTarget NextTarget(int width, int height)
    {
        const int Step = 128;
        var samples = Quality.HasSmoothEdges && !gpu.IsSoftware ? 4 : 1;
        if (mUsed < mTargets.Count)
        {
            var known = mTargets[mUsed];
            if (known.Width >= width && known.Height >= height && known.Samples == samples)
                return mTargets[mUsed++];
            width = Math.Max(width, known.Width);
            height = Math.Max(height, known.Height);
            known.Dispose();
            mTargets.RemoveAt(mUsed);
        }
        // Rounded up, so that a small movement doesn't require a new target.
        mTargets.Insert(
            mUsed,
            new RenderTarget(gpu, (width + Step - 1) / Step * Step, (height + Step - 1) / Step * Step, samples)
        );
        return mTargets[mUsed++];
    }

    private SKRectI FindScreenBox(IReadOnlyList<Renderer> renderers, Camera camera)
    {
        world.Refresh(renderers);
        var box = SKRectI.Empty;
        foreach (var renderer in renderers)
            if (ScreenBoxOf(renderer, camera) is { Width: > 0, Height: > 0 } place)
                box = box.Width == 0 ? place : SKRectI.Union(box, place);
        return box;
    }

    /// <summary>Returns the object's bounding box on the screen, in pixels from the upper left corner.</summary>
    private SKRectI ScreenBoxOf(Renderer renderer, Camera camera)
    {
        var box = RendererCache.Of(renderer).Box;
        var size = new Vector2(mViewport.Width, mViewport.Height);
        var min = size;
        var max = Vector2.Zero;
        for (var corner = 0; corner < 8; corner++)
        {
            var sign = new Vector3((corner & 1) * 2 - 1, (corner & 2) - 1, (corner & 4) / 2 - 1);
            var seen = camera.WorldToViewport(box.Center + box.Extents * sign);
            var point = Vector2.Clamp(new Vector2(seen.X, 1 - seen.Y) * size, Vector2.Zero, size);
            min = Vector2.Min(min, point);
            max = Vector2.Max(max, point);
        }
        return new SKRectI((int)min.X, (int)min.Y, (int)MathF.Ceiling(max.X), (int)MathF.Ceiling(max.Y));
    }

    /// <summary>Creates the camera for overlay canvases, which use screen units from the lower left corner.</summary>
    private static Camera MakeScreenEye()
    {
        var eye = (Camera)SceneObject.Dormant("Screen", rect: false).AddDormant(typeof(Camera));
        eye.Transform.LocalPosition = new Vector3(Screen.Width / 2f, Screen.Height / 2f, -5000);
        eye.IsOrthographic = true;
        eye.HalfHeight = Screen.Height / 2f;
        eye.Near = 0;
        eye.Far = 10_000;
        return eye;
    }
}
