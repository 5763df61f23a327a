namespace DEZidaz;

/// <summary>Points of the screen in the units of a rectangle.</summary>
public static class UIUtility
{
    /// <summary>False if the camera's ray doesn't meet the rectangle's plane.</summary>
    public static bool ScreenPointToLocalPoint(RectTransform rect, Vector2 screenPoint, Camera? camera, out Vector2 local)
    {
        local = default;
        var point = new Vector3(screenPoint, 0);
        if (camera != null)
        {
            var ray = camera.ScreenRay(screenPoint);
            var normal = rect.Forward;
            var slope = Vector3.Dot(ray.Direction, normal);
            if (MathF.Abs(slope) < 1e-6f) return false;
            point = ray.Origin + ray.Direction * (Vector3.Dot(rect.Position - ray.Origin, normal) / slope);
        }
        var inside = rect.ToLocal(point);
        local = new Vector2(inside.X, inside.Y);
        return true;
    }
}
