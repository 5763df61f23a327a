/*
 * Turns calls to share, invite and publish into dialogs or requests of SocialClient. Apart from
 * DeleteRequest, they pass through IsTried, which defers them until after a login attempt; a
 * failed attempt counts as well, so the call then goes ahead. Publish and PublishStory end in
 * Post, which may wait a second time, for the app info that OnLogin requests. Query alone hands
 * the reply to a callback of the caller.
 */
namespace DEZidaz;

public partial class ZVSocialFacebook
{
    /// <summary>Sharing: links, requests to friends and published actions. Their replies are only logged.</summary>
    public static partial class Facebook
    {
        /// <summary>
        /// The texts are localized right here, so a share that is deferred until the login keeps
        /// the language of the moment it was called.
        /// </summary>
        public static void Share(string to, ZVSocialShare socialShare) =>
            Share(
                to,
                socialShare._Link,
                socialShare._LinkName.GetLocalizedString(),
                socialShare._LinkCaption.GetLocalizedString(),
                socialShare._LinkDescription.GetLocalizedString(),
                socialShare._Picture
            );

        public static void Share(
            string to,
            string link,
            string linkName,
            string linkCaption,
            string linkDescription,
            string picture
        )
        {
            if (!IsTried(() => Share(to, link, linkName, linkCaption, linkDescription, picture)))
                return;
            Tell(
                $"Share to:{to}, link: {link}, linkName: {linkName}, linkCaption: {linkCaption}, linkDesc: {linkDescription}, picture: {picture}"
            );
            // The link may contain the mark [[appid]]: with the app ID 12, "?id=[[appid]]" becomes
            // "?id=12". The link must not be null, since Replace is called on it.
            SocialClient.ShowDialog(
                "feed",
                new()
                {
                    ["to"] = to,
                    ["link"] = link.Replace("[[appid]]", SocialClient.AppID),
                    ["name"] = linkName,
                    ["caption"] = linkCaption,
                    ["description"] = linkDescription,
                    ["picture"] = picture,
                    ["source"] = "",
                },
                reply => Tell("OnShare", reply)
            );
        }

        /// <summary>Sends a request to friends whom the player chooses.</summary>
        public static void AppRequest(string title, string message) =>
            AppRequest(new List<string>(), title, message, "");

        /// <summary>
        /// A null list counts as empty and lets the player choose, as in the overload without
        /// recipients.
        /// </summary>
        public static void AppRequest(List<Friend>? friends, string title, string message) =>
            AppRequest(friends?.ConvertAll(friend => friend._ID) ?? [], title, message, "");

        public static void AppRequest(List<string> to, string title, string message, string data)
        {
            if (!IsTried(() => AppRequest(to, title, message, data)))
                return;
            var recipients = string.Join(',', to);
            Tell($"AppRequest to:{recipients}, title: {title}, message: {message}");
            var fields = new Dictionary<string, string>
            {
                ["message"] = message,
                ["data"] = data,
                ["title"] = title,
            };
            // Left out for an empty list, so that the dialog has no fixed recipients; the ids 7
            // and 9 are sent as "7,9".
            if (to.Count > 0)
                fields["to"] = recipients;
            SocialClient.ShowDialog("apprequests", fields, reply => Tell("OnAppRequest", reply));
        }

        /// <summary>
        /// Sent at once, without a login check. No handler is given, so the outcome isn't reported.
        /// </summary>
        public static void DeleteRequest(string requestID) => SocialClient.Graph(requestID, "DELETE", null, null);

        /// <summary>Sends any request to the network; the method is GET, POST or DELETE.</summary>
        public static void Query(string query, string method, Action<SocialReply>? callback)
        {
            if (IsTried(() => Query(query, method, callback)))
                SocialClient.Graph(query, method, null, callback);
        }

        public static void Publish(string action, string title, string description, string imageURL)
        {
            if (IsTried(() => Publish(action, title, description, imageURL)))
                Post(
                    action,
                    "",
                    new()
                    {
                        ["title"] = title,
                        ["description"] = description,
                        ["image"] = imageURL,
                    },
                    nameof(Publish)
                );
        }

        public static void PublishStory(string action, string url, string objectType)
        {
            if (!IsTried(() => PublishStory(action, url, objectType)))
                return;
            // Checked after the login attempt, so for a deferred call the error is logged only
            // then.
            if (string.IsNullOrEmpty(url))
            {
                Log.Error("Cannot publish story without url");
                return;
            }
            Post(action, url, new() { [objectType] = url }, nameof(PublishStory));
        }

        /// <summary>
        /// Adds an entry to fields, so the callers hand over a new dictionary. With the namespace
        /// "game" and the action "win", the path is "/me/game:win".
        /// </summary>
        private static void Post(string action, string url, Dictionary<string, string> fields, string caller)
        {
            // A call that was deferred until the login may run before the game's namespace on the network is known.
            if (mGettingAppInfo)
            {
                // OnAppInfo clears mGettingAppInfo before it runs this, so the call gets through
                // the second time. A logout in between discards it through ForgetPlayer.
                mAppInfoCall += () => Post(action, url, fields, caller);
                return;
            }
            var path = $"/me/{pAppNamespace}:{action}";
            Tell($"Publish {url} Query : {path}");
            fields["fb:explicitly_shared"] = "true";
            SocialClient.Graph(path, "POST", fields, reply => Tell("On" + caller, reply));
        }
    }
}
