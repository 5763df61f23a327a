namespace Zidaz;

/// <summary>
/// Canvas: the root of a user interface made of rectangles, text and images, drawn on top of all 3D worlds. Overlay
/// canvases use screen units from the lower left corner; camera canvases fill the view of their camera with the same
/// 1280×720 units.
/// </summary>
[Needs(typeof(RectTransform))]
public sealed class Canvas : Component
{
    private CanvasMode mMode;
    private Camera? mCamera;
    private (Vector2, float) mLens;

    /// <summary>A nested canvas shares the mode of its root canvas.</summary>
    public CanvasMode Mode
    {
        get => RootCanvas.mMode;
        set
        {
            FramePainter.Set(ref RootCanvas.mMode, value);
            RootCanvas.Transform.Invalidate();
        }
    }

    /// <summary>Camera that the canvas is in front of, or null for overlay canvases.</summary>
    public Camera? Camera
    {
        get => RootCanvas is { mMode: not CanvasMode.Overlay } root && root.mCamera != null ? root.mCamera : null;
        set => RootCanvas.StandBefore(value);
    }

    /// <summary>Sorting order among all canvases (higher is in front). A nested canvas only uses it with <see cref="HasOwnOrder"/>.</summary>
    public int Order
    {
        get;
        set => FramePainter.Set(ref field, value);
    }

    /// <summary>Sorts a nested canvas among the root canvases instead of at its place in the tree, and frees it from masks above it.</summary>
    public bool HasOwnOrder
    {
        get;
        set => FramePainter.Set(ref field, value);
    }

    /// <summary>True if the canvas covers the whole screen with opaque content, so that nothing behind it needs to be drawn.</summary>
    public bool HidesAll
    {
        get;
        set => FramePainter.Set(ref field, value);
    }

    /// <summary>True if the canvas darkens everything behind it, as a dialog does, so that the 3D worlds needn't be redrawn as often.</summary>
    public bool DimsAll { get; set; }

    /// <summary>Stored, but has no effect.</summary>
    public float ScaleFactor { get; set; } = 1;

    /// <summary>Stored, but has no effect.</summary>
    public bool PixelPerfect { get; set; }

    public Canvas RootCanvas
    {
        get
        {
            var root = this;
            for (var o = Owner?.Parent; o is not null; o = o.Parent)
                if (o.Get<Canvas>() is { } above)
                    root = above;
            return root;
        }
    }

    /// <summary>Counts the frames in which this canvas has been painted.</summary>
    internal int FrameCount { get; set; }

    /// <summary>Matrix from world space to screen units (from the lower left corner) for this canvas. Only x and y are used.</summary>
    internal Matrix4x4 ScreenFromWorld
    {
        get
        {
            var root = (RectTransform)RootCanvas.Transform;
            var matrix = root.WorldInverse;
            matrix.Translation -= new Vector3(root.Rect.Min, 0);
            return matrix;
        }
    }

    /// <summary>Calculates where the pivot of a root canvas is in the world.</summary>
    internal void PlaceRoot(Vector2 pivot, float depth, out Matrix4x4 world, out Quaternion rotation)
    {
        var screen = new Vector2(Screen.Width, Screen.Height);
        if (mMode == CanvasMode.Overlay || mCamera == null)
        {
            rotation = Quaternion.Identity;
            world = Matrix4x4.CreateTranslation(new Vector3(pivot * screen, 0));
            return;
        }
        rotation = mCamera.Transform.Rotation;
        var eye = mCamera.Transform.Position;
        var ahead = mCamera.Transform.Forward;
        var away = (depth - eye.Z) * ahead.Z;
        // If the camera doesn't face the canvas plane, the plane is kept in front of it.
        if (away < mCamera.Near)
            away = Math.Min(100, mCamera.Far);
        var half = mCamera.HalfSize * (mCamera.IsOrthographic ? 1 : away);
        var scale = half * 2 / screen;
        world = Matrix4x4.CreateScale(scale.X, scale.Y, scale.Y) * Matrix4x4.CreateFromQuaternion(rotation);
        world.Translation =
            eye
            + ahead * away
            + Vector3.Transform(new Vector3((pivot - new Vector2(.5f)) * screen * scale, 0), rotation);
    }

    private void StandBefore(Camera? camera)
    {
        if (mCamera is not null)
            mCamera.Transform.Moved -= Transform.Invalidate;
        FramePainter.Set(ref mCamera, camera);
        if (camera is not null)
            camera.Transform.Moved += Transform.Invalidate;
        Transform.Invalidate();
    }

    /// <summary>Adapts the canvas to a change of the camera's field of view. (Its movements are noticed immediately.)</summary>
    internal void FollowCamera()
    {
        if (mMode == CanvasMode.Overlay || mCamera == null)
            return;
        var lens = (mCamera.HalfSize, mCamera.Near);
        if (lens == mLens)
            return;
        mLens = lens;
        Transform.Invalidate();
    }

    protected override void OnCreate()
    {
        if (ReferenceEquals(RootCanvas, this) && Get<CanvasScaler>() is null)
            Owner.Add<CanvasScaler>();
    }

    protected override void OnDestroy()
    {
        if (mCamera is not null)
            mCamera.Transform.Moved -= Transform.Invalidate;
    }

    protected override void OnEnable() => FramePainter.Invalidate();

    protected override void OnDisable() => FramePainter.Invalidate();
}
