namespace Zidaz;

/// <summary>
/// Base class of everything that can be destroyed: scene objects, components and assets. A destroyed object equals null
/// from then on; its members can still be read and written, but without effect. Test with ==, because ?., ?? and "is
/// null" don't recognize destroyed objects (the build reports such uses).
/// </summary>
public abstract class StageObject
{
    public virtual string Name { get; set; } = "";

    /// <summary>True from the call that destroys the object, even before its destroy hook runs.</summary>
    public bool IsDestroyed { get; private protected set; }

    /// <summary>Destroys an object, component or asset; its hooks run at the end of the tick. Doing it twice, or to null, does nothing.</summary>
    public static void Destroy(StageObject? what)
    {
        if (what != null)
            what.BeginDestruction(atOnce: false);
    }

    /// <summary>Destroys the object after a delay in seconds of game time.</summary>
    public static void Destroy(StageObject? what, float seconds)
    {
        if (what != null)
            DelayedCalls.Add(what, seconds);
    }

    /// <summary>Destroys the object immediately: its hooks run before this returns.</summary>
    public static void DestroyNow(StageObject? what)
    {
        if (what != null)
            what.BeginDestruction(atOnce: true);
    }

    /// <summary>True if a value is null or a destroyed object. For variables whose type isn't <see cref="StageObject"/>.</summary>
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
