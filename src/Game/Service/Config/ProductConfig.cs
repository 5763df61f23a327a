/*
 * Holds the data that is read from the decrypted XML file, while the other parts of the class load
 * it and interpret it. Decipher creates the object, EventHandler publishes it as pInstance, and
 * CreatePlatformSpecificURL then rewrites the local locations. Field names double as element
 * names, so renaming a field cuts it off from the file. Fields with an initial value keep it if
 * the file lacks the element; the others stay null, which their readers must expect.
 */
namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>
/// Product configuration, which is downloaded at startup and for which everything else waits. Contains the addresses of all services and
/// locations, and settings for different classes of devices.
/// </summary>
public partial class ProductConfig
{
    /// <summary>Address of the home server, the default for all services. The engine replaces it with the real address.</summary>
    public const string Home = "http://home";

    /// <summary>
    /// Besides being a service address, this decides the server type: SetServerType looks for
    /// "dev.", "qa." or "staging." in it. The default contains none of them and so counts as live.
    /// </summary>
    public string ContentServerURL = Home + "/ContentServer/ContentWebService.asmx/";
    public string ContentServerV2URL = Home + "/ContentServer/V2/ContentWebService.asmx/";
    public string ContentServerV3URL = Home + "/ContentServer/V3/ContentWebService.asmx/";
    public string AnalyticsServerURL = Home + "/AnalyticsWebService.asmx/";
    public string ConfigurationServerURL = Home + "/Common/ConfigurationWebService.asmx/";
    public string MembershipServerURL = Home + "/Common/MembershipWebService.asmx/";
    public string AuthenticationServerURL = Home + "/Common/AuthenticationWebService.asmx/";
    public string AuthenticationServerV3URL = Home + "/Common/V3/AuthenticationWebService.asmx/";
    public string AvatarWebServiceURL = Home + "/common/AvatarWebService.asmx/";
    public string MessagingServerURL = Home + "/Common/MessagingWebService.asmx/";
    public string AchievementServerURL = Home + "/Achievement/AchievementWebService.asmx/";
    public string AchievementServerV2URL = Home + "/Achievement/V2/AchievementWebService.asmx/";
    public string ItemStoreServerURL = Home + "/ItemStoreMission/ItemStoreWebService.asmx/";
    public string MissionServerURL = Home + "/ItemStoreMission/MissionWebService.asmx/";
    public string FacebookServerURL = Home + "/facebookwebservice.asmx/";
    /// <summary>
    /// Has the same default as ContentServerURL but is an element of its own, so the file can move
    /// it separately, without effect on the server type.
    /// </summary>
    public string TrackServerURL = Home + "/ContentServer/ContentWebService.asmx/";
    public string ScoreServerURL = Home + "/ContentServer/ScoreWebService.asmx/";
    public string RatingServerURL = Home + "/ContentServer/RatingWebService.asmx/";
    public string RatingServerV2URL = Home + "/Contentserver/V2/Ratingwebservice.asmx/";
    public string LocaleServerURL = Home + "/ItemStoreMission/LocaleService.asmx/";
    public string LocaleServerV2URL = Home + "/ItemStoreMission/V2/LocaleWebService.asmx/";
    public string UserServerURL = Home + "/User/ProfileWebService.asmx/";
    public string MessageServerURL = Home + "/Messaging/MessageWebService.asmx/";
    public string MessageServerV2URL = Home + "/Messaging/v2/MessageWebService.asmx/";
    public string ChatServerURL = Home + "/common/ChatWebService.asmx/";
    public string ChallengeServerURL = Home + "/ContentServer/ChallengeWebService.asmx/";
    public string InviteServerV2URL = Home + "/ContentServer/V2/InviteFriendWebService.asmx/";
    public string RegistrationServerV3URL = Home + "/Common/V3/RegistrationWebService.asmx/";
    public string RegistrationServerV4URL = Home + "/Common/V4/RegistrationWebService.asmx/";
    public string PushNotificationURL = Home + "/PushNotification/RegistrationWebService.asmx/";
    public string GroupServerURL = Home + "/Groups/GroupWebService.asmx/";
    public string GroupServerV2URL = Home + "/Groups/V2/GroupWebService.asmx/";
    public string MailServerURL = Home + "/Common/MailWebService.asmx/";
    public string OrvaloURL = Home + "/Orvalo.Application/Orvalo.WebAPI/api/v1/user/";
    /// <summary>
    /// Equals OrvaloURL by default, but the file can set each one independently.
    /// </summary>
    public string OrvaloV1URL = Home + "/Orvalo.Application/Orvalo.WebAPI/api/v1/user/";
    public string AssignmentUrl =
        Home + "/Tindra.Orvalo.AssignmentSystem/Tindra.Orvalo.AssignmentSystem.WebAPI/api/v1/Assignments/";
    public LocaleString? TokenExpiredText;
    public LocaleString? LoginFromOtherLocationText;

    /// <summary>
    /// XmlElement makes the array a series of repeated elements directly below the root, without an
    /// enclosing one. The same holds for the arrays that follow.
    /// </summary>
    [XmlElement("Manifests")]
    public string[]? Manifests;

    /// <summary>
    /// Mirrors, of which Choose uses one per address. Their number and order matter: a hash of 5
    /// selects index 1 of two mirrors but index 2 of three, so an added mirror moves addresses to
    /// other locations.
    /// </summary>
    [XmlElement("RootURL")]
    public string[]? RootURL;

    [XmlElement("ContentDataURL")]
    public string[]? ContentDataURL;

    /// <summary>
    /// Also read by GetEnvironmentForBundles, which derives the content's environment from the
    /// address.
    /// </summary>
    [XmlElement("DataURL")]
    public string[]? DataURL;

    [XmlElement("SceneURL")]
    public string[]? SceneURL;

    [XmlElement("SoundURL")]
    public string[]? SoundURL;

    [XmlElement("MoviesURL")]
    public string[]? MoviesURL;

    /// <summary>
    /// Local locations start with "." in the file, which CreatePlatformSpecificURL replaces with
    /// the program's folder. They are picked like mirrors, but "/Mid/" in them isn't replaced.
    /// </summary>
    [XmlElement("LocalRootURL")]
    public string[]? LocalRootURL;

    [XmlElement("LocalContentDataURL")]
    public string[]? LocalContentDataURL;

    [XmlElement("LocalDataURL")]
    public string[]? LocalDataURL;

    [XmlElement("LocalSceneURL")]
    public string[]? LocalSceneURL;

    [XmlElement("LocalSoundURL")]
    public string[]? LocalSoundURL;

    [XmlElement("LocalMoviesURL")]
    public string[]? LocalMoviesURL;
    public string? AppURL;
    /// <summary>
    /// Replaces pToken when the file is loaded, unless it is empty.
    /// </summary>
    public string? Token;
    public ParentLoginInfo? ParentLoginInfo;
    public string? ConsolePassword;
    /// <summary>
    /// Null if the file doesn't say, which differs from an explicit false.
    /// </summary>
    public bool? DisableCache;
    public LocaleString? ProductRuleFailedText;

    /// <summary>
    /// The first entry that suits the device wins, and one without platforms suits all, so such an
    /// entry belongs at the end.
    /// </summary>
    [XmlElement("PlatformSettings")]
    public PlatformSettings[]? PlatformSettings;

    /// <summary>
    /// Searched in order by FindLocale, which skips entries without variants.
    /// </summary>
    [XmlElement("Locale")]
    public Locale[]? Locale;
    public string? StagingUsernamePrefix;
    public string? StagingUsernameSuffix;
    /// <summary>
    /// Stays true unless the file contains the element with false.
    /// </summary>
    public bool UseNewFUE = true;
}
