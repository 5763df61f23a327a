namespace ZVQMiniGames.EduNinja;

/// <summary>A firework that was woken: all lanterns around it go out.</summary>
public class BombCollider : Component
{
    /// <summary>Seconds.</summary>
    public float m_ExplosionTime = 2;
    public string _Particles = "FxConfetti";
    public SoundClip? m_Sound;

    public GameManager pGameManager { get; set; } = null!;

    protected override void Start()
    {
        base.Start();
        Effects.Play(m_Sound);
        SliceableObject.Burst(Owner, _Particles);
        CallLater(nameof(SelfDestruct), m_ExplosionTime);
    }

    protected override void OnFlatTriggerEnter(FlatCollider other)
    {
        if (other.Get<SliceableObject>() is not { pAnswer: not null }) return;
        SliceableObject.Burst(other.Owner, "FxDust");
        Destroy(other.Owner);
    }

    public void SelfDestruct()
    {
        pGameManager.OnBombExplode();
        Destroy(Owner);
    }
}
