namespace DEZidaz.EndOfContent;

/// <summary>Offers what a child can do now: play any game, or see its films.</summary>
public class UIEndContentDB : UIEndContent
{
    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == null)
            return;
        if (widget == _BtnYes)
            Map.pIsFreePlayMode = true;
        else if (widget == _BtnNo)
            Map.pLaunchMyVideos = true;
        else if (widget != _BackButton)
            return;
        OnDBClose();
        if (widget != _BackButton)
            GameUtilities.LoadMainMenu();
    }
}
