/*
 * Runs the message queue inside a headless game. Begin starts the game and waits until the queue
 * is ready; each queue test then adds made-up messages with Add, calls ShowMessage with the object
 * that waits for the end, and advances the game until the expected window or state appears.
 * OnClose on the queue takes the place of the child's tap. The parser test at the end uses only
 * the static Match.
 */
namespace Zidaz.Tests;

using DEZidaz;
using DEZidaz.Avatar;
using DEZidaz.Currency;

/// <summary>Tests of the message queue: messages are shown one after the other in their order, and never block the game.</summary>
public class MessageTests
{
    private HeadlessGame mGame = null!;
    private UserMessage mQueue = null!;
    private Waiting mWaiting = null!;

    [SetUp]
    public void Begin()
    {
        mGame = HeadlessGame.Start("MainMenuZVQ");
        // The queue's instance is read only after this wait, when achievements, level and messages
        // are all ready.
        mGame.RunUntil(
            () => AchievementManager.pIsReady && !ResourceManager.pLevelLoadingScreen && UserMessage.pIsReady,
            "the village"
        );
        mGame.Run(1);
        mQueue = UserMessage.pInstance!;
        mWaiting = new SceneObject("Waiting").Add<Waiting>();
    }

    [TearDown]
    public void End() => mGame.Dispose();

    /// <summary>
    /// The messages are added in a different order from the one expected: "First" is fourth in the
    /// list but must appear first, so the queue has to sort them. The invitation without a "Prefab"
    /// has no dialog and must not stop the one from Mia behind it.
    /// </summary>
    [Test]
    public void EachWindowIsFollowedByTheNext()
    {
        var before = AvAvatar.pState;
        Add(
            (MessageInfoType.System, "Third"),
            (MessageInfoType.Promo, "Second"),
            (MessageInfoType.Rank, "[[Line1]]=[[Captain]]&&[[Type]]=[[3]]"),
            (MessageInfoType.Mission, "First"),
            (MessageInfoType.SocialRank, "[[Line1]]=[[Best friend]]"),
            (MessageInfoType.InviteFriend, "[[SubType]]=[[RegisteredFriend]]"),
            (
                MessageInfoType.InviteFriend,
                "[[SubType]]=[[RegisteredFriend]]&&[[Prefab]]=[[RS_DATA/PfUIInviteFriendDB]]&&[[Line1]]=[[Mia]]"
            ),
            (MessageInfoType.Outfit, "Nobody sees it"),
            (MessageInfoType.PrizeCode, "A prize"),
            (MessageInfoType.Achievement, "[[SubType]]=[[Star]]"),
            (MessageInfoType.Billboard, "Dropped")
        );
        UserMessage.ShowMessage(mWaiting.Owner);
        foreach (var text in new[] { "First", "Best friend", "A prize", "Mia", "Second", "Third" })
        {
            // Windows open only after their assets have loaded, so the test waits for the text
            // instead of expecting it at once.
            mGame.RunUntil(
                () => Stage.FindFirst<UIGenericDB>() is { } window && window._TxtDialog!.pText == text,
                text
            );
            using (Assert.EnterMultipleScope())
            {
                // Between windows the queue must not report that it is done or release the avatar;
                // that may happen only after the last one.
                Assert.That(mWaiting.IsClosed, Is.False);
                Assert.That(AvAvatar.pState, Is.EqualTo(AvatarState.PAUSED));
                Assert.That(Stage.FindFirst<UIGenericDB>()!._DialogVO != null, "it says what it is");
            }
            mQueue.OnClose();
            mGame.Run(.1f);
        }
        mGame.RunUntil(() => mWaiting.IsClosed, "the way on");
        // The avatar may end up idle or in the state it had before the queue paused it.
        Assert.That(AvAvatar.pState, Is.EqualTo(AvatarState.IDLE).Or.EqualTo(before));
        Assert.That(Stage.FindFirst<UIGenericDB>() == null);
    }

    /// <summary>
    /// Loading a level destroys the open dialog without OnClose, so the message isn't finished and
    /// must open again in the new scene.
    /// </summary>
    [Test]
    public void AWindowThatWentWithItsSceneComesAgain()
    {
        Add((MessageInfoType.System, "News"));
        UserMessage.ShowMessage(mWaiting.Owner);
        mGame.RunUntil(() => Stage.FindFirst<UIMessageDB>() != null, "the window");
        ResourceManager.LoadLevel("MapHarbour");
        mGame.RunUntil(
            () =>
                ResourceManager.pCurrentLevel == "MapHarbour"
                && Stage.FindFirst<UIMessageDB>()?._TxtDialog!.pText == "News",
            "the window in the harbour"
        );
        mQueue.OnClose();
        mGame.RunUntil(() => !ResourceManager.pLevelLoadingScreen, "the harbour");
    }

    /// <summary>
    /// The checks follow ShowMessage without running the game in between, so both payments must be
    /// made within that call. The first message pays 1 gem through the tag in its data, the second
    /// 7 coins through its reward XML, and no reward may be left over to be shown.
    /// </summary>
    [Test]
    public void AlertsPaySilently()
    {
        Add(
            (MessageInfoType.SupersonicAd, "{{GemsCount}} Gems for you", "[[GemsCount]]=[[1]]"),
            (
                MessageInfoType.Achievement,
                "[[SubType]]=[[Medal]]",
                "<RewardData><Reward><Type>2</Type><Amount>7</Amount></Reward></RewardData>"
            )
        );
        var coins = Money.pGameCurrency;
        var gems = Money.pCashCurrency;
        UserMessage.ShowMessage(mWaiting.Owner);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(mWaiting.IsClosed);
            Assert.That(Money.pGameCurrency - coins, Is.EqualTo(7));
            Assert.That(Money.pCashCurrency - gems, Is.EqualTo(1));
            Assert.That(RewardManager.mRewards, Is.Empty);
        }
    }

    /// <summary>
    /// Text around the pairs is ignored, and an empty value is kept, as for B. C is dropped because
    /// of the spaces around its equals sign, a repeated key keeps its last value, and null gives no
    /// values.
    /// </summary>
    [TestCase("[[SubType]]=[[Trophy]]&&[[Line1]]=[[Well done!]]", "SubType:Trophy Line1:Well done!")]
    [TestCase("Hello [[A]]=[[1]] and [[B]]=[[]] [[C]] = [[3]]", "A:1 B:")]
    [TestCase("[[A]]=[[1]][[A]]=[[2]]", "A:2")]
    [TestCase(null, "")]
    public void MessagesCarryNamedValues(string? text, string expected) =>
        Assert.That(
            string.Join(' ', TaggedMessageHelper.Match(text).Select(pair => $"{pair.Key}:{pair.Value}")),
            Is.EqualTo(expected)
        );

    /// <summary>
    /// Passes an empty Data for messages that consist of text alone.
    /// </summary>
    private void Add(params (int Type, string Text)[] messages) =>
        Add(Array.ConvertAll(messages, message => (message.Type, message.Text, "")));

    /// <summary>
    /// Queue IDs count up from 1000 within one call; a second call in the same test would use the
    /// same IDs again.
    /// </summary>
    private void Add(params (int Type, string Text, string Data)[] messages) =>
        mQueue.AddMessages(
            new ArrayOfMessageInfo
            {
                MessageInfo =
                [
                    .. messages.Select(
                        (message, i) =>
                            new MessageInfo
                            {
                                UserMessageQueueID = 1000 + i,
                                MessageTypeID = message.Type,
                                MemberMessage = message.Text,
                                Data = message.Data,
                            }
                    ),
                ],
            },
            false
        );

    private sealed class Waiting : Component
    {
        public bool IsClosed { get; private set; }

        /// <summary>
        /// Nothing in the tests calls this: ShowMessage gets just the owning object, so the queue
        /// has to reach the method by its name, which must stay as it is.
        /// </summary>
        public void OnNotifyUIClosed() => IsClosed = true;
    }
}
