namespace ZVQMiniGames.TraceMode;

/// <summary>An effect that plays once and tells its end.</summary>
public class GUIBehaviourAnim : Component
{
    public bool _PlayOnAwake;

    /// <summary>Seconds.</summary>
    public float _StartDelay;

    /// <summary>Removes the component when somebody has heard of the end.</summary>
    public bool _DestroyAnimOnComplete = true;

    public event Action<GUIBehaviourAnim>? _OnAnimComplete;

    protected override void Start()
    {
        if (_PlayOnAwake)
            Play();
    }

    public void Play() => CallLater(nameof(StartAnim), _StartDelay);

    /// <summary>The effect itself; it ends with <see cref="OnComplete"/>.</summary>
    public virtual void StartAnim() { }

    public virtual void OnComplete()
    {
        if (_OnAnimComplete == null)
            return;
        _OnAnimComplete(this);
        if (_DestroyAnimOnComplete)
            Destroy(this);
    }
}
