namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>
/// The downloaded configuration of the product: the addresses of all services and locations, and what differs between kinds of
/// devices. Everything waits for it.
/// </summary>
public partial class ProductConfig
{
    public string? ContentServerURL;
    public string? ContentServerV2URL;
    public string? ContentServerV3URL;
    public string? AnalyticsServerURL;
    public string? ConfigurationServerURL;
    public string? MembershipServerURL;
    public string? AuthenticationServerURL;
    public string? AuthenticationServerV3URL;
    public string? AvatarWebServiceURL;
    public string? MessagingServerURL;
    public string? AchievementServerURL;
    public string? AchievementServerV2URL;
    public string? ItemStoreServerURL;
    public string? MissionServerURL;
    public string? FacebookServerURL;
    public string? TrackServerURL;
    public string? ScoreServerURL;
    public string? RatingServerURL;
    public string? RatingServerV2URL;
    public string? LocaleServerURL;
    public string? LocaleServerV2URL;
    public string? UserServerURL;
    public string? MessageServerURL;
    public string? MessageServerV2URL;
    public string? ChatServerURL;
    public string? ChallengeServerURL;
    public string? InviteServerV2URL;
    public string? RegistrationServerV3URL;
    public string? RegistrationServerV4URL;
    public string? PushNotificationURL;
    public string? GroupServerURL;
    public string? GroupServerV2URL;
    public string? MailServerURL;
    public string? OrvaloURL;
    public string? OrvaloV1URL;
    public string? AssignmentUrl;
    public LocaleString? TokenExpiredText;
    public LocaleString? LoginFromOtherLocationText;
    [XmlElement("Manifests")] public string[]? Manifests;
    [XmlElement("RootURL")] public string[]? RootURL;
    [XmlElement("ContentDataURL")] public string[]? ContentDataURL;
    [XmlElement("DataURL")] public string[]? DataURL;
    [XmlElement("SceneURL")] public string[]? SceneURL;
    [XmlElement("SoundURL")] public string[]? SoundURL;
    [XmlElement("MoviesURL")] public string[]? MoviesURL;
    [XmlElement("LocalRootURL")] public string[]? LocalRootURL;
    [XmlElement("LocalContentDataURL")] public string[]? LocalContentDataURL;
    [XmlElement("LocalDataURL")] public string[]? LocalDataURL;
    [XmlElement("LocalSceneURL")] public string[]? LocalSceneURL;
    [XmlElement("LocalSoundURL")] public string[]? LocalSoundURL;
    [XmlElement("LocalMoviesURL")] public string[]? LocalMoviesURL;
    public string? AppURL;
    public string? Token;
    public ParentLoginInfo? ParentLoginInfo;
    public string? ConsolePassword;
    public bool? DisableCache;
    public LocaleString? ProductRuleFailedText;
    [XmlElement("PlatformSettings")] public PlatformSettings[]? PlatformSettings;
    [XmlElement("Locale")] public Locale[]? Locale;
    public string? StagingUsernamePrefix;
    public string? StagingUsernameSuffix;
    public bool UseNewFUE = true;
}
