namespace Zidaz;

/// <summary>Small pictures that are born, fly and fade. On a canvas they are drawn at their place among the widgets.</summary>
public sealed class Particles : FlatRenderer
{
    /// <summary>One of the effects of the settings assets, by name.</summary>
    public ParticleEffect? Effect { get; set; }

    public bool PlayOnStart { get; set; } = true;

    [NotInScene]
    public float StartSize { get; set; } = 1;

    public bool IsPlaying { get; private set; }

    /// <summary>Playing, or some still in flight.</summary>
    public bool IsAlive => throw new NotImplementedException();

    /// <summary>What is in flight now, in the order in which it is drawn. Whoever moves it calls <see cref="Picture.Change()"/>.</summary>
    internal List<Particle> Flying { get; } = [];

    public void Play() => throw new NotImplementedException();

    /// <summary>Those in flight live on.</summary>
    public void Stop() => throw new NotImplementedException();

    public override Bounds WorldBox
    {
        get
        {
            if (Flying.Count == 0) return new Bounds(Transform.Position, Vector3.Zero);
            var (box, largest) = (new Bounds(Flying[0].Position, Vector3.Zero), 0f);
            foreach (var particle in Flying) (box, largest) = (box.Including(particle.Position), Math.Max(largest, particle.Size));
            return box with { Size = box.Size + new Vector3(largest * 1.5f) };
        }
    }
}
