namespace ZVQMiniGames.EduNinja;

/// <summary>A lantern with an answer. It comes apart where it is cut, and the answer with it.</summary>
public class SliceableObject : ZVBehaviour
{
    /// <summary>Units a second with which the halves part, and how long they are seen.</summary>
    public float m_force = 1.2f, _HalfTime = 1.6f;

    /// <summary>The halves, which wait unseen.</summary>
    public ENContentDisplayer[] m_SceneObjects;
    public ENContentDisplayer? _Whole;
    public string _Particles = "FxStars";
    public SoundClip? m_Sound;

    public GameManager pGameManager { get; set; } = null!;

    /// <summary>Null for what nobody should touch.</summary>
    public Answer? pAnswer { get; private set; }

    private bool mIsCut;

    public void SetDisplayContent(Answer answer)
    {
        pAnswer = answer;
        _Whole!.SetDisplayContent(answer);
        for (var half = 0; half < m_SceneObjects.Length; half++) m_SceneObjects[half].SetHalf(answer, half);
    }

    public void Split()
    {
        if (mIsCut || pGameManager.pIsGamePaused) return;
        mIsCut = true;
        PostSplit();
        Destroy(Owner);
        pGameManager.Slice(this);
    }

    protected virtual void PostSplit()
    {
        Effects.Play(m_Sound);
        Burst(Owner, _Particles);
        for (var half = 0; half < m_SceneObjects.Length; half++)
        {
            var part = m_SceneObjects[half].Owner;
            part.SetParent(null);
            part.Active = true;
            var body = part.Get<FlatBody>()!;
            var side = half == 0 ? -1 : 1;
            body.Velocity = rigidbody2D!.Velocity + Transform.DirectionToWorld(new Vector3(side * m_force, .4f, 0)).AsVector2();
            body.Spin = -side * 60;
            part.Add<Fading>().Begin(_HalfTime);
        }
    }

    /// <summary>Leaves an effect where something was.</summary>
    internal static void Burst(SceneObject where, string effect)
    {
        var burst = new SceneObject("Burst");
        burst.Transform.Position = where.Transform.Position - new Vector3(0, 0, 3);
        var particles = burst.Add<Particles>();
        particles.Effect = Library.Load<ParticleEffect>(effect);
        particles.Play();
        burst.Add<Fading>().Begin(2);
    }
}
