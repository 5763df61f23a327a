namespace DEZidaz.ParentCenter;

/// <summary>A row of tabs, each with a page.</summary>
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
            // So that it hears of the next visit.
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
        // A guest comes to the form, a family to its children.
        else if (widget == m_RegisterBtn)
            GameUtilities.LoadLoginLevel(LoginManager.pLoginAsGuest);
    }
}
