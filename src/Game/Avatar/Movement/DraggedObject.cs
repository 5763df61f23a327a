namespace DEZidaz.Avatar;

/// <summary>Something too heavy to carry, which comes along with whoever pulls it by its child "Handle", or from where it stands.</summary>
public sealed class DraggedObject(SceneObject thing)
{
    private readonly Transform? mHandle = thing.FindChild("Handle") is { } handle ? handle.Transform : null;

    public bool IsGone => thing == null;

    /// <summary>Degrees between where somebody looks and where the thing stands; above 0 it stands at the left.</summary>
    public float GetAngle(Transform holder)
    {
        var way = thing.Transform.Position - holder.Position;
        var angle = Maths.Angle(holder.Forward, way);
        return Vector3.Dot(Vector3.Cross(way, holder.Forward), holder.Up) > 0 ? angle : -angle;
    }

    /// <summary>Where somebody comes to whose hands stay at the handle.</summary>
    /// <param name="next">Where it would be without.</param>
    /// <param name="reach">Metres that the handle pulls it at most.</param>
    public Vector3 Hold(Vector3 next, float reach) =>
        mHandle == null ? next : Maths.MoveTowards(next, mHandle.Position with { Y = next.Y }, reach);

    /// <summary>It is pulled, never pushed.</summary>
    public void Follow(Vector3 holder, Vector3 way)
    {
        var pull = way with { Y = 0 };
        if (Vector3.Dot(pull, thing.Transform.Position - holder) < 0)
            thing.Transform.Position += pull;
    }
}
