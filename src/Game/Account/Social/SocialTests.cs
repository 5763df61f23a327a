/*
 * Runs the social features in a headless game against a small HTTP server whose answers are
 * canned. Become points the game's settings at the server, Answer records each call in mCalls and
 * looks up its reply in mReplies, and the tests run the game until callbacks or recorded calls
 * show that the work is done. They cover a game without a network, logins shared by several
 * requests, and a declined permission. Both collections belong to the fixture, so Forget restores
 * them before each test.
 */
namespace Zidaz.Tests;

using System.Text;
using DEZidaz;
using Facebook = DEZidaz.ZVSocialFacebook.Facebook;

/// <summary>Tests of the social network client against a small local server.</summary>
public class SocialTests
{
    /// <summary>
    /// The "next" address in the friends reply repeats this text literally. Both have to change
    /// together, or the search of the log for a leaked token would miss that one.
    /// </summary>
    private const string Token = "very-secret";
    private const string FriendsPermission = "GET /v4.0/me/permissions/user_friends";

    /// <summary>
    /// Entries have the form "METHOD path form", with the form unescaped. The server adds to the
    /// list while a test may be counting, so both lock it.
    /// </summary>
    private readonly List<string> mCalls = [];
    /// <summary>
    /// Keys are the method and the raw address including the query, so another order of fields
    /// finds no entry. Calls without an entry are answered with "{}".
    /// </summary>
    private readonly Dictionary<string, string> mReplies = new()
    {
        ["POST /login"] = $$"""{"access_token":"{{Token}}","user_id":"7"}""",
        ["GET /v4.0/12"] = """{"name":"Harbour","namespace":"harbour"}""",
        ["GET /v4.0/me?fields=id,name,installed,picture,locale"] = """{"id":"7","name":"Mia Moor","locale":"de-DE"}""",
        ["GET /v4.0/me?fields=third_party_id"] = """{"third_party_id":"x7"}""",
        ["GET /v4.0/me/friends?fields=name,picture&limit=1000"] =
            """{"data":[{"id":"8","name":"Pip","installed":true,"picture":{"data":{"url":"http://a/pip.JPG"}}},{"id":"9","name":"Bo"}],"next":"http://a?access_token=very-secret&after=2"}""",
        ["GET /v4.0/9/picture?redirect=false"] = """{"data":{"url":"http://a/bo.gif"}}""",
    };

    /// <summary>
    /// NUnit by default runs all tests on one instance, so calls and a permission granted in one
    /// test would otherwise reach the next. The permission is the only reply that changes.
    /// </summary>
    [SetUp]
    public void Forget()
    {
        mCalls.Clear();
        mReplies[FriendsPermission] = """{"data":[]}""";
    }

    [Test]
    public void WithoutANetworkEveryoneGetsNothing()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        var answers = new List<object?>();
        Facebook.GetName(answers.Add);
        Facebook.GetMe(answers.Add);
        Facebook.GetFriends(answers.Add);
        Facebook.GetFriends();
        Facebook.Share("8", "link", "", "", "", "");
        game.RunUntil(
            () => answers.Count == 3 && Facebook.pState == Facebook.State.INITIALIZED,
            "the end of the login"
        );
        // Runs on after the condition has been met, so a state that merely passed through
        // INITIALIZED would fail below.
        game.Run(1);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(answers.TrueForAll(answer => answer == null));
            Assert.That(Facebook.pState, Is.EqualTo(Facebook.State.INITIALIZED));
            Assert.That(ZVSocial.pInstance!.GetUserID(), Is.EqualTo("-1"));
        }
    }

    [Test]
    public void OneLoginServesWhoeverAsks()
    {
        using var network = new SmallServer(Answer);
        using var game = HeadlessGame.Start("MainMenuZVQ");
        Become(network.Address);
        var log = new StringBuilder();
        // A named function, so that the same handler can be removed from the static event at the
        // end.
        void Note(LogEntry entry) => log.AppendLine(entry.Text);
        Log.Written += Note;
        ZVDebug._Mask = ZVSocial.LOG_MASK;
        var names = new List<string?>();
        List<Facebook.Friend>? friends = null;
        Facebook.PublishStory("sail", "http://a/boat", "boat");
        Facebook.GetName(names.Add);
        Facebook.GetName(names.Add);
        // This callback is replaced by the one from the next GetEmail call, so three names are
        // awaited, not four. The last is "", as the profile reply has no email.
        Facebook.GetEmail(_ => names.Add("forgotten"));
        Facebook.GetEmail(names.Add);
        Facebook.GetFriends(list => friends = (List<Facebook.Friend>?)list);
        // The permission is read twice: the reply is an empty list until a login for the friends
        // alone makes Answer switch it to granted.
        game.RunUntil(() => names.Count == 3 && Calls(FriendsPermission) == 2 && friends != null, "the answers");
        using (Assert.EnterMultipleScope())
        {
            Assert.That(names, Is.EqualTo(new[] { "Mia Moor", "Mia Moor", "" }));
            // Both GetName calls share one profile request. The request for third_party_id isn't
            // counted, because "fields=id" doesn't occur in it.
            Assert.That(Calls("fields=id"), Is.EqualTo(1));
            Assert.That(Calls("/me/friends"), Is.EqualTo(1));
            Assert.That(Calls("POST /login"), Is.EqualTo(2), "the second login asks for the friends alone");
            Assert.That(
                friends!.ConvertAll(friend => (friend._Name, friend._Installed, friend.GetPicture())),
                Is.EqualTo(new[] { ("Pip", true, "http://a/pip.JPG"), ("Bo", false, "") })
            );
        }

        // Starts as null, so that "" means an answer without a usable picture. Bo's comes as a
        // .gif address and is expected to be turned down, while Pip's .JPG was accepted above.
        string? picture = null;
        friends[1].GetPicture(address => picture = address);
        Facebook.Share("8", "http://a/[[appid]]/[[appid]]", "A", "", "", "");
        Facebook.AppRequest(friends, "Come", "Play with me");
        // A story without an address is expected to be dropped with a log entry, so of these two
        // only the second may reach the server.
        Facebook.PublishStory("build", "", "castle");
        Facebook.PublishStory("build", "http://a/castle", "castle");
        game.RunUntil(() => picture == "" && Calls("harbour:build") == 1, "the rest");
        // Both placeholders in the link become the app id 12. "harbour" is the namespace from the
        // reply for that app, and "harbour:sail" shows that the story published before the login
        // was sent as well.
        Assert.That(
            mCalls,
            Has.Some.Contains("link=http://a/12/12&name=A")
                .And.Some.Contains("harbour:sail")
                .And.Some.Contains("to=8,9")
                .And.Some.EndsWith("castle=http://a/castle&fb:explicitly_shared=true")
        );

        Log.Written -= Note;
        // "after=2" follows the token in the "next" address. Finding it proves that the reply was
        // logged and that only the token was cut out, not the rest of the line.
        Assert.That(
            log.ToString(),
            Does.Contain("OnLogin").And.Contain("after=2").And.Contain("without url").And.Not.Contain(Token)
        );
        ZVSocial.pInstance!.Logout();
        using (Assert.EnterMultipleScope())
        {
            Assert.That(ZVSocial.pInstance.LoggedIn(), Is.False);
            Assert.That(Facebook.pAccessToken, Is.EqualTo(""));
            Assert.That(Facebook.pState, Is.EqualTo(Facebook.State.INITIALIZED));
        }
    }

    [Test]
    public void ADeclinedFriendListIsAskedForAgainOnlyOnRequest()
    {
        // Set before the game starts, so the first look at the permission already finds it
        // declined.
        mReplies[FriendsPermission] = """{"data":[{"permission":"user_friends","status":"declined"}]}""";
        using var network = new SmallServer(Answer);
        using var game = HeadlessGame.Start("MainMenuZVQ");
        Become(network.Address);
        var answers = new List<object?>();
        Facebook.GetFriends(answers.Add);
        game.RunUntil(() => answers.Count == 1, "the answer");
        Assert.That(
            (answers[0], Facebook.GetPermissionStatus(Facebook.PERMISSION_GET_FRIEND_LIST)),
            Is.EqualTo(((object?)null, Facebook.PermissionStatus.DECLINED))
        );

        // Withdraws the refusal with one DELETE and asks again. The new login requests this
        // permission alone, which makes Answer grant it, so the second answer is a list instead of
        // null.
        Facebook.ReInvokePermission(Facebook.PERMISSION_GET_FRIEND_LIST, () => Facebook.GetFriends(answers.Add));
        game.RunUntil(() => answers.Count == 2, "the friends");
        Assert.That(answers[1] is List<Facebook.Friend>);
        Assert.That(Calls("DELETE /v4.0/me/permissions/user_friends"), Is.EqualTo(1));
    }

    /// <summary>
    /// Call it after HeadlessGame.Start, which provides the settings, and before the first request.
    /// It replaces all custom keys. The id "12" recurs in the canned replies and in the expected
    /// links.
    /// </summary>
    private static void Become(string address) =>
        ProductSettings.pInstance!._CustomKeys = [
            new() { _Key = "SocialNetworkURL", _Value = address },
            new() { _Key = "SocialNetworkAppID", _Value = "12" },
        ];

    /// <summary>
    /// Counts calls that contain the text anywhere, in the address or the form, so the text has to
    /// be specific enough to match only the intended call.
    /// </summary>
    private int Calls(string part)
    {
        lock (mCalls)
            return mCalls.Count(call => call.Contains(part));
    }

    private async Task Answer(System.Net.HttpListenerContext call)
    {
        using var reader = new StreamReader(call.Request.InputStream);
        var asked = call.Request.HttpMethod + " " + call.Request.RawUrl;
        // Unescaped so that the tests can compare plain text, such as "to=8,9" instead of
        // "to=8%2C9".
        var form = Uri.UnescapeDataString(await reader.ReadToEndAsync());
        // Recorded before the reply is written, so a call is already in the list when the game
        // reacts to its answer.
        lock (mCalls)
            mCalls.Add(asked + " " + form);
        // A permission that is requested on its own is granted.
        if (form.EndsWith("scope=user_friends"))
            mReplies[FriendsPermission] = """{"data":[{"permission":"user_friends","status":"granted"}]}""";
        await call.Response.OutputStream.WriteAsync(Encoding.UTF8.GetBytes(mReplies.GetValueOrDefault(asked, "{}")));
        call.Response.Close();
    }
}
