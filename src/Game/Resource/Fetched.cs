namespace DEZidaz;

/// <summary>
/// For a resource whose progress nobody watches: <c>ResourceManager.Load(address, Fetched&lt;Archive&gt;.Then(this,
/// Open))</c>.
/// </summary>
public static class Fetched<T>
    where T : class
{
    /// <summary>
    /// Hears only the end, with null if it failed or brought something else, and nothing once its owner is gone.
    /// </summary>
    public static ResourceEventHandler Then(Component owner, Action<T?> hear) =>
        Then(found =>
        {
            if (owner != null)
                hear(found);
        });

    public static ResourceEventHandler Then(Action<T?> hear) =>
        (_, loadEvent, _, found, _) =>
        {
            if (loadEvent is ResourceLoadEvent.COMPLETE or ResourceLoadEvent.ERROR)
                hear(loadEvent == ResourceLoadEvent.COMPLETE ? found as T : null);
        };
}
