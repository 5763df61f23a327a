/*
 * Plays small tutorials in a headless game and checks them through the step name, the coins, the
 * saved record and the text on the board. Begin starts a fresh game for each test and waits for
 * the records. Step and Talk build steps, Make puts them into a running TutorialManager, and
 * mGame.Run or RunUntil lets time pass, since many steps end only in an update. Completion events
 * are collected in mHeard.
 */
namespace Zidaz.Tests;

using DEZidaz;
using DEZidaz.Currency;

/// <summary>Tests what ends the steps of a tutorial, what they pay, and what is saved.</summary>
public class TutorialTests
{
    private readonly List<string> mHeard = [];
    private HeadlessGame mGame = null!;

    [SetUp]
    public void Begin()
    {
        mHeard.Clear();
        mGame = HeadlessGame.Start("Gallery");
        UserState.Init(false);
        Money.Init();
        // Both records must be ready before a test starts, since tests read the coins and the
        // completion state directly.
        mGame.RunUntil(() => UserState.pIsReady && Money.pIsReady, "the child's records");
    }

    [TearDown]
    public void End() => mGame.Dispose();

    [Test]
    public void EachStepWaitsForItsOwn()
    {
        var ball = new SceneObject("TrialBall");
        var box = new SceneObject("TrialBox");
        box.Transform.Position = new Vector3(5, 0, 0);
        // Coins are compared with this starting amount, so the checks don't depend on what the
        // child already owns.
        var coins = Money.pGameCurrency;
        var tutorial = Make(
            Step(TutorialStepTypes.STEP_TYPE_ASYNC, details => details._AsyncMessageString = "PurchaseDone", reward: 5),
            Step(TutorialStepTypes.STEP_TYPE_PROXIMITY_CHECK, details =>
            {
                details._ProximityItem1 = "TrialBall";
                details._ProximityItem2 = "TrialBox";
                details._ProximityDistance = 1;
            }),
            Step(TutorialStepTypes.STEP_TYPE_SCENEOBJECT_CLICK, details =>
                details._WaitForClickableObject = ["", "TrialBall", "Nobody"]
            ),
            Step(TutorialStepTypes.STEP_TYPE_TIMED_STEP, details => details._StepTimeSeconds = 1),
            Step(TutorialStepTypes.STEP_TYPE_NON_INTERACTIVE)
        );
        tutorial._IdleRepeatInterval = 2;
        tutorial.PlayTutorial();

        // The message is compared with regard to case, so this one must not end the step.
        tutorial.TutorialManagerAsyncMessage("purchasedone");
        // With a repeat interval of 2, five seconds leave time for the idle step to be repeated,
        // which must neither advance it nor pay its reward.
        mGame.Run(5);
        Assert.That(tutorial.GetStepName(), Is.EqualTo("STEP_TYPE_ASYNC"));
        Assert.That(
            Money.pGameCurrency - coins,
            Is.EqualTo(0),
            "an idle child hears it again, and earns nothing by that"
        );
        // The right message completes the step within the call, so no time has to pass before the
        // checks.
        tutorial.TutorialManagerAsyncMessage("PurchaseDone");
        Assert.That(tutorial.GetStepName(), Is.EqualTo("STEP_TYPE_PROXIMITY_CHECK"));
        Assert.That(Money.pGameCurrency - coins, Is.EqualTo(5));
        // The ball is now 0.5 from the box at X = 5, within the limit of 1; before, it was 5 away.
        ball.Transform.Position = new Vector3(4.5f, 0, 0);
        mGame.Run(.1f);
        // Invokes the callback that the click step has subscribed to. The click is only counted
        // there, so the step ends in the run that follows.
        ball.Get<ObjectClickable>()!._ObjectClickedCallback!(ball);
        mGame.Run(.1f);
        Assert.That(tutorial.GetStepName(), Is.EqualTo("STEP_TYPE_TIMED_STEP"));
        // Runs a little longer than the step time of 1, because the time must be exceeded, not
        // just reached.
        mGame.Run(1.2f);
        Assert.That(tutorial.GetStepName(), Is.EqualTo("STEP_TYPE_NON_INTERACTIVE"));
        tutorial.OnUserEventDone(3);
        tutorial.OnUserEventDone(4);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(mHeard[^1], Is.EqualTo("complete"));
            // Still 5, since only the first step carries a reward.
            Assert.That(Money.pGameCurrency - coins, Is.EqualTo(5));
            Assert.That(UserState.TutorialComplete("Trial"));
            Assert.That(tutorial.Owner == null);
        }
    }

    [Test]
    public void TheBoardPagesBackAndAsksBeforeItCloses()
    {
        // The second step has no words, and the third shows its reward of 7 in place of
        // {{CoinReward}}.
        var tutorial = Make(Talk("One"), Talk(""), Talk("Three {{CoinReward}}", 7), Talk("Four"));
        tutorial.ShowTutorial();
        Assert.That(Board(), Is.EqualTo("One: Next Close"));
        mGame.Tap("BtnHelpNext");
        Assert.That(tutorial.GetStepName(), Is.EqualTo(""), "a step without words hides the board");
        tutorial.OnUserEventDone(1);
        Assert.That(Board(), Is.EqualTo("Three 7: Next Back Close"));
        mGame.Tap("BtnHelpBack");
        // Back skips the wordless step and turns only the board: the tutorial itself remains at
        // the third step, whose name is the raw text with its placeholder.
        Assert.That((Board(), tutorial.GetStepName()), Is.EqualTo(("One: Next Close", "Three {{CoinReward}}")));
        // After paging back, it takes two taps to get from the first text to the last.
        mGame.Tap("BtnHelpNext");
        mGame.Tap("BtnHelpNext");
        Assert.That(Board(), Is.EqualTo("Four: Done Back Close"));

        mGame.Tap("BtnHelpClose");
        mGame.Run(.5f);
        // Answers No in the exclusive dialog that the close button has opened; the board must then
        // be as it was.
        mGame.Tap(Finger.Place(UI._GlobalExclusiveUI!.Owner.FindBelow("BtnNo")!));
        Assert.That(Board(), Is.EqualTo("Four: Done Back Close"));
        mGame.Tap("BtnHelpDone");
        using (Assert.EnterMultipleScope())
        {
            Assert.That(mHeard.Count(what => what == "complete"), Is.EqualTo(1));
            Assert.That(Stage.FindFirst<UITutorialMessageDB>() == null);
            Assert.That(UI._GlobalExclusiveUI == null);
        }
    }

    [Test]
    public void AChildGoesOnWhereItStopped()
    {
        var steps = new[] { Talk("One"), Talk("Two"), Talk("Three") };
        // Only the second step saves progress. The second manager uses the same key, so it must
        // begin at "Two" instead of "One", while the tutorial doesn't count as complete.
        steps[1]._SaveProgress = true;
        var first = Make(steps);
        first.PlayTutorial();
        first.StartNextTutorial();
        // Removes the first manager in the middle of the tutorial, as if the child had left.
        StageObject.DestroyNow(first.Owner);
        var second = Make(steps);
        second.PlayTutorial();
        Assert.That((second.GetStepName(), UserState.TutorialComplete("Trial")), Is.EqualTo(("Two", false)));
    }

    [Test]
    public void ABoardMayComeLater()
    {
        const string Archive = "RS_DATA/pfendcontentmanager";
        var tutorial = Make(Talk("One"));
        tutorial._TutorialDBRes = Archive + "/PfUIEndContentDB";
        // Reports a failed load by hand, so that ShowTutorial has no board to show.
        tutorial.OnTutorialDBReady(Archive, ResourceLoadEvent.ERROR, 0, null);
        tutorial.ShowTutorial();
        Assert.That(tutorial.IsShowingTutorial(), Is.False);
        // Now the board is really loaded and handed to the same handler. ShowTutorial isn't called
        // again: the earlier request must take effect by itself.
        ResourceManager.LoadAssetFromBundle(
            tutorial._TutorialDBRes,
            (url, happened, progress, loaded, _) => tutorial.OnTutorialDBReady(url, happened, progress, loaded),
            typeof(Template)
        );
        mGame.RunUntil(tutorial.IsShowingTutorial, "the tutorial that has waited for its board");
    }

    /// <summary>
    /// Names the step after its type, which is what GetStepName is compared with. A reward of 0
    /// gives an empty reward list.
    /// </summary>
    private static TutorialStep Step(TutorialStepTypes type, Action<TutorialStepDetails>? set = null, int reward = 0)
    {
        var details = new TutorialStepDetails { _StepType = type };
        set?.Invoke(details);
        return new TutorialStep
        {
            _Name = $"{type}",
            _StepText = new LocaleString(),
            _StepDetails = details,
            _StepRewards = reward == 0 ? [] : [new TutorialReward { _Count = reward }],
        };
    }

    /// <summary>
    /// Uses the text as the name too, so a test can tell from GetStepName which text the tutorial
    /// has reached.
    /// </summary>
    private static TutorialStep Talk(string text, int reward = 0)
    {
        var step = Step(TutorialStepTypes.STEP_TYPE_NON_INTERACTIVE, reward: reward);
        step._Name = text;
        step._StepText = new LocaleString(text);
        step._CanSkipStep = true;
        return step;
    }

    [Test]
    public void AStepThatEndsWithItsVoiceGoesOnWithoutIt()
    {
        var silent = Step(TutorialStepTypes.STEP_TYPE_NON_INTERACTIVE);
        var last = Step(TutorialStepTypes.STEP_TYPE_NON_INTERACTIVE);
        // Without a name of its own, this step would be called the same as the last one, and the
        // wait below would succeed before anything had happened.
        silent._Name = "silent";
        silent._DisableBoardButtons = true;
        silent._WaitForUserEvent = false;
        Make(silent, last).PlayTutorial();
        mGame.RunUntil(() => Stage.FindFirst<TutorialManager>()?.GetStepName() == last._Name, "the next step");
    }

    [Test]
    public void ARepeatedStepCutsOffNobody()
    {
        var step = Step(TutorialStepTypes.STEP_TYPE_ASYNC);
        step._VO = Library.Load<SoundClip>("house-tap");
        var tutorial = Make(step);
        tutorial._IdleRepeatInterval = 10;
        tutorial.PlayTutorial();
        // Stops shortly before the repeat is due at 10 seconds. The other clip then starts, and
        // the next second passes the due time while it is still being spoken, so the repeat has to
        // wait.
        mGame.Run(9.7f);
        var other = Library.Load<SoundClip>("dice-place");
        Speech.Say(other);
        mGame.Run(1);
        Assert.That(Speech.IsSaying(other));
        mGame.RunUntil(() => Speech.IsSaying(step._VO), "the step again");
    }

    [Test]
    public void WhoLeavesTheGuideHearsNoMoreOfIt()
    {
        var step = Talk("One");
        step._VO = Library.Load<SoundClip>("house-tap");
        var tutorial = Make(step);
        tutorial.PlayTutorial();
        Assert.That(Speech.IsSaying(step._VO));
        // Leaving must silence the clip at once; no time passes before the check.
        tutorial.Exit();
        Assert.That(Speech.IsSaying(step._VO), Is.False);
    }

    /// <summary>
    /// Returns the text and the visible buttons in a fixed order, such as "Four: Done Back Close".
    /// A board must exist.
    /// </summary>
    private static string Board()
    {
        var board = Stage.FindFirst<UITutorialMessageDB>()!;
        var buttons = new[] { "Next", "Done", "Back", "Close" }.Where(name =>
            board.FindWidget("BtnHelp" + name)!.pVisibleInHierarchy
        );
        return $"{board.FindWidget("uiText")!.pText}: {string.Join(' ', buttons)}";
    }

    private TutorialManager Make(params TutorialStep[] steps)
    {
        // The owner stays inactive until the steps, the key and the event handler are set, so that
        // the manager has them when it is activated.
        var owner = new SceneObject("Tutorial") { Active = false };
        var tutorial = owner.Add<TutorialManager>();
        tutorial._TutSteps = steps;
        tutorial._TutIndexKeyName = "Trial";
        tutorial._TutorialCompleteEvent += () => mHeard.Add("complete");
        owner.Active = true;
        mGame.RunUntil(() => tutorial.pIsReady, "the tutorial's record");
        mGame.Run(.1f);
        return tutorial;
    }
}
