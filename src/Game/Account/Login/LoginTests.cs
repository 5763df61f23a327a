namespace Zidaz.Tests;

using DEZidaz;
using DEZidaz.Content;

/// <summary>End-to-end tests of login and registration: a family's first minutes, tapped and typed against a real home server.</summary>
public class LoginTests
{
    private const string Email = "ann@example.com";

    private HeadlessGame mGame = null!;
    private string mFolder = "";

    [SetUp]
    public void Begin()
    {
        mFolder = Directory.CreateTempSubdirectory("login").FullName;
        mGame = HeadlessGame.Start(folder: mFolder);
    }

    [TearDown]
    public void End() => mGame.Dispose();

    [Test]
    public void AfterTheNameTheChildGoesAlone()
    {
        PlayAsGuest("mia");
        var guest = UserInfo.pInstance!.UserID;
        StartAgainWithoutServer(() => Stage.Scene.Name == "MainMenuZVQ");
        mGame.RunUntil(
            () => Stage.Scene.Name == "MainMenuZVQ" && !ResourceManager.pLevelLoading,
            "the game on the second start"
        );
        Assert.That((UserInfo.pInstance!.UserID, UserInfo.pInstance.Username), Is.EqualTo((guest, "Mia")));
    }

    [Test]
    public void ASlowLoginDoesNotCutOffTheWelcome()
    {
        PlayAsGuest("Mia");
        mGame.Dispose();
        mGame = HeadlessGame.Start(folder: mFolder);
        mGame.RunUntil(() => Stage.FindFirst<LoginManager>() != null, "the login");
        var login = Stage.FindFirst<LoginManager>()!;
        login.Enabled = false;
        mGame.Run(1);
        login.Enabled = true;
        mGame.RunUntil(() => UILoading.pIsWelcoming, "the welcome");
        var start = Clock.Game;
        mGame.RunUntil(() => !UILoading.pIsWelcoming, "its end");
        Assert.That(Clock.Game - start, Is.GreaterThan(1));
    }

    [TestCase(false)]
    [TestCase(true)]
    public void LostSettingsDontLoseTheChild(bool isDamaged)
    {
        PlayAsGuest("Mia");
        var guest = UserInfo.pInstance!.UserID;
        mGame.Dispose();
        var file = Path.Combine(mFolder, "game/settings.json");
        var bytes = File.ReadAllBytes(file);
        bytes[bytes.Length / 3] ^= 1;
        if (isDamaged)
            File.WriteAllBytes(file, bytes);
        else
            File.Delete(file);
        mGame = HeadlessGame.Start(folder: mFolder);
        mGame.RunUntil(() => Stage.Scene.Name == "MainMenuZVQ" && !ResourceManager.pLevelLoading, "the game");
        Assert.That(UserInfo.pInstance!.UserID, Is.EqualTo(guest));
    }

    /// <summary>A damaged disk can leave an avatar's record truncated, empty or binary, and dates with a wrong character.</summary>
    [TestCase("<?xml version=\"1.0\"?><AvatarData><Part><PartType>Le")]
    [TestCase("")]
    [TestCase("\0\0\0")]
    public void SpoiltRecordsKeepNoChildOut(string look)
    {
        PlayAsGuest("Mia");
        var guest = UserInfo.pInstance!.UserID!;
        mGame.Dispose();
        using (var database = new Zidaz.Services.Database(Path.Combine(mFolder, "home/home.db")))
        {
            database.Execute("INSERT OR REPLACE INTO looks SELECT id, CAST(@0 AS BLOB), created FROM children", look);
            database.Execute("UPDATE children SET created = '2O26'");
            database.Execute("UPDATE players SET birth = '2O20', gender = 66");
            database.Execute("UPDATE pairs SET changed = '2O26'");
            database.Execute("UPDATE steps SET owner = owner || '?'");
            database.Execute("UPDATE things SET quantity = 900000000");
            database.Execute("UPDATE things SET attributes = '<' WHERE id = (SELECT MIN(id) FROM things)");
        }
        mGame = HeadlessGame.Start(folder: mFolder);
        mGame.RunUntil(() => Stage.Scene.Name == "MainMenuZVQ" && !ResourceManager.pLevelLoading, "the game");
        mGame.RunUntil(() => AvatarData.pIsReady, "a look");
        Assert.That(UserInfo.pInstance!.UserID, Is.EqualTo(guest));
        Assert.That(AvatarData.pInstance!.Part, Is.Not.Empty);
        mGame.RunUntil(() => CommonInventoryData.pIsReady, "the bag");
        Assert.That(
            mGame.Ask(database => database.Rows(row => row.GetInt32(0), "SELECT item FROM things ORDER BY id")).Skip(1),
            Is.Not.Empty.And.All.Matches<int>(thing =>
                CommonInventoryData.pInstance!.GetQuantity(thing) is > 0 and < 1000
            ),
            "few enough to be laid out one by one"
        );
        Assert.That(KeptLook(), Is.EqualTo(look), "nobody has chosen another one");
        AvatarData.Save();
        mGame.RunUntil(() => KeptLook().EndsWith("</AvatarData>", StringComparison.Ordinal), "the new look");

        string KeptLook() => mGame.Ask(database => database.Value<string>("SELECT CAST(record AS TEXT) FROM looks"))!;
    }

    [Test]
    public void LostSettingsLeadAFamilyToItsLogin()
    {
        PlayAsGuest("Mia");
        Register("Mia");
        mGame.Dispose();
        File.Delete(Path.Combine(mFolder, "game/settings.json"));
        mGame = HeadlessGame.Start(folder: mFolder);
        AwaitPage<UILogin>();
        Shots.Save("login-known");
        Assert.That(Stage.FindFirst<UILogin>()!._TxtUsername!.pText, Is.EqualTo(Email));
        mGame.Tap("Account/RegisterTab");
        mGame.Tap("Account/Exit");
        Assert.That(Stage.FindFirst<UIGenericDB>()?._TxtDialog!.pText, Does.Contain("stop playing"));
    }

    /// <summary>The copy is older than the login that the device has stored.</summary>
    [Test]
    public void AfterGoingBackToACopyAFamilyLogsInAgain()
    {
        PlayAsGuest("Mia");
        Register("Mia");
        mGame.RunUntil(() => LoginManager.pIsRemembered, "the next start's login");
        mGame.Ask(database => database.Execute("DELETE FROM devices"));
        GameUtilities.LoadLoginLevel(false);
        AwaitPage<UILogin>();
        Assert.That(Stage.FindFirst<UIGenericDB>() == null, "nobody has typed a wrong password");
        Assert.That(Stage.FindFirst<UILogin>()!._TxtUsername!.pText, Is.EqualTo(Email));
    }

    /// <summary>The game is closed before the device has stored the new account, or before it has logged in to it.</summary>
    [TestCase(false)]
    [TestCase(true)]
    public void ARegistrationThatIsCutShortLeadsToTheLogin(bool hasHeard)
    {
        PlayAsGuest("Mia");
        var before = File.ReadAllText(Path.Combine(mFolder, "game/settings.json"));
        var witness = new SceneObject("Witness");
        witness.Keep();
        witness.Add<Witness>().File = Path.Combine(mFolder, "game/settings.json");
        Register("Mia");
        var settings = witness.Get<Witness>()!.Settings;
        mGame.Dispose();
        File.WriteAllText(Path.Combine(mFolder, "game/settings.json"), hasHeard ? settings : before);
        for (var start = 0; start < 2; start++)
        {
            mGame = HeadlessGame.Start(folder: mFolder);
            if (!hasHeard && start == 0)
                Assert.That(Dismiss(), Does.Contain("family account"));
            AwaitPage<UILogin>();
            Assert.That(Stage.FindFirst<UILogin>()!._TxtUsername!.pText, Is.EqualTo(Email));
            if (start == 0)
                mGame.Dispose();
        }
    }

    [Test]
    public void AGuestComesAlongIntoAFamilyThatLogsIn()
    {
        PlayAsGuest("Mia");
        Register("Mia");
        OpenLogin();
        mGame.Tap("Account/RegisterTab");
        FUEManager.Reset();
        StoredSettings.DeleteAll();
        mGame.Dispose();
        mGame = HeadlessGame.Start("MainMenuZVQ", mFolder);
        var guest = UserInfo.pInstance!.UserID;
        OpenLogin();
        LogIn(Email, "sunshine");
        AwaitPage<UIChildLogin>();
        Assert.That(LoginManager.pParentInfo!.ChildList!.Count, Is.EqualTo(2));
        Assert.That(LoginManager.pParentInfo.ChildList.Exists(child => child.UserID == guest));
        mGame.RunUntil(() => StoredSettings.Has(LoginManager.PasswordKey), "the device's password");
        Assert.That(
            TripleDES.DecryptUnicode(StoredSettings.GetText(LoginManager.PasswordKey), ProductConfig.pSecret),
            Does.StartWith("device:")
        );
    }

    [Test]
    public void TheFamilyKeepsWhatTheGuestHasAndGrows()
    {
        PlayAsGuest("Mia");
        var guest = UserInfo.pInstance!.UserID;
        Register("Mia");
        Assert.That(LoginManager.pParentInfo!.ChildList!.Select(child => child.UserID), Is.EqualTo(new[] { guest }));

        mGame.Tap("ChildrenPage/AddChild");
        Write("AddChildPage/Panel/ChildName", "mia");
        ChooseBirthday("AddChildPage");
        Shots.Save("login-add-child");
        mGame.Tap("AddChildPage/Panel/Add");
        Assert.That(Dismiss(), Does.Contain("Mia already exists"));
        Write("AddChildPage/Panel/ChildName", "Tom", erases: 3);
        mGame.Tap("AddChildPage/Panel/Boy");
        mGame.Tap("AddChildPage/Panel/Add");
        AwaitPage<UIChildLogin>();
        var hand = Stage.FindFirst<UIChildLogin>()!._Hand!;
        mGame.RunUntil(() => hand.IsActive, "the hand that asks who is playing");
        Shots.Save("login-family");
        mGame.Tap("ChildItem_Tom");
        Assert.That(hand.IsActive, Is.False);
        mGame.Run(1);
        mGame.Tap("ChildrenPage/Play");
        mGame.SkipTheOpening();
        mGame.RunUntil(() => Stage.FindFirst<UIFUEHello>() != null, "the first page of a new child");
        Assert.That(UserInfo.pInstance!.Username, Is.EqualTo("Tom"));
        Assert.That(
            ProductSettingsZVQ.pGrade,
            Is.EqualTo(Grade.Preschool),
            "its brother of three has a year of his own"
        );

        StartAgainWithoutServer(() => Stage.FindFirst<UIChildLogin>() is { pVisibleInHierarchy: true });
        Assert.That(Stage.FindFirst<UIChildLogin>()!.pCurrentChildData!._Info!.UserName, Is.EqualTo("Tom"));

        var ways = Stage.FindFirst<UILoginCustomSceneLoad>()!;
        ways.ProcessSceneLoad(ways.m_ButtonToSceneMappings[0]);
        mGame.RunUntil(() => Stage.Scene.Name == "ParentCenter" && !ResourceManager.pLevelLoading, "the parents' room");
        mGame.Run(1);
        Assert.That(
            Stage.Find("LessonsPage/Child")!.Get<UIDropDown>()!._DisplayWidget!.pText,
            Is.EqualTo(LoginManager.GetCurrentActiveChildName()),
            "whose progress is shown"
        );
        GameUtilities.LoadLoginLevel(false);
        AwaitPage<UIChildLogin>();
        Assert.That(Stage.FindFirst<UIChildLogin>()!.pCurrentChildData!._Info!.UserName, Is.EqualTo("Tom"));

        // A family that isn't remembered must get the login page, too, rather than a first start.
        LoginManager.pInstance!.DeleteUserCredentials();
        GameUtilities.LoadLoginLevel(false);
        AwaitPage<UILogin>();
        mGame.Dispose();
        mGame = HeadlessGame.Start(folder: mFolder);
        AwaitPage<UILogin>();
    }

    /// <summary>The first-use steps were postponed, and the registration form was opened and closed again.</summary>
    [Test]
    public void NoFormStaysBehindTheFirstSteps()
    {
        GiveName("Mia");
        mGame.Tap("PfUIGrownUpInfo/Panel/BtnLater");
        mGame.RunUntil(() => Stage.Scene.Name == "MainMenuZVQ" && !ResourceManager.pLevelLoading, "the village");
        GameUtilities.LoadLoginLevel(true);
        AwaitPage<UIRegister>();
        mGame.Tap("RegisterPage/Back");
        mGame.AwaitTheOpening();
        Assert.That(Stage.FindFirst<UIRegister>()!.pVisible, Is.False);
    }

    /// <summary>The first request has reached the server, but its reply was lost.</summary>
    [Test]
    public void AChildThatIsAddedOnceMoreIsThere()
    {
        PlayAsGuest("Mia");
        Register("Mia");
        mGame.Tap("ChildrenPage/AddChild");
        Write("AddChildPage/Panel/ChildName", "Tom");
        ChooseBirthday("AddChildPage");
        mGame.Await(done =>
            LoginManager.pInstance!.RegisterChild(
                "",
                LoginManager.pParentInfo!.ApiToken!,
                "Tom",
                new DateTime(2020, 5, 1),
                "Boy",
                false,
                false,
                done
            )
        );
        mGame.Tap("AddChildPage/Panel/Add");
        AwaitPage<UIChildLogin>();
        Assert.That(Stage.Find("ChildItem_Tom") != null);
    }

    /// <summary>The family had no room for the device's guest when its parent logged in.</summary>
    [Test]
    public void AGuestThatIsAddedLaterNeedsNoBirthday()
    {
        PlayAsGuest("Mia");
        Register("Mia");
        ParentLoginInfo? guest = null;
        LoginService.LoginGuest(
            "",
            LoginManager.pInstance!.GetValidGuestUserName(),
            "Zoe",
            "",
            Reply<ParentLoginInfo>.Then(info => guest = info),
            null,
            new UserPolicy { TermsAndConditions = true, PrivacyPolicy = true }
        );
        mGame.RunUntil(() => guest != null, "the guest");
        StoredSettings.Set(LoginManager.GuestKey, 1);
        mGame.Tap("ChildrenPage/AddChild");
        Write("AddChildPage/Panel/ChildName", "Zoe");
        mGame.Tap("AddChildPage/Panel/Add");
        AwaitPage<UIChildLogin>();
        Assert.That(
            LoginManager.pParentInfo!.ChildList!.Select(child => child.UserID),
            Does.Contain(guest!.ChildList!.Single().UserID)
        );
    }

    [Test]
    public void EveryRefusalIsExplainedAndLosesNothing()
    {
        PlayAsGuest("Mia");
        var guest = UserInfo.pInstance!.UserID;

        OpenLogin();
        Assert.That(TryToLogIn("nobody@example.com", "sunshine"), Does.Contain("no account with this email address"));
        Assert.That(StoredSettings.GetInt(LoginManager.GuestKey), Is.EqualTo(1));
        mGame.Tap("Account/RegisterTab");
        Assert.That(Stage.Find("RegisterPage/Panel/ChildName")!.Get<UIEditBox>()!.pText, Is.EqualTo("Mia"));
        FillIn("Mia");
        ChooseBirthday("RegisterPage", parts: 1);
        mGame.Tap("RegisterPage/Panel/Create");
        Assert.That(Dismiss(), Does.Contain("birthday"));
        ChooseBirthday("RegisterPage");
        mGame.StopServer();
        mGame.Tap("RegisterPage/Panel/Create");
        mGame.RunUntil(() => Stage.FindFirst<UIGenericDB>() != null, "the refusal");
        mGame.Run(6);
        Shots.Save("login-no-server");
        Assert.That(UIErrorHandler.pInstance == null, "one notice is enough");
        mGame.RestartServer();
        mGame.RunUntil(Utilities.IsConnectedToWWW, "the connection");
        Assert.That(Dismiss(), Does.Contain("Nothing is lost"));
        mGame.Tap("RegisterPage/Panel/Create");
        AwaitPage<UIChildLogin>();
        var child = LoginManager.pParentInfo!.ChildList!.Single();
        Assert.That((child.UserID, child.UserName), Is.EqualTo((guest, "Mia")));

        OpenLogin();
        Assert.That(TryToLogIn(Email, "moonlight"), Does.Contain("not the right password"));
        mGame.Tap("LoginPage/Panel/Forgot");
        Write("RecoverPage/Panel/Email", Email);
        Shots.Save("login-recover");
        mGame.Tap("RecoverPage/Panel/Send");
        Assert.That(Dismiss(byKey: true), Does.Contain("password is ready"));
        var letter = File.ReadAllText(Directory.GetFiles(Path.Combine(mFolder, "home/mail")).Single());
        Assert.That(letter, Does.Contain("To: " + Email));
        Write("LoginPage/Panel/Password", letter.Split("within an hour: ")[1].Split('\r')[0], "moonlight".Length);
        Press(KeyCode.Return);
        Assert.That(Dismiss(), Does.Contain("only works once"));
        Write("LoginPage/Panel/Password", "short");
        Press(KeyCode.Return);
        Assert.That(Dismiss(), Does.Contain("only works once"));
        Write("LoginPage/Panel/Password", "sunshine");
        Press(KeyCode.Return);
        AwaitPage<UIChildLogin>();
        mGame.Tap("ChildrenPage/Leave");
        Assert.That(Stage.FindFirst<UIGenericDB>()?._TxtDialog!.pText, Does.Contain("stop playing"));
        mGame.Tap("PfUIQuitDB/Panel/Buttons/BtnNo");

        OpenLogin();
        mGame.Tap("Account/RegisterTab");
        FillIn("Tom");
        ChooseBirthday("RegisterPage");
        mGame.Tap("RegisterPage/Panel/Create");
        Assert.That(Dismiss(), Does.Contain("already an account with this email address"));

        OpenLogin();
        LoginManager.pTestUserPolicy = true;
        LogIn(Email, "sunshine");
        mGame.Tap("Agreement/Panel/Agree");
        mGame.Run(.5f);
        Shots.Save("login-terms");
        mGame.Tap("Agreement/Panel/Ok");
        AwaitPage<UIChildLogin>();

        mGame.RunUntil(() => LoginManager.pIsRemembered, "the next start's login");
        StoredSettings.Set(LoginManager.UserNameKey, "unreadable");
        GameUtilities.LoadLoginLevel(false);
        Assert.That(Dismiss(), Does.Contain("name@mail.com"));
        AwaitPage<UILogin>();
    }

    [Test]
    public void TheFormKnowsWhatTheParentsHaveToldAboutTheGuest()
    {
        PlayAsGuest("Mia");
        UserInfo.pInstance!.BirthDate = new DateTime(DateTime.Today.Year - 5, 2, 28);
        UserInfo.pInstance.GenderID = Gender.Female;
        GameUtilities.LoadLoginLevel(true);
        AwaitPage<UIRegister>();
        mGame.Tap("Account/LoginTab");
        mGame.Tap("Account/RegisterTab");
        var page = Stage.FindFirst<UIRegister>()!;
        Assert.That(
            (page._UIDateMenu!.GetSelectedDate(), page._GenderSelectionDropDown!._DisplayWidget.pText),
            Is.EqualTo((new DateTime(DateTime.Today.Year - 5, 2, 28), "Girl"))
        );
    }

    [Test]
    public void TheFirstPageReportsAMissingServerOnce()
    {
        AwaitPage<UIFUEEnterName>();
        Write("EnterName/Panel/Name", "Mia");
        mGame.Tap("EnterName/Panel/Agree");
        mGame.StopServer();
        mGame.Tap("EnterName/Panel/Start");
        mGame.Run(6);
        Assert.That(UIErrorHandler.pInstance == null);
        mGame.RestartServer();
        Assert.That(Dismiss(), Does.Contain("isn't responding"));
    }

    [Test]
    public void AnEmptyLineAlwaysSaysWhatBelongsThere()
    {
        AwaitPage<UIFUEEnterName>();
        Write("EnterName/Panel/Name", "Mia");
        mGame.Tap("EnterName/Panel/HaveAccount");
        mGame.Tap("LoginPage/Back");
        AwaitPage<UIFUEEnterName>();
        Assert.That(Stage.Find("EnterName/Panel/Name")!.Get<TextField>()!.Placeholder!.Enabled);
    }

    [Test]
    public void BrothersAndSistersTakeTurnsByThemselves()
    {
        PlayAsGuest("Mia");
        Register("Mia");
        mGame.Tap("ChildrenPage/Play");
        mGame.RunUntil(() => Stage.Scene.Name == "MainMenuZVQ" && !ResourceManager.pLevelLoadingScreen, "the village");
        mGame.RunUntil(() => VillageChild.pFigure != null, "the avatar");
        Assert.That(
            Vector3.Distance(
                VillageChild.pFigure!.transform.Position,
                Stage.Find("PfMarker_Start")!.Transform.Position
            ),
            Is.LessThan(1),
            "it doesn't come out of the parents' gate, where the last child went in"
        );
        mGame.Tap("BtnOptions");
        mGame.Tap("PfUIOptions/BtnLogout");
        AwaitPage<UIChildLogin>();
        var page = Stage.FindFirst<UIChildLogin>()!;
        mGame.RunUntil(
            () =>
                page._UIChildSelectionMenu!.pChildWidgets[0] is UIButton { pIconSprite: { } face }
                && !page._ChildPictures.Contains(face),
            "the child's face"
        );

        mGame.StopServer();
        mGame.Tap("ChildrenPage/Play");
        mGame.RunUntil(() => Stage.FindFirst<UIGenericDB>() != null, "the refusal");
        mGame.RestartServer();
        mGame.RunUntil(Utilities.IsConnectedToWWW, "the connection");
        Dismiss();
        mGame.RunUntil(
            () => Stage.FindFirst<UIChildLogin>() is { pVisibleInHierarchy: true, pState: WidgetState.INTERACTIVE },
            "the children's page again"
        );
    }

    [TestCase(true)]
    [TestCase(false)]
    public void AFirstStepCanOfferAnAccount(bool isTaken)
    {
        AwaitPage<UIFUEEnterName>();
        FUEManager.pInstance!._FUESteps.Insert(
            0,
            new()
            {
                _Id = FUEManager.ShowRegistration,
                _Parent = true,
                _SubStep = [new() { _TemplateURL = "PfUIFUERegister" }],
            }
        );
        Write("EnterName/Panel/Name", "Mia");
        mGame.Tap("EnterName/Panel/Agree");
        mGame.Tap("EnterName/Panel/Start");
        AwaitPage<UIFUERegister>();
        var guest = UserInfo.pInstance!.UserID;
        mGame.Tap("PfUIFUERegister/Panel/Later");
        mGame.Run(.5f);
        Shots.Save("login-offer");
        mGame.Tap("PfUIFUERegister/Benefits/Panel/Buttons/" + (isTaken ? "BtnYes" : "BtnNo"));
        if (isTaken)
        {
            Write("PfUIFUERegister/Panel/Email", Email);
            Write("PfUIFUERegister/Panel/Password", "sunshine");
            mGame.Tap("PfUIFUERegister/Panel/Create");
        }
        mGame.SkipTheOpening();
        AwaitPage<UIFUEHello>();
        Guid? player = null;
        WebService.GetValidatedUserID(Reply<object>.Then(user => player = (Guid?)user), null);
        mGame.RunUntil(() => player != null, "whose game it is");
        using (Assert.EnterMultipleScope())
        {
            Assert.That(Stage.Find("PfUIFUERegister") == null);
            Assert.That(UserInfo.pInstance!.UserID, Is.EqualTo(guest));
            Assert.That(player.ToString(), Is.EqualTo(guest));
            Assert.That(LoginManager.pParentInfo!.Email == Email, Is.EqualTo(isTaken));
        }
    }

    /// <summary>Starts without a server, then taps the only button in sight until the game goes on, as a young child would.</summary>
    private void StartAgainWithoutServer(Func<bool> isThere)
    {
        mGame.Dispose();
        mGame = HeadlessGame.Start(folder: mFolder);
        mGame.RunUntil(() => Stage.Scene.Name == "Transition", "the end of the title");
        mGame.StopServer();
        mGame.RunUntil(() => Stage.Find("PfUITryAgainDB") != null, "the way on without a server");
        mGame.Run(.5f);
        Shots.Save("login-try-again");
        mGame.RestartServer();
        for (var taps = 0; taps < 12 && !isThere(); taps++)
        {
            if (Stage.Find("PfUIErrorHandler/Panel/OKBtn") != null)
                mGame.Tap("PfUIErrorHandler/Panel/OKBtn");
            else if (Stage.Find("PfUITryAgainDB") != null)
                mGame.Tap("PfUITryAgainDB/Panel/Buttons/BtnOK");
            mGame.Run(2);
        }
    }

    private void GiveName(string name)
    {
        AwaitPage<UIFUEEnterName>();
        mGame.RunUntil(() => SoundChannel.FindChannel("VO_Pool", "VOChannel")!.pClipName == "hello-name", "the voice");
        mGame.Tap("EnterName/Panel/Name");
        mGame.Type(name);
        mGame.Tap("EnterName/Panel/Age6");
        mGame.Tap("EnterName/Panel/Agree");
        mGame.Run(.5f);
        Shots.Save("login-name");
        mGame.Tap("EnterName/Panel/Start");
    }

    private void PlayAsGuest(string name)
    {
        GiveName(name);
        mGame.SkipTheOpening();
        mGame.RunUntil(() => Stage.FindFirst<UIFUEHello>() != null, "the child's own page");
        mGame.Run(1);
        Shots.Save("login-hello");
        mGame.Tap("PfUIFUEHello/Go");
        mGame.TellWhatTheChildLikes();
        mGame.RunUntil(() => Stage.Scene.Name == "MainMenuZVQ" && !ResourceManager.pLevelLoading, "the game");
        Assert.That(UserProductMap.pProductMapData!.Id, Is.EqualTo("First"), "the lessons of its age");
    }

    private void Register(string child)
    {
        mGame.RunUntil(() => Stage.FindFirst<CommonLevel>()!.pInitialized, "the village");
        mGame.Tap("GateParents");
        mGame.RunUntil(() => Stage.FindFirst<UIAgeGate>() != null, "the question for grown-ups");
        var gate = Stage.FindFirst<UIAgeGate>()!;
        foreach (var digit in gate.m_ArithmeticOperation!.pAnswer.ToString("00"))
            mGame.Tap($"PfUIAgeGate/Keys/{digit}");
        Shots.Save("login-gate");
        mGame.Tap("PfUIAgeGate/Submit");
        mGame.RunUntil(() => Stage.Scene.Name == "ParentCenter" && !ResourceManager.pLevelLoading, "the parents' room");
        mGame.Tap("Tabs/Column/Account");
        mGame.Tap("AccountTabs/TabRow/Parent");
        mGame.Tap("BtnRegister");
        AwaitPage<UIRegister>();
        // A child that has played has its lessons, so its birthday may stay empty.
        FillIn(child);
        Shots.Save("login-register");
        mGame.Tap("RegisterPage/Panel/Create");
        AwaitPage<UIChildLogin>();
    }

    private void FillIn(string child)
    {
        Write("RegisterPage/Panel/Email", Email);
        Write("RegisterPage/Panel/Password", "sunshine");
        // The name of the device's guest is filled in already.
        if (Stage.Find("RegisterPage/Panel/ChildName")!.Get<UIEditBox>()!.pText != child)
            Write("RegisterPage/Panel/ChildName", child);
        mGame.Tap("RegisterPage/Panel/Agree");
    }

    private void ChooseBirthday(string page, int parts = 3)
    {
        foreach (
            var (menu, item) in new[]
            {
                ("Year", $"YearItem_{DateTime.Today.Year - 3}"),
                ("Month", "MonthItem_March"),
                ("Day", "DayItem_3"),
            }.Take(parts)
        )
        {
            mGame.Tap($"{page}/Panel/Birthday/{menu}/Display");
            mGame.Run(.3f);
            mGame.Tap($"{page}/Panel/Birthday/{menu}/List/Viewport/Content/{item}");
        }
    }

    [Test]
    public void WhoLogsOutWhileAPlaceLoadsComesToTheLogin()
    {
        PlayAsGuest("Mia");
        StoredSettings.Delete(LoginManager.GuestKey);
        ResourceManager.LoadLevel("AvatarCreator");
        Stage.Tick();
        Assert.That(ResourceManager.pLevelLoading);
        GameUtilities.LoadLoginLevel(false);
        GameUtilities.LoadLoginLevel(true);
        Assert.That(UserInfo.pIsReady, "the place still needs its child");
        mGame.RunUntil(() => Stage.Scene.Name == "LoginGuest" && !ResourceManager.pLevelLoading, "the login scene");
        mGame.Run(2);
        Assert.That((Stage.Scene.Name, UserInfo.pIsReady), Is.EqualTo(("LoginGuest", false)));
    }

    private void OpenLogin()
    {
        if (LoginManager.pInstance is { } manager)
            manager.DeleteUserCredentials();
        else
            StoredSettings.Delete(LoginManager.UserNameKey);
        GameUtilities.LoadLoginLevel(false);
        mGame.RunUntil(() => Stage.Scene.Name == "LoginGuest" && !ResourceManager.pLevelLoading, "the login scene");
        mGame.Run(.2f);
        if (Stage.FindFirst<UIFUEEnterName>() is { pVisible: true })
            mGame.Tap("EnterName/Panel/HaveAccount");
        AwaitPage<UILogin>();
    }

    private string TryToLogIn(string email, string password)
    {
        LogIn(email, password);
        return Dismiss();
    }

    private void LogIn(string email, string password)
    {
        Write("LoginPage/Panel/Email", email);
        Press(KeyCode.Tab);
        mGame.Type(password);
        Shots.Save("login-login");
        Press(KeyCode.Return);
        mGame.Run(.3f);
        if (Stage.Find("PfUILoginWarningDB") != null)
            mGame.Tap("PfUILoginWarningDB/Panel/Buttons/BtnOK");
    }

    private void Press(KeyCode key)
    {
        Inputs.ReportKey(key, true);
        mGame.Run(.05f);
        Inputs.ReportKey(key, false);
        mGame.Run(.05f);
    }

    private string Dismiss(bool byKey = false)
    {
        // Another dialog may be in front until the connection is back.
        mGame.RunUntil(() => UI._GlobalExclusiveUI is UIGenericDB, "a dialog");
        mGame.Run(.3f);
        var text = Stage.FindFirst<UIGenericDB>()!._TxtDialog!.pText;
        Shots.Save("login-dialog");
        if (byKey)
            Press(KeyCode.Return);
        else
            mGame.Tap("PfUIGenericDB/Panel/Buttons/BtnOK");
        mGame.Run(.2f);
        return text;
    }

    private void Write(string field, string text, int erases = 0)
    {
        mGame.Tap(field);
        for (; erases > 0; erases--)
            Press(KeyCode.Backspace);
        mGame.Type(text);
    }

    private void AwaitPage<T>()
        where T : UI
    {
        mGame.RunUntil(() => Stage.FindFirst<T>() is { pVisibleInHierarchy: true }, typeof(T).Name);
        mGame.Run(.3f);
    }

    /// <summary>Records the device's settings as soon as they no longer contain a guest.</summary>
    private sealed class Witness : Component
    {
        public string File { get; set; } = "";

        public string Settings { get; private set; } = "";

        protected override void Update()
        {
            if (
                Settings.Length == 0
                && System.IO.File.ReadAllText(File) is var now
                && !now.Contains(LoginManager.GuestKey)
            )
                Settings = now;
        }
    }
}
