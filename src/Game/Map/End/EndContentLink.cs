namespace DEZidaz.EndOfContent;

/// <summary>Link for parents whose child has completed a grade, on one platform.</summary>
[SceneRecord]
public class EndContentLink
{
    public ProductPlatform _Platform;

    /// <summary>URL that opens in the browser.</summary>
    public string _ExternalLink = "";
    public string _ExternalLinkButtonIcon = "";
}
