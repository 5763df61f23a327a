namespace DEZidaz;

/// <summary>List of one child's assignments.</summary>
public class UserAssignmentsInfo(string userID)
{
    public string pUserID => userID;

    /// <summary>Assignments by id, in the server's order.</summary>
    public OrderedDictionary<string, UserAssignment> pAssignments { get; internal set; } = [];

    /// <summary>True if the list is out of date, so that the next request fetches it again.</summary>
    public bool pIsDirty { get; set; } = true;

    public RecentCompletedAssignments pRecentCompletedAssignments { get; } = new(userID);

    public List<UserAssignment> GetIncompleteAssignments() => Read().FindAll(assignment => !assignment.pIsCompleted);

    /// <summary>Returns the first assignment for a lesson, or null.</summary>
    public UserAssignment? GetAssignment(string standard) => Read().Find(assignment => assignment.Standard == standard);

    public List<UserAssignment> GetAssignments(string standard) =>
        Read().FindAll(assignment => assignment.Standard == standard);

    private List<UserAssignment> Read()
    {
        if (pIsDirty)
            ZVDebug.LogWarning("Assigments seem inconsistent because either data is dirty: " + pIsDirty);
        return [.. pAssignments.Values];
    }
}
