namespace DEZidaz;

using System.Collections;
using System.Globalization;

/// <summary>Manager of the lighthouse's trophy room: trophies won and still to be won, and a daily present held by one of them.</summary>
public partial class TrophyRoomZVQ : TrophyRoom
{
    private const string OwnScene = "TrophyRoom";
    private const int Nothing = -1;

    /// <summary>Stands for the item id of a trophy while there is none to hold the present, which then stands on the floor.</summary>
    private const int Floor = 0;

    /// <summary>Key for the time of the last present; the school year is appended.</summary>
    public string m_LastGiftTimeKey = "GiftTime";

    /// <summary>Key for the trophy that holds the present; the school year is appended.</summary>
    public string m_GiftTrophyItemIdKey = "GiftTrophyName";

    /// <summary>Minutes between two presents.</summary>
    public int m_GiftInterval = 5;
    public ZVQMiniGames.HintManager? m_HintManager;

    /// <summary>Parent of a present on the floor.</summary>
    public SceneObject _FloorStand;

    /// <summary>Hit area of a present on the floor.</summary>
    public UIWidget _BtnFloorGift;
    public SoundClip? _GiftVO;

    /// <summary>Voice-over for a child without any trophies.</summary>
    public SoundClip? _ShadowsVO;
    public SoundClip? _NextVo;

    private int mClaimedTrophyId;
    private AchievementReward[]? mRewards;
    private SceneObject? mFloorGift;
    private bool mHasNewTrophy;
    private bool mIsRefreshDue;

    /// <summary>True while the close-up or another screen, such as the achievements or the cinema, covers the room.</summary>
    private bool pIsOutOfSight =>
        m_TrophyPreview.pIsZoomIn || UI._GlobalExclusiveUI != null && UI._GlobalExclusiveUI is not UITrophy;

    /// <summary>Button that leads from the close-up back to the shelves, or null while there is something to open.</summary>
    private UIWidget? pWayBack =>
        UI._GlobalExclusiveUI == m_TrophyPreview
        && m_TrophyPreview.m_BtnZoomOut.pVisible
        && !m_TrophyPreview.m_OpenGift.pVisible
            ? m_TrophyPreview.m_BtnZoomOut
            : null;

    /// <summary>Opens the room over the current scene.</summary>
    public static void Open() => ObjectTemplateLoader.Load(GameConfig.GetKeyData(OwnScene), null, true);

    /// <summary>Sets the trophies, and a new one with its rewards. Follow it by <see cref="Refresh"/> if the room is open.</summary>
    public void SetPrerequisite(List<int> itemIDs, int claimedTrophyID, AchievementReward[]? rewards)
    {
        m_ItemIDs = itemIDs;
        mClaimedTrophyId = claimedTrophyID;
        mRewards = rewards;
    }

    /// <summary>Updates the shelves; postponed while a trophy is in the close-up.</summary>
    public void Refresh()
    {
        mIsRefreshDue = m_TrophyPreview.pIsBusy;
        if (mIsRefreshDue)
            return;
        m_ItemIDs = AchievementManager.GetRewardedTrophyItemList();
        InitTrophies(m_ItemIDs);
    }

    protected override void Start()
    {
        var grade = $"{(ProductSettings.pInstance as ProductSettingsZVQ)?._Grade}";
        m_LastGiftTimeKey = m_LastGiftTimeKey + grade;
        m_GiftTrophyItemIdKey = m_GiftTrophyItemIdKey + grade;
        m_TrophyPreview.OnGiftClaimed += OnGiftClaimed;
        m_TrophyPreview.OnGiftCollected += OnGiftCollected;
        m_TrophyPreview.OnPreviewClosed += ShowWhatHasCome;
        m_TrophyMenu.OnShadowClicked += TellOfShadow;
        AchievementManager.OnAchievmentReady += OnAchievementsReady;
        UIAchievements.OnUIClose += _Parcels.Refresh;
        _Parcels.OnParcelClicked += OpenParcel;
        if (m_HintManager != null)
        {
            m_HintManager.OnHintPlay += PlayHint;
            m_HintManager.EnableHint(true);
            StartRoutine(
                BusyHands.Await(() => pIsOutOfSight ? pWayBack : FindGift(), m_HintManager.Insist, m_HintManager.Relent)
            );
        }
        if (m_ItemIDs.Count == 0)
            m_ItemIDs = AchievementManager.GetRewardedTrophyItemList();
        _Parcels.Refresh();
        base.Start();
        OpenWanted();
    }

    protected override void OnDestroy()
    {
        m_TrophyPreview.OnGiftClaimed -= OnGiftClaimed;
        m_TrophyPreview.OnGiftCollected -= OnGiftCollected;
        m_TrophyPreview.OnPreviewClosed -= ShowWhatHasCome;
        m_TrophyMenu.OnShadowClicked -= TellOfShadow;
        AchievementManager.OnAchievmentReady -= OnAchievementsReady;
        UIAchievements.OnUIClose -= _Parcels.Refresh;
        _Parcels.OnParcelClicked -= OpenParcel;
        if (m_HintManager != null)
            m_HintManager.OnHintPlay -= PlayHint;
        // Updates every display of the number of waiting rewards.
        if (mHasFetched)
            AchievementManager.RefreshRewards(true);
        base.OnDestroy();
    }

    protected override void InitTrophies(List<int> itemIDs)
    {
        m_TrophyPreview.ResetTicketPosition();
        AchievementManagerZVQ.FindVisibleTitles();
        if (mClaimedTrophyId != 0)
            m_TrophyMenu.SetAchievementReward(mRewards, mClaimedTrophyId);
        mClaimedTrophyId = 0;
        var candidates = itemIDs.ToList();
        candidates.Remove(m_TrophyMenu.pNewItemID);
        m_TrophyMenu.pShadowItemIDs =
        [
            .. AchievementManager
                .pAchievementInfoList.Where(title => title._Visible)
                .Select(title => title._TrophyRewardItemID)
                .Where(id => id > 0)
                .Distinct()
                .Except(itemIDs),
        ];
        // Until the achievements are loaded, an empty list doesn't mean that there are no trophies.
        if (itemIDs.Count == 0 && AchievementManager.pIsReady)
            candidates.Add(Floor);
        RewardGiftBox(candidates);
        // The new trophy may hold a present already, if it was also won in an earlier year. Its rewards are shown first, the present once it
        // is back on its shelf.
        mIsRefreshDue = m_TrophyMenu.pGiftItemID > Floor && m_TrophyMenu.pGiftItemID == m_TrophyMenu.pNewItemID;
        if (mIsRefreshDue)
            m_TrophyMenu.pGiftItemID = Nothing;
        base.InitTrophies(itemIDs);
        mHasNewTrophy = m_TrophyMenu.pNewItemID != Nothing;
        ShowFloorGift();
    }

    protected override void PlayTutorial()
    {
        // The praise for a new trophy takes the place of the welcome.
        if (!mHasNewTrophy && mWanted == 0)
            StartRoutine(Welcome());
    }

    // Waits for the voice-over of the sign outside.
    private IEnumerator Welcome()
    {
        while (Speech.pIsSpeaking)
            yield return null;
        // A child that has already opened something needs no welcome.
        if (pIsOutOfSight)
            yield break;
        if (FindGift() != null)
            Speech.Say(_Parcels.pFirst == null ? _GiftVO : _ParcelsVO);
        else if (m_ItemIDs.Count > 0)
            base.PlayTutorial();
        else
            Speech.Say(_ShadowsVO);
    }

    protected override void OnTrophySelected(SceneObject trophy)
    {
        base.OnTrophySelected(trophy);
        if (trophy.GetBelow<GiftBox>() == null)
            TellOfTrophy(m_TrophyMenu.FindItemID(trophy), null);
        else if (!Speech.IsSaying(_GiftVO))
            Speech.Say(_GiftVO);
    }

    /// <summary>Chooses the trophy that holds the present until it is opened. The next present comes after the interval.</summary>
    private void RewardGiftBox(List<int> candidates)
    {
        m_TrophyMenu.pGiftItemID = Nothing;
        if (UserState.pPairData is not { } store)
            return;
        var pending = int.TryParse(
            store.GetStringValue(m_GiftTrophyItemIdKey, ""),
            CultureInfo.InvariantCulture,
            out var id
        )
            ? id
            : Nothing;
        // An unreadable time counts as none.
        var isKnown = DateTime.TryParse(
            store.GetStringValue(m_LastGiftTimeKey, ""),
            CultureInfo.InvariantCulture,
            DateTimeStyles.RoundtripKind,
            out var last
        );
        var isDue =
            !isKnown
            || m_TrophyMenu.pHasClosedGift
            || (ServerTime.pCurrentTime - last).Duration().TotalMinutes > m_GiftInterval;
        if (pending == Nothing && isDue && candidates.Count > 0)
            Remember(pending = candidates[Chance.Range(0, candidates.Count)]);
        m_TrophyMenu.pGiftItemID = pending;
    }

    private void Remember(int trophy)
    {
        UserState.pPairData?.SetValueAndSave(m_GiftTrophyItemIdKey, trophy.ToString(CultureInfo.InvariantCulture));
        UserState.pPairData?.SetValueAndSave(
            m_LastGiftTimeKey,
            ServerTime.pCurrentTime.ToString("O", CultureInfo.InvariantCulture)
        );
    }

    private void OnGiftClaimed()
    {
        Remember(Nothing);
        m_TrophyMenu.pGiftItemID = Nothing;
    }

    // The hints go on after the daily present, since parcels may still come.
    private void OnGiftCollected(bool isPeriodic)
    {
        if (isPeriodic)
            _BtnFloorGift.pVisible = false;
    }

    private void PlayHint()
    {
        if (pWayBack != null)
        {
            m_HintManager!.ShowTap(pWayBack.pPosition, m_TrophyPreview.Transform);
            return;
        }
        // The hint speaks as well, and would cut off the answer to a touch.
        if (
            pIsOutOfSight
            || Speech.pIsSpeaking
            || FindGift() is not { } gift
            || m_HintManager!.FindStep("IdleVo") is not { } step
        )
            return;
        var place = gift.Transform.Position;
        var view = m_TrophyMenu._ViewPortRectTransform!;
        if (gift != _BtnFloorGift && gift != _Parcels.pFirst && !view.Rect.Contains(view.ToLocal(place).AsVector2()))
        {
            // Scrolls the present into view first.
            m_HintManager.EnableHint(true);
            m_TrophyMenu.ScrollItemToCenter(m_TrophyMenu.GetShelfByItemID(m_TrophyMenu.pGiftItemID)!);
            return;
        }
        step._HintSubSteps[0].UpdateData(null, place, place);
        m_HintManager.Play(step, Transform);
    }

    private UIWidget? FindGift()
    {
        if (_Parcels.pFirst is { } parcel)
            return parcel;
        var id = m_TrophyMenu.pGiftItemID;
        return id == Floor
            ? _BtnFloorGift
            : m_TrophyMenu
                .GetShelfByItemID(id)
                .OrNull()
                ?._ShelfItems.Find(slot => slot.pItemData?.Item?.ItemID == id)
                ?._TrophyContainer;
    }

    private void OnAchievementsReady(bool success)
    {
        if (!success)
            return;
        _Parcels.Refresh();
        Refresh();
        OpenWanted();
    }

    private void ShowWhatHasCome()
    {
        if (mIsRefreshDue || m_TrophyMenu.pIsGreetingDue)
            Refresh();
    }

    private void ShowFloorGift()
    {
        if (mFloorGift != null)
            Destroy(mFloorGift);
        mFloorGift = null;
        _BtnFloorGift.pVisible = m_TrophyMenu.pGiftItemID == Floor;
        if (!_BtnFloorGift.pVisible)
            return;
        mFloorGift = Library.Load<Template>("PfTrophyFigure")!.Copy(_FloorStand);
        mFloorGift.Name = "";
        if (m_TrophyMenu.AwardGiftBox(mFloorGift) is { } gift)
            gift.Transform.LocalPosition = Vector3.Zero;
        _BtnFloorGift.pData = mFloorGift;
    }

    private void TellOfShadow(int itemID) => TellOfTrophy(itemID, _NextVo);

    private static void TellOfTrophy(int itemID, SoundClip? more)
    {
        if (AchievementManager.pAchievementInfoList.Find(title => title._TrophyRewardItemID == itemID) is { } title)
            Speech.Say(title.pVoice, more);
    }
}
