namespace Zidaz.Tests;

using DEZidaz;
using DEZidaz.Content;
using ZVQMiniGames;

public class MiniGameManagerTests
{
    private HeadlessGame mGame = null!;
    private MiniGameManager mManager = null!;

    [SetUp]
    public void Begin()
    {
        mGame = HeadlessGame.Start("Balloons");
        mManager = Stage.FindFirst<MiniGameManager>()!;
        mGame.RunUntil(() => mManager.pQuestion != null, "the question");
    }

    [TearDown]
    public void End() => mGame.Dispose();

    [Test]
    public void AfterALessonItsGamesCanBePlayedAgain()
    {
        Map.pCurrentMap = UserProductMap.pProductMapData!.SubGroup![0];
        Map._ActivatedDotIndex = Map.pCurrentMap.SubGroup!.FindIndex(lesson =>
            lesson.SubGroup![^1].GameName == "Balloons"
        );
        Map.LoadGame(Map.pCurrentMap.SubGroup[Map._ActivatedDotIndex].SubGroup!.Count - 1);
        mGame.RunUntil(() => !ResourceManager.pLevelLoading, "the lesson's last game");
        Stage.FindFirst<MiniGameManager>()!.ShowRewards(true);
        mGame.Run(3);
        mGame.Tap("BtnReplay");
        mGame.Run(.5f);
        Shots.Save("lesson-again");
        Assert.That(Stage.FindFirst<UIGamesPerDot>() is { pVisible: true });
    }

    [Test]
    public void TheLoudspeakerMovesWhileTheQuestionIsSpoken()
    {
        var speaker = mManager._UIGameHUD!._HUDItems._SpeakerBtn!.pAnim2D!;
        foreach (var isAskedFor in new[] { false, true })
        {
            if (isAskedFor)
                mGame.Tap("BtnSpeaker");
            mGame.RunUntil(() => speaker.mIsPlaying, "the question");
            mGame.RunUntil(() => !speaker.mIsPlaying, "its end");
            Assert.That(Speech.pIsSpeaking, Is.False);
        }
        mManager.ShowSpeaking(true);
        mGame.Run(.1f);
        Assert.That(speaker.mIsPlaying, Is.False, "a guide is silent while it waits for the child");
    }

    /// <summary>Who asks for a question again while its answer is praised hears it when the next one comes.</summary>
    [Test]
    public void AQuestionIsAskedThoughTheLastOneIsBeingRepeated()
    {
        mGame.RunUntil(() => !Speech.pIsSpeaking, "the end of the first question");
        mGame.Tap("BtnSpeaker");
        var last = mManager.pQuestion!.GetVOs()[^1];
        mGame.RunUntil(() => Speech.IsSaying(last), "the first question again");
        mManager.PlayPromptVO(mManager._ContentManager.pQuestionResponse!.Rounds![0].Questions![1]);
        mGame.Run(.5f);
        Assert.That(Speech.pIsSpeaking && !Speech.IsSaying(last));
    }

    [Test]
    public void WhatIsMissingIsToldOnceAndLeadsBack()
    {
        for (var picture = 0; picture < 3; picture++)
            mManager._ContentManager.ShowQustionLoadError();
        Assert.That(Stage.FindAll<UIGenericDB>(), Has.Count.EqualTo(1));
        mGame.Run(.5f);
        mGame.Tap("BtnOK");
        mGame.RunUntil(() => Stage.Scene.Name == "MainMenuZVQ", "the village");
    }

    /// <summary>The game generates its own questions, but waits for the settings that come with the lesson.</summary>
    [Test]
    public void AGameWithQuestionsOfItsOwnLeadsBackWithoutItsLesson()
    {
        Map.Launch(PlayedFrom.FreePlay, new UserProductMap { Id = "none" }, "Bugs");
        mGame.RunUntil(() => Stage.FindFirst<UIGenericDB>() != null, "the notice");
        mGame.Run(.5f);
        mGame.Tap("BtnOK");
        mGame.RunUntil(() => Stage.Scene.Name == "MainMenuZVQ", "the village");
    }

    [Test]
    public void ALostGameStaysLostWithoutAServer()
    {
        mGame.StopServer();
        mManager.SetResult(false);
        for (var report = 0; report < 4; report++)
        {
            mGame.RunUntil(() => Stage.FindFirst<UIGenericDB>() != null, "the failure");
            mGame.Run(.5f);
            mGame.Tap("BtnOK");
        }
        mGame.RunUntil(
            () =>
                Stage.FindFirst<UIGenericDB>() is { _BtnYes: { pInteractableInHierarchy: true, Owner.IsActive: true } },
            "another try"
        );
        mGame.RestartServer();
    }

    [Test]
    public void AWonGameIsPaidThoughTheProgramEndsAtOnce()
    {
        var folder = mGame.Home.Folder;
        var coins = DEZidaz.Currency.Money.pGameCurrency;
        mGame.StopServer();
        mManager.SetResult(true);
        mGame.RunUntil(() => Stage.FindFirst<UIGenericDB>() != null, "the failure");
        mGame.RestartServer();
        mGame.Dispose();
        mGame = HeadlessGame.Start("MainMenuZVQ", folder);
        mGame.RunUntil(() => DEZidaz.Currency.Money.pGameCurrency > coins, "the coins");
    }

    [TestCase(false, 2)]
    [TestCase(true, 0)]
    public void BeforeTheRewardTheStageIsSeenUnlessTheChildGoesOn(bool isTouched, float seconds)
    {
        var start = Clock.Game;
        mManager.ShowResultDB(true);
        if (isTouched)
            Finger.Press(new Vector2(640, 300));
        mGame.RunUntil(() => Stage.FindFirst<UIRewardsDBZVQ>() is { pVisible: true }, "the reward");
        Assert.That(Clock.Game - start, Is.EqualTo(seconds).Within(.2));
    }

    [Test]
    public void ADoubleTapThatHurriesToTheRewardDoesNotCloseIt()
    {
        mManager.ShowResultDB(true);
        var next = new Vector2(640, 182);
        mGame.Tap(next);
        mGame.Tap(next);
        mGame.Run(.5f);
        var reward = Stage.FindFirst<UIRewardsDBZVQ>();
        Assert.That(reward, Is.Not.Null);
        Assert.That(Vector2.Distance(Finger.Place(reward!._BtnNext!.Owner), next), Is.LessThan(40));
        mGame.Tap(next);
        Assert.That(Stage.FindFirst<UIRewardsDBZVQ>(), Is.Null);
    }

    [Test]
    public void MistakesAreComfortedInTurn()
    {
        var heard = Enumerable.Range(0, 6).Select(_ => mManager._WrongVO.GetNextClip()?.Name).ToList();
        Assert.That(heard, Is.Unique.And.All.StartsWith("comfort-"));
    }

    [Test]
    public void RightAnswersArePraisedInTurn()
    {
        var heard = Enumerable.Range(0, 6).Select(_ => mManager.FindPraise()?.Name).ToList();
        Assert.That(heard, Is.Unique.And.All.StartsWith("praise-"));
    }

    [Test]
    public void WhoNeedsAHintIsPraisedToo()
    {
        mGame.RunUntil(() => mManager.FindMove(true) != null, "the child's turn");
        mGame.Tap("BtnHelp");
        mGame.RunUntil(() => mManager._HintManager!._AnimObject!.IsActive, "the hand");
        Assert.That(mManager.FindPraise(), Is.Not.Null);
    }

    [Test]
    public void APromptHasOnlyVoices()
    {
        var parts = new[] { ("VO", "letter-a"), ("SFX", "letter-b"), ("vo", "letter-c") }
            .Select(part => new DEZidaz.Content.Asset
            {
                AssetType = nameof(AssetType.Sound),
                AssetSubType = part.Item1,
                Url = part.Item2 + ".ogg",
            })
            .ToList();
        parts.ForEach(part => part.LoadAsset(null, null));
        mGame.RunUntil(() => parts.TrueForAll(part => part.pVO != null), "the sounds");
        Assert.That(MiniGameManager.GetPromptVOs(parts), Is.EqualTo(new[] { parts[0].pVO, parts[2].pVO }));
    }
}
