namespace Zidaz;

/// <summary>Releases unused assets and collects garbage in the background, so that the calling tick isn't held up.</summary>
internal sealed class MemoryCleanup : Operation
{
    public MemoryCleanup(bool collectsGarbage)
    {
        Library.AllowUnloading();
        if (collectsGarbage)
            GC.Collect(2, GCCollectionMode.Optimized, blocking: false);
        IsDone = true;
        Progress = 1;
    }
}
