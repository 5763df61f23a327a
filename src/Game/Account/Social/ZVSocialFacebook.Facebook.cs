/*
 * Runs the connection as a state machine: Init leads from NONE through INITIALIZE to INITIALIZED,
 * and Login from there through LOGGING_IN to LOGGED_IN or, briefly, LOGIN_ERROR. Calls that need a
 * login go through IsTried, which starts the missing step and queues them in mDeferredCall;
 * OnLogin runs that queue when the attempt ends. OnInitComplete and OnLogin check pState first,
 * since a reset or a time-out may have come before them. Forget restores the start on
 * Stage.Resetting, while ForgetPlayer clears only what belongs to the player.
 */
namespace DEZidaz;

using System.Collections;

public partial class ZVSocialFacebook
{
    /// <summary>State of the connection. Calls that need a login use <see cref="CheckStatus"/> and wait for the attempt.</summary>
    public static partial class Facebook
    {
        private static readonly List<string> mDefaultPermissions = ["email", "user_friends"];
        private static Action? mDeferredCall;
        private static Action? mAppInfoCall;
        private static bool mLoginAfterInit;
        private static bool mGettingAppInfo;
        /// <summary>
        /// Not reset by Forget, so the timer of an earlier attempt can't match a later one.
        /// </summary>
        private static int mLoginAttempt;
        private static Action<SocialReply?>? mLoginCallback;

        static Facebook() => Stage.Resetting += Forget;

        /// <summary>States of the connection, in order. A failed login returns to INITIALIZED.</summary>
        public enum State
        {
            NONE,
            INITIALIZE,
            INITIALIZED,
            LOGGING_IN,
            LOGGED_IN,
            /// <summary>
            /// Seen only by the callbacks that OnLogin runs, which can tell a failure by it.
            /// </summary>
            LOGIN_ERROR,
        }

        public static State pState { get; private set; }

        /// <summary>Name of the game on the network; null until it is loaded after a login.</summary>
        public static string? pAppName { get; private set; }

        public static string? pAppNamespace { get; private set; }

        /// <summary>
        /// Relies on the order of State; true from INITIALIZED on, whether or not a player is
        /// logged in.
        /// </summary>
        public static bool pIsReady => pState > State.INITIALIZE;

        public static bool pLoggedIn => SocialClient.IsLoggedIn;

        public static string pUserID => SocialClient.UserID;

        public static string pAccessToken => SocialClient.AccessToken;

        public static void Init(bool login, Action<SocialReply?>? loginCallback)
        {
            ZVDebug.Log("ZVSocial.Facebook.Init", LOG_MASK);
            // Kept only if this call leads to a login; otherwise the callback is dropped without
            // being called.
            if (login && pState is State.NONE or State.INITIALIZED)
                mLoginCallback = loginCallback;
            if (login && pState == State.INITIALIZED)
                Login(mDefaultPermissions);
            if (pState != State.NONE)
                return;
            mLoginAfterInit = login;
            // Set before Initialize, since OnInitComplete does nothing in any other state.
            pState = State.INITIALIZE;
            // Login runs its time-out routine on this instance.
            if (pInstance == null)
                CreateInstance();
            SocialClient.Initialize(OnInitComplete);
        }

        public static void Login(List<string> permissions)
        {
            ZVDebug.Log("ZVSocial.Facebook.Login " + string.Join(',', permissions), LOG_MASK);
            if (pState == State.NONE)
                Init(true, null);
            if (pState != State.INITIALIZED)
                return;
            mLoginAfterInit = false;
            mMe = null;
            mFriends.Forget();
            pState = State.LOGGING_IN;
            mLoginAttempt++;
            // A session that the client already holds needs no new login; OnLogin then runs within
            // this call.
            if (SocialClient.IsLoggedIn)
            {
                OnLogin(null);
                return;
            }
            SocialClient.Login(permissions, OnLogin);
            pInstance!.StartRoutine(EndUnansweredLogin(mLoginAttempt));
        }

        public static void Logout()
        {
            if (SocialClient.IsLoggedIn)
            {
                SocialClient.Logout();
                pState = State.INITIALIZED;
            }
            mLoginAfterInit = false;
            // Done even if nobody is logged in. Callbacks that wait for the profile or a friend
            // list stay and are answered by the reply under way.
            ForgetPlayer();
        }

        /// <summary>Returns true if a login has been attempted; otherwise starts one.</summary>
        public static bool CheckStatus()
        {
            if (pState == State.NONE)
                Init(true, null);
            else if (pState == State.INITIALIZED)
                Login(mDefaultPermissions);
            else if (pState == State.INITIALIZE)
                mLoginAfterInit = true;
            // Read again here, since Login may have ended at once with a session that the client
            // already held.
            return pState is State.LOGGED_IN or State.LOGIN_ERROR;
        }

        public static void LogEvent(
            string logEventName,
            float? valueToSum = null,
            Dictionary<string, object>? parameters = null
        )
        {
            // Copied, so that the extra entry doesn't appear in the caller's dictionary.
            if (valueToSum != null)
                parameters = new Dictionary<string, object>(parameters ?? []) { ["_valueToSum"] = valueToSum };
            SocialClient.LogEvent(logEventName, parameters);
        }

        /// <summary>Does nothing, since the game has no advertising.</summary>
        public static void ShowLoadingAd(bool isVisible) { }

        private static void OnInitComplete()
        {
            ZVDebug.Log("ZVSocial.Facebook.OnInitComplete", LOG_MASK);
            if (pState != State.INITIALIZE)
                return;
            pState = State.INITIALIZED;
            SocialClient.ReportActivation();
            if (mLoginAfterInit)
                Login(mDefaultPermissions);
        }

        private static IEnumerator EndUnansweredLogin(int attempt)
        {
            yield return Wait.Seconds(_LoginTimeOut);
            // Example: attempt 3 failed early and 4 is running, so the timer of 3 does nothing. If
            // attempt 3 succeeded, the numbers match, but OnLogin returns because pState is no
            // longer LOGGING_IN.
            if (attempt == mLoginAttempt)
                OnLogin(null);
        }

        private static void OnLogin(SocialReply? result)
        {
            if (pState != State.LOGGING_IN)
                return;
            if (result != null)
                Tell(nameof(OnLogin), result);
            // Set before the deferred calls run, so that a Post among them waits for the
            // namespace.
            mGettingAppInfo = SocialClient.IsLoggedIn;
            if (mGettingAppInfo)
                SocialClient.Graph(SocialClient.AppID, "GET", null, OnAppInfo);
            // The client decides, not the result, which is null after a time-out or for an
            // existing session. The state must be set before the callbacks: a deferred call checks
            // it through IsTried and would otherwise queue itself again.
            pState = SocialClient.IsLoggedIn ? State.LOGGED_IN : State.LOGIN_ERROR;
            Take(ref mLoginCallback)?.Invoke(result);
            Take(ref mDeferredCall)?.Invoke();
            // Login starts only from INITIALIZED, so without this step no further attempt would be
            // possible.
            if (pState == State.LOGIN_ERROR)
                pState = State.INITIALIZED;
        }

        private static void OnAppInfo(SocialReply reply)
        {
            Tell(nameof(OnAppInfo), reply);
            // Cleared even after an error, and before the waiting posts run; otherwise Post would
            // queue them again.
            mGettingAppInfo = false;
            var app = reply.Error == null ? reply.Read() : null;
            if (app?.ContainsKey("name") == true)
                pAppName = TextOf(app, "name");
            if (app?.ContainsKey("namespace") == true)
                pAppNamespace = TextOf(app, "namespace");
            Take(ref mAppInfoCall)?.Invoke();
        }

        /// <summary>True if a login has been attempted. Otherwise the call is deferred until after the attempt, however it ends.</summary>
        private static bool IsTried(Action again)
        {
            if (CheckStatus())
                return true;
            // The queue runs in order of arrival and only once, as Take empties it, so the action
            // must repeat the whole call.
            mDeferredCall += again;
            return false;
        }

        private static void Forget()
        {
            pState = State.NONE;
            mDeferredCall = null;
            mLoginAfterInit = false;
            mLoginCallback = null;
            pAppName = null;
            pAppNamespace = null;
            mGettingAppInfo = false;
            mRequestPermission = "";
            mPermissionActionCall = null;
            mGettingMe = false;
            mGetMeCallback = null;
            mGetNameCallback = null;
            mGetFirstNameCallback = null;
            mGetEmailCallback = null;
            mFriends.StopWaiting();
            mInvitableFriends.StopWaiting();
            ForgetPlayer();
        }

        /// <summary>Clears all data of the player, since the next one to log in may be somebody else.</summary>
        private static void ForgetPlayer()
        {
            mMe = null;
            pThirdPartyID = "";
            mPermissionData = null;
            mAppInfoCall = null;
            mFriends.Forget();
            mInvitableFriends.Forget();
        }

        private static void Tell(string what) => ZVDebug.Log("ZVSocial.Facebook." + what, LOG_MASK);

        private static void Tell(string handler, SocialReply reply) => Tell($"{handler} {reply}");

        /// <summary>Returns a pending callback and clears it before it is called, since it may start another request.</summary>
        private static T? Take<T>(ref T? waiting)
            where T : Delegate
        {
            var taken = waiting;
            waiting = null;
            return taken;
        }

        /// <summary>
        /// Never null: a missing answer or key gives an empty string, and the number 12 gives "12".
        /// </summary>
        private static string TextOf(Dictionary<string, object?>? answer, string key) =>
            $"{answer?.GetValueOrDefault(key)}";

        /// <summary>
        /// An answer without a list under "data" gives an empty list; entries that aren't
        /// dictionaries are left out.
        /// </summary>
        private static List<Dictionary<string, object?>> ListOf(Dictionary<string, object?>? answer) =>
            (answer?.GetValueOrDefault("data") as List<object?>)?.OfType<Dictionary<string, object?>>().ToList() ?? [];
    }
}
