namespace DEZidaz.Pet;

/// <summary>
/// The mirror behind the curtain shows how a pet looks from behind. Its picture is drawn together with that of the screen, and only while
/// that shows the mirror.
/// </summary>
[Needs(typeof(MeshRenderer))]
public class PetMirror : Component
{
    private const int Pixels = 480;
    private const int Corners = 40;

    /// <summary>What the pet fills of the mirror, and where its feet are: where the pet itself doesn't hide them.</summary>
    private const float Share = .33f;
    private static readonly Vector2 mFeet = new(.36f, .12f);

    /// <summary>Metres before the pet from which on the mirror sees something.</summary>
    private const float Depth = 1.2f;

    public float _Radius = .74f;

    /// <summary>Looks out of the mirror.</summary>
    public Camera _Eye;

    /// <summary>Shows the mirror to the child.</summary>
    public Camera _View;

    /// <summary>Where one stands before it.</summary>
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

    // Its front lies towards +z. The eye looks there, too: both have +x at the picture's right, which the child sees at the left.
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
