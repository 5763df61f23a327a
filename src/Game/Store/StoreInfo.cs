namespace DEZidaz.Store;

[SceneRecord]
public class StoreInfo
{
    public string _Name = "";
    public TooltipInfo _TooltipInfo = new();
    public LocaleString _DisplayText = new("");
    public string _DefaultCatName = "";

    /// <summary>Comes before the default, if there is one.</summary>
    public string _MobileDefaultCatName = "";

    /// <summary>The catalogues that fill it.</summary>
    public int[] _IDs = [];
    public AudioSequencer _IntroVO = new();
    public SoundClip? _RollOverVO;
    public SoundClip? _CompletedVO;
    public SoundClip? _CompletedSFX;
    public Sprite? _Icon;

    /// <summary>The points that unlock items which name none.</summary>
    public int _RankTypeID;
    public LocaleString _RankLockedText = new("You get this at level {{RANK}}.");
    public SoundClip? _RankLockedClip;
    public StoreMenuItemData[] _MenuData = [];

    /// <summary>What the child has can't be bought again, but stays on the shelf.</summary>
    public bool _ShowPurchasedItem;

    /// <summary>It has a button of its own.</summary>
    public bool _Show = true;

    /// <summary>Notes of whoever fills the store; they change nothing in it.</summary>
    public bool _OnlyForPet;
    public bool _ShowSale;

    public StoreMenuItemData? GetCategory(string inName) =>
        inName.Length == 0 ? null : Array.Find(_MenuData, page => page._Name == inName);

    public StoreMenuItemData? GetDefaultCategory() => GetCategory(_DefaultCatName);

    public StoreFilter? GetDefaultFilter() => GetDefaultCategory()?._Filter;
}
