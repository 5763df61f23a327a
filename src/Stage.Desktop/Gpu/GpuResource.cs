namespace Zidaz.Desktop;

/// <summary>Base class of resources in GPU memory. Freed when disposed, or after garbage collection.</summary>
internal abstract class GpuResource(Gpu gpu) : IDisposable
{
    private bool mIsFreed;

    public Gpu Gpu => gpu;

    public void Dispose()
    {
        Free();
        GC.SuppressFinalize(this);
    }

    /// <summary>Frees the resource. Only call it on the game thread.</summary>
    public void Free()
    {
        if (mIsFreed)
            return;
        mIsFreed = true;
        // Once the context has been destroyed, all its resources are gone.
        if (!gpu.IsClosed)
            Delete();
    }

    protected abstract void Delete();

    ~GpuResource() => gpu.QueueDeletion(this);
}
