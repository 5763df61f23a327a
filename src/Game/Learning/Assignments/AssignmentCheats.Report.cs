namespace DEZidaz;

using System.Text.Json;
using DEZidaz.Content;

/// <summary>
/// Report cheat: assigns every skill of the child's grade, writes the lessons and games of each to a file, then deletes those assignments.
/// </summary>
public partial class AssignmentCheats
{
    private const int Batch = 10;

    private static readonly JsonSerializerOptions Readable = new() { IncludeFields = true, WriteIndented = true };

    private readonly string mReportFilePath = "/data/SkillReport.JSON";

    /// <summary>Codes and names of all lessons in the skill tree.</summary>
    private readonly List<(string Standard, string Name)> mSkillList = [];
    private int mAssignedCount;
    private int mAssignmentStatusToFetch;
    private AssignmentStatusResponse? mReportResponse;

    private void GenerateReport() =>
        AssignmentSkillTree.pInstance.Init(_ =>
        {
            mSkillList.Clear();
            mAssignmentsToDelete.Clear();
            if (AssignmentSkillTree.pInstance.pSkillTree is { } all)
                Flatten(all);
            mAssignedCount = 0;
            AssignNext();
        });

    private void Flatten(Skill skill)
    {
        if (skill.SubGroup is { Count: > 0 } below)
            below.ForEach(Flatten);
        else
            mSkillList.Add((skill.Standard ?? "", skill.Name ?? ""));
    }

    private void AssignNext()
    {
        var child = LoginManager.pChildID;
        AssignmentService.CreateAssignment(
            [child],
            [.. mSkillList.Skip(mAssignedCount).Take(Batch).Select(skill => skill.Standard)],
            Reply<BulkAssignmentResponse>.Then(
                (reply, hasFailed) =>
                {
                    if (hasFailed)
                        return;
                    // Only assignments that this cheat has added are deleted afterward.
                    mAssignmentsToDelete.AddRange(
                        reply
                            ?.AssignmentResponses?.Where(one => one.Reason == ResponseResult.Added)
                            .Select(one => one.Id)
                            .OfType<string>()
                            ?? []
                    );
                    mAssignedCount += Batch;
                    if (mAssignedCount < mSkillList.Count)
                        AssignNext();
                    else
                        AssignmentService.GetChildAssignment(
                            child,
                            Reply<List<UserAssignment>>.Then(OnAllAssigned),
                            null
                        );
                }
            ),
            null
        );
    }

    private void OnAllAssigned(List<UserAssignment>? assignments)
    {
        if (assignments is not { Count: > 0 })
            return;
        mReportResponse = new AssignmentStatusResponse { AssignmentSummaries = [], AssignmentStatusList = [] };
        mAssignmentStatusToFetch = assignments.Count;
        FetchNext(assignments);
    }

    private void FetchNext(List<UserAssignment> assignments)
    {
        var batch = assignments.Skip(assignments.Count - mAssignmentStatusToFetch).Take(Batch).ToList();
        ContentService.GetAssignmentsStatus(
            LoginManager.pChildID,
            batch,
            Reply<AssignmentStatusResponse>.Then(status =>
            {
                if (status == null)
                    return;
                mReportResponse!.AssignmentSummaries!.AddRange(status.AssignmentSummaries ?? []);
                mReportResponse.AssignmentStatusList!.AddRange(status.AssignmentStatusList ?? []);
                mAssignmentStatusToFetch -= Batch;
                if (mAssignmentStatusToFetch > 0)
                {
                    FetchNext(assignments);
                    return;
                }
                Files.Write(mReportFilePath, JsonSerializer.Serialize(Describe(mReportResponse), Readable));
                WriteLine("------ReportGenerated------");
                WriteLine("ReportPath : " + mReportFilePath);
                WriteLine("A spreadsheet opens it as JSON.");
                WriteLine("Please Wait.. Deleting Assignments Used For Report Generation!");
                if (mAssignmentsToDelete.Count > 0)
                    Delete();
            }),
            null
        );
    }

    private ReportClass Describe(AssignmentStatusResponse all) =>
        new()
        {
            SkillInfo =
            [
                .. (all.AssignmentStatusList ?? [])
                    .Zip(all.AssignmentSummaries ?? [])
                    .Select(pair => new SkillInfo
                    {
                        SkillID = pair.Second.Standard,
                        SkillName = mSkillList
                            .Where(skill => skill.Standard == pair.Second.Standard)
                            .Select(skill => skill.Name)
                            .FirstOrDefault(),
                        LessonInfo =
                        [
                            .. (pair.First.LessonStatuses ?? []).Select(lesson => new LessonInfo
                            {
                                LessonName = lesson.Lesson,
                                GameIDs = [.. (lesson.GameStatuses ?? []).Select(game => game.GameId ?? "")],
                            }),
                        ],
                    }),
            ],
        };

    /// <summary>Root of the JSON report.</summary>
    public class ReportClass
    {
        public List<SkillInfo>? SkillInfo;
    }

    /// <summary>Entry of the report: a skill with its lessons.</summary>
    public class SkillInfo
    {
        public string? SkillID;
        public string? SkillName;
        public List<LessonInfo>? LessonInfo;
    }

    /// <summary>Entry of the report: a lesson with its games.</summary>
    public class LessonInfo
    {
        public string? LessonName;
        public List<string>? GameIDs;
    }
}
