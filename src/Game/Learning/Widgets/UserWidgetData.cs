namespace DEZidaz;

/// <summary>A picture and a voice of the curriculum on their way to a widget, which can't be used until they are there.</summary>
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
