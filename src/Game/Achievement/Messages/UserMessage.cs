namespace DEZidaz;

using DEZidaz.Avatar;

/// <summary>
/// The messages that wait for the child. Windows come one after the other, when a level asks for them or something new has come;
/// stars and trophies are told by banners, whenever nothing else is on, and hold nobody up.
/// </summary>
public partial class UserMessage : Component
{
    private const string HostName = "PfCheckUserMessages";
    private const string Pda = "PfUiPDA";
    private const int Nothing = -1;

    /// <summary>Seconds between two looks for a kind that somebody waits for.</summary>
    private const float Patience = 2;

    /// <summary>Looks for messages by itself as soon as a child is there.</summary>
    public bool _CheckOnAwake = true;

    /// <summary>The scene in which the avatar is never stopped.</summary>
    public string _ProfileSelectionScene = "ProfileSelectionDO";

    /// <summary>Windows of their own for missions and ranks; without one the common window serves.</summary>
    public string _MissionDBAssetName = "";
    public string _SocialRankDBAssetName = "";
    public SoundClip? _AchievementRibbonClip;
    public SoundClip? _Clip;

    /// <summary>Lies behind a window.</summary>
    public Color _MaskColor = new(.5f, .5f, .5f, .5f);

    /// <summary>Letters of a friend's words that an alert repeats.</summary>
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

    /// <summary>Nothing is being fetched.</summary>
    public static bool pIsReady { get; private set; } = true;

    /// <summary>What screens tell each other about messages; the queue itself goes on in any case.</summary>
    public static bool pBlockMessages { get; set; }

    public static bool pForceShowMessages { get; set; }

    public static bool pPauseMessages { get; set; }

    public static bool pCanShowMessage => true;

    private bool CanPause => ResourceManager.pCurrentLevel != _ProfileSelectionScene;

    /// <summary>The object hears "OnNotifyUIClosed" when the child has read all that was there; at once if there was nothing.</summary>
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

    /// <summary>The server has something new: it is fetched, and shown as soon as nothing else is on.</summary>
    public void ForceUserMessageUpdate()
    {
        mIsDue = true;
        mIsForceUpdate = true;
    }

    /// <summary>Looks again and again until a message of this kind has come; the object hears "OnUserMessageReceived".</summary>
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
        mForceUpdateTime = Patience;
        if (hasFailed)
        {
            ZVDebug.LogError("WEB SERVICE CALL GET_USER_MESSAGE_QUEUE FAILED!!!");
            return;
        }
        mAddParentMessages = true;
        if (messages != null)
            AddMessages(messages, false);
    }

    /// <summary>It was seen; deleted, it never comes again. The parent's messages go under the parent's name.</summary>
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

    /// <summary>Alerts of these kinds come again: somebody else may want to show them.</summary>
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

    /// <summary>The child has read the window.</summary>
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

    /// <summary>The purse is counted anew, once after each look for messages.</summary>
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

    /// <summary>An invitation is read again.</summary>
    public void OnSystemMessageClicked(MessageInfo inMessage)
    {
        if (inMessage.MessageTypeID != MessageInfoType.InviteFriend || mMessage != null)
            return;
        var invitation = new InviteFriendMessage(inMessage);
        mMessage = invitation;
        invitation.LoadInviteFriendDB(true);
    }

    /// <summary>Lets a star or a trophy be told now, whatever else waits.</summary>
    public void InitAchievementMessage()
    {
        if (mMessage == null && mMessages.TryGetValue(MessageInfoType.Achievement, out var messages))
            mMessage = new AchievementMessage(Take(messages[0]));
    }

    /// <summary>The child's pocket screen; it always begins with all that is on it.</summary>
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

    // A window that went with its scene was not read: it comes again.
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

    // Only what was stopped here goes on.
    private void ResumeAvatar()
    {
        if (!mHasPaused)
            return;
        mHasPaused = false;
        AvAvatar.pState = AvatarState.IDLE;
        AvAvatar.SetUIActive(true);
    }
}
