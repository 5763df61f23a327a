namespace DEZidaz.Pet.Activity;

/// <summary>Particle system of a foam and its maximum emission rate.</summary>
[SceneRecord]
public class ParticleInfo
{
    public Particles? m_Particle;

    /// <summary>Particles per second at full foam.</summary>
    public float m_MaxEmissionRateOverTime;

    public Particles? pPrtBubble => m_Particle;
    public float pMaxEmissionRateOverTime => m_MaxEmissionRateOverTime;
}
