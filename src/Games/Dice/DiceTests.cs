namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames.Sequence.BoardGame;

public class DiceTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Dice", isRight => Stage.FindFirst<GameManager>()?.FindMove(isRight), Grade.First);

    [Test]
    public void AnswersWithoutAPlaceComeLater()
    {
        using var game = HeadlessGame.Start("Dice", grade: Grade.First);
        var play = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => play.State == ControlState.DiceRoll, "the dice");
        var question = play.pQuestion;
        play.m_MaxAnswerToDisplay = 1;
        play.LoadQuestion();
        for (var i = 0; i < 200 && play.pQuestion == question; i++)
        {
            game.Run(GamePlayer.Pause);
            if (play.FindMove(true) is not { } move) continue;
            if (move.Where is { } leaf) game.Drag(Finger.Place(move.What), Finger.Place(leaf));
            else game.Tap(Finger.Place(move.What));
        }
        Assert.That(play.pQuestion, Is.Not.EqualTo(question));
    }
}
