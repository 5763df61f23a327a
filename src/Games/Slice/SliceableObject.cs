namespace ZVQMiniGames.EduNinja;

/// <summary>Lantern with an answer. A cut splits both in two.</summary>
public class SliceableObject : ZVBehaviour, ISliceable
{
    /// <summary>Speed with which the halves part, in units per second, and seconds for which they are seen.</summary>
    public float m_force = 1.2f;
    public float _HalfTime = 1.6f;

    /// <summary>The two halves, which are inactive until the cut.</summary>
    public SceneObject[] m_SceneObjects = [];

    /// <summary>If true, the halves are turned to follow the direction of the cut.</summary>
    public bool m_ApplyRotation;
    public string m_Particles = "FxStars";
    public SoundClip? m_Sound;

    private bool mIsCut;

    public GameManager pGameManager { get; set; } = null!;

    /// <summary>Null for a firework, which shouldn't be cut.</summary>
    public Answer? pAnswer { get; private set; }

    public bool pIsRight => pAnswer is { IsCorrectAnswer: true };

    public void SetDisplayContent(Answer answer)
    {
        pAnswer = answer;
        Get<ENContentDisplayer>()!.SetDisplayContent(answer);
    }

    public void Split(params Plane[] planes)
    {
        if (mIsCut || pGameManager.pIsGamePaused)
            return;
        mIsCut = true;
        if (m_ApplyRotation && planes.Length > 0)
            foreach (var half in m_SceneObjects)
                TurnTo(half.Transform, planes[0].Normal.AsVector2());
        PostSplit(m_SceneObjects);
        Destroy(Owner);
        pGameManager.Slice(this);
    }

    public virtual void PostSplit(SceneObject[] pieces)
    {
        Effects.Play(m_Sound);
        Burst(Owner, m_Particles);
        foreach (var (i, piece) in pieces.Index())
        {
            piece.SetParent(null);
            piece.Active = true;
            var body = piece.Get<FlatBody>()!;
            var side = i == 0 ? -1 : 1;
            body.Velocity =
                rigidbody2D!.Velocity
                + piece.Transform.DirectionToWorld(new Vector3(side * m_force, .4f, 0)).AsVector2();
            body.Spin = -side * 60;
            piece.Add<Fading>().Begin(_HalfTime);
        }
    }

    /// <summary>Plays a particle effect at the position of an object.</summary>
    internal static void Burst(SceneObject where, string effect)
    {
        var burst = new SceneObject("Burst");
        burst.Transform.Position = where.Transform.Position - new Vector3(0, 0, 3);
        var particles = burst.Add<Particles>();
        particles.Effect = Library.Load<ParticleEffect>(effect);
        particles.Play();
        burst.Add<Fading>().Begin(2);
    }

    /// <summary>Turns a half by a quarter at most, so that nothing ends up upside down.</summary>
    private static void TurnTo(Transform half, Vector2 right)
    {
        if (right.X < 0)
            right = -right;
        half.Rotation = Maths.Turn(0, 0, MathF.Atan2(right.Y, right.X) * Maths.RadiansToDegrees);
    }
}
