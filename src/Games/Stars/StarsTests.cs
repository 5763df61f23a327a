/*
 * Tests the rules of Stars at two levels. The word orders are checked on StarOrder alone; the
 * other tests run the game headless. Most of these wait until the manager has a question or a
 * possible move, then tap or draw, and look at the joined stars, the mistakes or the next
 * question. Questions are changed before the manager asks them, because it reads their answers and
 * attributes at that moment.
 */
namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames.Connect.Stars;

public class StarsTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Stars");

    /// <summary>
    /// For "20 − 7 = 13" with 2 joined and star 4 next, "20 − 13" is fixed and the search fills in
    /// "= 7", which is true. In "13 + 4 = 17" the same step gives "13 + 17", which no remaining
    /// order makes true, so the result is null.
    /// </summary>
    [TestCase("the duck hid in the pond", 0, 4, "the duck hid in the pond")]
    [TestCase("the duck hid in the pond", 1, 2, null)]
    [TestCase("13 + 4 = 17", 0, 2, "4 + 13 = 17")]
    [TestCase("13 + 4 = 17", 0, 4, "17 = 13 + 4")]
    [TestCase("13 + 4 = 17", 2, 4, null)]
    [TestCase("20 − 7 = 13", 2, 4, "20 − 13 = 7")]
    [TestCase("20 − 7 = 13", 0, 1, null)]
    public void WhatIsRightInAnotherOrderCounts(string page, int joined, int next, string? read)
    {
        var words = page.Split(' ');
        var order = StarOrder.Find(words, joined, next);
        Assert.That(order == null ? null : string.Join(' ', order.Select(star => words[star])), Is.EqualTo(read));
        // Swapping the two "the" leaves the text unchanged, so only this shows that star 4 has
        // moved to place 0.
        if (order != null)
            Assert.That(order[joined], Is.EqualTo(next));
    }

    /// <summary>"8 + 7 = 15" is also "15 = 8 + 7", in the game as it is played.</summary>
    [Test]
    public void ASumCanBeginWithItsResult()
    {
        using var game = HeadlessGame.Start("Stars", grade: Grade.Second);
        var manager = Stage.FindFirst<GameManager>()!;
        // FindMove returns null until the stars exist, and they are created only after the
        // pictures have been loaded or have failed.
        game.RunUntil(() => manager.FindMove(true) != null, "the first sum");
        var sum = manager.pQuestion;
        // Taken once before the first tap: a tap may rearrange the stars and change pIdx, while
        // the places below refer to the starting order.
        var stars = Stage.FindAll<Star>().OrderBy(star => star.pIdx).ToArray();
        foreach (var place in new[] { 4, 3, 0, 1, 2 })
        {
            game.Tap(Finger.Place(stars[place].Owner));
            game.Run(1);
        }
        game.RunUntil(() => manager.pQuestion != sum, "the next sum");
    }

    /// <summary>On its way, the line may cross a star whose turn comes later. It may also make the sum in another order.</summary>
    [TestCase(3, 0, 4, 1, 2)]
    [TestCase(5, 4, 3, 0, 1, 2)]
    public void ALineFromStarToStarJoinsThem(int joined, params int[] line)
    {
        using var game = HeadlessGame.Start("Stars", grade: Grade.Second);
        var manager = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => manager.FindMove(true) != null, "the first sum");
        game.Run(1);
        var stars = Stage.FindAll<Star>().OrderBy(star => star.pIdx).ToArray();
        Finger.Press(Finger.Place(stars[line[0]].Owner));
        // In the first case star 4 holds the result, which can't follow star 0, so passing over it
        // joins nothing. Stars 0, 1 and 2 make the 3.
        foreach (var place in line[1..])
            Finger.Move(Finger.Place(stars[place].Owner), 10);
        Finger.Lift();
        game.Run(.1f);
        Assert.That(stars.Count(star => !star.pCanBeTapped), Is.EqualTo(joined));
        Assert.That(manager.mMistakes.pTotal, Is.Zero);
    }

    /// <summary>A sky with letters can follow one with words.</summary>
    [Test]
    public void ALongWordInAnotherSkyLeavesTheStarsReadable()
    {
        using var game = HeadlessGame.Start("Stars", grade: Grade.Second);
        var manager = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => manager.pQuestion != null, "the first sky");
        // The long word goes into the second question, while the star measured below belongs to
        // the first. Its text must keep its size whatever a later sky contains.
        var later = manager._ContentManager.pQuestionResponse!.Rounds![0].Questions![1].Answers![0];
        later.Parts!.Find(part => part.AssetType == "Text")!.Description = "hippopotamus";
        game.RunUntil(() => manager.FindMove(true) != null, "its stars");
        game.Run(1);
        Assert.That(Stage.FindFirst<Star>()!._Word.Arranged.Rows[0].Size, Is.GreaterThan(50));
    }

    /// <summary>The empty corner of the next star lies over its lower right point.</summary>
    [Test]
    public void AStarIsHitWhereItIsSeen()
    {
        using var game = HeadlessGame.Start("Stars");
        var manager = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => manager.FindMove(true) != null, "the first sky");
        game.Run(1);
        var (first, next) = (manager.FindMove(true)!.Value.What, manager.FindMove(false)!.Value.What);
        var size = first.Rect!.Rect.Width;
        // In star widths, the tap is at (.25, -.3) from the first star, about .39 away, and at
        // (-.4, .32) from the next, about .51 away. It lies in both squares, so the nearer centre
        // has to decide.
        next.Transform.Position = first.Transform.Position + new Vector3(.65f, -.62f, 0) * size;
        game.Tap(Finger.Place(first) + new Vector2(.25f, -.3f) * size);
        Assert.That((first.Get<Star>()!.pCanBeTapped, manager.mMistakes.pTotal), Is.EqualTo((false, 0)));
    }

    /// <summary>Answers are used again if there are too few, a set may be a single star, and a picture without stars is skipped.</summary>
    [TestCase("3,1", """[{"x":100,"y":100},{"x":700,"y":500},{"x":400,"y":300}]""", 4)]
    [TestCase("3", "[]", 0)]
    public void EveryPageComesToItsEnd(string sets, string places, int stars)
    {
        using var game = HeadlessGame.Start("Stars");
        var manager = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => manager.pQuestion != null, "the first sky");
        var questions = manager._ContentManager.pQuestionResponse!.Rounds![0].Questions!;
        var odd = questions[1];
        // With sets "3,1" the two answers are dealt as 0, 1, 0 and then 1, and the fourth star
        // uses the first position again: 4 taps. Without positions no set is made and the question
        // ends at once: 0 taps.
        odd.Answers = [.. odd.Answers!.Take(2)];
        odd.Attributes = [new() { Key = "sets", Value = sets }, new() { Key = "Answer Positions", Value = places }];
        var taps = 0;
        // The game advances in the loop header, so time also passes after "continue", while no
        // star can be tapped.
        for (; manager.pQuestion != questions[2]; game.Run(.4f))
        {
            if (manager.FindMove(true) is not { } move)
                continue;
            game.Tap(Finger.Place(move.What));
            if (manager.pQuestion == odd)
                taps++;
        }
        Assert.That(taps, Is.EqualTo(stars));
    }
}
