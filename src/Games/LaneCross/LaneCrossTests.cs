/*
 * Checks, without starting a game, where a hop ends, when a question counts as over and how
 * answers are dealt to places.
 */
namespace Zidaz.Tests;

using DEZidaz.Content;
using ZVQMiniGames.LaneCross;

public class LaneCrossTests
{
    /// <summary>
    /// The limits are 3 and 2 either way: from 2.8, a hop of .5 would reach 3.3 and is cut to 3.
    /// </summary>
    [TestCase(0, 0, 1, 0, .5f, 0)]
    [TestCase(2.8f, 1, 1, 0, 3, 1)]
    [TestCase(3, -2, 0, -1, 3, -2)]
    public void AStepEndsAtTheEdge(float x, float y, int right, int up, float toX, float toY) =>
        Assert.That(
            QuestionObject.GetNextPositionToMove(new Vector2(x, y), new Vector2(right, up), .5f, new Vector2(3, 2)),
            Is.EqualTo(new Vector2(toX, toY))
        );

    [TestCase("-+", 1, 0)]
    [TestCase("--", 0, 1)]
    [TestCase("-", 0, 0)]
    [TestCase("--+-+", 2, 1)]
    public void SoManyWrongAnswersEndAQuestion(string answers, int right, int wrong)
    {
        var data = new QAData();
        // Two wrong answers end a question here. In "--+-+" they make one failed question; the
        // later single mistake is cleared by the right answer after it, giving 2 and 1.
        foreach (var answer in answers)
            data.IncreaseCount(answer == '+', 2);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(data.pCorrectAnswerCount, Is.EqualTo(right));
            Assert.That(data.pWrongAnswerCount, Is.EqualTo(wrong));
            Assert.That(data.mQuestionDiplayedCount, Is.EqualTo(right + wrong));
        }
    }

    /// <summary>Right answers are written as capital letters.</summary>
    [TestCase("aB cD", 5, "BaDcc")]
    [TestCase("Ab Cd Ef", 3, "ACE")]
    [TestCase("abcD", 2, "Da")]
    public void QuestionsShareThePlaces(string questions, int places, string dealt)
    {
        List<Question> asked =
        [
            .. questions
                .Split(' ')
                .Select(answers => new Question
                {
                    Answers =
                    [
                        .. answers.Select(letter => new Answer
                        {
                            Id = $"{letter}",
                            IsCorrectAnswer = char.IsUpper(letter),
                        }),
                    ],
                }),
        ];
        // For "aB cD" and five places, the first question gets 5 / 2 = 2, so B and a; the second
        // gets the other 3 and repeats its last answer, c.
        Assert.That(string.Concat(GameManager.Deal(asked, places).Select(answer => answer.Id)), Is.EqualTo(dealt));
    }
}
