namespace Zidaz.Tests;

using ZVQMiniGames.LaneCross;

public class LaneCrossTests
{
    [TestCase(0, 0, 1, 0, .5f, 0)]
    [TestCase(2.8f, 1, 1, 0, 3, 1)]
    [TestCase(3, -2, 0, -1, 3, -2)]
    public void AStepEndsAtTheEdge(float x, float y, int right, int up, float toX, float toY) =>
        Assert.That(QuestionObject.GetNextPositionToMove(new Vector2(x, y), new Vector2(right, up), .5f, new Vector2(3, 2)), Is.EqualTo(new Vector2(toX, toY)));

    [TestCase("+", 1, 1)]
    [TestCase("-+", 0, 1)]
    [TestCase("--+-+++", 2, 4)]
    public void OnlyWhatWasKnownCountsAsRight(string answers, int right, int questions)
    {
        var data = new QAData();
        foreach (var answer in answers) data.IncreaseCount(answer == '+');
        Assert.That((data.pCorrectAnswerCount, data.mQuestionDiplayedCount), Is.EqualTo((right, questions)));
    }
}
