/*
 * Builds and sends the web requests that read, create, change and delete assignments, with the
 * parent's token in the Authorization header. The public methods choose path, body and verb, and
 * the shared Call method turns these into a typed service call that starts only when a Do method
 * is invoked on it. Answers reach the caller through the ServiceEventHandler. Removing a single
 * child takes two steps: the assignments are fetched first, then each one is written back with its
 * student list shortened. No state is kept here; tokens and the class section are read from
 * LoginManager at each use.
 */
namespace DEZidaz;

using System.Globalization;
using System.Text;

/// <summary>Web service client for assignments, the lessons that parents give. Needs a logged-in parent or a guest.</summary>
public static class AssignmentService
{
    /// <summary>
    /// Serves both as the request type that the handler sees and as the path below the assignment
    /// address.
    /// </summary>
    public const string GET_ASSIGNMENT = "GetAssignments";
    /// <summary>
    /// Only a request type: creation and deletion use an empty path, so the verb tells the server
    /// what to do.
    /// </summary>
    private const string Creation = "CreateAssignment";
    /// <summary>
    /// Also the type for taking off one child, although that is sent as an update, so handlers see
    /// one type for both kinds of removal.
    /// </summary>
    private const string Deletion = "DeleteAssignment";

    /// <summary>
    /// Read anew on each access, so a request carries the token of whoever is logged in when it is
    /// built.
    /// </summary>
    public static string? pParentToken => ContentService.WithBearer(LoginManager.pParentInfo?.OrvaloToken);

    public static string? pChildToken => ContentService.WithBearer(LoginManager.pChildInfo?.OrvaloToken);

    /// <summary>Returns the name under which the server groups all assignments of one parent in one product.</summary>
    public static string GetClassSectionName() =>
        string.Format(
            CultureInfo.InvariantCulture,
            "{0}_{1}",
            LoginManager.pParentInfo?.UserID,
            ProductSettings.pInstance?._ProductName
        );

    /// <summary>Fetches a child's assignments. The handler receives a list of <see cref="UserAssignment"/>.</summary>
    public static void GetChildAssignment(string childID, ServiceEventHandler? callback, object? userData) =>
        Call<List<UserAssignment>>(
                GET_ASSIGNMENT,
                $"{GET_ASSIGNMENT}/{childID}/{GetClassSectionName()}",
                null,
                callback,
                userData
            )
            .DoGet();

    /// <summary>Creates an assignment for each standard. The handler receives a <see cref="BulkAssignmentResponse"/>.</summary>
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

    /// <summary>
    /// Sends all requests in one call, so the handler gets one bulk answer and not one per
    /// standard. With standards A and B, the overload above makes two entries with the same
    /// students.
    /// </summary>
    public static void CreateAssignment(
        List<CreateAssignmentRequest> assignmentRequests,
        ServiceEventHandler? callback,
        object? userData
    ) => Call<BulkAssignmentResponse>(Creation, "", assignmentRequests, callback, userData).DoSet();

    /// <summary>Fetches assignments with all their students. The handler receives a list of <see cref="UserAssignment"/>.</summary>
    public static void GetAssignmentSummary(
        List<string> assignmentIds,
        ServiceEventHandler? callback,
        object? userData
    ) => Call<List<UserAssignment>>(GET_ASSIGNMENT, GET_ASSIGNMENT, assignmentIds, callback, userData).DoSet();

    /// <summary>Deletes assignments for all children. The handler receives an <see cref="AssignmentResponse"/>.</summary>
    public static void DeleteAssignments(List<string> assignmentIds, ServiceEventHandler? callback, object? userData) =>
        Call<AssignmentResponse>(Deletion, "", assignmentIds, callback, userData).DoDelete();

    /// <summary>
    /// Wraps the id in a list of one, so the handler is called as described for the list version.
    /// </summary>
    public static void DeleteAssignment(
        string childId,
        string assignmentId,
        ServiceEventHandler? callback,
        object? userData
    ) => DeleteAssignments(childId, [assignmentId], callback, userData);

    /// <summary>
    /// Removes one child from assignments; other children keep them. The handler is called once per assignment, even after an error.
    /// </summary>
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
                    // Only logs: the loop below must still run so that the caller hears about each
                    // id.
                    if (hasFailed)
                        ZVDebug.LogError("Error Recieving AssignmentSummart for Deletion!!");

                    // Goes through the ids asked for, not those answered. If "a" and "b" are asked
                    // for and only "a" comes back, "a" is updated and "b" is reported as
                    // IdNotFound.
                    foreach (var id in assignmentIds)
                    {
                        // An assignment that was found is handled even if the fetch is marked as
                        // failed. Null entries in the answer are skipped.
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

    /// <summary>
    /// Sends the whole remaining student list, not just the child to remove: taking "x" from "x"
    /// and "y" sends "y". The server's answer to this update goes straight to the caller's handler.
    /// </summary>
    private static void TakeOff(
        string childId,
        UserAssignment assignment,
        ServiceEventHandler? callback,
        object? userData
    )
    {
        // Does nothing if the child isn't in the list, in which case the list is sent unchanged.
        assignment.Students?.Remove(childId);
        // Id, standard and class section are copied from the fetched assignment, so only the
        // students differ.
        var update = new AssignmentUpdateRequest
        {
            Id = assignment.Id,
            Standard = assignment.Standard,
            ClassSection = assignment.ClassSection,
            Students = assignment.Students ?? [],
        };
        Call<AssignmentResponse>(Deletion, "", update, callback, userData).DoPut();
    }

    /// <summary>
    /// Prepares a call whose answer is read as T. Nothing is sent until the caller picks a verb
    /// with DoGet, DoSet, DoPut or DoDelete.
    /// </summary>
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
        // Without a token the header is still added, with an empty value.
        request.AddHeader("Authorization", pParentToken ?? "");
        // Reading by child has no body, so pData is left unset there; other bodies are written as
        // JSON in UTF-8, matching the content type below.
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
