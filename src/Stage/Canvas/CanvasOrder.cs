namespace Zidaz;

/// <summary>
/// The common order of all canvases. Among equals overlay canvases are in front of those of cameras, then what comes later in
/// the tree.
/// </summary>
internal static class CanvasOrder
{
    private static readonly Comparison<Canvas> InOrder = Compare;

    /// <summary>True while one of them lets nothing of the worlds be seen.</summary>
    public static bool HidesWorlds
    {
        get
        {
            foreach (var component in SceneIndex.OfKind(typeof(Canvas)))
                if (component.IsActive && ((Canvas)component).HidesAll)
                    return true;
            return false;
        }
    }

    /// <summary>Canvases that are painted by themselves, the rearmost first: of the screen, or of one camera that feeds a texture.</summary>
    public static void Collect(List<Canvas> canvases, Camera? feeding = null)
    {
        canvases.Clear();
        foreach (var component in SceneIndex.OfKind(typeof(Canvas)))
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
