/*
 * Runs a headless game from the title screen against the home server and checks the answers of
 * AchievementService and the counts kept by AchievementManager. Begin starts a game for each test
 * and End disposes of it; a test that needs a second start disposes of mGame itself and calls
 * Start with a folder. Service calls answer through callbacks while the game runs, so Ask and
 * RunUntil keep it running until the result is there. Two tests swap WebRequests.HomeAddress for a
 * wire that loses responses, to show that steps and coins still count once.
 */
namespace Zidaz.Tests;

using DEZidaz;
using DEZidaz.Currency;
using DEZidaz.Item;
using DEZidaz.Store;

/// <summary>Tests service calls that no screen uses yet, against the home server, and purchases that count toward achievements.</summary>
public class AchievementServiceTests
{
    /// <summary>
    /// Task whose steps the tests report. Two of them complete its first level, FirstStar, which
    /// pays 10 coins.
    /// </summary>
    private const int Finder = 101;
    private const int FirstStar = 1011;

    private HeadlessGame mGame = null!;

    [SetUp]
    public void Begin() => Start(null);

    [TearDown]
    public void End() => mGame.Dispose();

    [Test]
    public void EveryCallHasItsAnswer()
    {
        // Begin has waited for the titles, so the child is known here and its id can be used
        // without a null check.
        var child = UserInfo.pInstance!.UserID!;
        var rank = Ask<UserRankData>(reply => AchievementService.GetRankByUserID(child, reply, null));
        using (Assert.EnterMultipleScope())
        {
            Assert.That(rank.UserID, Is.EqualTo(Guid.Parse(child)));
            Assert.That(rank.CurrentRank!.RankID, Is.EqualTo(1));
            Assert.That(rank.NextRank!.RankID, Is.EqualTo(2));
            // The second id is a random Guid that belongs to no user, so two ids give one rank.
            Assert.That(
                Ask<ArrayOfUserRankData>(reply =>
                    AchievementService.GetRankByUserIDs([Guid.Parse(child), Guid.NewGuid()], reply, null)
                ).UserRank,
                Has.Length.EqualTo(1),
                "strangers are left out"
            );
            Assert.That(
                Ask<ArrayOfUserAchievementInfo>(reply =>
                    AchievementService.GetAchievementsByUserID(child, reply, null)
                ).UserAchievementInfo,
                Has.Length.EqualTo(2)
            );
            Assert.That(
                Ask<ArrayOfUserAchievementInfo>(reply =>
                    AchievementService.GetPetAchievementsByUserID(child, reply, null)
                ).UserAchievementInfo
                    ?? [],
                Is.Empty,
                "a child without pets"
            );
            Assert.That(
                Ask<ArrayOfAchievementTaskInfo>(reply =>
                    AchievementService.GetAchievementTaskInfo(reply, null)
                ).AchievementTaskInfos,
                Is.Not.Empty
            );
        }

        // The first step leaves the level incomplete and brings no message. The second, at step ==
        // 1, completes it, so only then is UserMessage true.
        for (var step = 0; step < 2; step++)
            Assert.That(
                Ask<AchievementTaskSetResponse>(reply =>
                    AchievementService.SetAchievementTaskByUserID(child, Finder, 0, null, reply, null)
                ).UserMessage,
                Is.EqualTo(step == 1)
            );
        using (Assert.EnterMultipleScope())
        {
            // This must be read before the reward is claimed below, while the star that the two
            // steps earned is still open.
            Assert.That(
                Ask<UserAchievementTaskRedeemableRewards>(reply =>
                    AchievementService.GetTaskRedeemableRewards(reply, null)
                )
                    .RedeemableRewards![0]
                    .AchievementInfoID,
                Is.EqualTo(FirstStar)
            );
            Assert.That(
                Ask<AchievementReward[]>(reply =>
                    AchievementService.SetUserAchievementAndGetReward(FirstStar, reply, null)
                )[0].Amount,
                Is.EqualTo(10)
            );
            // The same call as before, now with nothing left to claim: the answer is an empty
            // array, not an error.
            Assert.That(
                Ask<AchievementReward[]>(reply =>
                    AchievementService.SetUserAchievementAndGetReward(FirstStar, reply, null)
                ),
                Is.Empty,
                "paid once"
            );
        }

        // LevelRewardType is left at its default, LevelCompletion, so this asks for the reward of
        // a win. The failure below has to name its type and earns nothing.
        var won = Ask<ApplyRewardsResponse>(reply =>
            AchievementService.ApplyRewards(new ApplyRewardsRequest { GameID = 7, LevelID = 1 }, reply, null)
        );
        using (Assert.EnterMultipleScope())
        {
            Assert.That(won.Status, Is.EqualTo(DEZidaz.Achievements.Status.Success));
            Assert.That(won.AchievementRewards![0].Amount, Is.EqualTo(10));
            Assert.That(
                Ask<ApplyRewardsResponse>(reply =>
                    AchievementService.ApplyRewards(
                        new ApplyRewardsRequest { GameID = 7, LevelRewardType = LevelRewardType.LevelFailure },
                        reply,
                        null
                    )
                ).AchievementRewards
                    ?? [],
                Is.Empty
            );
        }
    }

    /// <summary>A lesson is worth most when it is new, and a painting when it has taken a while.</summary>
    [TestCase("PopUp", 1, 10, 10, 10)]
    [TestCase("Lesson Harbour 1", 1, 20, 10, 10)]
    [TestCase("Colour", 12, 1)]
    [TestCase("Pastime", 1, 0)]
    [TestCase("Colour", 39, 5)]
    [TestCase("Colour", 90, 10)]
    public void EachWinPaysItsCoins(string module, int score, params int[] wins) =>
        Assert.That(
            wins.Select(_ =>
                Ask<AchievementReward[]>(reply => AchievementService.ApplyPayout(module, score, reply, null))
                    .Sum(reward => reward.Amount ?? 0)
            ),
            Is.EqualTo(wins)
        );

    [Test]
    public void PurchasesCountOnceForEachTask()
    {
        // Both of the ball's categories are in Toys and one is also in Balls, and both entries
        // lead to Finder. Hats shares no category with it.
        StoreAchievementConfig.Intialize([
            new("Toys", [30, 31], Finder),
            new("Balls", [31], Finder),
            new("Hats", [5], 111),
        ]);
        var ball = new ItemData
        {
            ItemID = 3001,
            Category = [new ItemDataCategory { CategoryId = 30 }, new ItemDataCategory { CategoryId = 31 }],
        };
        var listener = new SceneObject("Shop");
        listener.Add<AchievementListener>();
        // The listener's method is found by its name in a string, so the compiler won't notice if
        // it is renamed.
        listener.Send("SetStoreItemPurchasedAchievement", new PurchaseItemData(ball, 95, 3));
        // Three is the quantity bought. Counting each matching category would give 9 and each
        // matching entry 6.
        mGame.RunUntil(() => AchievementManager.GetAchievementProgress(Finder) == 3, "three steps");
    }

    // The server has counted the step, but its response is lost before the game is closed.
    [Test]
    public void StepsWithoutAnAnswerCountOnceAtTheNextStart()
    {
        // Begin has already started a game without a folder. It is replaced by one whose folder
        // the second start can reuse, because the unsent report has to outlive the first game.
        mGame.Dispose();
        var folder = Directory.CreateTempSubdirectory("steps").FullName;
        Start(folder);
        using (var wire = OwnershipTests.Wire(() => true))
        {
            WebRequests.HomeAddress = wire.Address;
            AchievementManager.SetAchievement(Finder);
            // The manager stops being ready once the call has failed. Closing the game earlier
            // would not test a lost response.
            mGame.RunUntil(() => !AchievementManager.pIsReady, "the failure");
        }
        mGame.Dispose();
        Start(folder);
        // Leaves time for the kept report to be sent again, so that a second count would show up
        // as 2.
        mGame.Run(5);
        Assert.That(AchievementManager.GetAchievementProgress(Finder), Is.EqualTo(1));
    }

    [Test]
    public void ARewardWithoutAnAnswerIsTheChildsAllTheSame()
    {
        // Two steps at once complete the first level, so its reward can be redeemed.
        AchievementManager.SetAchievement(Finder, 2);
        mGame.RunUntil(() => AchievementManager.GetRedeemStatus(FirstStar) == RedeemStatus.Available, "the star");
        mGame.Run(2);
        var home = WebRequests.HomeAddress;
        // The condition lost-- > 0 is true for the first call only, so one response is lost and
        // the later ones get through.
        var lost = 1;
        using (var wire = OwnershipTests.Wire(() => lost-- > 0))
        {
            WebRequests.HomeAddress = wire.Address;
            AchievementManager.RedeemReward(FirstStar);
            mGame.RunUntil(() => Money.pGameCurrency == 10, "its coins");
            // The address is static and the wire is about to be disposed of, so later calls need
            // the real one again.
            WebRequests.HomeAddress = home;
        }
        // Redeeming once more must not pay again: the coins stay at 10 instead of rising to 20.
        AchievementManager.RedeemReward(FirstStar);
        mGame.RunUntil(() => AchievementManager.GetRedeemStatus(FirstStar) != RedeemStatus.Available, "its end");
        Assert.That(Money.pGameCurrency, Is.EqualTo(10));
    }

    /// <summary>The child has counted its steps with an older version, which asked for more of them.</summary>
    [Test]
    public void WhatTakesFewerStepsAfterAnUpdateIsComplete()
    {
        // Writes three steps straight into the server's table, one more than the level needs now.
        // No report is sent, so no answer tells the game that the level is complete.
        mGame.Ask(database =>
            database.Execute("INSERT INTO counts VALUES (@0, @1, 3)", UserInfo.pInstance!.UserID!, Finder)
        );
        // The count was changed behind the game's back, so the manager has to fetch it before the
        // star can become available.
        AchievementManager.RefreshRewards(true);
        mGame.RunUntil(() => AchievementManager.GetRedeemStatus(FirstStar) == RedeemStatus.Available, "the star");
    }

    /// <summary>
    /// Returns only when achievements and money are ready and the loading screen is gone, since the
    /// tests use both at once. A null folder is for tests that don't start the game again.
    /// </summary>
    private void Start(string? folder)
    {
        mGame = HeadlessGame.Start("MainMenuZVQ", folder);
        mGame.RunUntil(
            () => AchievementManager.pIsReady && Money.pIsReady && !ResourceManager.pLevelLoadingScreen,
            "the titles"
        );
    }

    /// <summary>
    /// Turns a call with a callback into one that returns its result, by running the game until the
    /// callback has come. T must be the type that the service passes on, or the cast throws.
    /// </summary>
    private T Ask<T>(Action<ServiceEventHandler> call)
        where T : class
    {
        object? answer = null;
        var isDone = false;
        call(
            (_, serviceEvent, _, result, _) =>
            {
                // Other events, such as progress, don't end the wait. An error does, and its
                // result may be null, which the cast lets through to the caller.
                if (serviceEvent is ServiceEvent.COMPLETE or ServiceEvent.ERROR)
                {
                    answer = result;
                    isDone = true;
                }
            }
        );
        mGame.RunUntil(() => isDone, typeof(T).Name);
        return (T)answer!;
    }
}
