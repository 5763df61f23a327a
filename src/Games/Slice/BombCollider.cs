namespace ZVQMiniGames.EduNinja;

/// <summary>Explosion of a firework, which puts out all lanterns around it.</summary>
public class BombCollider : Component
{
    /// <summary>Duration in seconds.</summary>
    public float m_ExplosionTime = 2;
    public string m_Particles = "FxConfetti";
    public SoundClip? m_Sound;

    public GameManager pGameManager { get; set; } = null!;

    protected override void Start()
    {
        base.Start();
        Effects.Play(m_Sound);
        SliceableObject.Burst(Owner, m_Particles);
        CallLater(nameof(SelfDestruct), m_ExplosionTime);
    }

    protected override void OnFlatTriggerEnter(FlatCollider other)
    {
        if (other.Get<SliceableObject>() is { pAnswer: not null })
            Explode(other.Owner);
    }

    /// <summary>Puts out a lantern without counting it as cut.</summary>
    private static void Explode(SceneObject lantern)
    {
        SliceableObject.Burst(lantern, "FxDust");
        Destroy(lantern);
    }

    public void SelfDestruct()
    {
        pGameManager.OnBombExplode();
        Destroy(Owner);
    }
}
