namespace DEZidaz.Store;

/// <summary>One page of a store.</summary>
[SceneRecord]
public class StoreMenuItemData
{
    public string _Name = "";
    public LocaleString _DisplayText = new("");
    public StoreFilter _Filter = new();

    /// <summary>-1 shows all.</summary>
    public int _MaxItemsLimit = -1;
    public Sprite? _Background;
    public TooltipInfo _TooltipInfo = new();
    public SoundClip? _RollOverVO;
    public StoreType _StoreType = StoreType.GameStore;
    public StorePreviewCategory _PreviewMode = StorePreviewCategory.Normal3D;
    public bool _BlockItemRotation;

    /// <summary>The page opens with this item in view.</summary>
    public bool _PreviewDefaultItem;
    public int _DefaultItemIndex;

    /// <summary>It has something to show.</summary>
    public bool _IsEnabled;

    public enum StoreType
    {
        None,
        GameStore,
    }
}
