namespace DEZidaz;

/// <summary>A link to show to others.</summary>
[SceneRecord]
public class ZVSocialShare
{
    /// <summary>"[[appid]]" in it stands for the game's number on the network.</summary>
    public string _Link = "";
    public LocaleString _LinkName = new();
    public LocaleString _LinkCaption = new();
    public LocaleString _LinkDescription = new();
    public string _Picture = "";
}
