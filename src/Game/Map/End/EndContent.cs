namespace DEZidaz.EndOfContent;

/// <summary>Text and links for parents whose child has completed a grade.</summary>
[SceneRecord]
public class EndContent
{
    public Grade _Grade;
    public string _EndContentText = "";
    public List<EndContentLink> _ExternalLinks = [];
}
