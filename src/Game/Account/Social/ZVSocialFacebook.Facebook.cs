namespace DEZidaz;

using System.Collections;
using System.Text.Json.Nodes;

public partial class ZVSocialFacebook
{
    /// <summary>The state of the connection. What needs a login asks <see cref="CheckStatus"/> and waits for the attempt to end.</summary>
    public static partial class Facebook
    {
        private static readonly List<string> mDefaultPermissions = ["email", "user_friends"];
        private static Action? mDeferredCall;
        private static bool mLoginAfterInit;
        private static Action<object?>? mLoginCallback;

        static Facebook() => Stage.Resetting += () => (pState, mDeferredCall, mLoginAfterInit, mLoginCallback, pAppName, pAppNamespace) = (State.NONE, null, false, null, null, null);

        public enum State { NONE, INITIALIZE, INITIALIZED, LOGGING_IN, LOGGED_IN, LOGIN_ERROR }

        public static State pState { get; private set; }

        /// <summary>What the network calls the game; null until a login has told.</summary>
        public static string? pAppName { get; private set; }

        public static string? pAppNamespace { get; private set; }

        public static bool pIsReady => pState > State.INITIALIZE;

        public static bool pLoggedIn => SocialClient.IsLoggedIn;

        public static string pUserID => SocialClient.UserID;

        public static string pAccessToken => SocialClient.AccessToken;

        public static void Init(bool login, Action<object?>? loginCallback)
        {
            ZVDebug.Log("ZVSocial.Facebook.Init", LOG_MASK);
            if (login && pState is (State.NONE or State.INITIALIZED)) mLoginCallback = loginCallback;
            if (login && pState == State.INITIALIZED) Login(mDefaultPermissions);
            if (pState != State.NONE) return;
            mLoginAfterInit = login;
            pState = State.INITIALIZE;
            if (pInstance == null) CreateInstance();
            SocialClient.Initialize(OnInitComplete);
        }

        public static void Login(List<string> permissions)
        {
            ZVDebug.Log("ZVSocial.Facebook.Login " + string.Join(',', permissions), LOG_MASK);
            if (pState == State.NONE) Init(true, null);
            if (pState != State.INITIALIZED) return;
            mLoginAfterInit = false;
            pState = State.LOGGING_IN;
            if (SocialClient.IsLoggedIn) OnLogin(null);
            else pInstance!.StartRoutine(EndUnansweredLogin());
        }

        public static void Logout()
        {
            if (SocialClient.IsLoggedIn) pState = State.INITIALIZED;
            mLoginAfterInit = false;
        }

        /// <summary>True when a login has been tried; else it begins one, and the caller defers its work.</summary>
        public static bool CheckStatus()
        {
            if (pState == State.NONE) Init(true, null);
            else if (pState == State.INITIALIZED) Login(mDefaultPermissions);
            else if (pState == State.INITIALIZE) mLoginAfterInit = true;
            return pState is State.LOGGED_IN or State.LOGIN_ERROR;
        }

        /// <summary>Runs once when the login attempt has ended.</summary>
        public static void Defer(Action call) => mDeferredCall += call;

        public static void LogEvent(string logEventName, float? valueToSum = null, Dictionary<string, object>? parameters = null)
        {
            if (valueToSum != null) parameters = new Dictionary<string, object>(parameters ?? []) { ["_valueToSum"] = valueToSum };
            SocialClient.LogEvent(logEventName, parameters);
        }

        /// <summary>Nothing is advertised here.</summary>
        public static void ShowLoadingAd(bool isVisible) { }

        private static void OnInitComplete()
        {
            ZVDebug.Log("ZVSocial.Facebook.OnInitComplete", LOG_MASK);
            if (pState != State.INITIALIZE) return;
            pState = State.INITIALIZED;
            SocialClient.ReportActivation();
            if (mLoginAfterInit) Login(mDefaultPermissions);
        }

        private static IEnumerator EndUnansweredLogin()
        {
            yield return Wait.Seconds(_LoginTimeOut);
            if (pState == State.LOGGING_IN) OnLogin(null);
        }

        private static void OnLogin(object? result)
        {
            if (SocialClient.IsLoggedIn) SocialClient.Get(SocialClient.AppID, OnAppInfo);
            pState = SocialClient.IsLoggedIn ? State.LOGGED_IN : State.LOGIN_ERROR;
            var (callback, deferred) = (mLoginCallback, mDeferredCall);
            (mLoginCallback, mDeferredCall) = (null, null);
            callback?.Invoke(result);
            deferred?.Invoke();
            if (pState == State.LOGIN_ERROR) pState = State.INITIALIZED;
        }

        private static void OnAppInfo(string? error, string reply)
        {
            ZVDebug.Log("ZVSocial.Facebook.OnAppInfo " + (error == null ? reply : " Error: " + error), LOG_MASK);
            if (error != null) return;
            var app = JsonNode.Parse(reply);
            (pAppName, pAppNamespace) = ((string?)app?["name"] ?? pAppName, (string?)app?["namespace"] ?? pAppNamespace);
        }
    }
}
