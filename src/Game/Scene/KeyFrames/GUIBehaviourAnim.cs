namespace ZVQMiniGames.TraceMode;

/// <summary>Base class of effects that play once and raise an event at their end.</summary>
public class GUIBehaviourAnim : Component
{
    public bool _PlayOnAwake;

    /// <summary>In seconds.</summary>
    public float _StartDelay;

    /// <summary>Removes the component after the end has been reported to a listener.</summary>
    public bool _DestroyAnimOnComplete = true;

    public event Action<GUIBehaviourAnim>? _OnAnimComplete;

    protected override void Start()
    {
        if (_PlayOnAwake)
            Play();
    }

    public void Play() => CallLater(nameof(StartAnim), _StartDelay);

    /// <summary>Starts the effect itself, which ends with a call of <see cref="OnComplete"/>.</summary>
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
