/*
 * Fills the caller's list with the objects under a screen point, ordered by camera and then by
 * distance. Collect rebuilds the shared camera list, gathers the solid and flat hits of one camera
 * at a time in OfCamera, sorts them and appends the new ones. CameraOf searches the camera list
 * that Collect left behind, so it belongs after a Collect that found hits.
 */
namespace Zidaz;

/// <summary>Hit test for colliders: casts a ray through a screen point from each camera that draws to the screen, the topmost camera first.</summary>
internal static class ColliderHitTest
{
    private static readonly List<Camera> Cameras = [];
    private static readonly List<PointerHit> OfCamera = [];

    public static void Collect(Vector2 screenPoint, List<PointerHit> hits)
    {
        var solid = SceneIndex.OfType(typeof(Collider)).Count > 0;
        var flat = SceneIndex.OfType(typeof(FlatCollider)).Count > 0;
        if (!solid && !flat)
            return;
        CollectCameras();
        foreach (var camera in Cameras)
        {
            OfCamera.Clear();
            var ray = camera.ScreenRay(screenPoint);
            LayerMask mask = camera.Layers & LayerMask.Rays;
            if (solid)
                foreach (var hit in PhysicsWorld.RayAll(ray, camera.Far, mask))
                    OfCamera.Add(new PointerHit(hit.Collider.Owner, hit.Point, hit.Distance));
            if (flat)
                foreach (var collider in FlatWorld.OnRay(ray, mask))
                    Add(collider, ray);
            OfCamera.Sort((a, b) => a.Distance.CompareTo(b.Distance));
            // An object with several colliders, or seen by several cameras, is kept once: with its
            // nearest hit in the topmost camera that hits it.
            foreach (var hit in OfCamera)
                if (!hits.Exists(known => ReferenceEquals(known.Object, hit.Object)))
                    hits.Add(hit);
        }
    }

    /// <summary>Returns the topmost camera that draws the object.</summary>
    public static Camera? CameraOf(PointerHit hit) => Cameras.Find(camera => camera.Layers.Has(hit.Object.Layer));

    private static void Add(FlatCollider collider, Ray ray)
    {
        var depth = collider.Transform.Position.Z;
        // Distance to the plane at the collider's depth: from z -10 to z 5 with direction (0, 0,
        // 2) it is 15. A ray parallel to the plane gets 0 instead of a division by zero.
        var distance = ray.Direction.Z == 0 ? 0 : (depth - ray.Origin.Z) / Vector3.Normalize(ray.Direction).Z;
        OfCamera.Add(new PointerHit(collider.Owner, ray.At(distance), distance));
    }

    private static void CollectCameras()
    {
        Cameras.Clear();
        foreach (var component in SceneIndex.OfType(typeof(Camera)))
            if (component is Camera { IsActive: true } camera && camera.Target == null)
                Cameras.Add(camera);
        // Descending, so order 5 comes before order 0.
        Cameras.Sort((a, b) => a.Order != b.Order ? b.Order.CompareTo(a.Order) : SceneIndex.Compare(b, a));
    }
}
