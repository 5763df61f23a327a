namespace DEZidaz.Pet.Activity;

/// <summary>An activity as its menu offers it: how it looks there, what is loaded for it, what lies in its tray.</summary>
[SceneRecord]
public class ActivityMenuWidgetData
{
    public string m_Name = "";

    /// <summary>Entries of the same type share what is loaded.</summary>
    public string m_Type = "";
    public LocaleString m_DisplayText = new();
    public Sprite? m_Background;
    public Sprite? m_Icon;
    public int[] m_StoresID = [];
    public int[] m_CategoriesID = [];
    public TooltipInfo? m_TooltipInfo;

    /// <summary>Heard at the beginning, unless a tutorial speaks.</summary>
    public AudioSequencer m_IntroVO = new();
    public SoundClip? m_RolloverVO;
    public bool m_AutoHideMenuOnItemSelection;

    /// <summary>What is used here is used up.</summary>
    public bool m_IsConsumableItemsMenu;

    /// <summary>"RS_DATA/petbath/PfPetBath".</summary>
    public string m_ActivityToLoad = "";

    /// <summary>The thing of the scene at whose place the activity stands.</summary>
    public string m_SpawnMarkerName = "";

    /// <summary>Below the activity's parent.</summary>
    public string m_PetMarkerName = "";

    /// <summary>Where the pet looks while it eats and drinks.</summary>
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

    /// <summary>Its name was heard as it was chosen. What is loaded for it can be there only after that.</summary>
    [NotInScene]
    public bool pIsBeingNamed { get; set; }

    /// <summary>The child owns something for it. If not, the tray tells where such things come from.</summary>
    public bool pHasThings =>
        m_CategoriesID.Length == 0 || CommonInventoryData.pInstance?.GetItems(m_CategoriesID) is { Length: > 0 };
}
