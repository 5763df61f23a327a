namespace DEZidaz.Tween;

using System.Runtime.CompilerServices;

/// <summary>Things that come one after another.</summary>
public static class Dealing
{
    private const float GrowTime = .35f;
    private const float Tiny = .01f;

    private static readonly ConditionalWeakTable<SceneObject, Growth> Growing = [];

    /// <summary>It grows out of nothing, and can't be seen before its turn comes.</summary>
    /// <param name="delay">Seconds.</param>
    public static void PopIn(this SceneObject thing, float delay, float scale = 1)
    {
        var from = new Vector3(Tiny * scale);
        var to = new Vector3(scale);
        thing.Transform.LocalScale = from;
        Tween.ScaleTo(thing, from, to, new TweenParam(GrowTime, delay, EaseType.EaseOutBack));
        Growing.AddOrUpdate(thing, new Growth(TweenUpdater.pTweeners.Last(), to));
    }

    /// <summary>The scale of a thing; of one that still grows, the scale that it will have.</summary>
    public static Vector3 GetFullScale(this SceneObject thing) =>
        FindGrowth(thing)?.Scale ?? thing.Transform.LocalScale;

    /// <summary>Who takes a thing while it grows would keep it small.</summary>
    internal static void EndPopIn(this SceneObject thing)
    {
        if (FindGrowth(thing) is { } growth)
            thing.Transform.LocalScale = growth.Scale;
    }

    private static Growth? FindGrowth(SceneObject thing) =>
        Growing.TryGetValue(thing, out var growth) && TweenUpdater.pTweeners.Contains(growth.Tweener) ? growth : null;

    private sealed record Growth(Tweener Tweener, Vector3 Scale);
}
