/*
 * Loads the player's profile, keeps it in mMe and answers questions about it from there. The
 * getters with a callback wait for a login attempt through IsTried, then answer at once from the
 * cache or store their callback through AwaitMe, which starts GetMe if no request is running.
 * OnGetMe keeps the reply and empties the callback fields. The third-party id comes by a second
 * request, for which no callback waits.
 */
namespace DEZidaz;

public partial class ZVSocialFacebook
{
    /// <summary>Cached profile of the player. Requests that come while it is loading share the same reply.</summary>
    public static partial class Facebook
    {
        private static bool mGettingMe;
        private static Dictionary<string, object?>? mMe;
        private static ZVSocialObjectCallback? mGetMeCallback;
        private static ZVSocialStringCallback? mGetNameCallback;
        private static ZVSocialStringCallback? mGetFirstNameCallback;
        private static ZVSocialStringCallback? mGetEmailCallback;

        /// <summary>Id of the player for third parties.</summary>
        public static string pThirdPartyID { get; private set; } = "";

        internal static bool pHasProfile => mMe != null;

        public static void GetMe()
        {
            Tell(nameof(GetMe));
            if (!IsTried(GetMe))
                return;
            mGettingMe = true;
            SocialClient.Graph("/me?fields=id,name,installed,picture,locale", "GET", null, OnGetMe);
            SocialClient.Graph("/me?fields=third_party_id", "GET", null, OnGetThirdPartyID);
        }

        public static void GetMe(ZVSocialObjectCallback? callback)
        {
            Tell(nameof(GetMe));
            if (!IsTried(() => GetMe(callback)))
                return;
            // After a failed login, a call deferred by IsTried runs while pState is still
            // LOGIN_ERROR, so its callback gets null instead of starting a request.
            if (pState == State.LOGIN_ERROR || mMe != null)
                callback?.Invoke(pState == State.LOGIN_ERROR ? null : mMe);
            else
                AwaitMe(() => mGetMeCallback += callback);
        }

        public static void GetName(ZVSocialStringCallback? callback) =>
            GetText(nameof(GetName), "name", callback, () => mGetNameCallback += callback);

        public static void GetFirstName(ZVSocialStringCallback? callback) =>
            GetText(nameof(GetFirstName), "first_name", callback, () => mGetFirstNameCallback += callback);

        /// <summary>Requests the email address. While the profile is loading, a new callback replaces the previous one.</summary>
        public static void GetEmail(ZVSocialStringCallback? callback) =>
            GetText(nameof(GetEmail), "email", callback, () => mGetEmailCallback = callback);

        /// <summary>
        /// Shared path of the text getters: keep stores the callback in the field of its getter and
        /// runs only if the profile must still be loaded. The callback gets null after a failed
        /// login, but an empty string if a loaded profile lacks the key.
        /// </summary>
        private static void GetText(string caller, string key, ZVSocialStringCallback? callback, Action keep)
        {
            Tell(caller);
            if (!IsTried(() => GetText(caller, key, callback, keep)))
                return;
            if (pState == State.LOGIN_ERROR)
                callback?.Invoke(null);
            else if (mMe != null)
                callback?.Invoke(TextOf(mMe, key));
            else
                AwaitMe(keep);
        }

        private static void AwaitMe(Action keep)
        {
            // Stored before the request is sent, so that the reply can't come before the callback
            // is in place.
            keep();
            if (!mGettingMe)
                GetMe();
        }

        /// <summary>If the profile can't be read, all callbacks receive null.</summary>
        private static void OnGetMe(SocialReply reply)
        {
            Tell(nameof(OnGetMe), reply);
            // Cleared before the callbacks, which may ask again: after an error mMe is null, and a
            // new request can then start.
            mGettingMe = false;
            mMe = reply.Error == null ? reply.Read() : null;
            // Without a locale in the reply the previous value stays, at first en-US.
            if (TextOf(mMe, "locale") is { Length: > 0 } locale)
                mUserLocale = locale;
            Take(ref mGetMeCallback)?.Invoke(mMe);
            Take(ref mGetNameCallback)?.Invoke(Known("name"));
            Take(ref mGetFirstNameCallback)?.Invoke(Known("first_name"));
            Take(ref mGetEmailCallback)?.Invoke(Known("email"));

            static string? Known(string key) => mMe == null ? null : TextOf(mMe, key);
        }

        private static void OnGetThirdPartyID(SocialReply reply)
        {
            Tell(nameof(OnGetThirdPartyID), reply);
            if (TextOf(reply.Read(), "third_party_id") is { Length: > 0 } number)
                pThirdPartyID = number;
        }
    }
}
