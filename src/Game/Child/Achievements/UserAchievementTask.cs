/*
 * Holds the progress with one achievement as the server sends it, and offers the calls that report
 * steps and fetch progress. The Set overloads all end in the one that hands an array of reports to
 * UnsentTasks, which keeps them until they are confirmed or too old. SetUnsent sends the kept ones
 * again, and both ways pass the answers to Hear, which has waiting messages fetched. SetByUserID
 * goes straight to the service, so its report isn't kept if it fails. Get reduces the service's
 * reply to one callback with COMPLETE or ERROR.
 */
namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>A user's progress with one achievement. The static methods report and fetch progress.</summary>
[XmlRoot("UAT")]
public class UserAchievementTask
{
    /// <summary>
    /// Name of the scene object that Hear looks up to have messages fetched.
    /// </summary>
    private const string Messages = "PfCheckUserMessages";

    [XmlElement("gid")]
    public int AchievementTaskGroupID;

    [XmlElement("aq")]
    public int? AchievedQuantity;

    /// <summary>Number of the next level, from 1.</summary>
    [XmlElement("nl")]
    public int? NextLevel;

    /// <summary>Number of steps that are still missing.</summary>
    [XmlElement("qr")]
    public int? QuantityRequired;

    [XmlElement("ntr")]
    public AchievementTaskReward[]? NextLevelAchievementRewards;

    /// <summary>
    /// Reports one step for the child who is playing.
    /// </summary>
    public static void Set(
        int inTaskID,
        string inRelatedID = "",
        bool inDisplayRewards = false,
        int inAchievementInfoID = 0,
        SetAchievementTaskEventHandler? inCallback = null,
        object? inUserData = null
    ) =>
        Set(
            inTaskID,
            AchievementOwner.USER,
            inRelatedID,
            inDisplayRewards,
            inAchievementInfoID,
            inCallback,
            inUserData
        );

    /// <summary>
    /// Passes 0 points, which counts as one step. The owner's id is that of the playing child,
    /// whatever inOwnerType says.
    /// </summary>
    public static void Set(
        int inTaskID,
        int inOwnerType,
        string inRelatedID,
        bool inDisplayRewards,
        int inAchievementInfoID,
        SetAchievementTaskEventHandler? inCallback,
        object? inUserData
    ) =>
        Set(
            [new AchievementTask(inTaskID, inRelatedID, inAchievementInfoID, 0, inOwnerType)],
            inDisplayRewards,
            inCallback,
            inUserData
        );

    /// <summary>
    /// The report names inOwnerID as its owner, but UnsentTasks keeps it in the queue of the child
    /// who is playing.
    /// </summary>
    public static void Set(
        string inOwnerID,
        int inTaskID,
        int inOwnerType,
        string inRelatedID,
        bool inDisplayRewards,
        int inAchievementInfoID,
        SetAchievementTaskEventHandler? inCallback,
        object? inUserData
    ) =>
        Set(
            [new AchievementTask(inOwnerID, inTaskID, inRelatedID, inAchievementInfoID, 0, inOwnerType)],
            inDisplayRewards,
            inCallback,
            inUserData
        );

    /// <summary>Reports progress for another user, without a callback.</summary>
    public static void SetByUserID(string inUserID, int inTaskID, string inRelatedID, int inAchievementInfoID) =>
        AchievementService.SetAchievementTaskByUserID(inUserID, inTaskID, inAchievementInfoID, inRelatedID, null, null);

    public static void Set(
        AchievementTask?[] inTasks,
        SetAchievementTaskEventHandler? inCallback = null,
        object? inUserData = null
    ) => Set(inTasks, false, inCallback, inUserData);

    /// <summary>Reports progress. The callback runs for every task, even if it has failed.</summary>
    public static void Set(
        AchievementTask?[] inTasks,
        bool inDisplayRewards,
        SetAchievementTaskEventHandler? inCallback,
        object? inUserData
    )
    {
        // Nulls are dropped first, so the positions below are those of the shortened array: of [a,
        // null, b], b is task 1 and takes answer 1. A null entry gets no callback.
        AchievementTask[] tasks = [.. inTasks.OfType<AchievementTask>()];
        // With nothing to report, no request is made and the callback never runs.
        if (tasks.Length == 0)
            return;
        UnsentTasks.Send(AchievementService.MakeSetUserAchievementTask(tasks, null, null).pServiceRequest, reply =>
        {
            // A failed call gives a null reply, which is treated as no answers: the error is
            // logged and each task is told false.
            var answers = reply?.AchievementTaskSetResponse ?? [];
            if (answers.Length != tasks.Length)
                ZVDebug.LogError("ERROR WHILE setting Achievement Task");
            Hear(answers);
            for (var i = 0; i < tasks.Length; i++)
            {
                // Answers are matched to tasks by position. With three tasks and two answers, the
                // third task gets null and counts as failed.
                var answer = i < answers.Length ? answers[i] : null;
                // False doesn't mean that the steps are lost: after a failed call the report can
                // still be in the queue, and SetUnsent may deliver it later without this callback.
                inCallback?.Invoke(tasks[i].TaskID, answer?.Success == true, inUserData);
                if (inDisplayRewards)
                    DisplayAchievementRewards(answer?.AchievementRewards);
            }
        });
    }

    /// <summary>
    /// Sends the child's reports again that had no response. The callback runs for each, with true if it is confirmed now.
    /// </summary>
    public static void SetUnsent(Action<bool> inCallback) =>
        UnsentTasks.SendAgain(reply =>
        {
            // A kept report can complete a level too, so its answers are also checked for
            // messages.
            Hear(reply?.AchievementTaskSetResponse ?? []);
            inCallback(reply != null);
        });

    /// <summary>Fetches the progress with all achievements.</summary>
    public static void Get(
        string inUserID,
        ArrayUserAchievementTaskEventHandler? inCallback,
        object? inUserData = null
    ) => Get(inUserID, null, inCallback, inUserData);

    /// <summary>
    /// Null for inTaskIDs fetches all achievements, while an array limits the request to those
    /// tasks.
    /// </summary>
    public static void Get(
        string inUserID,
        int[]? inTaskIDs,
        ArrayUserAchievementTaskEventHandler? inCallback,
        object? inUserData = null
    )
    {
        // The callback has no parameter for inUserData, so that value goes no further than this
        // method.
        var then = Reply<ArrayOfUserAchievementTask>.Then(
            (tasks, hasFailed) => inCallback?.Invoke(hasFailed ? ServiceEvent.ERROR : ServiceEvent.COMPLETE, tasks)
        );
        if (inTaskIDs == null)
            AchievementService.GetUserAchievementTask(inUserID, then, null);
        else
            AchievementService.GetUserAchievementTask(inUserID, inTaskIDs, then, null);
    }

    public static void DisplayAchievementRewards(AchievementReward[]? inRewards) =>
        AchievementManager.AddRewards(inRewards, true, true);

    /// <summary>
    /// Sends one update however many answers announce a message. If the scene has no such object,
    /// nothing is sent.
    /// </summary>
    private static void Hear(AchievementTaskSetResponse[] answers)
    {
        if (Array.Exists(answers, answer => answer.UserMessage) && Stage.Find(Messages) is { } queue)
            queue.Send("ForceUserMessageUpdate");
    }
}
