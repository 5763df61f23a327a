namespace DEZidaz.Pet.Activity;

/// <summary>Particles of a kind of foam.</summary>
[SceneRecord]
public class ParticleInfo
{
    public Particles? m_Particle;

    /// <summary>A second, when the foam is complete.</summary>
    public float m_MaxEmissionRateOverTime;

    public Particles? pPrtBubble => m_Particle;
    public float pMaxEmissionRateOverTime => m_MaxEmissionRateOverTime;
}
