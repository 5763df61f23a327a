namespace DEZidaz;

/// <summary>Passes the window's focus on to whoever is no component.</summary>
public class EventManager : Singleton<EventManager>
{
    /// <summary>True when the game has the focus.</summary>
    public static event Action<bool>? _AppFocus;

    static EventManager() => Stage.Resetting += () => _AppFocus = null;

    protected override void OnFocus(bool focused) => _AppFocus?.Invoke(focused);

    protected override void OnPause(bool paused) => _AppFocus?.Invoke(!paused);
}
