namespace DEZidaz;

/// <summary>Drop-down list, shown above the rest of the screen. A tap outside the open list or the back key closes it.</summary>
public class UIDropDown : UI
{
    /// <summary>Sorting order of the open list: above all screens, below modal ones.</summary>
    private const int CanvasSortOrder = 15000;

    private readonly record struct CanvasSortInfo(bool _OverrideSorting, int _SortingOrder);

    /// <summary>Text shown while nothing is selected.</summary>
    public string _DefaultText = "";
    public UIWidget _DisplayWidget;
    public UIMenu _Menu;
    public bool _IsDropped;

    /// <summary>True if the selected item's background is shown, too.</summary>
    public bool _UpdateDisplayWidgetBackground;

    private UIWidget? mBlockerWidget;
    private Canvas? mRootCanvas;
    private CanvasSortInfo mOriginalSortInfo;

    public bool pIsDropped
    {
        get => _Menu.pVisible;
        set
        {
            _IsDropped = value;
            mBlockerWidget!.pVisible = _Menu.pVisible = value;
            var sorting = value ? new CanvasSortInfo(true, CanvasSortOrder) : mOriginalSortInfo;
            pCanvas!.HasOwnOrder = sorting._OverrideSorting;
            pCanvas.Order = sorting._SortingOrder;
        }
    }

    public UIWidget? pSelectedWidget
    {
        get => _Menu.pSelectedWidget;
        set => _Menu.pSelectedWidget = value;
    }

    /// <summary>Selects the item with this name, or none if the list doesn't have it.</summary>
    public void Select(string item) => pSelectedWidget = _Menu.pChildWidgets.Find(widget => widget.Name == item);

    public override void Initialize(UI? parentUI)
    {
        base.Initialize(parentUI);
        mRootCanvas = pCanvas!.RootCanvas;
        if (mBlockerWidget == null)
        {
            mOriginalSortInfo = new CanvasSortInfo(pCanvas.HasOwnOrder, pCanvas.Order);
            var blocker = new SceneObject("Blocker", pCanvas.Owner, rect: true);
            blocker.Add<NonDrawableGraphic>();
            mBlockerWidget = blocker.Add<UIWidget>();
            AddWidget(mBlockerWidget);
            blocker.SiblingIndex = 0;
            _DisplayWidget.pText = _DefaultText;
            pIsDropped = _IsDropped;
        }
        CoverScreen();
    }

    public override void SetParamsFromPublicVariables()
    {
        base.SetParamsFromPublicVariables();
        if (_Menu.pVisible != _IsDropped)
            pIsDropped = _IsDropped;
    }

    protected override void Update()
    {
        // Screens handle the back key in turn, the newest first, so the open list receives it before the page that contains it.
        if (
            pIsDropped
            && _GlobalExclusiveUI == null
            && (Inputs.IsReleased(KeyCode.Escape) || Inputs.IsReleased(KeyCode.Back))
        )
        {
            pIsDropped = false;
            Inputs.UseUp();
        }
        base.Update();
        if (!Transform.HasChanged)
            return;
        Transform.HasChanged = false;
        CoverScreen();
    }

    /// <summary>Opens or closes the list. Clicks on its items are forwarded to the parent screen.</summary>
    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        if (widget == _DisplayWidget || widget == mBlockerWidget)
            pIsDropped = !pIsDropped;
        else if (widget.pParentUI == _Menu)
            pEventTarget?.TriggerOnClick(widget, eventData);
    }

    protected override void OnSelected(UIWidget? widget, UI fromUI)
    {
        base.OnSelected(widget, fromUI);
        _DisplayWidget.pText = widget != null ? widget.pText : _DefaultText;
        if (widget != null)
        {
            if (_UpdateDisplayWidgetBackground)
                _DisplayWidget.pSprite = widget.pSprite;
            pIsDropped = false;
        }
        pEventTarget?.TriggerOnSelected(widget, this);
    }

    private void CoverScreen()
    {
        var blocker = mBlockerWidget!.Owner.Rect!;
        var root = (RectTransform)mRootCanvas!.Transform;
        blocker.AnchorMin = blocker.AnchorMax = new Vector2(.5f);
        blocker.SizeDelta = root.Size;
        blocker.Position = root.Position;
    }
}
