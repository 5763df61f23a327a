namespace DEZidaz.Store;

/// <summary>Configuration of one store.</summary>
[SceneRecord]
public class StoreInfo
{
    public string _Name = "";
    public TooltipInfo _TooltipInfo = new();
    public LocaleString _DisplayText = new("");
    public string _DefaultCatName = "";

    /// <summary>Takes precedence over the default category, if it exists.</summary>
    public string _MobileDefaultCatName = "";

    /// <summary>Ids of the stores on the server whose items are sold here.</summary>
    public int[] _IDs = [];
    public AudioSequencer _IntroVO = new();
    public SoundClip? _RollOverVO;
    public SoundClip? _CompletedVO;
    public SoundClip? _CompletedSFX;
    public Sprite? _Icon;

    /// <summary>Type of points that unlock items which don't name a type.</summary>
    public int _RankTypeID;
    public LocaleString _RankLockedText = new("You get this at level {{RANK}}.");
    public SoundClip? _RankLockedClip;
    public StoreMenuItemData[] _MenuData = [];

    /// <summary>True to keep items on the shelf that the child owns, although they can't be bought again.</summary>
    public bool _ShowPurchasedItem;

    /// <summary>True if the store has a button of its own.</summary>
    public bool _Show = true;

    /// <summary>Note for whoever configures the store, without any effect.</summary>
    public bool _OnlyForPet;

    /// <summary>Note for whoever configures the store, without any effect.</summary>
    public bool _ShowSale;

    public StoreMenuItemData? GetCategory(string inName) =>
        inName.Length == 0 ? null : Array.Find(_MenuData, page => page._Name == inName);

    public StoreMenuItemData? GetDefaultCategory() => GetCategory(_DefaultCatName);

    public StoreFilter? GetDefaultFilter() => GetDefaultCategory()?._Filter;
}
