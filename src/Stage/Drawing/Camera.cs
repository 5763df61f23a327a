namespace Zidaz;

/// <summary>
/// Draws the world on the screen or into a texture. Its conversions work while it is off. Screen points are pixels of its
/// target with the depth along the view axis as z.
/// </summary>
public sealed class Camera : Component
{
    /// <summary>The active one marked as main, else the first active one that draws on the screen.</summary>
    public static Camera? Main
    {
        get
        {
            Camera? main = null;
            foreach (var component in SceneIndex.OfKind(typeof(Camera)))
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

    /// <summary>The camera that everybody means by "the" camera.</summary>
    public bool IsMain { get; set; }

    /// <summary>Vertical, in degrees.</summary>
    public float FieldOfView
    {
        get;
        set => Picture.Change(ref field, value);
    } = 60;

    public bool IsOrthographic
    {
        get;
        set => Picture.Change(ref field, value);
    }

    /// <summary>Half the height that an orthographic camera sees.</summary>
    public float HalfHeight
    {
        get;
        set => Picture.Change(ref field, value);
    } = 5;

    public float Near
    {
        get;
        set => Picture.Change(ref field, value);
    } = .3f;

    public float Far
    {
        get;
        set => Picture.Change(ref field, value);
    } = 1000;

    /// <summary>Width by height; that of the target unless set.</summary>
    [NotInScene]
    public float Aspect
    {
        get => field > 0 ? field : TargetSize.X / TargetSize.Y;
        set => Picture.Change(ref field, value);
    }

    public LayerMask Layers
    {
        get;
        set => Picture.Change(ref field, value);
    } = LayerMask.Everything;

    /// <summary>Higher ones draw later.</summary>
    public int Order
    {
        get;
        set => Picture.Change(ref field, value);
    }

    public CameraClear Clear
    {
        get;
        set => Picture.Change(ref field, value);
    }

    public Color Background
    {
        get;
        set => Picture.Change(ref field, value);
    } = new(.19f, .3f, .47f);

    /// <summary>The screen without one.</summary>
    public CameraTexture? Target
    {
        get;
        set => Picture.Change(ref field, value);
    }

    /// <summary>Kept, without effect.</summary>
    public bool OcclusionCulling { get; set; }

    /// <summary>Things fly or cross before it all the time: pictures come more quickly while nobody touches anything.</summary>
    public bool IsLively { get; set; }

    /// <summary>Kept, without effect.</summary>
    public bool ForwardLighting { get; set; }

    /// <summary>From the world to places before the camera: x right, y up, z away from it. For row vectors.</summary>
    public Matrix4x4 View =>
        Matrix4x4.CreateTranslation(-Transform.Position)
        * Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(Transform.Rotation));

    /// <summary>To clip space as OpenGL has it, with depths from -1 to 1.</summary>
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

    /// <summary>Half of what it sees: across and upwards, of a perspective camera at a depth of 1.</summary>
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

    /// <summary>Fractions of the picture from the lower left, and the depth.</summary>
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

    /// <summary>Begins at the near plane.</summary>
    public Ray ScreenRay(Vector2 screen)
    {
        var origin = ScreenToWorld(new Vector3(screen, Near));
        return new Ray(origin, Vector3.Normalize(ScreenToWorld(new Vector3(screen, Near + 1)) - origin));
    }

    /// <summary>Draws at once, also while the camera is off, all that the running call has changed.</summary>
    public void Draw()
    {
        if (!IsDestroyed)
            Picture.Painter.Draw(this);
    }

    /// <summary>Lays a material over the whole picture that the camera has just drawn; for <see cref="Component.OnCameraDrawn"/>.</summary>
    public void Cover(Material material) => Picture.Painter.Cover(this, material);

    /// <summary>What it sees now.</summary>
    internal ViewVolume Volume => new(View * Projection);

    /// <summary>After each picture: components of the same object may lay something over it.</summary>
    internal void TellDrawn()
    {
        foreach (var component in Owner.Components)
        {
            if (!component.Created || component.IsDestroyed)
                continue;
            try
            {
                component.CallCameraDrawn(this);
            }
            catch (Exception e)
            {
                Log.Exception(e, component);
            }
        }
    }

    protected override void OnEnable() => Picture.Change();

    protected override void OnDisable() => Picture.Change();
}
