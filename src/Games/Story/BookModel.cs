namespace ZVQMiniGames.RetellStory.Storybook;

/// <summary>
/// Procedural mesh of an open book, seen from above with +x to the left and -z up. Animation clips turn its leaf from right to left by
/// moving <see cref="_Turned"/> from 0 to 1.
/// </summary>
[Needs(typeof(MeshRenderer))]
public class BookModel : Component
{
    /// <summary>Indices of the page faces among the renderer's materials.</summary>
    public const int RightUnder = 1;
    public const int LeftUnder = 2;
    public const int LeafFront = 4;
    public const int LeafBack = 5;

    private const int Strips = 14;
    private const float Bend = 1.1f;
    private const float Above = .006f;
    private const float Rim = .05f;

    public float _Turned;
    public Vector2 _PageSize = new(1.3333f, 1);

    private readonly List<Vector3> mPlaces = [];
    private readonly List<Vector3> mNormals = [];
    private readonly List<Vector2> mCoordinates = [];
    private readonly List<ushort> mTriangles = [];
    private readonly List<int> mParts = [];
    private Mesh mMesh = null!;
    private int mLeaf;
    private float mShown = -1;

    protected override void OnCreate()
    {
        base.OnCreate();
        var wide = _PageSize.X;
        var half = _PageSize.Y / 2;
        AddFlat(-wide - Rim, wide + Rim, half + Rim, -.03f, false);
        AddFlat(-wide, 0, half, 0, false);
        AddFlat(0, wide, half, 0, false);
        AddFlat(-wide - Rim / 3, wide + Rim / 3, half + Rim / 4, -.012f, false);
        mLeaf = mPlaces.Count;
        AddLeaf(isBack: false);
        AddLeaf(isBack: true);
        mMesh = new Mesh
        {
            Name = "Book",
            Positions = [.. mPlaces],
            Normals = [.. mNormals],
            TextureCoordinates = [.. mCoordinates],
            Colors = [.. mPlaces.Select(_ => new Color32(255, 255, 255))],
            Triangles = [.. mTriangles],
            Parts = [.. mParts],
        };
        Get<MeshRenderer>()!.Mesh = mMesh;
        Bow();
    }

    protected override void LateUpdate()
    {
        if (_Turned != mShown)
            Bow();
    }

    // Bends the turning leaf: its outer edge lags behind the spine.
    private void Bow()
    {
        mShown = _Turned;
        var places = mMesh.Positions;
        var normals = mMesh.Normals;
        var turn = MathF.PI * Math.Clamp(_Turned, 0, 1);
        var step = _PageSize.X / Strips;
        var at = new Vector2(0, Above);
        for (var i = 0; i <= Strips; i++)
        {
            var angle = Math.Clamp(turn - Bend * MathF.Sin(turn) * ((float)i / Strips - .35f), 0, MathF.PI);
            var normal = new Vector3(MathF.Sin(angle), MathF.Cos(angle), 0);
            for (var side = 0; side < 2; side++)
            {
                for (var edge = 0; edge < 2; edge++)
                {
                    var corner = mLeaf + side * (Strips + 1) * 2 + i * 2 + edge;
                    places[corner] = new Vector3(at, places[corner].Z);
                    normals[corner] = side == 0 ? normal : -normal;
                }
            }
            at += new Vector2(-MathF.Cos(angle), MathF.Sin(angle)) * step;
            at.Y = Math.Max(at.Y, Above);
        }
        mMesh.Positions = places;
        mMesh.Normals = normals;
        // The bounding box includes the raised leaf, since the shadow depends on it.
        var size = new Vector3(_PageSize.X, .03f, _PageSize.Y / 2);
        mMesh.Box = Bounds.FromCorners(-size, size with { Y = places.Max(place => place.Y) });
    }

    /// <summary>Adds a flat rectangle. Its picture is upright for a viewer with +x on the left.</summary>
    private void AddFlat(float right, float left, float half, float height, bool isBack)
    {
        mParts.Add(mTriangles.Count);
        var first = mPlaces.Count;
        foreach (var (x, u) in new[] { (left, 0f), (right, 1f) })
        foreach (var (z, v) in new[] { (half, 0f), (-half, 1f) })
            Add(new Vector3(x, height, z), new Vector2(u, v));
        AddStrip(first, isBack);
    }

    private void AddLeaf(bool isBack)
    {
        mParts.Add(mTriangles.Count);
        var first = mPlaces.Count;
        for (var i = 0; i <= Strips; i++)
        {
            var part = (float)i / Strips;
            foreach (var (z, v) in new[] { (_PageSize.Y / 2, 0f), (-_PageSize.Y / 2, 1f) })
                Add(new Vector3(-part * _PageSize.X, Above, z), new Vector2(isBack ? 1 - part : part, v));
        }
        for (var i = 0; i < Strips; i++)
            AddStrip(first + i * 2, isBack);
    }

    private void Add(Vector3 place, Vector2 coordinate)
    {
        mPlaces.Add(place);
        mNormals.Add(Vector3.UnitY);
        mCoordinates.Add(coordinate);
    }

    /// <summary>Adds two triangles for four corners: lower and upper on one side, then on the side further to the right.</summary>
    private void AddStrip(int first, bool isBack)
    {
        int[] corners = isBack ? [0, 2, 1, 1, 2, 3] : [0, 1, 2, 2, 1, 3];
        foreach (var corner in corners)
            mTriangles.Add((ushort)(first + corner));
    }
}
