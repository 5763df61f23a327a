namespace Zidaz;

/// <summary>Lets bodies fall and tells who met whom: first who left, then who came, then who stayed.</summary>
internal static class PhysicsStep
{
    private static readonly List<int> Found = [];
    private static HashSet<(Component A, Component B)> mTouching = [];

    static PhysicsStep() => Stage.Resetting += () => mTouching = [];

    public static void Run()
    {
        if (Clock.Scale == 0 || PhysicsWorld.FixedStep == 0) return;
        MoveBodies();
        var before = mTouching;
        if (ColliderSet.HasChanged) mTouching = FindPairs();
        foreach (var pair in before)
            if (!mTouching.Contains(pair)) Tell(pair, ContactPhase.Exit);
        foreach (var pair in mTouching.ToArray())
            if (!before.Contains(pair)) Tell(pair, IsTrigger(pair.A) || IsTrigger(pair.B) ? ContactPhase.Enter : ContactPhase.Touch);
        foreach (var pair in mTouching.ToArray())
            if (before.Contains(pair)) Tell(pair, ContactPhase.Stay);
    }

    private static void MoveBodies()
    {
        foreach (var component in SceneIndex.OfKind(typeof(Body)).ToArray())
        {
            if (component is not Body { IsActive: true, IsKinematic: false } body) continue;
            if (body.UsesGravity) body.Velocity += PhysicsWorld.Gravity * Clock.Delta;
            if (body.Velocity != Vector3.Zero) body.Transform.Position += body.Velocity * Clock.Delta;
        }
        foreach (var component in SceneIndex.OfKind(typeof(FlatBody)).ToArray())
        {
            if (component is not FlatBody { IsActive: true, IsKinematic: false } body) continue;
            body.Velocity += FlatWorld.Gravity * body.GravityScale * Clock.Delta;
            if (body.Velocity != Vector2.Zero) body.Transform.Position += new Vector3(body.Velocity * Clock.Delta, 0);
        }
    }

    private static HashSet<(Component A, Component B)> FindPairs()
    {
        var pairs = new HashSet<(Component, Component)>();
        var (solids, tree) = (ColliderSet.Solids, ColliderSet.Tree);
        for (var i = 0; i < solids.Length; i++)
        {
            if (!solids[i].IsTrigger && !Falls(solids[i])) continue;
            Found.Clear();
            tree.Collect(solids[i].WorldBox, Found);
            foreach (var j in Found)
                if (Counts(solids[i], solids[j]) && !pairs.Contains((solids[j], solids[i])) && Touch(solids[i], solids[j])) pairs.Add((solids[i], solids[j]));
        }
        var flats = ColliderSet.Flats;
        for (var i = 0; i < flats.Length; i++)
        {
            if (!flats[i].IsTrigger && !Falls(flats[i])) continue;
            foreach (var other in flats)
                if (Counts(flats[i], other) && !pairs.Contains((other, flats[i])) && Flat(flats[i].WorldBox).Overlaps(Flat(other.WorldBox)) && Form.Overlap(flats[i].Form, other.Form)) pairs.Add((flats[i], other));
        }
        return pairs;
    }

    private static Bounds Flat(Bounds box) => box with { Center = box.Center with { Z = 0 } };

    private static bool Touch(Collider a, Collider b)
    {
        if (a is MeshCollider first) return b is not MeshCollider && Touch(b, first);
        var form = a.Form;
        return b is MeshCollider mesh ? mesh.Triangles(a.WorldBox).Any(triangle => Form.Overlap(form, triangle)) : Form.Overlap(form, b.Form);
    }

    private static bool Counts(Component a, Component b) => !ReferenceEquals(a.Owner, b.Owner);

    private static bool Falls(Component collider) => collider is Collider ? collider.Owner.Get<Body>() is { IsKinematic: false } : collider.Owner.Get<FlatBody>() is { IsKinematic: false };

    private static bool IsTrigger(Component collider) => collider is Collider { IsTrigger: true } or FlatCollider { IsTrigger: true };

    private static void Tell((Component A, Component B) pair, ContactPhase phase)
    {
        if (phase == ContactPhase.Stay && !IsTrigger(pair.A) && !IsTrigger(pair.B)) return;
        Tell(pair.A, pair.B, phase);
        Tell(pair.B, pair.A, phase);
    }

    private static void Tell(Component self, Component other, ContactPhase phase)
    {
        if (self.IsDestroyed || !self.Owner.IsActive) return;
        foreach (var component in self.Owner.Components)
        {
            try
            {
                if (other is Collider solid) component.CallTrigger(phase, solid);
                else component.CallTrigger(phase, (FlatCollider)other);
            }
            catch (Exception e) { Log.Exception(e, component); }
        }
    }
}
