namespace DEZidaz.Tween;

/// <summary>Things that come one after another.</summary>
public static class Dealing
{
    private const float GrowTime = .35f;
    private const float Tiny = .01f;

    /// <summary>It grows out of nothing, and can't be seen before its turn comes.</summary>
    /// <param name="delay">Seconds.</param>
    public static void PopIn(this SceneObject thing, float delay, float scale = 1)
    {
        var from = new Vector3(Tiny * scale);
        var to = new Vector3(scale);
        thing.Transform.LocalScale = from;
        Tween.ScaleTo(thing, from, to, new TweenParam(GrowTime, delay, EaseType.EaseOutBack));
    }
}
