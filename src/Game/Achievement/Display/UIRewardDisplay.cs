namespace DEZidaz;

using System.Collections;

/// <summary>
/// Screen that shows rewards won outside mini-games: each tap on a loot box ejects one card, and in the end all cards lie side by side. The
/// child already owns everything that is shown.
/// </summary>
public partial class UIRewardDisplay : UI
{
    private const string CardName = "RewardCard";

    public UIMenu m_RewardCardMenu;
    public UIWidget m_LootBox;
    public UIWidget m_TxtLootBoxCount;

    /// <summary>Enlarged card that comes out of the loot box.</summary>
    public RewardCardThumbnailWidget m_CardInfo;
    public UIButton? m_BtnOk;
    public SoundClip? _HelloVo;
    public SoundClip? _EjectSfx;

    /// <summary>Voice-over for a card with coins.</summary>
    public SoundClip? _CoinsVo;

    /// <summary>Voice-over for a card with gems.</summary>
    public SoundClip? _GemsVo;

    /// <summary>Voice-over for a card with an item.</summary>
    public SoundClip? _ItemVo;

    /// <summary>Seconds for which the last card is shown alone, before all cards appear.</summary>
    public float _LastCardTime = 1;

    protected string m_LootBoxInAnimParam = "lootboxIn";
    protected string m_EjectCardAnimParam = "ejectCard";
    protected string m_SkipEjectAnimParam = "skipEject";
    private readonly List<AchievementRewardData> mProcessedRewardDataList = [];
    private Animator? mAnimator;
    private int mRemainingRewardCount;
    private bool mEjectingCard;

    static UIRewardDisplay() => Stage.Resetting += () => OnRewardsReady = null;

    /// <summary>Raised when all rewards are resolved, just before their cards are shown.</summary>
    public static event Action? OnRewardsReady;

    public event Action? OnOkButtonClicked;

    /// <summary>True once all cards have been shown, or if there are none.</summary>
    public bool pIsComplete { get; private set; }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        mAnimator = Get<Animator>();
        pVisible = false;
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == m_LootBox)
            TapBox();
        if (m_BtnOk == null || widget != m_BtnOk)
            return;
        RemoveExclusive();
        OnOkButtonClicked?.Invoke();
        Destroy(Owner);
    }

    protected virtual void ShowRewardCard() => OpenLootBox(mProcessedRewardDataList[mRemainingRewardCount - 1]);

    protected virtual void OpenLootBox(AchievementRewardData? card)
    {
        if (card != null)
        {
            m_CardInfo.pVisible = true;
            Fire(m_EjectCardAnimParam);
            SoundChannel.Play(_EjectSfx, Effects.Pool, false);
            Speech.Say(
                card._Type switch
                {
                    RewardCategory.COINS => _CoinsVo,
                    RewardCategory.VCASH => _GemsVo,
                    _ => _ItemVo,
                }
            );
            m_CardInfo.Setup(card);
            ((RewardCardThumbnailWidget)m_RewardCardMenu.AddWidget(CardName)).Setup(card);
        }
        if (--mRemainingRewardCount == 0)
            m_TxtLootBoxCount.pVisible = false;
    }

    /// <summary>Animation event: the card has left the box, so the count goes down.</summary>
    protected virtual void OnLootCountAnimUpdate() => m_TxtLootBoxCount.pText = $"{mRemainingRewardCount}";

    /// <summary>Animation event: the card has been displayed.</summary>
    protected virtual void OnCardDisplayAnimComplete()
    {
        if (!mEjectingCard)
            return;
        mEjectingCard = false;
        m_LootBox.pState = mRemainingRewardCount > 0 ? WidgetState.INTERACTIVE : WidgetState.NOT_INTERACTIVE;
        if (mRemainingRewardCount == 0)
            StartRoutine(ShowAllCards());
    }

    /// <summary>Brings in the loot box, which holds a card for each reward.</summary>
    public void ShowRewards()
    {
        OnRewardsReady?.Invoke();
        pVisible = true;
        SetExclusive();
        m_RewardCardMenu.pVisible = m_CardInfo.pVisible = false;
        if (m_BtnOk != null)
            m_BtnOk.pVisible = false;
        mRemainingRewardCount = mProcessedRewardDataList.Count;
        OnLootCountAnimUpdate();
        m_LootBox.pVisible = true;
        Fire(m_LootBoxInAnimParam);
        Speech.Say(_HelloVo);
    }

    private void TapBox()
    {
        if (mEjectingCard)
        {
            Fire(m_SkipEjectAnimParam);
            OnLootCountAnimUpdate();
        }
        else if (mRemainingRewardCount > 0)
        {
            mEjectingCard = true;
            ShowRewardCard();
        }
    }

    private IEnumerator ShowAllCards()
    {
        yield return Wait.Seconds(_LastCardTime);
        m_CardInfo.pVisible = m_LootBox.pVisible = false;
        m_RewardCardMenu.pVisible = true;
        if (m_BtnOk != null)
            m_BtnOk.pVisible = true;
        pIsComplete = true;
        foreach (var card in m_RewardCardMenu.pChildWidgets)
            card.pState = WidgetState.INTERACTIVE;
    }

    private void Fire(string trigger)
    {
        if (mAnimator != null)
            mAnimator.Trigger(trigger);
    }
}
