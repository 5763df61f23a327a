namespace DEZidaz;

/// <summary>Widget for one shelf. Trophies are loaded when it first comes into view; those still to be won are silhouettes.</summary>
public class ShelfWidget : UIWidget
{
    private static readonly Color Shadow = new(.64f, .42f, .24f, .4f);

    /// <summary>Places on the shelf, from left to right.</summary>
    public List<ShelfItem> _ShelfItems = [];
    public float m_ScaleFactor = 1;

    /// <summary>The shelf's board, hidden at both ends of the list.</summary>
    public SceneObject _Board;

    private bool mIsLoaded;
    private int mMaxItemCountToBeLoaded;

    /// <summary>Raised when all trophies of the shelf have been loaded.</summary>
    public event Action<ShelfWidget>? OnShelfReady;

    /// <summary>Sets the trophy for a place; ignored if the shelf has no such place.</summary>
    public void SetItemData(int slot, UserItemData? entry)
    {
        if (slot < _ShelfItems.Count)
            _ShelfItems[slot].pItemData = entry;
    }

    /// <summary>Sets a trophy that is still to be won, for a place that shows its silhouette.</summary>
    public void SetShadow(int slot, int itemID)
    {
        if (slot < _ShelfItems.Count)
            _ShelfItems[slot].pShadowItemID = itemID;
    }

    public void Load()
    {
        if (mIsLoaded)
            return;
        mIsLoaded = true;
        mMaxItemCountToBeLoaded = _ShelfItems.Count(slot => slot.pItemData?.Item != null);
        foreach (var slot in _ShelfItems)
        {
            slot._LoadingGear.pVisible = slot.pItemData?.Item != null;
            if (slot.pItemData?.Item is { } trophy)
                new TrophyItemData(trophy, (_, loaded) => Place(slot, loaded.pItemGeometry)).LoadResource();
            else if (slot.pShadowItemID > 0)
                ItemData.Load(slot.pShadowItemID, (_, item, _) => ShowShadow(slot, item), null);
        }
    }

    // A trophy that fails to load leaves its place empty and doesn't hold up the others.
    private void Place(ShelfItem slot, SceneObject? trophy)
    {
        if (this == null)
        {
            if (trophy != null)
                Destroy(trophy);
            return;
        }
        slot._LoadingGear.pVisible = false;
        if (trophy != null)
        {
            trophy.SetParent(slot._TrophyStand, keepWorld: false);
            trophy.Transform.LocalScale = new Vector3(m_ScaleFactor);
            slot.pTrophyObject = trophy;
            slot._TrophyContainer.pData = slot;
        }
        if (--mMaxItemCountToBeLoaded == 0)
            OnShelfReady?.Invoke(this);
    }

    private void ShowShadow(ShelfItem slot, ItemData? item)
    {
        if (this == null || item?.IconName is not { Length: > 0 } picture)
            return;
        slot._TrophyContainer.pData = slot;
        new TrophyPicture(picture, Shadow) { pWidget = slot._TrophyContainer }.LoadResource();
    }

    /// <summary>A place on the shelf.</summary>
    [SceneRecord]
    public class ShelfItem
    {
        public UIWidget _TrophyContainer;
        public UIWidget _LoadingGear;
        public SceneObject _TrophyStand;

        /// <summary>Inventory entry of the trophy; null for an empty place.</summary>
        public UserItemData? pItemData { get; set; }

        public int pShadowItemID { get; set; }

        public SceneObject? pTrophyObject { get; set; }
    }
}
