namespace DEZidaz.Store;

/// <summary>Bruno's shop over another screen.</summary>
public class UIStoreZVQ : UI
{
    static UIStoreZVQ() => Stage.Resetting += () => OnStoreExit = null;

    /// <summary>The child has left it by its back button.</summary>
    public static event Action? OnStoreExit;

    protected static void TellExit() => OnStoreExit?.Invoke();
}
