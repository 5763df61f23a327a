namespace DEZidaz.Store;

/// <summary>Page of a store.</summary>
[SceneRecord]
public class StoreMenuItemData
{
    public string _Name = "";
    public LocaleString _DisplayText = new("");
    public StoreFilter _Filter = new();

    /// <summary>Maximum number of items; -1 for all.</summary>
    public int _MaxItemsLimit = -1;
    public Sprite? _Background;
    public TooltipInfo _TooltipInfo = new();
    public SoundClip? _RollOverVO;
    public StoreType _StoreType = StoreType.GameStore;
    public StorePreviewCategory _PreviewMode = StorePreviewCategory.Normal3D;
    public bool _BlockItemRotation;

    /// <summary>True to preview an item as soon as the page opens.</summary>
    public bool _PreviewDefaultItem;

    /// <summary>Index of that item on the page.</summary>
    public int _DefaultItemIndex;

    /// <summary>True if the page has any items.</summary>
    public bool _IsEnabled;

    public enum StoreType
    {
        None,
        GameStore,
    }
}
