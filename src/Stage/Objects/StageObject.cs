namespace Zidaz;

/// <summary>
/// What can be destroyed: scene objects, components and assets. A destroyed one equals null from that call on; its
/// members can still be read and written, without any effect outside. Use == for such tests: ?., ?? and "is null"
/// don't see it, and the build refuses them here.
/// </summary>
public abstract class StageObject
{
    public virtual string Name { get; set; } = "";

    /// <summary>True from the destroying call on, which is before the destruction hook.</summary>
    public bool IsDestroyed { get; private protected set; }

    /// <summary>Destroys an object, component or asset; its hooks run at the end of the tick. Doing it twice, or to null, does nothing.</summary>
    public static void Destroy(StageObject? what)
    {
        if (what != null)
            what.BeginDestruction(atOnce: false);
    }

    /// <summary>Destroys after some seconds of game time.</summary>
    public static void Destroy(StageObject? what, float seconds)
    {
        if (what != null)
            DelayedCalls.Add(what, seconds);
    }

    /// <summary>Destroys on the spot: the hooks run inside the call.</summary>
    public static void DestroyNow(StageObject? what)
    {
        if (what != null)
            what.BeginDestruction(atOnce: true);
    }

    /// <summary>Null or destroyed, for what isn't known as an object of the stage.</summary>
    public static bool IsGone(object? what) => what is null or StageObject { IsDestroyed: true };

    private protected abstract void BeginDestruction(bool atOnce);

    public static bool operator ==(StageObject? a, StageObject? b)
    {
        if (ReferenceEquals(a, b))
            return true;
        if (a is null)
            return b!.IsDestroyed;
        return b is null && a.IsDestroyed;
    }

    public static bool operator !=(StageObject? a, StageObject? b) => !(a == b);

    public sealed override bool Equals(object? other) => ReferenceEquals(this, other);

    public sealed override int GetHashCode() => base.GetHashCode();

    public override string ToString() => Name;
}
