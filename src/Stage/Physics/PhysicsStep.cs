namespace Zidaz;

/// <summary>Moves agents, followers and bodies and tells who met whom.</summary>
internal static class PhysicsStep
{
    public static void Run() { }
}
