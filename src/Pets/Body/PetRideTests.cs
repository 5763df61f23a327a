/*
 * Plays a headless game by tapping buttons, loading levels and sending the rider to places, and
 * checks that pet and rider agree on whether they are mounted. Both tests begin with
 * AwaitGrownPet, which makes an adult pet and loads the village with it; time then passes through
 * Run for a fixed span or RunUntil for a condition. The steps share one running game, so each
 * relies on the mount state, place and menu page that the steps before it left behind.
 */
namespace DEZidaz.Pet;

using Zidaz.Tests;

/// <summary>End-to-end test of riding and flying, including changes of scene.</summary>
public class PetRideTests
{
    /// <summary>
    /// Looked up at each use, so that after a level load the checks see the manager's current pet
    /// and not one kept from an earlier scene.
    /// </summary>
    private static RaisedPet? pPet => RaisedPetManager.pCurPetInstance;

    [Test]
    public void ThePetOfARiderWaitsAtTheNextPlace()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        AwaitGrownPet(game);
        var rider = AvAvatar.pObject!.Get<AvatarController>()!;
        // The double tap has to count as one: if the second tap toggled too, the rider would be
        // down again and the next check would fail.
        TapTwice(game, "BtnRide");
        Assert.That((pPet!.pIsMounted, rider.pPlayerMounted), Is.EqualTo((true, true)));
        Fly(game, rider, isCalledDown: false);
        Fly(game, rider, isCalledDown: true);
        // A third flight, interrupted by opening a screen; the landing has to finish while that
        // screen is still open.
        game.Tap("BtnFly");
        game.Tap("BtnCredits");
        game.RunUntil(() => AvAvatar.pState == AvatarState.IDLE, "the landing below a screen");
        game.Tap("PfUICredits/Panel/BtnClose");
        Assert.That(ObjectClickable.pGlobalActive, "the village answers again");
        TapTwice(game, "BtnRide");
        Assert.That((pPet.pIsMounted, rider.pPlayerMounted), Is.EqualTo((false, false)));
        TapTwice(game, "BtnRide");
        // Takes off again so that the change of level begins in the air.
        game.Tap("BtnFly");
        game.Run(3);
        game.Tap("BtnMyHouse");
        Assert.That(rider.transform.Position.Y, Is.GreaterThan(1), "a sign doesn't bring it down");
        // The level's name alone isn't enough: its CommonLevel must also be initialized before the
        // rider's pose means anything.
        game.RunUntil(
            () =>
                ResourceManager.pCurrentLevel == "Dollhouse"
                && Stage.FindFirst<CommonLevel>() is { pInitialized: true },
            "the house"
        );
        game.Run(1);
        Assert.That(rider.Get<Animator>()!.GetState().Name, Is.EqualTo("Idle"), "nobody sits in the air there");
        GoTo(game, "PetMeadow");
        using (Assert.EnterMultipleScope())
        {
            Assert.That(Stage.FindAll<RaisedPet>(), Has.Count.EqualTo(1));
            Assert.That(pPet!.pIsMounted, Is.False);
            Assert.That(rider.pPlayerMounted, Is.False);
        }
        GoTo(game, "MainMenuZVQ");
        // GoTo waits for the pet but not for its button, which has to be active before it can be
        // tapped.
        game.RunUntil(() => Stage.Find("Ride/BtnRide") is { IsActive: true }, "the saddle");
        game.Run(1);
        TapTwice(game, "BtnRide");
        Assert.That(pPet!.pIsMounted);
        TapTwice(game, "BtnRide");
        // This time the rider leaves on foot, with the pet following, whereas the earlier
        // departure was in mid-flight.
        GoTo(game, "PetMeadow");
        Assert.That(Stage.FindAll<RaisedPet>(), Has.Count.EqualTo(1), "it doesn't follow its own next self");
    }

    /// <summary>In deep water there is no ground on which the pet could wait.</summary>
    [Test]
    public void AtSeaThePetCarriesItsRiderAndSwimsBesideIt()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        AwaitGrownPet(game);
        var rider = AvAvatar.pObject!.Get<AvatarController>()!;
        TapTwice(game, "BtnRide");
        rider.MoveTo(new Vector3(-7, 0, 4.5f));
        game.RunUntil(() => rider.mSpline is null, "the way out to sea");
        game.Run(1);
        // The first leg, to x = -7, just reaches the water; the pose is checked on this second
        // leg, from -7 to -9.
        rider.MoveTo(new Vector3(-9, 0, 4.5f));
        game.RunUntil(
            () =>
            {
                // Asserting inside the condition checks the pose each time the condition is
                // evaluated, not just on arrival.
                Assert.That(rider.Get<Animator>()!.GetState().Name, Is.EqualTo("Ride"), "it sits and doesn't swim");
                return rider.mSpline is null;
            },
            "the way further out"
        );
        TapTwice(game, "BtnRide");
        game.Run(1);
        Assert.That(Vector3.Distance(pPet!.transform.Position, rider.transform.Position), Is.LessThan(2));
    }

    /// <summary>
    /// The record must be hatched, adult and chosen as the current type before the level is loaded,
    /// because the village brings up its pet from that choice.
    /// </summary>
    private static void AwaitGrownPet(HeadlessGame game)
    {
        RaisedPetData? data = null;
        RaisedPetData.CreateNewPet(4, true, true, (_, made, _) => data = made, null);
        game.RunUntil(() => data != null, "the pet");
        data!.HatchPet("RS_DATA/pets/PfPebbleGrown", null, Gender.Female);
        data.SetState(RaisedPetStage.ADULT);
        RaisedPetManager.SetAndSaveCurrentType(4);
        // Loaded although the game started here, so that the scene comes up with the new pet.
        ResourceManager.LoadLevel("MainMenuZVQ");
        game.RunUntil(
            () => pPet is { mPetLoadDone: true } && Stage.Find("Ride/BtnRide") is { IsActive: true },
            "the village with the pet"
        );
        game.Run(1);
    }

    /// <summary>
    /// Waits for the pet as well as the scene, so it suits levels in which the pet appears.
    /// </summary>
    private static void GoTo(HeadlessGame game, string level)
    {
        ResourceManager.LoadLevel(level);
        game.RunUntil(
            () => Stage.Scene.Name == level && !ResourceManager.pLevelLoading && pPet is { mPetLoadDone: true },
            level
        );
    }

    /// <summary>Taps twice in quick succession, as small children do.</summary>
    private static void TapTwice(HeadlessGame game, string button)
    {
        game.Tap(button);
        // Aimed at a place on the screen, looked up after the first tap, instead of at the button
        // by name.
        game.Tap(Finger.Place(button));
        game.Run(.5f);
    }

    /// <summary>
    /// Performs one flight from takeoff until the pair has ridden away. If isCalledDown is false,
    /// nothing is tapped to end it, so the flight must end by itself.
    /// </summary>
    private static void Fly(HeadlessGame game, AvatarController rider, bool isCalledDown)
    {
        var start = rider.transform.Position;
        TapTwice(game, "BtnFly");
        game.Run(2);
        Assert.That(Camera.Main!.WorldToScreen(rider.transform.Position).X, Is.InRange(0, Screen.Width), "in view");
        // With the half second in TapTwice, the view is checked after 2.5 seconds and the height
        // after 4.
        game.Run(1.5f);
        Assert.That(rider.transform.Position.Y, Is.GreaterThan(start.Y + 2), "it flies");
        Assert.That(Stage.Find("Ride/BtnRide")!.Get<UIButton>()!.pVisible, Is.False, "nobody gets off");
        // The page is turned in the air, but the rider must first land where it started and then
        // move to the new page.
        game.Tap(isCalledDown ? "BtnPrevPage" : "BtnNextPage");
        Assert.That(
            rider.transform.Position.Y,
            Is.GreaterThan(start.Y + 2),
            "the menu's other page doesn't bring it down"
        );
        if (isCalledDown)
            game.Tap("BtnFly");
        game.RunUntil(() => !AvAvatar.IsFlying(), "the landing");
        Assert.That(Vector3.Distance(rider.transform.Position, start), Is.LessThan(.3f));
        game.Run(6);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(
                Vector3.Distance(rider.transform.Position, start),
                Is.GreaterThan(2),
                "it then rides on to the page that was turned to"
            );
            // A button of the page turned to must be on the screen: BtnMyPet after going back,
            // BtnTrophies after going forward.
            Assert.That(Finger.Place(isCalledDown ? "BtnMyPet" : "BtnTrophies").X, Is.InRange(0, Screen.Width));
            Assert.That(rider.pSubState, Is.EqualTo(AvatarSubState.NORMAL));
            Assert.That(pPet!.pIsMounted);
        }
    }
}
