namespace DEZidaz;

/// <summary>
/// A board with more pictures than it can show: a finger on it pulls them along. They stand elsewhere, before a camera of their
/// own that feeds the board and rests while nothing moves.
/// </summary>
[Needs(typeof(ObjectClickable))]
public class VillageBoard : Component
{
    private const int PixelsPerMetre = 220;

    /// <summary>Sees the pictures.</summary>
    public Camera? _PictureCamera;

    /// <summary>Moves that camera.</summary>
    public ObjectScroller? _Pictures;

    /// <summary>Rests while the board is pulled.</summary>
    public ObjectScroller? _View;

    /// <summary>Shows what the camera sees.</summary>
    public Renderer? _Surface;
    public Vector2 _Size = new(2.3f, 1.3f);

    private ObjectClickable mClickable = null!;

    protected override void Start()
    {
        base.Start();
        mClickable = Get<ObjectClickable>()!;
        if (_PictureCamera == null || _Surface == null) return;
        _PictureCamera.Target = new CameraTexture((int)(_Size.X * PixelsPerMetre), (int)(_Size.Y * PixelsPerMetre));
        _PictureCamera.Enabled = false;
        _Surface.Material!.MainTexture = _PictureCamera.Target;
        _PictureCamera.Draw();
    }

    protected override void Update()
    {
        var isTouched = Inputs.Touches.Count > 0;
        if (_Pictures != null) _Pictures._ShouldRestrict = isTouched && !mClickable.pMousePressed;
        if (_View != null) _View._ShouldRestrict = mClickable.pMousePressed;
    }

    /// <summary>The pictures have moved.</summary>
    public void OnObjectScroll(Vector2 direction) => Show();

    public void Show()
    {
        if (_PictureCamera != null) _PictureCamera.Draw();
    }
}
