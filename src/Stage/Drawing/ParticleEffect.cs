namespace Zidaz;

/// <summary>Settings of a particle effect: how particles are emitted, move and look. Units are those of the emitting object.</summary>
public sealed class ParticleEffect : SettingsAsset
{
    public Sprite? Sprite { get; set; }

    /// <summary>Particles emitted per second.</summary>
    public float Rate { get; set; } = 10;

    /// <summary>Number of particles emitted at once at the start.</summary>
    public int Burst { get; set; }

    /// <summary>Duration of the emission in seconds, or 0 for endless.</summary>
    public float Duration { get; set; }

    public int Most { get; set; } = 100;

    /// <summary>Minimum and maximum lifetime in seconds.</summary>
    public Vector2 Lifetime { get; set; } = new(1, 1);

    public Vector2 Speed { get; set; } = new(1, 1);

    public Vector2 Size { get; set; } = new(.1f, .1f);

    /// <summary>Half angle of the emission cone around the y axis, in degrees.</summary>
    public float Spread { get; set; } = 25;

    /// <summary>Half size of the box in which particles are emitted.</summary>
    public Vector3 Area { get; set; }

    public Vector3 Gravity { get; set; }

    /// <summary>Range of the initial rotation in degrees. Spinning particles start at a random angle if it isn't set.</summary>
    public Vector2 Angle { get; set; }

    /// <summary>Range of the angular velocity in degrees per second.</summary>
    public Vector2 Spin { get; set; }

    /// <summary>Random tints for individual particles, multiplied with the color over their lifetime.</summary>
    public Color[] Tints { get; set; } = [];

    public Color StartColor { get; set; } = Color.White;

    /// <summary>Color at the end of the lifetime. The transition starts slowly (ease-in), so that new particles don't look faded.</summary>
    public Color EndColor { get; set; } = new(1, 1, 1, 0);

    /// <summary>Size at the end of the lifetime, relative to the initial size.</summary>
    public float EndSize { get; set; } = 1;

    internal ParticleEffect Copy() => (ParticleEffect)MemberwiseClone();
}
