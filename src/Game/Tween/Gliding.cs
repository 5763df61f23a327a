namespace DEZidaz.Tween;

/// <summary>Extension methods that move an object smoothly to its place, slowing down toward the end (ease-out).</summary>
public static class Gliding
{
    public static void GlideTo(this SceneObject thing, Vector3 place, float seconds) =>
        Tween.MoveTo(thing, thing.Transform.Position, place, new TweenParam(seconds, EaseType.EaseOutQuad));

    /// <summary>Moves an object within the space of its parent, which may be moving itself.</summary>
    public static void GlideLocalTo(this SceneObject thing, Vector3 place, float seconds) =>
        Tween.MoveLocalTo(thing, thing.Transform.LocalPosition, place, new TweenParam(seconds, EaseType.EaseOutQuad));

    /// <summary>Moves an object from where it was last seen to where it has just been put.</summary>
    /// <param name="place">World position at which the movement starts.</param>
    public static void GlideFrom(this SceneObject thing, Vector3 place, float seconds)
    {
        var home = thing.Transform.LocalPosition;
        thing.Transform.Position = place;
        thing.GlideLocalTo(home, seconds);
    }
}
