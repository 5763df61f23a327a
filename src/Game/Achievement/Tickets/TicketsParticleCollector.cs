namespace DEZidaz;

/// <summary>Counts the flying coins that reach the purse.</summary>
public class TicketsParticleCollector : Component
{
    /// <summary>Number of coins that must arrive before the event is raised.</summary>
    public int m_Quantity = 1;

    private int mCoinsParticleCollected;

    /// <summary>Raised once per collection.</summary>
    public event Action? OnParticleCollected;

    public void StartCoinParticleCollection() => mCoinsParticleCollected = 0;

    public void OnParticleCollision(SceneObject? particle)
    {
        if (particle != null && ++mCoinsParticleCollected == m_Quantity)
            OnParticleCollected?.Invoke();
    }
}
