/*
 * Plays the pet meadow through simulated touches in a headless game and checks what the pet, the
 * tray, the camera and the voice do. A test starts its own game, reaches the meadow through
 * GoToMeadow (the one without a pet excepted), takes an item with Place, Choose or Take, and then
 * taps, drags or holds a finger. Results are awaited with RunUntil, whose text names the awaited
 * event, since animations and loading take a varying number of ticks. Meters are set low first, so
 * that a later rise can only come from the game or meal under test. HUNGER counts how full the pet
 * is: eating raises it, and a trick lowers it.
 */
namespace Zidaz.Tests;

using System.IO;
using System.Numerics;
using DEZidaz;
using DEZidaz.CommonInventory;
using DEZidaz.Pet;
using DEZidaz.Pet.Activity;

/// <summary>End-to-end tests of feeding and playing on the meadow.</summary>
public class PetPlayTests
{
    /// <summary>
    /// Screen point away from the tray entries. With a thing in the hand, a tap or a drag that
    /// starts here uses it on the pet or throws it, while a drag that starts at a tray entry pulls
    /// that entry out.
    /// </summary>
    private static readonly Vector2 Rest = new(960, 170);

    /// <summary>
    /// Looked up anew on each access, so it follows the current play screen after a change of
    /// scene. It may only be used once GoToMeadow has returned, or while a play screen exists.
    /// </summary>
    private static UiPetPlaySelect Hand => UiPetPlaySelect.pInstance!;

    /// <summary>
    /// Covers three ways to throw a ball (pulled from the tray, tapped, dragged upward) and two
    /// ways to feed an apple (pulled from the tray, or taken first and then dragged to the pet).
    /// </summary>
    [Test]
    public void ABallComesBackAndASnackIsEaten()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        GoToMeadow(game);
        var pet = Hand.pPet!;
        pet.SetMeter(RaisedPetMeterType.HAPPINESS, .4f);
        pet.SetMeter(RaisedPetMeterType.HUNGER, .4f);
        game.Drag(Place(game, 3001), new Vector2(1000, 420));
        game.RunUntil(
            () => Hand._PetPlayManager.mPetBall is { pBallWasThrown: true },
            "a ball flies right from the tray"
        );
        // The tray has to stay locked while the ball is under way, or another toy could be chosen
        // in the middle of the game.
        game.Run(1);
        Assert.That(Stage.FindFirst<UIActivities>()!.pState, Is.EqualTo(WidgetState.DISABLED), "until it is back");
        game.RunUntil(() => Hand.mObjectAttachToMouse, "the pet brings it");
        game.Run(.5f);
        game.Tap(Rest);
        game.Run(.5f);
        // Half a second of flight has to put more than a meter between ball and pet; a ball that
        // still hangs at the pointer near the pet would fail.
        var way = Hand._PetPlayManager.mPetBall!.Transform.Position - pet.Transform.Position;
        Assert.That(way.Length(), Is.GreaterThan(1), "a tap throws it, too");
        game.RunUntil(() => Hand.mObjectAttachToMouse, "the pet brings it");
        // The earlier throws may have raised the meter already. Starting again at .4, the value
        // above .6 has to come from this last throw.
        pet.SetMeter(RaisedPetMeterType.HAPPINESS, .4f);
        game.Drag(Rest, new Vector2(640, 700));
        // A caught ball hangs below another object, so a parent tells it from one in flight.
        game.RunUntil(() => Hand.pObjectInHand.OrNull()?.Parent != null, "it is caught");
        game.RunUntil(() => pet.GetMeterValue(RaisedPetMeterType.HAPPINESS) > .6f, "the ball comes back");
        game.Run(1);
        game.Tap("BtnOpen");
        game.Run(1);
        game.Tap("Snacks");
        game.Run(2);
        var apples = CommonInventoryData.pInstance!.GetQuantity(3201);
        var apple = Place(game, 3201);
        // The movement is mainly vertical, 250 points against 120 sideways, so it counts as
        // scrolling the tray and not as pulling the apple out.
        game.Drag(apple, apple + new Vector2(120, 250));
        game.Run(1);
        Assert.That(Hand.mObjectAttachToMouse, Is.False, "who scrolls takes nothing");
        // Let the pet stroll to another place during the drag.
        Hand.SetHome(Hand._HomeObjects.Length - 1, false);
        Finger.Press(apple);
        // The pet walks while the finger travels. Its place is computed again for the second move,
        // which therefore ends on the pet and not where it stood before.
        Finger.Move(Finger.Place(pet.Owner));
        Finger.Move(Finger.Place(pet.Owner), 1);
        Assert.That(Stage.Find("Pulled") != null, "the apple is seen on its way");
        Finger.Lift();
        game.RunUntil(() => pet.GetMeterValue(RaisedPetMeterType.HUNGER) > .6f, "what is pulled onto the pet is eaten");
        // Back to .4, since the first apple has already lifted the meter over .6 and the wait for
        // the second meal would end at once.
        pet.SetMeter(RaisedPetMeterType.HUNGER, .4f);
        game.Run(3);
        Take(game, 3201);
        // A second finger resting on the screen doesn't hold the item back.
        Finger.Press(new Vector2(1262, 300), 1);
        game.Run(1);
        game.Drag(Rest, Finger.Place(pet.Owner));
        game.RunUntil(() => pet.GetMeterValue(RaisedPetMeterType.HUNGER) > .6f, "the meal");
        // Two meals cost two apples, and the scrolling before them costs none: with 5 at the
        // start, 3 are left.
        Assert.That(CommonInventoryData.pInstance!.GetQuantity(3201), Is.EqualTo(apples - 2));
        game.RunUntil(
            () =>
                new[] { "PlayWithWumbles", "FeedWumbles" }.All(name =>
                    AchievementManager.GetAchievementProgress(
                        AchievementNameIDMapConfig.pInstance!.GetAchievement(name)
                    ) > 0
                ),
            "both count for trophies"
        );
    }

    /// <summary>
    /// Item numbers of toys whose types need different gestures. The type is read from the hand
    /// after taking the toy, so a further toy needs just another case here if one of the three
    /// gestures fits it.
    /// </summary>
    [TestCase(3003)]
    [TestCase(3007)]
    [TestCase(3011)]
    [TestCase(3651)]
    [TestCase(3652)]
    public void EveryToyMakesAPetHappy(int toy)
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        // The inventory is filled once the village is initialized, and before the meadow is
        // loaded, so that the tray there lists the new toy.
        game.RunUntil(() => Stage.FindFirst<CommonLevel>() is { pInitialized: true }, "the village");
        CommonInventoryData.pInstance!.AddItem(toy, 1);
        GoToMeadow(game);
        var pet = Hand.pPet!;
        pet.SetMeter(RaisedPetMeterType.HAPPINESS, .4f);
        // Taken before the toy is in use, as the reference for how far the game may lead the pet
        // away.
        var home = pet.transform.Position;
        Take(game, toy);
        // A chew toy is given with a tap and a ball is thrown with a drag. The other types need a
        // finger that stays down until the meter has risen: for the rope it holds the free end,
        // for the rest it points at the grass near the pet.
        if (Hand.pObjectinHandType == PetToyType.CHEWTOY)
            game.Tap(Rest);
        else if (Hand.pObjectinHandType == PetToyType.BALL)
            game.Drag(Rest, Finger.Place(pet.Owner));
        else
            Finger.Press(Hand.pObjectinHandType == PetToyType.TOW ? Rest : new Vector2(640, 460));
        game.RunUntil(() => pet.GetMeterValue(RaisedPetMeterType.HAPPINESS) > .6f, "the game");
        Assert.That(Vector3.Distance(pet.transform.Position, home), Is.LessThan(3), "in sight");
        Finger.Lift();
        // The light of 3652 lasts only as long as the touch, so its spot has to be gone right
        // after lifting the finger. The other toys end their game by themselves, and the tray then
        // opens again.
        if (toy == 3652)
            Assert.That(Stage.Find("Spot"), Is.Null, "no finger, no light");
        else
            game.RunUntil(() => Stage.Find("BtnClose") is { IsActive: true }, "the next toy");
        if (toy == 3651)
            Assert.That(Stage.FindFirst<UIActivityItemsMenu>()!.pSelectedWidget == null, "it is put away");
        // Empties the hand in case the toy is still in it. The stroll then shows that the toy has
        // given the pet back the control that it took over for the game.
        Hand.DropObject(true);
        AwaitAStroll(game);
    }

    /// <summary>
    /// Strokes the pet with the brush while a second finger touches the screen, then checks that
    /// the pet is free again.
    /// </summary>
    [Test]
    public void ABrushedPetStrollsAgain()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        GoToMeadow(game);
        Take(game, 3650);
        var pet = Hand.pPet!;
        Finger.Press(Finger.Place(pet.mPettingBones[0]!));
        game.RunUntil(() => pet.GetState() == Character_State.petting, "the brush on its fur");
        game.Run(1);
        // Finger 1 touches down far from the pet while the first finger keeps brushing. It stays
        // down to the end, so the later Lift without a number ends only the brushing.
        Finger.Press(new Vector2(1100, 150), 1);
        game.Run(1);
        // Both places are compared on the screen, in points: the brush has to stay near the
        // stroked bone instead of jumping to the second finger.
        Assert.That(
            Vector2.Distance(Finger.Place(Hand.pObjectInHand!), Finger.Place(pet.mPettingBones[0]!)),
            Is.LessThan(200),
            "the other hand doesn't take the brush away"
        );
        Finger.Lift();
        AwaitAStroll(game);
    }

    [TestCase(3001)]
    [TestCase(3650)]
    public void WhoComesBackFromTheLighthouseStillHasItsToy(int toy)
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        GoToMeadow(game);
        Take(game, toy);
        TrophyRoomZVQ.Open();
        game.RunUntil(() => Stage.FindFirst<TrophyRoomZVQ>() != null, "the lighthouse");
        // A long stay. It must not count as time in which the toy lay unused, or the hand would be
        // empty on return; only after the return may the toy be put away.
        game.Run(12);
        game.Tap("PfTrophyRoom/BtnBack");
        game.RunUntil(() => Stage.FindFirst<TrophyRoomZVQ>() == null, "the way back");
        Assert.That(Hand.pObjectInHand != null);
        game.RunUntil(() => Hand.pObjectInHand == null, "later, it is put away");
    }

    [Test]
    public void ADoubleTapOnASnackServesIt()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        GoToMeadow(game);
        game.Tap("Snacks");
        // Kept as a fixed point, so both taps hit the same spot even if the tray changes after the
        // first one.
        var apple = Place(game, 3201);
        game.Tap(apple);
        game.Tap(apple);
        game.Run(2);
        Assert.That(Hand.mObjectAttachToMouse, "the second tap doesn't put it away");
        // Back at the apple's own place in the tray, a sideways drag returns it, unlike the quick
        // second tap.
        game.Drag(apple, apple + new Vector2(100, 0));
        game.Run(1);
        Assert.That(Hand.pObjectInHand == null, "later, it can be put away there");
    }

    /// <summary>
    /// Each case empties one meter and names the clip with which the refusal has to be explained.
    /// </summary>
    [TestCase(RaisedPetMeterType.HAPPINESS, "pet-cross")]
    [TestCase(RaisedPetMeterType.ENERGY, "pet-tired")]
    public void AHungryPetThatRefusesABerryIsNotFull(RaisedPetMeterType lacks, string reason)
    {
        const int Strawberry = 3207;
        using var game = HeadlessGame.Start("MainMenuZVQ");
        game.RunUntil(() => Stage.FindFirst<CommonLevel>() is { pInitialized: true }, "the village");
        CommonInventoryData.pInstance!.AddItem(Strawberry, 1);
        GoToMeadow(game);
        game.Tap("Snacks");
        Take(game, Strawberry);
        var pet = Hand.pPet!;
        // At .1 the pet is clearly hungry, so being full can't be the reason for refusing; only
        // the meter set to 0 below is left.
        pet.SetMeter(RaisedPetMeterType.HUNGER, .1f);
        pet.SetMeter(lacks, 0);
        game.Run(1);
        game.Drag(Rest, Finger.Place(pet.Owner));
        game.RunUntil(() => Speech.IsSaying(Library.Load<SoundClip>(reason)!), reason);
    }

    [Test]
    public void TheViewStandsStillWhileAnotherTrayOpens()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        GoToMeadow(game);
        game.Run(2);
        // A copy of the position before the change. Each later tick is measured against it and not
        // against the tick before, so a slow drift would add up and be noticed.
        var view = Camera.Main!.Transform.Position;
        var place = Finger.Place("Snacks");
        Finger.Press(place);
        Finger.Ticks(2);
        // The end of the touch is only reported here, and the loop then runs the ticks one by one,
        // so that even the first frame after the release is checked.
        Inputs.ReportTouch(0, TouchPhase.Ended, place);
        for (var tick = 0; tick < 20; tick++)
        {
            Stage.Tick();
            Assert.That(Vector3.Distance(Camera.Main!.Transform.Position, view), Is.LessThan(.1f));
        }
    }

    /// <summary>An activity needs some ticks until its camera shows the pet.</summary>
    [Test]
    public void BetweenTwoActivitiesThePetStaysOnTheScreen()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        GoToMeadow(game);
        foreach (var activity in new[] { "Soap", "Tricks", "Toys" })
        {
            var place = Finger.Place(activity);
            Finger.Press(place);
            Finger.Ticks(2);
            Inputs.ReportTouch(0, TouchPhase.Ended, place);
            for (var tick = 0; tick < 60; tick++)
            {
                Stage.Tick();
                // Read from the manager on each tick, because the play screen behind Hand isn't
                // the active one during soap and tricks.
                var feet = RaisedPetManager.pCurPetInstance!.transform.Position;
                var distance = Vector3.Distance(Camera.Main!.Transform.Position, feet);
                // A tick passes if the picture is held, or if the camera is within 4 m of the pet.
                // The camera may thus be elsewhere during a change as long as no new picture shows
                // it.
                Assert.That(FramePainter.IsHeld || distance < 4, $"{activity} after {tick} ticks: {distance} m");
            }
        }
    }

    /// <summary>It is put back to its place, which is out of sight of the view that has followed it.</summary>
    [Test]
    public void APetThatHasStrolledAwayIsInViewWhenFoodIsChosen()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        GoToMeadow(game);
        // Sends the pet to its third place and gives the camera time to follow, so that the pet's
        // return on choosing food starts from a shifted view.
        Hand.SetHome(2, false);
        Hand.GoHome();
        game.Run(4);
        game.Tap("Snacks");
        Assert.That(Finger.Place(Hand.pPet!.Owner).X, Is.InRange(0, Screen.Width));
    }

    [Test]
    public void TheViewTurnsLittleByLittleToAPetThatComesNear()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        GoToMeadow(game);
        var view = Camera.Main!.Transform;
        var before = view.Forward;
        Hand.SetHome(UiPetPlaySelect.Near, false);
        var (last, longest) = (before, 0f);
        for (var tick = 0; tick < 120; tick++)
        {
            Stage.Tick();
            // PlayView covers a share of 3 times Clock.Delta of the remaining angle per tick. With
            // 60 ticks per second that is 5 %, so a turn of 10 degrees begins with half a degree
            // and gets slower from there.
            longest = Math.Max(longest, Maths.Angle(last, view.Forward));
            last = view.Forward;
        }
        // The first value proves that the view has turned at all, without which the limit per tick
        // would mean nothing. Comparing both as a pair shows both in a failure.
        Assert.That((Maths.Angle(before, last) > 5, longest < 1), Is.EqualTo((true, true)));
    }

    /// <summary>The pet is still near the camera after a ball that wasn't thrown.</summary>
    [Test]
    public void AHandIsEnoughToo()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        GoToMeadow(game);
        var pet = Hand.pPet!;
        Take(game, 3001);
        game.RunUntil(() => Hand.pObjectInHand == null, "the ball is put away");
        pet.SetMeter(RaisedPetMeterType.HAPPINESS, .5f);
        // Computed after the ball is gone, so that the touch lands on the head as the camera shows
        // it now.
        var head = Camera.Main!.WorldToScreen(pet.mPettingBones[0]!.Transform.Position);
        Finger.Press(new Vector2(head.X, head.Y));
        game.Run(1);
        Finger.Lift();
        game.RunUntil(() => pet.GetMeterValue(RaisedPetMeterType.HAPPINESS) > .55f, "the end of the stroke");
    }

    /// <summary>
    /// Interrupts a toy in the middle of its game by choosing another one, and checks that the pet
    /// still gets its share of the joy.
    /// </summary>
    [Test]
    public void WhoeverHasSeenEnoughTakesAnotherToy()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        game.RunUntil(() => Stage.FindFirst<CommonLevel>() is { pInitialized: true }, "the village");
        CommonInventoryData.pInstance!.AddItem(3007, 1);
        GoToMeadow(game);
        Take(game, 3007);
        var pet = Hand.pPet!;
        pet.SetMeter(RaisedPetMeterType.HAPPINESS, .4f);
        game.Drag(Rest, Finger.Place(pet.Owner));
        // Kept from before the change, since pGivenObject no longer leads to the drum once it is
        // put away.
        var drum = Hand.pGivenObject!;
        game.Run(2);
        game.Tap("BtnOpen");
        game.Run(1);
        Take(game, 3001);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(drum == null);
            Assert.That(Hand.pObjectinHandType, Is.EqualTo(PetToyType.BALL));
            // Starting from .4, a short game has to bring at least .05 and at most .35.
            Assert.That(
                pet.GetMeterValue(RaisedPetMeterType.HAPPINESS),
                Is.InRange(.45f, .75f),
                "for as long as it played"
            );
        }
        game.Tap("BtnOpen");
        game.Run(1);
        // The middle between two entries belongs to neither, yet it still lies on the tray. A tap
        // there must not count as a tap on the meadow, which would throw the ball.
        game.Tap((Place(game, 3001) + Place(game, 3650)) / 2);
        game.Run(.5f);
        Assert.That(Hand.mObjectAttachToMouse, "between two things of the tray no ball is thrown");
    }

    /// <summary>One hand pulls a ball out of the tray while the other one opens the map.</summary>
    [Test]
    public void WhoLetsGoOfABallOverTheMapCanUseTheMap()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        GoToMeadow(game);
        Finger.Press(Place(game, 3001));
        Finger.Move(new Vector2(760, 300));
        Finger.Press(Finger.Place("BtnPlaces"), 1);
        // Finger 1 is lifted first, which opens the map while the other finger still holds the
        // ball. The ball is then released over the open map.
        Finger.Lift(1);
        game.Run(1);
        Finger.Lift();
        game.Run(1);
        game.Tap("Places/Card/BtnNo");
        game.Run(1);
        Assert.That(Stage.FindFirst<PetPlayEnvironmentSelectionUI>(), Is.Null);
        // The same with the ball resting in the hand and no finger on it: opening the map has to
        // clear the selection in the tray.
        Take(game, 3001);
        game.Tap("BtnPlaces");
        game.Run(1);
        game.Tap("Places/Card/BtnNo");
        game.Run(1);
        Assert.That(Stage.FindFirst<UIActivityItemsMenu>()!.pSelectedWidget == null, "the ball is put away");
    }

    [Test]
    public void EachPlaceToPlayHasAPage()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        GoToMeadow(game);
        game.Tap("BtnPlaces");
        game.Run(1);
        var places = Stage.FindFirst<PetPlayEnvironmentSelectionUI>()!.m_PlayAreaSelectionMenu;
        var beach = places.GetWidgetAt(0)!.Owner;
        var middle = Finger.Place(places.Owner);
        // Dragging to the right on the first page leads nowhere, so the page has to slide back to
        // the middle, to within one point.
        game.Drag(middle, middle + new Vector2(400, 0));
        game.Run(1);
        Assert.That(Vector2.Distance(Finger.Place(beach), middle), Is.LessThan(1), "it comes back into the frame");
        // Adds a page, so that there is surely one to turn to. A single drag to the left from the
        // beach then has to land on page 2.
        places.AddWidget("Forest");
        game.Drag(middle, middle - new Vector2(400, 0));
        game.Run(1);
        Assert.That(places.Get<PageFlip>()!.pCurrentPage, Is.EqualTo(2));
    }

    [Test]
    public void WhoWaitsHearsWhatComesNext()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        GoToMeadow(game);
        // With an empty hand, the voice suggests something to do. With an apple in the hand, it
        // explains how to give it, and repeats that if nothing happens.
        Await("idle-2");
        game.Tap("Snacks");
        Take(game, 3201);
        Await("play-give");
        Await("play-give");

        // Waits for the end of the line as well. Otherwise a second wait for the same line would
        // succeed at once on the one still being spoken.
        void Await(string line)
        {
            game.RunUntil(() => Speech.IsSaying(Library.Load<SoundClip>(line)!), line);
            game.RunUntil(() => !Speech.pIsSpeaking, "its end");
        }
    }

    [Test]
    public void TheFirstGameIsShown()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        // Comes by way of the barn, then finds the guide pointing at an item while the hand is
        // empty.
        GoToMeadow(game, "WumbleStablesZVQ");
        game.RunUntil(() => Stage.Find("Guide") != null, "the hand at the ball");
        Hand.pPet!.SetMeter(RaisedPetMeterType.HUNGER, .3f);
        game.Tap("Snacks");
        Take(game, 3201);
        game.Tap(Rest);
        game.RunUntil(() => Hand.pPet!.GetMeterValue(RaisedPetMeterType.HUNGER) > .6f, "a meal first");
        // Leaves time for a wrong completion to show up before it is ruled out: feeding must not
        // end the guide, which is about playing.
        game.Run(4);
        Assert.That(UserState.TutorialComplete("PetPlayTutorial"), Is.False, "that was no game");
        game.Tap("Toys");
        Take(game, 3001);
        game.RunUntil(() => Stage.Find("Guide") != null, "the hand that throws");
        game.Drag(Rest, new Vector2(760, 420));
        game.RunUntil(() => UserState.TutorialComplete("PetPlayTutorial"), "the end of the guide");
    }

    [Test]
    public void APetPerformsWhatTheChildDraws()
    {
        // Both games share this folder for their saved state. The first one is disposed of before
        // the second starts, so the second sees only what was saved.
        var folder = Directory.CreateTempSubdirectory().FullName;
        using (var game = HeadlessGame.Start("MainMenuZVQ", folder))
            LearnATrick(game);
        using var next = HeadlessGame.Start("MainMenuZVQ", folder);
        next.RunUntil(() => RaisedPetManager.pCurPetData != null, "the pet");
        // The trick has made the pet hungrier, and a restart must not fill it up again.
        Assert.That(
            RaisedPetManager.pCurPetData!.FindStateData("HUNGER")!.Value,
            Is.LessThan(.95f),
            "it is still hungry"
        );
    }

    [Test]
    public void WhoComesBackFromTheMapCanChooseATrickAgain()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        GoToMeadow(game);
        game.Tap("Tricks");
        Choose(game, 3660);
        // The shape has to accept touches before the map opens, so that the test really leaves in
        // the middle of a trick.
        game.RunUntil(() => Stage.FindFirst<UITrickTrace>() is { pState: WidgetState.INTERACTIVE }, "the shape");
        game.Run(1);
        game.Tap("BtnPlaces");
        game.Run(1);
        game.Tap("Places/Card/BtnNo");
        game.Run(2);
        Assert.That(Stage.FindFirst<UIActivities>()!.m_BtnCloseMenu.pVisible, "the tray is open");
    }

    [Test]
    public void WithoutAPetTheWayLeadsToTheBarn()
    {
        // Starts right in the meadow without hatching a pet, which the other tests do in
        // GoToMeadow.
        using var game = HeadlessGame.Start("PetMeadow");
        game.RunUntil(() => Stage.Scene.Name == "WumbleStablesZVQ", "the barn");
    }

    private static void LearnATrick(HeadlessGame game)
    {
        GoToMeadow(game);
        // Taken before the trick, whose end is recognized by the meter falling by more than .05,
        // for example from .8 to below .75.
        var hunger = Hand.pPet!.GetMeterValue(RaisedPetMeterType.HUNGER);
        var pet = Hand.pPet;
        game.Tap("Tricks");
        Choose(game, 3660);
        game.RunUntil(() => Stage.FindFirst<UITrickTrace>() is { pState: WidgetState.INTERACTIVE }, "the shape");
        game.Run(1);
        // Draws the shape in one stroke: the finger goes down on the first point and visits all
        // points without being lifted in between.
        var way = Stage.FindFirst<UITrickTrace>()!.GetWayOn();
        Finger.Press(new Vector2(way[0].X, way[0].Y));
        foreach (var point in way)
            Finger.Move(new Vector2(point.X, point.Y), 6);
        Finger.Lift();
        game.RunUntil(() => pet.IsAnimationPlaying("Trick360"), "the trick");
        game.RunUntil(() => pet.GetMeterValue(RaisedPetMeterType.HUNGER) < hunger - .05f, "the end of the trick");
        game.Tap("BtnTreat");
        game.RunUntil(() => Stage.Find("DummyZVQWumbleTreat") != null, "the treat");
        // Both conditions are needed: the tray has to be open again, and the treat has to be gone
        // from the scene.
        game.RunUntil(
            () => Stage.Find("BtnClose") is { IsActive: true } && Stage.Find("DummyZVQWumbleTreat") == null,
            "the next trick"
        );
    }

    private static void Choose(HeadlessGame game, int item) => game.Tap(Place(game, item));

    private static Vector2 Place(HeadlessGame game, int item)
    {
        // The tray fills after it opens, so its entries are searched again until one carries the
        // item number. The lambda stores its find in entry, which is therefore set when the wait
        // ends.
        var tray = Stage.FindFirst<UIActivityItemsMenu>()!;
        UIWidget? entry = null;
        game.RunUntil(
            () =>
                (
                    entry = tray.pChildWidgets.Find(one =>
                        one.pData is InventorySelectItemData { pItemID: var id } && id == item
                    )
                ) != null,
            "the things"
        );
        // Lets the entries reach their final places before the position is read; a tap on an
        // earlier position could miss.
        game.Run(1);
        return Finger.Place(entry!.Owner);
    }

    /// <summary>
    /// Ends only when the thing is really in the hand, so callers may use it at once. The tray that
    /// lists the item has to be open already.
    /// </summary>
    private static void Take(HeadlessGame game, int item)
    {
        Choose(game, item);
        game.RunUntil(() => Hand.pObjectInHand != null, "the thing in the hand");
        game.Run(1);
    }

    /// <summary>Waits until the pet leaves its place by itself. One that can't do that doesn't react to a stroking hand either.</summary>
    private static void AwaitAStroll(HeadlessGame game)
    {
        // The pet changes its place index by itself only when no toy, brush or finger claims it,
        // so any other index will do.
        var home = Hand.mCurrentHomeIdx;
        game.RunUntil(() => Hand.mCurrentHomeIdx != home, "a stroll");
    }

    private static void GoToMeadow(HeadlessGame game, string? over = null)
    {
        // The pet has to exist before the meadow loads, since without one the meadow sends the
        // player on to the barn.
        game.HatchAPet();
        if (over != null)
        {
            ResourceManager.LoadLevel(over);
            game.RunUntil(() => StableManager.pInstance is { pIsReady: true }, "the barn");
        }
        ResourceManager.LoadLevel("PetMeadow");
        // Being ready is awaited first; the ticks after that let the pet and the camera settle
        // before a test measures them.
        game.RunUntil(() => UiPetPlaySelect.pInstance is { pIsReady: true }, "the meadow");
        game.Run(2);
    }
}
