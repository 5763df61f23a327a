namespace DEZidaz;

using System.Globalization;

/// <summary>Addresses of all web services, and the parameters of every call: API key, token, timestamp and signature.</summary>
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

    public static string mContentURL;
    public static string mContentV2URL;
    public static string mContentV3URL;
    public static string mAnalyticsURL;
    public static string mAuthenticationURL;
    public static string mAuthenticationV3URL;
    public static string mMembershipURL;
    public static string mConfigurationURL;
    public static string mAvatarURL;
    public static string mMessagingURL;
    public static string mAchievementURL;
    public static string mAchievementV2URL;
    public static string mItemStoreURL;
    public static string mMissionURL;
    public static string mFacebookURL;
    public static string mRatingURL;
    public static string mRatingV2URL;
    public static string mScoreURL;
    public static string mTrackURL;
    public static string mLocaleURL;
    public static string mLocaleV2URL;
    public static string mProfileURL;
    public static string mMessageURL;
    public static string mMessageV2URL;
    public static string mChatURL;
    public static string mChallengeURL;
    public static string mRegistrationV3URL;
    public static string mRegistrationV4URL;
    public static string mInviteV2URL;
    public static string mPushNotificationURL;
    public static string mGroupURL;
    public static string mGroupV2URL;
    public static string mEmailURL;
    public static string mOrvaloURL;
    public static string mOrvaloV1URL;
    public static string mAssignmentURL;

    private static long mTicks;

    static WebService()
    {
        Reset();
        Stage.Resetting += Reset;
    }

    public static string pAPIKey { get; private set; } = "";

    public static string pSecret { get; private set; } = "";

    /// <summary>Token of the user who is logged in, in lower case.</summary>
    public static string pUserToken { get; private set; } = "";

    public static ApiTokenStatus pTokenStatus { get; set; } = ApiTokenStatus.TokenValid;

    /// <summary>Timestamp that is never repeated during a run.</summary>
    public static long Ticks => mTicks++;

    /// <summary>Applies the product configuration.</summary>
    public static void Init()
    {
        Place(ProductConfig.pInstance!);
        SetToken(ProductConfig.pToken);
        pAPIKey = ProductConfig.pApiKey.ToLowerInvariant();
        pSecret = ProductConfig.pSecret;
        mTicks = DateTime.UtcNow.Ticks;
    }

    public static void SetToken(string token) => pUserToken = token.ToLowerInvariant();

    /// <summary>Adds the token and API key. A token that has already been added is kept.</summary>
    public static void AddCommon(ServiceRequest? inRequest)
    {
        inRequest?.AddParam(PARAM_API_TOKEN, pUserToken);
        inRequest?.AddParam(PARAM_API_KEY, pAPIKey);
    }

    /// <summary>Adds the token and API key to a form that is sent without a <see cref="ServiceRequest"/>.</summary>
    public static void InitForm(List<KeyValuePair<string, string>> inForm)
    {
        inForm.Add(new(PARAM_API_TOKEN, pUserToken));
        inForm.Add(new(PARAM_API_KEY, pAPIKey));
    }

    /// <summary>Adds a timestamp and a signature of the values as they are sent, for the user's token or another one.</summary>
    public static void Sign(ServiceRequest inRequest, string? token, params ReadOnlySpan<string?> values)
    {
        var ticks = Ticks.ToString(CultureInfo.InvariantCulture);
        inRequest.AddParam(PARAM_TICKS, ticks);
        inRequest.AddParam(
            PARAM_SIGNATURE,
            Utilities.GetMd5Hash(ticks + pSecret + (token ?? pUserToken) + string.Concat(values))
        );
    }

    public static void GetValidatedUserID(ServiceEventHandler? inCallback, object? inUserData) =>
        ServiceCall.Get<Guid>(mAuthenticationURL, GET_VALIDATED_USER_ID, inCallback, inUserData);

    public static void IsValidToken(ServiceEventHandler? inCallback, object? inUserData) =>
        ServiceCall.Get<bool>(mAuthenticationURL, IS_VALID_TOKEN, inCallback, inUserData);

    public static void IsValidApiToken(ServiceEventHandler? inCallback, object? inUserData) =>
        ServiceCall.Get<ApiTokenStatus>(mAuthenticationURL, IS_VALID_API_TOKEN, inCallback, inUserData);

    // Until the configuration is loaded, all services are expected on the home server.
    private static void Reset()
    {
        Place(new ProductConfig());
        pAPIKey = "";
        pSecret = "";
        pUserToken = "";
        mTicks = 0;
        pTokenStatus = ApiTokenStatus.TokenValid;
    }

    private static void Place(ProductConfig config)
    {
        mContentURL = config.ContentServerURL;
        mContentV2URL = config.ContentServerV2URL;
        mContentV3URL = config.ContentServerV3URL;
        mAnalyticsURL = config.AnalyticsServerURL;
        mConfigurationURL = config.ConfigurationServerURL;
        mMembershipURL = config.MembershipServerURL;
        mAuthenticationURL = config.AuthenticationServerURL;
        mAuthenticationV3URL = config.AuthenticationServerV3URL;
        mAvatarURL = config.AvatarWebServiceURL;
        mMessagingURL = config.MessagingServerURL;
        mAchievementURL = config.AchievementServerURL;
        mAchievementV2URL = config.AchievementServerV2URL;
        mItemStoreURL = config.ItemStoreServerURL;
        mMissionURL = config.MissionServerURL;
        mFacebookURL = config.FacebookServerURL;
        mTrackURL = config.TrackServerURL;
        mScoreURL = config.ScoreServerURL;
        mRatingURL = config.RatingServerURL;
        mRatingV2URL = config.RatingServerV2URL;
        mLocaleURL = config.LocaleServerURL;
        mLocaleV2URL = config.LocaleServerV2URL;
        mProfileURL = config.UserServerURL;
        mMessageURL = config.MessageServerURL;
        mMessageV2URL = config.MessageServerV2URL;
        mChatURL = config.ChatServerURL;
        mChallengeURL = config.ChallengeServerURL;
        mInviteV2URL = config.InviteServerV2URL;
        mRegistrationV3URL = config.RegistrationServerV3URL;
        mRegistrationV4URL = config.RegistrationServerV4URL;
        mPushNotificationURL = config.PushNotificationURL;
        mGroupURL = config.GroupServerURL;
        mGroupV2URL = config.GroupServerV2URL;
        mEmailURL = config.MailServerURL;
        mOrvaloURL = config.OrvaloURL;
        mOrvaloV1URL = config.OrvaloV1URL;
        mAssignmentURL = config.AssignmentUrl;
    }
}
