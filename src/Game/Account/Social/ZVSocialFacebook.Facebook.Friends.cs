namespace DEZidaz;

public partial class ZVSocialFacebook
{
    /// <summary>The player's friends, and those who could be invited. Each list is asked for once; who asks meanwhile waits for the same answer.</summary>
    public static partial class Facebook
    {
        private static bool mGettingFriends, mGettingInvitableFriends;
        private static List<Friend>? mFriends, mInvitableFriends;
        private static ZVSocialObjectCallback? mGetFriendsCallback, mGetInvitableFriendsCallback;

        public static void GetFriends()
        {
            Tell(nameof(GetFriends));
            if (IsTried(GetFriends)) RequestFriends(false);
        }

        /// <summary>Answered with the list of <see cref="Friend"/>.</summary>
        public static void GetFriends(ZVSocialObjectCallback? callback)
        {
            Tell(nameof(GetFriends));
            if (!IsTried(() => GetFriends(callback))) return;
            if (pState == State.LOGIN_ERROR || mFriends != null)
            {
                callback?.Invoke(pState == State.LOGIN_ERROR ? null : mFriends);
                return;
            }
            mGetFriendsCallback += callback;
            if (!mGettingFriends) GetFriends();
        }

        public static void GetInvitableFriends()
        {
            Tell(nameof(GetInvitableFriends));
            if (IsTried(GetInvitableFriends)) RequestInvitableFriends(false);
        }

        public static void GetInvitableFriends(ZVSocialObjectCallback? callback)
        {
            Tell(nameof(GetInvitableFriends));
            if (!IsTried(() => GetInvitableFriends(callback))) return;
            if (pState == State.LOGIN_ERROR || mInvitableFriends != null)
            {
                callback?.Invoke(pState == State.LOGIN_ERROR ? null : mInvitableFriends);
                return;
            }
            mGetInvitableFriendsCallback += callback;
            if (!mGettingInvitableFriends) GetInvitableFriends();
        }

        private static void RequestFriends(bool wasAsked)
        {
            if (mGettingFriends) return;
            mGettingFriends = MayRequest(wasAsked, () => RequestFriends(true), ref mGetFriendsCallback);
            if (mGettingFriends) SocialClient.Graph("/me/friends?fields=name,picture&limit=1000", "GET", null, OnGetFriends);
        }

        private static void RequestInvitableFriends(bool wasAsked)
        {
            if (mGettingInvitableFriends) return;
            mGettingInvitableFriends = MayRequest(wasAsked, () => RequestInvitableFriends(true), ref mGetInvitableFriendsCallback);
            if (mGettingInvitableFriends) SocialClient.Graph("/me/invitable_friends?fields=name,picture&limit=1000", "GET", null, OnGetInvitableFriends);
        }

        /// <summary>Whether the player shows the game its friends. If that has to be asked first, it goes on afterwards; asked in vain counts as no.</summary>
        private static bool MayRequest(bool wasAsked, Action again, ref ZVSocialObjectCallback? waiting)
        {
            if (pState != State.LOGIN_ERROR)
            {
                var status = wasAsked ? StatusOf(PERMISSION_GET_FRIEND_LIST) ?? PermissionStatus.NONE : GetPermissionStatus(PERMISSION_GET_FRIEND_LIST);
                if (status == PermissionStatus.GRANTED) return true;
                if (status == PermissionStatus.NONE && !wasAsked)
                {
                    mPermissionActionCall += again;
                    return false;
                }
                ZVDebug.Log($"ZVSocial Permission : {PERMISSION_GET_FRIEND_LIST} status : {status}", LOG_MASK);
            }
            Take(ref waiting)?.Invoke(null);
            return false;
        }

        private static void OnGetFriends(SocialReply reply)
        {
            Tell(nameof(OnGetFriends), reply);
            mGettingFriends = false;
            mFriends = ReadFriends(reply, knowsInstalled: true);
            Take(ref mGetFriendsCallback)?.Invoke(mFriends);
        }

        private static void OnGetInvitableFriends(SocialReply reply)
        {
            Tell(nameof(OnGetInvitableFriends), reply);
            mGettingInvitableFriends = false;
            mInvitableFriends = ReadFriends(reply, knowsInstalled: false);
            Take(ref mGetInvitableFriendsCallback)?.Invoke(mInvitableFriends);
        }

        /// <summary>Null after an error, so that the next who asks tries again.</summary>
        private static List<Friend>? ReadFriends(SocialReply reply, bool knowsInstalled) => reply.Error != null ? null : ListOf(reply.Read()).ConvertAll(entry =>
        {
            var friend = new Friend { _ID = TextOf(entry, "id"), _Name = TextOf(entry, "name"), _Installed = knowsInstalled && entry.ContainsKey("installed") };
            friend.SetPicture(entry.GetValueOrDefault("picture") as Dictionary<string, object?>);
            return friend;
        });
    }
}
