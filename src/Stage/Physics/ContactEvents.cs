/*
 * Keeps the pairs of colliders that overlap with at least one trigger, and turns changes in them
 * into calls on the components of both owners. The world reports each collider it has placed again
 * through AddMoved; RaiseEvents then compares the known pairs with the current positions, and only
 * after both searches calls any handler. Touches between solid colliders are handed in through
 * AddTouch and reported once. Handlers may deactivate or destroy either collider, so activity is
 * checked again before each call.
 */
namespace Zidaz;

/// <summary>
/// Reports trigger and contact events of one collision world. Only colliders that have moved or changed since the last
/// tick are tested. Exit events come before enter events, so that an object crossing from one trigger into another ends
/// up in the new one; stay events come last.
/// </summary>
internal sealed class ContactEvents(CollisionWorld world)
{
    private readonly record struct Pair(ColliderBase A, ColliderBase B);

    private readonly List<ColliderBase> mMoved = [];
    /// <summary>
    /// Holds the same pairs as mKnown: the list gives the order of stay events, the set the quick
    /// lookup.
    /// </summary>
    private readonly List<Pair> mPairs = [];
    private readonly List<Pair> mLeft = [];
    private readonly List<Pair> mEntered = [];
    private readonly List<Pair> mTouched = [];
    private readonly HashSet<Pair> mKnown = [];

    /// <summary>Pairs that the first collider's handler has ended before the second was notified. It gets no exit event either.</summary>
    private readonly HashSet<Pair> mHalfTold = [];

    public void AddMoved(ColliderBase collider)
    {
        if (collider.HasMoved)
            return;
        collider.HasMoved = true;
        mMoved.Add(collider);
    }

    /// <summary>Records that two solid colliders have started to touch.</summary>
    public void AddTouch(ColliderBase a, ColliderBase b) => mTouched.Add(new Pair(a, b));

    public void RaiseEvents()
    {
        world.UpdateChanged();
        FindLeft();
        FindEntered();
        // Reset before any handler runs, so that a collider moved by a handler is recorded anew
        // for the next tick.
        foreach (var collider in mMoved)
            collider.HasMoved = false;
        mMoved.Clear();

        foreach (var pair in mLeft)
        {
            Notify(pair.A, ContactPhase.Exit, pair.B);
            if (!mHalfTold.Remove(pair))
                Notify(pair.B, ContactPhase.Exit, pair.A);
        }
        // Counted before new pairs are appended, so a pair that enters in this tick gets its first
        // stay event in the next.
        var staying = mPairs.Count;
        foreach (var pair in mEntered)
            if (Enter(pair) && mKnown.Add(pair))
                mPairs.Add(pair);
        foreach (var pair in mTouched)
            NotifyBoth(pair, ContactPhase.Touch);
        for (var i = 0; i < staying; i++)
            NotifyBoth(mPairs[i], ContactPhase.Stay);
        mLeft.Clear();
        mEntered.Clear();
        mTouched.Clear();
    }

    public void Clear()
    {
        mMoved.Clear();
        mPairs.Clear();
        mKnown.Clear();
        mHalfTold.Clear();
        mTouched.Clear();
    }

    /// <summary>
    /// Also decides whether a known pair may go on, so switching off IsTrigger or starting to
    /// ignore a pair ends it without any movement.
    /// </summary>
    private bool CanMeet(ColliderBase a, ColliderBase b) =>
        a.IsActive
        && b.IsActive
        && (a.IsTrigger || b.IsTrigger)
        && a.IsNoticed
        && b.IsNoticed
        && !ReferenceEquals(a.Owner, b.Owner)
        && !world.Ignored.Has(a, b);

    /// <summary>
    /// Returns true even if only A was told, because the pair must be known for A to get its exit
    /// event in the next tick.
    /// </summary>
    private bool Enter(Pair pair)
    {
        if (!pair.A.IsActive || !pair.B.IsActive)
            return false;
        Notify(pair.A, ContactPhase.Enter, pair.B);
        if (pair.A.IsActive && pair.B.IsActive)
            Notify(pair.B, ContactPhase.Enter, pair.A);
        else
            mHalfTold.Add(pair);
        return true;
    }

    /// <summary>Notifies both colliders, unless an earlier handler has deactivated one of them.</summary>
    private static void NotifyBoth(Pair pair, ContactPhase phase)
    {
        if (pair.A.IsActive && pair.B.IsActive)
            Notify(pair.A, phase, pair.B);
        if (pair.A.IsActive && pair.B.IsActive)
            Notify(pair.B, phase, pair.A);
    }

    private static void Notify(ColliderBase to, ContactPhase phase, ColliderBase other)
    {
        // Asks for the object, not the collider: a collider disabled on an active object still
        // hears its exit event.
        if (!to.Owner.IsActive)
            return;
        to.Owner.CallHooks((Phase: phase, Other: other), static (component, contact) =>
        {
            if (contact.Other is Collider solid)
                component.CallTrigger(contact.Phase, solid);
            else
                component.CallTrigger(contact.Phase, (FlatCollider)contact.Other);
        });
    }

    private void FindLeft()
    {
        foreach (var pair in mPairs)
        {
            // A pair in which neither collider has moved is kept without a shape test.
            if (
                CanMeet(pair.A, pair.B)
                && (
                    !pair.A.HasMoved && !pair.B.HasMoved
                    || IsNear(pair.A) && IsNear(pair.B) && world.Touches(pair.A, pair.B)
                )
            )
                continue;
            mLeft.Add(pair);
            mKnown.Remove(pair);
        }
        if (mLeft.Count > 0)
            mPairs.RemoveAll(pair => !mKnown.Contains(pair));
    }

    private void FindEntered()
    {
        foreach (var collider in mMoved)
        {
            if (!collider.IsActive || !IsNear(collider))
                continue;
            foreach (var proxy in world.Around(collider.ContactBox))
            {
                var other = ((ColliderProxy)proxy).Collider;
                // If both have moved, the pair is taken only from the lower serial: with 3 and 7,
                // the search from 7 skips 3.
                if (!CanMeet(collider, other) || other.HasMoved && other.Serial < collider.Serial)
                    continue;
                // Pair equality depends on order, so the lower serial comes first; it is also
                // notified first.
                var pair = collider.Serial < other.Serial ? new Pair(collider, other) : new Pair(other, collider);
                if (!mKnown.Contains(pair) && world.Touches(collider, other))
                    mEntered.Add(pair);
            }
        }
    }

    /// <summary>
    /// Placing a collider drops its proxy when it is destroyed or beyond the world's edge.
    /// </summary>
    private static bool IsNear(ColliderBase collider) => collider.Proxy != null;
}
