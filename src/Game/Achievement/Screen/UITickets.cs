namespace DEZidaz;

using System.Collections;
using DEZidaz.Tween;

/// <summary>The purse slides in, coins fly into it from where they were won, it counts them and leaves.</summary>
public class UITickets : UI
{
    public UIWidget m_TxtTotalTickets, m_Coin;
    public RectTransform m_OnScreenAnchorPosition, m_OffScreenAnchorPosition;
    public TweenParam m_SlideInTweenParam = new(.35f, EaseType.EaseOutBack);
    public TweenParam m_SlideOutTweenParam = new(.3f, EaseType.EaseInQuad);
    public SoundClip? m_SlideInSfx, m_CoinSfx;

    /// <summary>Coins that fly, whatever they are worth.</summary>
    public int m_Quantity = 8;

    /// <summary>Seconds of a coin's way, from one coin to the next, of the counting, and in which the sum can be read.</summary>
    public float m_Flight = .6f, m_Pause = .07f, m_Counting = .8f, m_Stay = 1;

    private Routine? mCollection;
    private int mCurrentCoins;

    /// <summary>The child has them already: here they only appear.</summary>
    public void AddCoins(int amount, Vector3 start)
    {
        StopRoutine(mCollection);
        mCurrentCoins = Money.pGameCurrency - amount;
        m_TxtTotalTickets.pText = $"{mCurrentCoins}";
        mCollection = StartRoutine(Collect(start));
    }

    private IEnumerator Collect(Vector3 start)
    {
        var purse = m_TxtTotalTickets.Owner;
        SoundChannel.Play(m_SlideInSfx, "SFX_Pool", false);
        Tween.Tween.Stop(purse);
        Tween.Tween.MoveTo(purse, purse.Transform.Position, m_OnScreenAnchorPosition.Position, m_SlideInTweenParam);
        for (var i = 0; i < m_Quantity; i++)
        {
            Fly(start);
            yield return Wait.Seconds(m_Pause);
        }
        yield return Wait.Seconds(m_Flight - m_Quantity * m_Pause);
        SoundChannel.Play(m_CoinSfx, "SFX_Pool", false);
        Tween.Tween.TextCounterTo(m_TxtTotalTickets._Text!.Owner, mCurrentCoins, Money.pGameCurrency, new TweenParam(m_Counting));
        yield return Wait.Seconds(m_Counting + m_Stay);
        Tween.Tween.MoveTo(purse, m_OnScreenAnchorPosition.Position, m_OffScreenAnchorPosition.Position, m_SlideOutTweenParam);
    }

    private void Fly(Vector3 start)
    {
        var coin = m_Coin.Duplicate(true);
        coin.pPosition = start + new Vector3(Chance.Range(-40f, 40f), Chance.Range(-30f, 30f), 0);
        coin.pVisible = true;
        Tween.Tween.MoveTo(coin.Owner, coin.pPosition, m_OnScreenAnchorPosition.Position, new TweenParam(m_Flight, EaseType.EaseInQuad, _ => RemoveWidget(coin, true)));
    }
}
