namespace DEZidaz.ParentCenter;

/// <summary>A tab and the page that it shows.</summary>
[SceneRecord]
public class MenuInfo
{
    public string _Title = "";
    public LocaleString _DisplayNameText = new();
    public Sprite? _Icon;

    /// <summary>Others see it only with an account.</summary>
    public bool _AllowGuestUser = true;
    public Sprite? _Background;
    public UI? _View;
    public CallList _Action;
}
