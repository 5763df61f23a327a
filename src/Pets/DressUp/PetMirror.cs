namespace DEZidaz.Pet;

/// <summary>
/// Mirror in the wardrobe that shows the pet from behind. A second camera renders to its texture, only while the mirror
/// is visible.
/// </summary>
[Needs(typeof(MeshRenderer))]
public class PetMirror : Component
{
    private const int Pixels = 480;
    private const int Corners = 40;

    /// <summary>
    /// Framing of the reflection: share of the mirror's height that the pet fills and the viewport position of its
    /// feet, beside the pet itself.
    /// </summary>
    private const float Share = .33f;
    private static readonly Vector2 mFeet = new(.36f, .12f);

    /// <summary>Near plane of the mirror's camera, in meters in front of the pet.</summary>
    private const float Depth = 1.2f;

    public float _Radius = .74f;

    /// <summary>Camera that renders the reflection.</summary>
    public Camera _Eye;

    /// <summary>Main camera of the wardrobe.</summary>
    public Camera _View;

    /// <summary>Where the pet stands in front of the mirror.</summary>
    public Transform _Place;

    protected override void Start()
    {
        _Eye.Target = new CameraTexture(Pixels, Pixels) { Name = "Mirror" };
        var glass = Get<MeshRenderer>()!;
        glass.Mesh = MakeDisc(_Radius);
        glass.Material!.MainTexture = _Eye.Target;
    }

    protected override void OnDestroy() => Destroy(_Eye.Target);

    protected override void LateUpdate()
    {
        var isSeen = _View.Enabled && RaisedPetManager.pCurPetInstance != null;
        if (_Eye.Enabled == isSeen)
            return;
        _Eye.Enabled = isSeen;
        if (RaisedPetManager.pCurPetInstance is not { } pet)
            return;
        var away = PetFrame.FindDistance(_Eye, PetFrame.HeightOf(pet), Share);
        _Eye.Transform.Position = PetFrame.FindPlace(_Eye, _Place.Position, away, mFeet);
        _Eye.Near = Math.Max(away - Depth, .1f);
    }

    // The disc faces +z, and so does the mirror's camera. Its picture has +x on the right, which the viewer sees on the
    // left: the image is mirrored.
    private static Mesh MakeDisc(float radius)
    {
        var rim = Enumerable.Range(0, Corners).Select(i => MathF.SinCos(i * MathF.Tau / Corners)).ToArray();
        return new Mesh
        {
            Positions = [default, .. rim.Select(at => new Vector3(at.Sin, at.Cos, 0) * radius)],
            Normals = [.. Enumerable.Repeat(Vector3.UnitZ, Corners + 1)],
            Colors = [.. Enumerable.Repeat(new Color32(255, 255, 255), Corners + 1)],
            TextureCoordinates = [new(.5f), .. rim.Select(at => new Vector2(at.Sin + 1, at.Cos + 1) / 2)],
            Triangles =
            [
                .. Enumerable
                    .Range(0, Corners)
                    .SelectMany(i => new[] { (ushort)0, (ushort)((i + 1) % Corners + 1), (ushort)(i + 1) }),
            ],
            Box = new Bounds(default, new Vector3(radius * 2, radius * 2, 0)),
        };
    }
}
