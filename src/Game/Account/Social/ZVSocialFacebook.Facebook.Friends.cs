namespace DEZidaz;

public partial class ZVSocialFacebook
{
    /// <summary>The player's friends, and those who could be invited.</summary>
    public static partial class Facebook
    {
        private static readonly FriendList mFriends = new(nameof(GetFriends), "friends", true);
        private static readonly FriendList mInvitableFriends = new(
            nameof(GetInvitableFriends),
            "invitable_friends",
            false
        );

        public static void GetFriends() => mFriends.Get();

        /// <summary>Answered with the list of <see cref="Friend"/>.</summary>
        public static void GetFriends(ZVSocialObjectCallback? callback) => mFriends.Get(callback);

        public static void GetInvitableFriends() => mInvitableFriends.Get();

        public static void GetInvitableFriends(ZVSocialObjectCallback? callback) => mInvitableFriends.Get(callback);

        /// <summary>It is asked for once; who asks meanwhile waits for the same answer.</summary>
        private sealed class FriendList(string caller, string edge, bool knowsInstalled)
        {
            private bool mIsAsked;
            private List<Friend>? mKnown;
            private ZVSocialObjectCallback? mWaiting;

            public void Get()
            {
                Tell(caller);
                if (IsTried(Get))
                    Request(false);
            }

            public void Get(ZVSocialObjectCallback? callback)
            {
                Tell(caller);
                if (!IsTried(() => Get(callback)))
                    return;
                if (pState == State.LOGIN_ERROR || mKnown != null)
                {
                    callback?.Invoke(pState == State.LOGIN_ERROR ? null : mKnown);
                    return;
                }
                mWaiting += callback;
                if (!mIsAsked)
                    Get();
            }

            public void Forget() => mKnown = null;

            public void StopWaiting()
            {
                mIsAsked = false;
                mWaiting = null;
            }

            private void Request(bool wasAsked)
            {
                if (mIsAsked || !MayRequest(wasAsked))
                    return;
                mIsAsked = true;
                SocialClient.Graph($"/me/{edge}?fields=name,picture&limit=1000", "GET", null, OnReply);
            }

            /// <summary>Whether the player shows the game its friends. If that has to be asked first, it goes on afterwards; asked in vain counts as no.</summary>
            private bool MayRequest(bool wasAsked)
            {
                if (pState != State.LOGIN_ERROR)
                {
                    var status = wasAsked
                        ? StatusOf(PERMISSION_GET_FRIEND_LIST) ?? PermissionStatus.NONE
                        : GetPermissionStatus(PERMISSION_GET_FRIEND_LIST);
                    if (status == PermissionStatus.GRANTED)
                        return true;
                    if (status == PermissionStatus.NONE && !wasAsked)
                    {
                        mPermissionActionCall += () => Request(true);
                        return false;
                    }
                    ZVDebug.Log($"ZVSocial Permission : {PERMISSION_GET_FRIEND_LIST} status : {status}", LOG_MASK);
                }
                Take(ref mWaiting)?.Invoke(null);
                return false;
            }

            /// <summary>After an error nothing is known, so that the next who asks tries again.</summary>
            private void OnReply(SocialReply reply)
            {
                Tell("On" + caller, reply);
                mIsAsked = false;
                mKnown = reply.Error != null ? null : ListOf(reply.Read()).ConvertAll(Read);
                Take(ref mWaiting)?.Invoke(mKnown);
            }

            private Friend Read(Dictionary<string, object?> entry)
            {
                var friend = new Friend
                {
                    _ID = TextOf(entry, "id"),
                    _Name = TextOf(entry, "name"),
                    _Installed = knowsInstalled && entry.ContainsKey("installed"),
                };
                friend.SetPicture(entry.GetValueOrDefault("picture") as Dictionary<string, object?>);
                return friend;
            }
        }
    }
}
