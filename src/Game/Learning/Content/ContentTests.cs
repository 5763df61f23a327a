namespace Zidaz.Tests;

using DEZidaz;
using DEZidaz.Content;

/// <summary>Tests of the child's lessons on the device, against the real home server.</summary>
public class ContentTests
{
    private HeadlessGame mGame = null!;

    [SetUp]
    public void Begin()
    {
        mGame = HeadlessGame.Start("MapHarbour");
        mGame.RunUntil(() => UserProductMap.pIsReady, "the lessons");
    }

    [TearDown]
    public void End() => mGame.Dispose();

    [Test]
    public void WhatWasPlayedWithoutAServerIsReportedLater()
    {
        var game = UserProductMap.pProductMapData!.All().First(node => node.GameName == "Balloons");
        var set = Ask(game.Id!)!;
        var report = new UserAnswer { SetID = set.SetID, GameId = game.Id };
        mGame.StopServer();
        var failures = 0;
        // The server knows only one of these sets. The other reports must neither block it nor be retried for ever.
        foreach (
            var unsent in new[]
            {
                new UserAnswer { SetID = "forgotten", GameId = game.Id },
                report,
                new UserAnswer { SetID = "forgotten too", GameId = game.Id },
            }
        )
            ContentService.SetUserAnswers(
                unsent,
                (_, serviceEvent, _, _, _) => failures += serviceEvent == ServiceEvent.ERROR ? 1 : 0,
                null
            );
        mGame.RunUntil(() => failures == 3, "the failures");

        mGame.RestartServer();
        UserProductMap.Reset();
        UserProductMap.Init(null);
        mGame.RunUntil(() => UserProductMap.pIsReady, "the lessons again");
        Assert.That(UserProductMap.pProductMapData!.Find(game.Id)!.IsCompleted());
        Assert.That(StoredSettings.Has("Unsent reports " + LoginManager.pChildID), Is.False);
    }

    [Test]
    public void LessonsThatAreAskedForTwiceStayTheSame()
    {
        var answers = new List<UserProductMap?>();
        UserProductMap.Reset();
        UserProductMap.Init(null);
        UserProductMap.Init(_ => answers.Add(UserProductMap.pProductMapData));
        mGame.RunUntil(() => answers.Count == 2, "both answers");
        Assert.That(answers[1], Is.SameAs(answers[0]));
    }

    /// <summary>The lessons are only asked for once the unsent reports have been answered.</summary>
    [Test]
    public void LessonsThatComeAfterTheirChildHasLeftArentTheNextOnes([Values] bool hasUnsentReport)
    {
        if (hasUnsentReport)
            UnsentReports.Keep(new UserAnswer { SetID = "forgotten" });
        UserProductMap.Reset();
        UserProductMap.Init(null);
        UserProductMap.Reset();
        mGame.Run(1);
        Assert.That(UserProductMap.pIsReady, Is.False);
    }

    [Test]
    public void AGameThatEndedWithoutAServerCountsAsSoonAsItIsBack()
    {
        var game = UserProductMap.pProductMapData!.All().First(node => node.GameName == "Balloons");
        var report = new UserAnswer { SetID = Ask(game.Id!)!.SetID, GameId = game.Id };
        mGame.StopServer();
        var hasFailed = false;
        ContentService.SetUserAnswers(report, Reply<object>.Then((_, failed) => hasFailed = failed), null);
        mGame.RunUntil(() => hasFailed, "the failure");
        mGame.RestartServer();
        mGame.RunUntil(game.IsCompleted, "the stone's star");
    }

    [Test]
    public void AReplyAfterALogoutCompletesNothingForTheNextChild()
    {
        var game = UserProductMap.pProductMapData!.All().First(node => node.GameName == "Balloons");
        var report = new UserAnswer { SetID = Ask(game.Id!)!.SetID, GameId = game.Id };
        var hasAnswered = false;
        ContentService.SetUserAnswers(report, Reply<object>.Then(_ => hasAnswered = true), null);
        LoginManager.pChildInfo = new ChildLoginInfo { OrvaloToken = "the next child's" };
        mGame.RunUntil(() => hasAnswered, "the reply");
        Assert.That(game.IsCompleted(), Is.False);
    }

    [Test]
    public void AGameIsGivenItsQuestionsWithAllThatTheyShow()
    {
        OrvaloContentManager.pSelectedGame = UserProductMap
            .pProductMapData!.All()
            .First(node => node.GameName == "PopUp");
        var manager = new SceneObject("Manager").Add<OrvaloContentManager>();
        var rounds = 0;
        var isOver = false;
        manager.pOnRoundComplete += () => rounds++;
        manager.pOnGameComplete += () => isOver = true;
        UserQuestionResponse? set = null;
        manager.Init(loaded => set = loaded);
        mGame.RunUntil(() => set != null, "the questions");
        var pictures = set!
            .Rounds!.SelectMany(round => round.Questions!)
            .SelectMany(question => question.Answers!)
            .SelectMany(answer => answer.Parts!)
            .Where(part => part.AssetType == "Image");
        Assert.That(pictures.All(picture => picture.pTexture != null));

        var asked = 0;
        while (!isOver)
            if (manager.GetQuestion() is { } question && ++asked > 0)
                question.StartAttempt();
        Assert.That(asked, Is.EqualTo(set.Rounds!.Sum(round => round.Questions!.Count)));
        Assert.That(rounds, Is.EqualTo(set.Rounds!.Count - 1));
        var first = manager.pUserAnswer;
        manager.Init(loaded => set = loaded);
        mGame.RunUntil(() => set!.SetID != first.SetID, "other questions");
        Assert.That(manager.pUserAnswer.SetID, Is.EqualTo(set!.SetID), "who plays again begins a new report");
    }

    [Test]
    public void WhoIsDoneBeforeTheQuestionsComeIsDone()
    {
        var game = UserProductMap.pProductMapData!.All().First(node => node.GameName != null);
        OrvaloContentManager.pSelectedGame = game;
        var manager = new SceneObject("Manager").Add<OrvaloContentManager>();
        var isReported = false;
        manager.Init(null);
        manager.SetResult(Reply<object>.Then(_ => isReported = true));
        mGame.RunUntil(() => isReported, "the report");
        Assert.That(game.IsCompleted());
    }

    private UserQuestionResponse? Ask(string id)
    {
        (UserQuestionResponse? Set, bool HasAnswered) reply = default;
        ContentService.GetUserQuestions(
            new UserQuestionRequest { GameID = id },
            (_, serviceEvent, _, set, _) =>
                reply = (set as UserQuestionResponse, serviceEvent is ServiceEvent.COMPLETE or ServiceEvent.ERROR),
            null
        );
        mGame.RunUntil(() => reply.HasAnswered, "the questions");
        return reply.Set;
    }
}
