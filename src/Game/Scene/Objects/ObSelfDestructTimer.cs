namespace DEZidaz;

/// <summary>Destroys its object some time after it was enabled.</summary>
public class ObSelfDestructTimer : Component
{
    public float _SelfDestructTime = 1;

    protected override void OnEnable()
    {
        base.OnEnable();
        CallLater(nameof(DestroySelf), _SelfDestructTime);
    }

    protected override void OnDisable() => CancelCalls(nameof(DestroySelf));

    public void DestroySelf() => Destroy(Owner);
}
