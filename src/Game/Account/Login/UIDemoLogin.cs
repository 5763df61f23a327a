namespace DEZidaz;

/// <summary>Login screen for demonstrations: offers made-up children, without any account.</summary>
public class UIDemoLogin : UI
{
    private const string ItemPrefix = "ChildItem_";
    private const int LongestName = 15;

    public ParentLoginInfo _DemoParentLoginInfo;
    public List<DemoChildData> _DemoChildrenData;
    public UIWidget? _BtnPlay;
    public UIWidget? _Template;
    public UIMenu? _UIChildSelectionMenu;

    public DemoChildData? pCurrentChildData { get; set; }

    public void PopulateChildren()
    {
        _UIChildSelectionMenu!.ClearChildren();
        foreach (var child in _DemoChildrenData)
        {
            var item = _Template!.Duplicate();
            _UIChildSelectionMenu.AddWidget(item);
            item.pText = child._Username.Length > LongestName ? child._Username[..LongestName] : child._Username;
            item.Name = ItemPrefix + child._Username;
            if (item is UIButton button && child._Picture != null)
                button.pIconSprite = child._Picture;
            item.Owner.Active = true;
            item.pState = WidgetState.INTERACTIVE;
            item.pData = child;
        }
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        UICursorManager.SetCursor(UICursorManager.DefaultCursor, true);
        _BtnPlay!.pState = WidgetState.DISABLED;
        PopulateChildren();
        PrefetchManager.Kill();
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget.Name.Contains(ItemPrefix, StringComparison.Ordinal))
        {
            pCurrentChildData = widget.pData as DemoChildData;
            _BtnPlay!.pState = WidgetState.INTERACTIVE;
        }
        if (widget != _BtnPlay)
            return;
        LoginManager.pParentInfo = _DemoParentLoginInfo;
        UserInfo.Init(new UserInfo { UserID = "", Username = pCurrentChildData?._Username });
        ResourceManager.LoadLevel("Hub");
    }

    /// <summary>Made-up child for demonstrations.</summary>
    [SceneRecord]
    public class DemoChildData
    {
        public string _Username = "";
        public Grade _Grade;

        /// <summary>Picture by which the child is recognized without reading.</summary>
        public Sprite? _Picture;
    }
}
