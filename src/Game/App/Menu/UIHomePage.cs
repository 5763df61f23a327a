/*
 * Hides the signs whose key has no value in the configuration, and leads the others to their
 * destinations. The base class calls Enter directly or leaves it to a house, and Enter finds the
 * branch by comparing the widget with the fields. The map, the store and the houses log an event
 * before they load anything. Without a ready product map, both map buttons reload the main menu
 * instead.
 */
namespace DEZidaz;

/// <summary>
/// First page of the harbor menu: lessons, shop, house, pets and wardrobe. Its buttons are the signs of houses; those without a
/// destination are hidden.
/// </summary>
public class UIHomePage : UIMenuPage
{
    public UIButton? _BtnMyHouse;
    public UIButton? _BtnMyPet;
    public UIButton? _BtnStore;
    public UIButton? _BtnAvatar;
    public UIButton? _BtnNextPage;
    public UIWidget? _BtnMap;
    public UIWidget? m_BtnMapQuickLaunch;
    public UI? m_UIMapsMenu;
    public UILoadOptions _UILoadOptions = UILoadOptions.CURRENT_SCENE;
    public UIMainMenu _UIMainMenu;
    public string _StoreResourcePathKey = "Store";
    public StoreLoader.Selection _StoreToLoad = new();

    protected override void OnInitialize()
    {
        base.OnInitialize();
        Offer(_BtnMyHouse, "Dollhouse");
        Offer(_BtnMyPet, "WumbleStable");
        Offer(_BtnStore, _StoreResourcePathKey);
        Offer(_BtnAvatar, "AvatarCreator");
        // pHasEntries depends only on the other page's fields and the configuration, so that page
        // needn't be initialized yet.
        if (_BtnNextPage != null)
            _BtnNextPage.pVisible = _UIMainMenu._ProfilePage.Get<UIProfilePage>() is { pHasEntries: true };
    }

    public override void Enter(UIWidget widget)
    {
        // The quick launch reloads the menu while lessons are missing, and otherwise opens the
        // maps menu if there is one.
        if (widget == _BtnMap)
            EnterMap();
        else if (widget == m_BtnMapQuickLaunch && !Content.UserProductMap.pIsReady)
            AskForLessons();
        else if (widget == m_BtnMapQuickLaunch && m_UIMapsMenu != null)
            m_UIMapsMenu.pVisible = true;
        else if (widget == _BtnStore)
            EnterStore();
        else if (widget == _BtnMyHouse)
            EnterLevel(EngineApplicationEvent.MYHOUSE_ENTER, "Dollhouse");
        else if (widget == _BtnMyPet)
            EnterLevel(
                EngineApplicationEvent.MYPET_ENTER,
                Companion.pOwned is { pIsHatching: true } ? "WumbleHatchery" : "WumbleStable"
            );
        else if (widget == _BtnAvatar)
            EnterLevel(EngineApplicationEvent.AVATARCREATOR_ENTER, "AvatarCreator");
        else if (widget == _BtnNextPage)
            _UIMainMenu.TurnTo(UIMainMenu.Page.PROFILE);
    }

    private static void Offer(UIWidget? button, string key)
    {
        // The pattern fails for null as well as for an empty value, so either hides the button.
        if (button != null)
            button.pVisible = GameConfig.GetKeyData(key) is { Length: > 0 };
    }

    private static void EnterMap()
    {
        AnalyticAgent.LogApplicationEvent(EngineApplicationEvent.MAP_ENTER, "", null);
        if (Content.UserProductMap.pIsReady)
            Map.LoadNextUnlockedMap();
        else
            AskForLessons();
    }

    /// <summary>Reloads the village, which tries again to fetch the lessons.</summary>
    private static void AskForLessons() => GameUtilities.LoadMainMenu();

    private void EnterStore()
    {
        AnalyticAgent.LogApplicationEvent(EngineApplicationEvent.STORE_ENTER, "", null);
        StoreLoader.Load(_StoreResourcePathKey, _StoreToLoad, _UILoadOptions);
    }

    private static void EnterLevel(EngineApplicationEvent told, string key)
    {
        AnalyticAgent.LogApplicationEvent(told, "", null);
        // Checked again because the pet sign is offered for WumbleStable but leads to
        // WumbleHatchery while the companion hatches. Without a value, the child stays on the
        // page.
        if (GameConfig.GetKeyData(key) is { Length: > 0 } level)
            ResourceManager.LoadLevel(level);
    }
}
