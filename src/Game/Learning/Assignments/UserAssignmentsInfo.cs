namespace DEZidaz;

/// <summary>The lessons that one child was given.</summary>
public class UserAssignmentsInfo(string userID)
{
    public string pUserID => userID;

    /// <summary>By id, as the server lists them.</summary>
    public OrderedDictionary<string, UserAssignment> pAssignments { get; internal set; } = [];

    /// <summary>The server knows more: they are fetched when somebody asks again.</summary>
    public bool pIsDirty { get; set; } = true;

    public RecentCompletedAssignments pRecentCompletedAssignments { get; } = new(userID);

    public List<UserAssignment> GetIncompleteAssignments() => Read().FindAll(assignment => !assignment.pIsCompleted);

    /// <summary>The first with this lesson.</summary>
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
