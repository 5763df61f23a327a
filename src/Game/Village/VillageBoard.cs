namespace DEZidaz;

/// <summary>
/// A board with more pictures than it can show: a finger on it pulls them along. They stand elsewhere, before a camera of their
/// own that feeds the board and rests while nothing moves.
/// </summary>
[Needs(typeof(MeshRenderer)), Needs(typeof(ObjectClickable))]
public class VillageBoard : Component
{
    private const int PixelsPerMetre = 220;

    /// <summary>Metres that a tap may smear.</summary>
    private const float Tolerance = .08f;

    /// <summary>Sees the pictures.</summary>
    public Camera? _PictureCamera;

    /// <summary>Moves that camera.</summary>
    public ObjectScroller? _Pictures;

    /// <summary>Rests while the board is pulled.</summary>
    public ObjectScroller? _View;
    public Vector2 _Size = new(2.3f, 1.3f);

    private ObjectClickable mClickable = null!;
    private Vector3 mPlaceAtPress;
    private float mLively;

    /// <summary>The finger on it has moved the pictures: it taps none.</summary>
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
        _PictureCamera.Target = new CameraTexture((int)(_Size.X * PixelsPerMetre), (int)(_Size.Y * PixelsPerMetre));
        _PictureCamera.Enabled = false;
        Get<MeshRenderer>()!.Material!.MainTexture = _PictureCamera.Target;
        _PictureCamera.Draw();
    }

    protected override void Update()
    {
        var isTouched = Inputs.Touches.Count > 0;
        if (_Pictures != null)
            _Pictures.Enabled = !isTouched || mClickable.pMousePressed;
        if (_View != null)
            _View.Enabled = !mClickable.pMousePressed;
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

    /// <summary>The pictures have been pulled.</summary>
    public void OnObjectScroll(Vector2 direction) => ShowFor(0);

    /// <summary>Follows what moves among the pictures, for some seconds.</summary>
    public void ShowFor(float seconds) => mLively = Math.Max(mLively, seconds + Clock.RealDelta);

    // Its front lies towards +z; the viewer, who looks against that, sees +x at the left.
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
