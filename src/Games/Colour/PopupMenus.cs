namespace ZVQMiniGames.ArtStudio;

using DEZidaz.Tween;

/// <summary>A board that lies over the hut with one menu at a time, until something is taken or the board is closed.</summary>
public class PopupMenus : UI
{
    /// <summary>Seconds in which a tap beside the board still belongs to the one that opened it. Else the whole screen flashes for who drums on a tool.</summary>
    private const float DoubleTap = .6f;

    public SceneObject _Panel;

    /// <summary>What lies around the board closes it, too.</summary>
    public UIWidget _Around;

    public event Action? OnClose;

    /// <summary>Something was taken.</summary>
    public event Action<UIWidget, UI>? OnItemSelected;

    private double mShownAt;

    public MenuBase? pCurrentMenu { get; private set; }

    public void ShowMenu(MenuBase menu)
    {
        SetExclusive();
        pVisible = true;
        pCurrentMenu = menu;
        mShownAt = Clock.Game;
        menu.pVisible = true;
        Tween.ScaleTo(_Panel, new Vector3(.7f), Vector3.One, new TweenParam(.25f, EaseType.EaseOutBack));
    }

    public void ProcessMenuClose()
    {
        if (pCurrentMenu.OrNull() is not { } menu)
            return;
        pCurrentMenu = null;
        RemoveExclusive();
        menu.pVisible = false;
        pVisible = false;
        OnClose?.Invoke();
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _BackButton || widget == _Around && Clock.Game >= mShownAt + DoubleTap)
            ProcessMenuClose();
    }

    protected override void OnSelected(UIWidget? widget, UI fromUI)
    {
        base.OnSelected(widget, fromUI);
        if (widget != null)
            OnItemSelected?.Invoke(widget, fromUI);
    }
}
