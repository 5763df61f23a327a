/*
 * Drives a headless game and its server through hatching, saving, restarts and logins, and checks
 * that a pet's record and body come through. Begin starts each test in the village with a new
 * folder, Hatch provides a saved baby, and Return starts another game on the same folder, so what
 * is read afterwards comes from storage. Server calls answer through callbacks, so a test must let
 * the game run with RunUntil before it reads a result. The pets are reached through static
 * members, so two of these tests can't run side by side in one process.
 */
namespace Zidaz.Tests;

using DEZidaz;
using DEZidaz.Pet;

/// <summary>
/// Integration tests for saving and loading pets, with server failures, crashes and several children.
/// </summary>
public class PetTests
{
    private const string Village = "MainMenuZVQ";
    /// <summary>
    /// A path that has a model, in contrast to the NoSuchModel paths below.
    /// </summary>
    private const string Model = "RS_DATA/pets/PfHopperBaby";

    /// <summary>
    /// Return replaces this in the middle of a test, so a copy in a local variable would be a
    /// disposed game.
    /// </summary>
    private HeadlessGame mGame = null!;
    /// <summary>
    /// Stays the same through each Return; that is how the next game finds what the last one
    /// stored.
    /// </summary>
    private string mFolder = "";

    [SetUp]
    public void Begin()
    {
        mFolder = Directory.CreateTempSubdirectory("pets").FullName;
        mGame = HeadlessGame.Start(Village, mFolder);
    }

    /// <summary>
    /// NUnit calls this after a failed test too. It ends the latest game; Return has already
    /// disposed of the earlier ones.
    /// </summary>
    [TearDown]
    public void End() => mGame.Dispose();

    [Test]
    public void ItComesAlongAndIsTheSameTomorrow()
    {
        Assert.That(RaisedPetManager.pCurPetData, Is.Null, "a new child has none");
        var pet = Hatch(1, Model);
        pet.Name = "Bo";
        pet.SetColors([new Color(1, 0, 0), new Color(0, 1, 0)]);
        pet.SetAttrData("Trick", "3", DataType.INT);
        pet.UpdateSkillData("EAT", 2, true);
        // Both conditions are needed: after a failed request pSetRaisedPet is false again, but the
        // record is still dirty.
        mGame.RunUntil(() => !pet.mIsDirty && !RaisedPetData.pSetRaisedPet, "the save");

        Return();
        // This record was loaded by the new game, while "pet" is still the object from the old
        // one, so comparing them shows what storage kept.
        var back = RaisedPetManager.pCurPetInstance!.pData!;
        using (Assert.EnterMultipleScope())
        {
            Assert.That(back.RaisedPetID, Is.EqualTo(pet.RaisedPetID));
            Assert.That(back.EntityID, Is.EqualTo(pet.EntityID));
            Assert.That(back.Name, Is.EqualTo("Bo"));
            Assert.That(back.pStage, Is.EqualTo(RaisedPetStage.BABY));
            Assert.That(back.GetColor(1), Is.EqualTo(new Color(0, 1, 0)));
            Assert.That(back.FindAttrData("Trick")?.Value, Is.EqualTo("3"));
            Assert.That(back.GetSkillLevel("EAT"), Is.EqualTo(2f));
            // Duration drops the sign, so a shift of 1.5 seconds passes in either direction and
            // one of 2 seconds fails.
            Assert.That((back.pHatchEndTime - pet.pHatchEndTime).Duration(), Is.LessThan(TimeSpan.FromSeconds(2)));
        }
    }

    /// <summary>
    /// With -9 the pet went to bed nine hours ago. With 9000 its bedtime lies 375 days ahead, and
    /// it must still be awake and rested rather than sleep until then.
    /// </summary>
    [TestCase(-9)]
    [TestCase(9000, TestName = "the clock was ahead when it went to bed")]
    public void ANightInBedIsAsGoodWithoutTheProgram(int hours)
    {
        var pet = Hatch(1, Model);
        // Starts almost empty, so that a full meter at the end can only come from the night.
        pet.SetStateData("ENERGY", .05f);
        pet.SetSleepMode(true, false);
        pet.pSleepTime = pet.pSleepTime.AddHours(hours);
        pet.SaveData();
        Return();
        Assert.That(RaisedPetManager.pCurPetData!.pIsSleeping, Is.False);
        Assert.That(RaisedPetManager.pCurPetInstance!.GetMeterValue(RaisedPetMeterType.ENERGY), Is.EqualTo(1f));
    }

    [Test]
    public void AFailedSaveIsSentAgainAndOutlivesTheProgram()
    {
        var pet = Hatch(1, Model);
        mGame.StopServer();
        pet.Name = "Bo";
        pet.SetAttrData("Trick", "1", DataType.INT);
        pet.SaveData();
        // pSetRaisedPet is true while a request is under way. Waiting for it makes sure that the
        // next change comes after the first save was sent.
        mGame.RunUntil(() => RaisedPetData.pSetRaisedPet, "the first try");
        pet.SetAttrData("Hoop", "1", DataType.INT);
        pet.SaveData();
        mGame.RunUntil(() => !RaisedPetData.pSetRaisedPet, "its failure");
        mGame.RestartServer();
        // Nothing calls SaveData after the restart, so the game itself has to send the failed save
        // again, together with the hoop.
        mGame.RunUntil(() => !pet.mIsDirty && !RaisedPetData.pSetRaisedPet, "the next try");
        pet.SetAttrData("Hoop", "2", DataType.INT);
        pet.SaveData();
        mGame.RunUntil(() => !pet.mIsDirty && !RaisedPetData.pSetRaisedPet, "the next save");
        // The child renames it on another device.
        mGame.Ask(database => database.Execute("UPDATE pets SET record = REPLACE(record, '>Bo<', '>Max<')"));
        UnloadPets();
        Return();
        // The name comes from the server's changed record although this game last saved "Bo"; the
        // tricks show that the rest of the record is intact.
        Assert.That(Describe(), Is.EqualTo("Max, trick 1, hoop 2"));

        RaisedPetManager.pCurPetData!.SetAttrData("Hoop", "3", DataType.INT);
        RaisedPetManager.pCurPetData.SaveData();
        // The game ends before the server has received the change.
        mGame.StopServer();
        // One frame passes without a server, so hoop 3 can only survive in what the game itself
        // keeps. The name must still be Max, so the kept change may not bring back an older name.
        Stage.Tick();
        mGame.RestartServer();
        UnloadPets();
        Return();
        Assert.That(Describe(), Is.EqualTo("Max, trick 1, hoop 3"));

        static string Describe() =>
            RaisedPetManager.pCurPetData is { } pet
                ? $"{pet.Name}, trick {pet.FindAttrData("Trick")?.Value}, hoop {pet.FindAttrData("Hoop")?.Value}"
                : "";
    }

    [Test]
    public void ABadNameIsRefusedAndNothingElseIsLost()
    {
        var pet = Hatch(1, Model);
        pet.Name = "<b>";
        pet.Texture = "painted";
        pet.SaveData();
        // The refusal shows as a name reset to null. The texture was sent in the same save and
        // must arrive with the next one, which the second wait covers.
        mGame.RunUntil(() => pet.Name == null, "the refusal");
        mGame.RunUntil(() => !pet.mIsDirty && !RaisedPetData.pSetRaisedPet, "the save without the name");
        Return();
        Assert.That(RaisedPetManager.pCurPetData!.Name, Is.Null);
        Assert.That(RaisedPetManager.pCurPetData.Texture, Is.EqualTo("painted"));
    }

    [Test]
    public void EachChildHasItsOwnPets()
    {
        var mias = Hatch(1, Model);
        mias.SetAttrData("Trick", "1", DataType.INT);
        mias.SaveData();
        // Doesn't wait for the save of the trick, so logging out at once must not lose it.
        LogIn("another device", "Tom");
        using (Assert.EnterMultipleScope())
        {
            Assert.That(RaisedPetManager.pCurPetData, Is.Null);
            Assert.That(RaisedPetManager.pCurPetInstance, Is.Null);
            Assert.That(RaisedPetData.GetActiveWyrmlings(), Is.Empty);
        }
        var toms = Hatch(2, "RS_DATA/pets/PfFlitBaby");
        // The guest name of this installation leads back to the first child, as "another device"
        // led to a second one.
        LogIn(new LoginManager().GetValidGuestUserName(), "Mia");
        mGame.RunUntil(() => RaisedPetManager.pCurPetInstance != null, "the pet");
        using (Assert.EnterMultipleScope())
        {
            Assert.That(RaisedPetManager.pCurPetData!.RaisedPetID, Is.EqualTo(mias.RaisedPetID));
            Assert.That(RaisedPetManager.pCurPetData.FindAttrData("Trick")?.Value, Is.EqualTo("1"));
            Assert.That(toms.RaisedPetID, Is.Not.EqualTo(mias.RaisedPetID));
        }
    }

    [Test]
    public void APetWhoseModelIsMissingComesAsOthersOfItsKind()
    {
        Hatch(1, "RS_DATA/pets/NoSuchModel");
        ResourceManager.LoadLevel(Village);
        mGame.RunUntil(() => RaisedPetManager.pCurPetInstance != null, "the pet");
    }

    /// <summary>
    /// The first case has a kind and a model that can't be shown, the second a good pet but no
    /// server to load it from. In both the level must finish without a pet.
    /// </summary>
    [TestCase(9, "RS_DATA/pets/NoSuchModel", false)]
    [TestCase(1, Model, true)]
    public void NoLevelWaitsForAPetThatCantCome(int kind, string model, bool withoutServer)
    {
        Hatch(kind, model);
        if (withoutServer)
        {
            // Forgets the loaded records; otherwise the village could show the pet without asking
            // the server.
            RaisedPetData.Reset();
            mGame.StopServer();
        }
        ResourceManager.LoadLevel(Village);
        // A level that has loaded may still be initializing, so both are awaited.
        mGame.RunUntil(
            () => !ResourceManager.pLevelLoading && Stage.FindFirst<CommonLevel>() is { pInitialized: true },
            "the village"
        );
        Assert.That(RaisedPetManager.pCurPetInstance, Is.Null);
        if (withoutServer)
            mGame.RestartServer();
    }

    [Test]
    public void TheVillageStandsStillWhileItIsStroked()
    {
        Hatch(1, Model);
        Return();
        mGame.Run(5);
        var head = Finger.Place(RaisedPetManager.pCurPetInstance!.mPettingBones[0]!);
        Finger.Press(head);
        mGame.Run(1);
        var view = Camera.Main!.Transform.Position;
        // A small move on the head begins the stroke; the view was noted before it, so any drift
        // from here on counts.
        Finger.Move(head + new Vector2(15, 0));
        var board = Finger.Place(Stage.FindFirst<VillageBoard>()!.Owner);
        // A second finger pulls the board 100 pixels to the left and lets go while the first still
        // rests on the pet. Neither this nor the longer stroke after it may move the camera.
        Finger.Press(board, 1);
        Finger.Move(board - new Vector2(100, 0), finger: 1);
        Finger.Lift(1);
        Finger.Move(head - new Vector2(30, 0));
        Assert.That(
            Vector3.Distance(Camera.Main.Transform.Position, view),
            Is.LessThan(.02f),
            "even if the other hand has pulled at the board"
        );
        mGame.Run(1);
        Finger.Press(new Vector2(20, 300), 1);
        mGame.Run(2);
        Assert.That(
            RaisedPetManager.pCurPetInstance.GetState(),
            Is.EqualTo(Character_State.petting),
            "the other hand changes nothing"
        );
    }

    [Test]
    public void ItGrowsUpInTheHouseToTheSizeThatPetsHaveThere()
    {
        Hatch(1, Model);
        Return();
        ResourceManager.LoadLevel("Dollhouse");
        // The scale must be exactly 1.5, which the pet has only once the house has fitted it to
        // its size.
        mGame.RunUntil(() => RaisedPetManager.pCurPetInstance is { transform.LocalScale.X: 1.5f }, "the baby there");
        RaisedPetManager.pInstance!.OnGrowDBYes();
        mGame.Run(4);
        // Growing creates a new body, so the instance is read again here. A size set only on
        // arrival in the house would be missing from it.
        var pet = RaisedPetManager.pCurPetInstance!;
        Assert.That((pet.pData!.pStage, pet.transform.LocalScale.X), Is.EqualTo((RaisedPetStage.CHILD, 1.5f)));
    }

    [Test]
    public void ItWalksOnThroughTheHouseWhenTheGuideEnds()
    {
        Hatch(1, Model);
        Return();
        ResourceManager.LoadLevel("Dollhouse");
        mGame.RunUntil(() => RaisedPetManager.pCurPetInstance is { transform.LocalScale.X: 1.5f }, "the pet there");
        var pet = RaisedPetManager.pCurPetInstance!.transform;
        var start = pet.Position;
        // The pet must be more than 1 away from where it started; otherwise a jump back to the
        // start at the end of the guide would go unnoticed.
        mGame.RunUntil(
            () => DollhouseTutorialManager.pIsTutorialPlaying && Vector3.Distance(pet.Position, start) > 1,
            "its first walk"
        );
        var place = pet.Position;
        // Without patience the guide ends within the next tenth of a second, in the middle of the
        // walk.
        Stage.FindFirst<DollhouseTutorialManager>()!._Patience = 0;
        mGame.Run(.1f);
        Assert.That(DollhouseTutorialManager.pIsTutorialPlaying, Is.False);
        Assert.That(Vector3.Distance(pet.Position, place), Is.LessThan(.5f));
    }

    [Test]
    public void ItLearnsFromGamesAndOpensLocksInTheShop()
    {
        var pet = Hatch(1, Model);
        // The item asks for pet rank 2, so the pet's rank decides, although the calls below pass
        // UserRank.
        var item = new DEZidaz.Store.StoreItemData(
            new DEZidaz.Item.ItemData { RewardTypeID = UserRankType.PetRank, RankId = 2 },
            95
        );
        RaisedPetManager.pCurPetData = pet;
        Assert.That(item.IsRankLocked(out _, UserRankType.UserRank));
        AchievementReward[]? rewards = null;
        // The request names the child's own pet and a random ID that belongs to nobody. Only the
        // first may get pet points, and just once, since the whole sequence is compared.
        AchievementService.ApplyRewards(
            new ApplyRewardsRequest
            {
                GameID = 7,
                LevelID = 1,
                RaisedPetEntityMaps =
                [
                    new() { RaisedPetID = pet.RaisedPetID, EntityID = pet.EntityID },
                    new() { EntityID = Guid.NewGuid() },
                ],
            },
            (_, _, _, result, _) => rewards = (result as ApplyRewardsResponse)?.AchievementRewards,
            null
        );
        mGame.RunUntil(() => rewards != null, "the reward");
        Assert.That(
            rewards!.Where(reward => reward.PointTypeID == RewardType.PetPoints).Select(reward => reward.EntityID),
            Is.EqualTo(new[] { pet.EntityID }),
            "nobody else's pet"
        );
        // An answer that isn't a reward array leaves the value as it is, so the wait goes on until
        // the pay has come.
        AchievementReward[]? pay = null;
        AchievementService.ApplyPayout(
            "PopUp",
            1,
            (_, _, _, result, _) => pay = result as AchievementReward[] ?? pay,
            null
        );
        mGame.RunUntil(() => pay != null, "the pay for a won game");
        var isThere = false;
        PetRankData.InitAchievementInfo(() => isThere = true);
        mGame.RunUntil(() => isThere, "the standings");
        using (Assert.EnterMultipleScope())
        {
            // Ten points from before the payout, plus the payout. That makes rank 2, which opens
            // the lock: reaching the rank is enough.
            Assert.That(
                PetRankData.GetUserAchievementInfo(pet)!.AchievementPointTotal,
                Is.EqualTo(10 + pay![0].Amount)
            );
            Assert.That(PetRankData.GetUserRank(pet).RankID, Is.EqualTo(2));
            Assert.That(item.IsRankLocked(out _, UserRankType.UserRank), Is.False);
        }
        UserRankData.Init();
        mGame.RunUntil(() => UserRankData.pIsReady, "the ranks");
        // Goes from rank 2 to 4 in one step, so the rank must follow from the total and not just
        // move up by one.
        PetRankData.AddPoints(pet, 100);
        Assert.That(PetRankData.GetUserRank(pet).RankID, Is.EqualTo(4), "two ranks at once");
    }

    /// <summary>
    /// Makes an egg, hatches it and returns its record once the server has confirmed the baby.
    /// Doesn't create a body; tests that need one load a level or call Return.
    /// </summary>
    private RaisedPetData Hatch(int type, string model)
    {
        RaisedPetData? pet = null;
        RaisedPetData.CreateNewPet(type, true, true, (_, made, _) => pet = made, null);
        mGame.RunUntil(() => pet != null, "an egg");
        using (Assert.EnterMultipleScope())
        {
            Assert.That(pet!.pStage, Is.EqualTo(RaisedPetStage.EGGINHAND));
            Assert.That(pet.RaisedPetID, Is.Positive);
            Assert.That(pet.EntityID, Is.Not.Null);
        }
        pet.HatchPet(model, null, Gender.Male);
        var isSaved = false;
        // Only a reply of Success counts, so a refused save can't pass for a stored baby.
        pet.SaveDataReal(reply => isSaved = reply is { RaisedPetSetResult: RaisedPetSetResult.Success });
        mGame.RunUntil(() => isSaved, "the baby");
        // Stores which kind is the current one, so that a later start can bring this pet.
        RaisedPetManager.SetAndSaveCurrentType(type);
        return pet;
    }

    // Simulates a crash: nothing more is sent.
    private static void UnloadPets() => RaisedPetData.Reset();

    /// <summary>
    /// Ends the game as if the child had quit, and starts it again on the same folder. Needs a pet
    /// that can appear, since it waits for the body; records held from before belong to the old
    /// game.
    /// </summary>
    private void Return()
    {
        mGame.Dispose();
        mGame = HeadlessGame.Start(Village, mFolder);
        mGame.RunUntil(() => RaisedPetManager.pCurPetInstance != null, "the pet");
    }

    /// <summary>
    /// Logs out and enters as a guest. The device name selects the account: a new one gives a new
    /// child, a known one the child from before.
    /// </summary>
    private void LogIn(string device, string name)
    {
        GameUtilities.Logout(true);
        var manager = new SceneObject(nameof(LoginManager)).Add<LoginManager>();
        manager._StartLevel = Village;
        manager.LoginGuest(
            LoginManager.pProductName,
            device,
            name,
            _ => { },
            new UserPolicy { TermsAndConditions = true, PrivacyPolicy = true }
        );
        // Waits for the user, the level and its initialization, so that a missing pet afterwards
        // means that there is none, not that it is still loading.
        mGame.RunUntil(
            () =>
                UserInfo.pIsReady
                && !ResourceManager.pLevelLoading
                && Stage.FindFirst<CommonLevel>() is { pInitialized: true },
            name
        );
    }
}
