/*
 * Plays through the parents' pages by taps and typing in a game without a screen, and checks what
 * the pages, the game's memory and the server's database hold afterwards. Begin builds the family
 * anew for each test, and Enter logs a child in and loads the rooms. The helpers at the end tap
 * through tabs, lists and dialogs, and mostly wait until the next step can be seen. Several tests
 * stop the server on purpose, then restart it and let the game run on before they use it again.
 */
namespace Zidaz.Tests;

using DEZidaz;
using DEZidaz.Certificate;
using DEZidaz.Content;
using DEZidaz.ParentCenter;

/// <summary>Tests of the parents' area with a family of two children, against a real home server.</summary>
public class RoomsTests
{
    private HeadlessGame mGame = null!;
    private string mTom = "";
    private string mMia = "";

    /// <summary>
    /// Looked up at each use, since Enter loads the scene again and a kept page would belong to the
    /// old one.
    /// </summary>
    private static UIAssignmentMain Given => Stage.FindFirst<UIAssignmentMain>()!;

    /// <summary>
    /// Reads the list anew each time, so it can be used in the conditions of RunUntil.
    /// </summary>
    private static string[] Titles => [.. Given.m_AssignmentsMenu.pChildWidgets.Select(item => item.pText)];

    /// <summary>Tom is the active child, and has completed the first four lessons.</summary>
    [SetUp]
    public void Begin()
    {
        mGame = HeadlessGame.Start("ParentCenter");
        var manager = new SceneObject("Login").Add<LoginManager>();
        // The manager has to outlive the change of scene in Enter, which looks it up again.
        manager.Owner.Keep();
        manager._StartLevel = "ParentCenter";
        mGame.Register(manager, 4);
        LoginManager.pLoginAsGuest = false;
        // RegisterChild needs the token that this login puts into pParentInfo.
        mGame.Await(done => manager.LoginParent(Family.Email, Family.Password, "", "en-US", done, null));
        mGame.Await(done =>
            manager.RegisterChild(
                "",
                LoginManager.pParentInfo!.ApiToken!,
                "Mia",
                DateTime.Today.AddYears(-6),
                "Girl",
                false,
                false,
                done
            )
        );
        // Logs in again after Mia was registered, because the IDs of both children are read from
        // the parent's list of children. Find fails on a null if a name isn't there.
        mGame.Await(done => manager.LoginParent(Family.Email, Family.Password, "", "en-US", done, null));
        mTom = Find("Tom");
        mMia = Find("Mia");
        // The row must exist before Enter, which drops the cached progress and loads it again. The
        // SELECT supplies Tom's database ID for his guid, so with an unknown guid nothing would be
        // inserted.
        mGame.Ask(database =>
            database.Execute(
                "INSERT INTO game_results SELECT id, 'P-1-5-1', 1, 80, 4, 1, 5, 60, 1, '2026-01-01' FROM children WHERE guid = @0",
                mTom
            )
        );
        Enter(mTom);

        static string Find(string name) =>
            LoginManager.pParentInfo!.ChildList!.Find(child => child.UserName == name)!.UserID!;
    }

    [TearDown]
    public void End() => mGame.Dispose();

    [Test]
    public void LessonsAreGivenAndTakenBack()
    {
        Open("Assignments");
        mGame.RunUntil(
            () => Given.pStateInHierarchy == WidgetState.INTERACTIVE && Given.m_LessonAssignInstruction.pVisible,
            "Tom's lessons"
        );
        ChooseCounting();
        // The first attempt to give the lessons has to fail, to show that the choice survives it.
        mGame.StopServer();
        mGame.Tap("BtnGive");
        Confirm("BtnOK");
        mGame.RestartServer();
        Assert.That(
            Stage.FindFirst<UISelectedLessonsMenu>()!.pChildWidgets,
            Has.Count.EqualTo(2),
            "what was ticked stays"
        );
        // Time passes before the second attempt, and the picker must again be the UI that takes
        // all input. While a notice has that role, a tap on the button would be lost.
        mGame.Run(12);
        mGame.RunUntil(() => UI._GlobalExclusiveUI is UIAssignmentSkillTree, "the end of the notice");
        mGame.Tap("BtnGive");
        mGame.RunUntil(() => Titles.Length == 2, "the lessons");
        Assert.That(Titles, Is.EqualTo(new[] { "Count to three", "Count to five" }));

        // Mia has neither made any progress nor got any lessons.
        Choose(Given.m_UIChildSelection, "Mia");
        mGame.RunUntil(() => Given.m_TutorialNotYetCompleted.pVisible, "Mia's page");
        // Compares both values at once: no lessons in the list, and a button that can't be used.
        Assert.That((Titles.Length, Given.m_AssignLessonsButton.pState), Is.EqualTo((0, WidgetState.DISABLED)));
        Choose(Given.m_UIChildSelection, "Tom");
        // Tom's titles alone wouldn't be enough, as the page must also take taps for the next
        // steps.
        mGame.RunUntil(
            () => Titles.Length == 2 && Given.pStateInHierarchy == WidgetState.INTERACTIVE,
            "Tom's lessons again"
        );
        Shots.Save("parents-given");

        mGame.Tap("GivenList/Viewport/Content/Count to five");
        mGame.Tap("BtnTakeBack");
        Confirm("BtnYes");
        mGame.RunUntil(() => Titles.Length == 1, "one lesson less");

        // Removing one child doesn't affect the others.
        LoginService.DeleteProfile(mMia, (_, _, _, _, _) => { }, null);
        // Mia was deleted through the service and not through the account page, so the list of
        // children still offers her.
        Enter(mTom);
        var report = Stage.FindFirst<UIPackProgression>()!;
        Choose(report._ChildSelectedWidget, "Mia");
        Confirm("BtnOK");
        // Her progress can't be loaded any more, so after the notice the list must be back at Tom,
        // whose lessons the page still shows.
        Assert.That(report._ChildSelectedWidget.pSelectedWidget!.pText, Is.EqualTo("Tom"));
    }

    [Test]
    public void WhoHasGoneToAnotherPageWhileChoosingBeginsAnew()
    {
        OpenLessons();
        ChooseCounting();
        Open("Certificates");
        // The picker takes all input while it is open. If it kept that role after its page was
        // left, nothing on the other pages would react.
        Assert.That(UI._GlobalExclusiveUI == null, "the page answers");
        OpenLessons();
        Assert.That(Given.pChildName, Is.EqualTo("Tom"));
        // The same two lessons are chosen once more after the return, and exactly these two must
        // be given.
        ChooseCounting();
        mGame.Tap("BtnGive");
        mGame.RunUntil(() => Titles.Length == 2, "the lessons");
        mGame.Tap("BtnChoose");
        mGame.Tap("BtnBack");
        // The picker is open again when the button is tapped, so this also shows that leaving
        // works from there.
        mGame.RunUntil(() => Stage.Scene.Name == GameConfig.GetKeyData("MainMenuScene"), "the village");
    }

    /// <summary>The lessons can be assigned from any of the lists, and nothing stays ticked for the next child.</summary>
    [Test]
    public void LessonsOfSeveralTopicsAreGivenTogether()
    {
        OpenLessons();
        ClickTwice("BtnChoose");
        ClickTwice("SubjectLevel/Viewport/Content/Math");
        ClickTwice("TopicLevel/Viewport/Content/Numbers");
        // One lesson is ticked here and one in another topic below. The steps between them go up
        // through the row of the way, so the first tick must survive a change of list.
        mGame.Tap("LessonView/LessonContent/Count to three");
        ClickTwice("WayRow/Math");
        ClickTwice("TopicLevel/Viewport/Content/Shapes and colors");
        mGame.Tap("LessonView/LessonContent/Circle, square, triangle");
        ClickTwice("WayRow/All subjects");
        // Goes on from the list of subjects, where no lesson can be seen, although two are ticked.
        ClickTwice("BtnNext");
        Assert.That(Stage.Find("SubjectLevel")!.Get<UISelectableMenu>()!.pVisible, Is.False);
        mGame.Tap("BtnGive");
        mGame.RunUntil(() => Titles.Length == 2, "the lessons");
        ClickTwice("BtnChoose");
        // With nothing ticked there is nothing to go on with. The check passes if the button is
        // inactive and also if it doesn't exist.
        Assert.That(Stage.Find("BtnNext")?.IsActive, Is.Not.True);
    }

    [Test]
    public void MoreThanFiveLessonsAreRefusedOnce()
    {
        // Four lessons are given already, so the first tick makes five and is accepted, while the
        // second would make six and brings the notice. That is why one lesson is selected at the
        // end.
        GiveTom("P.WD.1", "P.WD.2", "P.WD.3", "P.WD.4");
        OpenLessons();
        TickCounting();
        mGame.RunUntil(() => Stage.FindFirst<UIGenericDB>() != null, "the notice");
        mGame.Run(.5f);
        // The second click lands where the button was, after the notice has closed. It must
        // neither tick the lesson there nor bring the notice back.
        ClickTwice("PfUIGenericDB/Panel/Buttons/BtnOK");
        Assert.That(Stage.FindFirst<UIGenericDB>() == null, "the lesson below the button isn't ticked");
        Assert.That(AssignmentSkillTree.SelectedSkillsToAssign, Has.Count.EqualTo(1));
    }

    [Test]
    public void TheAccountCanBeChanged()
    {
        Open("Account");
        var page = Stage.FindFirst<UIUserAccount>()!;
        mGame.RunUntil(() => page._UserProfileDetails._Name.pText == "Tom", "Tom's details");
        // Nothing has been changed yet, so there is nothing to save.
        Assert.That(page._UpdateChildInformation.pState, Is.EqualTo(WidgetState.DISABLED));
        // Differs from the sister's name only in its capital, and must still be refused.
        Write(page._UserProfileDetails._Name, "mia");
        mGame.Tap("BtnSaveChild");
        Assert.That(Note("ChildName"), Is.EqualTo("Another of your children has this name."));
        Shots.Save("parents-account");
        Write(page._UserProfileDetails._Name, "thomas");
        // Takes the birthday away and then gives only a month. Such a date can't be saved, but the
        // rest is, and the dialog has to say so.
        page._UserProfileDetails.SetDOB(default, false);
        Choose(page._UserProfileDetails._DOB._MonthMenu!, "February");
        mGame.Tap("BtnSaveChild");
        mGame.RunUntil(
            () => Stage.FindFirst<UIGenericDB>()?._TxtDialog!.pText.Contains("except for the birthday") == true,
            "what is missing"
        );
        Confirm("BtnOK");
        // Now the date is complete, and the school year changes in the same save.
        page._UserProfileDetails.SetDOB(new DateTime(2021, 2, 28), true);
        Choose(page._UserProfileDetails._SchoolYear, "Age 5");
        Shots.Save("parents-year");
        mGame.Tap("BtnSaveChild");
        Confirm("BtnOK");
        // The name must have reached the game's memory, the page and the database. In this scope,
        // a failure of one check doesn't hide the others.
        using (Assert.EnterMultipleScope())
        {
            // It was typed as "thomas", so the capital is expected to be added on the way.
            Assert.That(LoginManager.GetCurrentActiveChildName(), Is.EqualTo("Thomas"));
            Assert.That(page._SelectChild.pSelectedWidget!.pText, Is.EqualTo("Thomas"));
            Assert.That(
                mGame.Ask(database =>
                    database.Value<string>(
                        "SELECT name || ' ' || birth FROM players p JOIN children c ON c.id = p.child WHERE guid = @0",
                        mTom
                    )
                ),
                Is.EqualTo("Thomas 2021-02-28")
            );
        }

        Open("Lessons");
        // The lessons were loaded before for the old year, so the page has to fetch them again
        // after the change. Waiting for a lesson of the new year proves that it did.
        mGame.RunUntil(
            () =>
                Stage.FindFirst<UIPackProgression>() is { } report
                && report._PackMenu.pChildWidgets.Exists(lesson => lesson.pText == "First sounds"),
            "the lessons of his new year"
        );
        Assert.That(
            Stage.FindFirst<UIPackProgression>()!._ChildSelectedWidget.pSelectedWidget!.pText,
            Is.EqualTo("Thomas")
        );
        Open("Account");
        mGame.Tap("AccountTabs/TabRow/Parent");
        Write(page._ParentProfile._FirstName, "Ann");
        // With only an invented device password in memory, the game can't confirm the change by
        // itself, so the parent is asked for the password.
        LoginAgainByItself();
        mGame.Tap("BtnSaveParent");
        WritePassword();
        Confirm("BtnOK");
        Write(page._ParentProfile._Email, "ann@");
        Assert.That(page._UpdateParentInformation.pState, Is.EqualTo(WidgetState.DISABLED), "half an address");
        // A new address needs the password even if the game knows it: it decides who can log in.
        Write(page._ParentProfile._Email, "anna@example.com");
        mGame.Tap("BtnSaveParent");
        WritePassword();
        Confirm("BtnOK");
        // Each row breaks one rule, and its last value names the field whose note must say so: a
        // wrong old password, a repetition with a missing letter, a new password equal to the old
        // one, and one of only four letters.
        foreach (
            var (old, wanted, again, note) in new[]
            {
                ("moon", "starlight", "starlight", "OldPassword"),
                (Family.Password, "starlight", "starligt", "ConfirmPassword"),
                (Family.Password, Family.Password, Family.Password, "NewPassword"),
                (Family.Password, "star", "star", "NewPassword"),
            }
        )
        {
            WritePasswords(old, wanted, again);
            mGame.Tap("BtnSavePassword");
            Assert.That(Note(note), Is.Not.Empty, $"{old} {wanted} {again}");
        }
        Shots.Save("parents-password");
        // The loop above ran while the game knew the password. Now it doesn't, so the wrong old
        // one can be refused only by the server, and the note comes later.
        LoginAgainByItself();
        WritePasswords("moon", "starlight", "starlight");
        mGame.Tap("BtnSavePassword");
        mGame.RunUntil(() => Note("OldPassword").Length > 0, "the server's no");
        WritePasswords(Family.Password, "starlight", "starlight");
        mGame.Tap("BtnSavePassword");
        Confirm("BtnOK");
        LoginServiceResponse? login = null;
        // Logs in with the new address and the new password, which proves that both changes
        // reached the server. The first answer is kept and ends the wait.
        Stage
            .FindFirst<LoginManager>()!
            .LoginParent("anna@example.com", "starlight", "", "en-US", answer => login ??= answer, null);
        mGame.RunUntil(() => login != null, "the new login");
        Assert.That((login!._Status, LoginManager.pParentInfo!.FirstName), Is.EqualTo((true, "Ann")));

        // A device that still has the old address can log in, and gets the new one.
        LoginManager.SaveUserCredentials();
        mGame.RunUntil(() => LoginManager.pIsRemembered, "the device's password");
        var manager = Stage.FindFirst<LoginManager>()!;
        manager.IsUserInfoSaved();
        // Uses the old address together with the password that the manager holds. The login must
        // succeed and replace the address in pUserName.
        mGame.Await(done => manager.LoginParent(Family.Email, LoginManager.pPassword, "", "en-US", done, null));
        Assert.That(LoginManager.pUserName, Is.EqualTo("anna@example.com"));
        LoginManager.pPassword = "starlight";
        // Saving is still on its way when the credentials are deleted in the next call. An answer
        // that comes afterwards must not bring them back, hence the second of waiting before the
        // check.
        LoginManager.SaveUserCredentials();
        manager.DeleteUserCredentials();
        mGame.Run(1);
        Assert.That(LoginManager.pIsRemembered, Is.False, "who logs out meanwhile is forgotten");

        // Simulates an automatic login, after which the game knows only the device token.
        static void LoginAgainByItself() => LoginManager.pPassword = DevicePassword.Invent();

        void WritePasswords(string old, string wanted, string again)
        {
            Write(page._ParentProfile._OldPassword, old);
            Write(page._ParentProfile._NewPassword, wanted);
            Write(page._ParentProfile._ConfirmPassword, again);
        }
    }

    [Test]
    public void TheNextYearIsOfferedUntilItIsChosen()
    {
        // Begin has already entered with Tom, so his progress in memory lacks this result. He has
        // to enter again after the insert.
        mGame.Ask(database =>
            database.Execute(
                "INSERT INTO game_results SELECT id, 'P-4-7-5', 1, 80, 4, 1, 5, 60, 1, '2026-01-01' FROM children WHERE guid = @0",
                mTom
            )
        );
        UserProductMap.Reset();
        Enter(mTom);
        // Fetched after Enter, as the scene is new from then on. MoveTomToNextYear stays in this
        // scene, so the same widget can be checked at the end.
        var words = Stage.Find("TxtFinished")!.Get<UIWidget>()!;
        mGame.RunUntil(() => words.pText.Contains("choose the next year", StringComparison.Ordinal), "the way on");
        Assert.That(words.pText, Does.Contain("Tom's"), "who is meant, while Mia's account is open");
        MoveTomToNextYear();
        mGame.RunUntil(() => words.pText.Length == 0, "the lessons of the next year");
    }

    [Test]
    public void AChildCanBeRemoved()
    {
        var report = Stage.FindFirst<UIPackProgression>()!;
        // Removes the child that is shown but doesn't play, as Tom remains the active one. The
        // game can therefore stay in the rooms.
        Choose(report._ChildSelectedWidget, "Mia");
        mGame.RunUntil(
            () => report._PackMenu.pChildWidgets.Exists(lesson => lesson.pText == "Where things belong"),
            "the lessons of Mia's year"
        );
        Open("Account");
        var page = Stage.FindFirst<UIUserAccount>()!;
        mGame.RunUntil(() => page._UserProfileDetails._Name.pText == "Mia", "Mia's details");
        // Puts down traces of both children, so that the test sees not only that Mia's go but also
        // that Tom's stay.
        StoredSettings.Set("Visited" + mMia, 1);
        StoredSettings.Set("Visited" + mTom, 1);
        // The name of a cached picture doesn't tell whose it is, so the whole folder is expected
        // to be emptied. Unsent drawings carry the child's ID, and only Mia's may go.
        Files.Write("/cache/ImageData/Drawing.0.1.png", "painted by Mia or Tom");
        Files.Write($"/data/unsent/{mMia}.Drawing.1.png", "painted by Mia");
        Files.Write($"/data/unsent/{mTom}.Drawing.1.png", "painted by Tom");
        mGame.Tap("BtnRemoveChild");
        Confirm("BtnYes");
        WritePassword();
        // The page must move on to the child that is left, without anyone choosing him.
        mGame.RunUntil(() => page._UserProfileDetails._Name.pText == "Tom", "Tom's details");
        Assert.That(
            mGame.Ask(database => database.Value<int>("SELECT COUNT(*) FROM children WHERE guid = @0", mMia)),
            Is.EqualTo(0)
        );
        using (Assert.EnterMultipleScope())
        {
            Assert.That(StoredSettings.Has("Visited" + mMia), Is.False);
            Assert.That(StoredSettings.Has("Visited" + mTom));
            Assert.That(Files.List("/cache/ImageData"), Is.Empty);
            Assert.That(Files.List("/data/unsent"), Is.EqualTo(new[] { $"/data/unsent/{mTom}.Drawing.1.png" }));
        }
        Open("Lessons");
        // The lessons page last showed Mia, so it has to change its selection too.
        Assert.That(report._ChildSelectedWidget.pSelectedWidget!.pText, Is.EqualTo("Tom"));
    }

    /// <summary>The game can't go on with a child that is gone, and a family without children has nobody to log in.</summary>
    [Test]
    public void RemovingTheChildThatPlaysLeadsToTheLogin([Values] bool isOnlyChild)
    {
        // Runs once for each value of the parameter. The login has to be remembered first, or the
        // check at the end couldn't tell whether it was forgotten.
        LoginManager.SaveUserCredentials();
        mGame.RunUntil(() => LoginManager.pIsRemembered, "the device's password");
        // Makes Tom an only child in the game's memory alone. The server still knows Mia, so this
        // covers what the game decides from its own list.
        if (isOnlyChild)
            LoginManager.pParentInfo!.ChildList!.RemoveAll(child => child.UserID == mMia);
        Open("Account");
        var page = Stage.FindFirst<UIUserAccount>()!;
        mGame.RunUntil(() => page._UserProfileDetails._Name.pText == "Tom", "Tom's details");
        mGame.Tap("BtnRemoveChild");
        Confirm("BtnYes");
        WritePassword();
        mGame.RunUntil(() => Stage.Scene.Name == "LoginGuest", "the login");
        // With a child left, the device stays logged in to the family. Without one, the login is
        // forgotten.
        Assert.That(LoginManager.pIsRemembered, Is.Not.EqualTo(isOnlyChild));
    }

    [Test]
    public void WhoHasNotDressedYetLooksAsItsParentsSay()
    {
        mGame.RunUntil(() => AvatarData.pIsReady, "Tom's look");
        // Tom has saved no look of his own, so his gender can only come from his account.
        Assert.That(AvatarData.GetGender(), Is.EqualTo(Gender.Male));
        Open("Account");
        var details = Stage.FindFirst<UIUserAccount>()!._UserProfileDetails;
        mGame.RunUntil(() => details._Name.pText == "Tom", "Tom's details");
        Choose(details._Gender, "Girl");
        mGame.Tap("BtnSaveChild");
        Confirm("BtnOK");
        // The look may be loaded again after the save, so both are awaited: that it is ready and
        // that it has changed.
        mGame.RunUntil(() => AvatarData.pIsReady && AvatarData.GetGender() == Gender.Female, "the other look");
        // The picture was taken of the old look, so it must leave the cache and be made anew.
        Assert.That(AvatarPhotoManager.pInstance!.pPictureCache, Does.Not.ContainKey(mTom), "the picture of a boy");
    }

    /// <summary>Certificates of pets take their owner's name from its look.</summary>
    [Test]
    public void WhoHasDressedHasItsNewNameToo()
    {
        mGame.RunUntil(() => AvatarData.pIsReady, "Tom's look");
        // From here on the server has a look of Tom's own, with the old name in it. The test needs
        // this, since a new name in the account has to get into that record as well.
        AvatarData.Save();
        mGame.RunUntil(() => !AvatarData.pIsUnsaved, "the save");
        Open("Account");
        var details = Stage.FindFirst<UIUserAccount>()!._UserProfileDetails;
        mGame.RunUntil(() => details._Name.pText == "Tom", "Tom's details");
        Write(details._Name, "Theo");
        mGame.Tap("BtnSaveChild");
        Confirm("BtnOK");
        Assert.That(AvatarData.pInstance!.DisplayName, Is.EqualTo("Theo"), "at once");
        // Drops the look from memory, so that the second check reads what the server has stored
        // and not the value that was just checked.
        AvatarData.Reset();
        Enter(mTom);
        mGame.RunUntil(() => AvatarData.pIsReady, "the look that the server knows");
        Assert.That(AvatarData.pInstance!.DisplayName, Is.EqualTo("Theo"), "the next time");
    }

    /// <summary>The next school year has other achievements, so rewards of the old one couldn't be collected there.</summary>
    [Test]
    public void WhatWaitsForAChildIsGivenWhenItsSchoolYearChanges()
    {
        ResourceManager.LoadLevel("MainMenuZVQ");
        mGame.RunUntil(() => AchievementManager.pIsReady && !ResourceManager.pLevelLoadingScreen, "Tom's titles");
        // Kept from the old year, because its trophy is looked up after the change.
        var title = AchievementManager.pAchievementInfoList[0];
        AchievementManager.SetAchievement(title._ID, 50);
        // Waits until three rewards can be collected. Nobody collects them, so a trophy that turns
        // up later was given by the change of year.
        mGame.RunUntil(() => AchievementManager.GetRedeemableRewardCount(title) == 3, "a trophy that waits");
        // Goes back from the main menu to the parents' rooms, where the school year can be
        // changed.
        Enter(mTom);
        MoveTomToNextYear();
        mGame.RunUntil(
            () => AchievementManager.GetRewardedTrophyItemList().Contains(title._TrophyRewardItemID),
            "the trophy on its shelf"
        );
    }

    [Test]
    public void WhatWasEarnedInAnotherYearIsStillThere()
    {
        // Stores the dates of two finished lands, each under a key of land and year. Tom's results
        // don't cover these lands, so the page has to go by the dates.
        UserState.pPairData!.SetValueAndSave("ForestSecond", "05-01-2026");
        UserState.pPairData.SetValueAndSave("BeachPreschool", "05-02-2026");
        Open("Certificates");
        mGame.Run(1);
        Assert.That(
            Stage.Find("FinishedLands/Row/Beach")!.Get<UIWidget>()!.pState,
            Is.EqualTo(WidgetState.INTERACTIVE),
            "an update has made the land longer"
        );
        var years = Stage.Find("YearOfCertificates")!.Get<UIDropDown>()!;
        var forest = Stage.Find("FinishedLands/Row/Forest")!.Get<UIWidget>()!;
        // The list of years starts with Tom's present one, where the forest has no date. It gets
        // one only when the other year is chosen below.
        Assert.That((years._DisplayWidget.pText, forest.pState), Is.EqualTo(("Ages 3 to 4", WidgetState.DISABLED)));
        Choose(years, "Ages 7 to 8");
        Shots.Save("parents-certificates");
        mGame.Tap("FinishedLands/Row/Forest");
        mGame.RunUntil(() => Stage.FindFirst<UICertificate>() != null, "the certificate");
        // Shows that the certificate carries the stored date and not the current day.
        Assert.That(Stage.FindFirst<UICertificate>()!.pData!._Date, Is.EqualTo("05-01-2026"));
        mGame.Tap("PfUICertificate/BtnNext");
        Choose(Stage.Find("ChildOfCertificates")!.Get<UIDropDown>()!, "Mia");
        mGame.Run(1);
        Assert.That(years.pVisible, Is.False, "Mia has only one year");
    }

    /// <summary>Mia is in another school year than Tom, who is the active child.</summary>
    [Test]
    public void ACertificateBelongsToTheChildThatIsShown()
    {
        PairData? record = null;
        // Loads Mia's record by her ID while Tom stays the active child, so anything taken from
        // the active child would show up as a wrong name, year or date.
        PairDataConfig.pInstance!.Load("Global", (loaded, _) => record = loaded, null, false, mMia);
        mGame.RunUntil(() => record != null, "Mia's record");
        record!.SetValue("HarbourFirst", "05-01-2026");
        UICertificate.Show("Mia", "Harbour", mMia, record, null, null);
        mGame.RunUntil(() => Stage.FindFirst<UICertificate>() != null, "the certificate");
        var certificate = Stage.FindFirst<UICertificate>()!;
        // The stored text stays as it is in the data, but is written out on the certificate, with
        // the month first: 05-01-2026 becomes May 1, 2026. The land's name is also shown in
        // another spelling than in its key.
        Assert.That(
            (certificate.pData!._Date, certificate.FindWidget("Date")!.pText, certificate.FindWidget("MapName")!.pText),
            Is.EqualTo(("05-01-2026", "May 1, 2026", "Harbor"))
        );
        mGame.Tap("BtnEmail");
        string? letter = null;
        // The condition takes the letter out of the queue, so the queue is empty again and a
        // second letter could be noticed below.
        mGame.RunUntil(() => mGame.Home.UnsentEmails.TryDequeue(out letter), "the letter");
        // The queue holds the path of the letter, and its plain text lies beside it under the same
        // name.
        Assert.That(File.ReadAllText(Path.ChangeExtension(letter!, "txt")), Does.Contain("Mia").And.Not.Contain("Tom"));
        mGame.Run(1);
        mGame.Tap("BtnEmail");
        mGame.Run(1);
        Assert.That(mGame.Home.UnsentEmails, Is.Empty, "a second tap sends no second letter");
        // Without a mail server it isn't sent, so the parent can try again.
        mGame.RunUntil(() => certificate.FindWidget("BtnEmail")!.pState == WidgetState.INTERACTIVE, "the button");
    }

    /// <summary>The pages keep showing the previous child.</summary>
    [Test]
    public void WithoutAServerTheRoomsStayAtWhoWasShown()
    {
        Open("Assignments");
        mGame.RunUntil(
            () => Given.pStateInHierarchy == WidgetState.INTERACTIVE && Given.m_LessonAssignInstruction.pVisible,
            "Tom's lessons"
        );
        mGame.StopServer();
        // The request for Mia fails, as the server has just been stopped. Confirm waits for the
        // notice about it.
        Choose(Given.m_UIChildSelection, "Mia");
        Confirm("BtnOK");
        mGame.RunUntil(() => Given.pStateInHierarchy == WidgetState.INTERACTIVE, "the page again");
        // The list and the page must agree. If just one of them went back to Tom, lessons could be
        // given to the wrong child.
        Assert.That((Given.pChildName, Given.m_UIChildSelection.pSelectedWidget!.pText), Is.EqualTo(("Tom", "Tom")));
        Open("Lessons");
        mGame.Tap("BtnOverview");
        mGame.Run(.3f);
        // Needs no server, since Tom's progress was loaded when he entered. The four are the
        // lessons that he has completed.
        Assert.That(
            Stage.FindFirst<UIGradeProgression>()!._LessonCompletedGraph._ProgressBar.pText,
            Does.StartWith("4 of")
        );
        mGame.RestartServer();
    }

    [Test]
    public void TheYearAtAGlanceIsThatOfWhoWasChosenOnAnotherPage()
    {
        // Opens the overview for Tom before another page changes the child, so that it has old
        // content to replace.
        mGame.Tap("BtnOverview");
        OpenLessons();
        Choose(Given.m_UIChildSelection, "Mia");
        mGame.RunUntil(() => Given.m_TutorialNotYetCompleted.pVisible, "Mia's page");
        Open("Lessons");
        var year = Stage.FindFirst<UIGradeProgression>()!;
        // Title and count must both be Mia's. She has completed nothing, whereas Tom's count would
        // start with 4.
        Assert.That(
            (year._Title.Content, year._LessonCompletedGraph._ProgressBar.pText),
            Is.EqualTo(("Mia: the whole year", "0 of 28"))
        );
    }

    /// <summary>Changes for one child must never be saved for another.</summary>
    [Test]
    public void AChildWhoseDetailsDontComeIsNotChanged()
    {
        // Stopped before the page opens, so the details of neither the child nor the parent
        // arrive.
        mGame.StopServer();
        Open("Account");
        Confirm("BtnOK");
        mGame.Run(5);
        mGame.RestartServer();
        mGame.Run(12);
        var page = Stage.FindFirst<UIUserAccount>()!;
        mGame.Tap("AccountTabs/TabRow/Parent");
        Write(page._ParentProfile._Email, "anna@example.com");
        // An address alone must not be saved while the parent's names are unknown, or empty fields
        // would overwrite them.
        Assert.That(page._UpdateParentInformation.pState, Is.EqualTo(WidgetState.DISABLED), "the names would be lost");
        // Leaving the page and coming back makes it ask again, now with the server running.
        Open("Lessons");
        Open("Account");
        mGame.RunUntil(() => page._UserProfileDetails._Name.pText == "Tom", "Tom's details");
        // The typed name is meant for Tom. The failed switch to Mia that follows must not turn it
        // into a change of hers.
        Write(page._UserProfileDetails._Name, "Tommy");
        mGame.StopServer();
        Choose(page._SelectChild, "Mia");
        Confirm("BtnOK");
        mGame.RestartServer();
        Assert.That(page._SelectChild.pSelectedWidget!.pText, Is.EqualTo("Tom"));
        mGame.Run(12);
        mGame.Tap("BtnSaveChild");
        Confirm("BtnOK");
        // Compares without regard to order. Had the change been saved for the wrong child, the
        // list would hold Tom and Tommy.
        Assert.That(
            LoginManager.pParentInfo!.ChildList!.Select(child => child.UserName),
            Is.EquivalentTo(new[] { "Tommy", "Mia" })
        );

        // The server disappears between the two requests of the page.
        mGame.StopServer();
        UserService.GetUserInfoByApiToken(
            LoginManager.pParentInfo!.ApiToken!,
            Reply<UserInfo>.Then(page.ParentProfileEventHandler),
            null
        );
        mGame.RunUntil(() => UIErrorHandler.pInstance != null, "the notice");
        mGame.Run(.5f);
        mGame.Tap("OKBtn");
        mGame.Run(2);
        // Closing the notice must leave the parent in the rooms, without a second notice.
        Assert.That(Stage.Scene.Name, Is.EqualTo("ParentCenter"));
        Assert.That(UIErrorHandler.pInstance == null);
        mGame.RestartServer();
    }

    [Test]
    public void AFailedAnswerIsNotToldToWhoHasLeftThePage()
    {
        Open("Account");
        var page = Stage.FindFirst<UIUserAccount>()!;
        mGame.RunUntil(() => page._UserProfileDetails._Name.pText == "Tom", "Tom's details");
        Write(page._UserProfileDetails._Name, "Tommy");
        mGame.StopServer();
        // Called directly and not by a tap, so the request is surely running when the page is
        // destroyed.
        page.UpdateChildDetails();
        // Makes sure that a call is pending. Without one, the test would pass without having tried
        // anything.
        Assert.That(Stage.Find("PfUILoadingGears") != null, "the call is on its way");
        StageObject.Destroy(page.Owner);
        mGame.RunUntil(() => Stage.Find("PfUILoadingGears") == null, "the end of the call");
        mGame.Run(1);
        // The notice of the failure belonged to the page, so it must not appear once the page is
        // gone.
        Assert.That(Stage.FindFirst<UIGenericDB>() == null);
        mGame.RestartServer();
    }

    [Test]
    public void WhoPlaysComesFirstInTheLists()
    {
        // Begin entered with Tom, so the order of the list has to follow the active child and
        // change with this login.
        Enter(mMia);
        var children = Stage.FindFirst<UIPackProgression>()!._ChildSelectedWidget;
        Assert.That(children._Menu.pChildWidgets.Select(entry => entry.pText), Is.EqualTo(new[] { "Mia", "Tom" }));
        Assert.That(children.pSelectedWidget!.pText, Is.EqualTo("Mia"));
    }

    /// <summary>Assignments that can't be loaded aren't reported as missing, and those of another school year are hidden.</summary>
    [Test]
    public void NobodyIsToldOfLessonsThatAreNotThere()
    {
        // Goes to Mia and back, so that the lessons page has had both children before the
        // assignments are asked for.
        Choose(Stage.FindFirst<UIPackProgression>()!._ChildSelectedWidget, "Mia");
        mGame.Run(1);
        Choose(Stage.FindFirst<UIPackProgression>()!._ChildSelectedWidget, "Tom");
        mGame.Run(1);
        GiveTom("P.CN.1");
        mGame.StopServer();
        OpenLessons();
        Assert.That(Given.m_LessonAssignInstruction.pVisible);
        // The server is down, so the page doesn't know whether there are lessons. It must say that
        // and not claim that there are none.
        Assert.That(Given.m_LessonAssignInstruction.pText, Is.EqualTo(Given.m_UnknownText._Text));
        mGame.RestartServer();
        mGame.Run(12);
        MoveTomToNextYear();
        OpenLessons();
        // The lesson given above still exists, but belongs to the year that Tom has left.
        Assert.That(Titles, Is.Empty);
    }

    [Test]
    public void LessonsThatCameBeforeTheirNamesAreNamedLater()
    {
        GiveTom("P.CN.1");
        UserAssignmentsInfo? known = null;
        // Asks for the assignments before the page has been opened, so they are in memory without
        // a name. The page must add it later and not show an empty title.
        AssignmentHandler.GetAssignments(mTom, info => known = info);
        mGame.RunUntil(() => known != null, "the lesson without its name");
        OpenLessons();
        Assert.That(Titles, Is.EqualTo(new[] { "Count to three" }));

        // In another school year the lesson is hidden, although its name is known.
        MoveTomToNextYear();
        OpenLessons();
        Assert.That(Titles, Is.Empty);
    }

    /// <summary>
    /// Text of the note below a field, empty while there is nothing to complain about.
    /// </summary>
    private static string Note(string field) => Stage.Find(field)!.FindBelow("Note")!.Get<Text>()!.Content;

    private void Write(UIEditBox box, string text)
    {
        // Typing adds to what is there, so the field is emptied first. The tap then gives it the
        // focus, without which the keys would go elsewhere.
        box.Get<TextField>()!.Content = "";
        mGame.Tap(Finger.Place(box.Owner));
        mGame.Type(text);
    }

    private void WritePassword()
    {
        mGame.Tap("PfUIPasswordConfirmationDB/Panel/Password");
        // Types the family's first password, so this helper works only until a test has changed
        // it.
        mGame.Type(Family.Password);
        mGame.Tap("PfUIPasswordConfirmationDB/Panel/BtnSubmit");
    }

    private void TickCounting()
    {
        // Starts at the assignments page, with the picker closed, and leaves two lessons ticked
        // without going on.
        ClickTwice("BtnChoose");
        ClickTwice("SubjectLevel/Viewport/Content/Math");
        ClickTwice("TopicLevel/Viewport/Content/Numbers");
        mGame.Tap("LessonView/LessonContent/Count to three");
        mGame.Tap("LessonView/LessonContent/Count to five");
    }

    private void ChooseCounting()
    {
        TickCounting();
        Shots.Save("parents-picker");
        ClickTwice("BtnNext");
    }

    /// <summary>Double-clicks a button, as some grown-ups do. The second click must select nothing in the list that appears.</summary>
    private void ClickTwice(string button)
    {
        mGame.RunUntil(() => Stage.Find(button) != null, button);
        // The place is worked out once, before the first tap. The button may be gone after it, and
        // the second tap must hit the same spot on whatever has come up there.
        var place = Finger.Place(button);
        mGame.Tap(place);
        mGame.Tap(place);
        mGame.RunUntil(
            () => Stage.FindFirst<UIAssignmentSkillTree>() is { pVisible: true, pState: WidgetState.INTERACTIVE },
            "the next list"
        );
        // Nobody chooses from it sooner.
        mGame.Run(.3f);
    }

    private void OpenLessons()
    {
        // Opening the tab starts a request, and the page takes no input until that has ended, be
        // it with lessons or with a failure.
        Open("Assignments");
        mGame.RunUntil(() => Given.pStateInHierarchy == WidgetState.INTERACTIVE, "the child's lessons");
    }

    private void GiveTom(params string[] lessons)
    {
        BulkAssignmentResponse? given = null;
        // Goes past the pages, for tests that need the lessons only as a starting point. It waits
        // for an answer but doesn't check whether it was a yes.
        AssignmentHandler.CreateAssignment(mTom, [.. lessons], answer => given = answer);
        mGame.RunUntil(() => given != null, "the lessons are given");
    }

    private void MoveTomToNextYear()
    {
        Open("Account");
        var details = Stage.FindFirst<UIUserAccount>()!._UserProfileDetails;
        // The year may be chosen only when Tom's details are there, or they would be filled in
        // over it. Tom has to be the child that the page shows.
        mGame.RunUntil(() => details._Name.pText == "Tom", "Tom's details");
        Choose(details._SchoolYear, "Age 5");
        mGame.Tap("BtnSaveChild");
        Confirm("BtnOK");
    }

    private void Open(string page)
    {
        mGame.Tap($"Tabs/Column/{page}");
        mGame.Run(.5f);
    }

    private void Confirm(string button)
    {
        // The dialog may depend on an answer from the server, so it is awaited. The pauses around
        // the tap let it open and close.
        mGame.RunUntil(() => Stage.FindFirst<UIGenericDB>() != null, "the dialog");
        mGame.Run(.5f);
        mGame.Tap($"PfUIGenericDB/Panel/Buttons/{button}");
        mGame.Run(.3f);
    }

    private void Choose(UIDropDown children, string name)
    {
        mGame.Tap(Finger.Place(children._DisplayWidget.Owner));
        mGame.Run(.3f);
        // Works for any drop-down list, such as months, years or genders. The text has to match an
        // entry exactly, or Find returns null and the test fails here.
        mGame.Tap(Finger.Place(children._Menu.pChildWidgets.Find(entry => entry.pText == name)!.Owner));
        mGame.Run(.3f);
    }

    private void Enter(string child)
    {
        // Logs out and clears the records in memory before the login, so that nothing of the
        // previous child is taken for the new one's.
        GameUtilities.Logout(false);
        PairData.Reset();
        UserInfo.Reset();
        UserProductMap.Reset();
        mGame.Await(done =>
            Stage
                .FindFirst<LoginManager>()!
                .LoginChild(LoginManager.pParentInfo!.ApiToken!, child, "en-US", child, done)
        );
        // The login's answer comes before the child's own data, and the rooms need that data when
        // they are loaded.
        mGame.RunUntil(() => UserInfo.pInstance?.UserID == child, "the child");
        ResourceManager.LoadLevel("ParentCenter");
        // The scene that is being left can have the same name and the same page, so the condition
        // below could be met by the old one. This gives the change time to begin.
        mGame.Run(1);
        mGame.RunUntil(
            () =>
                Stage.Scene.Name == "ParentCenter"
                && !ResourceManager.pLevelLoading
                && Stage.FindFirst<UIPackProgression>() != null,
            "the rooms"
        );
    }
}
