namespace DEZidaz;

/// <summary>
/// Hears the end of a load, without a thing if there is none: <c>ResourceManager.Load(address, Loaded&lt;string&gt;.Then(this, Build))</c>.
/// For the server's calls there is <see cref="Reply{T}"/>.
/// </summary>
public static class Loaded<T>
    where T : class
{
    /// <summary>Hears nothing once its owner is gone.</summary>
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
