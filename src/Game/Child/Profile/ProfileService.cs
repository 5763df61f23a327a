namespace DEZidaz;

/// <summary>The calls for profiles and their questions.</summary>
public static class ProfileService
{
    public const string GET_USER_PROFILE = "GetUserProfile";
    public const string GET_USER_PROFILE_BY_USER_ID = "GetUserProfileByUserID";
    public const string GET_QUESTIONS = "GetQuestions";
    public const string GET_USER_ANSWERS = "GetUserAnswers";
    public const string SET_USER_PROFILE_ANSWERS = "SetUserProfileAnswers";

    public static void GetUserProfile(ServiceEventHandler? inCallback, object? inUserData) =>
        Get<UserProfileData>(Begin(GET_USER_PROFILE, inCallback, inUserData));

    public static void GetUserProfileByUserID(string inUserID, ServiceEventHandler? inCallback, object? inUserData)
    {
        var request = Begin(GET_USER_PROFILE_BY_USER_ID, inCallback, inUserData);
        request.AddParam("userId", inUserID);
        Get<UserProfileData>(request);
    }

    public static void GetQuestions(bool inActiveOnly, ServiceEventHandler? inCallback, object? inUserData)
    {
        var request = Begin(GET_QUESTIONS, inCallback, inUserData);
        request.AddParam("activeOnly", inActiveOnly);
        Get<ProfileQuestionData>(request);
    }

    public static void GetUserAnswers(ServiceEventHandler? inCallback, object? inUserData) =>
        Get<UserAnswerData>(Begin(GET_USER_ANSWERS, inCallback, inUserData));

    public static void SetUserProfileAnswers(int[] inAnswerIDs, ServiceEventHandler? inCallback, object? inUserData)
    {
        var request = Begin(SET_USER_PROFILE_ANSWERS, inCallback, inUserData);
        request.AddParam("profileAnswerIDs", string.Join(',', inAnswerIDs));
        ServiceCall<bool>.Create(request, ServiceCallType.NORESULT, ServiceCallContentType.Xml).DoSet();
    }

    private static ServiceRequest Begin(string method, ServiceEventHandler? callback, object? userData)
    {
        var request = new ServiceRequest
        {
            _Type = method,
            _EventDelegate = callback,
            _UserData = userData,
            _URL = WebService.mProfileURL + method,
        };
        WebService.AddCommon(request);
        return request;
    }

    private static void Get<T>(ServiceRequest request) =>
        ServiceCall<T>.Create(request, ServiceCallType.NONE, ServiceCallContentType.Xml).DoGet();
}
