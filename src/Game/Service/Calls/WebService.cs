namespace DEZidaz;

using System.Globalization;

/// <summary>The addresses of all services, and what every call bears: key, token, time stamps and signature.</summary>
public static class WebService
{
    public const string PARAM_API_TOKEN = "apiToken";
    public const string PARAM_API_KEY = "apiKey";
    public const string PARAM_APP_NAME = "appName";
    public const string PARAM_SIGNATURE = "signature";
    public const string PARAM_TICKS = "ticks";
    public const string PARAM_CURRENCY_TYPE = "currencyType";
    public const string GET_VALIDATED_USER_ID = "GetValidatedUserID";
    public const string IS_VALID_TOKEN = "IsValidApiToken";
    public const string IS_VALID_API_TOKEN = "IsValidApiToken_V2";

    /// <summary>Only the home server answers before the configuration is there.</summary>
    private const string Home = "http://home";

    public static string mContentURL = Home + "/ContentServer/ContentWebService.asmx/";
    public static string mContentV2URL = Home + "/ContentServer/V2/ContentWebService.asmx/";
    public static string mContentV3URL = Home + "/ContentServer/V3/ContentWebService.asmx/";
    public static string mAnalyticsURL = Home + "/AnalyticsWebService.asmx/";
    public static string mAuthenticationURL = Home + "/Common/AuthenticationWebService.asmx/";
    public static string mAuthenticationV3URL = Home + "/Common/V3/AuthenticationWebService.asmx/";
    public static string mMembershipURL = Home + "/Common/MembershipWebService.asmx/";
    public static string mConfigurationURL = Home + "/Common/ConfigurationWebService.asmx/";
    public static string mAvatarURL = Home + "/common/AvatarWebService.asmx/";
    public static string mMessagingURL = Home + "/Common/MessagingWebService.asmx/";
    public static string mAchievementURL = Home + "/Achievement/AchievementWebService.asmx/";
    public static string mAchievementV2URL = Home + "/Achievement/V2/AchievementWebService.asmx/";
    public static string mItemStoreURL = Home + "/ItemStoreMission/ItemStoreWebService.asmx/";
    public static string mMissionURL = Home + "/ItemStoreMission/MissionWebService.asmx/";
    public static string mFacebookURL = Home + "/facebookwebservice.asmx/";
    public static string mRatingURL = Home + "/ContentServer/RatingWebService.asmx/";
    public static string mRatingV2URL = Home + "/Contentserver/V2/Ratingwebservice.asmx/";
    public static string mScoreURL = Home + "/ContentServer/ScoreWebService.asmx/";
    public static string mTrackURL = Home + "/ContentServer/ContentWebService.asmx/";
    public static string mLocaleURL = Home + "/ItemStoreMission/LocaleService.asmx/";
    public static string mLocaleV2URL = Home + "/ItemStoreMission/V2/LocaleWebService.asmx/";
    public static string mProfileURL = Home + "/User/ProfileWebService.asmx/";
    public static string mMessageURL = Home + "/Messaging/MessageWebService.asmx/";
    public static string mMessageV2URL = Home + "/Messaging/v2/MessageWebService.asmx/";
    public static string mChatURL = Home + "/common/ChatWebService.asmx/";
    public static string mChallengeURL = Home + "/ContentServer/ChallengeWebService.asmx/";
    public static string mRegistrationV3URL = Home + "/Common/V3/RegistrationWebService.asmx/";
    public static string mRegistrationV4URL = Home + "/Common/V4/RegistrationWebService.asmx/";
    public static string mInviteV2URL = Home + "/ContentServer/V2/InviteFriendWebService.asmx/";
    public static string mPushNotificationURL = Home + "/PushNotification/RegistrationWebService.asmx/";
    public static string mGroupURL = Home + "/Groups/GroupWebService.asmx/";
    public static string mGroupV2URL = Home + "/Groups/V2/GroupWebService.asmx/";
    public static string mEmailURL = Home + "/Common/MailWebService.asmx/";
    public static string mOrvaloURL = Home + "/Orvalo.Application/Orvalo.WebAPI/api/v1/user/";
    public static string mOrvaloV1URL = Home + "/Orvalo.Application/Orvalo.WebAPI/api/v1/user/";
    public static string mAssignmentURL = Home + "/Tindra.Orvalo.AssignmentSystem/Tindra.Orvalo.AssignmentSystem.WebAPI/api/v1/Assignments/";

    private static long mTicks;

    static WebService() => Stage.Resetting += () =>
    {
        (pAPIKey, pSecret, pUserToken, mTicks) = ("", "", "", 0);
        pTokenStatus = ApiTokenStatus.TokenValid;
    };

    public static string pAPIKey { get; private set; } = "";

    public static string pSecret { get; private set; } = "";

    /// <summary>Of whoever is logged in; in lower case.</summary>
    public static string pUserToken { get; private set; } = "";

    public static ApiTokenStatus pTokenStatus { get; set; } = ApiTokenStatus.TokenValid;

    /// <summary>A time stamp that never repeats in a run.</summary>
    public static long Ticks => mTicks++;

    /// <summary>Takes over what the configuration says; an endpoint that it leaves out stays as it is.</summary>
    public static void Init()
    {
        var config = ProductConfig.pInstance!;
        Take(ref mContentURL, config.ContentServerURL);
        Take(ref mContentV2URL, config.ContentServerV2URL);
        Take(ref mContentV3URL, config.ContentServerV3URL);
        Take(ref mAnalyticsURL, config.AnalyticsServerURL);
        Take(ref mConfigurationURL, config.ConfigurationServerURL);
        Take(ref mMembershipURL, config.MembershipServerURL);
        Take(ref mAuthenticationURL, config.AuthenticationServerURL);
        Take(ref mAuthenticationV3URL, config.AuthenticationServerV3URL);
        Take(ref mAvatarURL, config.AvatarWebServiceURL);
        Take(ref mMessagingURL, config.MessagingServerURL);
        Take(ref mAchievementURL, config.AchievementServerURL);
        Take(ref mAchievementV2URL, config.AchievementServerV2URL);
        Take(ref mItemStoreURL, config.ItemStoreServerURL);
        Take(ref mMissionURL, config.MissionServerURL);
        Take(ref mFacebookURL, config.FacebookServerURL);
        Take(ref mTrackURL, config.TrackServerURL);
        Take(ref mScoreURL, config.ScoreServerURL);
        Take(ref mRatingURL, config.RatingServerURL);
        Take(ref mRatingV2URL, config.RatingServerV2URL);
        Take(ref mLocaleURL, config.LocaleServerURL);
        Take(ref mLocaleV2URL, config.LocaleServerV2URL);
        Take(ref mProfileURL, config.UserServerURL);
        Take(ref mMessageURL, config.MessageServerURL);
        Take(ref mMessageV2URL, config.MessageServerV2URL);
        Take(ref mChatURL, config.ChatServerURL);
        Take(ref mChallengeURL, config.ChallengeServerURL);
        Take(ref mInviteV2URL, config.InviteServerV2URL);
        Take(ref mRegistrationV3URL, config.RegistrationServerV3URL);
        Take(ref mRegistrationV4URL, config.RegistrationServerV4URL);
        Take(ref mPushNotificationURL, config.PushNotificationURL);
        Take(ref mGroupURL, config.GroupServerURL);
        Take(ref mGroupV2URL, config.GroupServerV2URL);
        Take(ref mEmailURL, config.MailServerURL);
        Take(ref mOrvaloURL, config.OrvaloURL);
        Take(ref mOrvaloV1URL, config.OrvaloV1URL);
        Take(ref mAssignmentURL, config.AssignmentUrl);
        SetToken(ProductConfig.pToken);
        pAPIKey = ProductConfig.pApiKey.ToLowerInvariant();
        pSecret = ProductConfig.pSecret;
        mTicks = DateTime.UtcNow.Ticks;
    }

    public static void SetToken(string token) => pUserToken = token.ToLowerInvariant();

    /// <summary>Token and key; a token that the wrapper has added first stays.</summary>
    public static void AddCommon(ServiceRequest? inRequest)
    {
        inRequest?.AddParam(PARAM_API_TOKEN, pUserToken);
        inRequest?.AddParam(PARAM_API_KEY, pAPIKey);
    }

    /// <summary>The same for a form that is sent without a <see cref="ServiceRequest"/>.</summary>
    public static void InitForm(List<KeyValuePair<string, string>> inForm)
    {
        inForm.Add(new(PARAM_API_TOKEN, pUserToken));
        inForm.Add(new(PARAM_API_KEY, pAPIKey));
    }

    /// <summary>Adds time stamp and signature over the values as they are sent, for the user's token or another.</summary>
    public static void Sign(ServiceRequest inRequest, string? token, params ReadOnlySpan<string?> values)
    {
        var ticks = Ticks.ToString(CultureInfo.InvariantCulture);
        inRequest.AddParam(PARAM_TICKS, ticks);
        inRequest.AddParam(PARAM_SIGNATURE, Utilities.GetMd5Hash(ticks + pSecret + (token ?? pUserToken) + string.Concat(values)));
    }

    public static void GetValidatedUserID(ServiceEventHandler? inCallback, object? inUserData) => Ask<Guid>(GET_VALIDATED_USER_ID, inCallback, inUserData);

    public static void IsValidToken(ServiceEventHandler? inCallback, object? inUserData) => Ask<bool>(IS_VALID_TOKEN, inCallback, inUserData);

    public static void IsValidApiToken(ServiceEventHandler? inCallback, object? inUserData) => Ask<ApiTokenStatus>(IS_VALID_API_TOKEN, inCallback, inUserData);

    private static void Ask<T>(string method, ServiceEventHandler? callback, object? userData)
    {
        var request = new ServiceRequest { _Type = method, _EventDelegate = callback, _UserData = userData, _URL = mAuthenticationURL + method };
        AddCommon(request);
        ServiceCall<T>.Create(request, ServiceCallType.NONE, ServiceCallContentType.Xml).DoGet();
    }

    private static void Take(ref string endpoint, string? configured)
    {
        if (!string.IsNullOrEmpty(configured)) endpoint = configured;
    }
}
