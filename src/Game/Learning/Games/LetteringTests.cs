namespace Zidaz.Tests;

using ZVQMiniGames;

public class LetteringTests
{
    [TestCase("Cork", Description = "on the screen")]
    [TestCase("Munch", Description = "in the world")]
    public void LongAndShortWordsOfABoardHaveOneSize(string scene)
    {
        using var game = HeadlessGame.Start(scene, grade: DEZidaz.Grade.Second);
        game.RunUntil(() => Stage.FindFirst<MiniGameManager>()!.pQuestion != null, "the question");
        game.Run(1);
        string[] words =
        [
            .. Stage.FindFirst<MiniGameManager>()!.pQuestion!.Answers!.Select(answer => answer.GetText()),
        ];
        var seen = Stage
            .FindAll<Text>()
            .Select(text => (text.Content, Size: text.Arranged.Rows[0].Size))
            .Concat(Stage.FindAll<TextMesh>().Select(text => (text.Content, Size: text.WorldBox.Size.Y)))
            .Where(text => words.Contains(text.Content))
            .ToArray();
        Assert.That(seen.Select(text => text.Content.Length).Distinct().Count(), Is.GreaterThan(1));
        Assert.That(seen.Select(text => text.Size).Distinct().Count(), Is.EqualTo(1));
    }
}
