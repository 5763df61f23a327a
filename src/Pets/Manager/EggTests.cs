/*
 * Plays through a pet's life in a headless game that is started afresh for each test. Tests obtain
 * a pet by console command or as a new egg, wait until it exists, then advance the game with Run,
 * RunUntil and Tap. Results are read from RaisedPetManager's static members, the pet's record and
 * the objects on the stage. Because loading and dialogs take game time, the waits between steps
 * are part of what is tested.
 */
namespace Zidaz.Tests;

using DEZidaz;
using DEZidaz.Content;
using DEZidaz.Pet;

/// <summary>Integration tests of a pet's life: egg, growth, sleep and sounds.</summary>
public class EggTests
{
    private HeadlessGame mGame = null!;

    [SetUp]
    public void Begin()
    {
        mGame = HeadlessGame.Start("MainMenuZVQ");
        // Waits for the level to be initialized, since the tests use its objects and the toolbar
        // at once.
        mGame.RunUntil(() => Stage.FindFirst<CommonLevel>() is { pInitialized: true }, "the village");
    }

    [TearDown]
    public void End() => mGame.Dispose();

    [Test]
    public void AnEggKeepsWhatIsInIt()
    {
        RaisedPetData? egg = null;
        // The new egg arrives through a callback, so the test has to run the game until the
        // variable is set.
        RaisedPetData.CreateNewPet(2, true, true, (_, made, _) => egg = made, null);
        mGame.RunUntil(() => egg != null, "the egg");
        RaisedPetManager.pCurPetData = egg;
        var kind = RaisedPetManager.GetSavedRandomPetID();
        // The first call may draw at random, but the result is stored with the egg, so 20 more
        // calls must agree. A special egg isn't drawn and keeps its own type.
        Assert.That(
            Enumerable.Range(0, 20).Select(_ => RaisedPetManager.GetSavedRandomPetID()),
            Is.All.EqualTo(egg!.IsSpecial() ? egg.PetTypeID : kind)
        );
        Assert.That(kind, Is.InRange(1, 4));
    }

    [Test]
    public void TheCommandGivesAPetAndLetsItGrow()
    {
        ZVConsole.Execute("Pet give 2");
        mGame.RunUntil(() => RaisedPetManager.pCurPetInstance != null, "the pet");
        var pet = RaisedPetManager.pCurPetInstance!;
        Assert.That((pet.pData!.Name, pet.pData.pStage), Is.EqualTo(("Flit", RaisedPetStage.BABY)));
        ZVConsole.Execute("Pet empty");
        ZVConsole.Execute("Pet happy 0.5");
        // Written in capitals, the meter's name must not be accepted: happiness is expected to
        // stay at 0.5.
        ZVConsole.Execute("Pet HAPPY 0.9");
        using (Assert.EnterMultipleScope())
        {
            Assert.That(pet.GetMeterValue(RaisedPetMeterType.HAPPINESS), Is.EqualTo(.5f));
            Assert.That(pet.GetMeterValue(RaisedPetMeterType.HUNGER), Is.EqualTo(0f));
            // The first two bars show happiness and hunger, in this order.
            Assert.That(
                Stage.Find("Toolbar")!.GetBelow<UiPetMeter>()!.m_Meters[..2].Select(bar => bar.pProgress),
                Is.EqualTo(new[] { .5f, 0f }),
                "the village shows it"
            );
        }
        ZVConsole.Execute("Pet age 1");
        Assert.That(pet.pData.pStage, Is.EqualTo(RaisedPetStage.CHILD));
    }

    [TestCase(false)]
    [TestCase(true)]
    public void ItIsHeardUnlessSoundsAreOff(bool isOff)
    {
        // Set before the pet is created, so its sound source has to take over the setting. The
        // clip is expected to play in both cases, and only Mute differs.
        SoundChannel.pTurnOffSoundGroup = isOff;
        ZVConsole.Execute("Pet give 1");
        mGame.RunUntil(() => RaisedPetManager.pCurPetInstance != null, "the pet");
        var pet = RaisedPetManager.pCurPetInstance!;
        pet.PlayAnim("Refuse");
        var mouth = pet.Get<SoundSource>()!;
        using (Assert.EnterMultipleScope())
        {
            Assert.That(mouth.Clip?.Name, Is.EqualTo("pet-sad"));
            Assert.That(mouth.IsPlaying);
            Assert.That(mouth.Mute, Is.EqualTo(isOff));
        }
    }

    [Test]
    public void NoPetIsTiredByAClockThatIsSetBackWhileItSleeps()
    {
        ZVConsole.Execute("Pet give 1");
        mGame.RunUntil(() => RaisedPetManager.pCurPetInstance != null, "the pet");
        var pet = RaisedPetManager.pCurPetInstance!;
        pet.DoSleep();
        // Waking now finds a time earlier than the moment of falling asleep. This negative
        // duration must not lower the energy.
        ServerTime.AddOffsetTime(-3600);
        pet.DoWakeUp();
        Assert.That(pet.GetMeterValue(RaisedPetMeterType.ENERGY), Is.EqualTo(1f));
    }

    [Test]
    public void APetThatMayGrowGetsANewBody()
    {
        ZVConsole.Execute("Pet give 1");
        mGame.RunUntil(() => RaisedPetManager.pCurPetInstance != null, "the pet");
        var small = RaisedPetManager.pCurPetInstance!;
        var data = RaisedPetManager.pCurPetData!;
        // Growing depends on skills and on time. The skills are met here, so that the two growth
        // times below decide alone: 20 hours are too few, 50 are enough.
        foreach (var skill in new[] { "EAT", "PLAY" })
            data.UpdateSkillData(skill, 2, false);
        data.pLastGrowthTime = ServerTime.pCurrentTime.AddHours(-20);
        RaisedPetManager.pCheckPetAge = true;
        mGame.Run(1);
        Assert.That(Stage.Find("PetGrowConfirm"), Is.Null, "too early");
        data.pLastGrowthTime = ServerTime.pCurrentTime.AddHours(-50);
        RaisedPetManager.pCheckPetAge = true;
        // This tap falls into the half second in which PetQuestion keeps the buttons from
        // responding, so the dialog must survive it.
        mGame.Tap("PetGrowConfirm/Panel/Buttons/BtnNo");
        Assert.That(Stage.Find("PetGrowConfirm"), Is.Not.Null, "the second tap of a double one answers nothing");
        // The first reading has to end before the wait below, which would otherwise be satisfied
        // by it instead of by the reminder.
        mGame.RunUntil(() => !Speech.pIsSpeaking, "the question's end");
        var question = Library.Load<SoundClip>("pet-grow-baby");
        mGame.RunUntil(() => Speech.IsSaying(question), "the question again, for who didn't listen");
        // The place of the door behind the dialog is taken beforehand, to tap there right after
        // the answer. The closing dialog stays for half a second, invisible, and has to catch both
        // taps.
        var door = Finger.Place("DoorAlphabet");
        mGame.Tap("PetGrowConfirm/Panel/Buttons/BtnYes");
        mGame.Tap(door);
        mGame.Tap(door);
        mGame.Run(.6f);
        Assert.That(UIMainMenu._Screen, Is.EqualTo(UIMainMenu.Page.HOME), "nor does it lead away after the answer");
        mGame.RunUntil(() => RaisedPetManager.pCurPetInstance is { } grown && grown != small, "the child");
        Assert.That(Stage.Find("GrowthStars"), Is.Not.Null);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(data.pStage, Is.EqualTo(RaisedPetStage.CHILD));
            Assert.That(data.Geometry, Is.EqualTo("RS_DATA/pets/PfHopperChild"));
            // The variable still refers to the old body; the comparison with null is true because
            // that object has been destroyed.
            Assert.That(small == null);
            Assert.That(Stage.FindAll<RaisedPet>(), Has.Count.EqualTo(1));
            // Growing must restart the waiting time, or the pet could ask for its next age at
            // once.
            Assert.That(ServerTime.pCurrentTime - data.pLastGrowthTime, Is.LessThan(TimeSpan.FromMinutes(5)));
        }
    }

    [Test]
    public void AMapGoesOnMovingTheChildAfterAQuestion()
    {
        ZVConsole.Execute("Pet give 1");
        ResourceManager.LoadLevel("MapHarbour");
        mGame.RunUntil(
            () =>
                Stage.Scene.Name == "MapHarbour"
                && Stage.FindFirst<CommonLevel>() is { pInitialized: true }
                && RaisedPetManager.pCurPetInstance is { mPetLoadDone: true },
            "the map with the pet"
        );
        Assert.That(RaisedPetManager.pInstance!.DoSleepPrompt(RaisedPetManager.pCurPetInstance!, false));
        // Outlasts the half second in which the buttons don't respond yet.
        mGame.Run(1);
        mGame.Tap("PetSleepConfirm/Panel/Buttons/BtnNo");
        // Closing restores the start state of the level, which is NONE on this map. With the
        // fallback IDLE, the map could no longer move the child.
        Assert.That(AvAvatar.pState, Is.EqualTo(AvatarState.NONE));
    }

    [Test]
    public void AMapExplainsItselfOnceAPetHasItsAnswer()
    {
        ZVConsole.Execute("Pet give 1");
        mGame.RunUntil(() => RaisedPetManager.pCurPetInstance != null, "the pet");
        var data = RaisedPetManager.pCurPetData!;
        foreach (var skill in new[] { "EAT", "PLAY" })
            data.UpdateSkillData(skill, 2, false);
        data.pLastGrowthTime = ServerTime.pCurrentTime.AddHours(-50);
        RaisedPetManager.pCheckPetAge = true;
        ResourceManager.LoadLevel("MapHarbour");
        mGame.RunUntil(() => Stage.Scene.Name == "MapHarbour" && Stage.Find("PetGrowConfirm") != null, "the question");
        var explanation = Library.Load<SoundClip>("map-tap-stone");
        // Looks every tenth of a second for 10 seconds, so that even a briefly started explanation
        // is noticed while the question is open.
        for (var tenths = 0; tenths < 100; tenths++)
        {
            mGame.Run(.1f);
            Assert.That(Speech.IsSaying(explanation), Is.False);
        }
        mGame.Tap("PetGrowConfirm/Panel/Buttons/BtnNo");
        mGame.RunUntil(() => Speech.IsSaying(explanation), "the explanation");
    }

    /// <summary>Next to the child, it would stand in the stone.</summary>
    [Test]
    public void OnAMapThePetWaitsAwayFromTheStone()
    {
        ZVConsole.Execute("Pet give 1");
        mGame.RunUntil(() => RaisedPetManager.pCurPetInstance != null, "the pet");
        var lesson = UserProductMap.pProductMapData!.SubGroup![1].SubGroup![0];
        // Completes all games of the first lesson, so that the next stone can be opened.
        foreach (var game in lesson.SubGroup!)
            game.UserGameDetails = new UserGameDetail { Status = Status.Completed };
        Map._ActivatedDotIndex = 0;
        ResourceManager.LoadLevel("MapForest");
        mGame.RunUntil(
            () => Stage.FindFirst<DEZidaz.Cutscene.CutsceneManager>() is { pIsCutSceneActive: true },
            "the film of the land"
        );
        Stage.FindFirst<DEZidaz.Cutscene.CutsceneManager>()!.Skip();
        mGame.RunUntil(
            () => Stage.FindFirst<Map>() is { pAvatarReachedDestination: true } && !ResourceManager.pLevelLoadingScreen,
            "the child at the first stone"
        );
        mGame.Run(2);
        mGame.Tap("Dot2");
        mGame.RunUntil(() => UI._GlobalExclusiveUI is UIGamesPerDot, "the games of the next stone");
        // Gives the pet time to reach its place after the child has arrived at the stone.
        mGame.Run(4);
        var child = AvAvatar.pObject!.Transform.Position;
        var toStone = Vector3.Normalize(Stage.Find("Dot2")!.Transform.Position - child);
        var toPet = Vector3.Normalize(RaisedPetManager.pCurPetInstance!.transform.Position - child);
        // For unit vectors, -1 means exactly opposite directions. Below -0.8, the pet is more than
        // about 143 degrees away from the stone as seen from the child.
        Assert.That(Vector3.Dot(toStone, toPet), Is.LessThan(-.8f));
    }

    [Test]
    public void ATiredPetSleepsInItsBasketUntilATapWakesIt()
    {
        ZVConsole.Execute("Pet give 1");
        mGame.RunUntil(() => RaisedPetManager.pCurPetInstance != null, "the pet");
        var pet = RaisedPetManager.pCurPetInstance!;
        var basket = Stage.FindFirst<PetCuddles>()!._Basket!;
        mGame.Run(3);
        Assert.That((pet.mCanBePetted, basket.Active), Is.EqualTo((true, false)));
        // An exhausted pet can't be petted, so the tap in AnswerYes brings up the bedtime question
        // instead.
        pet.SetMeter(RaisedPetMeterType.ENERGY, 0);
        mGame.Run(1);
        Assert.That(pet.mCanBePetted, Is.False);
        AnswerYes();
        using (Assert.EnterMultipleScope())
        {
            Assert.That(pet.pData!.pIsSleeping);
            Assert.That(basket.Active);
            // Shows that a bed was found, as without one the pet would lie far below the scene.
            Assert.That(Vector3.Distance(pet.Transform.Position, basket.Parent!.Transform.Position), Is.LessThan(.1f));
        }
        // The same steps now wake the pet, because the question and its effect follow from whether
        // it sleeps.
        AnswerYes();
        Assert.That((pet.pData.pIsSleeping, basket.Active), Is.EqualTo((false, false)));
        // Puts the pet to sleep without a dialog, to see that changing to the meadow wakes it. The
        // record is read from the manager, since the pet's body may be replaced with the scene.
        pet.DoSleep();
        ResourceManager.LoadLevel("PetMeadow");
        mGame.RunUntil(() => RaisedPetManager.pCurPetData is { pIsSleeping: false }, "it gets up to play");

        void AnswerYes()
        {
            // Taps the pet where it is at this moment, as it moves between its place and the
            // basket. The second after it lets the dialog's buttons become active.
            mGame.Tap(Finger.Place(pet.Owner));
            mGame.Run(1);
            mGame.Tap("PetSleepConfirm/Panel/Buttons/BtnYes");
            mGame.Run(.5f);
        }
    }
}
