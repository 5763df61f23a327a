namespace DEZidaz;

using System.Text;

/// <summary>Web service client for the curriculum, its questions, and the child's results.</summary>
public static class ContentService
{
    public const string GET_USER_PRODUCT_DETAIL = "product";
    public const string GET_USER_QUESTION = "questions";
    public const string SET_USER_ANSWERS = "answers";
    public const string GET_USER_SKILLS = "skills/get";
    public const string GET_ASSIGNMENT_LESSON_PROGRESS = "Report/AssignmentLessonLevelProgress/";
    public const string GET_ASSIGNMENT_STATUS = "Assignments/GetUserAssignmentDetails/";
    public const string AUTH_TOKEN = "Token";

    private const string Bearer = "Bearer ";

    static ContentService() => Stage.Resetting += () => pCustomAuthenticationToken = null;

    /// <summary>Overrides the child's own token while set.</summary>
    public static string? pCustomAuthenticationToken { get; set; }

    public static string? pParentAuthenticationToken => WithBearer(LoginManager.pParentInfo?.OrvaloToken);

    private static string UserURL => WebService.mOrvaloURL + "User/";

    private static string UserV1URL => WebService.mOrvaloV1URL + "User/";

    /// <summary>
    /// Fetches the product map (curriculum tree) of the child who is playing. The handler receives its root, or null after an error.
    /// </summary>
    public static void GetUserProductDetail(string? productID, ServiceEventHandler? callback, object? userData) =>
        GetTree(UserURL + "product/" + GetProductId(), GetAuthenticationToken(), callback, userData);

    /// <summary>Fetches the product map of any of the parent's children.</summary>
    public static void GetUserProductDetailByUserID(string userId, ServiceEventHandler? callback, object? userData) =>
        GetTree(
            $"{WebService.mOrvaloURL}product/{GetProductId()}/User/{userId}",
            pParentAuthenticationToken,
            callback,
            userData
        );

    /// <summary>
    /// Fetches the questions of a game. The handler receives a <see cref="UserQuestionResponse"/>. With true as user data, they are read
    /// from a local file.
    /// </summary>
    public static void GetUserQuestions(UserQuestionRequest request, ServiceEventHandler? callback, object? userData)
    {
        if (userData is true)
            LocalQuestions.Load(request.GameID, callback);
        else
            Post<UserQuestionResponse>(
                GET_USER_QUESTION,
                UserURL + "questions/" + GetProductId(),
                request,
                callback,
                userData
            );
    }

    /// <summary>
    /// Reports the results of a game. The handler receives a <see cref="UserQuestionAnswerResponse"/> after the product map has been
    /// updated with it. A report that fails is sent again later.
    /// </summary>
    public static void SetUserAnswers(UserAnswer userAnswer, ServiceEventHandler? callback, object? userData)
    {
        UnsentReports.Keep(userAnswer);
        // Saved before the callback runs, so that the game counts as done even if the program is closed now.
        StoredSettings.Save();
        PostAnswers(
            userAnswer,
            (type, serviceEvent, progress, reply, data) =>
            {
                if (serviceEvent == ServiceEvent.COMPLETE)
                    UnsentReports.Send();
                else
                    UnsentReports.SendLater();
                callback?.Invoke(type, serviceEvent, progress, reply, data);
            },
            userData
        );
    }

    /// <summary>Fetches the skills of a grade. The handler receives a list of <see cref="Skill"/>.</summary>
    /// <param name="product">Id of another child's product; by default that of the child who is playing.</param>
    public static void GetUserSkills(ServiceEventHandler? callback, object? userData, string? product = null) =>
        Call<List<Skill>>(
                GET_USER_SKILLS,
                UserURL + "skills/get/" + (product ?? GetProductId()),
                GetAuthenticationToken(),
                callback,
                userData
            )
            .DoGet();

    /// <summary>Fetches the progress with assignments. The handler receives an <see cref="AssignmentStatusResponse"/>.</summary>
    public static void GetAssignmentsStatus(
        List<AssignmentStatusRequest> assignmentRequests,
        ServiceEventHandler? callback,
        object? userData
    ) =>
        Post<AssignmentStatusResponse>(
            nameof(GET_ASSIGNMENT_LESSON_PROGRESS),
            UserV1URL + GET_ASSIGNMENT_LESSON_PROGRESS,
            assignmentRequests,
            callback,
            userData
        );

    public static void GetAssignmentsStatus(
        string userID,
        List<UserAssignment> userAssignments,
        ServiceEventHandler? callback,
        object? userData
    ) =>
        GetAssignmentsStatus(
            userAssignments.ConvertAll(assignment => new AssignmentStatusRequest
            {
                AssignmentId = assignment.Id,
                Standard = assignment.Standard,
                UserIds = [userID],
            }),
            callback,
            userData
        );

    /// <summary>Returns the id of the current product. Each grade is a product of its own.</summary>
    public static string? GetProductId() => ProductSettings.pInstance?.GetEnvironmentDetails()?._OrvaloProductId;

    /// <summary>Returns the token for the child's requests, or null if no child is logged in.</summary>
    public static string? GetAuthenticationToken() =>
        string.IsNullOrEmpty(pCustomAuthenticationToken)
            ? WithBearer(LoginManager.pChildInfo?.OrvaloToken)
            : pCustomAuthenticationToken;

    /// <summary>Updates the child's product map with the server's summary if the score is better or the status has changed.</summary>
    public static void CheckCompletion(UserQuestionAnswerResponse? response, UserAnswer? userAnswer)
    {
        if (response?.UserGameSummary is not { } summary || userAnswer == null)
            return;
        if (UserProductMap.pProductMapData?.Find(userAnswer.GameId) is not { } game)
            return;
        if (
            game.UserGameDetails is not { } known
            || known.PassPercentage < summary.PassPercentage
            || known.Status != summary.Status
        )
            game.UserGameDetails = summary;
    }

    internal static void PostAnswers(UserAnswer userAnswer, ServiceEventHandler callback, object? userData)
    {
        var asker = GetAuthenticationToken();
        Post<UserQuestionAnswerResponse>(
            SET_USER_ANSWERS,
            UserURL + "answers/" + GetProductId(),
            userAnswer,
            (type, serviceEvent, progress, reply, data) =>
            {
                if (serviceEvent is not (ServiceEvent.COMPLETE or ServiceEvent.ERROR))
                    return;
                if (serviceEvent == ServiceEvent.COMPLETE)
                    UnsentReports.Forget(userAnswer);
                // After a logout, the product map belongs to another child.
                if (asker == GetAuthenticationToken())
                    CheckCompletion(reply as UserQuestionAnswerResponse, userAnswer);
                callback(type, serviceEvent, progress, reply, data);
            },
            userData
        );
    }

    internal static string? WithBearer(string? token) =>
        token == null || token.StartsWith(Bearer, StringComparison.Ordinal) ? token : Bearer + token;

    private static void GetTree(string url, string? token, ServiceEventHandler? callback, object? userData) =>
        Call<List<UserProductMap>>(
                GET_USER_PRODUCT_DETAIL,
                url,
                token,
                (type, serviceEvent, progress, trees, data) =>
                {
                    if (serviceEvent is ServiceEvent.COMPLETE or ServiceEvent.ERROR)
                        callback?.Invoke(
                            type,
                            serviceEvent,
                            progress,
                            (trees as List<UserProductMap>)?.FirstOrDefault(),
                            data
                        );
                },
                userData
            )
            .DoGet();

    private static void Post<T>(string type, string url, object body, ServiceEventHandler? callback, object? userData)
    {
        var call = Call<T>(type, url, GetAuthenticationToken(), callback, userData);
        call.pServiceRequest.pData = Encoding.UTF8.GetBytes(JsonRecords.Write(body));
        call.DoSet();
    }

    private static ServiceCall<T> Call<T>(
        string type,
        string url,
        string? token,
        ServiceEventHandler? callback,
        object? userData
    )
    {
        var request = new ServiceRequest
        {
            _Type = type,
            _URL = url,
            _EventDelegate = callback,
            _UserData = userData,
        };
        request.AddHeader("Authorization", token ?? "");
        return ServiceCall<T>.Create(
            new OnlineWebContentProvider(),
            request,
            ServiceCallType.NONE,
            ServiceCallContentType.Json
        );
    }
}
