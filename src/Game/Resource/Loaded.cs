namespace DEZidaz;

/// <summary>
/// Callback for the end of a load, which receives null after a failure: <c>ResourceManager.Load(address, Loaded&lt;string&gt;.Then(this,
/// Build))</c>. For server calls, there is <see cref="Reply{T}"/>.
/// </summary>
public static class Loaded<T>
    where T : class
{
    /// <summary>Only calls back if the owner still exists.</summary>
    public static ResourceEventHandler Then(Component owner, Action<T?> hear) =>
        Then(loaded =>
        {
            if (owner != null)
                hear(loaded);
        });

    public static ResourceEventHandler Then(Action<T?> hear) =>
        (_, loadEvent, _, loaded, _) =>
        {
            if (loadEvent is ResourceLoadEvent.COMPLETE or ResourceLoadEvent.ERROR)
                hear(loadEvent == ResourceLoadEvent.COMPLETE ? loaded as T : null);
        };
}
