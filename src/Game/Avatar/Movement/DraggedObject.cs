namespace DEZidaz.Avatar;

/// <summary>
/// Object that is too heavy to carry: whoever pulls it drags it along by its child "Handle", or else from where it stands.
/// </summary>
public sealed class DraggedObject(SceneObject thing)
{
    private readonly Transform? mHandle = thing.FindChild("Handle") is { } handle ? handle.Transform : null;

    public bool IsGone => thing == null;

    /// <summary>Returns the angle in degrees between a holder's direction and the object; positive if the object is on the left.</summary>
    public float GetAngle(Transform holder)
    {
        var way = thing.Transform.Position - holder.Position;
        var angle = Maths.Angle(holder.Forward, way);
        return Vector3.Dot(Vector3.Cross(way, holder.Forward), holder.Up) > 0 ? angle : -angle;
    }

    /// <summary>Returns the next position of a holder whose hands stay at the handle.</summary>
    /// <param name="next">Next position without the handle.</param>
    /// <param name="reach">Greatest distance in meters by which the handle pulls the holder back.</param>
    public Vector3 Hold(Vector3 next, float reach) =>
        mHandle == null ? next : Maths.MoveTowards(next, mHandle.Position with { Y = next.Y }, reach);

    /// <summary>Moves the object along with its holder, who can pull it, but not push it.</summary>
    public void Follow(Vector3 holder, Vector3 way)
    {
        var pull = way with { Y = 0 };
        if (Vector3.Dot(pull, thing.Transform.Position - holder) < 0)
            thing.Transform.Position += pull;
    }
}
