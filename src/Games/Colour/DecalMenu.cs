namespace ZVQMiniGames.ArtStudio;

public class DecalMenu : MenuBase
{
    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        pMainUI.SetStamp(((UIButton)widget).pIconSprite!);
        pVisible = false;
    }
}
