namespace Zidaz.Desktop;

/// <summary>Something that takes memory on the GPU until it is disposed of, or until nobody holds it.</summary>
internal abstract class GpuThing(Gpu gpu) : IDisposable
{
    private bool mIsFreed;

    public Gpu Gpu => gpu;

    public void Dispose()
    {
        Free();
        GC.SuppressFinalize(this);
    }

    /// <summary>On the game's thread only.</summary>
    public void Free()
    {
        if (mIsFreed)
            return;
        mIsFreed = true;
        // With the context everything in it is gone.
        if (!gpu.IsClosed)
            Delete();
    }

    protected abstract void Delete();

    ~GpuThing() => gpu.Lose(this);
}
