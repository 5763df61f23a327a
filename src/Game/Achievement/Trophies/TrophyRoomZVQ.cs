namespace DEZidaz;

using System.Collections;
using System.Globalization;

/// <summary>Inside the lighthouse: all trophies, won or still to win, and once a day a present, which one of them holds until it is opened.</summary>
public partial class TrophyRoomZVQ : TrophyRoom
{
    private const string OwnScene = "TrophyRoom";
    private const int Nothing = -1;

    /// <summary>The present stands on the floor: no trophy can hold it yet.</summary>
    private const int Floor = 0;

    /// <summary>The year's name follows.</summary>
    public string m_LastGiftTimeKey = "GiftTime";
    public string m_GiftTrophyItemIdKey = "GiftTrophyName";

    /// <summary>Minutes from one present to the next.</summary>
    public int m_GiftInterval = 5;
    public ZVQMiniGames.HintManager? m_HintManager;

    /// <summary>Where the first presents stand, and what is tapped there.</summary>
    public SceneObject _FloorStand;
    public UIWidget _BtnFloorGift;
    public SoundClip? _GiftVO;

    /// <summary>Greets who has no trophy so far.</summary>
    public SoundClip? _ShadowsVO;
    public SoundClip? _NextVo;

    private int mClaimedTrophyId;
    private AchievementReward[]? mRewards;
    private SceneObject? mFloorGift;
    private bool mHasNewTrophy;
    private bool mIsRefreshDue;

    /// <summary>The child looks at one trophy, or another screen lies over the room: the list of all titles, or the cinema.</summary>
    private bool pIsOutOfSight =>
        m_TrophyPreview.pIsZoomIn || UI._GlobalExclusiveUI != null && UI._GlobalExclusiveUI is not UITrophy;

    /// <summary>Over the place where the child is.</summary>
    public static void Open() => ObjectTemplateLoader.Load(GameConfig.GetKeyData(OwnScene), null, true);

    /// <summary>Before the room starts, or while it is open: a new trophy, and what came with it.</summary>
    public void SetPrerequisite(List<int> itemIDs, int claimedTrophyID, AchievementReward[]? rewards)
    {
        m_ItemIDs = itemIDs;
        mClaimedTrophyId = claimedTrophyID;
        mRewards = rewards;
    }

    /// <summary>Shows what has changed. The shelves wait for a trophy that is away from its place.</summary>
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
                BusyHands.Await(
                    () => pIsOutOfSight || FindGift() is not { } gift ? null : gift,
                    m_HintManager.Insist,
                    m_HintManager.Relent
                )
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
        // Whoever counts what waits hears of it.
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
        // Before the trophies are known nobody can say which of them holds the present.
        if (itemIDs.Count == 0 && AchievementManager.pIsReady)
            candidates.Add(Floor);
        RewardGiftBox(candidates);
        // A trophy that was won in an earlier year, too, first shows what has come with it now.
        if (m_TrophyMenu.pGiftItemID == m_TrophyMenu.pNewItemID)
            m_TrophyMenu.pGiftItemID = Nothing;
        base.InitTrophies(itemIDs);
        mHasNewTrophy = m_TrophyMenu.pNewItemID != Nothing;
        ShowFloorGift();
    }

    protected override void PlayTutorial()
    {
        // Its praise is still being spoken, or will be.
        if (!mHasNewTrophy && mWanted == 0)
            StartRoutine(Welcome());
    }

    // The sign outside may still be saying where this is.
    private IEnumerator Welcome()
    {
        while (Speech.pIsSpeaking)
            yield return null;
        // Who looks at something else by now has heard of that.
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

    /// <summary>A present waits on its trophy until it is opened; the next one comes when the time has passed.</summary>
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
        // A time that can't be read counts as none.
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

    // What came with a new trophy leaves the present of another one where it is.
    private void OnGiftCollected(bool isPeriodic)
    {
        if (!isPeriodic)
            return;
        _BtnFloorGift.pVisible = false;
        if (m_HintManager == null || _Parcels.pFirst != null)
            return;
        m_HintManager.EnableHint(false);
        m_HintManager.Enabled = false;
    }

    private void PlayHint()
    {
        if (pIsOutOfSight || FindGift() is not { } gift || m_HintManager!.FindStep("IdleVo") is not { } step)
            return;
        var place = gift.Transform.Position;
        var view = m_TrophyMenu._ViewPortRectTransform!;
        if (gift != _BtnFloorGift && gift != _Parcels.pFirst && !view.Rect.Contains(view.ToLocal(place).AsVector2()))
        {
            // Comes into sight first.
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
