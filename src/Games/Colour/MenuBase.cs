/*
 * Builds one button per sprite at initialization, then reacts to being shown or hidden. Showing
 * starts the idles and speaks the name; hiding stops them and informs the main UI and the hosting
 * board. Subclasses decide what a tap does.
 */
namespace ZVQMiniGames.ArtStudio;

/// <summary>Base class of menus from which the child picks something to paint with.</summary>
public abstract class MenuBase : UIMenu
{
    /// <summary>Says what the menu is for when it opens.</summary>
    public SoundClip? _NameVO;
    public Sprite[] _MenuItems = [];

    protected IdleManager? mIdleManager { get; private set; }
    protected UIMain pMainUI { get; private set; } = null!;

    public void ActivateIdleManager(bool isOn)
    {
        if (mIdleManager == null)
            return;
        if (isOn)
            mIdleManager.StartIdles();
        else
            mIdleManager.StopIdles();
    }

    protected override void OnInitialize()
    {
        // Set before PopulateMenu runs, so that overrides can already use both.
        pMainUI = Owner.GetAbove<UIMain>()!;
        mIdleManager = Get<IdleManager>();
        base.OnInitialize();
        PopulateMenu();
    }

    protected virtual void PopulateMenu()
    {
        foreach (var item in _MenuItems)
            ((UIButton)AddWidget("MenuItem")).pIconSprite = item;
    }

    protected override void OnVisibleChanged(bool newVisible)
    {
        base.OnVisibleChanged(newVisible);
        ActivateIdleManager(newVisible);
        if (newVisible)
        {
            pSelectedWidget = null;
            Speech.Say(_NameVO);
            return;
        }
        pMainUI.DeselectPopupMenu();
        // The host forgets its current menu before hiding it, so a repeated call from here returns
        // at once.
        if (pParentUI is PopupMenus host)
            host.ProcessMenuClose();
    }
}
