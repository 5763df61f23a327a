namespace Zidaz.Services;

/// <summary>Message queue: keeps messages for a user until they have been read.</summary>
public sealed class MessagingService : OwnershipService
{
    private const string ServicePath = "/Common/MessagingWebService.asmx/";

    public override string Path => ServicePath;

    public override string[] Migrations =>
        [
            """
                CREATE TABLE IF NOT EXISTS messages (id INTEGER PRIMARY KEY AUTOINCREMENT, owner TEXT NOT NULL, type INTEGER NOT NULL, member TEXT NOT NULL, image TEXT NOT NULL, data TEXT NOT NULL, is_read INTEGER NOT NULL DEFAULT 0);
                CREATE TRIGGER IF NOT EXISTS messages_of_child AFTER DELETE ON children BEGIN DELETE FROM messages WHERE owner = old.guid; END;
                """,
        ];

    [Call]
    public object GetUserMessageQueue(Call call) =>
        new ArrayOfMessageInfo
        {
            MessageInfo =
            [
                .. Database.Rows(
                    row => new MessageInfo
                    {
                        UserMessageQueueID = row.GetInt32(0),
                        MessageTypeID = row.GetInt32(1),
                        MemberMessage = row.GetString(2),
                        MemberImageUrl = row.GetString(3),
                        Data = row.GetString(4),
                    },
                    "SELECT id, type, member, image, data FROM messages WHERE owner = @0 AND (is_read = 0 OR @1) ORDER BY id",
                    Owner(call),
                    call["showOldMessages"] == "True"
                ),
            ],
        };

    [Call(SignedFields = "userMessageQueueID isNew isDeleted")]
    public object SaveMessage(Call call) =>
        Database.Execute(
            call["isDeleted"] == "True"
                ? "DELETE FROM messages WHERE owner = @0 AND id = @1"
                : "UPDATE messages SET is_read = 1 WHERE owner = @0 AND id = @1",
            Owner(call),
            call.Int("userMessageQueueID")
        ) > 0;

    /// <summary>Queues the message that a child has reached a level.</summary>
    internal static void Enqueue(Database database, string owner, AchievementLevel level)
    {
        var data = new RewardData
        {
            TaskGroupID = level.AchievementId,
            Rewards = Array.ConvertAll(level.Rewards, reward => new Reward
            {
                Type = reward.PointTypeID == RewardType.Item ? "Inventory Item" : $"{reward.PointTypeID}",
                Amount = reward.RewardQuantity,
                ItemID = reward.ItemID,
            }),
        };
        database.Execute(
            "INSERT INTO messages (owner, type, member, image, data) VALUES (@0, @1, @2, @3, @4)",
            owner,
            MessageInfoType.Achievement,
            $"[[SubType]]=[[{(level.IsLast ? MessageInfoSubType.Trophy : MessageInfoSubType.Star)}]]&&[[Line1]]=[[{level.Name}]]&&[[Line2]]=[[]]",
            "",
            XmlRecords.Write(data, typeof(RewardData), "utf-8")
        );
    }
}
