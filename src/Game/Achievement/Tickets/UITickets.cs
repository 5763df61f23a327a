namespace DEZidaz;

using System.Collections;
using DEZidaz.Tween;

/// <summary>The purse slides in, coins fly into it from where they were won, it counts them and leaves.</summary>
public class UITickets : UI
{
    public UIWidget m_TxtTotalTickets;
    public TweenParam m_TotalTicketTweenParam = new(.8f);
    public TweenParam m_SlideInTweenParam = new(.35f, EaseType.EaseOutBack);
    public TweenParam m_SlideOutTweenParam = new(.3f, EaseType.EaseInQuad);
    public RectTransform m_OnScreenAnchorPosition;
    public RectTransform m_OffScreenAnchorPosition;
    public SoundClip? m_SlideInSfx;
    public SoundClip? m_CoinSfx;
    public SoundClip? m_SlideOutSfx;
    public AudioSequencer m_SlideInVo = new();
    public TicketsParticleCollector m_ParticleCollector;
    public TicketVFX m_TicketVFX;

    /// <summary>Seconds in which the sum can be read, and after which it counts, however many coins have come.</summary>
    public float m_Stay = 1;
    public float m_Patience = 3;

    private Routine? mCollection;
    private int mCurrentCoins = -1;
    private bool mIsCounting;

    /// <summary>The child has them already: here they only appear.</summary>
    public void AddCoins(int amount, Vector2 start)
    {
        mCurrentCoins = Money.pGameCurrency - amount;
        m_TxtTotalTickets.pText = $"{mCurrentCoins}";
        mIsCounting = false;
        m_ParticleCollector.StartCoinParticleCollection();
        m_TicketVFX.StartVfx(start, GetCoinsWidgetScreenPosition());
        StartAnimation(true);
        StopRoutine(mCollection);
        mCollection = StartRoutine(WaitForCoins());
    }

    public void ResetPosition()
    {
        Tween.Tween.Stop(m_TxtTotalTickets.Owner);
        m_TxtTotalTickets.pPosition = m_OffScreenAnchorPosition.Position;
    }

    /// <summary>From where it is, or from outside the screen.</summary>
    public void StartAnimation(bool resume)
    {
        var purse = m_TxtTotalTickets.Owner;
        Tween.Tween.Stop(purse);
        Tween.Tween.MoveTo(
            purse,
            resume ? purse.Transform.Position : m_OffScreenAnchorPosition.Position,
            m_OnScreenAnchorPosition.Position,
            m_SlideInTweenParam
        );
        PlaySFX(m_SlideInSfx);
    }

    public Vector2 GetCoinsWidgetScreenPosition() =>
        new(m_OnScreenAnchorPosition.Position.X, m_OnScreenAnchorPosition.Position.Y);

    public static Vector2 GetScreenPosition(UIWidget? widget) =>
        widget == null ? Vector2.Zero : widget.GetScreenPosition();

    protected override void OnInitialize()
    {
        base.OnInitialize();
        m_ParticleCollector.OnParticleCollected += OnParticleCollected;
    }

    private static void PlaySFX(SoundClip? clip) => SoundChannel.Play(clip, Effects.Pool, false);

    // Counts on after a while, even if a flying coin never arrives.
    private IEnumerator WaitForCoins()
    {
        yield return Wait.Seconds(m_Patience);
        OnParticleCollected();
    }

    private void OnParticleCollected()
    {
        if (mIsCounting)
            return;
        mIsCounting = true;
        StopRoutine(mCollection);
        mCollection = StartRoutine(Count());
    }

    private IEnumerator Count()
    {
        PlaySFX(m_CoinSfx);
        if (m_TxtTotalTickets._Text != null)
        {
            Tween.Tween.TextCounterTo(
                m_TxtTotalTickets._Text.Owner,
                mCurrentCoins,
                Money.pGameCurrency,
                m_TotalTicketTweenParam
            );
            yield return Wait.Seconds(m_TotalTicketTweenParam._DurationOrSpeed + m_Stay);
        }
        OnTicketCounterAnimationDone();
    }

    private void OnTicketCounterAnimationDone()
    {
        Tween.Tween.MoveTo(
            m_TxtTotalTickets.Owner,
            m_OnScreenAnchorPosition.Position,
            m_OffScreenAnchorPosition.Position,
            m_SlideOutTweenParam
        );
        PlaySFX(m_SlideOutSfx);
        m_SlideInVo.Play(Owner);
    }
}
