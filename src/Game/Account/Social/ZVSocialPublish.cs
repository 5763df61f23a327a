namespace DEZidaz;

/// <summary>Texts and picture for publishing something that the child has done.</summary>
[SceneRecord]
public class ZVSocialPublish
{
    public LocaleString _Title = new();
    public LocaleString _Description = new();
    public string _Picture = "";
}
