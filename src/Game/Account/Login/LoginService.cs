namespace DEZidaz;

/// <summary>Client for the server's account requests. Logins and registrations are encrypted.</summary>
public static class LoginService
{
    public const string LOGIN_PARENT = "LoginParent";
    public const string LOGIN_CHILD = "LoginChild";
    public const string LOGIN_GUEST = "LoginGuest";
    public const string RECOVER_PASSWORD = "RecoverPassword";
    public const string REGISTER_PARENT = "RegisterParent";
    public const string REGISTER_CHILD = "RegisterChild";
    public const string AUTHENTICATE_USER = "AuthenticateUser";
    public const string DELETE_PROFILE = "DeleteProfile";
    public const string CONVERT_GUEST = "ConvertGuest";
    public const string SET_USER_LOGOFF = "SetUserLogoff";
    public const string SEND_ACCOUNT_ACTIVATION_REMINDER = "SendAccountActivationReminder";
    public const string GET_CHILD_LIST = "GetChildList";
    public const string UPDATE_CHILD = "UpdateChild";
    public const string UPDATE_PARENT = "UpdateParent";
    public const string REMEMBER_DEVICE = "RememberDevice";
    public const string FORGET_DEVICE = "ForgetDevice";

    public const string PARAM_PARENT_LOGIN_DATA = "parentLoginData";
    public const string PARAM_USERNAME = "username";
    public const string PARAM_PASSWORD = "password";
    public const string PARAM_USER_ID = "userID";
    public const string PARAM_CHILD_USER_ID = "childUserID";
    public const string PARAM_PARENT_API_TOKEN = "parentApiToken";
    public const string PARAM_PARENT_REGISTRATION_DATA = "parentRegistrationData";
    public const string PARAM_CHILD_REGISTRATION_DATA = "childRegistrationData";
    public const string PARAM_GUEST_USERNAME = "guestUserName";
    public const string PARAM_GUEST_LOGIN_DATA = "guestLoginData";
    public const string PARAM_EMAIL = "email";
    public const string PARAM_LOCALE = "locale";
    public const string PARAM_ACTIVATION_REMINDER_REQUEST = "activationReminderRequest";
    public const string CHILD_UPDATE_REQUEST = "childrequest";
    public const string PARENT_UPDATE_REQUEST = "parentData";

    public static void LoginParent(
        string username,
        string password,
        string facebookID,
        string facebookAccessToken,
        string childUserID,
        string locale,
        ServiceEventHandler callback,
        object? userData,
        UserPolicy? userPolicy
    ) =>
        LoginParent(
            new ParentLoginData
            {
                UserName = username,
                Password = password,
                FaceBookUserId = facebookID.Length > 0 ? long.Parse(facebookID) : null,
                FacebookAccessToken = facebookAccessToken,
                ChildUserID = childUserID.Length > 0 ? Guid.Parse(childUserID) : null,
                Locale = locale,
                UserPolicy = userPolicy,
            },
            callback,
            userData
        );

    /// <summary>Logs in with only an account of an external provider.</summary>
    public static void LoginParent(
        string userID,
        string userKey,
        ExternalAuthProvider provider,
        string childUserID,
        string locale,
        ServiceEventHandler callback,
        object? userData,
        UserPolicy? userPolicy
    ) => LoginParent("", "", userID, userKey, provider, childUserID, locale, callback, userData, userPolicy);

    /// <summary>Logs in with an account of an external provider.</summary>
    public static void LoginParent(
        string userName,
        string password,
        string userID,
        string userKey,
        ExternalAuthProvider provider,
        string childUserID,
        string locale,
        ServiceEventHandler callback,
        object? userData,
        UserPolicy? userPolicy
    ) =>
        LoginParent(
            new ParentLoginData
            {
                UserName = userName,
                Password = password,
                FacebookAccessToken = "",
                ChildUserID = childUserID.Length > 0 ? Guid.Parse(childUserID) : null,
                Locale = locale,
                UserPolicy = userPolicy,
                ExternalAuthProvider = provider,
                ExternalUserID = userID,
                ExternalAuthData = Utilities.SerializeToString(new ExternalAuthData { AccessToken = userKey }),
            },
            callback,
            userData
        );

    public static void LoginGuest(
        string appName,
        string userName,
        string? childName,
        string locale,
        ServiceEventHandler callback,
        object? userData,
        UserPolicy? userPolicy,
        Grade? grade = null
    )
    {
        var request = Begin(LOGIN_GUEST, WebService.mAuthenticationV3URL, callback, userData);
        request.AddParam(WebService.PARAM_APP_NAME, appName);
        request.AddParam(
            PARAM_GUEST_LOGIN_DATA,
            Encipher(
                Utilities.ProcessSendObject(
                    new GuestLoginData
                    {
                        UserName = userName,
                        Locale = locale,
                        ChildName = childName,
                        UserPolicy = userPolicy,
                        Grade = grade,
                    }
                )
            )
        );
        Send<ParentLoginInfo>(request, ServiceCallType.DECRYPT);
    }

    public static void LoginChild(
        string parentToken,
        string childUserID,
        string locale,
        ServiceEventHandler callback,
        object? userData
    )
    {
        var request = Begin(LOGIN_CHILD, WebService.mAuthenticationV3URL, callback, userData);
        var child = Encipher(childUserID);
        request.AddParam(PARAM_PARENT_API_TOKEN, parentToken);
        WebService.Sign(request, parentToken, child, locale);
        request.AddParam(PARAM_CHILD_USER_ID, child);
        request.AddParam(PARAM_LOCALE, locale);
        Send<ChildLoginInfo>(request, ServiceCallType.DECRYPT);
    }

    /// <summary>Requests a password that is valid on this device only.</summary>
    public static void RememberDevice(string parentToken, ServiceEventHandler callback, object? userData)
    {
        var request = Begin(REMEMBER_DEVICE, WebService.mAuthenticationV3URL, callback, userData);
        request.AddParam(WebService.PARAM_API_TOKEN, parentToken);
        Send<string>(request, ServiceCallType.CHILDDATA);
    }

    public static void ForgetDevice(string password)
    {
        var request = Begin(FORGET_DEVICE, WebService.mAuthenticationV3URL, null, null);
        request.AddParam(PARAM_PASSWORD, Encipher(password));
        Send<bool>(request, ServiceCallType.NORESULT);
    }

    public static void AuthenticateUser(
        string username,
        string password,
        ServiceEventHandler callback,
        object? userData
    )
    {
        var request = Begin(AUTHENTICATE_USER, WebService.mAuthenticationV3URL, callback, userData);
        request.AddParam(PARAM_USERNAME, Encipher(username));
        request.AddParam(PARAM_PASSWORD, Encipher(password));
        Send<bool>(request, ServiceCallType.NONE);
    }

    public static void RecoverPassword(string email, string username, ServiceEventHandler callback, object? userData)
    {
        var request = Begin(RECOVER_PASSWORD, WebService.mAuthenticationV3URL, callback, userData);
        request.AddParam(PARAM_EMAIL, email);
        request.AddParam(PARAM_USERNAME, username);
        Send<MembershipUserStatus>(request, ServiceCallType.NONE);
    }

    public static void RegisterParent(
        string appName,
        ParentRegistrationData parentData,
        ServiceEventHandler callback,
        object? userData
    )
    {
        var request = Begin(REGISTER_PARENT, WebService.mRegistrationV3URL, callback, userData);
        request.AddParam(WebService.PARAM_APP_NAME, appName);
        request.AddParam(PARAM_PARENT_REGISTRATION_DATA, Encipher(Utilities.SerializeToString(parentData)));
        Send<RegistrationResult>(request, ServiceCallType.DECRYPT);
    }

    /// <summary>Registers a parent who takes over the device's guest.</summary>
    public static void RegisterGuest(
        string appName,
        string guestUserName,
        int age,
        string email,
        string password,
        string childName,
        string culture,
        EmailNotification emailNotification,
        UserPolicy userPolicy,
        ServiceEventHandler callback,
        object? userData
    ) =>
        RegisterParent(
            appName,
            new ParentRegistrationData
            {
                Email = email,
                Password = password,
                Locale = culture,
                UserPolicy = userPolicy,
                EmailNotification = emailNotification,
                ChildList =
                [
                    new ChildRegistrationData
                    {
                        Age = age,
                        ChildName = childName,
                        Password = password,
                        Gender = "",
                    },
                    new ChildRegistrationData { GuestUserName = guestUserName, IsGuest = true },
                ],
            },
            callback,
            userData
        );

    public static void RegisterChild(
        string appName,
        string parentApiToken,
        ChildRegistrationData data,
        ServiceEventHandler callback,
        object? userData
    )
    {
        var request = Begin(REGISTER_CHILD, WebService.mRegistrationV4URL, callback, userData);
        var record = Encipher(Utilities.SerializeToString(data));
        request.AddParam(WebService.PARAM_APP_NAME, appName);
        request.AddParam(PARAM_PARENT_API_TOKEN, parentApiToken);
        WebService.Sign(request, parentApiToken, record);
        request.AddParam(PARAM_CHILD_REGISTRATION_DATA, record);
        Send<RegistrationResult>(request, ServiceCallType.DECRYPT);
    }

    public static void DeleteProfile(string userID, ServiceEventHandler callback, object? userData)
    {
        var request = Begin(DELETE_PROFILE, WebService.mRegistrationV3URL, callback, userData);
        var token = LoginManager.pParentInfo?.ApiToken;
        request.AddParam(WebService.PARAM_API_TOKEN, token);
        request.AddParam(PARAM_USER_ID, userID);
        WebService.Sign(request, token, userID);
        Send<DeleteProfileStatus>(request, ServiceCallType.NONE);
    }

    public static void LogOffParent(ServiceEventHandler callback, object? userData)
    {
        var request = Begin(SET_USER_LOGOFF, WebService.mContentURL, callback, userData);
        request.AddParam(WebService.PARAM_API_TOKEN, WebService.pUserToken);
        Send<bool>(request, ServiceCallType.NORESULT);
    }

    public static void SendAccountActivationReminder(
        string username,
        string password,
        ServiceEventHandler callback,
        object? userData
    )
    {
        var request = Begin(SEND_ACCOUNT_ACTIVATION_REMINDER, WebService.mRegistrationV4URL, callback, userData);
        var record = Encipher(
            Utilities.SerializeToString(new ActivationReminderRequest { Email = username, Pwd = password })
        );
        request.AddParam(WebService.PARAM_API_TOKEN, WebService.pUserToken);
        request.AddParam(PARAM_ACTIVATION_REMINDER_REQUEST, record);
        WebService.Sign(request, null, record);
        Send<ActivationReminderResponse>(request, ServiceCallType.NONE);
    }

    public static void GetChildList(string parentApiToken, ServiceEventHandler callback, object? userData)
    {
        var request = Begin(GET_CHILD_LIST, WebService.mMembershipURL, callback, userData);
        request.AddParam(WebService.PARAM_API_TOKEN, parentApiToken);
        Send<ChildListInfo>(request, ServiceCallType.NONE);
    }

    public static void UpdateChildInfo(UpdateChildRequest childData, ServiceEventHandler callback, object? userData)
    {
        var request = Begin(UPDATE_CHILD, WebService.mMembershipURL, callback, userData);
        request.AddParam(WebService.PARAM_API_TOKEN, LoginManager.pParentInfo?.ApiToken);
        request.AddParam(CHILD_UPDATE_REQUEST, Utilities.SerializeToString(childData));
        Send<UpdateChildResponse>(request, ServiceCallType.NONE);
    }

    public static void UpdateParentInfo(
        UpdateParentRequest updateParentRequest,
        ServiceEventHandler callback,
        object? userData
    )
    {
        var request = Begin(UPDATE_PARENT, WebService.mMembershipURL, callback, userData);
        request.AddParam(WebService.PARAM_API_TOKEN, LoginManager.pParentInfo?.ApiToken);
        request.AddParam(PARENT_UPDATE_REQUEST, Utilities.SerializeToString(updateParentRequest));
        Send<MembershipUserStatus>(request, ServiceCallType.NONE);
    }

    private static void LoginParent(ParentLoginData data, ServiceEventHandler callback, object? userData)
    {
        var guest = LoginManager.pGuestToTakeAlong;
        var request = Begin(LOGIN_PARENT, WebService.mAuthenticationV3URL, callback, userData);
        request.AddParam(PARAM_PARENT_LOGIN_DATA, Encipher(Utilities.SerializeToString(data)));
        if (guest.Length > 0)
            request.AddParam(PARAM_GUEST_USERNAME, Encipher(guest));
        Send<ParentLoginInfo>(request, ServiceCallType.DECRYPT);
    }

    private static ServiceRequest Begin(string method, string endpoint, ServiceEventHandler? callback, object? userData)
    {
        var request = new ServiceRequest
        {
            _Type = method,
            _EventDelegate = callback,
            _UserData = userData,
            _URL = endpoint + method,
        };
        request.AddParam(WebService.PARAM_API_KEY, WebService.pAPIKey);
        return request;
    }

    private static void Send<T>(ServiceRequest request, ServiceCallType type) =>
        ServiceCall<T>.Create(request, type).DoSet();

    private static string? Encipher(string text) => TripleDES.EncryptUnicode(text, WebService.pSecret);
}
