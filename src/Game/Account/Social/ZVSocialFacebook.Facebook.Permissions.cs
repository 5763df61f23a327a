/*
 * Finds out whether the player has granted a permission, and asks for it if the network doesn't
 * list it. GetPermissionStatus answers from mPermissionData or starts the flow: a query, a login
 * with that permission and a second query, chained by the reply handlers. mRequestPermission names
 * the permission in progress. The flow ends in EndPermissionFlow, which runs the actions queued in
 * mPermissionActionCall, so a caller that gets NONE queues its action there and reads the status
 * again when it runs.
 */
namespace DEZidaz;

public partial class ZVSocialFacebook
{
    /// <summary>Permissions that the player has granted, resolved one at a time: first the network is asked, then the player.</summary>
    public static partial class Facebook
    {
        public const string PERMISSION_GET_FRIEND_LIST = "user_friends";

        private static string mRequestPermission = "";
        private static Dictionary<string, PermissionStatus>? mPermissionData;

        // Runs once when the current permission is resolved.
        private static Action? mPermissionActionCall;

        /// <summary>Status of a permission; also NONE while it is being requested.</summary>
        public enum PermissionStatus
        {
            NONE,
            GRANTED,
            DECLINED,
        }

        public static PermissionStatus GetPermissionStatus(string permission)
        {
            if (StatusOf(permission) is { } known and not PermissionStatus.NONE)
                return known;
            // If the names match, the flow for this permission is already under way, and repeated
            // calls don't start it twice.
            if (mRequestPermission != permission)
                GetPermissionInfo(permission);
            return PermissionStatus.NONE;
        }

        public static void GetPermissionInfo(string permission)
        {
            mRequestPermission = permission;
            SocialClient.Graph("/me/permissions/" + permission, "GET", null, OnGetPermissionInfo);
        }

        /// <summary>Asks the player again for a declined permission; ignored for any other.</summary>
        public static void ReInvokePermission(string permission, Action callbackAction)
        {
            if (StatusOf(permission) != PermissionStatus.DECLINED)
                return;
            mRequestPermission = permission;
            // The dictionary exists, since StatusOf found DECLINED in it. The entry stays as NONE,
            // so TryAdd fails in the query after the new login and the player isn't asked a second
            // time.
            mPermissionData![permission] = PermissionStatus.NONE;
            mPermissionActionCall += callbackAction;
            SocialClient.Graph("/me/permissions/" + permission, "DELETE", null, OnDeletePermission);
        }

        /// <summary>
        /// Null means that there is no entry; NONE means that asking the player has begun, but no
        /// result is known.
        /// </summary>
        private static PermissionStatus? StatusOf(string permission) =>
            mPermissionData != null && mPermissionData.TryGetValue(permission, out var status) ? status : null;

        private static void OnGetPermissionInfo(SocialReply reply)
        {
            TellPermission(nameof(OnGetPermissionInfo), reply);
            if (reply.Error == null)
            {
                mPermissionData ??= [];
                foreach (var entry in ListOf(reply.Read()))
                {
                    var permission = TextOf(entry, "permission");
                    var status = TextOf(entry, "status");
                    ZVDebug.Log(permission + " " + status);
                    mPermissionData[permission] =
                        status == "granted" ? PermissionStatus.GRANTED : PermissionStatus.DECLINED;
                }
                // Succeeds only if the reply lacks the permission and no entry is left from
                // before. Example: the first reply has no user_friends, so NONE is stored and the
                // login asks for it; if the second reply lacks it too, TryAdd fails and the flow
                // ends instead of looping.
                if (mRequestPermission.Length > 0 && mPermissionData.TryAdd(mRequestPermission, PermissionStatus.NONE))
                {
                    SocialClient.Login([mRequestPermission], OnReauthenticateNewPermission);
                    return;
                }
            }
            EndPermissionFlow();
        }

        private static void OnDeletePermission(SocialReply reply)
        {
            TellPermission(nameof(OnDeletePermission), reply);
            if (reply.Error != null)
            {
                EndPermissionFlow();
                return;
            }
            ZVDebug.Log("ZVSocial calling login with permission : " + mRequestPermission);
            SocialClient.Login([mRequestPermission], OnReauthenticateNewPermission);
        }

        private static void OnReauthenticateNewPermission(SocialReply reply)
        {
            TellPermission(nameof(OnReauthenticateNewPermission), reply);
            if (reply.Error == null)
                GetPermissionInfo(mRequestPermission);
            else
                EndPermissionFlow();
        }

        private static void EndPermissionFlow()
        {
            // Cleared first, since an action may start the flow for another permission, whose name
            // must not be wiped afterward.
            mRequestPermission = "";
            Take(ref mPermissionActionCall)?.Invoke();
        }

        private static void TellPermission(string handler, SocialReply reply) =>
            ZVDebug.Log($"ZVSocial.Facebook.{handler} : {(reply.Error == null ? reply : reply.Error)}", LOG_MASK);
    }
}
