namespace Zidaz;

/// <summary>Particle system: emits small sprites that fly and fade out. On a canvas they are drawn in the order of the widgets.</summary>
public sealed class Particles : FlatRenderer
{
    private readonly List<Flight> mFlights = [];
    private ParticleEffect? mOwn;
    private double mSeconds;
    private float mDue;

    /// <summary>The effect to play: a settings asset that may be shared.</summary>
    public ParticleEffect? Effect { get; set; }

    /// <summary>The effect as a private copy, created on first access, so that code can change its rate, colors, lifetimes and so on.</summary>
    [NotInScene]
    public ParticleEffect? OwnEffect
    {
        get
        {
            if (Effect != null && Effect != mOwn)
                Effect = mOwn = Effect.Copy();
            return mOwn;
        }
    }

    /// <summary>Target that all particles fly to. Its components are notified of each arrival (<see cref="Component.OnParticle"/>).</summary>
    public SceneObject? Goal { get; set; }

    /// <summary>Time scale of the particles.</summary>
    public float Pace { get; set; } = 1;

    public bool PlayOnStart { get; set; } = true;

    /// <summary>Size of new particles, or 0 to use that of the effect.</summary>
    [NotInScene]
    public float StartSize { get; set; }

    /// <summary>True while new particles are being emitted.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>True while the system is emitting, or particles are still in flight.</summary>
    public bool IsAlive => IsPlaying || mFlights.Count > 0;

    /// <summary>True while the particles are frozen. <see cref="Play"/> resumes them.</summary>
    public bool IsPaused { get; private set; }

    /// <summary>Particles currently in flight, in drawing order.</summary>
    internal List<Particle> Flying { get; } = [];

    public override Bounds WorldBox
    {
        get
        {
            if (Flying.Count == 0)
                return new Bounds(Transform.Position, Vector3.Zero);
            var box = new Bounds(Flying[0].Position, Vector3.Zero);
            var largest = 0f;
            foreach (var particle in Flying)
            {
                box = box.Including(particle.Position);
                largest = Math.Max(largest, particle.Size);
            }
            return box with { Size = box.Size + new Vector3(largest * 1.5f) };
        }
    }

    /// <summary>Starts the emission, or resumes it after a pause. Particles already in flight are kept.</summary>
    public void Play()
    {
        if (Effect == null || !IsActive)
            return;
        if (IsPaused)
        {
            IsPaused = false;
            return;
        }
        IsPlaying = true;
        mSeconds = 0;
        mDue = 0;
        for (var i = 0; i < Effect.Burst; i++)
            Emit(Effect);
        Show(Effect);
    }

    /// <summary>Stops the emission. Particles in flight live out their lifetime.</summary>
    public void Stop()
    {
        IsPlaying = false;
        IsPaused = false;
    }

    public void Pause() => IsPaused = IsAlive;

    protected override void OnEnable()
    {
        base.OnEnable();
        if (PlayOnStart)
            Play();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        IsPlaying = false;
        IsPaused = false;
        mFlights.Clear();
        Flying.Clear();
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        var seconds = Clock.Delta * Pace;
        if (Effect == null || !IsAlive || IsPaused || seconds <= 0)
            return;
        var before = mFlights.Count;
        mFlights.RemoveAll(flight => flight.Age + seconds >= flight.Life);
        var arrived = before - mFlights.Count;
        var pull = Effect.Gravity * (IsOnCanvas ? 1 : Transform.WorldScale.Y);
        for (var i = 0; i < mFlights.Count; i++)
            mFlights[i] = mFlights[i].Later(seconds, pull);
        if (IsPlaying)
            EmitDue(Effect, seconds);
        Show(Effect);
        for (; arrived > 0 && Goal != null; arrived--)
            Goal.CallHooks(this, static (component, source) => component.CallParticle(source));
    }

    private void EmitDue(ParticleEffect effect, float seconds)
    {
        mSeconds += seconds;
        if (effect.Duration > 0 && mSeconds >= effect.Duration)
        {
            IsPlaying = false;
            return;
        }
        for (mDue += effect.Rate * seconds; mDue >= 1; mDue--)
            Emit(effect);
    }

    private void Emit(ParticleEffect effect)
    {
        if (mFlights.Count >= effect.Most)
            return;
        var spread = Chance.Range(0f, effect.Spread) * Maths.DegreesToRadians;
        var (side, up) = MathF.SinCos(spread);
        var (sin, cos) = MathF.SinCos(Chance.Range(0f, 2 * MathF.PI));
        var position = effect.Area * new Vector3(Chance.Range(-1f, 1f), Chance.Range(-1f, 1f), Chance.Range(-1f, 1f));
        mFlights.Add(
            new Flight
            {
                Position = IsOnCanvas ? position : Transform.ToWorld(position),
                Speed = Turned(new Vector3(side * cos, up, side * sin)) * Between(effect.Speed),
                Life = Between(effect.Lifetime),
                Size = StartSize > 0 ? StartSize : Between(effect.Size),
                Angle =
                    effect.Spin == Vector2.Zero || effect.Angle != Vector2.Zero
                        ? Between(effect.Angle)
                        : Chance.Range(0f, 360f),
                Spin = Between(effect.Spin),
                Tint = effect.Tints.Length == 0 ? Color.White : effect.Tints[Chance.Range(0, effect.Tints.Length)],
            }
        );
    }

    /// <summary>In the world, particles stay behind when the emitter moves; on a canvas they move with it, for example when scrolling.</summary>
    private bool IsOnCanvas => Transform is RectTransform || Owner.GetAbove<Canvas>() is not null;

    private Vector3 Turned(Vector3 way) => IsOnCanvas ? way : Transform.DirectionToWorld(way) * Transform.WorldScale.Y;

    private void Show(ParticleEffect effect)
    {
        var onCanvas = IsOnCanvas;
        var scale = Transform.WorldScale.Y;
        var goal = Goal == null ? default(Vector3?) : Goal.Transform.Position;
        Flying.Clear();
        foreach (var flight in mFlights)
        {
            var part = flight.Age / flight.Life;
            var position = onCanvas ? Transform.ToWorld(flight.Position) : flight.Position;
            // Eased, so that the burst is visible before the particles fly off.
            if (goal is { } end)
                position = Vector3.Lerp(position, end, part * part * (3 - 2 * part));
            Flying.Add(
                new Particle(
                    position,
                    flight.Size * scale * Maths.Lerp(1, effect.EndSize, part),
                    flight.Angle,
                    Color.Lerp(effect.StartColor, effect.EndColor, part * part) * flight.Tint
                )
            );
        }
        FramePainter.Invalidate();
    }

    private static float Between(Vector2 ends) => ends.X == ends.Y ? ends.X : Chance.Range(ends.X, ends.Y);

    private struct Flight
    {
        public Vector3 Position;
        public Vector3 Speed;
        public float Age;
        public float Life;
        public float Size;
        public float Angle;
        public float Spin;
        public Color Tint;

        public readonly Flight Later(float seconds, Vector3 gravity) =>
            this with
            {
                Age = Age + seconds,
                Speed = Speed + gravity * seconds,
                Position = Position + (Speed + gravity * (seconds / 2)) * seconds,
                Angle = Angle + Spin * seconds,
            };
    }
}
