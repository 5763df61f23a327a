/*
 * Plays the game without a screen and checks what it keeps of ranks, profiles, logins and
 * passwords. Begin starts a game in the main menu for each test and End disposes of it, since the
 * tests change static state such as UserProfile and LoginManager. Replies arrive while frames run,
 * so a test starts a request, drives the game with RunUntil, Run or Await, and only then asserts.
 * Some tests call the services directly, others tap and type in the dialogs as a player would.
 */
namespace Zidaz.Tests;

using DEZidaz;

/// <summary>Tests of the account data that the game holds, against a real home server.</summary>
public class AccountTests
{
    private HeadlessGame mGame = null!;

    [SetUp]
    public void Begin() => mGame = HeadlessGame.Start("MainMenuZVQ");

    [TearDown]
    public void End() => mGame.Dispose();

    [Test]
    public void PointsLeadToRanks()
    {
        mGame.RunUntil(() => UserRankData.pIsReady, "the ranks");
        // The values lie at the edges: 49 and 50 points are on either side of rank 2, a negative
        // number still gives the lowest rank, and 9999 gives rank 10.
        foreach (var (points, rank) in new[] { (-1, 1), (49, 1), (50, 2), (299, 3), (9999, 10) })
            Assert.That(UserRankData.GetUserRankByValue(points).RankID, Is.EqualTo(rank), $"{points} points");
        using (Assert.EnterMultipleScope())
        {
            Assert.That(UserRankData.GetNextRank(3).RankID, Is.EqualTo(4));
            // The last rank is its own successor, while the unknown rank 11 falls back to rank 1.
            Assert.That(UserRankData.GetNextRank(10).RankID, Is.EqualTo(10));
            Assert.That(UserRankData.GetUserRank(11).RankID, Is.EqualTo(1));
            Assert.That(UserRankData.GetAttribute(3, "HEALTH", 0f, false), Is.EqualTo(1.2f));
            // The social rank is expected to yield the default passed in, 7, where the call above
            // finds 1.2 instead of its default 0.
            Assert.That(UserRankData.GetAttribute(UserRankType.SocialRank, 3, "HEALTH", 7f, true), Is.EqualTo(7));
        }

        // Points count per type: the same 160 bring the player to rank 3 but leave the pet at rank
        // 1. No frame runs before the checks, so the totals have to change at once, without
        // waiting for the server.
        UserRankData.AddPoints(160);
        UserRankData.AddPoints(UserRankType.PetRank, 160);
        UserRankData.AddPoints(UserRankType.FishingRank, 5);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(UserRankData.pInstance!.RankID, Is.EqualTo(3));
            Assert.That(UserRankData.GetUserRankByType(UserRankType.PetRank).RankID, Is.EqualTo(1));
            Assert.That(
                UserRankData.GetUserAchievementInfoByType(UserRankType.FishingRank)!.AchievementPointTotal,
                Is.EqualTo(5)
            );
        }
    }

    [Test]
    public void AnswersAndLessonsAreKept()
    {
        const int Island = 241;
        mGame.RunUntil(() => UserProfile.pProfileData != null, "the profile");
        // Before the child answers, the country is reported as -1, whereas the mood already has an
        // answer.
        Assert.That(UserProfile.pProfileData!.GetCountryAnswerID(), Is.EqualTo(-1));
        Assert.That(UserProfile.pProfileData.GetMoodAnswerID(), Is.EqualTo(288));
        UserProfile.pProfileData.SetQuestionAnswer(
            new ProfileUserAnswer(ProfileQuestionData.COUNTRY_QUESTIONS, Island),
            null,
            null
        );
        UserService.SetMasteryData(
            new MasteryData { Lesson = [new MasteryDataLesson { ActivityId = 1, LessonId = 2 }] },
            null,
            null
        );
        // Uses the same activity as the mastery data but another lesson, 3 instead of 2. The check
        // for lesson 2 at the end thus shows that the two kinds of data don't overwrite each
        // other.
        UserService.SetLessonData(
            new LessonData
            {
                Lesson =
                [
                    new LessonDataLesson
                    {
                        ActivityId = 1,
                        LessonId = 3,
                        Status = 1,
                    },
                ],
            },
            null,
            null
        );
        // Gives the three saves time to reach the server before the local profile is dropped.
        mGame.Run(.5f);

        // Loads the profile anew, so that the answer checked below comes from the server and not
        // from memory.
        UserProfile.Reset();
        UserProfile.Init();
        MasteryData? mastery = null;
        // Keeps an earlier result if the callback runs again with a reply of another type or none.
        UserService.GetMasteryData((_, _, _, reply, _) => mastery = reply as MasteryData ?? mastery, null);
        mGame.RunUntil(() => UserProfile.pProfileData != null && mastery != null, "the answers");
        Assert.That(UserProfile.pProfileData!.GetCountryAnswerID(), Is.EqualTo(Island));
        Assert.That(mastery!.Lesson!.Single().LessonId, Is.EqualTo(2));
    }

    [Test]
    public void ALoginElsewhereEndsThisOneAndLosesNothing()
    {
        new SceneObject("Watch").Add<TokenMonitor>();
        var child = LoginManager.pChildID;
        var statuses = new List<ApiTokenStatus>();
        TokenMonitor.OnTokenStatus += statuses.Add;
        TokenMonitor.ForceCheckToken();
        mGame.RunUntil(() => TokenMonitor.pHaveCheckedToken, "the good answer");

        // Logs in a second time with the same device's address, which makes the server regard the
        // first token as replaced. The reply is ignored here; the game has to learn of it from the
        // next token check.
        LoginService.LoginGuest("", LoginManager.pMacAddress, null, "en-US", (_, _, _, _, _) => { }, null, null);
        mGame.Run(.5f);
        TokenMonitor.ForceCheckToken();
        mGame.RunUntil(() => Stage.Find("PfUIGenericDB") != null, "the notice");
        mGame.Run(.5f);
        Shots.Save("account-elsewhere");
        // Compares the whole list, so a status that is missing, repeated or out of order fails the
        // test.
        Assert.That(
            statuses,
            Is.EqualTo(new[] { ApiTokenStatus.TokenValid, ApiTokenStatus.UserLoggedInFromAnotherLocation })
        );
        mGame.Tap("PfUIGenericDB/Panel/Buttons/BtnOK");
        // The login leads through the first-use steps, which this child has not completed yet.
        mGame.SkipTheOpening();
        mGame.RunUntil(() => Stage.FindFirst<UIFUEHello>() != null, "the first page");
        mGame.Run(1);
        mGame.Tap("PfUIFUEHello/Go");
        mGame.TellWhatTheChildLikes();
        mGame.RunUntil(() => Stage.Scene.Name == "MainMenuZVQ" && !ResourceManager.pLevelLoading, "the game again");
        // The new login must find the same child again instead of creating another.
        Assert.That(LoginManager.pChildID, Is.EqualTo(child));
    }

    /// <summary>
    /// Taps the button in one case and the text in the other; both have to lead to the login.
    /// </summary>
    [TestCase("Buttons/BtnOK")]
    [TestCase("TxtDialog")]
    public void AnExpiredLoginLeadsBackToTheLoginWhateverIsTapped(string tapped)
    {
        new SceneObject("Watch").Add<TokenMonitor>();
        // Hands the status straight to the monitor, since a real token would have to run out
        // first.
        TokenMonitor.ServiceEventHandler(ApiTokenStatus.TokenExpired, false);
        mGame.Run(.5f);
        mGame.Tap("PfUIGenericDB/Panel/" + tapped);
        mGame.RunUntil(() => Stage.Scene.Name == "LoginGuest", "the login");
    }

    [Test]
    public void AGuestCanJoinItsFamilyLater()
    {
        var guest = LoginManager.pChildID;
        // Leaves a mark in the guest's record, which is looked for after the guest has become a
        // child of the family.
        UserState.pPairData!.SetValueAndSave("stars", "3");
        var manager = new SceneObject("Login").Add<LoginManager>();
        manager._StartLevel = "MainMenuZVQ";
        mGame.Register(manager, 6);
        LoginManager.pLoginAsGuest = false;
        mGame.Await(done => manager.LoginParent(Family.Email, Family.Password, "", "en-US", done, null));
        Assert.That(manager.IsGuestAccountCreated());
        Assert.That(LoginManager.pParentInfo!.ChildList!, Has.Count.EqualTo(1));

        // Registers the child while the guest account exists. The guest's own ID has to appear in
        // the family's list afterwards, which shows that the account was taken over.
        mGame.Await(done =>
            manager.RegisterChild("", LoginManager.pParentInfo.ApiToken!, "Mia", default, "Girl", true, false, done)
        );
        // Logs in again to fetch the list of children as it is after the registration.
        mGame.Await(done => manager.LoginParent(Family.Email, Family.Password, "", "en-US", done, null));
        Assert.That(manager.IsGuestAccountCreated(), Is.False);
        Assert.That(LoginManager.pParentInfo.ChildList!.Exists(child => child.UserID == guest));
        // Drops the records in memory, so the stars found below have to come from the server.
        PairData.Reset();
        UserState.Reset();
        mGame.Await(done => manager.LoginChild(LoginManager.pParentInfo.ApiToken!, guest, "en-US", guest, done));
        mGame.RunUntil(() => UserState.pIsReady, "the child's record");
        Assert.That(UserState.pPairData!.GetIntValue("stars", 0), Is.EqualTo(3));
    }

    /// <summary>A child whose birthday is today belongs to the school year of its new age.</summary>
    [Test]
    public void ABirthdayChildHasTheLessonsOfItsNewAge()
    {
        var manager = new SceneObject("Login").Add<LoginManager>();
        mGame.Register(manager, 6);
        mGame.Await(done => manager.LoginParent(Family.Email, Family.Password, "", "en-US", done, null));
        // Each child is born this many years ago to the day. An age that counted the birthday only
        // from tomorrow would put the child of 6 into Kindergarten instead of First.
        var years = new[] { 5, 6, 7 };
        foreach (var age in years)
            mGame.Await(done =>
                manager.RegisterChild(
                    "",
                    LoginManager.pParentInfo!.ApiToken!,
                    $"Child{age}",
                    DateTime.Today.AddYears(-age),
                    "Girl",
                    false,
                    false,
                    done
                )
            );
        // The grades are read from the parent's list, which has to be fetched again after the
        // registrations.
        mGame.Await(done => manager.LoginParent(Family.Email, Family.Password, "", "en-US", done, null));
        Assert.That(
            years.Select(age =>
                LoginManager.pParentInfo!.ChildList!.Find(child => child.UserName == $"Child{age}")!.Grade
            ),
            Is.EqualTo(new[] { Grade.Kindergarten, Grade.First, Grade.Second })
        );
    }

    [Test]
    public void AProfileThatArrivesAfterALogoutIsDropped()
    {
        mGame.RunUntil(() => UserProfile.pProfileData != null, "the profile");
        // Resets once more while the request of Init is still under way. The second that follows
        // lets the reply arrive, and it must not fill the profile of a player who has logged out.
        UserProfile.Reset();
        UserProfile.Init();
        UserProfile.Reset();
        mGame.Run(1);
        Assert.That(UserProfile.pProfileData, Is.Null);
        // Dropping the late reply must not keep a later request from succeeding.
        UserProfile.Init();
        mGame.RunUntil(() => UserProfile.pProfileData != null, "the next one");
    }

    /// <summary>A login starts the loading several times. A second profile would undo what the child has changed by then.</summary>
    [Test]
    public void ALoginAsksForTheProfileOnce()
    {
        var manager = new SceneObject("Login").Add<LoginManager>();
        // Keeps the manager from starting by itself, so that the two calls of InitComponents are
        // what is tested.
        manager.Enabled = false;
        mGame.RunUntil(() => UserProfile.pProfileData != null, "the profile");
        UserProfile.Reset();
        manager.InitComponents();
        mGame.RunUntil(() => UserProfile.pProfileData != null, "that of the login");
        var profile = UserProfile.pProfileData;
        manager.InitComponents();
        mGame.Run(1);
        // Compares the object itself: a second profile with equal content would fail, too.
        Assert.That(UserProfile.pProfileData, Is.SameAs(profile));
    }

    /// <summary>The device stores only a random password, so the server has to check what the parent types.</summary>
    [Test]
    public void TheServerKnowsAGrownUpsPassword()
    {
        var manager = new SceneObject("Login").Add<LoginManager>();
        mGame.Register(manager, 6);
        LoginManager.pUserName = Family.Email;
        var isOpen = false;
        // Passes a random password as the known one, so what is typed can match only on the
        // server.
        UIPasswordConfirmationDB.Init("", DevicePassword.Invent(), () => isOpen = true, null);
        Answer("moonlight");
        mGame.Tap("PfUIGenericDB/Panel/Buttons/BtnOK");
        Assert.That(isOpen, Is.False);
        Answer(Family.Password);
        Assert.That(isOpen);

        // Failed attempts by a child lock the account for a while. The dialog must say so instead of blaming the password.
        isOpen = false;
        var guesses = 0;
        // Uses up the permitted attempts directly at the service. The test waits for all ten
        // replies, so that the lock is in place before the dialog is tried.
        for (var i = 0; i < 10; i++)
            LoginService.AuthenticateUser(Family.Email, "guess", Reply<bool>.Then(_ => guesses++), null);
        mGame.RunUntil(() => guesses == 10, "the guesses' answers");
        UIPasswordConfirmationDB.Init("", DevicePassword.Invent(), () => isOpen = true, null);
        Answer(Family.Password);
        // Even the right password is met with the notice about waiting.
        Assert.That(Stage.FindFirst<UIGenericDB>()!._TxtDialog!.pText, Does.Contain("few minutes"));

        // Submits a password and waits for either outcome, the opened door or a message. Both must
        // be absent beforehand, or the wait would end at once; hence the tap on OK and the reset
        // of isOpen between calls.
        void Answer(string typed)
        {
            var dialog = Stage.FindFirst<UIPasswordConfirmationDB>()!;
            dialog._PasswordField!.pText = typed;
            dialog.pEventReceiver.TriggerOnClick(dialog._SubmitButton!, null);
            mGame.RunUntil(() => isOpen || Stage.FindFirst<UIGenericDB>() != null, "the server's answer");
            mGame.Run(.3f);
            Shots.Save("password");
        }
    }

    [Test]
    public void WhoForgotThePasswordGetsAnotherByMail()
    {
        var manager = new SceneObject("Login").Add<LoginManager>();
        mGame.Register(manager, 6);
        mGame.Await(done => manager.LoginParent(done));
        var isOpen = false;
        Ask();
        mGame.Tap("BtnForgot");
        mGame.RunUntil(() => Stage.FindFirst<UIAgeGate>() != null, "the question that no child can answer");
        mGame.Run(.3f);
        // Types the answer to the sum digit by digit: '7' is 7 places after '0' and so becomes the
        // key Digit7.
        foreach (var digit in $"{Stage.FindFirst<UIAgeGate>()!.m_ArithmeticOperation!.pAnswer}")
            Finger.Strike(KeyCode.Digit0 + (digit - '0'));
        Finger.Strike(KeyCode.Return);
        mGame.Tap("PfUIGenericDB/Panel/Buttons/BtnOK");
        // The home server queues the path of a letter that it could not send, so the test can read
        // it like the parent would.
        Assert.That(mGame.Home.UnsentEmails.TryDequeue(out var letter));
        Ask();
        mGame.Run(.3f);
        // Cuts the password out of the letter: it stands between the words before it and the end
        // of that line.
        mGame.Type(File.ReadAllText(letter!).Split("within an hour: ")[1].Split('\r')[0]);
        Finger.Strike(KeyCode.Return);
        mGame.Tap("PfUIGenericDB/Panel/Buttons/BtnOK");
        // The mailed password is accepted only as a way to choose another, so the door stays shut.
        Assert.That(isOpen, Is.False, "first a new one is chosen");
        mGame.Run(.3f);
        // A password that is too short brings up a message and leaves the choice open for the next
        // attempt.
        mGame.Type("short");
        Finger.Strike(KeyCode.Return);
        mGame.Tap("PfUIGenericDB/Panel/Buttons/BtnOK");
        mGame.Run(.3f);
        mGame.Type("starlight");
        Finger.Strike(KeyCode.Return);
        mGame.RunUntil(() => isOpen, "the door");
        Assert.That(LoginManager.pPassword, Is.EqualTo("starlight"));

        // Reads the stored password at the time of the call, so a second call takes account of
        // changes.
        void Ask() => UIPasswordConfirmationDB.Init("", LoginManager.pPassword, () => isOpen = true, null);
    }
}
