namespace DEZidaz.EndOfContent;

/// <summary>Dialog that offers what a child can do after the last lesson: play any game, or watch its films.</summary>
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
