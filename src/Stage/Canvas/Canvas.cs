namespace Zidaz;

/// <summary>
/// A picture of rectangles, texts and images, drawn above the worlds of all cameras. Overlay canvases measure in screen units from
/// the lower left; camera canvases fill their camera's picture with the same 1280×720 units.
/// </summary>
[Needs(typeof(RectTransform))]
public sealed class Canvas : Component
{
    private CanvasMode mMode;
    private Camera? mCamera;
    private (Vector2, float) mLens;

    /// <summary>A nested canvas answers and sets its root's mode.</summary>
    public CanvasMode Mode
    {
        get => RootCanvas.mMode;
        set
        {
            Picture.Change(ref RootCanvas.mMode, value);
            RootCanvas.Transform.Touch();
        }
    }

    /// <summary>None for overlay canvases.</summary>
    public Camera? Camera
    {
        get => RootCanvas is { mMode: not CanvasMode.Overlay } root && root.mCamera != null ? root.mCamera : null;
        set => RootCanvas.StandBefore(value);
    }

    /// <summary>Among all canvases; for a nested one only with its own order.</summary>
    public int Order
    {
        get;
        set => Picture.Change(ref field, value);
    }

    /// <summary>Takes a nested canvas out of its place in the tree and its masks, into the common order.</summary>
    public bool HasOwnOrder
    {
        get;
        set => Picture.Change(ref field, value);
    }

    /// <summary>Fills the whole screen and lets nothing shine through: what lies below, worlds included, isn't drawn meanwhile.</summary>
    public bool HidesAll
    {
        get;
        set => Picture.Change(ref field, value);
    }

    /// <summary>Kept, without effect.</summary>
    public float ScaleFactor { get; set; } = 1;

    /// <summary>Kept, without effect.</summary>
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

    /// <summary>Counts the pictures in which it was painted by itself.</summary>
    internal int Pictures { get; set; }

    /// <summary>From the world to units of the screen from its lower left, for all that stands on this canvas; only x and y count.</summary>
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

    /// <summary>Where the pivot of a root canvas stands in the world.</summary>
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
        // A camera that doesn't look at the plane carries it before itself.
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
            mCamera.Transform.Moved -= Transform.Touch;
        Picture.Change(ref mCamera, camera);
        if (camera is not null)
            camera.Transform.Moved += Transform.Touch;
        Transform.Touch();
    }

    /// <summary>Answers another lens of the camera; its moves are noticed at once.</summary>
    internal void FollowCamera()
    {
        if (mMode == CanvasMode.Overlay || mCamera == null)
            return;
        var lens = (mCamera.HalfSize, mCamera.Near);
        if (lens == mLens)
            return;
        mLens = lens;
        Transform.Touch();
    }

    protected override void OnCreate()
    {
        if (ReferenceEquals(RootCanvas, this) && Get<CanvasScaler>() is null)
            Owner.Add<CanvasScaler>();
    }

    protected override void OnDestroy()
    {
        if (mCamera is not null)
            mCamera.Transform.Moved -= Transform.Touch;
    }

    protected override void OnEnable() => Picture.Change();

    protected override void OnDisable() => Picture.Change();
}
