namespace DEZidaz.ParentCenter;

/// <summary>Base class of menus with a row of tabs, each of which shows a page.</summary>
public class UIMenuBase : UI
{
    public List<MenuInfo> _MenuItemsInfo;
    public UIMenu _Menu;

    /// <summary>Covers a page that needs an account.</summary>
    public SceneObject? m_GuestWall;
    public UIWidget? m_RegisterBtn;

    protected UIWidget? mLastSelectedWidget;
    protected UI? mLastView;

    public virtual void SetupMenuItems()
    {
        foreach (var info in _MenuItemsInfo)
        {
            var tab = (UIButton)_Menu.AddWidget(info._Title);
            tab.pText = info._DisplayNameText.GetLocalizedString();
            if (info._Icon != null)
                tab.pIconSprite = info._Icon;
            if (info._Background != null)
                tab.pSprite = info._Background;
            tab.pData = info;
        }
    }

    public virtual void OnTabClicked(UIWidget tab)
    {
        AnalyticAgent.LogApplicationEvent(EngineApplicationEvent.SCREEN_VISIT, "ParentCenterTab_" + tab.pText, null);
        if (tab == mLastSelectedWidget)
            return;
        mLastSelectedWidget = tab;
        if (mLastView != null)
        {
            // Hidden first, so that the page is notified when it is next shown.
            mLastView.pVisible = false;
            mLastView.Owner.Active = false;
        }
        if (tab.pData is not MenuInfo info)
            return;
        if (info._View != null)
        {
            info._View.Owner.Active = true;
            info._View.pVisible = true;
        }
        mLastView = info._View;
        info._Action.Run();
        if (m_GuestWall != null)
            m_GuestWall.Active = !info._AllowGuestUser && LoginManager.pLoginAsGuest;
    }

    protected override void Start()
    {
        base.Start();
        SetupMenuItems();
        mLastView = _MenuItemsInfo.FirstOrDefault()?._View;
        mLastSelectedWidget = _Menu.pChildWidgets.FirstOrDefault();
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == null)
            return;
        if (widget.pParentUI == _Menu)
            OnTabClicked(widget);
        // Guests are led to the registration form, families to their children.
        else if (widget == m_RegisterBtn)
            GameUtilities.LoadLoginLevel(LoginManager.pLoginAsGuest);
    }
}
