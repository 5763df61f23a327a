/*
 * Plays the game without a screen as a child would, by taps at places on it, and then checks the
 * pets, the bag and what is shown. Begin starts a new game for each test and End disposes of it.
 * Hatch supplies saved pets and clears their cache, so later checks compare RaisedPetID rather
 * than the objects it returned. EnterBarn waits until the barn takes taps; Touch, WearCrown and
 * Hear then act or listen, while Seated and DistanceTo measure. Game time has to be run on before
 * the result of a tap can be checked, hence the many waits.
 */
namespace Zidaz.Tests;

using System.Numerics;
using DEZidaz;
using DEZidaz.Currency;
using DEZidaz.Pet;
using DEZidaz.Pet.Activity;
using DEZidaz.Store;

/// <summary>End-to-end tests of the barn: choosing a pet, sleep, eggs and dressing up.</summary>
public class StableTests
{
    private const string Barn = "WumbleStablesZVQ";

    private HeadlessGame mGame = null!;

    [SetUp]
    public void Begin() => mGame = HeadlessGame.Start("MainMenuZVQ");

    [TearDown]
    public void End() => mGame.Dispose();

    /// <summary>
    /// Follows one choice through the whole round: couch, pedestal, server, village and back to the
    /// barn. Seven pets are needed to get a second page, since the couch has five seats.
    /// </summary>
    [Test]
    public void WhoIsTappedComesAlong()
    {
        var pets = Hatch(7);
        EnterBarn();
        var stable = StableManager.pInstance!;
        var couch = stable._StableCouchManager;
        using (Assert.EnterMultipleScope())
        {
            // Hatch makes the last pet the current one, so the seventh stands on the pedestal. The
            // first five fill the first page.
            Assert.That(stable.GetActivePetData()!.RaisedPetID, Is.EqualTo(pets[6].RaisedPetID));
            Assert.That(couch.pPageCount, Is.EqualTo(2));
            Assert.That(Seated(couch), Is.EqualTo(5));
        }
        mGame.Tap("Screen/BtnRight");
        mGame.RunUntil(() => !couch.pWaitingToLoadPets, "the others");
        using (Assert.EnterMultipleScope())
        {
            // The second page starts at index 5 and has places for the sixth and the seventh pet.
            // With the seventh on the pedestal, one is seated.
            Assert.That(couch.pPetDisplayStartIndex, Is.EqualTo(5));
            Assert.That(Seated(couch), Is.EqualTo(1), "the seventh stands on the pedestal");
            Assert.That(couch.CanScrollPageRight(), Is.False);
        }
        mGame.Tap("Screen/BtnLeft");
        mGame.RunUntil(() => !couch.pWaitingToLoadPets, "the first ones");

        // The pet on the pedestal doesn't block taps on the couch.
        var middle = couch._PetSeatMarkers[2].Owner.Get<StableCouchSeat>()!.pPetHolder!;
        // Seat 2 on the first page holds the third pet, pets[2], which the checks after the
        // journey expect.
        Touch(middle);
        Assert.That(stable.GetActivePetData(), Is.EqualTo(middle.pPetData));
        Assert.That(Speech.IsSaying(Library.Load<SoundClip>("barn-chosen")), "it comes along");
        // The channel's pUse is noted before the second tap. If Greet began the sentence again,
        // the clip's name would be the same but pUse would differ.
        var voice = SoundChannel.FindChannel(Speech.Pool, "VOChannel")!;
        var sentence = voice.pUse;
        Touch(stable.pPedestalPetHolder!);
        Assert.That(
            (voice.pClipName, voice.pUse),
            Is.EqualTo(("barn-chosen", sentence)),
            "not from the beginning again"
        );
        // IsSelected is set by SetActivePet after the server has agreed. Leaving after that tests
        // the accepted choice and not one still under way.
        mGame.RunUntil(() => middle.pPetData!.IsSelected, "the server's word");
        mGame.Tap("Screen/BtnBack");
        mGame.RunUntil(
            () => Stage.Scene.Name == "MainMenuZVQ" && RaisedPetManager.pCurPetInstance != null,
            "the village"
        );
        Assert.That(RaisedPetManager.pCurPetInstance!.pData!.RaisedPetID, Is.EqualTo(pets[2].RaisedPetID));
        EnterBarn();
        Assert.That(StableManager.pInstance!.GetActivePetData()!.RaisedPetID, Is.EqualTo(pets[2].RaisedPetID));
        // The third pet now stands on the pedestal, so its seat on the first page is empty: five
        // less one.
        Assert.That(Seated(StableManager.pInstance._StableCouchManager), Is.EqualTo(4), "nobody is lost");
    }

    /// <summary>
    /// Empties the second page by a choice and expects the couch to turn back to a page that has
    /// pets.
    /// </summary>
    [Test]
    public void WhoTakesTheLastOneOfAPageSeesTheOthers()
    {
        Hatch(6);
        EnterBarn();
        var couch = StableManager.pInstance!._StableCouchManager;
        // Looked up anew at each call, because turning the page or swapping pets puts another
        // holder on the seat.
        StablePetHolder First() => couch._PetSeatMarkers[0].Owner.Get<StableCouchSeat>()!.pPetHolder!;
        // The first pet goes to the pedestal and the sixth, which stood there, returns to its
        // place on the second page, where it sits alone.
        Touch(First());
        mGame.Tap("Screen/BtnRight");
        mGame.RunUntil(() => !couch.pWaitingToLoadPets, "the sixth");
        // Now the sixth leaves that page, and the first pet goes back to the first one. Five
        // seated pets mean that the first page is shown again.
        Touch(First());
        mGame.RunUntil(() => Seated(couch) == 5, "the others");
    }

    /// <summary>
    /// Walks a child without pets from the barn through the shop to the nest. Hear fails if a
    /// sentence is cut short, so the order of the calls is also the order in which the sentences
    /// must come.
    /// </summary>
    [Test]
    public void OnTheFirstVisitEachSentenceIsHeardToItsEnd()
    {
        EnterBarn();
        Hear("barn-no-pets");
        Hear("barn-buy-first");
        mGame.Tap("Screen/BtnHatch");
        const string Egg = "PfUiStores/Shop/Goods/Viewport/Content/A flit's egg";
        mGame.RunUntil(() => Stage.Find(Egg) != null, "the eggs");
        Hear("barn-buy-this");
        mGame.Tap(Egg);
        // The idle prompt explains how to go on, instead of asking the child to choose again.
        Hear("hello-tap");
        mGame.Tap("PfUiStores/Shop/Preview/BtnBuy");
        mGame.Run(1);
        mGame.Tap("PfUiStores/Shop/Sync/Panel/BtnOk");
        mGame.RunUntil(() => Stage.Find("pfuifirsteggpurchasedb") != null, "the way to the nest");
        Hear("shop-first-egg");
        mGame.Tap("pfuifirsteggpurchasedb/Panel/Buttons/BtnYes");
        mGame.RunUntil(() => Stage.Scene.Name == "WumbleHatchery", "the nest");
    }

    /// <summary>
    /// Once the hand has begun to grow, the camera must stand still: its position is read, .2
    /// seconds pass, and it has to be the same. A hand that came too early would point at a moving
    /// place.
    /// </summary>
    [Test]
    public void TheHandComesWhenTheCameraHasReachedTheNest()
    {
        EnterBarn();
        mGame.RunUntil(() => Stage.Find("Screen/Hand") is { Transform.LocalScale.X: > .1f }, "the hand at the nest");
        var view = Camera.Main!.Transform.Position;
        mGame.Run(.2f);
        Assert.That(Camera.Main.Transform.Position, Is.EqualTo(view));
    }

    /// <summary>This also holds while the barn's tutorial is running.</summary>
    [Test]
    public void WhoHasAPetMayLeaveTheShopWithoutAnEgg()
    {
        // One pet is enough to make the egg optional. The tutorial's end is awaited below with the
        // shop open.
        Hatch(1);
        EnterBarn();
        mGame.Tap("Screen/BtnHatch");
        mGame.RunUntil(() => Stage.Find("PfUiStores/Shop/Goods/Viewport/Content/A flit's egg") != null, "the eggs");
        mGame.RunUntil(() => UserState.TutorialComplete("BarnTutorial"), "the end of the welcome");
        mGame.Run(1);
        // The place is looked up before the first tap, since the button may be gone afterwards.
        // The second tap then lands on the same spot, where the barn's own button could be hit.
        var exit = Finger.Place("PfUiStores/Shop/BtnBack");
        mGame.Tap(exit);
        mGame.Tap(exit);
        mGame.Run(2);
        Assert.That(Stage.Find("PfUiStores") == null);
        Assert.That(Stage.Scene.Name, Is.EqualTo(Barn), "an eager finger leaves only the shop");
    }

    /// <summary>
    /// Takes a pet with no energy through bed, exit and return. It checks both where the pet lies
    /// and what its data say, since the two are changed by different steps.
    /// </summary>
    [Test]
    public void ATiredPetIsPutToBedAndSleepsOn()
    {
        var pet = Hatch(1)[0];
        pet.SetStateData("ENERGY", 0);
        pet.SaveDataReal();
        // The save must be finished before the cache is cleared, or the barn could load the pet
        // with its old energy.
        mGame.RunUntil(() => !RaisedPetData.pSetRaisedPet, "the save");
        RaisedPetData.Reset();
        EnterBarn();
        mGame.RunUntil(() => Stage.Find("Tired/BedHand") != null, "the hand at the moon");
        // Long enough for another hand to appear, if one were to come.
        mGame.Run(8);
        Assert.That(Stage.Find("FirstCare/CareHand"), Is.Null, "and no other one, though nobody has fed it yet");
        mGame.Tap("Screen/BtnSleep");
        Assert.That(DistanceTo("Bed"), Is.LessThan(.1f));
        // Checked without leaving the barn: PutActivePetToSleep must have passed the state on to
        // the pet's data at once.
        Assert.That(StableManager.pInstance!.GetActivePetData()!.pIsSleeping, "should the program end now");
        mGame.Tap("Screen/BtnBack");
        mGame.RunUntil(() => Stage.Scene.Name == "MainMenuZVQ", "the village");
        Assert.That(RaisedPetManager.pCurPetData!.pIsSleeping);
        EnterBarn();
        mGame.Tap("Screen/BtnWake");
        Assert.That(DistanceTo("Pedestal"), Is.LessThan(.1f));
        mGame.Tap("Screen/BtnSleep");
        mGame.Run(1);
        // The tap goes to the pet itself instead of the button. OnPetClicked finds it on the
        // pedestal and asleep, so it calls WakeActivePet.
        mGame.Tap(Finger.Place(RaisedPetManager.pCurPetInstance!.Owner));
        Assert.That(DistanceTo("Pedestal"), Is.LessThan(.1f), "woken by a tap");
    }

    /// <summary>
    /// The same sentence must come twice, once for each pet. Hear waits for its end, so the second
    /// call can't be satisfied by the first speaking.
    /// </summary>
    [Test]
    public void EachTiredPetIsSpokenOf()
    {
        foreach (var pet in Hatch(2))
        {
            pet.SetStateData("ENERGY", 0);
            pet.SaveDataReal();
        }
        mGame.RunUntil(() => !RaisedPetData.pSetRaisedPet, "the saves");
        RaisedPetData.Reset();
        EnterBarn();
        Hear("pet-sleep-tired");
        // The second pet stands on the pedestal, so seat 0 holds the first.
        Touch(
            StableManager.pInstance!._StableCouchManager._PetSeatMarkers[0].Owner.Get<StableCouchSeat>()!.pPetHolder!
        );
        Hear("pet-sleep-tired");
    }

    /// <summary>
    /// Checks that energy comes back while a pet stays in the barn. The cache isn't cleared between
    /// the visits, so the pet can be found again by comparing its data object.
    /// </summary>
    [Test]
    public void ATiredPetRestsWhileAnotherOneIsOut()
    {
        Hatch(2);
        EnterBarn();
        StableManager.pInstance!.pPedestalPetHolder!.pPet!.SetMeter(RaisedPetMeterType.ENERGY, .1f);
        var tired = StableManager.pInstance.GetActivePetData()!;
        // There are two pets, so the holder with other data than the tired one's has the pet that
        // goes out instead.
        Touch(Stage.FindAll<StablePetHolder>().Find(holder => holder.pPetData != tired)!);
        mGame.Tap("Screen/BtnBack");
        mGame.RunUntil(() => Stage.Scene.Name == "MainMenuZVQ" && !ResourceManager.pLevelLoading, "the village");
        // Moves the start of the rest back by an hour instead of letting that time pass.
        tired.pSleepTime = tired.pSleepTime.AddHours(-1);
        EnterBarn();
        Touch(Stage.FindAll<StablePetHolder>().Find(holder => holder.pPetData == tired)!);
        Assert.That(RaisedPetManager.pCurPetInstance!.GetMeterValue(RaisedPetMeterType.ENERGY), Is.EqualTo(1f));
    }

    /// <summary>
    /// Buys an egg, goes to the nest with it and compares the bag before and after: exactly one egg
    /// must have left it.
    /// </summary>
    [Test]
    public void ABoughtEggGoesIntoTheNestOnce()
    {
        EnterBarn();
        mGame.Tap("Screen/BtnHatch");
        // The first egg is free: Bruno gives the coins for it.
        mGame.Tap("PfUiStores/Shop/Goods/Viewport/Content/A hopper's egg");
        mGame.Run(1);
        mGame.Tap("PfUiStores/Shop/Preview/BtnBuy");
        mGame.Run(1);
        mGame.Tap("PfUiStores/Shop/Sync/Panel/BtnOk");
        // Counted after the purchase and before the way to the nest, so the new egg is included.
        // Afterwards the list may be null if no egg is left, hence the empty one there.
        var eggs = CommonInventoryData.pInstance!.GetItems(34)!.Sum(row => row.Quantity);
        mGame.Run(.5f);
        mGame.Tap("pfuifirsteggpurchasedb/Panel/Buttons/BtnYes");
        mGame.RunUntil(() => Stage.Scene.Name == "WumbleHatchery", "the nest");
        Assert.That(RaisedPetManager.pCurPetData!.pStage, Is.EqualTo(RaisedPetStage.HATCHING));
        Assert.That((CommonInventoryData.pInstance!.GetItems(34) ?? []).Sum(row => row.Quantity), Is.EqualTo(eggs - 1));
    }

    /// <summary>
    /// Lets the purchase fail by stopping the server, then repeats it with the server running. The
    /// failure must leave neither a hint at the nest nor anything that blocks the second attempt.
    /// </summary>
    [Test]
    public void WhoseFirstEggCannotBeBoughtIsNotSentToTheNest()
    {
        EnterBarn();
        mGame.Tap("Screen/BtnHatch");
        mGame.Tap("PfUiStores/Shop/Goods/Viewport/Content/A hopper's egg");
        mGame.Run(1);
        // Stopped after the egg was chosen but before it is bought, so that the purchase itself is
        // what fails.
        mGame.StopServer();
        mGame.Tap("PfUiStores/Shop/Preview/BtnBuy");
        mGame.Run(.5f);
        mGame.Tap("PfUiStores/Shop/Sync/Panel/BtnOk");
        mGame.RestartServer();
        mGame.Tap("PfUiStores/Shop/BtnBack");
        // Waits for the connection as well, since the second purchase needs the server.
        mGame.RunUntil(() => Stage.Find("PfUiStores") == null && Utilities.IsConnectedToWWW(), "the barn again");
        mGame.Run(1);
        Assert.That(Stage.Find("Screen/Hand"), Is.Null, "there is no egg to put there");
        mGame.Tap("Screen/BtnHatch");
        mGame.Tap("PfUiStores/Shop/Goods/Viewport/Content/A hopper's egg");
        mGame.Run(1);
        mGame.Tap("PfUiStores/Shop/Preview/BtnBuy");
        mGame.Run(.5f);
        mGame.Tap("PfUiStores/Shop/Sync/Panel/BtnOk");
        mGame.Tap("pfuifirsteggpurchasedb/Panel/Buttons/BtnYes");
        mGame.RunUntil(() => Stage.Scene.Name == "WumbleHatchery", "the nest");
    }

    /// <summary>
    /// Gives the child an egg and taps the nest in the scene in place of the hatch button.
    /// </summary>
    [Test]
    public void WhoTouchesTheNestItselfGetsThereToo()
    {
        Hatch(2);
        CommonInventoryData.pInstance!.AddItem(3402, 1);
        CommonInventoryData.pInstance.Save();
        EnterBarn();
        // While the pet sleeps, the camera shows the whole barn.
        mGame.Tap("Screen/BtnSleep");
        mGame.Run(1);
        // The nest is an object in the world, so its place on the screen depends on where the
        // camera stands now. The pause before lets the camera arrive.
        var nest = Camera.Main!.WorldToScreen(Stage.Find("Barn/Nest")!.Transform.Position);
        mGame.Tap(new Vector2(nest.X, nest.Y));
        mGame.RunUntil(() => Stage.Scene.Name == "WumbleHatchery", "the nest");
    }

    /// <summary>
    /// Makes the trip twice and checks another sentence on each way, from the tap until the
    /// hatchery's greeting begins.
    /// </summary>
    [Test]
    public void TheWayToTheNestBeginsNoSentenceThatTheHatcheryCutsOff()
    {
        Hatch(1);
        CommonInventoryData.pInstance!.AddItem(3402, true);
        mGame.Run(1);
        foreach (var line in new[] { "barn-hatch-egg", "barn-egg-warm" })
        {
            EnterBarn();
            mGame.RunUntil(() => !Speech.pIsSpeaking, "the end of the welcome");
            // Pressed and lifted directly, then run on by single ticks, so that the sentence is
            // looked for after each tick and can't slip through a longer wait.
            Finger.Press(Finger.Place("Screen/BtnHatch"));
            Finger.Lift();
            while (!Speech.IsSaying(Library.Load<SoundClip>("hatch-hello")))
            {
                Assert.That(Speech.IsSaying(Library.Load<SoundClip>(line)), Is.False, line);
                Finger.Ticks(1);
            }
        }
    }

    /// <summary>
    /// Two different eggs make the child choose from a list. A tap on an entry speaks its name but
    /// brings no egg to the nest, so the instruction has to follow.
    /// </summary>
    [Test]
    public void WhoOnlyTapsAnEggIsToldAgainWhatToDo()
    {
        Hatch(1);
        foreach (var egg in new[] { 3402, 3601 })
            CommonInventoryData.pInstance!.AddItem(egg, true);
        mGame.Run(1);
        EnterBarn();
        mGame.Tap("Screen/BtnHatch");
        mGame.Run(1);
        mGame.Tap(Finger.Place(Stage.FindFirst<UIEggInventorySelect>()!.pMenu!.pChildWidgets[0].Owner));
        // The name must be over first, so that the sentence heard next is the repeated
        // instruction.
        mGame.RunUntil(() => !Speech.pIsSpeaking, "the end of its name");
        Hear("barn-hatch-egg");
    }

    /// <summary>
    /// Starts with two eggs of one kind and reaches the nest by the barn's button or directly.
    /// Either way one egg is used and one remains.
    /// </summary>
    [TestCase(Barn)]
    [TestCase("WumbleHatchery")]
    public void OfTwoEqualEggsOneStaysInTheBag(string place)
    {
        const int Egg = 3601;
        Hatch(1);
        CommonInventoryData.pInstance!.AddItem(Egg, true, inQuantity: 2);
        mGame.Run(1);
        if (place == Barn)
        {
            EnterBarn();
            mGame.Tap("Screen/BtnHatch");
        }
        else
            ResourceManager.LoadLevel(place);
        mGame.RunUntil(
            () => RaisedPetManager.pCurPetData is { pStage: RaisedPetStage.HATCHING },
            "the egg in the nest"
        );
        mGame.Run(1);
        // Saved and then loaded again, so the number comes from the server. A count that was right
        // just in memory would not pass.
        CommonInventoryData.pInstance.Save();
        mGame.Run(1);
        CommonInventoryData.ReInit();
        mGame.RunUntil(() => CommonInventoryData.pIsReady, "the server's word");
        Assert.That(CommonInventoryData.pInstance.GetQuantity(Egg), Is.EqualTo(1));
    }

    /// <summary>
    /// Two fingers press and lift the same button in the same ticks. One egg must be hatching and
    /// one must remain, as if a single finger had tapped.
    /// </summary>
    [Test]
    public void TwoHandsBringOneEggToTheNest()
    {
        const int Egg = 3601;
        Hatch(1);
        CommonInventoryData.pInstance!.AddItem(Egg, true, inQuantity: 2);
        mGame.Run(1);
        EnterBarn();
        var button = Finger.Place("Screen/BtnHatch");
        foreach (var phase in new[] { TouchPhase.Began, TouchPhase.Ended })
        {
            // Both touches are reported before time goes on, so the game gets them together.
            Inputs.ReportTouch(0, phase, button);
            Inputs.ReportTouch(1, phase, button);
            Finger.Ticks(3);
        }
        mGame.RunUntil(() => Stage.Scene.Name == "WumbleHatchery", "the nest");
        mGame.Run(1);
        Assert.That(OwnPets.All.Count(pet => pet.pStage == RaisedPetStage.HATCHING), Is.EqualTo(1));
        Assert.That(CommonInventoryData.pInstance.GetQuantity(Egg), Is.EqualTo(1));
    }

    /// <summary>Also if the pet was only stroked and the game quit before it had eaten.</summary>
    [Test]
    public void ANewbornIsLedToItsFirstMealAndOnToTheTub()
    {
        // Hatch gives its pets the EAT skill, which would make the first meal count as done.
        // Clearing Skills and adding CARE leaves a pet that was stroked but has not eaten.
        var newborn = Hatch(1)[0];
        newborn.Skills = null;
        newborn.UpdateSkillData("CARE", 1, false);
        newborn.SetStateData("HUNGER", .4f);
        newborn.SaveDataReal();
        mGame.RunUntil(() => !RaisedPetData.pSetRaisedPet, "the newborn");
        // The cache is cleared before each visit, so the hint must come from what was saved, and
        // it must come again as long as the pet hasn't eaten.
        for (var visit = 0; visit < 2; visit++)
        {
            RaisedPetData.Reset();
            EnterBarn();
            mGame.RunUntil(() => Stage.Find("FirstCare/CareHand") != null, "the hand at the bowl");
        }
        mGame.Tap("Screen/BtnPlay");
        mGame.RunUntil(() => UiPetPlaySelect.pInstance is { pIsReady: true }, "the meadow");
        mGame.RunUntil(() => Stage.Find("PfPetPlay/Guiding/Guide") != null, "the hand at the apple");
        mGame.Tap("Tray/Things/Viewport/Content/An apple");
        mGame.RunUntil(() => UiPetPlaySelect.pInstance!.pObjectInHand != null, "the apple");
        mGame.Drag(new Vector2(960, 170), Finger.Place(RaisedPetManager.pCurPetInstance!.Owner));
        mGame.RunUntil(() => Stage.Find("FirstDay/NextHand") != null, "the hand at the tub");
        EnterBarn();
        // Time enough for the hand at the bowl to appear, if the meal had not been counted.
        mGame.Run(4);
        Assert.That(Stage.Find("FirstCare/CareHand"), Is.Null);
        mGame.Tap("Screen/BtnPlay");
        mGame.RunUntil(() => Stage.FindFirst<BathManager>() is { pIsReady: true }, "the tub at the next visit");
        // The cache was cleared after Hatch, so the object from the start is out of date. The
        // skill must be given to the pet the game uses now.
        newborn = RaisedPetManager.pCurPetData!;
        newborn.UpdateSkillData("BATHE", 1, false);
        mGame.RunUntil(() => Stage.Find("FirstDay/NextHand") != null, "the hand at the ball");
    }

    /// <summary>
    /// Checks that the hat is given once, that the guide waits until it is put on, and that it can
    /// be taken off again.
    /// </summary>
    [Test]
    public void TheFirstHatIsAPresent()
    {
        const int Hat = 3612;
        Hatch(1);
        EnterBarn();
        mGame.RunUntil(() => UserState.TutorialComplete("BarnTutorial"), "the end of the welcome");
        // The second round finds the same quantity of 1: another visit brings no second hat.
        for (var visit = 0; visit < 2; visit++)
        {
            mGame.Tap("Screen/BtnBack");
            mGame.RunUntil(() => Stage.Scene.Name == "MainMenuZVQ" && !ResourceManager.pLevelLoading, "the village");
            EnterBarn();
            mGame.RunUntil(() => CommonInventoryData.pInstance!.GetQuantity(Hat) == 1, "the hat");
        }
        // The first look ends without a tap on the hat, so the guide must still be there at the
        // second one.
        foreach (var isFirstLook in new[] { true, false })
        {
            mGame.Tap("Screen/BtnDress");
            mGame.RunUntil(() => Stage.FindFirst<UIPetAccesorySelect>() is { pVisible: true }, "the hat");
            mGame.Run(1);
            Assert.That(
                Stage.FindFirst<UIPetAccesorySelectMenu>()!.pChildWidgets.Find(IsLit)?.Name,
                Is.EqualTo("A hat for pets"),
                "the guide shows what to tap"
            );
            if (!isFirstLook)
                continue;
            mGame.Tap("Wardrobe/BtnBack");
            mGame.RunUntil(() => Stage.FindFirst<UIStableZVQ>() is { pVisible: true }, "the way back");
        }
        mGame.Tap("Wardrobe/Things/Viewport/Content/A hat for pets");
        mGame.RunUntil(() => UserState.TutorialComplete("DressUpTutorial"), "the end of the guide");
        mGame.Run(1);
        Assert.That(RaisedPetManager.pCurPetData!.HasAccessory(Hat), "kept as soon as it is on");
        mGame.Tap("Wardrobe/Things/Viewport/Content/Nothing");
        mGame.Run(1);
        Assert.That(RaisedPetManager.pCurPetData.HasAccessory(Hat), Is.False, "taken off again");
        mGame.Tap("Wardrobe/BtnBack");
        // Part of the way back, while the camera is still the wardrobe's. Viewport values between
        // 0 and 1 in both directions lie inside the picture.
        mGame.Run(1.5f);
        var view = Stage.FindFirst<DressUpTransition>()!.m_DressUpCamera;
        var place = view.WorldToViewport(RaisedPetManager.pCurPetInstance!.transform.Position);
        Assert.That(place is { X: > 0 and < 1, Y: > 0 and < 1 }, "seen on its way back");

        static bool IsLit(UIWidget entry) => entry.FindWidget("Flash")!.pVisible;
    }

    /// <summary>
    /// Comes to the barn through the meadow instead of the village and goes to the wardrobe twice.
    /// The first visit just looks, the second puts the hat on, and one hat must be there in the
    /// end.
    /// </summary>
    [Test]
    public void BehindTheCurtainLiesAHatWhicheverWayTheChildCame()
    {
        Hatch(1);
        ResourceManager.LoadLevel("PetMeadow");
        mGame.RunUntil(() => Stage.Scene.Name == "PetMeadow" && !ResourceManager.pLevelLoading, "the meadow");
        EnterBarn();
        mGame.RunUntil(() => UserState.TutorialComplete("BarnTutorial"), "the end of the welcome");
        for (var visit = 0; visit < 2; visit++)
        {
            mGame.Tap("Screen/BtnDress");
            mGame.RunUntil(() => Stage.FindFirst<UIPetAccesorySelect>() is { pVisible: true }, "the wardrobe");
            mGame.Run(.1f);
            Assert.That(Speech.IsSaying(Library.Load<SoundClip>("pet-wear-hello")!));
            mGame.RunUntil(() => Stage.Find("Wardrobe/Things/Viewport/Content/A hat for pets") != null, "the hat");
            mGame.Run(1);
            if (visit == 1)
                mGame.Tap("Wardrobe/Things/Viewport/Content/A hat for pets");
            mGame.Run(1);
            mGame.Tap("Wardrobe/BtnBack");
            mGame.RunUntil(() => Stage.Find("Screen/BtnDress") is { IsActive: true }, "the barn again");
            mGame.Run(3);
        }
        Assert.That(CommonInventoryData.pInstance!.GetQuantity(3612), Is.EqualTo(1));

        mGame.Tap("Screen/BtnBack");
        mGame.RunUntil(() => Stage.Scene.Name == "MainMenuZVQ" && !ResourceManager.pLevelLoading, "the village");
        // Two new pets, the last of them current. The child has finished the guide with another
        // pet, so the tab for coats must open without it.
        Hatch(2);
        EnterBarn();
        mGame.Run(3);
        mGame.Tap("Screen/BtnDress");
        mGame.RunUntil(() => Stage.FindFirst<UIPetAccesorySelect>() is { pVisible: true }, "the wardrobe");
        mGame.Run(1);
        mGame.Tap("Wardrobe/Tabs/TabCoat");
        Assert.That(
            Stage.FindFirst<UIPetAccesorySelect>()!.GetCurrentAccesoryType(),
            Is.Not.EqualTo(RaisedPetAccType.Hat),
            "no guide holds back who has put the hat on, not even with another pet"
        );
    }

    /// <summary>
    /// Puts an egg in the nest while an older pet is chosen. In the village and the barn that pet
    /// must stay current, in the hatchery the egg, and after hatching the newborn takes the
    /// pedestal.
    /// </summary>
    [Test]
    public void AnEggInTheNestKeepsNobodyFromComingAlong()
    {
        var pets = Hatch(3);
        CommonInventoryData.pInstance!.AddItem(3402, 1);
        CommonInventoryData.pInstance.Save();
        mGame.Run(1);
        EnterBarn();
        // Seat 1 holds the second pet. Choosing it makes sure that the friend is the child's
        // choice and not just the pet hatched last.
        Touch(
            StableManager.pInstance!._StableCouchManager._PetSeatMarkers[1].Owner.Get<StableCouchSeat>()!.pPetHolder!
        );
        var friend = RaisedPetManager.pCurPetData!.RaisedPetID;
        Stage.FindFirst<UIStableZVQ>()!.CreatePetFromItemData(CommonInventoryData.pInstance.FindItem(3402)!.Item!);
        mGame.RunUntil(() => Stage.Scene.Name == "WumbleHatchery", "the nest");
        var egg = RaisedPetManager.pCurPetData!.RaisedPetID;
        // The second round clears the cache, as if the game had been ended while the egg was
        // warming, so the same answers must come from the saved data.
        foreach (var isKilled in new[] { false, true })
        {
            if (isKilled)
                RaisedPetData.Reset();
            ResourceManager.LoadLevel("MainMenuZVQ");
            mGame.RunUntil(
                () => Stage.Scene.Name == "MainMenuZVQ" && Stage.FindFirst<CommonLevel>() is { pInitialized: true },
                "the village"
            );
            Assert.That(RaisedPetManager.pCurPetInstance?.pData!.RaisedPetID, Is.EqualTo(friend), "comes along");
            EnterBarn();
            Assert.That(StableManager.pInstance!.GetActivePetData()!.RaisedPetID, Is.EqualTo(friend));
            Assert.That(Stage.Find("Barn/Nest/WarmEgg") != null);
            mGame.Tap("Screen/BtnHatch");
            mGame.RunUntil(() => Stage.Scene.Name == "WumbleHatchery", "the nest again");
            Assert.That(RaisedPetManager.pCurPetData!.RaisedPetID, Is.EqualTo(egg));
        }
        // Hatched directly in the data, without playing the scene. The pedestal then belongs to
        // the newborn, and the three older pets sit on the couch.
        RaisedPetManager.pCurPetData!.HatchPet("RS_DATA/pets/PfFlitBaby", null, Gender.Female);
        RaisedPetManager.pCurPetData.SaveDataReal();
        EnterBarn();
        using (Assert.EnterMultipleScope())
        {
            Assert.That(StableManager.pInstance!.GetActivePetData()!.RaisedPetID, Is.EqualTo(egg));
            Assert.That(Seated(StableManager.pInstance._StableCouchManager), Is.EqualTo(pets.Count), "nobody is lost");
            Assert.That(StableManager.pInstance.pPedestalPetHolder!.pPet != null);
        }
    }

    /// <summary>
    /// Measures the pet as it appears on the screen, so the barn's camera counts as well as the
    /// body: a camera that fitted each pet to the picture would hide the growth.
    /// </summary>
    [Test]
    public void AGrownPetLooksBiggerThanABaby()
    {
        Hatch(1);
        EnterBarn();
        float SizeAt(int age)
        {
            // The barn is entered again after the change, so the pet is shown at its new age.
            GrowingUp.SetAge(RaisedPetManager.pCurPetData!, age, false);
            EnterBarn();
            mGame.Run(2);
            var body = StableManager.pInstance!.pPedestalPetHolder!.pPet!;
            var view = Stage.FindFirst<StableView>()!.Get<Camera>()!;
            var feet = body.transform.Position;
            var head = feet + Vector3.UnitY * PetFrame.HeightOf(body);
            // The height is the distance between feet and head on the screen. Its sign depends on
            // the direction of the vertical axis, hence the absolute value.
            return Math.Abs(view.WorldToScreen(head).Y - view.WorldToScreen(feet).Y);
        }
        var small = SizeAt(0);
        // Example: a baby 100 points high needs a grown pet between 140 and 200.
        Assert.That(SizeAt(3) / small, Is.InRange(1.4, 2));
    }

    /// <summary>
    /// The choice can't reach the server, so Deactivate must go back to the pet that was on the
    /// pedestal, the third one. The tapped pet has to stay in the barn.
    /// </summary>
    [Test]
    public void WhoIsChosenWithoutTheServerIsntLost()
    {
        var pets = Hatch(3);
        EnterBarn();
        mGame.StopServer();
        Touch(
            StableManager.pInstance!._StableCouchManager._PetSeatMarkers[0].Owner.Get<StableCouchSeat>()!.pPetHolder!
        );
        // Gives the request time to fail, so that the refusal is noted before the barn is left.
        mGame.Run(6);
        mGame.RestartServer();
        mGame.Tap("Screen/BtnBack");
        mGame.RunUntil(
            () => Stage.Scene.Name == "MainMenuZVQ" && RaisedPetManager.pCurPetInstance != null,
            "the village"
        );
        Assert.That(RaisedPetManager.pCurPetData!.RaisedPetID, Is.EqualTo(pets[2].RaisedPetID));
        EnterBarn();
        // One of the three pets is on the pedestal, so two seats are taken. One seat would mean
        // that the refused pet had vanished.
        Assert.That(Seated(StableManager.pInstance!._StableCouchManager), Is.EqualTo(2));
    }

    /// <summary>The newborn's save takes so long that the barn starts without it.</summary>
    [Test]
    public void ANewbornThatComesLateTakesItsPlace()
    {
        Hatch(2);
        EnterBarn();
        var own = RaisedPetManager.pCurPetData!;
        // The address and the time limit are kept, so that they can be put back once the slow save
        // has been played.
        var home = WebRequests.HomeAddress;
        var patience = BackgroundTasks.Timeout;
        // This server never answers. Together with the short time limit, the save stays open long
        // enough for the barn to start.
        using (var silence = new SmallServer(_ => Task.Delay(Timeout.Infinite)))
        {
            WebRequests.HomeAddress = silence.Address;
            BackgroundTasks.Timeout = TimeSpan.FromSeconds(.05);
            own.SaveDataReal();
            RaisedPetManager.pCurPetData = null;
            // EnterBarn isn't used, because it would wait for a barn that is ready, and that must
            // not be required while the server is silent.
            ResourceManager.LoadLevel(Barn);
            mGame.Run(9);
        }
        WebRequests.HomeAddress = home;
        BackgroundTasks.Timeout = patience;
        mGame.RunUntil(() => StableManager.pInstance is { pIsReady: true }, "the barn");
        // Compares the object itself, since the cache wasn't cleared after it was read.
        Assert.That(StableManager.pInstance!.pPedestalPetHolder?.pPetData, Is.SameAs(own));
    }

    /// <summary>
    /// There is one crown for two pets, so putting it on the second must take it from the first,
    /// both on the pet and in the data.
    /// </summary>
    [Test]
    public void AHatMovesFromOnePetToAnother()
    {
        const int Crown = 3611;
        var pets = Hatch(2);
        CommonInventoryData.pInstance!.AddItem(Crown, 1);
        CommonInventoryData.pInstance.Save();
        EnterBarn();
        WearCrown();
        var first = RaisedPetManager.pCurPetData!;
        Assert.That(first.GetAccessoryItemID(RaisedPetAccType.Hat), Is.EqualTo(Crown));
        Assert.That(RaisedPetManager.pCurPetInstance!.GetAccessoryObject(RaisedPetAccType.Hat) != null);
        Touch(
            StableManager.pInstance!._StableCouchManager._PetSeatMarkers[0].Owner.Get<StableCouchSeat>()!.pPetHolder!
        );
        mGame.Run(1);
        // Puts the crown on, takes it off and puts it on again. The second pet must be able to get
        // it back after having let it go.
        WearCrown("Nothing");
        mGame.RunUntil(() => !RaisedPetData.pSetRaisedPet, "the saves");
        var second = RaisedPetManager.pCurPetData!;
        using (Assert.EnterMultipleScope())
        {
            Assert.That(second != first);
            Assert.That(second.GetAccessoryItemID(RaisedPetAccType.Hat), Is.EqualTo(Crown));
            Assert.That(first.HasAccessory(Crown), Is.False);
        }
        mGame.Tap("Screen/BtnBack");
        mGame.RunUntil(
            () =>
                Stage.Scene.Name == "MainMenuZVQ"
                && RaisedPetManager.pCurPetInstance?.GetAccessoryObject(RaisedPetAccType.Hat) != null,
            "the crown in the village"
        );
    }

    /// <summary>
    /// Points the crown at an asset that doesn't exist. WearCrown still has to find its way back to
    /// the barn, and the pet must not be noted as wearing it.
    /// </summary>
    [Test]
    public void ACrownThatCannotBeLoadedDoesNotLockTheWardrobe()
    {
        const int Crown = 3611;
        Hatch(1);
        CommonInventoryData.pInstance!.AddItem(Crown, 1);
        CommonInventoryData.pInstance.Save();
        EnterBarn();
        CommonInventoryData.pInstance.FindItem(Crown)!.Item!.AssetName = "RS_DATA/lost/PfPetCrown";
        WearCrown();
        Assert.That(RaisedPetManager.pCurPetData!.HasAccessory(Crown), Is.False);
    }

    /// <summary>
    /// With two crowns in the bag, neither pet has to give its own away. Opening and closing the
    /// wardrobe twice must not change that.
    /// </summary>
    [Test]
    public void TwoPetsCanWearTheSameCrown()
    {
        const int Crown = 3611;
        CommonInventoryData.pInstance!.AddItem(Crown, 2);
        CommonInventoryData.pInstance.Save();
        foreach (var pet in Hatch(2))
        {
            pet.SetAccessory(RaisedPetAccType.Hat, "RS_DATA/petwear/PfPetCrown", null, Crown);
            pet.SaveDataReal();
        }
        mGame.RunUntil(() => !RaisedPetData.pSetRaisedPet, "the saves");
        EnterBarn();
        for (var visit = 0; visit < 2; visit++)
        {
            mGame.Tap("Screen/BtnDress");
            mGame.RunUntil(() => Stage.FindFirst<UIPetAccesorySelect>() is { pVisible: true }, "the hats");
            mGame.Run(1);
            mGame.Tap("Wardrobe/BtnBack");
            mGame.RunUntil(() => Stage.FindFirst<UIStableZVQ>() is { pVisible: true }, "the way back");
            mGame.Run(.5f);
        }
        Assert.That(
            Stage.FindAll<StablePetHolder>().Count(holder => holder.pPetData!.HasAccessory(Crown)),
            Is.EqualTo(2),
            "who only looks takes nothing"
        );
    }

    /// <summary>
    /// The shop dresses a second pet for the preview. It must look like the child's own, but trying
    /// things on must not touch the own pet's name, and the cap is kept after the purchase.
    /// </summary>
    [Test]
    public void AHatIsTriedOnInTheShopAndKeptOnceItIsBought()
    {
        const int Cap = 3613;
        Hatch(1);
        ResourceManager.LoadLevel("MainMenuZVQ");
        mGame.RunUntil(() => RaisedPetManager.pInstance is { pPetMeter: not null }, "the pet in the village");
        var needs = RaisedPetManager.pInstance!.pPetMeter!;
        // One assignment gives the name to the pet's data and to the label, so that a later change
        // of the label can be noticed.
        needs.SetPetName(RaisedPetManager.pCurPetData!.Name = "Bo");
        RaisedPetManager.pCurPetInstance!.SetColors(true, new Color(1, 0, 0), new Color(0, 1, 0), new Color(0, 0, 1));
        Money.AddMoney(30, false);
        StoreLoader.Load("", "Pets", "Hat", UILoadOptions.CURRENT_SCENE);
        mGame.RunUntil(
            () => Stage.Find("PfUiStores/Shop/Goods/Viewport/Content/A cap for pets") != null,
            "the pets' hats"
        );
        mGame.Run(.5f);
        mGame.Tap("PfUiStores/Shop/Goods/Viewport/Content/A cap for pets");
        mGame.RunUntil(
            () => Stage.FindFirst<PetPreview>()!.pCurrentPet?.GetAccessoryObject(RaisedPetAccType.Hat) != null,
            "the cap on its head"
        );
        // The first of the three colours was set to red, so the pet in the preview must have red
        // there too.
        Assert.That(CoatOf(Stage.FindFirst<PetPreview>()!.pCurrentPet!), Is.EqualTo(new Color(1, 0, 0)));
        mGame.Tap("PfUiStores/Shop/Preview/BtnBuy");
        mGame.RunUntil(
            () => RaisedPetManager.pCurPetData!.GetAccessoryItemID(RaisedPetAccType.Hat) == Cap,
            "a cap of its own"
        );
        Assert.That(needs.m_PetNameText!.Content, Is.EqualTo("Bo"), "it still has its name");

        static Color CoatOf(RaisedPet pet) => CoatMaterials.ReadColors(pet.mRendererMap.Values, pet.m_ColorNames)[0];
    }

    /// <summary>
    /// Runs for both stages before a pet has hatched. The shop must show no pet with the hat, yet
    /// the purchase must be noted in the egg's data.
    /// </summary>
    [TestCase(RaisedPetStage.EGGINHAND)]
    [TestCase(RaisedPetStage.HATCHING)]
    public void WhoOnlyHasAnEggSeesTheHatItselfAndBuysItForTheNewborn(RaisedPetStage stage)
    {
        RaisedPetData? egg = null;
        RaisedPetData.CreateNewPet(3, true, true, (_, made, _) => egg = made, null);
        mGame.RunUntil(() => egg != null, "the egg");
        egg!.SetState(stage, true);
        RaisedPetManager.SetAndSaveCurrentType(3);
        Money.AddMoney(100, true);
        ResourceManager.LoadLevel("MainMenuZVQ");
        mGame.RunUntil(
            () => Stage.FindFirst<CommonLevel>() is { pInitialized: true } && RaisedPetManager.pCurPetData != null,
            "the village"
        );
        StoreLoader.Load("", "Pets", "Hat", UILoadOptions.CURRENT_SCENE);
        mGame.Tap("PfUiStores/Shop/Goods/Viewport/Content/A cap for pets");
        mGame.RunUntil(() => Stage.Find("PfUiStores/Shop/Preview/BtnBuy") is { IsActive: true }, "the preview");
        mGame.Run(1);
        Assert.That(Stage.FindFirst<PetPreview>()!.pPreviewPet, Is.Null, "an egg can't wear it");
        mGame.Tap("PfUiStores/Shop/Preview/BtnBuy");
        mGame.RunUntil(
            () => RaisedPetManager.pCurPetData!.GetAccessory(RaisedPetAccType.Hat) != null,
            "the hat that the newborn will wear"
        );
    }

    /// <summary>
    /// Checks the way from the wardrobe to the village for a saddle, which is an object, and for a
    /// coat, which is a texture. The wait in the village accepts either, so one test serves both.
    /// </summary>
    [TestCase(3630, "TabSaddle", "A red saddle for pets")]
    [TestCase(3640, "TabCoat", "A coat with stars for pets")]
    public void SaddlesAndCoatsComeAlong(int thing, string tab, string name)
    {
        Hatch(1);
        CommonInventoryData.pInstance!.AddItem(thing, 1);
        CommonInventoryData.pInstance.Save();
        EnterBarn();
        mGame.Tap("Screen/BtnDress");
        mGame.RunUntil(
            () =>
                Stage.FindFirst<UIPetAccesorySelect>() is { pVisible: true } screen
                && screen.pMenu!.pChildWidgets.Count > 0,
            "the things"
        );
        mGame.Tap("Wardrobe/Tabs/" + tab);
        mGame.Run(.5f);
        mGame.Tap("Wardrobe/Things/Viewport/Content/" + name);
        mGame.Run(1);
        mGame.Tap("Wardrobe/BtnBack");
        mGame.RunUntil(() => Stage.FindFirst<UIStableZVQ>() is { pVisible: true }, "the way back");
        Assert.That(DistanceTo("Pedestal"), Is.LessThan(.1f), "on the stage, not above it");
        mGame.Tap("Screen/BtnBack");
        mGame.RunUntil(
            () =>
                Stage.Scene.Name == "MainMenuZVQ"
                && RaisedPetManager.pCurPetInstance is { } pet
                && (
                    pet.GetAccessoryObject(RaisedPetAccType.Saddle) != null
                    || pet.GetAccessoryTexture(RaisedPetAccType.Texture) != null
                ),
            "the village"
        );
        var dressed = RaisedPetManager.pCurPetInstance!;
        // The saddle's case ends here. The rest needs a coat.
        if (dressed.GetAccessoryTexture(RaisedPetAccType.Texture) is not { } coat)
            return;
        // Puts on a saddle and then the coat again, to see that the coat still shows on the body
        // and goes away when it is taken off.
        dressed.SetAccessory(RaisedPetAccType.Saddle, Library.Load<Template>("PfPetSaddleRed")!.Copy(), null);
        dressed.SetAccessory(RaisedPetAccType.Texture, null, coat);
        // Read again from the pet, so that the check compares with the texture it holds now.
        coat = dressed.GetAccessoryTexture(RaisedPetAccType.Texture)!;
        bool IsSeen() =>
            dressed.m_ColorMapRenderer!.Materials.Any(material =>
                material.MainTexture == coat || material.Has("_DetailTex") && material.GetTexture("_DetailTex") == coat
            );
        Assert.That(IsSeen());
        dressed.SetAccessory(RaisedPetAccType.Texture, null, null);
        Assert.That(IsSeen(), Is.False, "taken off");
    }

    /// <param name="between">An item to put on in between.</param>
    private void WearCrown(string? between = null)
    {
        mGame.Tap("Screen/BtnDress");
        mGame.RunUntil(
            () =>
                Stage.FindFirst<UIPetAccesorySelect>() is { pVisible: true } screen
                && screen.pMenu!.pChildWidgets.Count > 1,
            "the hats"
        );
        mGame.Run(.5f);
        // Without an argument the crown is tapped once. With "Nothing" the taps are crown,
        // Nothing, crown.
        foreach (
            var thing in between == null
                ? ["A crown for pets"]
                : new[] { "A crown for pets", between, "A crown for pets" }
        )
        {
            mGame.Tap(Finger.Place("Wardrobe/Things/Viewport/Content/" + thing));
            mGame.Run(1);
        }
        mGame.Tap("Wardrobe/BtnBack");
        mGame.RunUntil(() => Stage.FindFirst<UIStableZVQ>() is { pVisible: true }, "the way back");
        mGame.Run(.5f);
    }

    private static float DistanceTo(string place) =>
        Vector3.Distance(
            RaisedPetManager.pCurPetInstance!.transform.Position,
            Stage.Find("Barn/" + place)!.Transform.Position
        );

    /// <summary>
    /// A holder whose pet is still loading isn't counted, so wait until the couch has finished
    /// loading before comparing numbers.
    /// </summary>
    private static int Seated(StableCouchManager couch) =>
        couch._PetSeatMarkers.Count(seat =>
            seat.Owner.Get<StableCouchSeat>()!.pPetHolder is { } holder && holder.pPet != null
        );

    private void Touch(StablePetHolder holder)
    {
        // Aims .2 above the holder's position, so that the tap meets the body instead of the floor
        // under it.
        var place = Camera.Main!.WorldToScreen(holder.Transform.Position + new Vector3(0, .2f, 0));
        mGame.Tap(new Vector2(place.X, place.Y));
    }

    /// <summary>
    /// Makes saved pets one after the other; the last becomes current. The number modulo 4 picks
    /// both type and name: pet 1 gets type 2 and the Flit model, pet 4 gets type 1 and the Hopper
    /// model, and pet 5 is like pet 1.
    /// </summary>
    private List<RaisedPetData> Hatch(int count)
    {
        var pets = new List<RaisedPetData>();
        for (var number = 1; number <= count; number++)
        {
            RaisedPetData.CreateNewPet(1 + number % 4, true, true, (_, pet, _) => pets.Add(pet!), null);
            // Each answer adds one pet, so waiting for the count keeps the list in the order of
            // the numbers, on which tests rely with pets[2] or pets[6].
            mGame.RunUntil(() => pets.Count == number, "an egg");
            var pet = pets[^1];
            pet.HatchPet(
                $"RS_DATA/pets/Pf{new[] { "Hopper", "Flit", "Paddle", "Pebble" }[number % 4]}Baby",
                null,
                Gender.Male
            );
            pet.UpdateSkillData("EAT", 1, false);
            pet.ImagePosition = number;
            pet.SaveDataReal();
        }
        // The saves must be finished before the cache is cleared below, or the barn could load
        // pets that are not hatched yet.
        mGame.RunUntil(() => !RaisedPetData.pSetRaisedPet, "the pets");
        RaisedPetManager.SetAndSaveCurrentType(pets[^1].PetTypeID);
        // Clear the cache, as after a restart.
        RaisedPetData.Reset();
        return pets;
    }

    /// <summary>
    /// Waits for the sentence to begin and to stop, then checks how long it lasted in game time. A
    /// clip of 4 seconds must be heard for more than 3, so one that is cut off earlier fails.
    /// </summary>
    private void Hear(string line)
    {
        var clip = Library.Load<SoundClip>(line)!;
        mGame.RunUntil(() => Speech.IsSaying(clip), line);
        var start = Clock.Game;
        mGame.RunUntil(() => !Speech.IsSaying(clip), "its end");
        Assert.That(Clock.Game - start, Is.GreaterThan(clip.Length - 1), line);
    }

    private void EnterBarn()
    {
        ResourceManager.LoadLevel(Barn);
        // The old scene may still be there after the call, so its name is checked first. A barn
        // that is ready can still be loading the couch, and tests count the seats right away.
        mGame.RunUntil(
            () =>
                Stage.Scene.Name == Barn
                && StableManager.pInstance is { pIsReady: true } stable
                && !stable._StableCouchManager.pWaitingToLoadPets,
            "the barn"
        );
        mGame.Run(.5f);
    }
}
