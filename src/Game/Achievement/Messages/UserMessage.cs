namespace DEZidaz;

/// <summary>
/// The messages that wait for the child. What has to be read comes in a window, one after the other, when a level asks for it;
/// achievements come as banners, whenever nothing else is on.
/// </summary>
public class UserMessage : Component
{
    private const string HostName = "PfCheckUserMessages";
    private const string Banner = "PfUIAchievementNotification";

    private readonly Queue<MessageInfo> mDialogs = [];
    private readonly List<MessageInfo> mAchievements = [];
    private readonly HashSet<int?> mSeen = [];
    private SceneObject? mNotifyObject;
    private UIAchievementNotification? mBanner;
    private string mChild = "";
    private bool mIsAsking, mIsDue = true, mHasPaused;

    static UserMessage() => Stage.Resetting += () => pInstance = null;

    [Living]
    public static UserMessage? pInstance { get => field.OrNull(); private set; }

    /// <summary>The object hears "OnNotifyUIClosed" when the child has read all that was there; at once if there was nothing.</summary>
    public static void ShowMessage(SceneObject inNotifyObject)
    {
        var queue = Init();
        queue.mNotifyObject = inNotifyObject;
        queue.ShowNextMessage();
    }

    public static UserMessage Init()
    {
        if (pInstance != null) return pInstance;
        var host = new SceneObject(HostName);
        host.Keep();
        host.Add<AchievementManager>();
        return pInstance = host.Add<UserMessage>();
    }

    /// <summary>The server has something new.</summary>
    public void ForceUserMessageUpdate() => mIsDue = true;

    /// <summary>It was seen, and never comes again.</summary>
    public void SaveMessage(MessageInfo inMessage) => MessageService.SaveMessage(inMessage.UserMessageQueueID ?? 0, false, true, null, null, null);

    /// <summary>The child has read the window.</summary>
    public void OnClose() => ShowNextMessage();

    protected override void Update()
    {
        if (UserInfo.pInstance?.UserID is not { } child) return;
        if (child != mChild) Forget(child);
        if (mIsDue && !mIsAsking) Ask();
        if (mAchievements.Count > 0 && mBanner == null && CanShowBanner()) ShowBanner();
    }

    private static bool CanShowBanner() => UI._GlobalExclusiveUI == null && !ResourceManager.pLevelLoading && !ResourceManager.pLevelLoadingScreen
        && !AssignmentsProgressManager.pIsAssignmentsAvailable && UIManager.pInstance != null && !Speech.pIsSpeaking;

    private void Forget(string child)
    {
        mChild = child;
        mDialogs.Clear();
        mAchievements.Clear();
        mSeen.Clear();
        mIsDue = true;
    }

    private void Ask()
    {
        (mIsAsking, mIsDue) = (true, false);
        var child = mChild;
        MessageService.GetUserMessageQueue(false, false, (_, serviceEvent, _, result, _) =>
        {
            if (serviceEvent is not (ServiceEvent.COMPLETE or ServiceEvent.ERROR)) return;
            mIsAsking = false;
            if (serviceEvent == ServiceEvent.ERROR) ZVDebug.LogError("WEB SERVICE CALL GET_USER_MESSAGE_QUEUE FAILED!!!");
            if (child == mChild) AddMessages((result as ArrayOfMessageInfo)?.MessageInfo ?? []);
        }, null);
    }

    private void AddMessages(MessageInfo[] messages)
    {
        foreach (var message in messages)
        {
            if (!mSeen.Add(message.UserMessageQueueID)) continue;
            if (message.MessageTypeID is MessageInfoType.Achievement or MessageInfoType.GroupAchievement) mAchievements.Add(message);
            else if (message.MessageTypeID is MessageInfoType.Promo or MessageInfoType.System) mDialogs.Enqueue(message);
        }
    }

    private void ShowNextMessage()
    {
        if (mDialogs.TryDequeue(out var message))
        {
            SaveMessage(message);
            var text = new TaggedMessageHelper(message).MemberMessage.GetValueOrDefault("Line1", message.MemberMessage ?? "");
            if (GameUtilities.DisplayGenericDB("PfUIGenericDB", text, null, Owner, nameof(OnClose), "", "", "", true) != null)
            {
                if (!mHasPaused) AvAvatar.SetUIActive(false);
                mHasPaused = true;
                return;
            }
        }
        // Only what was stopped here goes on.
        if (mHasPaused) AvAvatar.SetUIActive(true);
        mHasPaused = false;
        var waiting = mNotifyObject;
        mNotifyObject = null;
        if (waiting != null) waiting.Send("OnNotifyUIClosed");
    }

    private void ShowBanner()
    {
        var message = mAchievements[0];
        mAchievements.RemoveAt(0);
        SaveMessage(message);
        var title = Utilities.DeserializeFromXml<RewardData>(message.Data)?.TaskGroupID is { } group ? AchievementManager.FindAchievementTitleInfo(group) : null;
        var template = Library.Load<Template>(Banner);
        if (title == null || template == null) return;
        mBanner = template.Copy().Get<UIAchievementNotification>();
        if (mBanner != null) mBanner.Show(title, new TaggedMessageHelper(message));
    }
}
