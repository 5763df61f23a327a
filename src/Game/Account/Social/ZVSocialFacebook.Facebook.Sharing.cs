namespace DEZidaz;

public partial class ZVSocialFacebook
{
    /// <summary>What a game may ask the network for. Nobody is logged in on a family's machine, so each answer is nothing, and nothing leaves the house.</summary>
    public static partial class Facebook
    {
        public const string PERMISSION_GET_FRIEND_LIST = "user_friends";

        public enum PermissionStatus { NONE, GRANTED, DECLINED }

        public static PermissionStatus GetPermissionStatus(string permission) => PermissionStatus.NONE;

        public static void GetMe(ZVSocialObjectCallback? callback) => Ask(nameof(GetMe), () => callback?.Invoke(null));

        public static void GetName(ZVSocialStringCallback? callback) => Ask(nameof(GetName), () => callback?.Invoke(null));

        public static void GetFirstName(ZVSocialStringCallback? callback) => Ask(nameof(GetFirstName), () => callback?.Invoke(null));

        public static void GetEmail(ZVSocialStringCallback? callback) => Ask(nameof(GetEmail), () => callback?.Invoke(null));

        public static void GetFriends(ZVSocialObjectCallback? callback) => Ask(nameof(GetFriends), () => callback?.Invoke(null));

        public static void GetInvitableFriends(ZVSocialObjectCallback? callback) => Ask(nameof(GetInvitableFriends), () => callback?.Invoke(null));

        public static void Share(string to, ZVSocialShare socialShare) => Ask($"{nameof(Share)} to:{to}, link: {socialShare._Link.Replace("[[appid]]", SocialClient.AppID)}", () => { });

        public static void AppRequest(string title, string message) => Ask($"{nameof(AppRequest)} to:, title: {title}, message: {message}", () => { });

        // The answer comes when the login has been tried.
        private static void Ask(string what, Action answer)
        {
            ZVDebug.Log("ZVSocial.Facebook." + what, LOG_MASK);
            if (CheckStatus()) answer();
            else Defer(answer);
        }
    }
}
