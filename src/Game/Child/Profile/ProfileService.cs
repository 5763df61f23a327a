namespace DEZidaz;

/// <summary>Web service client for profiles and their questions.</summary>
public static class ProfileService
{
    public const string GET_USER_PROFILE = "GetUserProfile";
    public const string GET_USER_PROFILE_BY_USER_ID = "GetUserProfileByUserID";
    public const string GET_QUESTIONS = "GetQuestions";
    public const string GET_USER_ANSWERS = "GetUserAnswers";
    public const string SET_USER_PROFILE_ANSWERS = "SetUserProfileAnswers";

    public static void GetUserProfile(ServiceEventHandler? inCallback, object? inUserData) =>
        ServiceCall.Get<UserProfileData>(WebService.mProfileURL, GET_USER_PROFILE, inCallback, inUserData);

    public static void GetUserProfileByUserID(string inUserID, ServiceEventHandler? inCallback, object? inUserData) =>
        ServiceCall.Get<UserProfileData>(
            WebService.mProfileURL,
            GET_USER_PROFILE_BY_USER_ID,
            inCallback,
            inUserData,
            ("userId", inUserID)
        );

    public static void GetQuestions(bool inActiveOnly, ServiceEventHandler? inCallback, object? inUserData) =>
        ServiceCall.Get<ProfileQuestionData>(
            WebService.mProfileURL,
            GET_QUESTIONS,
            inCallback,
            inUserData,
            ("activeOnly", inActiveOnly)
        );

    public static void GetUserAnswers(ServiceEventHandler? inCallback, object? inUserData) =>
        ServiceCall.Get<UserAnswerData>(WebService.mProfileURL, GET_USER_ANSWERS, inCallback, inUserData);

    public static void SetUserProfileAnswers(int[] inAnswerIDs, ServiceEventHandler? inCallback, object? inUserData)
    {
        var request = ServiceRequest.To(
            WebService.mProfileURL,
            SET_USER_PROFILE_ANSWERS,
            inCallback,
            inUserData,
            ("profileAnswerIDs", string.Join(',', inAnswerIDs))
        );
        ServiceCall<bool>.Create(request, ServiceCallType.NORESULT).DoSet();
    }
}
