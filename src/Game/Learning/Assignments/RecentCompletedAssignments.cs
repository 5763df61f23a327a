namespace DEZidaz;

/// <summary>What a child has finished since its parent looked last: ids with "|" between them, in the child's record.</summary>
public class RecentCompletedAssignments(string userId)
{
    private const char Separator = '|';

    private string PairDataKey => "Assignment_" + (LoginManager.GetGrade(userId) ?? ProductSettingsZVQ.pGrade);

    /// <summary>Nothing is kept if the record can't be read.</summary>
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

    /// <summary>Oldest first; null if there are none.</summary>
    public void GetIDs(Action<string[]?> callback) =>
        UserAssignmentPairData.GetValue(userId, PairDataKey, known => callback(Split(known)));

    public void ClearAndSave() => UserAssignmentPairData.ClearAndSave(userId, PairDataKey);

    private static string[]? Split(string known) =>
        known == PairData.VALUE_NOT_DEFINED ? null : known.Split(Separator, StringSplitOptions.RemoveEmptyEntries);
}
