namespace DEZidaz.Tween;

using System.Runtime.CompilerServices;

/// <summary>Pop-in animation for objects that appear one after another.</summary>
public static class Dealing
{
    private const float GrowTime = .35f;
    private const float Tiny = .01f;

    private static readonly ConditionalWeakTable<SceneObject, Growth> Growing = [];

    /// <summary>Scales the object up from nothing after a delay, until which it is too small to be seen.</summary>
    /// <param name="delay">In seconds.</param>
    public static void PopIn(this SceneObject thing, float delay, float scale = 1)
    {
        var from = new Vector3(Tiny * scale);
        var to = new Vector3(scale);
        thing.Transform.LocalScale = from;
        Tween.ScaleTo(thing, from, to, new TweenParam(GrowTime, delay, EaseType.EaseOutBack));
        Growing.AddOrUpdate(thing, new Growth(TweenUpdater.pTweeners.Last(), to));
    }

    /// <summary>Returns the scale of an object or, while it pops in, the scale that it will end with.</summary>
    public static Vector3 GetFullScale(this SceneObject thing) =>
        FindGrowth(thing)?.Scale ?? thing.Transform.LocalScale;

    /// <summary>
    /// Gives an object its full size if it is popping in. Without this, one that is picked up as it grows would stay small.
    /// </summary>
    internal static void EndPopIn(this SceneObject thing)
    {
        if (FindGrowth(thing) is { } growth)
            thing.Transform.LocalScale = growth.Scale;
    }

    private static Growth? FindGrowth(SceneObject thing) =>
        Growing.TryGetValue(thing, out var growth) && TweenUpdater.pTweeners.Contains(growth.Tweener) ? growth : null;

    private sealed record Growth(Tweener Tweener, Vector3 Scale);
}
