namespace DEZidaz;

using System.Collections;
using DEZidaz.Tween;

/// <summary>Effect of coins that fly from the place where they were won to the purse.</summary>
public class TicketVFX : Component
{
    public UIWidget m_Pivot;
    public TicketsParticleCollector m_Collider;

    /// <summary>Number of flying coins, whatever they are worth.</summary>
    public int m_Quantity = 8;

    /// <summary>Flight time of a coin, in seconds.</summary>
    public float m_Flight = .6f;

    /// <summary>Seconds between two coins.</summary>
    public float m_Pause = .07f;

    /// <summary>Maximum random offset of a coin's starting point.</summary>
    public Vector2 m_Spread = new(40, 30);

    public void StartVfx(Vector2 start, Vector2 end) => StartRoutine(Fly(start, end));

    private IEnumerator Fly(Vector2 start, Vector2 end)
    {
        for (var i = 0; i < m_Quantity; i++)
        {
            var coin = m_Pivot.Duplicate(true);
            coin.pPosition = new Vector3(
                start.X + Chance.Range(-m_Spread.X, m_Spread.X),
                start.Y + Chance.Range(-m_Spread.Y, m_Spread.Y),
                0
            );
            coin.pVisible = true;
            Tween.Tween.MoveTo(
                coin.Owner,
                coin.pPosition,
                new Vector3(end, 0),
                new TweenParam(m_Flight, EaseType.EaseInQuad, _ =>
                {
                    m_Collider.OnParticleCollision(coin.Owner);
                    m_Pivot.pParentUI!.RemoveWidget(coin, true);
                })
            );
            yield return Wait.Seconds(m_Pause);
        }
    }
}
