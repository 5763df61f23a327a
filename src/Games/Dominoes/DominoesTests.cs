/*
 * Runs the dominoes game without a screen and checks the rules of a match, the handling of touches
 * and the spoken guide. Tests that need a dealt match call Begin first: it starts the game, leaves
 * the tutorial, waits for the child's turn and fills mGame and mMatch. From then on mNotices
 * collects the ID of each notice that the match raises. A test then either calls the match
 * directly, which answers at once, or moves a simulated finger and lets the game run until the
 * effect shows. End disposes of the game after each test.
 */
namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames.Dominoes;

public class DominoesTests
{
    /// <summary>
    /// Begin empties this list before it subscribes, so it holds only the notices that a test's own
    /// steps cause, in the order they were raised.
    /// </summary>
    private readonly List<string> mNotices = [];
    private HeadlessGame? mGame;
    /// <summary>
    /// Set only by Begin. A test that starts the game itself must not use it, nor Child, which
    /// reads it.
    /// </summary>
    private DominoesController mMatch = null!;

    private Player Child => mMatch.pPlayers[0];

    /// <summary>
    /// Also runs after tests that never start a game here, so mGame may be null. It is set back to
    /// null so that such a test doesn't dispose of the previous game again.
    /// </summary>
    [TearDown]
    public void End()
    {
        mGame?.Dispose();
        mGame = null;
    }

    /// <summary>
    /// Without arguments, Values makes NUnit run this once for each value of the enum Play.
    /// </summary>
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Dominoes", Grade.First);

    [Test]
    public void WhoWaitsHearsTheGuideAgain()
    {
        mGame = HeadlessGame.Start("Dominoes", grade: Grade.First);
        var voice = SoundChannel.FindChannel(Speech.Pool, "VOChannel")!;
        // Waiting for the end of the speech within each pass makes the next pass wait for a new
        // start; otherwise one reading could count three times.
        for (var time = 0; time < 3; time++)
        {
            mGame.RunUntil(() => Speech.pIsSpeaking && voice.pClipName == "dominoes-pick", "the first step");
            mGame.RunUntil(() => !Speech.pIsSpeaking, "its end");
        }
        mGame.Tap(Finger.Place(Stage.FindFirst<GameManager>()!.FindMove(true)!.Value.What));
        // Checked right after the tap, with no further run: the domino's word has to replace the
        // guide at once, and the next step may only follow it.
        Assert.That(voice.pClipName, Does.StartWith("word-"));
        mGame.RunUntil(() => voice.pClipName == "dominoes-new", "the next step, after the domino's word");
    }

    [Test]
    public void WhoComesFromTheVillageSitsAtTheTable()
    {
        mGame = HeadlessGame.Start("MainMenuZVQ", grade: Grade.First);
        mGame.RunUntil(() => VillageChild.pFigure != null, "the child in the village");
        // The figure has to exist before the level changes, because the test is about the same
        // child arriving at the table from another scene.
        ResourceManager.LoadLevel("Dominoes");
        mGame.RunUntil(() => Stage.Scene.Name == "Dominoes" && !ResourceManager.pLevelLoading, "the game");
        mGame.Run(3);
        var place = Stage.Find("ChildHere")!.Transform.Position;
        Assert.That(Vector3.Distance(VillageChild.pFigure!.transform.Position, place), Is.LessThan(.1f));
    }

    /// <summary>With one turn missing it lies across its slot; with two, the wrong word is next to the chain.</summary>
    [TestCase(true, 0, "Bruno", 1)]
    [TestCase(true, 1, "RotateAndPlace", 2)]
    [TestCase(true, 2, "RotateAndPlace", 3)]
    [TestCase(false, 0, "PlaceOtherBone", 3)]
    public void ADominoIsLaidWhereItsHalfBelongs(bool belongs, int turnsMissing, string notice, int comparisons)
    {
        Begin();
        // Takes the first pair of domino and chain end that match, or that don't. First throws if
        // the deal offers no such pair.
        var (domino, end) = (
            from one in Child.pDominoInHand
            from place in mMatch.pOpenEnds
            where one.BelongsTo(mMatch.pBoard.GetPips(place)) == belongs
            select (one, place)
        ).First();
        var cell = mMatch.pBoard.GetValidNeighbourTile(end)!;
        var question = mMatch.pBoard.GetPips(end).pData!;
        // Starts from the rotation that would fit and adds quarter turns: 90 degrees lays the
        // domino across the slot, 180 swaps its halves.
        domino.Transform.LocalEuler =
            domino.GetRotationToBePlacedNearTheOpenEnd(mMatch.pBoard, end, cell.pIndex)
            + new Vector3(0, 90 * turnsMissing, 0);
        // Drops the domino without a finger. The match decides within this call, so the notices
        // and comparisons below can be checked before any frame runs.
        mMatch.OnDominoDropped(domino.Owner, cell.pSceneObject);
        Assert.That(mNotices.Single(), Does.StartWith(notice));
        // Each comparison of halves adds an attempt to the word at the chain's end. A fitting
        // domino needs one. One lying across the slot is refused before any comparison, then
        // FindFault compares both halves: 0 + 2 = 2. One in line with the slot but with the wrong
        // half at the end fails once first: 1 + 2 = 3.
        Assert.That(question.pUserQuestionAnswer!.AnswerAttempts, Has.Count.EqualTo(comparisons));
        // Laying the domino passes the turn on, and that notice begins with the friend's name. The
        // others are refusals.
        var isLaid = notice == "Bruno";
        using (Assert.EnterMultipleScope())
        {
            Assert.That(Child.pDominoInHand.Contains(domino), Is.EqualTo(!isLaid));
            Assert.That(domino.pCollider.Enabled, Is.EqualTo(!isLaid), "nobody takes it out of the chain");
            // A laid domino replaces this end with the cell of its other half, and its slot is no
            // longer free.
            Assert.That(mMatch.pOpenEnds.Contains(end), Is.EqualTo(!isLaid));
            Assert.That(mMatch.pBoard.IsValidNeighbourFound(end), Is.EqualTo(!isLaid));
        }
        // Gives a refused domino time to return to the hand before its position and rotation are
        // compared.
        mGame!.Run(1);
        Assert.That(
            domino.Transform.LocalPosition.Length() < .01f && domino.Faces(default),
            Is.EqualTo(!isLaid),
            "it is back in the hand as it was dealt"
        );
    }

    /// <summary>
    /// In a tie, SetGameResult first marks both players as Tie and then overwrites the first of
    /// them, the child, with Win. So with 2 and 2 the child has Win and the friend keeps Tie, while
    /// the notice still says Tie.
    /// </summary>
    [TestCase(2, 3, "Win", GameResult.Win, GameResult.Loss)]
    [TestCase(2, 2, "Tie", GameResult.Win, GameResult.Tie)]
    [TestCase(3, 2, "Loss", GameResult.Loss, GameResult.Win)]
    public void WhoHasFewerWinsWhenNobodyCanGoOn(
        int child,
        int friend,
        string notice,
        GameResult childs,
        GameResult friends
    )
    {
        Begin();
        // Only takes dominoes away, so the wanted counts must not exceed the hands that were
        // dealt.
        foreach (var (player, left) in mMatch.pPlayers.Zip([child, friend]))
            while (player.pDominoInHandCount > left)
                player.RemoveDominoInHand(player.pDominoInHand[0]);
        mMatch.SetGameResult();
        using (Assert.EnterMultipleScope())
        {
            Assert.That(mNotices.Single(), Is.EqualTo(notice));
            Assert.That(Child.pResult, Is.EqualTo(childs));
            Assert.That(mMatch.pPlayers[1].pResult, Is.EqualTo(friends));
        }
    }

    [Test]
    public void WhoHasLostMayPlayAgain()
    {
        Begin();
        Lose();
        // SetGameResult has ended the first match, so pIsChildsTurn is false at first and can't
        // end this wait too early. The second match uses the same controller.
        mGame!.RunUntil(() => mMatch.pIsChildsTurn, "the second match");
        Lose();
        mGame.RunUntil(
            () => Stage.FindFirst<UIGenericDB>() is { _BtnYes.pInteractableInHierarchy: true },
            "the question"
        );
        mGame.Tap(Finger.Place(Stage.FindFirst<UIGenericDB>()!._BtnYes!.Owner));
        // Saying yes leads to a new controller, so it is looked up in each frame and must differ
        // from mMatch; the old one would prove nothing.
        mGame.RunUntil(
            () =>
                Stage.FindFirst<DominoesController>() is { pGameState: GameState.InProgress, pIsChildsTurn: true } match
                && match != mMatch,
            "another match"
        );
    }

    /// <summary>The match also goes on after several notices at once.</summary>
    [Test]
    public void WhoeverHasSomethingToPlayTakesNoOther()
    {
        Begin();
        mMatch.DrawDomino();
        mMatch.DrawDomino();
        // No turn was passed on, since the child isn't blocked. Only the notices still playing
        // make the selector ignore this tap.
        mGame!.Tap(Finger.Place(Child.pDominoInHand[0].Owner));
        Assert.That(mMatch.pIsChildsTurn, Is.False);
        Assert.That(
            Stage.FindFirst<DominoSelector>()!.pSelectedDomino == null,
            "nothing can be picked during a notice"
        );
        mGame.RunUntil(() => mMatch.pIsChildsTurn, "the child's turn");
        // Still the four dominoes that were dealt: neither call drew one.
        Assert.That((mNotices[0], Child.pDominoInHandCount), Is.EqualTo(("ChildAlreadyHasDomino", 4)));
    }

    [Test]
    public void WhoHasNothingToPlayTakesADominoThatFits()
    {
        Begin();
        // ToArray completes the search before the first removal, because the loop changes the hand
        // that is being searched.
        foreach (
            var fitting in Child
                .pDominoInHand.Where(domino => Player.IsValidOpenEndFound(domino, mMatch.pBoard, mMatch.pOpenEnds))
                .ToArray()
        )
            Child.RemoveDominoInHand(fitting);
        var left = Child.pDominoInHandCount;
        // The child is already the current player, so passing the turn to index 0 means that the
        // friend is blocked. As nothing in the hand fits, the second notice asks the child to
        // draw.
        mMatch.SwitchPlayer(0);
        Assert.That(mNotices, Is.EqualTo(["BrunoBlocked", "ChildMustDraw"]));
        mGame!.RunUntil(() => mMatch.pIsChildsTurn && !Speech.pIsSpeaking, "the child's turn");
        mGame.Tap("BtnHelp");
        Assert.That(SoundChannel.FindChannel(Speech.Pool, "VOChannel")!.pClipName, Is.EqualTo("dominoes-draw"));
        // The generator is told to favour a domino that fits, so the child isn't blocked
        // afterwards and the turn stays without another notice.
        mMatch.DrawDomino();
        using (Assert.EnterMultipleScope())
        {
            Assert.That(Child.pDominoInHandCount, Is.EqualTo(left + 1));
            Assert.That(Child.HasDominoToPlay(mMatch.pBoard, mMatch.pOpenEnds));
            Assert.That(mMatch.pIsChildsTurn);
        }
    }

    [Test]
    public void ALiftedDominoIsTurnedByQuarters()
    {
        Begin();
        var hand = Stage.FindFirst<DominoSelector>()!;
        var domino = Child.pDominoInHand[2];
        mGame!.Tap(Finger.Place(domino.Owner));
        // Each turn subtracts 90 degrees from 0, so the domino faces 270, 180, 90 and finally 0
        // again.
        for (var turns = 3; turns >= 0; turns--)
        {
            mGame!.Tap(Finger.Place(hand.m_RotateButton.Owner));
            // The button is hidden while the domino turns and comes back when the tween is done,
            // hence the run in between.
            Assert.That(hand.m_RotateButton.pVisible, Is.False);
            mGame!.Run(1);
            Assert.That(hand.m_RotateButton.pVisible);
            Assert.That(domino.Faces(new Vector3(0, turns * 90, 0)), $"{turns}");
        }
        mGame!.Tap(new Vector2(640, 327));
        Assert.That(hand.pSelectedDomino == null, "a touch elsewhere puts it back");
        Assert.That(hand.m_RotateButton.pVisible, Is.False);
    }

    [Test]
    public void OneThatHasToBeTurnedStaysLifted()
    {
        Begin();
        var hand = Stage.FindFirst<DominoSelector>()!;
        var (domino, end) = (
            from one in Child.pDominoInHand
            from place in mMatch.pOpenEnds
            where one.BelongsTo(mMatch.pBoard.GetPips(place))
            select (one, place)
        ).First();
        var cell = mMatch.pBoard.GetValidNeighbourTile(end)!;
        mGame!.Tap(Finger.Place(domino.Owner));
        // Turned by hand after lifting, with the wrong half towards the chain. The slot accepts
        // its direction, but not the word.
        domino.Transform.LocalEuler =
            domino.GetRotationToBePlacedNearTheOpenEnd(mMatch.pBoard, end, cell.pIndex) + new Vector3(0, 180, 0);
        mGame.Tap(Finger.Place(cell.pSceneObject));
        mGame.RunUntil(() => mNotices.Count > 0, "what to do");
        mGame.Run(1);
        Assert.That(mNotices, Is.EqualTo(["RotateAndPlace"]));
        // The drop clears the selection first. The notice, raised during the drop, makes the
        // selector lift and select the domino again.
        Assert.That((hand.pSelectedDomino, hand.m_RotateButton.pVisible), Is.EqualTo((domino, true)));
    }

    /// <summary>One finger holds the domino, the other one taps the slot.</summary>
    [Test]
    public void ADominoThatTwoFingersMovedCanBeTakenAgain()
    {
        Begin();
        var (domino, cell) = Stage.FindFirst<GameManager>()!.FindMove(false)!.Value;
        var place = Finger.Place(domino);
        Finger.Press(place);
        Finger.Press(Finger.Place(cell!), 1);
        // 60 pixels are more than the selector's dead zone of 16, so the first finger would start
        // a drag if the second one hadn't already sent the domino off.
        Finger.Move(place + new Vector2(60, 0));
        Finger.Lift();
        Finger.Lift(1);
        mGame!.RunUntil(() => mNotices.Count > 0 && mMatch.pIsChildsTurn, "the child's turn");
        mGame.Run(1);
        // The ray has to hit the domino where it now lies, which shows that it can be touched
        // again.
        Assert.That(Stage.FindFirst<DominoSelector>()!.GetRayHitObject(Finger.Place(domino)), Is.EqualTo(domino));
    }

    /// <summary>High above the table it would look twice as large for a moment.</summary>
    [Test]
    public void ADominoThatAQuickHandDropsStaysLow()
    {
        Begin();
        var (domino, cell) = Stage.FindFirst<GameManager>()!.FindMove(false)!.Value;
        Finger.Press(Finger.Place(domino));
        Finger.Move(Finger.Place(cell!), 4);
        Finger.Lift();
        // Checked as soon as the finger lifts, while the domino is still near the height at which
        // it was dragged.
        Assert.That(domino.Transform.Position.Y, Is.LessThan(1));
    }

    /// <summary>The tutorial lights up the left half, even if both fit.</summary>
    [Test]
    public void TheHandLeadsToTheWordThatMatchesTheLeftHalf()
    {
        Begin();
        Pips[] ends = [.. mMatch.pOpenEnds.Select(mMatch.pBoard.GetPips)];
        var domino = Child.pDominoInHand[0];
        // Crosses the words over: the left half matches the second end, the right half the first.
        // Taking the first end that fits would therefore give the wrong slot.
        var (left, right) = (new RhymData("left", ends[1].pMatchID), new RhymData("right", ends[0].pMatchID));
        domino.DoSetup(domino.pMarker, 0, left, right, false, false, null);
        var cell = mMatch.pBoard.GetValidNeighbourTile(mMatch.pOpenEnds[1])!;
        Assert.That(Stage.FindFirst<GameManager>()!.FindMove(true), Is.EqualTo((domino.Owner, cell.pSceneObject)));
    }

    [Test]
    public void WordsOfTheChainAreReadAloud()
    {
        Begin();
        var half = mMatch.pDefaultDominoOnBoard!.pPips2;
        // Without silence first, speech left over from the start could be mistaken for the answer
        // to the tap.
        mGame!.RunUntil(() => !Speech.pIsSpeaking, "silence");
        mGame.Tap(Finger.Place(half.Owner));
        Assert.That(Speech.IsSaying(half.pClip));
    }

    /// <summary>The words on the friend's domino would cut off the task.</summary>
    [Test]
    public void TheLightBulbKeepsQuietDuringTheFriendsTurn()
    {
        Begin();
        var (domino, place) = Stage.FindFirst<GameManager>()!.FindMove(true)!.Value;
        mGame!.Drag(Finger.Place(domino), Finger.Place(place!));
        mGame.RunUntil(() => !mMatch.pIsChildsTurn && !Speech.pIsSpeaking, "the friend's turn");
        mGame.Tap("BtnHelp");
        // With no clip on the channel the name may be null, which counts as quiet.
        Assert.That(
            SoundChannel.FindChannel(Speech.Pool, "VOChannel")!.pClipName ?? "",
            Does.Not.StartWith("game-dominoes")
        );
    }

    /// <summary>In the end, the game places the right domino itself.</summary>
    [Test]
    public void WhoTapsTheSameDominoAgainAndAgainIsHelped()
    {
        Begin();
        var domino = Child.pDominoInHand[^1];
        // Ends once a domino has left the hand of four; the limit of 20 makes the test fail rather
        // than loop forever if no help comes.
        for (var taps = 0; taps < 20 && Child.pDominoInHandCount == 4; taps++)
        {
            mGame!.Tap(Finger.Place(domino.Owner));
            mGame.Run(1);
        }
        // The single notice shows that the domino was laid at the first attempt, since a refusal
        // would have added its own.
        Assert.That((Child.pDominoInHandCount, mNotices.Count), Is.EqualTo((3, 1)));
    }

    [Test]
    public void NoDominoBearsTwoWordsThatBelongTogether([Values(3, 8)] int groups)
    {
        // Needs no game, only an empty stage and a generator. Without players nothing is dealt, so
        // all dominoes are still there to draw.
        Stage.Reset();
        var generator = new SceneObject("Words").Add<DominoGenerator>();
        generator.DoSetup(
            [],
            Enumerable.Range(0, groups * 4).Select(word => new RhymData($"{word}", $"{word % groups}"))
        );
        // Once all words have been dealt, they are used again.
        for (var deal = 0; deal < groups * 4; deal++)
        {
            // With 3 groups, 12 words make 6 dominoes. The count falls from 6 to 0, stays there
            // for the other 6 draws, and each of those must still return a pair.
            Assert.That(generator.pDominoToDrawCount, Is.EqualTo(Math.Max(groups * 2 - deal, 0)));
            var (left, right) = generator.GetDominoPipsData()!.Value;
            Assert.That(left.pMatchId, Is.Not.EqualTo(right.pMatchId));
        }
    }

    private void Lose()
    {
        var friend = mMatch.pPlayers[1];
        // The friend needs strictly fewer dominoes, because a tie counts as a win for the child:
        // from 4 and 4 it goes down to 3.
        while (friend.pDominoInHandCount >= Child.pDominoInHandCount)
            friend.RemoveDominoInHand(friend.pDominoInHand[0]);
        mMatch.SetGameResult();
    }

    /// <summary>Starts a match that has just been dealt, and ends its tutorial.</summary>
    private void Begin()
    {
        mGame = HeadlessGame.Start("Dominoes", grade: Grade.First);
        mMatch = Stage.FindFirst<DominoesController>()!;
        mGame.RunUntil(() => Stage.FindFirst<DominoesTutorialManager>() is { pIsTutorialPaused: false }, "the guide");
        Stage.FindFirst<DominoesTutorialManager>()!.Exit();
        // The selector must be enabled as well, or it would ignore the first touch of a test.
        mGame!.RunUntil(() => mMatch.pIsChildsTurn && Stage.FindFirst<DominoSelector>()!.Enabled, "the child's turn");
        // Cleared before subscribing, so that nothing from an earlier test is counted.
        mNotices.Clear();
        mMatch.DoNotify += mNotices.Add;
    }
}
