namespace Zidaz;

/// <summary>A band along points that always turns its flat side to the camera.</summary>
public sealed class LineRenderer : FlatRenderer
{
    /// <summary>Assign the array again after changing its points.</summary>
    public Vector3[] Points
    {
        get;
        set
        {
            field = value;
            Picture.Change();
        }
    } = [];

    public float StartWidth
    {
        get;
        set => Picture.Change(ref field, value);
    } = .1f;

    public float EndWidth
    {
        get;
        set => Picture.Change(ref field, value);
    } = .1f;

    public Color StartColor
    {
        get;
        set => Picture.Change(ref field, value);
    } = Color.White;

    public Color EndColor
    {
        get;
        set => Picture.Change(ref field, value);
    } = Color.White;

    /// <summary>Points in the world instead of the object's own space.</summary>
    public bool InWorld
    {
        get;
        set => Picture.Change(ref field, value);
    } = true;

    public override Bounds WorldBox
    {
        get
        {
            if (Points.Length == 0)
                return new Bounds(Transform.Position, Vector3.Zero);
            var box = new Bounds(InWorld ? Points[0] : Transform.ToWorld(Points[0]), Vector3.Zero);
            foreach (var point in Points)
                box = box.Including(InWorld ? point : Transform.ToWorld(point));
            return box with { Size = box.Size + new Vector3(Math.Max(StartWidth, EndWidth)) };
        }
    }
}
