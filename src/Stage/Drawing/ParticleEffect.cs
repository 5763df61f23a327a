namespace Zidaz;

/// <summary>How particles look and move, in units of the object that they come from.</summary>
public sealed class ParticleEffect : SettingsAsset
{
    public Sprite? Sprite { get; set; }

    /// <summary>New ones a second.</summary>
    public float Rate { get; set; } = 10;

    /// <summary>Born at once at the start.</summary>
    public int Burst { get; set; }

    /// <summary>Seconds of emission; 0 without end.</summary>
    public float Duration { get; set; }

    public int Most { get; set; } = 100;

    /// <summary>Shortest and longest.</summary>
    public Vector2 Lifetime { get; set; } = new(1, 1);

    public Vector2 Speed { get; set; } = new(1, 1);

    public Vector2 Size { get; set; } = new(.1f, .1f);

    /// <summary>Half angle of the cone, about the own y axis.</summary>
    public float Spread { get; set; } = 25;

    /// <summary>Half size of the box in which they are born.</summary>
    public Vector3 Area { get; set; }

    public Vector3 Gravity { get; set; }

    /// <summary>Degrees at birth; any for those that spin, unless stated.</summary>
    public Vector2 Angle { get; set; }

    /// <summary>Degrees a second.</summary>
    public Vector2 Spin { get; set; }

    /// <summary>Each new one takes one of these, besides the colours that all pass through.</summary>
    public Color[] Tints { get; set; } = [];

    public Color StartColor { get; set; } = Color.White;

    /// <summary>Reached slowly at first, so that nothing looks faded when it has just begun.</summary>
    public Color EndColor { get; set; } = new(1, 1, 1, 0);

    /// <summary>As a part of the size at the start.</summary>
    public float EndSize { get; set; } = 1;

    internal ParticleEffect Copy() => (ParticleEffect)MemberwiseClone();
}
