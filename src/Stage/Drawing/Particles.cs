namespace Zidaz;

/// <summary>Small pictures that are born, fly and fade. On a canvas they are drawn at their place among the widgets.</summary>
public sealed class Particles : Renderer
{
    /// <summary>One of the effects of the settings assets, by name.</summary>
    public ParticleEffect? Effect { get; set; }

    public bool PlayOnStart { get; set; } = true;

    [NotInScene]
    public float StartSize { get; set; } = 1;

    public bool IsPlaying { get; private set; }

    /// <summary>Playing, or some still in flight.</summary>
    public bool IsAlive => throw new NotImplementedException();

    public void Play() => throw new NotImplementedException();

    /// <summary>Those in flight live on.</summary>
    public void Stop() => throw new NotImplementedException();

    public override Bounds WorldBox => throw new NotImplementedException();
}
