namespace DEZidaz;

using System.Collections;

/// <summary>
/// What was won outside a game lies in a present: each tap brings out one card, and in the end all lie side by side. Boxes among them are
/// opened before, and the coins of payouts fetched. The child has everything already.
/// </summary>
public partial class UIRewardDisplay : UI
{
    private const string CardName = "RewardCard";

    public UIMenu m_RewardCardMenu;
    public UIWidget m_LootBox;
    public UIWidget m_TxtLootBoxCount;

    /// <summary>The large card that comes out of the present.</summary>
    public RewardCardThumbnailWidget m_CardInfo;
    public UIButton? m_BtnOk;
    public SoundClip? _HelloVo;
    public SoundClip? _EjectSfx;

    /// <summary>Each card says what it is.</summary>
    public SoundClip? _CoinsVo;
    public SoundClip? _GemsVo;
    public SoundClip? _ItemVo;

    /// <summary>Seconds in which the last card is seen alone.</summary>
    public float _LastCardTime = 1;

    protected string m_LootBoxInAnimParam = "lootboxIn";
    protected string m_EjectCardAnimParam = "ejectCard";
    protected string m_SkipEjectAnimParam = "skipEject";
    private readonly List<AchievementRewardData> mProcessedRewardDataList = [];
    private Animator? mAnimator;
    private int mRemainingRewardCount;
    private bool mEjectingCard;

    static UIRewardDisplay() => Stage.Resetting += () => OnRewardsReady = null;

    /// <summary>The cards can be shown.</summary>
    public static event Action? OnRewardsReady;

    public event Action? OnOkButtonClicked;

    /// <summary>There is nothing more to show.</summary>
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

    /// <summary>The clip's event: the card is out.</summary>
    protected virtual void OnLootCountAnimUpdate() => m_TxtLootBoxCount.pText = $"{mRemainingRewardCount}";

    /// <summary>The clip's event: the card has been seen.</summary>
    protected virtual void OnCardDisplayAnimComplete()
    {
        if (!mEjectingCard)
            return;
        mEjectingCard = false;
        m_LootBox.pState = mRemainingRewardCount > 0 ? WidgetState.INTERACTIVE : WidgetState.NOT_INTERACTIVE;
        if (mRemainingRewardCount == 0)
            StartRoutine(ShowAllCards());
    }

    /// <summary>The present comes, with a card for each thing.</summary>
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
