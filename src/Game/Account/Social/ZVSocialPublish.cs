namespace DEZidaz;

/// <summary>Something that the child did, to tell others about.</summary>
[SceneRecord]
public class ZVSocialPublish
{
    public LocaleString _Title = new();
    public LocaleString _Description = new();
    public string _Picture = "";
}
