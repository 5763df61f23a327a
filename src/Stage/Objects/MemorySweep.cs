namespace Zidaz;

/// <summary>Lets go of unused assets and collects garbage in the background, so that the tick that asked for it stays short.</summary>
internal sealed class MemorySweep : Operation
{
    public MemorySweep(bool collectsGarbage)
    {
        Library.LetGo();
        if (collectsGarbage)
            GC.Collect(2, GCCollectionMode.Optimized, blocking: false);
        IsDone = true;
        Progress = 1;
    }
}
