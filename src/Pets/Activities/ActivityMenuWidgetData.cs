namespace DEZidaz.Pet.Activity;

/// <summary>
/// Menu entry of a pet activity: its looks, the template to load and the item categories in its tray.
/// </summary>
[SceneRecord]
public class ActivityMenuWidgetData
{
    public string m_Name = "";

    /// <summary>Entries of the same type share one loaded activity.</summary>
    public string m_Type = "";
    public LocaleString m_DisplayText = new();
    public Sprite? m_Background;
    public Sprite? m_Icon;
    public int[] m_StoresID = [];
    public int[] m_CategoriesID = [];
    public TooltipInfo? m_TooltipInfo;

    /// <summary>Spoken introduction; skipped while a tutorial speaks.</summary>
    public AudioSequencer m_IntroVO = new();
    public SoundClip? m_RolloverVO;
    public bool m_AutoHideMenuOnItemSelection;

    /// <summary>True if items are consumed when used.</summary>
    public bool m_IsConsumableItemsMenu;

    /// <summary>Template address, such as "RS_DATA/petbath/PfPetBath".</summary>
    public string m_ActivityToLoad = "";

    /// <summary>Name of the scene object at whose position the activity is placed.</summary>
    public string m_SpawnMarkerName = "";

    /// <summary>Name of the object where the pet stands, below the activity's parent.</summary>
    public string m_PetMarkerName = "";

    /// <summary>Name of the object whose rotation the pet takes on while eating and drinking.</summary>
    public string m_PetRotationMarkerName = "";
    public SoundClip? m_BackgroundMusic;

    public string pName => m_Name;
    public string pType => m_Type;
    public LocaleString pDisplayText => m_DisplayText;
    public Sprite? pBackground => m_Background;
    public Sprite? pIcon => m_Icon;
    public int[] pStoreIDs => m_StoresID;
    public int[] pCategoryIDs => m_CategoriesID;
    public TooltipInfo? pTooltipInfo => m_TooltipInfo;
    public AudioSequencer pIntroVO => m_IntroVO;
    public SoundClip? pRolloverVO => m_RolloverVO;
    public bool pAutoHideMenuOnItemSelection => m_AutoHideMenuOnItemSelection;
    public bool pIsConsumableItemsMenu => m_IsConsumableItemsMenu;
    public string pActivityToLoad => m_ActivityToLoad;
    public string pSpawnMarkerName => m_SpawnMarkerName;
    public string pPetMarkerName => m_PetMarkerName;
    public string pPetRotationMarkerName => m_PetRotationMarkerName;
    public SoundClip? pBackgroundMusic => m_BackgroundMusic;

    /// <summary>
    /// True if the entry's name was being spoken when it was selected, so that the introduction doesn't repeat it.
    /// </summary>
    [NotInScene]
    public bool pIsBeingNamed { get; set; }

    /// <summary>True if the child owns an item for it. If not, the tray points to the shop.</summary>
    public bool pHasThings =>
        m_CategoriesID.Length == 0 || CommonInventoryData.pInstance?.GetItems(m_CategoriesID) is { Length: > 0 };
}
