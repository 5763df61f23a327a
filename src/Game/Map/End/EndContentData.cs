namespace DEZidaz.EndOfContent;

/// <summary>Settings with the texts for parents at the end of each grade.</summary>
public class EndContentData : SettingsAsset
{
    public List<EndContent> _EndContentData;

    public EndContent? GetCurrentGradeEndContent() =>
        _EndContentData.Find(content => content._Grade == ProductSettingsZVQ.pGrade);

    public static string? GetExternalLinkURL(EndContent content) => FindLink(content)?._ExternalLink;

    public static string? GetExternalLinkIcon(EndContent content) => FindLink(content)?._ExternalLinkButtonIcon;

    private static EndContentLink? FindLink(EndContent content) =>
        content._ExternalLinks.Find(link => link._Platform == ProductSettings.GetPlatform());
}
