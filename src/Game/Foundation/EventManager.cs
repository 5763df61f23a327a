namespace DEZidaz;

/// <summary>Forwards changes of the window's focus to code that isn't a component.</summary>
public class EventManager : Singleton<EventManager>
{
    /// <summary>Raised with true when the game gains the focus, and with false when it loses it.</summary>
    public static event Action<bool>? _AppFocus;

    static EventManager() => Stage.Resetting += () => _AppFocus = null;

    protected override void OnFocus(bool focused) => _AppFocus?.Invoke(focused);

    protected override void OnPause(bool paused) => _AppFocus?.Invoke(!paused);
}
