namespace DEZidaz;

using System.Globalization;
using DEZidaz.Content;

/// <summary>
/// Console command "Assignments": deletes all assignments, lists the open ones, completes one, or reports the games of each skill.
/// </summary>
public partial class AssignmentCheats() : ZVConsole.Command("Assignments")
{
    private const int MostDeletions = 30;

    private readonly string mAssignmentIntro =
        "[Assignments] => Use following cheats with this to aquire desired results";
    private readonly string mDeleteAllAssignmentHelp =
        "\t[DeleteAllAssignments] => Deletes every assignmets of every child permanently";
    private readonly string mShowAssignmentIndexesHelp =
        "\t[ShowAssignmentIndexes] => Shows Indexes and other info of Incomplete Assignments";
    private readonly string mCompleteAssignmentHelp =
        "\t[CompleteAssignmet] Usage: \"Assignments CompleteAssignment 1\" =>  Completes Assignment at Index Passed, Index can be retrieved by using [ShowAssignmentIndexes]";
    private readonly List<string> mCheatPrompts =
    [
        "DeleteAllAssignments",
        "ShowAssignmentIndexes",
        "CompleteAssignment",
        "GenerateReport",
    ];
    private readonly List<string> mAssignmentsToDelete = [];

    /// <summary>Number of children whose assignments are still being fetched.</summary>
    private int mChildDeletionQueueCount;

    /// <summary>Number of games whose answers are still being submitted.</summary>
    private int mSetAnswerCount;

    public override string Help() =>
        string.Join(
            '\n',
            mAssignmentIntro,
            mDeleteAllAssignmentHelp,
            mShowAssignmentIndexesHelp,
            mCompleteAssignmentHelp
        );

    public override List<string>? GetPrompts(string[] inArguments) => inArguments is [""] ? mCheatPrompts : null;

    public override void Execute(string[] inArguments)
    {
        var wish = mCheatPrompts.FindIndex(prompt =>
            prompt.Equals(inArguments.FirstOrDefault(), StringComparison.OrdinalIgnoreCase)
        );
        if (wish == 0)
            DeleteAll();
        else if (wish == 1)
            ShowIndexes();
        else if (
            wish == 2
            && int.TryParse(inArguments.ElementAtOrDefault(1), CultureInfo.InvariantCulture, out var index)
        )
            Complete(index);
        else if (wish == 2)
            WriteLine("Argument Invalid, Please pass a valid numeric assignment Index");
        else if (wish == 3 && !Platform.IsStandAlone() && !Platform.IsEditor())
            WriteLine("This cheat only works with Windows Standalone");
        else if (wish == 3)
            GenerateReport();
    }

    private void DeleteAll()
    {
        var children = LoginManager.pParentInfo?.ChildList ?? [];
        mAssignmentsToDelete.Clear();
        mChildDeletionQueueCount = children.Count;
        foreach (var child in children)
            AssignmentService.GetChildAssignment(
                child.UserID ?? "",
                Reply<List<UserAssignment?>>.Then(OnListToDelete),
                null
            );
    }

    private void OnListToDelete(List<UserAssignment?>? assignments)
    {
        foreach (var id in (assignments ?? []).Select(assignment => assignment?.Id).OfType<string>())
        {
            if (mAssignmentsToDelete.Contains(id))
                continue;
            mAssignmentsToDelete.Add(id);
            if (mAssignmentsToDelete.Count < MostDeletions)
                WriteLine($"Adding {id} Deletion Queue");
            else if (mAssignmentsToDelete.Count == MostDeletions)
                WriteLine("Adding More Assignments To Queue........ Please Wait!");
        }
        if (--mChildDeletionQueueCount > 0)
            return;
        if (mAssignmentsToDelete.Count == 0)
            WriteLine("No Assignmets to delete!");
        else
            Delete();
    }

    private void Delete()
    {
        AssignmentHandler.Clear();
        foreach (var batch in mAssignmentsToDelete.Chunk(MostDeletions).ToList())
        {
            AssignmentService.DeleteAssignments(
                [.. batch],
                Reply<object>.Then(
                    (_, hasFailed) =>
                    {
                        if (hasFailed)
                            return;
                        mAssignmentsToDelete.RemoveAll(batch.Contains);
                        if (mAssignmentsToDelete.Count == 0)
                            WriteLine("Assignments Deleted!");
                    }
                ),
                null
            );
        }
    }

    private static void ShowIndexes()
    {
        if (!UserInfo.pIsReady)
            return;
        AssignmentHandler.GetAssignments(LoginManager.pChildID, info =>
        {
            foreach (var (index, assignment) in info.pAssignments.Values.Index())
                if (!assignment.pIsCompleted)
                    WriteLine($"Assignment Name : {assignment.pName}, Index : {index}, Assignment ID: {assignment.Id}");
        });
    }

    private void Complete(int index) => AssignmentHandler.GetAssignments(LoginManager.pChildID, info =>
        {
            if (index < 0 || index >= info.pAssignments.Count)
            {
                WriteLine("Invalid Index, Refer [ShowAssignmentIndexes] cheat for valid indexes.");
                return;
            }
            var assignment = info.pAssignments.GetAt(index).Value;
            AssignmentHandler.Clear();
            mSetAnswerCount = 0;
            ContentService.GetAssignmentsStatus(
                info.pUserID,
                [assignment],
                Reply<AssignmentStatusResponse>.Then(status =>
                {
                    if (status != null)
                        PlayAll(status);
                }),
                null
            );
        });

    private void PlayAll(AssignmentStatusResponse answer)
    {
        foreach (var (index, status) in (answer.AssignmentStatusList ?? []).Index())
        {
            var id = answer.AssignmentSummaries?.ElementAtOrDefault(index)?.AssignmentId;
            if (status.LessonStatuses is not { Count: > 0 })
                WriteLine(
                    $"Lesson Empty for assignment ID : {id}, Check if skills are properly assigned in product map!"
                );
            foreach (var lesson in status.LessonStatuses ?? [])
            {
                if (lesson.GameStatuses is not { Count: > 0 })
                    WriteLine($"No Games Found For Lesson : {lesson.LessonId}, Check product map!");
                foreach (var game in (lesson.GameStatuses ?? []).Where(game => !game.Completed))
                {
                    WriteLine("Trying to completeGameId : " + game.GameId);
                    mSetAnswerCount++;
                    ContentService.GetUserQuestions(
                        new UserQuestionRequest { GameID = game.GameId },
                        Reply<UserQuestionResponse>.Then(
                            (set, hasFailed) => AnswerAll(game.GameId ?? "", id, set, hasFailed)
                        ),
                        null
                    );
                }
            }
        }
    }

    private void AnswerAll(string game, string? assignment, UserQuestionResponse? set, bool hasFailed)
    {
        if (set == null)
        {
            WriteLine(
                (hasFailed ? "Get Questions Call failed for GameId : " : "UserQuestion is null for GameId : ") + game
            );
            return;
        }
        var report = UserAnswer.AnswerAll(game, set);
        report.Type = QuestionType.Assignment;
        report.TypeReferenceID = assignment;
        ContentService.SetUserAnswers(
            report,
            Reply<UserQuestionAnswerResponse>.Then(
                (answer, hasFailed) =>
                {
                    if (hasFailed)
                        return;
                    WriteLine("Marked Assignment Game Complete for id : " + answer?.ID);
                    if (--mSetAnswerCount <= 0)
                        WriteLine("--Marked Assignment Complete--");
                }
            ),
            null
        );
    }
}
