namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames.RetellStory.Storybook;

public class StoryTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "RtlStorybookZVQ");

    [TestCase("It's me!", "[It's] me!|It's [me]!")]
    [TestCase("A <b>big</b> day", "[A] <b>big</b> day|A <b>[big]</b> day|A <b>big</b> [day]")]
    [TestCase("...", "")]
    public void EachWordLightsUpOnce(string text, string lit)
    {
        var shown = new WordHighlighter()
            .HighlightWords(text)
            .Select(words => words.Replace("<color=#0000FFFF>", "[").Replace("</color>", "]"));
        Assert.That(string.Join('|', shown), Is.EqualTo(lit));
    }

    /// <summary>Preschoolers only listen. First graders read the nine words of the page, too.</summary>
    [TestCase(Grade.Preschool, 3)]
    [TestCase(Grade.First, 18)]
    public void APageStaysUntilItIsRead(Grade grade, float seconds)
    {
        using var game = HeadlessGame.Start("RtlStorybookZVQ", grade: grade);
        var page = Stage.FindFirst<UIStoryRetell>()!.FindWidget("PageNumberText")!;
        game.RunUntil(() => page.pText.StartsWith("2 "), "the first page after the title");
        var quiet = 0f;
        for (; page.pText.StartsWith("2 "); game.Run(.1f))
            quiet = Speech.pIsSpeaking ? 0 : quiet + .1f;
        Assert.That(quiet, Is.EqualTo(seconds).Within(1.5f));
    }

    [Test]
    public void APageFollowsTheFinger()
    {
        using var game = HeadlessGame.Start("RtlStorybookZVQ");
        var page = Stage.FindFirst<UIStoryRetell>()!.FindWidget("PageNumberText")!;
        game.Run(4);
        game.Drag(new Vector2(1100, 360), new Vector2(700, 360));
        game.Run(2);
        Assert.That(page.pText, Does.StartWith("2 "));
        game.Drag(new Vector2(200, 360), new Vector2(600, 360));
        game.Run(2);
        Assert.That(page.pText, Does.StartWith("1 "));
        Finger.Press(new Vector2(1100, 360));
        Finger.Move(new Vector2(1000, 360));
        Finger.Press(new Vector2(1150, 200), 1);
        Finger.Move(new Vector2(800, 360));
        Finger.Lift();
        Finger.Lift(1);
        game.Run(2);
        Assert.That(
            Stage.FindFirst<UIStoryRetell>()!.FindWidget("BtnSrScrollRight")!.pInteractableInHierarchy,
            "with the hand on the screen, too, a page lies down"
        );
        Assert.That(page.pText, Does.StartWith("2 "), "and is turned");
        Finger.Press(new Vector2(900, 250), 1);
        game.Run(1);
        game.Drag(new Vector2(1100, 360), new Vector2(700, 360));
        game.Run(2);
        Assert.That(page.pText, Does.StartWith("3 "), "the hand came first");
    }

    [Test]
    public void APageIsReadAgainThoughAHandRestsOnIt()
    {
        using var game = HeadlessGame.Start("RtlStorybookZVQ");
        var next = Stage.FindFirst<UIStoryRetell>()!.FindWidget("BtnSrScrollRight")!;
        game.RunUntil(() => next.pInteractableInHierarchy, "the first page");
        Finger.Press(new Vector2(900, 250), 1);
        game.RunUntil(() => !Speech.pIsSpeaking, "silence");
        game.Tap("BtnSpeaker");
        Assert.That(Speech.pIsSpeaking);
    }

    [Test]
    public void AQuickSwipeTurnsOnePage()
    {
        using var game = HeadlessGame.Start("RtlStorybookZVQ");
        var page = Stage.FindFirst<UIStoryRetell>()!.FindWidget("PageNumberText")!;
        game.Run(4);
        Finger.Press(new Vector2(1100, 360));
        Finger.Move(new Vector2(1090, 360), 3);
        Finger.Move(new Vector2(500, 360), 4);
        Finger.Lift();
        game.Run(2);
        Assert.That(page.pText, Does.StartWith("2 "));
    }

    [Test]
    public void APageThatMovesIsFilmedWhileItIsSeen()
    {
        using var game = HeadlessGame.Start("RtlStorybookZVQ");
        var book = Stage.FindFirst<StoryBookAnimation>()!;
        var screen = Stage.FindFirst<UIStoryRetell>()!;
        var next = screen.FindWidget("BtnSrScrollRight")!;
        var moving = new List<bool>();
        for (var page = 0; page < 4; page++)
        {
            game.RunUntil(() => next.pInteractableInHierarchy, "an open page");
            moving.Add(
                book._Joint1Renderer.Materials[page == 0 ? BookModel.LeftUnder : BookModel.LeafBack].MainTexture
                    is CameraTexture
            );
            game.Tap(Finger.Place(next.Owner));
        }
        Assert.That(moving, Is.EqualTo(new[] { false, true, true, false }));
    }

    [Test]
    public void ASunThatHasSetStaysDownWhileItsPageIsTurned()
    {
        using var game = HeadlessGame.Start("RtlStorybookZVQ");
        var next = Stage.FindFirst<UIStoryRetell>()!.FindWidget("BtnSrScrollRight")!;
        game.RunUntil(() => next.pInteractableInHierarchy, "the first page");
        game.Tap(Finger.Place(next.Owner));
        game.RunUntil(() => next.pInteractableInHierarchy, "the page with the sun");
        var sun = Stage.Find("Sun")!.Transform;
        var high = sun.LocalPosition.Y;
        game.Run(5);
        var low = sun.LocalPosition.Y;
        game.Tap(Finger.Place(next.Owner));
        game.Run(.2f);
        Assert.That(sun.LocalPosition.Y, Is.LessThanOrEqualTo(low).And.LessThan(high - 1));
        game.RunUntil(() => next.pInteractableInHierarchy, "the next page");
        game.Tap("BtnSrScrollLeft");
        game.Run(.2f);
        Assert.That(sun.LocalPosition.Y, Is.EqualTo(high).Within(.1f), "it sets again for who turns back");
        game.Run(6);
        game.Tap("BtnSpeaker");
        Assert.That(sun.LocalPosition.Y, Is.EqualTo(high).Within(.1f), "and for who listens again");
    }

    [Test]
    public void WhatMovesOnAPageCanBeTapped()
    {
        using var game = HeadlessGame.Start("RtlStorybookZVQ");
        var next = Stage.FindFirst<UIStoryRetell>()!.FindWidget("BtnSrScrollRight")!;
        game.RunUntil(() => next.pInteractableInHierarchy, "the first page");
        game.Tap(Finger.Place(next.Owner));
        game.RunUntil(() => next.pInteractableInHierarchy, "a page that moves");
        var camera = Stage.FindFirst<StoryBookAnimation>()!.m_Page2LiveShotCamera!;
        var thing = Stage.Find("Boat")!;
        var seen = camera.WorldToViewport(thing.Transform.Position);
        var size = thing.Transform.LocalScale.X;
        game.Tap(
            Camera.Main!.WorldToScreen(new Vector3((1 - seen.X) * 1.3333f, 0, .5f - seen.Y)).AsVector4().AsVector2()
        );
        Assert.That(thing.Transform.LocalScale.X, Is.GreaterThan(size * 1.1f), "more than it sways");
    }
}
