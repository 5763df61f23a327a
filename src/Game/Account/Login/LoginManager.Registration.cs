namespace DEZidaz;

/// <summary>Requests that register accounts, recover passwords and change account data.</summary>
public partial class LoginManager
{
    private Callback? mAccountExistsCallback;

    /// <summary>Registers a parent with a first child, which can be this device's guest.</summary>
    public void RegisterParent(
        int? age,
        DateTime dob,
        string appName,
        string email,
        string password,
        string childName,
        string gender,
        UserPolicy? userPolicy,
        EmailNotification emailNotification,
        bool syncGuestAccount,
        Callback? callback
    )
    {
        mCallback = callback;
        pUserName = email;
        pPassword = password;
        var child = new ChildRegistrationData
        {
            Age = age,
            BirthDate = dob,
            ChildName = childName,
            Gender = gender,
            GuestUserName = GetValidGuestUserName(),
            IsGuest = syncGuestAccount,
            Grade = GetGrade(age, dob),
        };
        var parent = new ParentRegistrationData
        {
            Email = email,
            Password = password,
            Locale = pLocale,
            UserPolicy = userPolicy,
            EmailNotification = emailNotification,
            ChildList = [child],
        };
        LogStatus("register_parent_started");
        LoginService.RegisterParent(
            appName,
            parent,
            Answer<RegistrationResult>(
                (result, _) => ParentRegistrationServiceResponse(result, syncGuestAccount),
                callback
            ),
            null
        );
    }

    public void RegisterChild(
        string appName,
        string parentApiToken,
        string childName,
        DateTime BirthDate,
        string gender,
        bool syncGuestAccount,
        bool suggestAvatarName,
        Callback? callback
    )
    {
        mCallback = callback;
        var child = new ChildRegistrationData
        {
            BirthDate = BirthDate,
            ChildName = childName,
            Gender = gender,
            IsGuest = syncGuestAccount,
            IsSuggestAvatarName = suggestAvatarName,
            Grade = GetGrade(null, BirthDate),
        };
        if (syncGuestAccount)
            child.GuestUserName = GetValidGuestUserName();
        LoginService.RegisterChild(
            appName,
            parentApiToken,
            child,
            Answer<RegistrationResult>(
                (result, _) => ChildRegistrationServiceResponse(result, syncGuestAccount),
                callback
            ),
            null
        );
    }

    public void RecoverPassword(string email, object? userData, Callback? callback)
    {
        mCallback = callback;
        LoginService.RecoverPassword(
            email,
            "",
            Answer<MembershipUserStatus?>(RecoverPasswordServiceEventHandler, callback),
            userData
        );
    }

    public void AuthenticateUser(string username, string password, object? userData, Callback? callback)
    {
        mCallback = callback;
        LoginService.AuthenticateUser(
            username,
            password,
            Answer<bool>(UserAuthenticationServiceResponse, callback),
            userData
        );
    }

    /// <param name="grade">Null keeps the current school year.</param>
    public static void UpdateChildInfo(
        string userId,
        string? name,
        DateTime dob,
        string gender,
        ServiceEventHandler callback,
        object? userData,
        Grade? grade = null
    )
    {
        var child = new ChildRequest
        {
            ChildUserID = Guid.Parse(userId),
            ChildName = name,
            ChildDOB = dob,
            ChildGender = gender,
            ChildGrade = grade,
        };
        LoginService.UpdateChildInfo(
            new UpdateChildRequest
            {
                ProductGroupID = ProductSettings.pInstance?._ProductGroupID ?? 0,
                ChildRequest = [child],
            },
            callback,
            null
        );
    }

    public static void UpdateParentInfo(
        string userId,
        string userName,
        string newUserName,
        string currentPassword,
        string firstName,
        string lastName,
        string gender,
        ServiceEventHandler callback,
        object? userData
    ) =>
        LoginService.UpdateParentInfo(
            new UpdateParentRequest
            {
                UserId = userId,
                UserName = userName,
                NewUserName = newUserName,
                CurrentPassword = currentPassword,
                FirstName = firstName,
                LastName = lastName,
                Gender = gender,
            },
            callback,
            null
        );

    public static void ChangePassword(
        string userId,
        string userName,
        string currentPassword,
        string newPassword,
        ServiceEventHandler callback,
        object? userData
    ) =>
        LoginService.UpdateParentInfo(
            new UpdateParentRequest
            {
                UserId = userId,
                UserName = userName,
                CurrentPassword = currentPassword,
                NewPassword = newPassword,
            },
            callback,
            null
        );

    public void ParentRegistrationServiceResponse(RegistrationResult? result, bool tookGuestOver)
    {
        if (result == null)
        {
            Fail(GetConnectivityErrorMessage(ConnectivityError.REGISTER_SCENE));
        }
        else if (result.Status == MembershipUserStatus.DuplicateEmail)
        {
            UICursorManager.SetCursor(UICursorManager.DefaultCursor, true);
            mAccountExistsCallback = mCallback;
            GameUtilities.Tell(this, _AccountExistsText.GetLocalizedString(), OnOkLogin, "Account Exists");
        }
        else if (result.Status != MembershipUserStatus.Success)
        {
            Fail(GetMessageByUserStatus(result.Status));
        }
        else
        {
            LogStatus("register_parent_complete");
            // Handing over the guest clears the flag, but the parent's login, which follows, needs it to let the child play on.
            var playsOn = pLoginAsGuest;
            if (tookGuestOver)
                HandOverGuest(pUserName);
            pLoginAsGuest = playsOn;
            Succeed();
        }
    }

    public void ChildRegistrationServiceResponse(RegistrationResult? result, bool tookGuestOver)
    {
        if (result == null)
        {
            Fail(GetConnectivityErrorMessage(ConnectivityError.REGISTER_SCENE));
        }
        else if (result.Status != MembershipUserStatus.Success)
        {
            DoCallback(false, GetMessageByUserStatus(result.Status), result);
        }
        else
        {
            if (tookGuestOver)
                HandOverGuest(pUserName);
            Succeed();
        }
    }

    public void RecoverPasswordServiceEventHandler(MembershipUserStatus? status, bool hasFailed)
    {
        if (hasFailed)
            Fail(GetConnectivityErrorMessage(ConnectivityError.LOGIN_SCENE));
        else
            DoCallback(
                status == MembershipUserStatus.Success,
                status is MembershipUserStatus.PasswordRecoveryAttemptsTooMany and var tooMany
                    ? GetMessageByUserStatus(tooMany)
                    : "",
                null
            );
    }

    public void UserAuthenticationServiceResponse(bool isRight, bool hasFailed)
    {
        if (hasFailed)
            Fail(GetConnectivityErrorMessage(ConnectivityError.LOGIN_SCENE));
        else
            DoCallback(isRight, "", null);
    }

    /// <summary>Called when the notice about an existing account is closed. Only then does the registration page get its reply.</summary>
    public void OnOkLogin()
    {
        var callback = mAccountExistsCallback;
        mAccountExistsCallback = null;
        For(callback, () => Fail(""));
    }

    // Without a birthday or an age, the edition that is running is the best guess.
    private static int GetGrade(int? age, DateTime birth)
    {
        var today = DateTime.Today;
        if (birth.Year > 1)
            age = today.Year - birth.Year - (birth.AddYears(today.Year - birth.Year) > today ? 1 : 0);
        return (int)(age is { } years ? ProductSettingsZVQ.GetGradeOfAge(years) : ProductSettingsZVQ.pGrade);
    }
}
