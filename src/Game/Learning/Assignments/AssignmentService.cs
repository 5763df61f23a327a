namespace DEZidaz;

using System.Globalization;
using System.Text;

/// <summary>The calls for the lessons that parents give. A parent must be logged in, or a guest.</summary>
public static class AssignmentService
{
    public const string GET_ASSIGNMENT = "GetAssignments";
    private const string Creation = "CreateAssignment";
    private const string Deletion = "DeleteAssignment";

    public static string? pParentToken => ContentService.WithBearer(LoginManager.pParentInfo?.OrvaloToken);

    public static string? pChildToken => ContentService.WithBearer(LoginManager.pChildInfo?.OrvaloToken);

    /// <summary>All that one parent gives in one product.</summary>
    public static string GetClassSectionName() =>
        string.Format(
            CultureInfo.InvariantCulture,
            "{0}_{1}",
            LoginManager.pParentInfo?.UserID,
            ProductSettings.pInstance?._ProductName
        );

    /// <summary>The handler gets a list of <see cref="UserAssignment"/>.</summary>
    public static void GetChildAssignment(string childID, ServiceEventHandler? callback, object? userData) =>
        Call<List<UserAssignment>>(
                GET_ASSIGNMENT,
                $"{GET_ASSIGNMENT}/{childID}/{GetClassSectionName()}",
                null,
                callback,
                userData
            )
            .DoGet();

    /// <summary>Makes an assignment for each standard. The handler gets a <see cref="BulkAssignmentResponse"/>.</summary>
    public static void CreateAssignment(
        List<string> students,
        List<string> standards,
        ServiceEventHandler? callback,
        object? userData
    ) =>
        CreateAssignment(
            standards.ConvertAll(standard => new CreateAssignmentRequest(students, standard, GetClassSectionName())),
            callback,
            userData
        );

    public static void CreateAssignment(
        List<CreateAssignmentRequest> assignmentRequests,
        ServiceEventHandler? callback,
        object? userData
    ) => Call<BulkAssignmentResponse>(Creation, "", assignmentRequests, callback, userData).DoSet();

    /// <summary>The handler gets a list of <see cref="UserAssignment"/> with all children.</summary>
    public static void GetAssignmentSummary(
        List<string> assignmentIds,
        ServiceEventHandler? callback,
        object? userData
    ) => Call<List<UserAssignment>>(GET_ASSIGNMENT, GET_ASSIGNMENT, assignmentIds, callback, userData).DoSet();

    /// <summary>For all children. The handler gets an <see cref="AssignmentResponse"/>.</summary>
    public static void DeleteAssignments(List<string> assignmentIds, ServiceEventHandler? callback, object? userData) =>
        Call<AssignmentResponse>(Deletion, "", assignmentIds, callback, userData).DoDelete();

    public static void DeleteAssignment(
        string childId,
        string assignmentId,
        ServiceEventHandler? callback,
        object? userData
    ) => DeleteAssignments(childId, [assignmentId], callback, userData);

    /// <summary>Takes one child off the assignments; the others keep them. The handler gets one answer for each, whatever happens.</summary>
    public static void DeleteAssignments(
        string childId,
        List<string> assignmentIds,
        ServiceEventHandler? callback,
        object? userData
    ) =>
        GetAssignmentSummary(
            assignmentIds,
            Reply<List<UserAssignment?>>.Then(
                (answer, hasFailed) =>
                {
                    if (hasFailed)
                        ZVDebug.LogError("Error Recieving AssignmentSummart for Deletion!!");

                    foreach (var id in assignmentIds)
                    {
                        if (answer?.Find(assignment => assignment?.Id == id) is { } assignment)
                            TakeOff(childId, assignment, callback, userData);
                        else if (hasFailed)
                            callback?.Invoke(Deletion, ServiceEvent.ERROR, 0, null, userData);
                        else
                            callback?.Invoke(
                                Deletion,
                                ServiceEvent.COMPLETE,
                                1,
                                new AssignmentResponse { Id = id, Reason = ResponseResult.IdNotFound },
                                userData
                            );
                    }
                }
            ),
            null
        );

    private static void TakeOff(
        string childId,
        UserAssignment assignment,
        ServiceEventHandler? callback,
        object? userData
    )
    {
        assignment.Students?.Remove(childId);
        var update = new AssignmentUpdateRequest
        {
            Id = assignment.Id,
            Standard = assignment.Standard,
            ClassSection = assignment.ClassSection,
            Students = assignment.Students ?? [],
        };
        Call<AssignmentResponse>(Deletion, "", update, callback, userData).DoPut();
    }

    private static ServiceCall<T> Call<T>(
        string type,
        string path,
        object? body,
        ServiceEventHandler? callback,
        object? userData
    )
    {
        var request = new ServiceRequest
        {
            _Type = type,
            _URL = WebService.mAssignmentURL + path,
            _EventDelegate = callback,
            _UserData = userData,
        };
        request.AddHeader("Authorization", pParentToken ?? "");
        if (body is not null)
            request.pData = Encoding.UTF8.GetBytes(JsonRecords.Write(body));
        return ServiceCall<T>.Create(
            new OnlineWebContentProvider(),
            request,
            ServiceCallType.NONE,
            ServiceCallContentType.Json
        );
    }
}
