namespace DEZidaz;

using System.Collections;

/// <summary>The shelves of the lighthouse: a new trophy is brought into sight and shown, and one of them may hold a present.</summary>
public class TrophyMenuZVQ : TrophyMenu
{
    private const int Nothing = -1;

    public Template m_GiftBox;
    public UITrophyPreviewZVQ m_TrophyPreview;

    /// <summary>Its texture moves with the shelves.</summary>
    public Renderer? m_BackgroundRend;

    /// <summary>Height of the room above the first shelf and below the last.</summary>
    public float _EdgeHeight = 24;

    private int mRewardItemID = Nothing;
    private AchievementReward[] mRewards = [];
    private ShelfWidget? mRewardItemWidget;
    private bool mIsRewardInSight;
    private SceneObject? mGiftBoxInstance;

    public event Action<SceneObject>? OnTrophyClicked;

    /// <summary>A trophy that is still to be won.</summary>
    public event Action<int>? OnShadowClicked;

    /// <summary>The trophy that holds the present; -1 without one.</summary>
    public int pGiftItemID { get; set; } = Nothing;

    /// <summary>The new trophy that hasn't greeted the child yet; -1 without one.</summary>
    public int pNewItemID => mRewardItemID;

    /// <summary>It stands on its shelf, or will.</summary>
    public bool pIsGreetingDue => GetShelfByItemID(mRewardItemID) != null;

    /// <summary>A present was taken, but never opened.</summary>
    public bool pHasClosedGift =>
        m_GiftBox.Root.Get<GiftBox>() is { } gift
        && Array.Exists(gift._ItemIDs, id => CommonInventoryData.pInstance?.FindItem(id) != null);

    /// <summary>Trophies for the empty places.</summary>
    public List<int> pShadowItemIDs { get; set; } = [];

    public override void LoadTrophies(UserItemData?[] entries)
    {
        Clear();
        AddEdge("Shelf Top");
        base.LoadTrophies([.. entries, .. new UserItemData?[pShadowItemIDs.Count]]);
        var places = ((ShelfWidget)_Template!)._ShelfItems.Count;
        for (var i = 0; i < pShadowItemIDs.Count; i++)
            mShelves[(entries.Length + i) / places].SetShadow((entries.Length + i) % places, pShadowItemIDs[i]);
        AddEdge("Shelf Bottom");
        StartRoutine(ScrollToReward());
    }

    /// <summary>Before the trophies are loaded: the new one, and what came with it.</summary>
    public void SetAchievementReward(AchievementReward[]? rewards, int lastReceivedTrophyID)
    {
        mRewards = Array.FindAll(rewards ?? [], reward => reward.ItemID != lastReceivedTrophyID);
        mRewardItemID = lastReceivedTrophyID;
    }

    public ShelfWidget? GetShelfByItemID(int itemID) =>
        itemID <= 0
            ? null
            : mShelves.Find(shelf => shelf._ShelfItems.Exists(slot => slot.pItemData?.Item?.ItemID == itemID));

    /// <summary>-1 for what stands on no shelf.</summary>
    public int FindItemID(SceneObject trophy) =>
        mShelves
            .SelectMany(shelf => shelf._ShelfItems)
            .FirstOrDefault(slot => slot.pTrophyObject == trophy)
            ?.pItemData?.Item?.ItemID
        ?? Nothing;

    /// <summary>The trophy holds a present from now on.</summary>
    public GiftBox? AwardGiftBox(SceneObject trophy)
    {
        mGiftBoxInstance = m_GiftBox.Copy(trophy.FindChild("Body/MainRoot"));
        mGiftBoxInstance.Name = m_GiftBox.Name;
        if (trophy.Get<ZVAnimator>() is { } moves)
            moves.Play("IdleWithGift", true);
        return mGiftBoxInstance.Get<GiftBox>();
    }

    protected override void LoadWidget(UIWidget widget)
    {
        // A shelf may leave the view and come back before its trophies are there.
        ((ShelfWidget)widget).OnShelfReady -= OnShelfReady;
        ((ShelfWidget)widget).OnShelfReady += OnShelfReady;
        base.LoadWidget(widget);
    }

    protected override void OnScrollValueChanged(Vector2 scrollValue)
    {
        base.OnScrollValueChanged(scrollValue);
        if (m_BackgroundRend != null)
            m_BackgroundRend.Material!.MainOffset = new Vector2(0, -scrollValue.Y);
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget.pData is not ShelfWidget.ShelfItem slot)
            return;
        if (slot.pTrophyObject.OrNull() is { } trophy)
            OnTrophyClicked?.Invoke(trophy);
        else if (slot.pShadowItemID > 0)
            OnShadowClicked?.Invoke(slot.pShadowItemID);
    }

    private void Clear()
    {
        ClearChildren();
        mShelves.Clear();
        mRewardItemWidget = null;
        mIsRewardInSight = false;
        // The end of a way to the old shelves tells nothing of the new ones.
        OnWidgetScrollToCenterComplete -= ScrollComplete;
        pState = WidgetState.INTERACTIVE;
    }

    private void AddEdge(string name)
    {
        var edge = (ShelfWidget)SetShelf(AddWidget(name));
        edge._Board.Active = false;
        // They would lie over those of the last shelf.
        foreach (var place in edge._ShelfItems)
            place._TrophyContainer.Owner.Active = false;
        edge.pSize = edge.pSize with { Y = _EdgeHeight };
    }

    private void OnShelfReady(ShelfWidget shelf)
    {
        shelf.OnShelfReady -= OnShelfReady;
        foreach (var slot in shelf._ShelfItems)
        {
            if (slot.pItemData?.Item is not { } trophy)
                continue;
            if (trophy.ItemID == mRewardItemID && slot.pTrophyObject == null)
                mRewardItemID = Nothing;
            else if (trophy.ItemID == mRewardItemID)
                DisplayRewardedTrophy();
            else if (trophy.ItemID == pGiftItemID && slot.pTrophyObject != null)
                AwardGiftBox(slot.pTrophyObject);
        }
    }

    private IEnumerator ScrollToReward()
    {
        yield return null;
        mRewardItemWidget = GetShelfByItemID(mRewardItemID);
        if (mRewardItemWidget == null)
            yield break;
        pState = WidgetState.NOT_INTERACTIVE;
        OnWidgetScrollToCenterComplete -= ScrollComplete;
        OnWidgetScrollToCenterComplete += ScrollComplete;
        ScrollItemToCenter(mRewardItemWidget);
    }

    private void ScrollComplete()
    {
        pState = WidgetState.INTERACTIVE;
        OnWidgetScrollToCenterComplete -= ScrollComplete;
        mIsRewardInSight = true;
        DisplayRewardedTrophy();
    }

    // The shelf must be in sight, and the trophy must stand on it: whichever comes last shows it. While the child looks at another one,
    // it waits.
    private void DisplayRewardedTrophy()
    {
        if (!mIsRewardInSight || mRewardItemWidget == null || m_TrophyPreview.pIsBusy)
            return;
        var slot = mRewardItemWidget._ShelfItems.Find(slot => slot.pItemData?.Item?.ItemID == mRewardItemID);
        if (slot?.pTrophyObject.OrNull() is not { } trophy)
            return;
        mRewardItemID = Nothing;
        m_TrophyPreview.Show(trophy, mRewards, true);
    }
}
