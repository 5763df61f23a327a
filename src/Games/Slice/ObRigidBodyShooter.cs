namespace ZVQMiniGames.EduNinja;

/// <summary>Spawner that launches lanterns from below the screen, one after another. All answers appear equally often.</summary>
public class ObRigidBodyShooter : Component
{
    /// <summary>Launch points; things fly along the up axis.</summary>
    public Transform[] m_ShootPoints;

    /// <summary>Templates of the lanterns, used in turn, and of the firework.</summary>
    public Template[] m_SliceObjects;
    public Template m_BombObject;

    /// <summary>Range of time between two launches, in seconds.</summary>
    public float m_FrequencyMin = 1;
    public float m_FrequencyMax = 2;

    /// <summary>Ranges of speed in units per second, and of spin in degrees per second.</summary>
    public float m_ForceMin = 5;
    public float m_ForceMax = 6;
    public float m_TorqueMin = 1;
    public float m_TorqueMax = 2;

    public GameManager m_GameManager { get; set; } = null!;

    /// <summary>Speed factor. Gravity is adjusted, so that lanterns rise equally high at any speed.</summary>
    public float pPace { get; set; } = 1;

    private const int Layers = 40;
    private const float LayerDepth = .1f;

    /// <summary>Distance to either side that each thing needs for itself, in world units.</summary>
    private const float Room = 2.1f;

    /// <summary>Places for lanterns that hang in the sky: first beside the reward, then behind it.</summary>
    private static readonly Vector3[] Places =
    [
        new(-4.6f, 1.5f, 0),
        new(4.6f, 1.5f, 0),
        new(-4.6f, -1, 0),
        new(4.6f, -1, 0),
        new(0, .5f, 0),
    ];

    private readonly List<SliceableObject> mFlying = [];
    private readonly List<Answer?> mNext = [];
    private List<Answer> mAnswers = [];
    private float mTimer;
    private int mThrown;
    private bool mWasRight;

    public IReadOnlyList<SliceableObject> pFlying
    {
        get
        {
            mFlying.RemoveAll(thing => thing == null);
            return mFlying;
        }
    }

    /// <summary>Sets the answers to be launched; those without a picture or text are left out.</summary>
    public void SetObjects(List<Answer> answers)
    {
        mAnswers = answers.FindAll(answer => answer.GetPicture() != null || answer.GetText().Length > 0);
        mNext.Clear();
        mTimer = 0;
    }

    public void Clear() => Dismiss(_ => true);

    /// <summary>Fades out the things that match, without counting them as cut.</summary>
    public void Dismiss(Predicate<SliceableObject> which)
    {
        foreach (var thing in pFlying.Where(thing => which(thing)).ToArray())
        {
            mFlying.Remove(thing);
            thing.collider2D!.Enabled = false;
            thing.Owner.Add<Fading>().Begin(1);
        }
    }

    protected override void Update()
    {
        foreach (var thing in pFlying)
            if (thing.Transform.Position.Y < m_ShootPoints[0].Position.Y - 1)
                Destroy(thing.Owner);
        if (m_GameManager.pIsGamePaused)
            return;
        mTimer -= Clock.Delta;
        if (mTimer > 0 || mAnswers.Count == 0)
            return;
        mTimer = Chance.Range(m_FrequencyMin, m_FrequencyMax) / pPace;
        Throw(Draw());
    }

    private Answer? Draw()
    {
        if (m_GameManager.pOnlyRightOnes && mAnswers.FindAll(answer => answer.IsCorrectAnswer) is { Count: > 0 } right)
            return right[Chance.Range(0, right.Count)];
        if (mNext.Count == 0)
            mNext.AddRange([null, .. mAnswers]);
        // Alternate between right answers and others as far as possible, so that nobody waits long for a right one.
        var others = mNext.FindAll(answer => (answer is { IsCorrectAnswer: true }) != mWasRight);
        if (others.Count == 0)
            others = mNext;
        var next = others[Chance.Range(0, others.Count)];
        mNext.Remove(next);
        mWasRight = next is { IsCorrectAnswer: true };
        return next == null && m_GameManager.pIsLastLife ? Draw() : next;
    }

    /// <summary>Lets a lantern with each of these answers hang in the sky.</summary>
    public void Hang(IEnumerable<Answer> answers)
    {
        foreach (var (place, answer) in Places.Zip(answers))
            Make(answer, place).rigidbody2D!.GravityScale = 0;
    }

    private void Throw(Answer? answer)
    {
        var point = FindFreePoint();
        var thing = Make(answer, point.Position);
        var body = thing.rigidbody2D!;
        body.Velocity = point.Up.AsVector2() * Chance.Range(m_ForceMin, m_ForceMax) * pPace;
        body.GravityScale *= pPace * pPace;
        body.Spin = Chance.Range(m_TorqueMin, m_TorqueMax) * (Chance.Range(0, 2) * 2 - 1);
        mFlying.Add(thing);
    }

    private SliceableObject Make(Answer? answer, Vector3 place)
    {
        var template = answer == null ? m_BombObject : m_SliceObjects[++mThrown % m_SliceObjects.Length];
        var thing = template.Copy().Get<SliceableObject>()!;
        // Each thing flies in front of those launched before.
        thing.Transform.Position = place - new Vector3(0, 0, mThrown % Layers * LayerDepth);
        thing.pGameManager = m_GameManager;
        if (answer != null)
            thing.SetDisplayContent(answer);
        return thing;
    }

    /// <summary>Finds a place away from other things, so that each can be cut alone.</summary>
    private Transform FindFreePoint()
    {
        Utilities.Shuffle(m_ShootPoints);
        return m_ShootPoints.MaxBy(point =>
            pFlying
                .Select(thing => thing.Transform.Position - point.Position)
                .Where(way => MathF.Abs(way.X) < Room)
                .Select(way => way.Y)
                .DefaultIfEmpty(float.MaxValue)
                .Min()
        )!;
    }
}
