namespace DEZidaz;

/// <summary>Destroys its object some time after it was enabled, or returns it to its object pool.</summary>
public class ObSelfDestructTimer : Component
{
    public float _SelfDestructTime = 1;
    public ObjectPool? _Pool;

    protected override void OnEnable()
    {
        base.OnEnable();
        CallLater(nameof(DestroySelf), _SelfDestructTime);
    }

    protected override void OnDisable() => CancelCalls(nameof(DestroySelf));

    public void DestroySelf()
    {
        if (_Pool != null)
            _Pool.Despawn(Owner);
        else
            Destroy(Owner);
    }
}
