/*
 * Turns fetched messages into dialogs, alerts or immediate rewards. AddMessages skips those
 * already shown and passes the rest to File, which puts them into mMessages by type, into mAlerts,
 * or handles them at once. ShowNextMessage, in the other half of the class, calls TakeNext for one
 * dialog at a time, and runs ProcessAlerts only when no dialog is left. Whatever leaves a queue to
 * be shown has its id recorded in mTaken, so that a later fetch doesn't file it again. SaveMessage
 * tells the server separately, so removing a message here and marking it there are two steps.
 */
namespace DEZidaz;

using System.Globalization;

/// <summary>Sorts incoming messages into queues by type, and picks the next one to show.</summary>
public partial class UserMessage
{
    private const string Item = "Inventory Item";

    /// <summary>Order in which the types of messages are shown; types that aren't listed come last.</summary>
    private static readonly int[] Order =
    [
        MessageInfoType.Mission,
        MessageInfoType.Rank,
        MessageInfoType.SocialRank,
        MessageInfoType.Outfit,
        MessageInfoType.PrizeCode,
        MessageInfoType.Achievement,
        MessageInfoType.GroupAchievement,
        MessageInfoType.InviteFriend,
        MessageInfoType.Pawlish,
        MessageInfoType.Promo,
        MessageInfoType.System,
    ];

    /// <summary>
    /// Messages by type, oldest first within a type. A list in here is never empty, since Take
    /// removes the key with the last message; code that reads messages[0] relies on this.
    /// </summary>
    private readonly OrderedDictionary<int, List<MessageInfo>> mMessages = [];
    /// <summary>
    /// Messages that get no dialog; they wait here until ProcessAlerts runs.
    /// </summary>
    private readonly List<MessageInfo> mAlerts = [];

    // Ids of messages already shown: the next fetch may still contain them, since marking them as read takes a while.
    private readonly HashSet<int?> mTaken = [];

    public void AddMessages(ArrayOfMessageInfo inMessages, bool inFromParent)
    {
        foreach (var message in inMessages.MessageInfo ?? [])
        {
            // A message without an id can't be recognized again, so it is filed each time.
            if (message.UserMessageQueueID != null && mTaken.Contains(message.UserMessageQueueID))
                continue;
            // Must be set before File, which may save the message at once: SaveMessage chooses the
            // token by this flag.
            message.ParentMessage = inFromParent;
            if (mMessageTypeWanted != Nothing && message.MessageTypeID == mMessageTypeWanted)
            {
                // Reset on the first match, so that Update stops fetching and further messages of
                // this type in the same batch don't notify again.
                mMessageTypeWanted = Nothing;
                if (mNotifyObject != null)
                    mNotifyObject.Send("OnUserMessageReceived");
            }
            File(message);
        }
    }

    /// <summary>Adds the parent's messages once they are loaded.</summary>
    public void AddParentMessages()
    {
        // Leaves mAddParentMessages set while the parent's data isn't ready, so Update tries again
        // on its next run.
        if (ParentData.pInstance is not { pUserMessageReady: true } parent)
            return;
        mAddParentMessages = false;
        AddMessages(parent.GetMessages(), true);
    }

    /// <summary>Queues the message about a friend's surprise box, with the friend's name filled in.</summary>
    public void AddSocialBoxMessage(MessageInfo inMessage, string inFriend)
    {
        inMessage.MemberMessage = inMessage.MemberMessage?.Replace("{friend}", inFriend, StringComparison.Ordinal);
        Queue(inMessage);
    }

    /// <summary>Callback that receives the name of the friend who sent a box.</summary>
    public void SocialBoxInviteHandler(string? friend, MessageInfo message)
    {
        if (string.IsNullOrEmpty(friend))
            return;
        AddSocialBoxMessage(message, friend);
        // Lets Update show the message without another fetch, because mIsDue stays as it was.
        mIsForceUpdate = true;
    }

    /// <summary>
    /// Doesn't tell the server; only the id in mTaken keeps the message from being filed again for
    /// this child.
    /// </summary>
    public void RemoveFirstMessage(int inType)
    {
        if (mMessages.TryGetValue(inType, out var messages))
            Take(messages[0]);
    }

    public void RemoveMessageWithoutShowing(int inType, bool inDelete)
    {
        if (!mMessages.TryGetValue(inType, out var messages))
            return;
        SaveMessage(messages[0], inDelete);
        Take(messages[0]);
    }

    /// <summary>Shows the first message of a type ahead of all others, unless another one is open.</summary>
    public void ShowMessage(int inType, bool inDelete)
    {
        // A waiting type has at least one message, so the first can be taken without checking the
        // count.
        if (mMessage != null || !mMessages.TryGetValue(inType, out var messages))
            return;
        var message = Take(messages[0]);
        mMessage = inType switch
        {
            MessageInfoType.Promo => new PromoMessage(message),
            MessageInfoType.System => new SystemMessage(message),
            _ => new GenericMessage(message) { _IsSystemMessage = true },
        };
        SaveMessage(message, inDelete);
        mMessage.Show();
    }

    /// <summary>
    /// Looks the tag up in the message's Data and puts its value into the text: with BuddyCount =
    /// 3, "{{BuddyCount}} friends" becomes "3 friends". Without the tag, the text stays as it is
    /// and value is null.
    /// </summary>
    private static string Fill(MessageInfo message, string tag, out string? value)
    {
        var text = message.MemberMessage ?? "";
        return TaggedMessageHelper.Match(message.Data).TryGetValue(tag, out value)
            ? text.Replace("{{" + tag + "}}", value, StringComparison.Ordinal)
            : text;
    }

    /// <summary>
    /// Gives Nothing (-1) for text that is null, not a number or too large for an int, so callers
    /// need no separate check.
    /// </summary>
    private static int Number(string? text) =>
        int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : Nothing;

    /// <summary>
    /// The order of the cases matters: the two Notification cases with a subtype must come before
    /// the general one, which would otherwise catch them. A type without a case is dropped, and its
    /// id isn't recorded.
    /// </summary>
    private void File(MessageInfo message)
    {
        var subType = new TaggedMessageHelper(message).pSubType;
        switch (message.MessageTypeID)
        {
            case MessageInfoType.PrizeCode
            or MessageInfoType.Mission
            or MessageInfoType.InviteFriend
            or MessageInfoType.Promo
            or MessageInfoType.System:
                Queue(message);
                break;
            // Stars, trophies and the other listed subtypes, or none at all, are queued to be
            // announced; the rest, such as medals and ribbons, become alerts, for which Celebrate
            // may play a clip.
            case MessageInfoType.Achievement or MessageInfoType.GroupAchievement:
                if (
                    subType
                    is ""
                        or MessageInfoSubType.Trophy
                        or MessageInfoSubType.TrophyItem
                        or MessageInfoSubType.MedalItem
                        or MessageInfoSubType.VCash
                        or MessageInfoSubType.Star
                )
                    Queue(message);
                else
                    mAlerts.Add(message);
                break;
            case MessageInfoType.Rank:
                FileRank(message);
                break;
            case MessageInfoType.Notification when subType == MessageInfoSubType.Challenge:
                mAlerts.Add(message);
                break;
            // The reward is given right here instead of waiting in a queue. As the message was
            // never queued, Take only records its id.
            case MessageInfoType.Notification when subType == MessageInfoSubType.Mission:
                // Every fetch contains this message until the server knows that the reward was given.
                Take(message);
                SaveMessage(message, true);
                RewardManager.SetReward(message.Data, true, false);
                break;
            // Only the latest standing is worth showing, so it replaces the waiting one, which is
            // marked as seen but not deleted.
            case MessageInfoType.SocialRank:
                if (mMessages.TryGetValue(MessageInfoType.SocialRank, out var earlier))
                    SaveMessage(earlier[0], false);
                mMessages[MessageInfoType.SocialRank] = [message];
                break;
            // The new message replaces those of its type that are still waiting. Value can't fail
            // here, since a null type matches none of these cases.
            case MessageInfoType.Notification
            or MessageInfoType.Quillet
            or MessageInfoType.BubblemereCoin
            or MessageInfoType.ProfileSelection
            or MessageInfoType.Outfit:
                mMessages[message.MessageTypeID.Value] = [message];
                break;
            case MessageInfoType.Pawlish
            or MessageInfoType.Gifts
            or MessageInfoType.FriendReward
            or MessageInfoType.ThreadUpdate
            or MessageInfoType.Group:
                message.MemberMessage = Fill(message, "BuddyCount", out _);
                mAlerts.Add(message);
                break;
            case MessageInfoType.SupersonicAd:
                message.MemberMessage = Fill(message, "GemsCount", out var gems);
                // Turns "1 Gems" into "1 Gem" after the count has been filled in.
                if (Number(gems) == 1)
                    message.MemberMessage = message.MemberMessage.Replace("Gems", "Gem", StringComparison.Ordinal);
                mAlerts.Add(message);
                break;
        }
    }

    // Queues one message per rank, and reloads the inventory if an item came with it.
    private void FileRank(MessageInfo message)
    {
        static int Rank(MessageInfo message) =>
            Number(new TaggedMessageHelper(message).MemberMessage.GetValueOrDefault("Type"));
        // A second message for a rank that is already waiting is deleted on the server instead of
        // being queued. The check of the inventory below still runs for it.
        if (
            mMessages.TryGetValue(MessageInfoType.Rank, out var ranks)
            && ranks.Exists(other => Rank(other) == Rank(message))
        )
            SaveMessage(message, true);
        else
            Queue(message);
        if (
            !string.IsNullOrEmpty(message.Data)
            && Utilities.DeserializeFromXml<RewardData>(message.Data) is { } data
            && RewardManager.GetRewardByType(Item, data) != Nothing
        )
            CommonInventoryData.ReInit();
    }

    /// <summary>
    /// Doesn't look at mTaken, so TakeBackLost can use it to put back a message that was already
    /// taken. A message without a type is kept under Nothing.
    /// </summary>
    private void Queue(MessageInfo message)
    {
        var type = message.MessageTypeID ?? Nothing;
        if (!mMessages.TryGetValue(type, out var messages))
            mMessages[type] = messages = [];
        messages.Add(message);
    }

    /// <summary>
    /// Records the id even if the message isn't queued. The key goes with the last message of its
    /// type, which keeps empty lists out of mMessages.
    /// </summary>
    private MessageInfo Take(MessageInfo message)
    {
        mTaken.Add(message.UserMessageQueueID);
        var type = message.MessageTypeID ?? Nothing;
        if (mMessages.TryGetValue(type, out var messages) && messages.Remove(message) && messages.Count == 0)
            mMessages.Remove(type);
        return message;
    }

    private GenericMessage? TakeNext()
    {
        if (mMessages.Count == 0)
            return null;
        // Find returns 0 if none of the listed types is waiting; then the type that was queued
        // first is used. With Quillet queued before Rank, Rank still comes first, as it is listed.
        var type = Array.Find(Order, mMessages.ContainsKey);
        if (type == 0)
            type = mMessages.GetAt(0).Key;
        var message = Take(mMessages[type][0]);
        // These types are deleted on the server as soon as they are taken, before their dialog
        // opens. The other types are not saved here.
        if (
            type
            is MessageInfoType.Mission
                or MessageInfoType.Outfit
                or MessageInfoType.PrizeCode
                or MessageInfoType.InviteFriend
                or MessageInfoType.Pawlish
                or MessageInfoType.Promo
                or MessageInfoType.System
        )
            SaveMessage(message, true);
        return type switch
        {
            MessageInfoType.Mission => new MissionMessage(message, _MissionDBAssetName) { _CloseBtnVisible = true },
            MessageInfoType.Rank => new RankMessage(message) { _IsSystemMessage = true },
            MessageInfoType.SocialRank => new SocialRankMessage(message, _SocialRankDBAssetName),
            MessageInfoType.PrizeCode => new PrizeCodeMessage(message) { _Tagged = true },
            MessageInfoType.Achievement or MessageInfoType.GroupAchievement => new AchievementMessage(message),
            MessageInfoType.InviteFriend => new InviteFriendMessage(message) { _Tagged = true },
            MessageInfoType.Promo => new PromoMessage(message),
            MessageInfoType.System => new SystemMessage(message),
            _ => new GenericMessage(message, _Clip)
            {
                _IsSystemMessage = true,
                _Tagged = type is MessageInfoType.Quillet or MessageInfoType.Pawlish,
            },
        };
    }

    private void ProcessAlerts()
    {
        while (mAlerts.Count > 0)
        {
            var alert = mAlerts[0];
            // Removed before it is handled, so an alert that causes an exception isn't handled
            // twice.
            mAlerts.RemoveAt(0);
            mTaken.Add(alert.UserMessageQueueID);
            SaveMessage(alert, CanDeleteMessage(alert));
            var values = TaggedMessageHelper.Match(alert.Data);
            // Shortens the quoted words: with a limit of 15, a text of 20 characters becomes its
            // first 15 plus "...", while one of exactly 15 stays whole.
            if (values.TryGetValue("Message", out var words))
                alert.MemberMessage = alert.MemberMessage?.Replace(
                    "{{Message}}",
                    words.Length > _AlertMessageLength ? words[.._AlertMessageLength] + "..." : words,
                    StringComparison.Ordinal
                );
            // Gems are credited only for a count above zero; a missing or unreadable count gives
            // -1 and adds nothing.
            if (alert.MessageTypeID is MessageInfoType.Achievement or MessageInfoType.GroupAchievement)
                Celebrate(alert);
            else if (
                alert.MessageTypeID == MessageInfoType.SupersonicAd
                && Number(values.GetValueOrDefault("GemsCount")) is > 0 and var gems
            )
                Money.AddToCashCurrency(gems);
        }
    }

    private void Celebrate(MessageInfo alert)
    {
        // The clip is skipped during a voice-over, but the reward below is credited all the same.
        if (
            new TaggedMessageHelper(alert).pSubType is MessageInfoSubType.Medal or MessageInfoSubType.Ribbon
            && _AchievementRibbonClip != null
            && !Speech.pIsSpeaking
        )
            SoundChannel.Play(_AchievementRibbonClip, Speech.Pool, true, Owner);
        if (alert.MessageTypeID != MessageInfoType.Achievement || string.IsNullOrEmpty(alert.Data))
            return;
        // Credits the reward without opening the reward dialog.
        var wasDisabled = RewardManager.pDisabled;
        RewardManager.pDisabled = true;
        try
        {
            RewardManager.SetReward(alert.Data, false, false);
        }
        finally
        {
            // Restores the earlier value instead of false, even after an exception, so rewards
            // that were already disabled elsewhere stay disabled.
            RewardManager.pDisabled = wasDisabled;
        }
    }
}
