namespace DEZidaz;

using System.Collections;
using DEZidaz.Tween;

/// <summary>Purse that slides in, collects flying coins, counts up to the new balance and slides out again.</summary>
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

    /// <summary>Seconds for which the new balance stays readable.</summary>
    public float m_Stay = 1;

    /// <summary>Timeout in seconds, after which the balance counts up even if coins are missing.</summary>
    public float m_Patience = 3;

    private Routine? mCollection;
    private int mCurrentCoins = -1;
    private bool mIsCounting;

    /// <summary>Animates coins that are already part of the child's balance.</summary>
    public void AddCoins(int amount, Vector2 start)
    {
        // The count of the last coins may still be running.
        if (m_TxtTotalTickets._Text != null)
            Tween.Tween.Stop(m_TxtTotalTickets._Text.Owner);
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

    /// <summary>Slides the purse in, from where it is or from outside the screen.</summary>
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

    // Timeout in case a flying coin never arrives.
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
