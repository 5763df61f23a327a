namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames.Crates.Balloons;

public class BasketsTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Baskets");

    [Test]
    public void EndsInEveryYear([Values(Grade.Kindergarten, Grade.First, Grade.Second)] Grade grade) =>
        GamePlayer.Play(Play.Right, "Baskets", grade);

    [Test]
    public void AQuestionThatIsLeftOverHoldsNobodyUp()
    {
        using var game = HeadlessGame.Start("Baskets");
        var manager = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => manager.FindMove(true) != null, "the things");
        var questions = manager._ContentManager.pQuestionResponse!.Rounds![0].Questions!;
        questions.RemoveRange(3, questions.Count - 3);
        manager.DisplayNextQuestion();
        game.RunUntil(() => Stage.FindFirst<UIRewardsDBZVQ>() is { pVisible: true }, "the reward");
    }

    [Test]
    public void AThingCanBeDroppedBeforeItsBasketIsThere()
    {
        using var game = HeadlessGame.Start("Baskets");
        var manager = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => manager.FindMove(true) != null, "the things");
        var (thing, basket) = manager.FindMove(true)!.Value;
        game.Drag(Finger.Place(thing), Finger.Place(basket!) with { Y = 300 }, .1f);
        Assert.That(thing.Get<UIWidget>()!.pVisible, Is.False);
    }

    /// <summary>The first thing passes below the left basket on its way to the right one.</summary>
    [Test]
    public void AThingThatHasHardlyBeenLiftedIsInNoBasket()
    {
        using var game = HeadlessGame.Start("Baskets");
        var manager = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => manager.FindMove(true) != null, "the things");
        game.Run(2);
        var thing = manager._UIMain._Answers[0];
        var from = Finger.Place(thing.Owner);
        game.Drag(from, Vector2.Lerp(from, Finger.Place(manager._UIMain._Questions[1].Owner), .2f));
        Assert.That((thing.pVisible, manager.mMistakes.pTotal), Is.EqualTo((true, 0)));
    }

    /// <summary>The child has cut off the task by going on. The next one is spoken anyway, and mustn't be repeated for that.</summary>
    [Test]
    public void TheNextTaskIsExplainedOnce()
    {
        using var game = HeadlessGame.Start("Baskets");
        var manager = Stage.FindFirst<GameManager>()!;
        game.Run(3);
        Move(false);
        var voice = SoundChannel.FindChannel(Speech.Pool, "VOChannel")!;
        game.RunUntil(IsExplained, "the task");
        var question = manager._ContentManager.pQuestionResponse!.Rounds![0].Questions![2];
        while (manager._UIMain._Questions[0].pData != question)
            Move(true);
        game.RunUntil(IsExplained, "the next task");
        Assert.That(manager.pIsCutOff, Is.False);

        bool IsExplained() => voice.pClipName?.StartsWith("game-baskets", StringComparison.Ordinal) == true;

        void Move(bool isRight)
        {
            game.RunUntil(() => manager.FindMove(isRight) != null, "the things");
            var (thing, basket) = manager.FindMove(isRight)!.Value;
            game.Drag(Finger.Place(thing), Finger.Place(basket!));
        }
    }

    [Test]
    public void AHeldThingPassesInFrontOfTheOthers()
    {
        using var game = HeadlessGame.Start("Baskets");
        var manager = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => manager.FindMove(true) != null, "the things");
        var things = manager._UIMain._Answers;
        Finger.Press(Finger.Place(things[0].Owner));
        Finger.Move(Finger.Place(things[1].Owner));
        Assert.That(things.MaxBy(thing => thing.Owner.SiblingIndex), Is.EqualTo(things[0]));
    }

    /// <summary>A tapped thing stays picked up; the light bulb puts it back before the hint starts.</summary>
    [Test]
    public void HelpBeginsWhereTheThingLies()
    {
        using var game = HeadlessGame.Start("Baskets");
        var manager = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => manager.FindMove(true) != null, "the things");
        game.Run(2);
        var thing = manager.FindMove(true)!.Value.What;
        var home = Finger.Place(thing);
        game.Tap(home);
        game.Run(1);
        game.Tap("BtnHelp");
        var hints = manager._HintManager!;
        game.RunUntil(() => hints._CursorObject!.Active || hints._AnimObject!.Active, "the hand");
        var hand = (hints._CursorObject!.Active ? hints._CursorObject : hints._AnimObject!).Transform.Position;
        Assert.That(Vector2.Distance(new Vector2(hand.X, hand.Y), home), Is.LessThan(40));
    }

    /// <summary>After three mistakes one basket fades, and with it what belongs there.</summary>
    [Test]
    public void NothingIsLeftWithoutItsBasket()
    {
        using var game = HeadlessGame.Start("Baskets");
        var manager = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => manager.FindMove(true) != null, "the things");
        game.Run(2);
        for (var mistake = 0; mistake < 3; mistake++)
        {
            var (thing, basket) = manager.FindMove(false)!.Value;
            game.Drag(Finger.Place(thing), Finger.Place(basket!));
            game.RunUntil(() => !Speech.pIsSpeaking, "the end of the comfort");
            game.Run(2);
        }
        var sky = manager._UIMain;
        Assert.That(sky._Questions.Count(IsFaded), Is.EqualTo(1));
        foreach (var thing in sky._Answers)
        {
            var isLeft = !IsFaded(sky._Questions.Single(basket => UIMain.Belongs(thing, basket)));
            Assert.That((!IsFaded(thing), thing.pState == WidgetState.INTERACTIVE), Is.EqualTo((isLeft, isLeft)));
        }
        var (next, place) = manager.FindMove(true)!.Value;
        game.Drag(Finger.Place(next), Finger.Place(place!));
        Assert.That(sky._Answers.Concat(sky._Questions).Any(IsFaded), Is.False, "after a right answer");
        Assert.That(sky._Answers, Is.All.Property("pState").EqualTo(WidgetState.INTERACTIVE));

        static bool IsFaded(UIWidget widget) => widget.Get<CanvasGroup>().OrNull() is { Alpha: < 1 };
    }

    /// <summary>The cloud stays silent while the balloons ask their questions.</summary>
    [Test]
    public void TheCloudSaysWhatIsToBeDone()
    {
        using var game = HeadlessGame.Start("Baskets");
        var sky = Stage.FindFirst<UIMain>()!;
        game.RunUntil(() => sky._Answers[0].pVisible, "the things");
        game.Run(3);
        foreach (var isSilent in new[] { false, true })
        {
            if (isSilent)
                game.RunUntil(() => !Speech.pIsSpeaking, "silence");
            game.Tap("Cloud");
            Assert.That(Speech.IsSaying(sky._CloudVO), Is.EqualTo(isSilent));
        }
    }
}
