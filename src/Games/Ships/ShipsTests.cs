/*
 * Plays the ship game headless with simulated fingers and checks where ships, obstacles and the
 * hint's hand end up. Most tests start a game of their own, let AwaitShips wait until the level
 * can be played, and then clear the obstacles so that none gets in a ship's way. Fingers move in
 * pixels counted from below, objects in world units; Finger.Place turns the latter into the
 * former.
 */
namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames.LaneCross.OneToOne;

public class ShipsTests
{
    /// <summary>
    /// Without arguments, Values makes NUnit run this once for each value of Play.
    /// </summary>
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Ships");

    [Test]
    public void TheFirstShipToComeHomeIsPraised()
    {
        using var game = HeadlessGame.Start("Ships");
        AwaitShips(game).ClearObstacles();
        var play = Stage.FindFirst<ZVQMiniGames.MiniGameManager>()!;
        var (ship, house) = play.FindMove(true)!.Value;
        game.Drag(Finger.Place(ship), Finger.Place(house!));
        game.RunUntil(() => Speech.IsSaying(play._CorrectVO._Clips), "the praise");
    }

    [Test]
    public void TheAnimalsWaitUntilTheTaskHasBeenSpoken()
    {
        using var game = HeadlessGame.Start("Ships");
        var animal = AwaitShips(game).pObstacles[0].Transform;
        game.RunUntil(() => Stage.FindFirst<GameManager>()!.pIsListening, "the task");
        game.Run(.1f);
        var place = animal.Position;
        game.Run(.5f);
        Assert.That(animal.Position, Is.EqualTo(place));
        // The wait ends at the first change of place, so a step taken during the speech would fail
        // the assertion below.
        game.RunUntil(() => animal.Position != place, "its next step");
        Assert.That(Speech.pIsSpeaking, Is.False);
    }

    [Test]
    public void AShipStaysInHandWhileAnotherIsHit()
    {
        using var game = HeadlessGame.Start("Ships");
        var bay = AwaitShips(game);
        var hit = bay.pQuestions[0];
        // The first and the last ship differ only if the level has at least two.
        var held = bay.pQuestions[^1];
        Finger.Press(Finger.Place(held.Owner));
        // The obstacles stay in this test, since one of them has to hit the ship.
        hit.Transform.Position = bay.pObstacles[0].Transform.Position;
        Finger.Ticks(5);
        // AwaitShips has seen this flag true for each ship; ResetToOnScreenPosition clears it, so
        // false shows that the hit counted.
        Assert.That(hit.mMovingByInput, Is.False);
        Assert.That(Stage.FindFirst<DragDropController>()!.pSelectedObject, Is.EqualTo(held.Owner));
    }

    /// <param name="below">Pixels below the middle of the sail; the hull is at 100.</param>
    [TestCase(0)]
    [TestCase(100)]
    public void AShipOnItsWayCanBeTaken(int below)
    {
        using var game = HeadlessGame.Start("Ships");
        var bay = AwaitShips(game);
        bay.ClearObstacles();
        var ship = bay.pQuestions[0];
        ship.MoveToAnswerBox(Vector2.Zero);
        // Lets the ship get under way, so that it is taken in motion; its place is read only
        // afterwards.
        Finger.Ticks(20);
        Finger.Press(Finger.Place(ship.Owner) - new Vector2(0, below));
        Finger.Move(new Vector2(900, 400));
        Finger.Lift();
        // Time in which a ship that was still being sent would sail on from where it was dropped.
        game.Run(1);
        // The target is the same for both cases: a ship taken 100 pixels below its middle still
        // comes to the finger with its middle.
        Assert.That(Vector2.Distance(Finger.Place(ship.Owner), new Vector2(900, 400)), Is.LessThan(5));
    }

    /// <summary>From the middle of the bay, the way to an outer house leads past another one.</summary>
    [Test]
    public void AShipThatIsSentPassesTheOtherHouses()
    {
        using var game = HeadlessGame.Start("Ships");
        var bay = AwaitShips(game);
        bay.ClearObstacles();
        var play = Stage.FindFirst<GameManager>()!;
        var ship = bay.pQuestions[0];
        // Sorted from left to right, so index 2 is the third house.
        var houses = bay.pAnswers.OrderBy(house => house.Transform.Position.X).ToArray();
        game.RunUntil(() => houses[2].pIsVisible, "the houses");
        ship.Transform.Position = new Vector3(-1.7f, .2f, ship.Transform.Position.Z);
        ship.MoveToAnswerBox(houses[2].Transform.Position.AsVector2());
        // Stopping isn't enough, as a ship might stop at a house on the way; it must also be to
        // the right of 1.
        game.RunUntil(() => !ship.mMovingByInput && ship.Transform.Position.X > 1, "the last house");
    }

    /// <param name="above">Pixels above the middle of the sail: at the top of the sail, or on the hull.</param>
    [TestCase(55)]
    [TestCase(-100)]
    public void WhoTapsAnotherShipHasThatInHand(int above)
    {
        using var game = HeadlessGame.Start("Ships", grade: Grade.First);
        var bay = AwaitShips(game);
        bay.ClearObstacles();
        // Stored before the taps, in the order of pQuestions, so that Zip can pair each ship with
        // its old place.
        var places = bay.pQuestions.ConvertAll(ship => Finger.Place(ship.Owner));
        game.Tap(places[0]);
        // ShipHand.ChangeShips releases the first ship here, because FindShip finds another one
        // whose picture contains the finger.
        game.Tap(places[1] + new Vector2(0, above));
        Assert.That(Stage.FindFirst<DragDropController>()!.pSelectedObject, Is.EqualTo(bay.pQuestions[1].Owner));
        foreach (var (ship, place) in bay.pQuestions.Zip(places))
            Assert.That(Vector2.Distance(Finger.Place(ship.Owner), place), Is.LessThan(5), "it lies where it lay");
    }

    [Test]
    public void AHandThatRestsBelowAShipLeavesItToTheOther()
    {
        using var game = HeadlessGame.Start("Ships");
        var bay = AwaitShips(game);
        bay.ClearObstacles();
        var ship = bay.pQuestions[0].Owner;
        // This finger isn't lifted, and gets a second to count as resting before the drag begins.
        Finger.Press(Finger.Place(ship) with { Y = 15 }, 1);
        game.Run(1);
        game.Drag(Finger.Place(ship), new Vector2(900, 400));
        Assert.That(Vector2.Distance(Finger.Place(ship), new Vector2(900, 400)), Is.LessThan(5));
    }

    /// <summary>Two mistakes bring the hand while the ship is still on its way back.</summary>
    [Test]
    public void TheHandShowsTheShipThatHasJustSunk()
    {
        using var game = HeadlessGame.Start("Ships");
        AwaitShips(game).ClearObstacles();
        var play = Stage.FindFirst<GameManager>()!;
        var (ship, house) = play.FindMove(false)!.Value;
        var place = Finger.Place(ship);
        game.Drag(place, Finger.Place(house!));
        // The ship needs this time to sink and sail back, as the second drag starts from the same
        // place.
        game.Run(5);
        game.Drag(place, Finger.Place(house!));
        var hand = play._HintManager!._CursorObject!;
        game.RunUntil(() => hand.Active, "the hand");
        // Compared with the anchorage stored at the start, since the ship itself may still be
        // elsewhere.
        Assert.That(Vector2.Distance(Finger.Place(hand), place), Is.LessThan(90));
    }

    /// <summary>Who has taken it by its hull pushes that below the edge of the screen.</summary>
    [TestCase("at the edge")]
    [TestCase("half on another")]
    [TestCase("too low")]
    public void AShipThatCantStayComesBack(string where)
    {
        using var game = HeadlessGame.Start("Ships");
        var bay = AwaitShips(game);
        bay.ClearObstacles();
        var ship = bay.pQuestions[0];
        var place = Finger.Place(ship.Owner);
        var hull = place - new Vector2(0, 70);
        Finger.Press(where == "too low" ? hull : place);
        // This detour takes the finger out of ShipHand's Slip. When "too low" ends where it began,
        // the ship would otherwise stay at its picked place and never get too low.
        Finger.Move(place + new Vector2(0, 150));
        Finger.Move(
            where switch
            {
                "at the edge" => new Vector2(5, 300),
                "half on another" => Finger.Place(bay.pQuestions[1].Owner) - new Vector2(150, 0),
                _ => hull,
            }
        );
        Finger.Lift();
        game.RunUntil(() => Vector2.Distance(Finger.Place(ship.Owner), place) < 5, "the ship at its place");
    }

    [Test]
    public void ALevelInTheSceneComesFirst()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        var level = new SceneObject(GameManager.LevelInScene);
        var isLaidOut = false;
        new LevelLoader().InstantiateLevelByIndex(level, "RS_DATA/levels/ships", 0, isLoaded => isLaidOut = isLoaded);
        game.RunUntil(() => isLaidOut, "a level");
        // Has to come before the change of scene, so that the level is still there when the game
        // looks for one.
        level.Keep();
        ResourceManager.LoadLevel("Ships");
        game.RunUntil(() => Stage.FindFirst<LevelManager>() is { pQuestions.Count: > 0 }, "ships");
        // Ships loaded from the file would have another parent. An empty list would pass too,
        // hence the count in the wait above.
        Assert.That(
            Stage.FindFirst<LevelManager>()!.pQuestions,
            Has.All.Matches<Ship>(ship => ship?.Owner.Parent == level)
        );
    }

    /// <summary>
    /// Waits until each ship can be moved. TrueForAll is also true for an empty list, so the count
    /// is checked first.
    /// </summary>
    private static LevelManager AwaitShips(HeadlessGame game)
    {
        game.RunUntil(
            () =>
                Stage.FindFirst<LevelManager>() is { pQuestions.Count: > 0 } bay
                && bay.pQuestions.TrueForAll(ship => ship.mMovingByInput),
            "ships at anchor"
        );
        return Stage.FindFirst<LevelManager>()!;
    }
}
