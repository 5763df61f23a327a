namespace DEZidaz;

/// <summary>Plain menu of all games in the child's grade.</summary>
public class UIHub : UI
{
    public UIMenu _Menu;
    public UIWidget _CloseButton;

    public delegate void HubClosed();

    public event HubClosed? OnHubClosed;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        foreach (var game in MiniGamesConfig.pInstance?._MiniGamesInfo ?? [])
        {
            var item = _Menu.AddWidget(game._Name);
            item.pData = game;
            item.pText = game._Name;
            item.pVisible = true;
            new UserWidgetData(game._GameData._Icon, "") { _Widget = item }.LoadResource();
        }
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        if (widget == _CloseButton)
        {
            pVisible = false;
            // In a scene of its own, there is nothing behind the menu.
            if (OnHubClosed is { } closed)
                closed();
            else
                GameUtilities.LoadMainMenu();
        }
        else if (widget != null && widget.pData is MiniGamesConfig.GameInfo game)
        {
            // The game must select its own questions, not keep those of the previous one.
            Map.ForgetGame();
            ResourceManager.LoadLevel(game._GameData._Scene);
        }
    }
}
