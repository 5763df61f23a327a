namespace DEZidaz;

using DEZidaz.Tween;

/// <summary>
/// Navigation bar with buttons to other places. If it has a toggle, the bar is collapsed and its buttons slide out of that along their
/// rays.
/// </summary>
public class UINavigation : UI
{
    /// <summary>Scale of a ray while the bar is collapsed.</summary>
    private static readonly Vector3 Folded = new(1, 0, 1);

    public UILoadOptions _UILoadOptions = UILoadOptions.CURRENT_SCENE;

    /// <summary>Screen or object to which the bar is attached.</summary>
    public SceneObject? _ParentObject;

    /// <summary>Name of the object to search for if no parent is set.</summary>
    public string _ParentObjectName = "";
    public UIToggleButton? _BtnNavigation;
    public List<ButtonInfo> _ButtonsInfo;

    /// <summary>Only set in the main menu itself; elsewhere its scene is loaded.</summary>
    public UIMainMenu? _UIMainMenu;
    public string _StoreResourcePathKey = "Store";
    public StoreLoader.Selection _StoreToLoad = new();
    public TweenParam _TweenParam = new(.25f, EaseType.EaseOutBack);

    private ButtonInfo? mSelectedButtonInfo;
    private UIStore? mUiStore;

    /// <summary>Whether a button is shown in the bar.</summary>
    public enum State
    {
        VISIBLE,
        HIDDEN,
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        UIStore.OnStoreOpen += OnStoreOpen;
        UIStore.OnStoreClosed += OnStoreClosed;
        if (_ParentObject == null && _ParentObjectName.Length > 0)
            _ParentObject = Stage.Find(_ParentObjectName);
        if (_ParentObject != null)
        {
            if (_ParentObject.Get<UI>() is { } screen)
                screen.AddUI(this);
            else
                Owner.SetParent(_ParentObject);
        }
        DoSetup();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        UIStore.OnStoreOpen -= OnStoreOpen;
        UIStore.OnStoreClosed -= OnStoreClosed;
    }

    protected override void OnVisibleChanged(bool newVisible)
    {
        base.OnVisibleChanged(newVisible);
        if (!newVisible)
            Fold();
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == null)
            return;
        if (widget == _BtnNavigation)
        {
            ShowButtons(_BtnNavigation.pChecked);
            return;
        }
        if (_ButtonsInfo.Find(entry => entry._Button == widget) is not { } clicked)
            return;
        mSelectedButtonInfo = clicked;
        clicked._Action.Run();
        Fold();
    }

    public void OnStoreButtonClicked() => StoreLoader.Load(_StoreResourcePathKey, _StoreToLoad, _UILoadOptions);

    public void OnHomeButtonClicked() => GoToPage(UIMainMenu.Page.HOME);

    public void OnAvatarButtonClicked() => GoToPage(UIMainMenu.Page.PROFILE);

    /// <summary>Opens the map. If the lessons are missing, it leads to the village, which fetches them again.</summary>
    public void OnMapButtonClicked()
    {
        if (Content.UserProductMap.pProductMapData != null)
            Map.LoadNextUnlockedMap();
        else
            OnHomeButtonClicked();
    }

    /// <summary>Moves visible buttons up into the places of hidden ones, then collapses the bar.</summary>
    private void DoSetup()
    {
        var visible = _ButtonsInfo.FindAll(entry => entry._State == State.VISIBLE);
        var places = _ButtonsInfo.ConvertAll(entry => PlaceOf(entry._Button));
        var rays = _ButtonsInfo.ConvertAll(entry => entry._AniRay);
        foreach (var entry in _ButtonsInfo)
        {
            entry._Button.pVisible = entry._State == State.VISIBLE;
            if (entry._AniRay != null)
                entry._AniRay.pVisible = false;
        }
        for (var i = 0; i < visible.Count; i++)
        {
            var entry = visible[i];
            entry.pTargetPosition = places[i];
            entry._AniRay = rays[i];
            entry._Button.Owner.Rect!.AnchoredPosition = _BtnNavigation == null ? places[i] : PlaceOf(_BtnNavigation);
            if (entry._AniRay == null)
                continue;
            entry._AniRay.pVisible = true;
            entry._AniRay.Transform.LocalScale = Folded;
        }
    }

    private void ShowButtons(bool show)
    {
        if (_BtnNavigation == null)
            return;
        foreach (var entry in _ButtonsInfo)
            if (entry._State == State.VISIBLE)
                DoAnim(entry, show);
    }

    private void DoAnim(ButtonInfo entry, bool show)
    {
        var button = entry._Button.Owner;
        DEZidaz.Tween.Tween.Stop(button);
        DEZidaz.Tween.Tween.MoveTo(
            button.Rect!,
            PlaceOf(entry._Button),
            show ? entry.pTargetPosition : PlaceOf(_BtnNavigation!),
            _TweenParam
        );
        if (entry._AniRay == null)
            return;
        DEZidaz.Tween.Tween.Stop(entry._AniRay.Owner);
        DEZidaz.Tween.Tween.ScaleTo(
            entry._AniRay.Owner,
            entry._AniRay.Transform.LocalScale,
            show ? Vector3.One : Folded,
            _TweenParam
        );
    }

    private void Fold()
    {
        if (_BtnNavigation == null)
            return;
        _BtnNavigation.pChecked = false;
        ShowButtons(false);
    }

    private void GoToPage(UIMainMenu.Page page)
    {
        if (mUiStore != null)
            mUiStore.ExitStore();
        Map.pIsFreePlayMode = false;
        UIMainMenu._Screen = page;
        if (_UIMainMenu != null)
            _UIMainMenu.ShowPage();
        else if (GameConfig.GetKeyData("MainMenuScene") is { Length: > 0 } level)
            ResourceManager.LoadLevel(level);
    }

    private void OnStoreOpen(UIStore store) => mUiStore = store;

    private void OnStoreClosed()
    {
        mUiStore = null;
        if (mSelectedButtonInfo != null)
            mSelectedButtonInfo._Button.pState = WidgetState.INTERACTIVE;
    }

    private static Vector2 PlaceOf(UIWidget widget) => widget.Owner.Rect!.AnchoredPosition;

    /// <summary>Button with its action.</summary>
    [SceneRecord]
    public class ButtonInfo
    {
        public UIButton _Button;

        /// <summary>Ray that grows from the toggle to the button.</summary>
        public UIWidget? _AniRay;
        public State _State;
        public CallList _Action;

        internal Vector2 pTargetPosition { get; set; }
    }
}
