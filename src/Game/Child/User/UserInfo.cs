/*
 * Keeps the current user's record in a static instance that is read from XML. Init() sends a
 * request through Ask, and Take stores the reply or notes the failure; the other Init accepts a
 * record that is already there. Code that waits can poll pIsReady and pHasFailed. After a failure,
 * Init() does nothing until Reset has been called.
 */
namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>User record of the child who is logged in.</summary>
[XmlRoot("UserInfo", Namespace = XmlRecords.ServicesNamespace)]
public class UserInfo
{
    private static bool mInitialized;
    private static bool mHasFailed;

    public string? UserID;
    public string? ParentUserID;
    public string? Username;
    public string? FirstName;

    [XmlElement("UsersLastName")]
    public string? LastName;
    public bool MultiplayerEnabled;
    public DateTime? BirthDate;
    public Gender? GenderID;
    public int? Age;
    public string? Partner;

    [XmlElement("lid")]
    public string? Locale;

    [XmlElement("oce")]
    public bool OpenChatEnabled;
    public bool IsApproved;
    public DateTime? RegistrationDate;

    [XmlElement("FBID")]
    public long? FacebookUserID;
    public DateTime? CreationDate;

    static UserInfo()
    {
        // Null means that there is no record yet, and an empty text that the record names no
        // parent.
        SoundChannel.pFamily = () => pInstance == null ? null : pInstance.ParentUserID ?? "";
        Stage.Resetting += () =>
        {
            Reset();
            pUserToken = null;
        };
    }

    public static UserInfo? pInstance { get; private set; }

    public static bool pIsReady => pInstance != null;

    /// <summary>True if loading has failed, so that nobody needs to wait for the record any longer.</summary>
    public static bool pHasFailed => mHasFailed && !pIsReady;

    /// <summary>Login token with which the record was loaded.</summary>
    public static string? pUserToken { get; private set; }

    /// <summary>Loads the record, once per login.</summary>
    public static void Init()
    {
        if (mInitialized)
            return;
        mInitialized = true;
        mHasFailed = false;
        Ask();
    }

    /// <summary>Sets a record that came with the profile.</summary>
    public static void Init(UserInfo? userInfo)
    {
        // A later Init() then sends no request of its own.
        mInitialized = true;
        pInstance = userInfo;
        if (userInfo != null)
            ZVDebug.LogWarning(
                $"User ID is {userInfo.UserID} MMO enabled: {userInfo.MultiplayerEnabled} Chat enabled: {userInfo.OpenChatEnabled} IsApproved: {userInfo.IsApproved}"
            );
    }

    /// <summary>
    /// Clearing mInitialized also makes Take drop a reply that is still on its way, unless Init has
    /// been called again by then. The token in pUserToken stays.
    /// </summary>
    public static void Reset()
    {
        pInstance = null;
        mInitialized = false;
        mHasFailed = false;
    }

    public static int GetAge() => pInstance?.Age ?? 0;

    public static Gender GetGender() => pInstance?.GenderID ?? Gender.Unknown;

    public static string GetPartner() => pInstance?.Partner ?? "";

    /// <summary>True from three days before to three days after the birthday, within the same calendar year.</summary>
    public static bool IsBirthdayWeek()
    {
        if (pInstance?.BirthDate is not { } birth)
            return false;
        var today = ServerTime.pIsReady ? ServerTime.pCurrentTime.ToLocalTime() : DateTime.Today;
        // The birthday is moved into the current year: for a birth on 10 May 2015 and today 7 May
        // 2025 at midnight, the difference is -3 days, which still counts. A birthday on 1 January
        // is 363 days from 30 December 2025, so it doesn't. AddYears turns 29 February into the
        // 28th in common years.
        return Math.Abs((today - birth.AddYears(today.Year - birth.Year)).TotalDays) <= 3;
    }

    private static void Ask()
    {
        // The token is remembered with the request, so that Take can tell whose record the reply
        // holds.
        var token = WebService.pUserToken;
        UserService.GetUserInfoByApiToken(
            token,
            Reply<UserInfo>.Then((info, hasFailed) => Take(token, info, hasFailed)),
            null
        );
    }

    private static void Take(string token, UserInfo? info, bool hasFailed)
    {
        if (!mInitialized)
            return;
        // Another user has logged in since the request was sent.
        if (token != WebService.pUserToken)
        {
            // The reply belongs to the former user and is dropped, even if it is an error. The new
            // request carries the current token.
            Ask();
            return;
        }
        // An empty reply is treated like a failed one. mInitialized stays true, so no further
        // request follows by itself.
        if (info == null)
        {
            ZVDebug.LogError(
                hasFailed
                    ? "WEB SERVICE CALL GetUserInfo FAILED!!!"
                    : "WEB SERVICE CALL GetUserInfo RETURNED NO DATA!!!"
            );
            mHasFailed = true;
            return;
        }
        pInstance = info;
        ZVDebug.LogWarning(
            $"User ID is {info.UserID} MMO enabled: {info.MultiplayerEnabled} Chat enabled: {info.OpenChatEnabled}"
        );
        pUserToken = WebService.pUserToken;
    }
}
