namespace DEZidaz;

/// <summary>
/// Board that scrolls through more pictures than fit on it. The pictures stand elsewhere in the scene, where a camera of their own renders
/// them to the board's texture, but only while something moves.
/// </summary>
[Needs(typeof(MeshRenderer)), Needs(typeof(ObjectClickable))]
public class VillageBoard : Component
{
    private const int PixelsPerMetre = 220;

    /// <summary>Distance in meters by which a finger may drag the pictures and still count as a tap.</summary>
    private const float Tolerance = .08f;

    /// <summary>Renders the pictures to the board's texture.</summary>
    public Camera? _PictureCamera;

    /// <summary>Scrolls the picture camera.</summary>
    public ObjectScroller? _Pictures;

    /// <summary>Scroller of the main camera, which is held while the board is dragged.</summary>
    public ObjectScroller? _View;
    public Vector2 _Size = new(2.3f, 1.3f);

    private ObjectClickable mClickable = null!;
    private CameraTexture? mPicture;
    private Vector3 mPlaceAtPress;

    /// <summary>Seconds for which the pictures are still rendered.</summary>
    private float mLively;

    /// <summary>True if the finger on the board has dragged the pictures, so that lifting it isn't a tap.</summary>
    public bool pIsPulled =>
        _PictureCamera != null && Vector3.Distance(_PictureCamera.Transform.Position, mPlaceAtPress) > Tolerance;

    protected override void OnCreate()
    {
        base.OnCreate();
        Get<MeshRenderer>()!.Mesh = MakeSurface(_Size / 2);
        mClickable = Get<ObjectClickable>()!;
    }

    protected override void Start()
    {
        base.Start();
        if (_PictureCamera == null)
            return;
        mPicture = new CameraTexture((int)(_Size.X * PixelsPerMetre), (int)(_Size.Y * PixelsPerMetre));
        _PictureCamera.Target = mPicture;
        _PictureCamera.Enabled = false;
        Get<MeshRenderer>()!.Material!.MainTexture = mPicture;
        _PictureCamera.Draw();
    }

    protected override void Update()
    {
        var isTouched = Inputs.Touches.Count > 0;
        if (_Pictures != null)
            _Pictures.Enabled = !isTouched || mClickable.pMousePressed;
        if (_View != null)
            _View.Hold(this, mClickable.pMousePressed);
        if (!mClickable.pMousePressed && _PictureCamera != null)
            mPlaceAtPress = _PictureCamera.Transform.Position;
    }

    protected override void LateUpdate()
    {
        if (mLively <= 0 || _PictureCamera == null)
            return;
        mLively -= Clock.Delta;
        _PictureCamera.Draw();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Destroy(mPicture);
    }

    /// <summary>Called by the scroller when the pictures have been dragged.</summary>
    public void OnObjectScroll(Vector2 direction) => ShowFor(0);

    /// <summary>Keeps rendering the pictures for some seconds, so that their animations are seen.</summary>
    public void ShowFor(float seconds) => mLively = Math.Max(mLively, seconds + Clock.RealDelta);

    // The front faces +z; the viewer looks the other way and so sees +x on the left.
    private static Mesh MakeSurface(Vector2 half) =>
        new()
        {
            Positions =
            [
                new(half.X, -half.Y, 0),
                new(half.X, half.Y, 0),
                new(-half.X, half.Y, 0),
                new(-half.X, -half.Y, 0),
            ],
            Normals = [Vector3.UnitZ, Vector3.UnitZ, Vector3.UnitZ, Vector3.UnitZ],
            Colors = [new(255, 255, 255), new(255, 255, 255), new(255, 255, 255), new(255, 255, 255)],
            TextureCoordinates = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)],
            Triangles = [0, 1, 2, 0, 2, 3],
            Box = new Bounds(Vector3.Zero, new Vector3(half * 2, 0)),
        };
}
