namespace DEZidaz;

/// <summary>Link to share, with its texts and picture.</summary>
[SceneRecord]
public class ZVSocialShare
{
    /// <summary>Address of the link. "[[appid]]" in it is replaced by the id of the game on the network.</summary>
    public string _Link = "";
    public LocaleString _LinkName = new();
    public LocaleString _LinkCaption = new();
    public LocaleString _LinkDescription = new();
    public string _Picture = "";
}
