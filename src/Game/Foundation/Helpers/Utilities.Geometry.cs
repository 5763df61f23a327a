namespace DEZidaz;

/// <summary>Geometry and arithmetic.</summary>
public static partial class Utilities
{
    public const float FEET_TO_METERS = .3048f;
    public const float DISTANCE_FOR_STOP_UPDATE = 100;

    /// <summary>True if the center of an object is within the camera's view.</summary>
    public static bool IsInView(Camera camera, SceneObject obj)
    {
        var collider = obj.Get<Collider>();
        var seen = camera.WorldToViewport(collider == null ? obj.Transform.Position : collider.WorldBox.Center);
        return seen.X is >= 0 and <= 1 && seen.Y is >= 0 and <= 1 && seen.Z >= camera.Near && seen.Z <= camera.Far;
    }

    /// <summary>Returns the names of the objects that would appear in a photo.</summary>
    public static string[] FindObjectsInCameraView(Camera camera) =>
        [.. Stage.FindAllByTag("Photoable").Where(obj => IsInView(camera, obj)).Select(obj => obj.Name)];

    /// <summary>Moves a point toward another by a distance, without overshooting it.</summary>
    public static Vector3 MoveAlongVector(Vector3 start, Vector3 end, float distance)
    {
        var length = Vector3.Distance(start, end);
        return length < .001f || length < distance + .001f ? end : start + (end - start) * (distance / length);
    }

    /// <summary>Rotates a point about a pivot on the ground plane, by degrees. The resulting height is 0.</summary>
    public static Vector3 Rotate2DPoint(Vector3 position, Vector3 pivot, float angle)
    {
        var (sin, cos) = MathF.SinCos(angle * Maths.DegreesToRadians);
        var x = position.X - pivot.X;
        var z = position.Z - pivot.Z;
        return new Vector3(x * cos - z * sin + pivot.X, 0, z * cos + x * sin + pivot.Z);
    }

    public static Vector3 ClosestPointOnLine(Vector3 from, Vector3 to, Vector3 point)
    {
        var length = Vector3.Distance(from, to);
        if (length == 0)
            return from;
        var way = (to - from) / length;
        return from + way * Math.Clamp(Vector3.Dot(way, point - from), 0, length);
    }

    /// <summary>Returns the scale at which a renderer's bounding box covers a size in pixels at the marker's distance.</summary>
    public static float GetScaleProportion(
        Renderer renderer,
        float screenX,
        float screenY,
        Camera camera,
        Transform marker
    )
    {
        var half = new Vector3(0, Math.Max(screenX, screenY) / 2, 0);
        var middle = camera.WorldToScreen(marker.Position);
        return Vector3.Distance(camera.ScreenToWorld(middle - half), camera.ScreenToWorld(middle + half))
            / renderer.WorldBox.Size.Length();
    }

    public static float GetUniformScreenScale(float standardWidth, float standardHeight, float minScale)
    {
        var isWider = Screen.Width / (float)Screen.Height > standardWidth / standardHeight;
        return Math.Max(isWider ? Screen.Height / standardHeight : Screen.Width / standardWidth, minScale);
    }

    public static Rect RectScale(Rect rect, float scale) =>
        new(rect.X * scale, rect.Y * scale, rect.Width * scale, rect.Height * scale);

    public static Rect RectSizeScale(Rect rect, float scale) =>
        new(rect.X, rect.Y, rect.Width * scale, rect.Height * scale);

    /// <summary>Wraps a number into the range: -1 with a maximum of 360 becomes 359.</summary>
    public static float WrapNumber(float number, float maxAllowed) => (number % maxAllowed + maxAllowed) % maxAllowed;

    /// <summary>Rounds down, but tolerates floating-point errors: 2.999 with two digits becomes 3.</summary>
    public static int FloorToInt(float value, int digits) => (int)Math.Floor(Math.Round((double)value, digits));
}
