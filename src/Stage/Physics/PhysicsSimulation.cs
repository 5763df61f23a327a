namespace Zidaz;

using Jitter2.LinearMath;

/// <summary>
/// Physics simulation of one collision world, in 3D or 2D: rigid bodies that move among all solid colliders. Only
/// exists while there are moving bodies, so most scenes never need it.
/// </summary>
internal sealed class PhysicsSimulation
{
    private const float LongestStep = 1f / Clock.Rate;

    /// <summary>Number of steps without a moving body after which the simulation is shut down.</summary>
    private const int IdleStepsUntilClosed = 10 * Clock.Rate;

    private readonly CollisionWorld mColliders;
    private readonly Type mBodyKind;
    private readonly Type mColliderKind;
    private readonly bool mIsFlat;

    /// <summary>Rigid bodies by owner: the component of the moving body, or the static collider itself.</summary>
    private readonly Dictionary<Component, SimulatedBody> mSimulated = [];
    private readonly Dictionary<ColliderBase, Component> mHolders = [];
    private readonly HashSet<Component> mStale = [];
    private HashSet<(ColliderBase, ColliderBase)> mTouches = [];
    private HashSet<(ColliderBase, ColliderBase)> mOldTouches = [];
    private readonly List<BodyBase> mBodies = [];
    private readonly List<ColliderBase> mMembers = [];
    private Jitter2.World? mWorld;
    private int mIdle;

    public PhysicsSimulation(CollisionWorld colliders, bool isFlat)
    {
        mColliders = colliders;
        mIsFlat = isFlat;
        (mBodyKind, mColliderKind) = isFlat
            ? (typeof(FlatBody), typeof(FlatCollider))
            : (typeof(Body), typeof(Collider));
    }

    /// <summary>Called when a collider has been created, moved, changed, switched or destroyed.</summary>
    public void Invalidate(ColliderBase collider)
    {
        if (mWorld == null)
            return;
        mStale.Add(FindHolder(collider));
        if (mHolders.TryGetValue(collider, out var old))
            mStale.Add(old);
    }

    public void Step(float seconds)
    {
        mBodies.Clear();
        foreach (var component in SceneIndex.OfType(mBodyKind))
            if (component is BodyBase { IsMoving: true } body)
                mBodies.Add(body);
        if (mBodies.Count == 0 && (mWorld == null || ++mIdle > IdleStepsUntilClosed))
        {
            Close();
            return;
        }
        if (mBodies.Count > 0)
            mIdle = 0;
        mColliders.UpdateChanged();
        var world = mWorld ?? Open();
        foreach (var simulated in mSimulated.Values)
            if (simulated.Body is { IsMoving: false } resting)
                mStale.Add(resting);
        foreach (var body in mBodies)
            if (body.Simulated == null)
                mStale.Add(body);
        while (mStale.Count > 0)
        {
            var holders = mStale.ToArray();
            mStale.Clear();
            foreach (var holder in holders)
                Refresh(world, holder);
        }

        foreach (var simulated in mSimulated.Values)
            simulated.SyncFromObject();
        for (var left = seconds; left > 1e-6f && mBodies.Count > 0; left -= LongestStep)
        {
            foreach (var body in mBodies)
                body.ApplyForces(Math.Min(left, LongestStep));
            world.Step(Math.Min(left, LongestStep), multiThread: false);
            ReportTouches();
        }
        foreach (var body in mBodies)
        {
            body.EndStep();
            body.Simulated!.SyncToObject();
        }
    }

    public void Close()
    {
        if (mWorld == null)
            return;
        foreach (var simulated in mSimulated.Values)
            if (simulated.Body is not null)
                simulated.Body.Simulated = null;
        mWorld.Dispose();
        mWorld = null;
        mSimulated.Clear();
        mHolders.Clear();
        mTouches.Clear();
        mStale.Clear();
    }

    private Jitter2.World Open()
    {
        // Gravity is applied to each body separately.
        mWorld = new Jitter2.World
        {
            Gravity = JVector.Zero,
            BroadPhaseFilter = new CollisionFilter(mColliders.Ignored),
        };
        foreach (var component in SceneIndex.OfType(mColliderKind))
            mStale.Add(FindHolder((ColliderBase)component));
        return mWorld;
    }

    private Component FindHolder(ColliderBase collider)
    {
        for (var o = collider.Owner; o is not null; o = o.Parent)
            if (o.Get(mBodyKind) is BodyBase { IsMoving: true } body)
                return body;
        return collider;
    }

    /// <summary>Updates the rigid body of one owner: creates, rebuilds or removes it.</summary>
    private void Refresh(Jitter2.World world, Component holder)
    {
        mMembers.Clear();
        var body = holder as BodyBase;
        if (holder is ColliderBase single)
            AddMember(single, holder);
        else if (body!.IsMoving)
            foreach (var collider in holder.Owner.GetAllBelow<ColliderBase>())
                AddMember(collider, holder);

        var isNeeded = body is null ? mMembers.Count > 0 : body.IsMoving;
        var isKnown = mSimulated.TryGetValue(holder, out var simulated);
        if (!isNeeded)
        {
            if (isKnown)
                Remove(world, holder, simulated!);
            return;
        }
        if (!isKnown)
        {
            mSimulated[holder] = simulated = new SimulatedBody(world, holder, mIsFlat);
            if (body is not null)
                body.Simulated = simulated;
        }
        if (simulated!.UpdateColliders(mMembers))
            simulated.Build();
    }

    private void AddMember(ColliderBase collider, Component holder)
    {
        if (
            collider is not { IsActive: true, IsTrigger: false, IsNoticed: true, Proxy: not null }
            || !ReferenceEquals(collider.World, mColliders)
        )
            return;
        if (!ReferenceEquals(FindHolder(collider), holder))
            return;
        if (mHolders.TryGetValue(collider, out var old) && !ReferenceEquals(old, holder))
            mStale.Add(old);
        mHolders[collider] = holder;
        mMembers.Add(collider);
    }

    private void Remove(Jitter2.World world, Component holder, SimulatedBody simulated)
    {
        mSimulated.Remove(holder);
        if (simulated.Body is not null)
            simulated.Body.Simulated = null;
        world.Remove(simulated.Rigid);
        // The colliders of the removed body get a new owner, mostly themselves.
        foreach (var collider in simulated.Colliders)
        {
            if (!ReferenceEquals(mHolders[collider], holder))
                continue;
            mHolders.Remove(collider);
            if (!collider.IsDestroyed && !ReferenceEquals(collider, holder))
                mStale.Add(FindHolder(collider));
        }
    }

    private void ReportTouches()
    {
        (mTouches, mOldTouches) = (mOldTouches, mTouches);
        mTouches.Clear();
        foreach (var body in mBodies)
        {
            foreach (var arbiter in body.Simulated!.Rigid.Contacts)
            {
                var key = arbiter.Handle.Data.Key;
                var a = SimulatedBody.Find(arbiter.Body1, key);
                var b = SimulatedBody.Find(arbiter.Body2, key);
                if (a is null || b is null)
                    continue;
                var pair = a.Serial < b.Serial ? (a, b) : (b, a);
                if (mTouches.Add(pair) && !mOldTouches.Contains(pair))
                    mColliders.Contacts.AddTouch(pair.Item1, pair.Item2);
            }
        }
    }
}
