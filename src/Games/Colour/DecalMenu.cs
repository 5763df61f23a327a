/*
 * Passes the tapped button's sprite to the main UI as the stamp, then hides the menu.
 */
namespace ZVQMiniGames.ArtStudio;

/// <summary>Menu of stickers.</summary>
public class DecalMenu : MenuBase
{
    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        pMainUI.SetStamp(((UIButton)widget).pIconSprite!);
        pVisible = false;
    }
}
