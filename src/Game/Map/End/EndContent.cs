namespace DEZidaz.EndOfContent;

/// <summary>What parents read once their child has finished a grade.</summary>
[SceneRecord]
public class EndContent
{
    public Grade _Grade;
    public string _EndContentText = "";
    public List<EndContentLink> _ExternalLinks = [];
}
