namespace DEZidaz.Tween;

/// <summary>Things that aren't at their place at once: they are seen on the way there, slower and slower.</summary>
public static class Gliding
{
    public static void GlideTo(this SceneObject thing, Vector3 place, float seconds) =>
        Tween.MoveTo(thing, thing.Transform.Position, place, new TweenParam(seconds, EaseType.EaseOutQuad));

    /// <summary>To a place within its parent, which may move meanwhile.</summary>
    public static void GlideLocalTo(this SceneObject thing, Vector3 place, float seconds) =>
        Tween.MoveLocalTo(thing, thing.Transform.LocalPosition, place, new TweenParam(seconds, EaseType.EaseOutQuad));

    /// <summary>To where it has just been put.</summary>
    /// <param name="place">Where it was seen before, in the world.</param>
    public static void GlideFrom(this SceneObject thing, Vector3 place, float seconds)
    {
        var home = thing.Transform.LocalPosition;
        thing.Transform.Position = place;
        thing.GlideLocalTo(home, seconds);
    }
}
