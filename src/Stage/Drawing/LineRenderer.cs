namespace Zidaz;

public sealed class LineRenderer : Renderer
{
    public Vector3[] Points { get; set; } = [];

    public float StartWidth { get; set; } = .1f;

    public float EndWidth { get; set; } = .1f;

    public Color StartColor { get; set; } = Color.White;

    public Color EndColor { get; set; } = Color.White;

    /// <summary>Points in the world instead of the object's own space.</summary>
    public bool InWorld { get; set; } = true;

    public override Bounds WorldBox => throw new NotImplementedException();
}
