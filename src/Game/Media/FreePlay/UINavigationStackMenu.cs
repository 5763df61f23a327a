namespace DEZidaz.FreePlay;

/// <summary>Breadcrumb trail of the choices so far.</summary>
public class UINavigationStackMenu : UIMenu
{
    protected override void LoadWidget(UIWidget widget)
    {
        base.LoadWidget(widget);
        if (widget.pData is FPTWidgetUserData data)
            data.LoadResource();
    }
}
