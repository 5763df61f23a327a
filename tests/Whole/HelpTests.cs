namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames;

/// <summary>Checks that the help button (the light bulb) works in every game.</summary>
public class HelpTests
{
    /// <summary>Games in which nobody can get stuck, or whose help comes in steps and is covered by their own tests.</summary>
    private static readonly string[] Others =
    [
        "Avatar",
        "Films",
        "Stickers",
        "LetterBook",
        "Colour",
        "Story",
        "Quiz",
        "Days",
    ];

    private static IEnumerable<TestCaseData> Games() =>
        from line in File.ReadLines(Path.Combine(ContentFolder.FindProject()!, "content/curriculum/lessons.tsv"))
            .Skip(1)
        let lesson = line.Split('\t')
        group lesson[0] by lesson[4] into game
        where !Others.Contains(game.Key)
        select new TestCaseData(game.Key, (Grade)"PK12".IndexOf(game.First(), StringComparison.Ordinal));

    [TestCaseSource(nameof(Games))]
    public void TheLampSpeaksAndShows(string scene, Grade grade)
    {
        using var game = HeadlessGame.Start(scene, grade: grade);
        var manager = Stage.FindFirst<MiniGameManager>()!;
        game.RunUntil(() => manager.FindMove(true) != null && !Speech.pIsSpeaking, "the child's turn");
        game.Tap("BtnHelp");
        var hints = manager._HintManager!;
        var asked = Clock.Game;
        // In Paint, a guide shows the clues in silence; the question follows.
        game.RunUntil(() => Speech.pIsSpeaking, "what to do");
        Assert.That(Clock.Game - asked, Is.LessThan(scene == "Paint" ? 4 : .1));
        game.RunUntil(() => hints._AnimObject!.IsActive || hints._CursorObject!.IsActive, "the hand");
        Assert.That(Clock.Game - asked, Is.LessThan(hints._HintShowDelay), "sooner than for who only waits");
    }
}
