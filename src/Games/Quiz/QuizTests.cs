namespace Zidaz.Tests;

using ZVQMiniGames.MultipleChoice.BalloonQuiz;

public class QuizTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Quiz");

    /// <summary>Whoever goes on with a tap is still touching the sky when the next balloons come up from below.</summary>
    [Test]
    public void ABalloonIsOutOfReachUntilItIsSeen()
    {
        using var game = HeadlessGame.Start("Quiz");
        var balloon = Stage.FindFirst<GameManager>()!.m_AnswerBalloons[0];
        bool IsTaken()
        {
            game.Tap(Finger.Place(balloon.Owner));
            return balloon.pState == AnswerBalloon.BalloonState.InActive;
        }
        game.RunUntil(() => balloon.pState == AnswerBalloon.BalloonState.Active, "a question");
        Assert.That(IsTaken(), Is.False);
        game.Run(.3f);
        Assert.That(IsTaken());
    }

    [Test]
    public void EachRoundHasACharacterAndAColourOfItsOwn()
    {
        using var game = HeadlessGame.Start("Quiz");
        var manager = Stage.FindFirst<GameManager>()!;
        var before = WaitForLook();
        for (; manager._ContentManager.pRoundIndex == 0; game.Run(.4f))
            if (manager.FindMove(true) is { } move)
                game.Tap(Finger.Place(move.What));
        Assert.That(
            Stage.FindAll<AnswerBalloon>().ConvertAll(balloon => balloon.pState),
            Has.All.EqualTo(AnswerBalloon.BalloonState.InActive),
            "what is left flies away"
        );
        Assert.That(DEZidaz.Speech.IsSaying(manager._NextRoundVO), "what the child has won flies away, too");
        game.RunUntil(
            () => DEZidaz.Speech.IsSaying([.. GameManager.GetPromptVOs(manager.pQuestion!.Parts)]),
            "the next question"
        );
        var after = WaitForLook();
        Assert.That(after.Character != before.Character);
        Assert.That(after.Colour != before.Colour);

        (string Character, string Colour) WaitForLook()
        {
            game.RunUntil(() => manager.FindMove(true) != null, "the balloons");
            game.Run(2);
            return (
                Stage
                    .FindAll<FloatingObject>()
                    .Single(one => one is not AnswerBalloon)
                    .Owner.GetAllBelow<Image>()[0]
                    .Sprite!.Name,
                Stage.FindAll<AnswerBalloon>().Select(balloon => balloon.m_Renderer.Sprite!.Name).Distinct().Single()
            );
        }
    }

    [TestCase("number-2")]
    [TestCase("inches-3")]
    public void WhatWasWorkedOutDoesNotHangBesideTheNextQuestion(string result)
    {
        using var game = HeadlessGame.Start("Quiz");
        game.RunUntil(() => Stage.FindFirst<AnswerBalloon>() != null, "the balloons");
        var balloon = Stage.FindFirst<AnswerBalloon>()!;
        var attribute = new DEZidaz.Content.Attribute { Key = "Results", Value = result };
        var answer = new DEZidaz.Content.Answer
        {
            Attributes = [attribute],
            Parts = [new DEZidaz.Content.Asset { AssetType = "Text", Description = "6−4" }],
        };
        balloon.InitAnswer(answer);
        var screen = Stage.FindFirst<UIMain>()!;
        screen.Keep(balloon);
        var kept = screen.pChildWidgets[^1].Owner;
        Assert.That(kept.GetAllBelow<Text>().Where(text => text.Content == "6−4"), Is.Empty);
    }

    [Test]
    public void HelpComesInTwoSteps()
    {
        using var game = HeadlessGame.Start("Quiz");
        var manager = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => manager.FindMove(true) != null, "the balloons");
        foreach (var hasHand in new[] { false, true })
        {
            game.Tap("BtnHelp");
            game.Run(.5f);
            Assert.That(manager._HintManager!._AnimObject!.Active, Is.EqualTo(hasHand));
        }
        game.Tap(Finger.Place(manager.FindMove(true)!.Value.What));
        Assert.That(manager.pQuestion!.pUserQuestionAnswer!.AnswerAttempts.Single().HelpUsed, "the parents' report");
    }

    [Test]
    public void BalloonsCanWaitForTheQuestion()
    {
        using var game = HeadlessGame.Start("Quiz");
        var manager = Stage.FindFirst<GameManager>()!;
        manager.m_EnableBalloonsOnPromptDone = true;
        game.RunUntil(() => Stage.FindFirst<AnswerBalloon>() != null, "the balloons");
        Assert.That(DEZidaz.Speech.pIsSpeaking);
        Assert.That(manager.FindMove(true) == null);
        game.RunUntil(() => manager.FindMove(true) != null, "the child's turn");
        Assert.That(DEZidaz.Speech.pIsSpeaking, Is.False);
    }
}
