namespace Zidaz;

/// <summary>Moves agents, followers and bodies and tells who met whom.</summary>
internal static class PhysicsStep
{
    public static void Run()
    {
        // Stopped time lets all of them rest; rays still see every move.
        if (Clock.Delta <= 0 || PhysicsWorld.FixedStep <= 0)
            return;
        NavigationAgent.MoveAll(Clock.Delta);
        PathFollower.MoveAll(Clock.Delta);
        ColliderWorld.Space.Solids.Step(Clock.Delta);
        ColliderWorld.Flat.Solids.Step(Clock.Delta);
        ColliderWorld.Space.Contacts.Tell();
        ColliderWorld.Flat.Contacts.Tell();
    }
}
