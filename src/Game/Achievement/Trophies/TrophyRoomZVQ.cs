namespace DEZidaz;

using System.Globalization;

/// <summary>Inside the lighthouse: all trophies, won or still to win, and once a day a present.</summary>
public class TrophyRoomZVQ : UI
{
    private const string SoundPool = "SFX_Pool";
    private const string OwnScene = "TrophyRoom";

    public TrophyMenu m_TrophyMenu;
    public UITrophyPreview m_TrophyPreview;
    public UIWidget _Gift, _Prize, _PrizeItem;
    public UIWidget _BtnPrizeOk;

    /// <summary>The way to the achievements, and how many presents wait there.</summary>
    public UIWidget _BtnAchievements, _TxtWaiting;
    public Particles? _Confetti;
    public AudioSequencer m_IntroVo = new();
    public SoundClip? _GiftVO, _GiftDoneVO, _GiftSfx;
    public string m_LastGiftTimeKey = "GiftTime";

    /// <summary>Minutes from one present to the next.</summary>
    public int m_GiftInterval = 20 * 60;

    /// <summary>The box, and the store that gives it away.</summary>
    public int _GiftItemID, _GiftStoreID;

    /// <summary>How large the present is beside a trophy; on the floor it is 1.</summary>
    public float _HeldGiftScale = .62f;

    private SceneObject? mGiftMarker;

    public event Action? OnClose;

    /// <summary>A time that can't be read counts as none.</summary>
    public bool pIsGiftDue => UserState.pPairData != null
        && (!DateTime.TryParse(UserState.pPairData.GetStringValue(m_LastGiftTimeKey, ""), CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var last) || (ServerTime.pCurrentTime - last).TotalMinutes > m_GiftInterval);

    /// <summary>Over the place where the child is.</summary>
    public static void Open() => ObjectTemplateLoader.Load(GameConfig.GetKeyData(OwnScene), null, true);

    public void OnExit()
    {
        RemoveExclusive();
        OnClose?.Invoke();
        Destroy(Owner);
        if (ResourceManager.pCurrentLevel == OwnScene) ResourceManager.LoadLevel(GameConfig.GetKeyData("MainMenuScene") ?? "");
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        SetExclusive(new Color(0, 0, 0, 0));
        m_TrophyMenu.OnTrophyClicked += m_TrophyPreview.Show;
        AchievementManager.OnAchievmentReady += OnAchievementsReady;
        UIAchievements.OnUIClose += ShowTrophies;
        (m_TrophyPreview.pVisible, _Prize.pVisible, _Gift.pVisible) = (false, false, false);
    }

    protected override void Start()
    {
        base.Start();
        ShowTrophies();
        _Gift.pVisible = pIsGiftDue;
        if (pIsGiftDue) Speech.Say(_GiftVO);
        else m_IntroVo.Play(Owner);
    }

    protected override void Update()
    {
        base.Update();
        if (mGiftMarker == null) return;
        _Gift.Transform.Position = mGiftMarker.Transform.Position;
        _Gift.Transform.LocalScale = new Vector3(_HeldGiftScale);
    }

    protected override void OnDestroy()
    {
        AchievementManager.OnAchievmentReady -= OnAchievementsReady;
        UIAchievements.OnUIClose -= ShowTrophies;
        base.OnDestroy();
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _BackButton) OnExit();
        else if (widget == _BtnAchievements) OpenAchievements();
        else if (widget == _Gift) OpenGift();
        else if (widget == _BtnPrizeOk) _Prize.pVisible = false;
    }

    private void OnAchievementsReady(bool success) => ShowTrophies();

    private void ShowTrophies()
    {
        m_TrophyMenu.LoadTrophies(AchievementManager.pAchievementInfoList);
        // Each day another trophy holds the present; before the first one is won it stands on the floor.
        var won = AchievementManager.GetRewardedTrophyItemList();
        mGiftMarker = won.Count == 0 ? null : m_TrophyMenu.FindGiftMarker(won[ServerTime.pCurrentTime.DayOfYear % won.Count]);
        var waiting = AchievementManager.GetRedeemableRewardAvailableCount();
        (_TxtWaiting.pText, _TxtWaiting.pVisible) = ($"{waiting}", waiting > 0);
    }

    private void OpenAchievements() => ObjectTemplateLoader.Load(GameConfig.GetKeyData("UIAchievement"), (screen, _) =>
    {
        if (this == null || screen == null || screen.GetBelow<UIAchievementsZVQ>() is not { } achievements) return;
        achievements.OnTrophyCollected += ShowNewTrophy;
    }, true);

    private void ShowNewTrophy(AchievementTitleInfo title)
    {
        m_TrophyPreview.Show(title);
        if (_Confetti != null) _Confetti.Play();
    }

    // The box is taken and opened in one go; the day counts as soon as the server has given what was in it.
    private void OpenGift()
    {
        if (CommonInventoryData.pInstance is not { } things) return;
        _Gift.pState = WidgetState.DISABLED;
        // It may be left from a day on which the game ended too soon.
        if (things.FindItem(_GiftItemID) is { } left)
        {
            things.RedeemItem(left, 1, ShowPrize);
            return;
        }
        things.AddPurchaseItem(_GiftItemID, 1);
        things.DoPurchase(ItemPurchaseType.GameCurrency, _GiftStoreID, _ =>
        {
            if (things.FindItem(_GiftItemID) is { } box) things.RedeemItem(box, 1, ShowPrize);
            else ShowPrize(null);
        });
    }

    private void ShowPrize(CommonInventoryResponse? reply)
    {
        var prize = reply?.PrizeItems.FirstOrDefault();
        if (prize != null) UserState.pPairData?.SetValueAndSave(m_LastGiftTimeKey, ServerTime.pCurrentTime.ToString("O", CultureInfo.InvariantCulture));
        if (this == null) return;
        (_Gift.pState, _Gift.pVisible) = (WidgetState.INTERACTIVE, prize == null);
        if (prize == null) return;
        _Prize.pVisible = true;
        ItemData.Load(prize.PrizeItemID, (_, item, _) => new BundleItemData(item?.IconName ?? "", "") { pWidget = _PrizeItem }.LoadResource(), null);
        SoundChannel.Play(_GiftSfx, SoundPool, false);
        if (_Confetti != null) _Confetti.Play();
        Speech.Say(_GiftDoneVO);
    }
}
