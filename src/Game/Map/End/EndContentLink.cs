namespace DEZidaz.EndOfContent;

/// <summary>Where a family can go on, on one kind of device.</summary>
[SceneRecord]
public class EndContentLink
{
    public ProductPlatform _Platform;

    /// <summary>Opens in the browser.</summary>
    public string _ExternalLink = "";
    public string _ExternalLinkButtonIcon = "";
}
