namespace DEZidaz;

/// <summary>Loads a picture and a voice-over of the curriculum for a widget, which is disabled until they have arrived.</summary>
public class UserWidgetData : UrlItemData
{
    public UserWidgetData(string iconPath, string voicePath)
        : base(GetAddress(iconPath), GetAddress(voicePath)) { }

    public override void ShowLoadingWidget(bool show)
    {
        base.ShowLoadingWidget(show);
        if (_Widget == null)
            return;
        _Widget.pState = show ? WidgetState.DISABLED : WidgetState.INTERACTIVE;
        if (_Widget.FindWidget("Loading") is { } gear)
            gear.pVisible = show;
    }

    private static string GetAddress(string path) => path.Length == 0 ? "" : OrvaloContentManager.GetContentURL(path);
}
