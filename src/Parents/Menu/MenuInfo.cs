namespace DEZidaz.ParentCenter;

/// <summary>Settings of a tab and the page that it shows.</summary>
[SceneRecord]
public class MenuInfo
{
    public string _Title = "";
    public LocaleString _DisplayNameText = new();
    public Sprite? _Icon;

    /// <summary>False for a page that needs an account.</summary>
    public bool _AllowGuestUser = true;
    public Sprite? _Background;
    public UI? _View;
    public CallList _Action;
}
