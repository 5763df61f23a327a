namespace Zidaz;

/// <summary>
/// Camera: renders the world to the screen or into a texture. Conversions between world and screen also work while it
/// is disabled. Screen points are in pixels of its target, with the depth along the view axis as z.
/// </summary>
public sealed class Camera : Component
{
    /// <summary>The main camera: the first active one that is marked as main, or else the first active one that renders to the screen.</summary>
    public static Camera? Main
    {
        get
        {
            Camera? main = null;
            foreach (var component in SceneIndex.OfType(typeof(Camera)))
            {
                var camera = (Camera)component;
                if (!camera.IsActive || !camera.IsMain && camera.Target != null)
                    continue;
                if (
                    main is null
                    || (camera.IsMain == main.IsMain ? SceneIndex.Compare(camera, main) < 0 : camera.IsMain)
                )
                    main = camera;
            }
            return main;
        }
    }

    /// <summary>Marks the camera that <see cref="Main"/> returns.</summary>
    public bool IsMain { get; set; }

    /// <summary>Vertical field of view in degrees.</summary>
    public float FieldOfView
    {
        get;
        set => FramePainter.Set(ref field, value);
    } = 60;

    public bool IsOrthographic
    {
        get;
        set => FramePainter.Set(ref field, value);
    }

    /// <summary>Half the height of the visible area in world units. Only for orthographic cameras.</summary>
    public float HalfHeight
    {
        get;
        set => FramePainter.Set(ref field, value);
    } = 5;

    public float Near
    {
        get;
        set => FramePainter.Set(ref field, value);
    } = .3f;

    public float Far
    {
        get;
        set => FramePainter.Set(ref field, value);
    } = 1000;

    /// <summary>Aspect ratio (width divided by height). Follows the target unless set.</summary>
    [NotInScene]
    public float Aspect
    {
        get => field > 0 ? field : TargetSize.X / TargetSize.Y;
        set => FramePainter.Set(ref field, value);
    }

    public LayerMask Layers
    {
        get;
        set => FramePainter.Set(ref field, value);
    } = LayerMask.Everything;

    /// <summary>Rendering order: cameras with higher values draw later, over the others.</summary>
    public int Order
    {
        get;
        set => FramePainter.Set(ref field, value);
    }

    public CameraClear Clear
    {
        get;
        set => FramePainter.Set(ref field, value);
    }

    public Color Background
    {
        get;
        set => FramePainter.Set(ref field, value);
    } = new(.19f, .3f, .47f);

    /// <summary>Texture to render to, or null for the screen.</summary>
    public CameraTexture? Target
    {
        get;
        set => FramePainter.Set(ref field, value);
    }

    /// <summary>Stored, but has no effect.</summary>
    public bool OcclusionCulling { get; set; }

    /// <summary>True if objects keep moving through the view, so that the frame rate is throttled less while nobody is playing.</summary>
    public bool IsLively { get; set; }

    /// <summary>Stored, but has no effect.</summary>
    public bool ForwardLighting { get; set; }

    /// <summary>View matrix: from world to camera space (x right, y up, z forwards), for row vectors.</summary>
    public Matrix4x4 View =>
        Matrix4x4.CreateTranslation(-Transform.Position)
        * Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(Transform.Rotation));

    /// <summary>Projection matrix to OpenGL clip space, with depths from -1 to 1.</summary>
    public Matrix4x4 Projection
    {
        get
        {
            var half = HalfSize;
            var depth = Far - Near;
            return IsOrthographic
                ? new(1 / half.X, 0, 0, 0, 0, 1 / half.Y, 0, 0, 0, 0, 2 / depth, 0, 0, 0, -(Far + Near) / depth, 1)
                : new(
                    1 / half.X,
                    0,
                    0,
                    0,
                    0,
                    1 / half.Y,
                    0,
                    0,
                    0,
                    0,
                    (Far + Near) / depth,
                    1,
                    0,
                    0,
                    -2 * Far * Near / depth,
                    0
                );
        }
    }

    /// <summary>Half the width and height of the visible area; for a perspective camera, at a distance of 1.</summary>
    internal Vector2 HalfSize
    {
        get
        {
            var height = IsOrthographic ? HalfHeight : MathF.Tan(FieldOfView / 2 * Maths.DegreesToRadians);
            return new Vector2(height * Aspect, height);
        }
    }

    private Vector2 TargetSize =>
        Target == null ? new Vector2(Screen.Width, Screen.Height) : new Vector2(Target.Width, Target.Height);

    public Vector3 WorldToScreen(Vector3 world) => WorldToViewport(world) * new Vector3(TargetSize, 1);

    public Vector3 ScreenToWorld(Vector3 screen) => ViewportToWorld(screen / new Vector3(TargetSize, 1));

    /// <summary>Converts to viewport coordinates: fractions of the image from the lower left corner, with the depth as z.</summary>
    public Vector3 WorldToViewport(Vector3 world)
    {
        var p = Vector3.Transform(world, View);
        var wide =
            HalfSize
            * (
                IsOrthographic ? 1
                : MathF.Abs(p.Z) < 1e-6f ? 1e-6f
                : p.Z
            );
        return new Vector3(p.X / wide.X / 2 + .5f, p.Y / wide.Y / 2 + .5f, p.Z);
    }

    public Vector3 ViewportToWorld(Vector3 viewport)
    {
        var wide = HalfSize * (IsOrthographic ? 1 : viewport.Z);
        var before = new Vector3((viewport.X * 2 - 1) * wide.X, (viewport.Y * 2 - 1) * wide.Y, viewport.Z);
        return Transform.Position + Vector3.Transform(before, Transform.Rotation);
    }

    /// <summary>Returns the ray through a screen point, for raycasts and picking. It starts at the near plane.</summary>
    public Ray ScreenRay(Vector2 screen)
    {
        var origin = ScreenToWorld(new Vector3(screen, Near));
        return new Ray(origin, Vector3.Normalize(ScreenToWorld(new Vector3(screen, Near + 1)) - origin));
    }

    /// <summary>Renders immediately, even if the camera is disabled. Includes all changes made so far.</summary>
    public void Draw()
    {
        if (!IsDestroyed)
            FramePainter.Backend.Draw(this);
    }

    /// <summary>Post-processing: draws a material over the image just rendered. For <see cref="Component.OnCameraDrawn"/>.</summary>
    public void Cover(Material material) => FramePainter.Backend.Cover(this, material);

    /// <summary>Current view frustum, for culling.</summary>
    internal ViewFrustum Frustum => new(View * Projection);

    /// <summary>Called after each rendered frame, so that components on the same object can add post-processing.</summary>
    internal void NotifyDrawn() =>
        Owner.CallHooks(this, static (component, camera) => component.CallCameraDrawn(camera));

    protected override void OnEnable() => FramePainter.Invalidate();

    protected override void OnDisable() => FramePainter.Invalidate();
}
