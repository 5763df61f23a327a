namespace Zidaz;

/// <summary>Physics phase of the tick: moves agents, path followers and rigid bodies, and then reports trigger and contact events.</summary>
internal static class PhysicsStep
{
    public static void Run()
    {
        // Physics is paused while game time stands still. Raycasts still see every movement.
        if (Clock.Delta <= 0 || PhysicsWorld.FixedStep <= 0)
            return;
        NavigationAgent.MoveAll(Clock.Delta);
        PathFollower.MoveAll(Clock.Delta);
        CollisionWorld.Space.Simulation.Step(Clock.Delta);
        CollisionWorld.Flat.Simulation.Step(Clock.Delta);
        CollisionWorld.Space.Contacts.RaiseEvents();
        CollisionWorld.Flat.Contacts.RaiseEvents();
    }
}
