namespace Zidaz;

/// <summary>
/// Sorting order of all canvases, from back to front. If the order value is the same, overlay canvases are in front of
/// camera canvases, and later ones in the tree are in front of earlier ones.
/// </summary>
internal static class CanvasOrder
{
    private static readonly Comparison<Canvas> InOrder = Compare;

    /// <summary>True while an opaque canvas covers the whole screen, so that the 3D worlds needn't be drawn.</summary>
    public static bool HidesWorlds => Any(static canvas => canvas.HidesAll);

    /// <summary>True while a canvas darkens the whole screen, so that the player hardly looks at the 3D worlds.</summary>
    public static bool DimsWorlds => Any(static canvas => canvas.DimsAll);

    /// <summary>Collects the separately painted canvases, from back to front: those of the screen, or of a camera with a texture.</summary>
    public static void Collect(List<Canvas> canvases, Camera? feeding = null)
    {
        canvases.Clear();
        foreach (var component in SceneIndex.OfType(typeof(Canvas)))
        {
            var canvas = (Canvas)component;
            if (!canvas.IsActive)
                continue;
            var root = canvas.RootCanvas;
            if (!ReferenceEquals(root, canvas) && (!canvas.HasOwnOrder || !IsShownAbove(canvas)))
                continue;
            root.FollowCamera();
            var camera = root.Camera;
            if (
                feeding == null
                    ? camera == null || camera.IsActive && camera.Target == null
                    : ReferenceEquals(camera, feeding)
            )
                canvases.Add(canvas);
        }
        canvases.Sort(InOrder);
    }

    private static bool Any(Predicate<Canvas> test)
    {
        foreach (var component in SceneIndex.OfType(typeof(Canvas)))
            if (component.IsActive && test((Canvas)component))
                return true;
        return false;
    }

    private static bool IsShownAbove(Canvas canvas)
    {
        for (var o = canvas.Owner.Parent; o is not null; o = o.Parent)
            if (o.Get<Canvas>() is { Enabled: false })
                return false;
        return true;
    }

    private static int Compare(Canvas a, Canvas b)
    {
        if (a.Order != b.Order)
            return a.Order.CompareTo(b.Order);
        var cameraA = a.Camera != null;
        var cameraB = b.Camera != null;
        return cameraA != cameraB ? cameraB.CompareTo(cameraA) : SceneIndex.Compare(a, b);
    }
}
