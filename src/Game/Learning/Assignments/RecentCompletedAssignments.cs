namespace DEZidaz;

/// <summary>
/// Ids of the assignments that a child has completed since the parent last looked, separated by "|" in the child's pair data.
/// </summary>
public class RecentCompletedAssignments(string userId)
{
    private const char Separator = '|';

    private string PairDataKey => "Assignment_" + (LoginManager.GetGrade(userId) ?? ProductSettingsZVQ.pGrade);

    /// <summary>Adds an assignment and saves the list. Does nothing if the child's pair data can't be read.</summary>
    public void Add(string assignmentId) => UserAssignmentPairData.GetValue(userId, PairDataKey, known =>
        {
            var ids = Split(known);
            if (ids?.Contains(assignmentId) == true)
                return;
            UserAssignmentPairData
                .GetPairData(userId)
                ?.SetValue(PairDataKey, string.Join(Separator, [.. ids ?? [], assignmentId]));
            UserAssignmentPairData.Save(userId);
        });

    /// <summary>Calls back with the ids, oldest first, or with null if there are none.</summary>
    public void GetIDs(Action<string[]?> callback) =>
        UserAssignmentPairData.GetValue(userId, PairDataKey, known => callback(Split(known)));

    public void ClearAndSave() => UserAssignmentPairData.ClearAndSave(userId, PairDataKey);

    private static string[]? Split(string known) =>
        known == PairData.VALUE_NOT_DEFINED ? null : known.Split(Separator, StringSplitOptions.RemoveEmptyEntries);
}
