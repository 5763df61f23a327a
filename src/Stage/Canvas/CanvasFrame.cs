namespace Zidaz;

using SkiaSharp;

/// <summary>Paints one frame of the canvases: traverses their object trees and lets each graphic draw itself.</summary>
internal sealed class CanvasFrame
{
    private readonly CanvasBrush mBrush = new();
    private readonly List<Canvas> mCanvases = [];
    private readonly List<List<Renderer>> mFigures = [];
    private readonly SKPaint mLayer = new();
    private readonly SKPaint mShape = new() { BlendMode = SKBlendMode.DstIn };
    private Matrix4x4 mFromWorld;
    private bool mIsFigureComplete;
    private DirtyRectTracker? mTracker;
    private int mFrame;

    public void Paint(
        SKCanvas surface,
        float scale,
        Camera? feeding,
        DirtyRectTracker? tracker,
        (SKCanvas Surface, DirtyRectTracker Trace)? above
    )
    {
        mTracker = tracker;
        mTracker?.Begin();
        above?.Trace.Begin();
        var whole = surface.TotalMatrix;
        var depth = surface.Save();
        mBrush.Begin(surface, whole.PreConcat(SKMatrix.CreateScale(scale, scale)));
        CanvasOrder.Collect(mCanvases, feeding);
        for (var i = Math.Max(mCanvases.FindLastIndex(static canvas => canvas.HidesAll), 0); i < mCanvases.Count; i++)
        {
            Paint(mCanvases[i]);
            surface.ResetMatrix();
            CanvasPainter.Models?.PaintNearer(surface, mCanvases, i);
            if (above is not var (next, nextTrace))
                continue;
            above = null;
            surface.RestoreToCount(depth);
            surface = next;
            mTracker = nextTrace;
            depth = surface.Save();
            mBrush.Skia = surface;
        }
        if (feeding is null)
            DeveloperView.Paint(mBrush);
        surface.RestoreToCount(depth);
    }

    private void Paint(Canvas canvas)
    {
        mFromWorld = canvas.ScreenFromWorld;
        mFrame = ++canvas.FrameCount;
        if (CanvasPainter.Models is { } models)
        {
            mFigures.Clear();
            mIsFigureComplete = true;
            CollectFigures(canvas.Owner, canvas);
            if (mFigures.Count > 0)
                models.Prepare(canvas, mFigures);
        }
        Paint(canvas.Owner, canvas, OpacityAbove(canvas));
    }

    private void Paint(SceneObject o, Canvas canvas, float opacity)
    {
        Mask? mask = null;
        var components = o.Components;
        foreach (var component in components)
        {
            if (IsApart(component, canvas))
                return;
            if (!component.IsActive)
                continue;
            if (component is CanvasGroup group)
                opacity *= group.Alpha;
            else if (component is Mask found)
                mask = found;
        }
        if (opacity <= 0)
            return;

        foreach (var component in components)
        {
            if (!component.IsActive)
                continue;
            if (component is Graphic graphic && mask is not { ShowsImage: false })
                Paint(graphic, opacity);
            else if (component is Renderer renderer && CanvasPainter.Models is { } models)
                Paint(renderer, models, opacity);
        }
        if (o.ChildCount == 0)
            return;
        var shape = mask is null ? null : Begin(mask);
        for (var i = 0; i < o.ChildCount; i++)
            if (o.GetChild(i) is { IsActive: true } child)
                Paint(child, canvas, opacity);
        if (mask is not null)
            End(shape);
    }

    private void Paint(Graphic graphic, float opacity)
    {
        var color = graphic.Color * graphic.Tint;
        mBrush.Color = color.WithAlpha(color.A * opacity);
        if (mBrush.Color.A <= 0)
            return;
        var place = graphic.Transform.World * mFromWorld;
        (mBrush.IsAtRest, mBrush.IsUnchanged) = graphic.Compare(place, color, mFrame);
        mBrush.IsTransient = !mBrush.IsAtRest;
        mBrush.MoveTo(place);
        try
        {
            graphic.Draw(mBrush);
        }
        catch (Exception e)
        {
            // Logged only once, because it may fail in every frame.
            if (!graphic.HasFailed)
                Log.Exception(e, graphic);
            graphic.HasFailed = true;
        }
        mTracker?.Add(
            graphic,
            mBrush.IsTransient ? DirtyRectTracker.Transient : HashCode.Combine(graphic.AppearanceVersion, opacity),
            AreaOf(graphic.DrawnBounds)
        );
    }

    /// <summary>Returns the pixels that a graphic may touch, including soft edges, clipped to its masks.</summary>
    private SKRectI AreaOf(SKRect reach)
    {
        const float Edge = 3;
        var area = mBrush.Matrix.MapRect(reach);
        area.Inflate(Edge, Edge);
        return SKRectI.Ceiling(SKRect.Intersect(area, mBrush.Skia.DeviceClipBounds), outwards: true);
    }

    private void Paint(Renderer renderer, ICanvasModelPainter models, float opacity)
    {
        mBrush.Skia.ResetMatrix();
        if (opacity < 1)
        {
            mLayer.Color = SKColors.Black.WithAlpha((byte)(opacity * 255 + .5f));
            mBrush.Skia.SaveLayer(mLayer);
        }
        var area = models.Paint(mBrush.Skia, renderer);
        mTracker?.Add(renderer, HashCode.Combine(models.Version, opacity), area);
        if (opacity < 1)
            mBrush.Skia.Restore();
    }

    /// <summary>Clips to the mask's rectangle. Returns the image that defines the mask's shape, or null if it is just a rectangle.</summary>
    private Image? Begin(Mask mask)
    {
        var rect = (RectTransform)mask.Transform;
        mBrush.MoveTo(rect.World * mFromWorld);
        mBrush.Skia.Save();
        mBrush.Clip(rect.Rect, mask.Radius);
        var image = mask.Get<Image>();
        mTracker?.Add(
            mask,
            HashCode.Combine(mBrush.Matrix, mask.Radius, image?.AppearanceVersion),
            mBrush.Skia.DeviceClipBounds
        );
        if (mask.Radius > 0 || image is not { Sprite: { IsDestroyed: false } })
            return null;
        mBrush.Skia.SaveLayer();
        return image;
    }

    private void End(Image? shape)
    {
        if (shape is not null)
        {
            mBrush.Skia.SaveLayer(mShape);
            mBrush.Color = Color.White;
            mBrush.MoveTo(shape.Transform.World * mFromWorld);
            shape.Draw(mBrush);
            mBrush.Skia.Restore();
            mBrush.Skia.Restore();
        }
        mBrush.Skia.Restore();
    }

    /// <summary>True for a nested canvas that is disabled or painted separately.</summary>
    private static bool IsApart(Component component, Canvas canvas) =>
        component is Canvas inner && !ReferenceEquals(inner, canvas) && (!inner.Enabled || inner.HasOwnOrder);

    /// <summary>Returns the combined opacity of all groups above a canvas that is painted separately.</summary>
    private static float OpacityAbove(Canvas canvas)
    {
        var opacity = 1f;
        for (var o = canvas.Owner.Parent; o is not null; o = o.Parent)
            if (o.Get<CanvasGroup>() is { IsActive: true } group)
                opacity *= group.Alpha;
        return opacity;
    }

    private void CollectFigures(SceneObject o, Canvas canvas)
    {
        foreach (var component in o.Components)
        {
            if (IsApart(component, canvas))
                return;
            if (component is Graphic { IsActive: true } and not PointerArea)
                mIsFigureComplete = true;
            if (component is not Renderer { IsActive: true } renderer)
                continue;
            if (mIsFigureComplete)
                mFigures.Add([]);
            mIsFigureComplete = false;
            mFigures[^1].Add(renderer);
        }
        for (var i = 0; i < o.ChildCount; i++)
            if (o.GetChild(i) is { IsActive: true } child)
                CollectFigures(child, canvas);
    }
}
