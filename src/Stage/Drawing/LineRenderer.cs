namespace Zidaz;

/// <summary>Renders a ribbon along points that always faces the camera (billboard), such as a rope or a trail.</summary>
public sealed class LineRenderer : FlatRenderer
{
    /// <summary>Points of the line. Assign the array again after changing it.</summary>
    public Vector3[] Points
    {
        get;
        set
        {
            field = value;
            FramePainter.Invalidate();
        }
    } = [];

    public float StartWidth
    {
        get;
        set => FramePainter.Set(ref field, value);
    } = .1f;

    public float EndWidth
    {
        get;
        set => FramePainter.Set(ref field, value);
    } = .1f;

    public Color StartColor
    {
        get;
        set => FramePainter.Set(ref field, value);
    } = Color.White;

    public Color EndColor
    {
        get;
        set => FramePainter.Set(ref field, value);
    } = Color.White;

    /// <summary>True if the points are in world space instead of the object's local space.</summary>
    public bool InWorld
    {
        get;
        set => FramePainter.Set(ref field, value);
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
