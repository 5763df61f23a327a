namespace DEZidaz;

/// <summary>The lessons that each child of the family was given, fetched once. Parents and the child that plays use the same ones.</summary>
public static class AssignmentHandler
{
    private const int Warned = 10;

    private static readonly Dictionary<string, UserAssignmentsInfo> mUsersAssignmentsInfo = [];

    static AssignmentHandler() => Stage.Resetting += Clear;

    /// <summary>Always answers, without a server with what is known; at once if nothing has changed. The tree of skills must be there, since it has the names.</summary>
    public static void GetAssignments(string userID, Action<UserAssignmentsInfo>? callback)
    {
        if (!mUsersAssignmentsInfo.TryGetValue(userID, out var info))
            mUsersAssignmentsInfo[userID] = info = new UserAssignmentsInfo(userID);
        if (!info.pIsDirty)
        {
            callback?.Invoke(info);
            return;
        }
        AssignmentService.GetChildAssignment(
            userID,
            Reply<List<UserAssignment?>>.Then(
                (answer, hasFailed) =>
                {
                    if (!hasFailed)
                        Take(info, answer ?? []);
                    callback?.Invoke(info);
                }
            ),
            null
        );
    }

    public static UserAssignmentsInfo? GetUserAssignmentsInfo(string userId) =>
        Find(userId, "Assignment data has not been pulled for the server for the user:  ");

    public static List<UserAssignment>? GetActiveAssignments(string userId) =>
        Find(userId, "Assignment data has not been fetched from the server for the user:  ")
            ?.GetIncompleteAssignments();

    public static int ActiveAssignmentsCount(string userId) => GetActiveAssignments(userId)?.Count ?? 0;

    public static UserAssignment? GetAssignment(string userId, string standard) =>
        GetUserAssignmentsInfo(userId)?.GetAssignment(standard);

    public static List<UserAssignment>? GetAssignments(string userId, string standard) =>
        GetUserAssignmentsInfo(userId)?.GetAssignments(standard);

    /// <summary>One for each standard. The answer is null if nobody can say what became of them.</summary>
    public static void CreateAssignment(
        string userID,
        List<string> standards,
        Action<BulkAssignmentResponse?>? callback
    )
    {
        AssignmentService.CreateAssignment(
            [userID],
            standards,
            Reply<BulkAssignmentResponse>.Then(response =>
            {
                // Also after an error: it may have come through.
                AskAgain(userID);
                callback?.Invoke(response);
            }),
            null
        );
    }

    /// <summary>Takes the child off them. Answers once, with the last reply; what is gone is gone from the list, too.</summary>
    public static void RemoveAssignments(
        string userID,
        List<string> assignmentIDs,
        Action<AssignmentResponse?>? callback
    )
    {
        var waiting = assignmentIDs.Count;
        if (waiting == 0)
            callback?.Invoke(null);
        else
            AssignmentService.DeleteAssignments(userID, assignmentIDs, Reply<AssignmentResponse>.Then(Hear), null);

        void Hear(AssignmentResponse? response)
        {
            // An assignment that the server doesn't know any more counts as removed.
            if (response is { Id: { } id } && (response.Success || response.Reason == ResponseResult.IdNotFound))
                mUsersAssignmentsInfo.GetValueOrDefault(userID)?.pAssignments.Remove(id);
            if (--waiting == 0)
                callback?.Invoke(response);
        }
    }

    /// <summary>The handler gets an <see cref="AssignmentStatusResponse"/>.</summary>
    public static void GetUserAssignmentDetailedStatus(
        string userID,
        List<UserAssignment> userAssignments,
        ServiceEventHandler? handler,
        object? userData
    ) => ContentService.GetAssignmentsStatus(userID, userAssignments, handler, userData);

    /// <summary>The server may list others by now.</summary>
    public static void AskAgain(string userID)
    {
        if (mUsersAssignmentsInfo.TryGetValue(userID, out var info))
            info.pIsDirty = true;
    }

    /// <summary>Another child may play by now.</summary>
    public static void Clear()
    {
        mUsersAssignmentsInfo.Clear();
        UserAssignmentPairData.Clear();
        AssignmentsProgressManager.Forget();
    }

    // Assignments that are known already keep what this device has noted about them.
    private static void Take(UserAssignmentsInfo info, List<UserAssignment?> listed)
    {
        var known = info.pAssignments;
        info.pAssignments = [];
        foreach (var fresh in listed)
        {
            if (fresh is not { Id: { } id })
                continue;
            var assignment = known.GetValueOrDefault(id, fresh);
            if (AssignmentSkillTree.GetLessonInfo(assignment.Standard) is { Name: { } name })
            {
                assignment.pName = name;
            }
            else
            {
                ZVDebug.LogError($"No skill info found for the assignment: {id}  {assignment.Standard}", Warned);
                // A lesson of another school year can't be played now; it waits until the child is back there.
                if (AssignmentSkillTree.pInstance.pSkillTree != null)
                    continue;
            }
            info.pAssignments.TryAdd(id, assignment);
        }
        // Without the skills they have no names yet: whoever asks next fetches them again.
        info.pIsDirty = info.pAssignments.Values.Any(assignment => assignment.pName.Length == 0);
    }

    private static UserAssignmentsInfo? Find(string userId, string missing)
    {
        if (mUsersAssignmentsInfo.TryGetValue(userId, out var info))
            return info;
        ZVDebug.LogWarning(missing + userId, Warned);
        return null;
    }
}
