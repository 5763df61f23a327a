namespace Zidaz.Tests;

using DEZidaz.Content;
using ZVQMiniGames;

public class ContentPartsTests
{
    /// <summary>A child who always taps the same place must not be right more often than by chance.</summary>
    [TestCase(3)]
    [TestCase(4)]
    public void TheRightAnswerIsInEachPlaceEquallyOften(int places)
    {
        const int Deals = 4000;
        Chance.Seed(1);
        var question = new Question
        {
            Answers = [.. Enumerable.Range(0, places).Select(i => new Answer { IsCorrectAnswer = i == 0 })],
        };
        var right = new int[places];
        for (var i = 0; i < Deals; i++)
            right[Array.FindIndex(question.DealAnswers(places), answer => answer.IsCorrectAnswer)]++;
        Assert.That(right, Is.All.EqualTo(Deals / places).Within(Deals / 50));
    }
}
