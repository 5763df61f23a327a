namespace Zidaz;

/// <summary>Notifies components when their renderer enters or leaves the view of a camera (frustum test, ignoring occlusion).</summary>
internal static class VisibilityNotifier
{
    private static readonly List<Component> Listeners = [];

    static VisibilityNotifier() => Stage.Resetting += Listeners.Clear;

    public static void Register(Component listener) => Listeners.Add(listener);

    /// <summary>Listeners start as not visible. Inactive objects keep their state until they are active again.</summary>
    public static void Check()
    {
        for (var i = 0; i < Listeners.Count; i++)
        {
            var listener = Listeners[i];
            if (listener.IsDestroyed)
                Listeners.RemoveAt(i--);
            else if (listener.Owner.IsActive && listener.Seen != Sees(listener.Owner))
                Notify(listener);
        }
    }

    private static bool Sees(Renderer renderer)
    {
        if (!renderer.IsActive)
            return false;
        Bounds? box = null;
        foreach (var component in SceneIndex.OfType(typeof(Camera)))
        {
            var camera = (Camera)component;
            if (
                camera.IsActive
                && camera.Layers.Has(renderer.Owner.Layer)
                && camera.Frustum.Intersects(box ??= renderer.WorldBox)
            )
                return true;
        }
        return false;
    }

    private static bool Sees(SceneObject o)
    {
        foreach (var component in o.Components)
            if (component is Renderer renderer && Sees(renderer))
                return true;
        return false;
    }

    private static void Notify(Component listener)
    {
        listener.Seen = !listener.Seen;
        ExceptionGuard.Run(listener, static listener => listener.CallSeen(listener.Seen));
    }
}
