namespace DEZidaz;

using System.Collections;

/// <summary>Shelves in the lighthouse: a new trophy is scrolled into view and presented, and one trophy may hold a present.</summary>
public class TrophyMenuZVQ : TrophyMenu
{
    private const int Nothing = -1;

    public Template m_GiftBox;
    public UITrophyPreviewZVQ m_TrophyPreview;

    /// <summary>Background whose texture scrolls with the shelves.</summary>
    public Renderer? m_BackgroundRend;

    /// <summary>Height of the gap above the first shelf and below the last.</summary>
    public float _EdgeHeight = 24;

    private int mRewardItemID = Nothing;
    private AchievementReward[] mRewards = [];
    private ShelfWidget? mRewardItemWidget;
    private bool mIsRewardInSight;
    private SceneObject? mGiftBoxInstance;

    public event Action<SceneObject>? OnTrophyClicked;

    /// <summary>Raised when the child taps a trophy that is still to be won.</summary>
    public event Action<int>? OnShadowClicked;

    /// <summary>Item id of the trophy that holds the present; 0 if that stands on the floor, -1 without one.</summary>
    public int pGiftItemID { get; set; } = Nothing;

    /// <summary>Item id of the new trophy that is still to be presented, or -1.</summary>
    public int pNewItemID => mRewardItemID;

    /// <summary>True if the new trophy is on a shelf and still to be presented.</summary>
    public bool pIsGreetingDue => GetShelfByItemID(mRewardItemID) != null;

    /// <summary>True if the child has claimed a present that was never opened.</summary>
    public bool pHasClosedGift =>
        m_GiftBox.Root.Get<GiftBox>() is { } gift
        && Array.Exists(gift._ItemIDs, id => CommonInventoryData.pInstance?.FindItem(id) != null);

    /// <summary>Item ids of the trophies to show as silhouettes in the empty places.</summary>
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

    /// <summary>Sets the new trophy and the rewards that came with it. Call it before the trophies are loaded.</summary>
    public void SetAchievementReward(AchievementReward[]? rewards, int lastReceivedTrophyID)
    {
        mRewards = Array.FindAll(rewards ?? [], reward => reward.ItemID != lastReceivedTrophyID);
        mRewardItemID = lastReceivedTrophyID;
    }

    public ShelfWidget? GetShelfByItemID(int itemID) =>
        itemID <= 0
            ? null
            : mShelves.Find(shelf => shelf._ShelfItems.Exists(slot => slot.pItemData?.Item?.ItemID == itemID));

    /// <summary>Returns the item id of a trophy, or -1 if it is on no shelf.</summary>
    public int FindItemID(SceneObject trophy) =>
        mShelves
            .SelectMany(shelf => shelf._ShelfItems)
            .FirstOrDefault(slot => slot.pTrophyObject == trophy)
            ?.pItemData?.Item?.ItemID
        ?? Nothing;

    /// <summary>Attaches a present to a trophy.</summary>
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
        // A shelf may leave the view and come back before its trophies are loaded, so the handler is never added twice.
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
        // A scroll toward the old shelves may still be running; its end has nothing to do with the new ones.
        OnWidgetScrollToCenterComplete -= ScrollComplete;
        pState = WidgetState.INTERACTIVE;
    }

    private void AddEdge(string name)
    {
        var edge = (ShelfWidget)SetShelf(AddWidget(name));
        edge._Board.Active = false;
        // Its places would cover those of the last shelf.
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

    // Presents the new trophy once its shelf is in view and its model is loaded, whichever comes last. It waits while the child looks at
    // another one.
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
