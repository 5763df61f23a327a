namespace DEZidaz;

using DEZidaz.Avatar;

/// <summary>
/// Queue of the messages for the child. Dialogs are shown one after the other, when a scene asks for them or new messages have arrived;
/// stars and trophies are announced by banners, which never block the queue.
/// </summary>
public partial class UserMessage : Component
{
    private const string HostName = "PfCheckUserMessages";
    private const string Pda = "PfUiPDA";
    private const int Nothing = -1;

    /// <summary>Seconds between two fetches while a certain type of message is awaited.</summary>
    private const float FetchInterval = 2;

    /// <summary>Fetches messages as soon as a child has logged in.</summary>
    public bool _CheckOnAwake = true;

    /// <summary>Scene in which the avatar is never paused.</summary>
    public string _ProfileSelectionScene = "ProfileSelectionDO";

    /// <summary>Address of the dialog for missions; without one, the common dialog is used.</summary>
    public string _MissionDBAssetName = "";

    /// <summary>Address of the dialog for ranks among friends; without one, the common dialog is used.</summary>
    public string _SocialRankDBAssetName = "";
    public SoundClip? _AchievementRibbonClip;
    public SoundClip? _Clip;

    /// <summary>Color of the mask behind a dialog.</summary>
    public Color _MaskColor = new(.5f, .5f, .5f, .5f);

    /// <summary>Maximum number of characters that an alert quotes from a friend's message.</summary>
    public int _AlertMessageLength = 15;
    public TagAndDefaultText[] _TagAndDefaultText = [];

    private readonly Dictionary<int, object?> mStoredMessages = [];
    private SceneObject? mNotifyObject;
    private GenericMessage? mMessage;
    private string mChild = "";
    private int mMessageTypeWanted = Nothing;
    private float mForceUpdateTime;
    private bool mIsDue = true;
    private bool mIsForceUpdate;
    private bool mAddParentMessages;
    private bool mReinitUserMoney;
    private bool mHasPaused;

    static UserMessage() =>
        Stage.Resetting += () =>
        {
            pInstance = null;
            pIsReady = true;
            pBlockMessages = false;
            pForceShowMessages = false;
            pPauseMessages = false;
        };

    [Living]
    public static UserMessage? pInstance
    {
        get => field.OrNull();
        private set;
    }

    /// <summary>True while no fetch is running.</summary>
    public static bool pIsReady { get; private set; } = true;

    /// <summary>Flag for screens that coordinate their messages; the queue itself ignores it, like the two below.</summary>
    public static bool pBlockMessages { get; set; }

    public static bool pForceShowMessages { get; set; }

    public static bool pPauseMessages { get; set; }

    public static bool pCanShowMessage => true;

    private bool CanPause => ResourceManager.pCurrentLevel != _ProfileSelectionScene;

    /// <summary>Shows all waiting messages, then sends "OnNotifyUIClosed" to the object; at once if there are none.</summary>
    public static void ShowMessage(SceneObject inNotifyObject)
    {
        var queue = Init();
        queue.mNotifyObject = inNotifyObject;
        queue.TakeBackLost();
        if (queue.mMessage == null)
            queue.ShowNextMessage(true);
    }

    public static UserMessage Init()
    {
        if (pInstance != null)
            return pInstance;
        var host = Library.Load<Template>(HostName)!.Copy();
        host.Keep();
        return pInstance = host.Get<UserMessage>()!;
    }

    /// <summary>Fetches new messages, and shows them as soon as they don't interrupt anything.</summary>
    public void ForceUserMessageUpdate()
    {
        mIsDue = true;
        mIsForceUpdate = true;
    }

    /// <summary>Fetches repeatedly until a message of this type arrives, then sends "OnUserMessageReceived" to the object.</summary>
    public void ForceUserMessageUpdate(int inTypeWanted, SceneObject inNotifyObject)
    {
        mMessageTypeWanted = inTypeWanted;
        mNotifyObject = inNotifyObject;
        ForceUserMessageUpdate();
    }

    public void ReCheckUserMessage()
    {
        mIsDue = false;
        pIsReady = false;
        mReinitUserMoney = true;
        mMessages.Clear();
        mAlerts.Clear();
        mStoredMessages.Clear();
        var child = mChild;
        MessageService.GetUserMessageQueue(
            false,
            false,
            Reply<ArrayOfMessageInfo>.Then(
                (messages, hasFailed) =>
                {
                    if (child == mChild)
                        ServiceEventHandler(messages, hasFailed);
                }
            ),
            null
        );
    }

    public void ServiceEventHandler(ArrayOfMessageInfo? messages, bool hasFailed)
    {
        pIsReady = true;
        mForceUpdateTime = FetchInterval;
        if (hasFailed)
        {
            ZVDebug.LogError("WEB SERVICE CALL GET_USER_MESSAGE_QUEUE FAILED!!!");
            return;
        }
        mAddParentMessages = true;
        if (messages != null)
            AddMessages(messages, false);
    }

    /// <summary>Marks a message as seen; a deleted one never comes back. The parent's messages are saved with the parent's token.</summary>
    public void SaveMessage(MessageInfo inMessage, bool inDelete)
    {
        if (inMessage.UserMessageQueueID is not { } id)
            return;
        MessageService.SaveMessage(
            id,
            false,
            inDelete,
            inMessage.ParentMessage ? LoginManager.pParentInfo?.ApiToken : null,
            null,
            null
        );
        if (inMessage.ParentMessage)
            ParentData.pInstance?.RemoveMessage(id);
    }

    /// <summary>False for types that are only marked as seen, since other screens may show them again.</summary>
    public static bool CanDeleteMessage(MessageInfo inMessage) =>
        inMessage.MessageTypeID
            is not (
                MessageInfoType.Rank
                or MessageInfoType.Achievement
                or MessageInfoType.SocialRank
                or MessageInfoType.Pawlish
                or MessageInfoType.Gifts
                or MessageInfoType.ThreadUpdate
                or MessageInfoType.GroupAchievement
            );

    /// <summary>Called when the child closes the dialog: shows the next message.</summary>
    public void OnClose()
    {
        OnCloseMessage();
        ShowNextMessage(false);
    }

    public void OnCloseMessage()
    {
        var message = mMessage;
        mMessage = null;
        message?.Close();
    }

    public void OnYes() => mMessage?.Yes();

    public void OnNo() => mMessage?.No();

    /// <summary>Refreshes the balance from the server, at most once after each fetch of messages.</summary>
    public void ReInitUserMoney()
    {
        if (mReinitUserMoney)
            Money.UpdateMoneyFromServer();
        mReinitUserMoney = false;
    }

    public string ReplaceTagsWithDefault(string inText) =>
        _TagAndDefaultText.Aggregate(inText, (text, entry) =>
            text.Replace(entry._Tag, entry._DefaultText.GetLocalizedString(), StringComparison.Ordinal)
        );

    /// <summary>Opens an invitation again; other types of messages are ignored.</summary>
    public void OnSystemMessageClicked(MessageInfo inMessage)
    {
        if (inMessage.MessageTypeID != MessageInfoType.InviteFriend || mMessage != null)
            return;
        var invitation = new InviteFriendMessage(inMessage);
        mMessage = invitation;
        invitation.LoadInviteFriendDB(true);
    }

    /// <summary>Announces the next star or trophy now, ahead of all other messages.</summary>
    public void InitAchievementMessage()
    {
        if (mMessage == null && mMessages.TryGetValue(MessageInfoType.Achievement, out var messages))
            mMessage = new AchievementMessage(Take(messages[0]));
    }

    /// <summary>Opens the menu of the child's pocket device. The tab is ignored: the menu always shows everything.</summary>
    public static void LaunchPDA(string inTabName)
    {
        if (ResourceManager.LoadAssetFromResources<Template>(Pda) is { } template)
            template.Copy().Name = Pda;
    }

    public object? GetStoredMessages(int inType) => mStoredMessages.GetValueOrDefault(inType);

    public void SetStoredMessage(int inType, object? inMessages) => mStoredMessages[inType] = inMessages;

    protected override void OnPause(bool paused)
    {
        base.OnPause(paused);
        if (!paused)
            ForceUserMessageUpdate();
    }

    protected override void Update()
    {
        if (UserInfo.pInstance?.UserID is not { } child)
            return;
        if (child != mChild)
            Forget(child);
        TakeBackLost();
        if (mIsDue && pIsReady && mMessage == null)
            ReCheckUserMessage();
        if (mAddParentMessages)
            AddParentMessages();
        if (
            mIsForceUpdate
            && !mIsDue
            && pIsReady
            && mMessage == null
            && CanDisturb
            && Stage.FindFirst<UIAchievementNotification>() == null
        )
        {
            mIsForceUpdate = false;
            ShowNextMessage(true);
        }
        mMessage?.Update();
        if (mMessageTypeWanted != Nothing && pIsReady && !mIsDue && (mForceUpdateTime -= Clock.Delta) <= 0)
            ForceUserMessageUpdate();
        ShowBanners();
    }

    private void Forget(string child)
    {
        OnCloseMessage();
        ResumeAvatar();
        mChild = child;
        mTaken.Clear();
        mBanners.Clear();
        mMessageTypeWanted = Nothing;
        mIsDue = _CheckOnAwake;
        mAddParentMessages = !_CheckOnAwake;
        mIsForceUpdate = true;
        pIsReady = true;
    }

    // A dialog that was lost with its scene hasn't been read, so its message is queued again.
    private void TakeBackLost()
    {
        if (mMessage is not { pIsLost: true } lost)
            return;
        mMessage = null;
        Queue(lost.pMessageInfo);
        mIsForceUpdate = true;
    }

    private void ShowNextMessage(bool inFirst)
    {
        if (TakeNext() is { } next)
        {
            mMessage = next;
            if (inFirst && !next._IsSystemMessage && next is not AchievementMessage && CanPause)
                PauseAvatar();
            next.Show();
            return;
        }
        ResumeAvatar();
        var waiting = mNotifyObject;
        mNotifyObject = null;
        if (waiting != null)
            waiting.Send("OnNotifyUIClosed");
        ProcessAlerts();
    }

    internal void PauseAvatar()
    {
        if (mHasPaused)
            return;
        mHasPaused = true;
        AvAvatar.pState = AvatarState.PAUSED;
        AvAvatar.SetUIActive(false);
    }

    // Resumes the avatar only if it was paused here.
    private void ResumeAvatar()
    {
        if (!mHasPaused)
            return;
        mHasPaused = false;
        AvAvatar.pState = AvatarState.IDLE;
        AvAvatar.SetUIActive(true);
    }
}
