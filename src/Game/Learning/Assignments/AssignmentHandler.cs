namespace DEZidaz;

/// <summary>Cache of each child's assignments (lessons given by parents), shared by the parents' pages and the child's game.</summary>
public static class AssignmentHandler
{
    private const int Warned = 10;

    private static readonly Dictionary<string, UserAssignmentsInfo> mUsersAssignmentsInfo = [];

    static AssignmentHandler() => Stage.Resetting += Clear;

    /// <summary>
    /// Gets a child's assignments, from the cache unless that is dirty. The callback always runs, with the cached ones if the server can't
    /// be reached. Load the skill tree first, since names come from there.
    /// </summary>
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

    /// <summary>Creates an assignment for each standard. The callback gets null if the outcome is unknown.</summary>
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
                // Refetch even after an error, since the request may have got through.
                AskAgain(userID);
                callback?.Invoke(response);
            }),
            null
        );
    }

    /// <summary>
    /// Removes the child from assignments. The callback runs once, with the last response; removed assignments also leave the cache.
    /// </summary>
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
            // An assignment that the server no longer knows counts as removed.
            if (response is { Id: { } id } && (response.Success || response.Reason == ResponseResult.IdNotFound))
                mUsersAssignmentsInfo.GetValueOrDefault(userID)?.pAssignments.Remove(id);
            if (--waiting == 0)
                callback?.Invoke(response);
        }
    }

    /// <summary>Fetches the progress with each assignment. The handler receives an <see cref="AssignmentStatusResponse"/>.</summary>
    public static void GetUserAssignmentDetailedStatus(
        string userID,
        List<UserAssignment> userAssignments,
        ServiceEventHandler? handler,
        object? userData
    ) => ContentService.GetAssignmentsStatus(userID, userAssignments, handler, userData);

    /// <summary>Marks a child's assignments as dirty, so that the next request fetches them from the server.</summary>
    public static void AskAgain(string userID)
    {
        if (mUsersAssignmentsInfo.TryGetValue(userID, out var info))
            info.pIsDirty = true;
    }

    /// <summary>Clears all cached assignments, since another child may be playing now.</summary>
    public static void Clear()
    {
        mUsersAssignmentsInfo.Clear();
        UserAssignmentPairData.Clear();
        AssignmentsProgressManager.Forget();
    }

    // Merges a fresh list into the cache. Known assignments keep their local progress.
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
                // Lessons of another grade can't be played now, so they are left out until the child returns to that grade.
                if (AssignmentSkillTree.pInstance.pSkillTree != null)
                    continue;
            }
            info.pAssignments.TryAdd(id, assignment);
        }
        // Names are missing until the skill tree is loaded: stay dirty, so that the next request fetches again.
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
