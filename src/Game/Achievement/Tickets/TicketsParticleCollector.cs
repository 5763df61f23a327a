namespace DEZidaz;

/// <summary>Counts the coins that reach the purse.</summary>
public class TicketsParticleCollector : Component
{
    /// <summary>Coins that have to arrive before anybody hears of them.</summary>
    public int m_Quantity = 1;

    private int mCoinsParticleCollected;

    /// <summary>Once for each collection.</summary>
    public event Action? OnParticleCollected;

    public void StartCoinParticleCollection() => mCoinsParticleCollected = 0;

    public void OnParticleCollision(SceneObject? particle)
    {
        if (particle != null && ++mCoinsParticleCollected == m_Quantity)
            OnParticleCollected?.Invoke();
    }
}
