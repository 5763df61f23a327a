namespace Zidaz;

/// <summary>Hit test for canvases: finds the enabled pointer targets at a screen point, inside their masks and from front to back.</summary>
internal static class CanvasHitTest
{
    private static readonly List<Canvas> Canvases = [];

    public static void Collect(Vector2 screenPoint, List<PointerHit> hits, out Camera? camera, bool onlyFirst = false)
    {
        camera = null;
        CanvasOrder.Collect(Canvases);
        for (var i = Canvases.Count - 1; i >= 0; i--)
        {
            var canvas = Canvases[i];
            if (!IsTargetAbove(canvas))
                continue;
            var search = new Search(screenPoint, canvas, canvas.ScreenFromWorld, hits, onlyFirst);
            if (!Collect(canvas.Owner, search))
                continue;
            camera = canvas.Camera;
            return;
        }
    }

    /// <summary>Converts a screen point to the local coordinates of a rectangle on a canvas.</summary>
    public static bool TryGetLocal(RectTransform rect, Vector2 screenPoint, out Vector2 local)
    {
        local = default;
        return rect.Owner.GetAbove<Canvas>() is { } canvas
            && TryGetLocal(rect, canvas.ScreenFromWorld, screenPoint, out local);
    }

    private readonly record struct Search(
        Vector2 Point,
        Canvas Canvas,
        Matrix4x4 FromWorld,
        List<PointerHit> Hits,
        bool OnlyFirst
    );

    /// <summary>Returns true when the search can stop.</summary>
    private static bool Collect(SceneObject o, in Search search)
    {
        var components = o.Components;
        var coversChildren = true;
        foreach (var component in components)
        {
            if (
                component is Canvas inner
                && !ReferenceEquals(inner, search.Canvas)
                && (!inner.Enabled || inner.HasOwnOrder)
            )
                return false;
            if (component is CanvasGroup { IsTarget: false, IsActive: true })
                return false;
            if (component is Mask { IsActive: true } mask)
                coversChildren = IsInside(mask, search);
        }
        if (coversChildren)
        {
            for (var i = o.ChildCount - 1; i >= 0; i--)
                if (o.GetChild(i) is { IsActive: true } child && Collect(child, search))
                    return true;
        }
        for (var i = components.Count - 1; i >= 0; i--)
        {
            if (components[i] is not Graphic { IsTarget: true, IsActive: true } graphic)
                continue;
            if (
                !TryGetLocal(graphic.Rect, search, out var local)
                || !graphic.Rect.Rect.Contains(local)
                || !graphic.Hits(search.Point)
            )
                continue;
            search.Hits.Add(new PointerHit(o, graphic.Rect.ToWorld(new Vector3(local, 0)), 0));
            if (search.OnlyFirst)
                return true;
            break;
        }
        return false;
    }

    private static bool IsInside(Mask mask, in Search search)
    {
        var rect = (RectTransform)mask.Transform;
        if (!TryGetLocal(rect, search, out var local) || !rect.Rect.Contains(local))
            return false;
        if (mask.Radius <= 0)
            return true;
        // In a rounded corner, the distance from the center of its circle decides.
        var area = rect.Rect;
        var radius = Math.Min(mask.Radius, Math.Min(rect.Size.X, rect.Size.Y) / 2);
        var inner = Vector2.Clamp(local, area.Min + new Vector2(radius), area.Max - new Vector2(radius));
        return Vector2.DistanceSquared(local, inner) <= radius * radius;
    }

    /// <summary>Converts a point to the rectangle's local coordinates. Returns false if the rectangle is seen edge-on or has no size.</summary>
    private static bool TryGetLocal(RectTransform rect, in Search search, out Vector2 local) =>
        TryGetLocal(rect, search.FromWorld, search.Point, out local);

    private static bool TryGetLocal(RectTransform rect, in Matrix4x4 fromWorld, Vector2 point, out Vector2 local)
    {
        var m = rect.World * fromWorld;
        var area = m.M11 * m.M22 - m.M12 * m.M21;
        var x = point.X - m.M41;
        var y = point.Y - m.M42;
        local = new Vector2((x * m.M22 - y * m.M21) / area, (y * m.M11 - x * m.M12) / area);
        return MathF.Abs(area) > 1e-9f;
    }

    private static bool IsTargetAbove(Canvas canvas)
    {
        for (var o = canvas.Owner.Parent; o is not null; o = o.Parent)
            if (o.Get<CanvasGroup>() is { IsTarget: false, IsActive: true })
                return false;
        return true;
    }
}
