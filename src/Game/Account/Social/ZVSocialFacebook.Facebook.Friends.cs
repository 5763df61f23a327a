/*
 * Loads two friend lists over the network, each held by a FriendList with its own cache and
 * waiting callbacks. A call first waits for a login attempt, then for the friend-list permission;
 * only then does Request send the query, whose reply OnReply caches and hands to those waiting.
 * Both lists rely on the login state and the permission flow shared by the class. A failed login
 * or a refused permission ends with null for the callbacks.
 */
namespace DEZidaz;

public partial class ZVSocialFacebook
{
    /// <summary>The player's friends, and people who could be invited.</summary>
    public static partial class Facebook
    {
        private static readonly FriendList mFriends = new(nameof(GetFriends), "friends", true);
        private static readonly FriendList mInvitableFriends = new(
            nameof(GetInvitableFriends),
            "invitable_friends",
            false
        );

        public static void GetFriends() => mFriends.Get();

        /// <summary>Calls back with a list of <see cref="Friend"/>, or null.</summary>
        public static void GetFriends(ZVSocialObjectCallback? callback) => mFriends.Get(callback);

        public static void GetInvitableFriends() => mInvitableFriends.Get();

        public static void GetInvitableFriends(ZVSocialObjectCallback? callback) => mInvitableFriends.Get(callback);

        /// <summary>Cached list of friends. Requests that come while it is loading share the same reply.</summary>
        private sealed class FriendList(string caller, string edge, bool knowsInstalled)
        {
            /// <summary>
            /// Set when the query is sent, not while a permission is pending. Several Request(true)
            /// calls may therefore queue up; once the first has sent the query, the others return.
            /// </summary>
            private bool mIsAsked;
            /// <summary>
            /// Null means not loaded or failed; an empty list is a valid cached answer.
            /// </summary>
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

            /// <summary>
            /// Drops the callbacks unanswered, which only a reset does. On a logout, Forget clears
            /// just the cache, so the reply under way still answers them.
            /// </summary>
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

            /// <summary>True if the player shares the list. If the player must be asked first, the request continues afterward.</summary>
            private bool MayRequest(bool wasAsked)
            {
                if (pState != State.LOGIN_ERROR)
                {
                    // Once the player was asked, the status is only looked up, since
                    // GetPermissionStatus would start another query on NONE. A status that is
                    // still unresolved then counts as a refusal.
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

            /// <summary>Caches nothing after an error, so that the next request tries again.</summary>
            private void OnReply(SocialReply reply)
            {
                Tell("On" + caller, reply);
                // Cleared before the callbacks run, so that one of them can start a new request.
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
