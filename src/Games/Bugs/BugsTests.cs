/*
 * Plays the bug game headlessly and checks what a child would see, hear and be able to do. A test
 * starts a scene, lets time pass with Run or RunUntil, looks up live objects through Stage, and
 * acts with Finger positions. As the questions are random, the tests ask FindMove for the next
 * right or wrong move instead of naming certain bugs; it also returns null while the child can't
 * play, so it serves as the signal to begin. Found objects keep changing while the game runs, so a
 * value to be compared later has to be stored first. The last two tests need no scene and call
 * BugRules directly.
 */
namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames.Finder.Bug;

public class BugsTests
{
    /// <summary>
    /// These values are indexes into the manager's Colors and Shapes, where red and round come
    /// first and star is the fifth, at index 4.
    /// </summary>
    private const int Red = 0;
    private const int Blue = 1;
    private const int Round = 0;
    private const int Star = 4;

    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Bugs", Grade.Kindergarten);

    [Test]
    public void TheNotebookIsEmptyDuringTheWelcome()
    {
        using var game = HeadlessGame.Start("Bugs");
        // No time has passed since the start, so ChooseBugs has not yet filled the list and
        // ShowNoteBook has not yet shown a blotch.
        var screen = Stage.FindFirst<UIMain>()!;
        Assert.That(screen.pRules.mBugTypeList, Is.Empty, "no question yet");
        Assert.That(screen.mNoteColors.Select(blotch => blotch.pVisible), Has.None.True);
    }

    /// <summary>The tap that ends the praise is still on the button when the next bugs come.</summary>
    [Test]
    public void WhoGoesOnWithATapHasNotCheckedTheEmptyBox()
    {
        using var game = HeadlessGame.Start("Bugs");
        var play = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => play.FindMove(true) != null, "the bugs");
        // Solves the first question: a move with a place is a bug to drag, one without is the
        // button to tap. The right check puts up the click shield, which makes FindMove return
        // null and ends the loop.
        while (play.FindMove(true) is var (thing, place))
            if (place == null)
                game.Tap(Finger.Place(thing));
            else
                game.Drag(Finger.Place(thing), Finger.Place(place));
        game.Run(1);
        var number = play.m_UIMain.mNoteText[0];
        var usual = number.pTextColor;
        game.Tap(Finger.Place(play.m_UIMain.mDoneButton.Owner));
        // The second question, index 1, has come, and the tap on its empty box has not counted as
        // a mistake.
        Assert.That((play._ContentManager.pQuestionIndex, play.mMistakes.pTotal), Is.EqualTo((1, 0)));
        Assert.That(number.pTextColor, Is.EqualTo(usual));
    }

    /// <summary>That is how the hand shows it on a computer with a mouse.</summary>
    [Test]
    public void WhoTapsABugAndThenItsPlaceFindsItThere()
    {
        using var game = HeadlessGame.Start("Bugs");
        var play = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => play.FindMove(true) != null && !Speech.pIsSpeaking, "the child's turn");
        game.Run(1);
        var (bug, place) = play.FindMove(true)!.Value;
        game.Tap(Finger.Place(bug));
        game.Run(1);
        // The stored value shows below whether the second tap has changed what the box holds.
        var box = play.m_UIMain.pBoxed;
        Assert.That(box, Is.Not.Zero);
        // The bug is now on the box side, so FindPlaceFor would send it back to the blanket if
        // this tap didn't count as confirming the move just made.
        game.Tap(Finger.Place(place!));
        game.Run(1);
        Assert.That(play.m_UIMain.pBoxed, Is.EqualTo(box));
        game.Run(1);
        // By now the earlier tap no longer counts as just made, so the same tap makes FindPlaceFor
        // choose the blanket.
        game.Tap(Finger.Place(place!));
        game.Run(1);
        Assert.That(play.m_UIMain.pBoxed, Is.Zero, "another tap takes it out");
    }

    /// <summary>Also one that is just leaving the blanket, and is tapped on the side of the box.</summary>
    [Test]
    public void ATappedBugRunsIntoTheBoxBeforeItIsChecked()
    {
        using var game = HeadlessGame.Start("Bugs");
        var play = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => play.FindMove(true) != null && !Speech.pIsSpeaking, "the child's turn");
        game.Run(1);
        // Fills the box up to the last missing bug. If the notebook asks for two red bugs and one
        // blue, the loop stops at two in the box.
        while (play.FindMove(true) is ({ } bug, { } place) && !IsLast())
            game.Drag(Finger.Place(bug), Finger.Place(place));
        var last = play.FindMove(true)!.Value.What;
        // No other one may lie under the finger.
        foreach (var bug in Stage.FindAll<BugBehavior>())
            if (bug.Transform.Position.X < BugBehavior.mBoxRect.Min.X)
                bug.Transform.Position = bug.Transform.Position with { X = BugBehavior.mPlayArea.Min.X };
        // Puts the last bug on the edge facing the box. The tap lands 20 to its left on the
        // screen, which is the box's side, as greater world X lies further left there.
        last.Transform.Position = last.Transform.Position with { X = BugBehavior.mPlayArea.Max.X };
        game.Tap(Finger.Place(last) - new Vector2(20, 0));
        // No Run may come between the two taps: the check has to arrive while the bug is on its
        // way, so that OnDone waits for it and then calls itself again.
        game.Tap(Finger.Place(play.m_UIMain.mDoneButton.Owner));
        game.Run(1);
        // Only a right answer puts up the click shield here; after a wrong one, FindMove would
        // still suggest a bug or the button.
        Assert.That(play.FindMove(true), Is.Null, "it was right");
        Assert.That(play.mMistakes.pTotal, Is.Zero);

        // Each set bit of pBoxed counts as one bug in the box.
        bool IsLast() =>
            BitOperations.PopCount((uint)play.m_UIMain.pBoxed)
            == play.m_UIMain.pRules.mBugTypeList.Sum(kind => kind.GetNumDesired()) - 1;
    }

    [Test]
    public void ABugWaitsWhileTheHandShowsItsWay()
    {
        using var game = HeadlessGame.Start("Bugs");
        var play = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => play._HintManager!._CursorObject!.IsActive, "the hand");
        var bug = play.FindMove(true)!.Value.What.Transform;
        var place = bug.Position;
        game.Run(1);
        // The comparison can be exact because a waiting bug's Update returns before MakeRoom and
        // FollowGround, unless the game is quiet.
        Assert.That(bug.Position, Is.EqualTo(place));
        game.RunUntil(() => bug.Position != place, "its next step");
    }

    /// <summary>Fifteen crawling bugs draw the attention away from "square, five, triangle, three".</summary>
    [Test]
    public void BugsRestUntilTheTaskHasBeenSpokenOrTouched()
    {
        using var game = HeadlessGame.Start("Bugs", grade: Grade.Kindergarten);
        var play = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => play.pIsListening, "the task");
        var bugs = Stage.FindAll<BugBehavior>().ConvertAll(bug => bug.Transform);
        // Rest doesn't come at once: a bug walks on until it is on the blanket with fewer than 140
        // steps left, so one that starts with 199 still takes 60.
        game.RunUntil(() => !Crawl(), "a rest");
        // Speech that goes on proves that the bugs rest during the task, and below that the touch
        // has woken them, not the end of the words.
        Assert.That(Speech.pIsSpeaking);
        game.Tap(new Vector2(Screen.Width / 2, 5));
        game.RunUntil(Crawl, "the bugs");
        Assert.That(Speech.pIsSpeaking);

        // Lets .1 seconds pass on each call, also as a condition of RunUntil. One bug that moves
        // further than .02 is enough for true, so a rest means that all are nearly still.
        bool Crawl()
        {
            var places = bugs.ConvertAll(bug => bug.Position);
            game.Run(.1f);
            return bugs.Zip(places).Max(way => Vector3.Distance(way.First.Position, way.Second)) > .02f;
        }
    }

    /// <summary>Whoever doesn't hear the words has to see what is wrong.</summary>
    [Test]
    public void AWrongCheckIsShownInRedUntilTheNextMove()
    {
        using var game = HeadlessGame.Start("Bugs", grade: Grade.Kindergarten);
        var play = Stage.FindFirst<GameManager>()!;
        var number = play.m_UIMain.mNoteText[0];
        game.RunUntil(() => play.FindMove(true) != null && !Speech.pIsSpeaking, "the child's turn");
        var usual = number.pTextColor;
        game.Tap(Finger.Place(play.m_UIMain.mDoneButton.Owner));
        Assert.That(number.pTextColor, Is.Not.EqualTo(usual));
        var rules = play.m_UIMain.pRules;
        // Needs a distractor that fits no line of the notebook; if every bug were wanted, Find
        // would return null and the test would fail here.
        Put(
            Stage
                .FindAll<BugBehavior>()
                .Find(bug => !rules.mBugTypeList.Exists(kind => kind.Fits(bug.GetColor(), bug.GetShape())))!
                .Owner
        );
        // Any move clears the red, even a wrong one, because it marks the last check and not the
        // present state of the box.
        Assert.That(number.pTextColor, Is.EqualTo(usual));
        game.RunUntil(() => !Speech.pIsSpeaking, "the end of the comfort");
        game.Tap(Finger.Place(play.m_UIMain.mDoneButton.Owner));
        Assert.That(play.m_UIMain.pBoxed, Is.Zero, "the game takes out what doesn't belong");
        Assert.That(number.pTextColor, Is.Not.EqualTo(usual), "but the right ones are still missing");
        Put(play.FindMove(true)!.Value.What);
        Assert.That(number.pTextColor, Is.EqualTo(usual));

        void Put(SceneObject bug) => game.Drag(Finger.Place(bug), Finger.Place(play.m_UIMain.FindFree()!));
    }

    /// <summary>Bugs start outside the blanket and have to turn round. They only make other turns later.</summary>
    [Test]
    public void ABugTurnsToTheBlanketOnce()
    {
        // Must stay below 30, the fewest steps ChooseSteps gives, so that no random turn begins.
        // It still leaves time for the turn back: 180 degrees at 12 per tick take 15 ticks.
        const int ShortestWalk = 25;
        using var game = HeadlessGame.Start("Bugs", grade: Grade.First);
        game.RunUntil(() => Stage.FindFirst<BugBehavior>() != null, "the bugs");
        var bugs = Stage.FindAll<BugBehavior>();
        var headings = bugs.ConvertAll(bug => bug.Transform.Forward);
        var turned = new float[bugs.Count];
        for (var tick = 0; tick < ShortestWalk; tick++)
        {
            game.Run(1f / Clock.Rate);
            for (var i = 0; i < bugs.Count; i++)
            {
                // Adds up the angles tick by tick, as a bug that spun round once would show no
                // difference between its first and last heading.
                turned[i] += Maths.Angle(headings[i], bugs[i].Transform.Forward);
                headings[i] = bugs[i].Transform.Forward;
            }
        }
        Assert.That(turned, Has.All.LessThan(200));
    }

    /// <summary>Twenty bugs make room for each other's heads, which stick out in front, but push nobody off the blanket.</summary>
    [Test]
    public void BugsKeepApartOnTheBlanket()
    {
        const float Neck = 1.1f;
        const float HeadWidth = .84f;
        // Limits sums over 200 looks, not single looks. Each overlapping pair counts twice per
        // look, once from either head.
        const int Few = 100;
        using var game = HeadlessGame.Start("Bugs", grade: Grade.First);
        game.RunUntil(() => Stage.FindFirst<BugBehavior>() != null, "the bugs");
        // Gives the bugs time to come in from their start positions, which would otherwise count
        // as lost.
        game.Run(4);
        var bugs = Stage.FindAll<BugBehavior>().ConvertAll(bug => bug.Transform);
        var (bumps, lost) = (0, 0);
        for (var look = 0; look < 200; look++)
        {
            game.Run(.1f);
            // A bug's front points against Forward, as in pMiddle, hence the minus.
            var heads = bugs.ConvertAll(bug => bug.Position - bug.Forward * Neck * bug.LocalScale.Z);
            bumps += heads.Sum(head =>
                heads.Count(other => other != head && Vector3.Distance(head, other) < HeadWidth * bugs[0].LocalScale.Z)
            );
            // Clamp gives the nearest point of the blanket. One unit beyond the edge is allowed,
            // because TurnBack only acts once a bug has left.
            lost += bugs.Select(bug => new Vector2(bug.Position.X, bug.Position.Z))
                .Count(place =>
                    Vector2.Distance(place, Vector2.Clamp(place, BugBehavior.mPlayArea.Min, BugBehavior.mPlayArea.Max))
                    > 1
                );
        }
        using (Assert.EnterMultipleScope())
        {
            Assert.That(bumps, Is.LessThan(Few), "heads that overlap");
            Assert.That(lost, Is.LessThan(Few), "bugs off the blanket");
        }
    }

    [Test]
    public void WhoTookTheRightKindsIsToldToCount()
    {
        using var game = HeadlessGame.Start("Bugs", grade: Grade.Kindergarten);
        var play = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => play.FindMove(true) != null && !Speech.pIsSpeaking, "the child's turn");
        var (bug, place) = play.FindMove(true)!.Value;
        game.Drag(Finger.Place(bug), Finger.Place(place!));
        // One bug of a right kind is too few, so the check fails on the number and not on the
        // kind.
        game.Tap(Finger.Place(play.m_UIMain.mDoneButton.Owner));
        Assert.That(Speech.IsSaying(Library.Load<SoundClip>("bugs-count")));
    }

    [Test]
    public void TheNotebookIsFilledFromItsMiddle()
    {
        using var game = HeadlessGame.Start("Bugs", grade: Grade.Kindergarten);
        var picnic = Stage.FindFirst<UIMain>()!;
        game.RunUntil(() => picnic.FindMove(true) != null, "the first question");
        var line = picnic.mNoteText[0].Transform;
        var place = line.Position;
        // Filling the notebook again must not shift its lines. ShowNoteBook therefore reckons from
        // mNoteMiddle and not from the present position: two lines stand 1.65 to either side of
        // it, three at 3.3, 0 and -3.3.
        picnic.ReadItemContent();
        Assert.That(line.Position, Is.EqualTo(place));
    }

    [TestCase("Bugs", "bugs-picnic")]
    [TestCase("Critters", "critters-hello")]
    public void TheSpaceKeySkipsTheIntroduction(string scene, string introduction)
    {
        using var game = HeadlessGame.Start(scene, grade: Grade.Kindergarten);
        var line = Library.Load<SoundClip>(introduction);
        game.RunUntil(() => Speech.IsSaying(line), "the introduction");
        Finger.Strike(KeyCode.Space);
        game.Run(.2f);
        // A question so soon after the key shows that the introduction was cut short. The lookup
        // uses the base manager, as both scenes have to be served.
        Assert.That(Stage.FindFirst<ZVQMiniGames.MiniGameManager>()!.pQuestion, Is.Not.Null);
    }

    /// <summary>After several mistakes, the game makes the moves itself.</summary>
    [TestCase("Bugs")]
    [TestCase("Critters")]
    public void NobodyIsCorrectedWhileTheGameHelps(string scene)
    {
        using var game = HeadlessGame.Start(scene, grade: Grade.Kindergarten);
        var play = Stage.FindFirst<ZVQMiniGames.MiniGameManager>()!;
        game.RunUntil(() => play.FindMove(true) != null, "the first question");
        // The box isn't ready yet, so in the bug game the wrong move is to tap the button.
        var (button, _) = play.FindMove(false)!.Value;
        while (play.mMistakes.pTotal < play._MissesBeforePlacing)
            game.Tap(Finger.Place(button));
        var place = play.FindMove(true)!.Value.Where;
        // Where is the first free place in the bug game, so it changes once the game has put a bug
        // there.
        game.RunUntil(() => play.FindMove(true)?.Where != place, "the game's own move");
        game.Tap(Finger.Place(button));
        Assert.That(play.mMistakes.pTotal, Is.EqualTo(play._MissesBeforePlacing));
    }

    /// <summary>
    /// The fourth case satisfies every line and fails only on the total, four bugs instead of
    /// three. The last has the right total but just one red bug.
    /// </summary>
    [TestCase("", false)]
    [TestCase("red round, red star", false)]
    [TestCase("red round, red star, blue star", true)]
    [TestCase("red round, red star, blue star, blue round", false, Description = "one too many")]
    [TestCase("red round, blue round, blue star", false)]
    public void TheBoxHoldsWhatTheNotebookSays(string box, bool isRight)
    {
        var rules = new BugRules();
        rules.mBugTypeList.AddRange([
            new BugTypeDescription(Red, BugTypeDescription.Any, 2),
            new BugTypeDescription(Blue, Star, 1),
        ]);
        // Whatever doesn't start with "red" is read as blue, and whatever doesn't end with "star"
        // as round, so new cases can use only these words.
        var bugs = box.Split(", ", StringSplitOptions.RemoveEmptyEntries)
            .Select(bug =>
                (
                    bug.StartsWith("red", StringComparison.Ordinal) ? Red : Blue,
                    bug.EndsWith("star", StringComparison.Ordinal) ? Star : Round
                )
            );
        Assert.That(rules.IsRight([.. bugs]), Is.EqualTo(isRight));
    }

    /// <summary>Whatever a level asks for, enough bugs come, and all of them find room.</summary>
    [TestCase(1, 3, 2, 6, 8)]
    [TestCase(2, 3, 9, 9, 10)]
    public void EveryNotebookCanBeFilled(int attributes, int types, int least, int most, int others)
    {
        Stage.Reset();
        var rules = new BugRules
        {
            mNumberOfAttributes = attributes,
            mNumberOfTypes = types,
            mQuantityMin = least,
            mQuantityMax = most,
            mDistracters = others,
        };
        // Repeats because the choice is random. In the second case the lines get 9, 9 and only 2,
        // as the box holds 20; of the 10 distractors 5 remain, up to the limit of 25.
        for (var question = 0; question < 50; question++)
        {
            rules.ChooseBugs();
            using (Assert.EnterMultipleScope())
            {
                Assert.That(rules.pBugs, Has.Count.LessThanOrEqualTo(BugRules.MAX_BUGS));
                Assert.That(
                    rules.mBugTypeList.Sum(kind => kind.GetNumDesired()),
                    Is.InRange(types, BugRules.MAX_BUGS_IN_BOX)
                );
                // At least, not exactly, since a distractor may happen to fit a line too.
                Assert.That(
                    rules.mBugTypeList.TrueForAll(kind =>
                        rules.pBugs.Count(bug => kind.Fits(bug.Color, bug.Shape)) >= kind.GetNumDesired()
                    )
                );
            }
        }
    }
}
