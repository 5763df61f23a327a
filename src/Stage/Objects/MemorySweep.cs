namespace Zidaz;

/// <summary>Releases unused assets and collects garbage in the background, so that the calling tick isn't held up.</summary>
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
