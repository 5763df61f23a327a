namespace Zidaz;

/// <summary>Collects garbage in the background, so that the tick that asked for it stays short.</summary>
internal sealed class MemorySweep : Operation
{
    public MemorySweep()
    {
        Library.LetGo();
        GC.Collect(2, GCCollectionMode.Optimized, blocking: false);
        IsDone = true;
        Progress = 1;
    }
}
