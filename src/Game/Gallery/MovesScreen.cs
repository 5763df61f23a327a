namespace DEZidaz.Gallery;

/// <summary>Flat mesh on which a film is shown.</summary>
public sealed class MovesScreen : Component
{
    public Vector2 _Size = new(1.6f, .9f);

    protected override void OnCreate()
    {
        base.OnCreate();
        var half = new Vector3(_Size / 2, 0);
        var wall = Owner.Add<MeshRenderer>();
        wall.Mesh = new Mesh
        {
            Name = "Screen",
            Positions = [-half, new(-half.X, half.Y, 0), half, new(half.X, -half.Y, 0)],
            Normals = [-Vector3.UnitZ, -Vector3.UnitZ, -Vector3.UnitZ, -Vector3.UnitZ],
            TextureCoordinates = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)],
            Triangles = [0, 1, 2, 0, 2, 3],
            Box = new Bounds(Vector3.Zero, half * 2),
        };
        wall.SharedMaterials = [new Material(Shader.Find("Self-Illumin/Diffuse")!)];
        Owner.Get<FilmPlayer>()!.Wall = wall;
    }
}
