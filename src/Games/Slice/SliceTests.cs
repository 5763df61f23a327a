namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames.EduNinja;

public class SliceTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Slice", Grade.First);

    [Test]
    public void WithTheLastHeartAChildPractises()
    {
        using var game = HeadlessGame.Start("Slice", grade: Grade.First);
        var manager = Stage.FindFirst<GameManager>()!;
        while (!manager.pIsLastLife)
            Cut(game, false);
        for (var cuts = 0; cuts < manager.m_WinScore / 2; cuts++)
        {
            Assert.That(manager.FindMove(false), Is.Null);
            Cut(game, true);
        }
        game.RunUntil(() => manager.FindMove(false) != null, "something wrong");
    }

    [Test]
    public void WhoWinsWithTheLastHeartIsPraised()
    {
        using var game = HeadlessGame.Start("Slice", grade: Grade.First);
        var manager = Stage.FindFirst<GameManager>()!;
        while (!manager.pIsLastLife)
            Cut(game, false);
        manager.m_WinScore = 2;
        Cut(game, true);
        Cut(game, true);
        game.RunUntil(() => Speech.IsSaying(manager._CorrectVO._Clips), "the praise");
    }

    /// <summary>The introduction is spoken again before the first question.</summary>
    [Test]
    public void AnotherTryBeginsWithAllHearts()
    {
        using var game = HeadlessGame.Start("Slice", grade: Grade.First);
        var manager = Stage.FindFirst<GameManager>()!;
        Cut(game, false);
        manager.OnPlayAgain();
        game.Run(1);
        Assert.That(manager.m_UIHUD.m_LivesMenu, Is.All.Property("pAlpha").EqualTo(1));
        Assert.That(manager.m_UIHUD._HUDItems._QuestionGroup!.pVisible, Is.False, "the last question");
    }

    [Test]
    public void ATremblingHandIsHeardOnce()
    {
        using var game = HeadlessGame.Start("Slice", grade: Grade.First);
        game.RunUntil(() => !Stage.FindFirst<GameManager>()!.pIsGamePaused, "the first lantern");
        var heard = new HashSet<(SoundChannel, int)>();
        Finger.Press(new Vector2(500, 40));
        for (var tick = 0; tick < 4 * Clock.Rate; tick++)
        {
            Finger.Move(new Vector2(500 + tick, 40 + 16 * MathF.Sin(tick)), 1);
            heard.UnionWith(
                from pool in SoundChannel.pChannelPools
                from channel in pool.pChannels
                where channel.pClipName == "whoosh"
                select (channel, channel.pUse)
            );
        }
        Assert.That(heard, Has.Count.EqualTo(1));
    }

    /// <summary>The strokes are long, late and in any direction, while another finger rests on the screen.</summary>
    [Test]
    public void WhoKnowsTheAnswersWinsWithAClumsyHand([Values(Grade.First, Grade.Second)] Grade grade)
    {
        using var game = HeadlessGame.Start("Slice", grade: grade);
        var manager = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => !manager.pIsGamePaused, "the first lantern");
        Finger.Press(new Vector2(20, 300), 1);
        while (true)
        {
            game.RunUntil(
                () => manager.FindMove(true) != null || Stage.FindFirst<UIRewardsDBZVQ>() is { pVisible: true },
                "a right lantern or the reward"
            );
            if (manager.FindMove(true) is not { } move)
                return;
            var place = Finger.Place(move.What);
            game.Run(.3f);
            var (x, y) = MathF.SinCos(Chance.Range(0, MathF.Tau));
            game.Drag(place - new Vector2(x, y) * 130, place + new Vector2(x, y) * 130, .25f);
        }
    }

    [Test]
    public void AFingerThatIsThereBeforeTheLanternsCutsThem()
    {
        using var game = HeadlessGame.Start("Slice", grade: Grade.First);
        var manager = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => manager.m_CountDown.IsActive, "the countdown");
        Finger.Press(new Vector2(640, 20));
        game.RunUntil(() => manager.FindMove(true) != null, "a right lantern");
        game.Run(.3f);
        var place = Finger.Place(manager.FindMove(true)!.Value.What);
        Finger.Move(place - new Vector2(150, 0));
        Finger.Move(place + new Vector2(150, 0));
        Assert.That(manager.m_UIHUD._Progress.FillAmount, Is.GreaterThan(0));
    }

    private static void Cut(HeadlessGame game, bool isRight)
    {
        var manager = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => manager.FindMove(isRight) != null, "a lantern");
        game.Tap(Finger.Place(manager.FindMove(isRight)!.Value.What));
    }
}
