namespace Zidaz.Tests;

using System.Globalization;
using System.Net;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using DEZidaz;
using Microsoft.Data.Sqlite;
using Zidaz.Services;

/// <summary>Integration tests of the home server, with raw HTTP requests.</summary>
public class ServicesTests
{
    private const string Secret = "only for tests";
    private const string Key = "11111111-2222-3333-4444-555555555555";
    private const string Logins = "/Common/V3/AuthenticationWebService.asmx/";
    private const string Content = "/ContentServer/ContentWebService.asmx/";
    private static readonly UserPolicy Agreed = new() { TermsAndConditions = true, PrivacyPolicy = true };

    private readonly System.Collections.Concurrent.ConcurrentQueue<string> mLetters = [];
    private readonly System.Collections.Concurrent.ConcurrentQueue<string> mWarnings = [];
    private string mFolder;
    private HomeServer mServer;
    private HttpClient mClient;
    private TimeProvider mClock;
    private long mTicks = 1;
    private bool? mIsRecovered;

    [SetUp]
    public void Begin()
    {
        mLetters.Clear();
        mWarnings.Clear();
        mIsRecovered = null;
        mClock = TimeProvider.System;
        mFolder = Directory.CreateTempSubdirectory("zidaz-server-").FullName;
        StartServer();
    }

    private void StartServer()
    {
        mServer = HomeServer
            .Start(
                new HomeServerOptions
                {
                    DataFolder = mFolder,
                    ContentFolder = mFolder,
                    ProductName = "Zidaz",
                    ProductID = 51,
                    ProductVersion = "1.0.0",
                    ApiKey = Key,
                    Secret = Secret,
                    ConfigurationKey = Secret,
                    Clock = mClock,
                    OnRecovered = isSaved => mIsRecovered = isSaved,
                    OnEmailFailed = mLetters.Enqueue,
                    Warn = mWarnings.Enqueue,
                }
            )
            .Result;
        mClient = new HttpClient(
            new SocketsHttpHandler { UseProxy = false, Expect100ContinueTimeout = TimeSpan.FromSeconds(30) }
        )
        {
            BaseAddress = new Uri(mServer.Address),
            DefaultRequestHeaders = { { WebRequests.HomeKeyHeader, WebRequests.HomeKey } },
        };
    }

    [TearDown]
    public void End()
    {
        mClient.Dispose();
        mServer.DisposeAsync().AsTask().Wait();
    }

    private (HttpStatusCode Status, string Text) Post(string call, params (string Name, string Value)[] fields)
    {
        var reply = mClient
            .PostAsync(
                call,
                new FormUrlEncodedContent(
                    fields
                        .Prepend(("apiKey", Key))
                        .Select(field => new KeyValuePair<string, string>(field.Item1, field.Item2))
                )
            )
            .Result;
        return (reply.StatusCode, reply.Content.ReadAsStringAsync().Result);
    }

    private static string Encipher(object record) =>
        TripleDES.EncryptUnicode(XmlRecords.Write(record, record.GetType(), "utf-8"), Secret)!;

    private static T Decipher<T>(string reply) =>
        (T)
            XmlRecords.Read(
                TripleDES.DecryptUnicode((string)XmlRecords.Read(reply, typeof(string))!, Secret)!,
                typeof(T)
            )!;

    private ParentLoginInfo Guest(string name, string child = "Mia", Grade? grade = null) =>
        Decipher<ParentLoginInfo>(
            Post(
                Logins + "LoginGuest",
                ("appName", "Zidaz"),
                (
                    "guestLoginData",
                    Encipher(
                        new GuestLoginData
                        {
                            UserName = name,
                            ChildName = child,
                            UserPolicy = Agreed,
                            Grade = grade,
                        }
                    )
                )
            ).Text
        );

    private ParentLoginInfo Parent(string email, string password) =>
        Decipher<ParentLoginInfo>(
            Post(
                Logins + "LoginParent",
                ("parentLoginData", Encipher(new ParentLoginData { UserName = email, Password = password }))
            ).Text
        );

    private MembershipUserStatus Register(string email, string password, string? guest = null) =>
        Decipher<RegistrationResult>(
            Post(
                "/Common/V3/RegistrationWebService.asmx/RegisterParent",
                ("appName", "Zidaz"),
                (
                    "parentRegistrationData",
                    Encipher(
                        new ParentRegistrationData
                        {
                            Email = email,
                            Password = password,
                            UserPolicy = Agreed,
                            ChildList =
                            [
                                new ChildRegistrationData
                                {
                                    ChildName = "Tom",
                                    BirthDate = guest == null ? new DateTime(2020, 5, 1) : default,
                                    Gender = "Boy",
                                    IsGuest = guest != null,
                                    GuestUserName = guest,
                                },
                            ],
                        }
                    )
                )
            ).Text
        ).Status;

    private (string, string)[] Signed(string token, params (string Name, string Value)[] fields)
    {
        var ticks = (mTicks++).ToString(CultureInfo.InvariantCulture);
        return
        [
            ("apiToken", token),
            .. fields,
            ("ticks", ticks),
            (
                "signature",
                Utilities.GetMd5Hash(ticks + Secret + token + string.Concat(fields.Select(field => field.Value)))
            ),
        ];
    }

    private static string Pairs(string key, string value) =>
        XmlRecords.Write(
            new PairData { Pairs = [new Pair { PairKey = key, PairValue = value }] },
            typeof(PairData),
            "utf-8"
        );

    [Test]
    public void AGuestBecomesAFamilyWithAllThatItHas()
    {
        var guest = Guest("device 1");
        var child = guest.ChildList![0];
        Post(Content + "SetKeyValuePair", Signed(child.ApiToken!, ("pairId", "1"), ("contentXML", Pairs("star", "3"))));
        using (Assert.EnterMultipleScope())
        {
            Assert.That(Guest("device 1").ChildList![0].UserID, Is.EqualTo(child.UserID), "the same guest again");
            var again = Guest("device 1", "Max", Grade.First).ChildList!.Single();
            Assert.That(
                (again.UserID, again.UserName, again.Grade),
                Is.EqualTo((child.UserID, "Max", Grade.First)),
                "what was written last counts"
            );
            Assert.That(Guest("device 2", "").ChildList!.Single().UserName, Is.EqualTo("Guest"), "without a name");

            Assert.That(Register("mum@home.org", "short"), Is.EqualTo(MembershipUserStatus.PasswordLengthMismatch));
            Assert.That(Register("mum@home.org", "long enough", "device 1"), Is.EqualTo(MembershipUserStatus.Success));
            Assert.That(
                Register("Mum@home.org", "long enough", "device 1"),
                Is.EqualTo(MembershipUserStatus.DuplicateEmail),
                "repeated, because the reply was lost"
            );
        }
        var parent = Parent("mum@home.org", "long enough");
        Assert.That(
            parent.ChildList!.Select(one => (one.UserName, one.UserID)),
            Is.EqualTo(new[] { ("Tom", child.UserID) })
        );
        Assert.That(
            Post(Content + "GetKeyValuePair", ("apiToken", parent.ChildList![0].ApiToken!), ("pairId", "1")).Text,
            Does.Contain("<PairValue>3</PairValue>")
        );
        var former = Guest("device 1");
        using (Assert.EnterMultipleScope())
        {
            Assert.That(former.Status, Is.EqualTo(MembershipUserStatus.GuestAccountNotAnonymous));
            Assert.That(former.Email, Is.EqualTo("mum@home.org"), "a device that missed the end of the registration");

            Assert.That(RemoveChild(parent), Does.Contain("SUCCESS"));
            Assert.That(
                mServer.Database.Value<int>("SELECT COUNT(*) FROM pairs"),
                Is.Zero,
                "a child who leaves takes everything along"
            );
        }
    }

    private string RemoveChild(ParentLoginInfo parent) =>
        Post(
            "/Common/V3/RegistrationWebService.asmx/DeleteProfile",
            Signed(parent.ApiToken!, ("userID", parent.ChildList![0].UserID!))
        ).Text;

    [Test]
    public void ARemovedChildCanBeBroughtBackForAWeek()
    {
        Register("mum@home.org", "long enough");
        Restart();
        Directory.CreateDirectory(Path.Combine(mFolder, "mail"));
        string[] older =
        [
            "home.db.day-20260101",
            "home.db.before-20260101-120000",
            "home.db.damaged-20260101-120000-wal",
        ];
        // A certificate in an old email can be a sister's, and the only copy of it.
        string[] others =
        [
            $"home.db.damaged-{DateTime.UtcNow.AddDays(1):yyyyMMdd}-120000",
            "mail/20260101-120000-000.png",
            "home.db.map",
        ];
        foreach (var file in older.Concat(others))
            File.AppendAllText(Path.Combine(mFolder, file), "");
        RemoveChild(Parent("mum@home.org", "long enough"));
        mClock = new LaterClock(TimeSpan.FromDays(6.9));
        Restart();
        var copy = Directory.GetFiles(mFolder, "home.db.removed-*").Single();
        Assert.That(older.Append(copy).Select(file => Path.Combine(mFolder, file)), Is.All.Exist);

        // By hand, as docs/updates.md says.
        mServer.DisposeAsync().AsTask().Wait();
        File.Copy(copy, Path.Combine(mFolder, "home.db"), overwrite: true);
        StartServer();
        Assert.That(Parent("mum@home.org", "long enough").ChildList!.Single().UserName, Is.EqualTo("Tom"));

        mClock = new LaterClock(TimeSpan.FromDays(7.1));
        mServer.DisposeAsync().AsTask().Wait();
        File.WriteAllText(Path.Combine(mFolder, "home.db"), "damaged");
        StartServer();
        Assert.That(older.Append(copy).Select(file => Path.Combine(mFolder, file)), Is.All.Exist, "may be needed");
        Restart();
        Assert.That(older.Append(copy).Select(file => Path.Combine(mFolder, file)), Has.None.Exist);
        Assert.That(others.Select(file => Path.Combine(mFolder, file)), Is.All.Exist);
    }

    [Test]
    public void ARemovedChildIsForgottenEvenIfTheClockWasWrong()
    {
        mClock = new LaterClock(TimeSpan.FromDays(3650));
        Restart();
        Register("mum@home.org", "long enough");
        Restart();
        File.Copy(
            Directory.GetFiles(mFolder, "home.db.day-*").Max()!,
            Path.Combine(mFolder, "home.db.before-29990101")
        );
        RemoveChild(Parent("mum@home.org", "long enough"));
        mClock = TimeProvider.System;
        Restart();
        Assert.That(Directory.GetFiles(mFolder, "home.db.removed-*"), Has.Length.EqualTo(1), "its week begins");
        mClock = new LaterClock(TimeSpan.FromDays(7.1));
        Restart();
        Assert.That(Directory.GetFiles(mFolder, "home.db*").Where(file => ReadOpen(file).Contains("Tom")), Is.Empty);
    }

    [Test]
    public void OnlyEmailsAboutARemovedChildAreDeleted()
    {
        Register("mum@home.org", "long enough");
        AddMia();
        var parent = Parent("mum@home.org", "long enough");
        var tom = parent.ChildList![0].ApiToken!;
        Post("/Common/MailWebService.asmx/SendLessonCompletionEmail", ("apiToken", tom));
        foreach (var name in new[] { "Tom", "Mia" })
            Post(
                "/Common/MailWebService.asmx/SendCertificateToParent",
                ("apiToken", tom),
                ("imageFile", "AAAA"),
                ("emailSubject", name + "'s certificate")
            );
        var folder = Path.Combine(mFolder, "mail");
        Assert.That(Directory.GetFiles(folder), Has.Length.EqualTo(5));
        RemoveChild(parent);
        Assert.That(Directory.GetFiles(folder), Has.Length.EqualTo(2));
        Assert.That(File.ReadAllText(Directory.GetFiles(folder, "*.txt").Single()), Does.Contain("Mia"));
    }

    private sealed class LaterClock(TimeSpan by) : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => DateTimeOffset.UtcNow + by;
    }

    [Test]
    public void AGuestJoinsAFamilyWithAllThatItHas()
    {
        var guest = Guest("device 1");
        var child = guest.ChildList![0];
        Post(Content + "SetKeyValuePair", Signed(child.ApiToken!, ("pairId", "1"), ("contentXML", Pairs("star", "3"))));
        Post(
            Content + "SetKeyValuePairByUserID",
            Signed(child.ApiToken!, ("userId", guest.UserID!), ("pairId", "1"), ("contentXML", Pairs("tour", "1")))
        );
        Register("mum@home.org", "long enough");
        AddMia(guest: "device 1");

        var parent = Parent("mum@home.org", "long enough");
        using (Assert.EnterMultipleScope())
        {
            Assert.That(parent.ChildList!.Select(one => one.UserName), Is.EqualTo(new[] { "Mia", "Tom" }));
            Assert.That(parent.ChildList![0].UserID, Is.EqualTo(child.UserID));
            Assert.That(
                Post(Content + "GetKeyValuePair", ("apiToken", parent.ChildList[0].ApiToken!), ("pairId", "1")).Text,
                Does.Contain("<PairValue>3</PairValue>")
            );
            Assert.That(
                Post(Content + "GetKeyValuePair", ("apiToken", parent.ApiToken!), ("pairId", "1")).Text,
                Does.Contain("<PairKey>tour</PairKey>")
            );
        }
    }

    private void AddMia(string? guest = null)
    {
        var token = Parent("mum@home.org", "long enough").ApiToken!;
        var record = Encipher(
            new ChildRegistrationData
            {
                ChildName = "Mia",
                Age = 5,
                IsGuest = guest != null,
                GuestUserName = guest,
            }
        );
        Post(
            "/Common/V4/RegistrationWebService.asmx/RegisterChild",
            [("appName", "Zidaz"), ("parentApiToken", token), .. Signed(token, ("childRegistrationData", record))]
        );
    }

    [TestCase("terms-and-conditions")]
    [TestCase("privacy-policy")]
    public async Task ParentsReadWhereEverythingIsKept(string page)
    {
        // The browser has no key.
        mClient.DefaultRequestHeaders.Clear();
        Assert.That(await mClient.GetStringAsync("customercare/" + page), Does.Contain($"the folder {mFolder}"));
    }

    /// <summary>Anybody with an account on the same computer can reach the port, and find out the API key.</summary>
    [Test]
    public async Task OnlyTheGameCanUseTheServer([Values("", "guessed")] string key)
    {
        mClient.DefaultRequestHeaders.Clear();
        mClient.DefaultRequestHeaders.Add(WebRequests.HomeKeyHeader, key);
        Assert.That(Post(Content + "GetAuthoritativeTime").Status, Is.EqualTo(HttpStatusCode.Forbidden));
        foreach (var path in new[] { "", "config/51/Zidaz.xml", "content/home.db", "1/picture.png", "customercare/x" })
            Assert.That((await mClient.GetAsync(path)).StatusCode, Is.EqualTo(HttpStatusCode.Forbidden), path);
    }

    [Test]
    public void StrangersGetNothing()
    {
        var one = Guest("a").ChildList![0];
        var other = Guest("b").ChildList![0];
        using (Assert.EnterMultipleScope())
        {
            Assert.That(
                Post(Content + "GetKeyValuePair", ("pairId", "1")).Status,
                Is.EqualTo(HttpStatusCode.Unauthorized)
            );
            Assert.That(
                Post(
                    Content + "GetKeyValuePairByUserID",
                    ("apiToken", one.ApiToken!),
                    ("userId", other.UserID!),
                    ("pairId", "1")
                ).Status,
                Is.EqualTo(HttpStatusCode.Forbidden)
            );
            Assert.That(
                Post(
                    "/Common/MembershipWebService.asmx/UpdateChild",
                    ("apiToken", one.ApiToken!),
                    ("childrequest", "<RCR/>")
                ).Status,
                Is.EqualTo(HttpStatusCode.Forbidden),
                "names are for grown-ups"
            );
            var child = TripleDES.EncryptUnicode(one.UserID!, Secret)!;
            Assert.That(
                Post(
                    Logins + "LoginChild",
                    [
                        ("parentApiToken", one.ApiToken!),
                        .. Signed(one.ApiToken!, ("childUserID", child), ("locale", "en-US")),
                    ]
                ).Status,
                Is.EqualTo(HttpStatusCode.Forbidden),
                "so are logins"
            );
        }
        var forged = Signed(one.ApiToken!, ("pairId", "1"), ("contentXML", Pairs("star", "3")));
        forged[2].Item2 = Pairs("star", "300");
        Assert.That(Post(Content + "SetKeyValuePair", forged).Status, Is.EqualTo(HttpStatusCode.Forbidden));
        Register("dad@home.org", "long enough");
        for (var i = 0; i < 10; i++)
            Assert.That(Parent("dad@home.org", "guess").Status, Is.EqualTo(MembershipUserStatus.InvalidPassword));
        Assert.That(
            Parent("dad@home.org", "long enough").Status,
            Is.EqualTo(MembershipUserStatus.LoginAttemptsTooMany)
        );
        Post(Logins + "RecoverPassword", ("email", "dad@home.org"), ("username", ""));
        Assert.That(
            Parent("dad@home.org", ReadMailedPassword()).Status,
            Is.EqualTo(MembershipUserStatus.Success),
            "needed most just now"
        );
        Assert.That(
            Parent("dad@home.org", "guess").Status,
            Is.EqualTo(MembershipUserStatus.InvalidPassword),
            "who is in has all attempts again"
        );
        Assert.That(
            string.Concat(Directory.GetFiles(mFolder, "home.db*").Select(ReadOpen)),
            Does.Contain("dad@home.org").And.Not.Contain("long enough")
        );

        var empty = """<Pairs xmlns:xsi="http://www.w3.org/2001/XMLSchema-instance"><Pair xsi:nil="true"/></Pairs>""";
        Assert.That(
            Post(Content + "SetKeyValuePair", Signed(one.ApiToken!, ("pairId", "1"), ("contentXML", empty))).Status,
            Is.EqualTo(HttpStatusCode.BadRequest)
        );

        foreach (
            var kind in new[] { "multipart/form-data; boundary=x", "application/x-www-form-urlencoded; charset=utf-7" }
        )
        {
            var broken = new StringContent("--x\r\n");
            broken.Headers.ContentType = System.Net.Http.Headers.MediaTypeHeaderValue.Parse(kind);
            Assert.That(
                mClient.PostAsync(Content + "GetKeyValuePair", broken).Result.StatusCode,
                Is.EqualTo(HttpStatusCode.BadRequest),
                kind
            );
        }

        // Waits for "100 Continue"; otherwise the rejection would arrive while the body is still being sent.
        mClient.DefaultRequestHeaders.ExpectContinue = true;
        Assert.That(
            Post(Content + "GetKeyValuePair", ("pairId", new string('1', 5 << 20))).Status,
            Is.EqualTo(HttpStatusCode.RequestEntityTooLarge)
        );
        mClient.DefaultRequestHeaders.Host = "toys.example";
        Assert.That(
            Post(Content + "GetAuthoritativeTime").Status,
            Is.EqualTo(HttpStatusCode.Forbidden),
            "a page that calls this machine by a name of its own"
        );
    }

    [Test]
    public void APostThatIsSentAgainCountsOnce()
    {
        var child = Guest("a").ChildList![0];
        var delete = Signed(child.ApiToken!, ("pairId", "1"), ("pairKey", "star"));
        Post(Content + "SetKeyValuePair", Signed(child.ApiToken!, ("pairId", "1"), ("contentXML", Pairs("star", "1"))));
        var first = Post(Content + "DelKeyValuePairByKey", delete).Text;
        Post(Content + "SetKeyValuePair", Signed(child.ApiToken!, ("pairId", "1"), ("contentXML", Pairs("star", "2"))));
        Assert.That(Post(Content + "DelKeyValuePairByKey", delete).Text, Is.EqualTo(first));
        Assert.That(
            Post(Content + "GetKeyValuePair", ("apiToken", child.ApiToken!), ("pairId", "1")).Text,
            Does.Contain("<PairValue>2</PairValue>")
        );
    }

    [Test]
    public void CoinsThatWaitedOnADeviceCountAfterALongHoliday()
    {
        var before = Guest("a").ChildList![0].ApiToken!;
        mServer.Database.Execute("UPDATE tokens SET issued = @0", DateTime.UtcNow.AddDays(-40).ToString("O"));
        for (var login = 0; login < 2; login++)
            Guest("a");
        Assert.That(Post(Content + "SetGameCurrency", Signed(before, ("amount", "7"))).Text, Does.Contain(">7<"));
    }

    [Test]
    public void ARefusedChangeChangesNothing()
    {
        Register("mum@home.org", "long enough");
        var change = new UpdateParentRequest
        {
            CurrentPassword = "long enough",
            NewPassword = "another one",
            NewUserName = "no address",
        };
        Assert.That(ChangeParent(Parent("mum@home.org", "long enough"), change), Does.Contain("InvalidEmail"));
        Assert.That(Parent("mum@home.org", "long enough").Status, Is.EqualTo(MembershipUserStatus.Success));
    }

    private string ChangeParent(ParentLoginInfo parent, UpdateParentRequest change) =>
        Post(
            "/Common/MembershipWebService.asmx/UpdateParent",
            ("apiToken", parent.ApiToken!),
            ("parentData", XmlRecords.Write(change, change.GetType(), "utf-8"))
        ).Text;

    [Test]
    public void ADamagedFileIsSetAside()
    {
        mServer.DisposeAsync().AsTask().Wait();
        File.WriteAllText(Path.Combine(mFolder, "home.db"), new string('x', 5000));
        StartServer();
        Assert.That(Guest("a").Status, Is.EqualTo(MembershipUserStatus.Success));
        Assert.That(Directory.GetFiles(mFolder, "home.db.damaged-???????????????"), Has.Length.EqualTo(1));
    }

    [Test]
    public void WithoutADailyCopyTheOneFromBeforeARemovalHelps([Values] bool hasCopy)
    {
        Register("mum@home.org", "long enough");
        RemoveChild(Parent("mum@home.org", "long enough"));
        mServer.DisposeAsync().AsTask().Wait();
        foreach (var copy in Directory.GetFiles(mFolder, hasCopy ? "home.db.day-*" : "home.db.*-*"))
            File.Delete(copy);
        File.WriteAllText(Path.Combine(mFolder, "home.db"), new string('x', 5000));
        StartServer();
        Assert.That(
            (Parent("mum@home.org", "long enough").Status, mIsRecovered),
            Is.EqualTo((hasCopy ? MembershipUserStatus.Success : MembershipUserStatus.InvalidUserName, hasCopy))
        );
    }

    /// <summary>A new family has no backup yet: a lost page's content is gone, but every child must still belong to its family.</summary>
    [TestCase(true)]
    [TestCase(false)]
    public void NoLostPageCostsAFamilyItsChild(bool hasCopy)
    {
        var children = Enumerable.Range(0, 30).Select(i => Guest($"device {i}").ChildList![0]).ToArray();
        foreach (var child in children)
            Post(
                Content + "SetKeyValuePair",
                Signed(child.ApiToken!, ("pairId", "1"), ("contentXML", Pairs("story", new string('s', 300))))
            );
        var path = Path.Combine(mFolder, "home.db");
        mServer.DisposeAsync().AsTask().Wait();
        var whole = File.ReadAllBytes(path);
        var map = File.ReadAllText(path + ".map");
        for (var page = 1; page <= whole.Length / 4096; page++)
        {
            var damaged = (byte[])whole.Clone();
            damaged.AsSpan((page - 1) * 4096, 4096).Clear();
            foreach (var copy in Directory.GetFiles(mFolder, "home.db.day*"))
                if (!hasCopy)
                    File.Delete(copy);
            File.WriteAllBytes(path, damaged);
            // Restores the original file's map. The current one belongs to the file that the last recovery made.
            if (!hasCopy)
                File.WriteAllText(path + ".map", map);
            StartServer();
            var found = mServer.Database.Rows(
                row => row.GetString(0),
                "SELECT c.guid FROM accounts a JOIN children c USING (family) JOIN families f ON f.id = a.family JOIN players p ON p.child = c.id WHERE a.guest LIKE 'device%'"
            );
            Assert.That(found, Is.EquivalentTo(children.Select(child => child.UserID)), $"page {page}");
            if (hasCopy)
                Assert.That(mServer.Database.Value<int>("SELECT COUNT(*) FROM pairs"), Is.EqualTo(30), $"page {page}");
            mServer.DisposeAsync().AsTask().Wait();
        }
        StartServer();
    }

    [TestCase("families", 2, TestName = "what is newer than the copy stays")]
    [TestCase("", 1, TestName = "a file that cut power has emptied comes back")]
    public void ADamagedFileIsMendedWithItsCopy(string lostTable, int pairs)
    {
        var child = Guest("device 1").ChildList![0];
        Post(Content + "SetKeyValuePair", Signed(child.ApiToken!, ("pairId", "1"), ("contentXML", Pairs("star", "3"))));
        Restart();
        Post(Content + "SetKeyValuePair", Signed(child.ApiToken!, ("pairId", "1"), ("contentXML", Pairs("late", "1"))));
        LosePage(lostTable);
        Assert.That(
            mServer.Database.Value<int>("SELECT COUNT(*) FROM children JOIN families ON family = families.id"),
            Is.EqualTo(1)
        );
        Assert.That(mServer.Database.Value<int>("SELECT COUNT(*) FROM pairs"), Is.EqualTo(pairs));
    }

    /// <summary>All pages are intact, but one value is corrupted.</summary>
    [Test]
    public void NoSpoiltValueCostsAFamilyItsChild(
        [Values(
            "players SET age = 3000000000",
            "players SET gender = NULL",
            "players SET name = x'00'",
            "children SET created = NULL",
            "steps SET done = 1e300",
            "purses SET gems = 'many'"
        )]
            string spoilt,
        [Values] bool hasCopy
    )
    {
        var child = Guest("device 1").ChildList![0];
        Post(Content + "SetGameCurrency", Signed(child.ApiToken!, ("amount", "7")));
        CorruptValue(spoilt, hasCopy);
        var found = Guest("device 1").ChildList!.Single();
        Assert.That(found.UserID, Is.EqualTo(child.UserID));
        Assert.That(
            Post(Content + "SetGameCurrency", Signed(found.ApiToken!, ("amount", "1"))).Text,
            Does.Contain(">8<")
        );
    }

    /// <summary>Without a backup nobody knows whose data it was, but the family can still play.</summary>
    [Test]
    public void NoSpoiltIdShutsAFamilyOut(
        [Values(
            "families SET id = 9000000000000000000",
            "families SET guid = 'x?y'",
            "children SET id = 3",
            "children SET family = 4",
            "children SET guid = replace(guid, '-4', '-5')",
            "accounts SET family = 5",
            "players SET child = 6",
            "purses SET owner = 'x'",
            "purses SET coins = 9000000000000000000"
        )]
            string spoilt,
        [Values] bool hasCopy
    )
    {
        var child = Guest("device 1").ChildList![0];
        Post(Content + "SetGameCurrency", Signed(child.ApiToken!, ("amount", "7")));
        CorruptValue(spoilt, hasCopy);
        var found = Guest("device 1").ChildList!.Single();
        var purse = Post(Content + "SetGameCurrency", Signed(found.ApiToken!, ("amount", "1"))).Text;
        if (hasCopy)
            Assert.That(
                (found.UserID, purse.Contains(">8<", StringComparison.Ordinal)),
                Is.EqualTo((child.UserID, true))
            );
        Restart();
        Assert.That(Directory.GetFiles(mFolder, "home.db.before-*"), Has.Length.EqualTo(1), "mended once");
    }

    /// <summary>The daily backup is renewed at each shutdown, but never from a corrupted file.</summary>
    [Test]
    public void AFileThatIsCutShortCostsNothingOfTheDay([Values] bool whileItRuns)
    {
        var child = Guest("device 1").ChildList![0];
        Restart();
        Post(Content + "SetGameCurrency", Signed(child.ApiToken!, ("amount", "7")));
        Restart();
        if (!whileItRuns)
            mServer.DisposeAsync().AsTask().Wait();
        else
            mServer.Database.Execute("PRAGMA wal_checkpoint(TRUNCATE)");
        using (
            var file = new FileStream(
                Path.Combine(mFolder, "home.db"),
                FileMode.Open,
                FileAccess.Write,
                FileShare.ReadWrite
            )
        )
            file.SetLength(8192);
        if (whileItRuns)
        {
            mServer.Database.Execute("PRAGMA shrink_memory");
            mServer.DisposeAsync().AsTask().Wait();
        }
        StartServer();
        Assert.That(
            Post(Content + "SetGameCurrency", Signed(child.ApiToken!, ("amount", "1"))).Text,
            Does.Contain(">8<")
        );
    }

    /// <summary>Today's backup was made before both, so it has to be renewed.</summary>
    [Test]
    public void ANewAccountAndAFirstLessonAreSoonInTheCopy()
    {
        Guest("device 1");
        Restart();
        Register("mum@home.org", "long enough", "device 1");
        mServer.BackUpIfDue();
        LosePage("accounts");
        var parent = Parent("mum@home.org", "long enough");
        Assert.That(parent.Status, Is.EqualTo(MembershipUserStatus.Success));

        Post(
            "/Achievement/AchievementWebService.asmx/ApplyPayout",
            Signed(parent.ChildList![0].ApiToken!, ("ModuleName", "Lesson Harbour 1"), ("points", "3"))
        );
        mServer.BackUpIfDue();
        LosePage("wins");
        Assert.That(mServer.Database.Value<int>("SELECT COUNT(*) FROM wins"), Is.EqualTo(1));
    }

    /// <summary>On the first day after an update, all backups still have the old schema.</summary>
    [Test]
    public void ACopyFromBeforeAnUpdateHelps([Values] bool isPageLost)
    {
        Register("mum@home.org", "long enough");
        Restart();
        foreach (var copy in Directory.GetFiles(mFolder, "home.db.day-????????"))
        {
            using var older = new Database(copy);
            older.Execute("ALTER TABLE accounts DROP COLUMN mails; CREATE TABLE aunts (name TEXT)");
        }
        if (isPageLost)
            LosePage("accounts");
        else
            CorruptValue("accounts SET family = 5", true);
        Assert.That(Parent("mum@home.org", "long enough").Status, Is.EqualTo(MembershipUserStatus.Success));
    }

    [Test]
    public void ALostIndexCostsNoPicture()
    {
        Guest("device 1");
        Restart();
        mServer.Database.Execute(
            "INSERT INTO pictures SELECT id, 'Drawing', 1, '', 'newer than the copy', x'00' FROM children"
        );
        LosePage("sqlite_autoindex_pictures_2");
        Assert.That(mServer.Database.Value<int>("SELECT COUNT(*) FROM pictures"), Is.EqualTo(1));
    }

    // On Windows, a file that another process is writing can be read only by those who share write access.
    private static string ReadOpen(string path)
    {
        using var reader = new StreamReader(new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
        return reader.ReadToEnd();
    }

    // Simulates a power cut: today's backup isn't renewed.
    private void Crash()
    {
        var copies = Directory.GetFiles(mFolder, "home.db.day*").ToDictionary(copy => copy, File.ReadAllBytes);
        mServer.DisposeAsync().AsTask().Wait();
        foreach (var (copy, content) in copies)
            File.WriteAllBytes(copy, content);
    }

    // Simulates disk corruption: writes a value that the schema's constraints would reject.
    private void CorruptValue(string value, bool hasCopy)
    {
        Crash();
        foreach (var copy in Directory.GetFiles(mFolder, "home.db.day*"))
            if (!hasCopy)
                File.Delete(copy);
        foreach (
            var step in new[]
            {
                "UPDATE sqlite_schema SET sql = replace(sql, ' NOT NULL', ' CHECK (1)')",
                "UPDATE " + value,
                "UPDATE sqlite_schema SET sql = replace(sql, ' CHECK (1)', ' NOT NULL')",
            }
        )
        {
            using var database = new Database(Path.Combine(mFolder, "home.db"));
            database.Execute("PRAGMA foreign_keys=OFF; PRAGMA writable_schema=ON; " + step);
        }
        StartServer();
    }

    // Simulates a lost page: clears the first page of a table or an index, or the whole file if there is no such name.
    private void LosePage(string name)
    {
        var page = mServer.Database.Value<int>("SELECT rootpage FROM sqlite_schema WHERE name = @0", name);
        Crash();
        var path = Path.Combine(mFolder, "home.db");
        var file = File.ReadAllBytes(path);
        if (page > 0)
            file.AsSpan((page - 1) * 4096, 4096).Clear();
        File.WriteAllBytes(path, page > 0 ? file : []);
        StartServer();
    }

    [Test]
    public void ARescueThatIsStoppedCostsNothing()
    {
        var child = Guest("device 1").ChildList![0].UserID;
        var path = Path.Combine(mFolder, "home.db");
        mServer.DisposeAsync().AsTask().Wait();
        foreach (var copy in Directory.GetFiles(mFolder, "home.db.day*"))
            File.Delete(copy);
        var file = File.ReadAllBytes(path);
        // Damages a page other than the schema's, without which nothing could be recovered.
        var page = file.Length - 4096;
        while (file.AsSpan(page, 4096).IndexOf("CREATE TABLE"u8) >= 0)
            page -= 4096;
        file.AsSpan(page, 4096).Clear();
        File.WriteAllBytes(path, file);
        var obstacle = Directory.CreateDirectory(path + ".part");
        Assert.That(StartServer, Throws.Exception, "the new file can't be made");
        obstacle.Delete();
        StartServer();
        Assert.That(Guest("device 1").ChildList![0].UserID, Is.EqualTo(child));

        mServer.DisposeAsync().AsTask().Wait();
        File.Move(path, path + ".new");
        File.WriteAllBytes(path, file);
        StartServer();
        Assert.That(
            Guest("device 1").ChildList![0].UserID,
            Is.EqualTo(child),
            "the new file was complete, but not yet in its place"
        );
    }

    [Test]
    public void WithoutItsCopyADayGoesOn()
    {
        var child = Guest("device 1").ChildList![0].UserID;
        Directory.CreateDirectory(Path.Combine(mFolder, $"home.db.day-{DateTime.UtcNow:yyyyMMdd}.part"));
        Restart();
        Assert.That(Guest("device 1").ChildList![0].UserID, Is.EqualTo(child));
    }

    /// <summary>A file that was restored from a backup can be read-only.</summary>
    [Test]
    public void AWriteProtectedFileIsFreed()
    {
        if (OperatingSystem.IsWindows())
            return;
        var files = Array.ConvertAll(["", "-shm", "-wal"], part => Path.Combine(mFolder, "home.db" + part));
        const UnixFileMode Private = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        Assert.That(files.Select(File.GetUnixFileMode), Is.All.EqualTo(Private), "from the first start on");
        mServer.DisposeAsync().AsTask().Wait();
        foreach (var file in files)
        {
            File.AppendAllText(file, "");
            File.SetUnixFileMode(file, UnixFileMode.UserRead);
        }
        StartServer();
        Assert.That(files.Select(File.GetUnixFileMode), Is.All.EqualTo(Private));
    }

    [Test]
    public void EachStartIsAnotherDayWhileTheClockIsNotSet()
    {
        Guest("device 1");
        var today = TellDay();
        mClock = new UnsetClock();
        Restart();
        Assert.That(TellDay(), Is.EqualTo(today.AddDays(1)));
        Restart();
        Assert.That(TellDay(), Is.EqualTo(today.AddDays(2)));
        Assert.That(Register("mum@home.org", "long enough"), Is.EqualTo(MembershipUserStatus.Success), "born in 2020");
        var info = Post(
            "/Common/AuthenticationWebService.asmx/GetUserInfoByApiToken",
            ("apiToken", Parent("mum@home.org", "long enough").ChildList![0].ApiToken!)
        );
        Assert.That(((UserInfo)XmlRecords.Read(info.Text, typeof(UserInfo))!).Age, Is.Positive);
        mClock = TimeProvider.System;
        Restart();
        Assert.That(TellDay(), Is.LessThan(today.AddDays(2)), "it is set again");
    }

    /// <summary>An exception in a timer would end the game.</summary>
    [Test]
    public void AnErrorDuringMaintenanceIsOnlyLogged()
    {
        Register("mum@home.org", "long enough");
        Post(Logins + "RecoverPassword", ("email", "mum@home.org"), ("username", ""));
        var clock = new StoppedClock();
        mClock = clock;
        Restart();
        clock.IsBroken = true;
        Assert.That(mServer.RunMaintenance, Throws.Nothing);
        clock.IsBroken = false;
        Assert.That(mWarnings, Has.Some.Contain("maintenance"));
    }

    private sealed class StoppedClock : TimeProvider
    {
        public bool IsBroken { get; set; }

        public override DateTimeOffset GetUtcNow() =>
            IsBroken ? throw new IOException("no clock") : DateTimeOffset.UtcNow;
    }

    private DateTime TellDay() =>
        ((DateTime)XmlRecords.Read(Post(Content + "GetAuthoritativeTime").Text, typeof(DateTime))!).Date;

    private sealed class UnsetClock : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => new(2015, 1, 1, 0, 5, 0, TimeSpan.Zero);
    }

    private void Restart()
    {
        mServer.DisposeAsync().AsTask().Wait();
        StartServer();
    }

    [Test]
    public void AnOldDatabaseGoesOn()
    {
        mServer.DisposeAsync().AsTask().Wait();
        var path = Path.Combine(mFolder, "home.db");
        File.Delete(path);
        using (var old = new Database(path))
            old.Execute(
                File.ReadAllText(Path.Combine(ContentFolder.FindProject()!, "src/Services/Core/first-form.sql"))
            );
        StartServer();
        var child = Guest("device 1").ChildList!.Single();
        Assert.That(child.UserName, Is.EqualTo("Lina"));
        Assert.That(
            Post(Content + "GetKeyValuePair", ("apiToken", child.ApiToken!), ("pairId", "1")).Text,
            Does.Contain("<PairValue>3</PairValue>")
        );
    }

    /// <summary>A family may go back to an older version, whose tables have fewer columns.</summary>
    [Test]
    public void ColumnsOfANewerVersionAreNoObstacle()
    {
        using var database = Database.Connect(Path.Combine(mFolder, "home.db"));
        database.Open();
        foreach (
            var table in mServer.Database.Rows(
                row => row.GetString(0),
                "SELECT name FROM sqlite_schema WHERE type = 'table' AND name NOT LIKE 'sqlite_%'"
            )
        )
            Prepare($"ALTER TABLE {table} ADD COLUMN newer TEXT").ExecuteNonQuery();
        using var program = new PEReader(File.OpenRead(typeof(HomeServer).Assembly.Location));
        var texts = program.GetMetadataReader();
        var inserts = 0;
        for (var next = MetadataTokens.UserStringHandle(1); !next.IsNil; next = texts.GetNextHandle(next))
        {
            if (!texts.GetUserString(next).TrimStart().StartsWith("INSERT", StringComparison.Ordinal))
                continue;
            inserts++;
            try
            {
                Prepare(texts.GetUserString(next)).Prepare();
            }
            // Statements for a recovery read from other databases.
            catch (SqliteException e) when (!e.Message.Contains("columns", StringComparison.Ordinal)) { }
        }
        Assert.That(inserts, Is.GreaterThan(20));

        SqliteCommand Prepare(string sql)
        {
            var command = database.CreateCommand();
            command.CommandText = sql;
            return command;
        }
    }

    [Test]
    public void StepsRunOnceAndTogether()
    {
        const string Make = "CREATE TABLE toys (name TEXT); INSERT INTO toys VALUES ('ball')";
        const string Paint = "ALTER TABLE toys ADD colour TEXT DEFAULT 'red'";
        var path = Path.Combine(mFolder, "toys.db");
        string[][] versions =
        [
            [Make],
            [Make],
            [Make, Paint, "nonsense"],
            [Make, Paint],
        ];
        foreach (var steps in versions)
        {
            using var database = new Database(path);
            if (steps.Length == 3)
                Assert.That(() => database.Migrate(("toys", steps)), Throws.Exception);
            else
                database.Migrate(("toys", steps));
        }
        using var last = new Database(path);
        Assert.That(
            last.Rows(row => row.GetString(0) + row.GetString(1), "SELECT name, colour FROM toys"),
            Is.EqualTo(new[] { "ballred" })
        );
        using var copy = new Database(Directory.GetFiles(mFolder, "toys.db.before-*")[0]);
        Assert.That(copy.Rows(row => row.FieldCount, "SELECT * FROM toys"), Is.EqualTo(new[] { 1 }));
    }

    /// <summary>If two services shared a count, an older database would never get the tables of the second one.</summary>
    [Test]
    public void EachServiceCountsItsOwnSteps()
    {
        var services = typeof(Service)
            .Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(Service)) && !type.IsAbstract)
            .Select(type => (Service)Activator.CreateInstance(type)!);
        Assert.That(
            services.Where(service => service.Migrations.Length > 0).Select(service => service.MigrationsName),
            Is.Unique
        );
    }

    [TestCase("", MembershipUserStatus.Success)]
    [TestCase(
        "UPDATE accounts SET hash = '220000.?.?'",
        MembershipUserStatus.InvalidPassword,
        TestName = "the old one is spoilt"
    )]
    public void AForgottenPasswordIsMailed(string spoils, MembershipUserStatus old)
    {
        Register("mum@home.org", "long enough");
        if (spoils.Length > 0)
            mServer.Database.Execute(spoils);
        Assert.That(
            Post(Logins + "RecoverPassword", ("email", "mum@home.org"), ("username", "")).Text,
            Does.Contain("Success")
        );
        var password = ReadMailedPassword();
        Assert.That(Parent("mum@home.org", "long enough").Status, Is.EqualTo(old));
        var parent = Parent("mum@home.org", password);
        Assert.That(parent.Status, Is.EqualTo(MembershipUserStatus.Success));
        Assert.That(Directory.GetFiles(Path.Combine(mFolder, "mail")), Is.Empty, "the letter has done its work");
        Assert.That(
            new[] { password, "long enough" }.Select(word => Parent("mum@home.org", word).Status),
            Is.All.EqualTo(MembershipUserStatus.InvalidPassword)
        );
        var device = Remember(parent);
        parent = Parent("mum@home.org", device);
        Assert.That(parent.Status, Is.EqualTo(MembershipUserStatus.Success), "the device logs in by itself");
        ChangeParent(parent, new UpdateParentRequest { CurrentPassword = password, NewPassword = "chosen now" });
        Assert.That(
            Parent("mum@home.org", device).Status,
            Is.EqualTo(MembershipUserStatus.InvalidPassword),
            "the device needs the new password"
        );
        parent = Parent("mum@home.org", "chosen now");
        Assert.That(parent.Status, Is.EqualTo(MembershipUserStatus.Success));

        var move = new UpdateParentRequest { CurrentPassword = "chosen now", NewUserName = "tom@home.org" };
        Assert.That(RemoveChild(parent), Does.Contain("SUCCESS"));
        Assert.That(ChangeParent(parent, move), Does.Contain("Success"));
    }

    [Test]
    public void AMailedPasswordEndsAfterAnHour()
    {
        Register("mum@home.org", "long enough");
        Post(Logins + "RecoverPassword", ("email", "mum@home.org"), ("username", ""));
        var password = ReadMailedPassword();
        var letter = Directory.GetFiles(Path.Combine(mFolder, "mail")).Single();
        mServer.RunMaintenance();
        Assert.That(letter, Does.Exist);
        mClock = new LaterClock(TimeSpan.FromMinutes(61));
        Restart();
        Assert.That(
            new[] { password, "long enough" }.Select(word => Parent("mum@home.org", word).Status),
            Is.EqualTo(new[] { MembershipUserStatus.InvalidPassword, MembershipUserStatus.Success })
        );
        Assert.That(() => File.Exists(letter), Is.False.After(10_000, 20));
    }

    /// <summary>Returns the password with which a device logs the parent in by itself.</summary>
    private string Remember(ParentLoginInfo parent) =>
        TripleDES.DecryptUnicode(
            (string)
                XmlRecords.Read(Post(Logins + "RememberDevice", ("apiToken", parent.ApiToken!)).Text, typeof(string))!,
            Secret
        )!;

    private string ReadMailedPassword() =>
        File.ReadAllText(Directory.GetFiles(Path.Combine(mFolder, "mail")).Single())
            .Split("within an hour: ")[1]
            .Split('\r')[0];

    /// <summary>Sent through the family's mail server. If there is none, or it rejects the message, the file stays.</summary>
    [TestCase("mum@home.org", true)]
    [TestCase("mum@home.org", false)]
    [TestCase("müller@home.org", true)]
    public async Task ALetterIsSentOrStays(string address, bool isTaken)
    {
        Register(address, "long enough");
        using var listener = EnterMailServer(isSecure: false);
        var delivery = Receive(listener, isTaken);
        Post(Logins + "RecoverPassword", ("email", address), ("username", ""));
        Assert.That(await delivery, Does.Contain($"RCPT TO:<{address}>"));
        Assert.That(
            () => (Directory.GetFiles(Path.Combine(mFolder, "mail")).Length, mLetters.Count),
            Is.EqualTo(isTaken ? (0, 0) : (1, 1)).After(30_000, 20)
        );
        if (isTaken)
            return;
        Assert.That(mWarnings, Has.Some.EndsWith("nobody is …"), "without the address");
        delivery = Receive(listener, isTaken: true);
        Restart();
        Assert.That(await delivery, Does.Contain($"RCPT TO:<{address}>").And.Contain("log in"), "the next day");
        Assert.That(() => Directory.GetFiles(Path.Combine(mFolder, "mail")), Is.Empty.After(30_000, 20));
    }

    [Test]
    public async Task ALetterThatAnybodyCouldReadOnItsWayStays()
    {
        Register("mum@home.org", "long enough");
        using var listener = EnterMailServer(isSecure: true);
        var delivery = Receive(listener, isTaken: true);
        Post(Logins + "RecoverPassword", ("email", "mum@home.org"), ("username", ""));
        Assert.That(await delivery, Does.Contain("EHLO").And.Not.Contain("mum@home.org"));
        Assert.That(() => mLetters.Count, Is.EqualTo(1).After(30_000, 20));
    }

    private System.Net.Sockets.TcpListener EnterMailServer(bool isSecure)
    {
        var listener = new System.Net.Sockets.TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        File.WriteAllText(
            Path.Combine(mFolder, "mail-server.json"),
            System.Text.Json.JsonSerializer.Serialize(
                new
                {
                    Host = "127.0.0.1",
                    ((IPEndPoint)listener.LocalEndpoint).Port,
                    IsSecure = isSecure,
                    From = "zidaz@home.org",
                }
            )
        );
        return listener;
    }

    [Test]
    public void ACertificateWithoutAMailServerIsNotCalledSent()
    {
        Register("mum@home.org", "long enough");
        var child = Parent("mum@home.org", "long enough").ChildList![0];
        var reply = Post(
            "/Common/MailWebService.asmx/SendCertificateToParent",
            Signed(child.ApiToken!, ("imageFile", "AAAA"), ("emailSubject", "Harbour"))
        ).Text;
        Assert.That(reply, Does.Contain("ServiceError"));
        Assert.That(mLetters.Single(), Is.EqualTo(Directory.GetFiles(Path.Combine(mFolder, "mail"), "*.png").Single()));
    }

    private static async Task<string> Receive(System.Net.Sockets.TcpListener listener, bool isTaken)
    {
        using var client = await listener.AcceptTcpClientAsync();
        using var reader = new StreamReader(client.GetStream());
        using var writer = new StreamWriter(client.GetStream()) { NewLine = "\r\n", AutoFlush = true };
        await writer.WriteLineAsync("220 here");
        var heard = "";
        while (await reader.ReadLineAsync() is { } line)
        {
            heard += line + "\n";
            var isLetter = line == "DATA";
            await writer.WriteLineAsync(
                isLetter ? "354 go on"
                : line.StartsWith("EHLO", StringComparison.Ordinal) ? "250-here\r\n250 SMTPUTF8"
                : line.StartsWith("RCPT", StringComparison.Ordinal) && !isTaken
                    ? $"550 nobody is {line["RCPT TO:".Length..]}"
                : "250 fine"
            );
            if (!isLetter)
                continue;
            while (await reader.ReadLineAsync() is { } text and not ".")
                heard += text + "\n";
            await writer.WriteLineAsync("250 taken");
            break;
        }
        return heard;
    }
}
