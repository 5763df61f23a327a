namespace DEZidaz;

/// <summary>Conversions between screen points, world positions and the local units of UI rectangles.</summary>
public static class UIUtility
{
    /// <summary>Converts a screen point to a position within the rectangle, from 0 to 1 on each axis. Points outside are clamped.</summary>
    public static Vector2 ScreenPointToLocalNormalized(RectTransform rectTransform, Canvas canvas, Vector3 screenPoint)
    {
        ScreenPointToLocalPoint(rectTransform, new Vector2(screenPoint.X, screenPoint.Y), canvas.Camera, out var local);
        var area = rectTransform.Rect;
        return new Vector2(
            Maths.InverseLerp(area.Left, area.Right, local.X),
            Maths.InverseLerp(area.Bottom, area.Top, local.Y)
        );
    }

    /// <summary>Converts a screen point to units from the rectangle's lower left corner.</summary>
    public static Vector2 ScreenToLocalPoint(RectTransform rectTransform, Canvas canvas, Vector3 screenPoint) =>
        ScreenToLocalPoint(rectTransform, canvas, rectTransform.Size, screenPoint);

    /// <summary>Converts a screen point to a point on an image of another size that fills the rectangle.</summary>
    public static Vector2 ScreenToLocalPoint(
        RectTransform rectTransform,
        Canvas canvas,
        Vector2 rectSize,
        Vector3 screenPoint
    ) => ScreenPointToLocalNormalized(rectTransform, canvas, screenPoint) * rectSize;

    /// <summary>Converts a world position, as seen by the main camera, to the canvas's local units.</summary>
    public static Vector3 WorldToUISpace(Canvas canvas, Vector3 worldPos)
    {
        var screenPoint = WorldToScreenPoint(worldPos, Camera.Main);
        ScreenPointToLocalPoint((RectTransform)canvas.Transform, screenPoint, canvas.Camera, out var local);
        return new Vector3(local, 0);
    }

    /// <summary>True if the second rectangle is inside the first. Only tests its lower left and upper right corners.</summary>
    public static bool Contains(RectTransform rectTransform1, RectTransform rectTransform2)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        rectTransform2.GetWorldCorners(corners);
        return IsInside(rectTransform1, corners[0]) && IsInside(rectTransform1, corners[2]);
    }

    /// <summary>Projects a world position onto the screen. Without a camera, both use the same coordinates.</summary>
    public static Vector2 WorldToScreenPoint(Vector3 place, Camera? camera)
    {
        if (camera != null)
            place = camera.WorldToScreen(place);
        return new Vector2(place.X, place.Y);
    }

    /// <summary>Converts a screen point to local units from the pivot. False if the camera's ray misses the rectangle's plane.</summary>
    public static bool ScreenPointToLocalPoint(
        RectTransform rect,
        Vector2 screenPoint,
        Camera? camera,
        out Vector2 local
    )
    {
        local = default;
        var point = new Vector3(screenPoint, 0);
        if (camera != null)
        {
            var ray = camera.ScreenRay(screenPoint);
            var normal = rect.Forward;
            var slope = Vector3.Dot(ray.Direction, normal);
            if (MathF.Abs(slope) < 1e-6f)
                return false;
            point = ray.Origin + ray.Direction * (Vector3.Dot(rect.Position - ray.Origin, normal) / slope);
        }
        var inside = rect.ToLocal(point);
        local = new Vector2(inside.X, inside.Y);
        return true;
    }

    /// <summary>True if a world position is within the rectangle.</summary>
    public static bool IsInside(RectTransform rect, Vector3 place)
    {
        var local = rect.ToLocal(place);
        var area = rect.Rect;
        return local.X >= area.Left && local.X <= area.Right && local.Y >= area.Bottom && local.Y <= area.Top;
    }
}
