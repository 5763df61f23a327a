namespace Zidaz.Tests;

using DEZidaz;
using DEZidaz.Content;
using ZVQMiniGames.MultipleChoice.CorkBoard;

public class CorkTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Cork");

    /// <summary>Young children are slow to let go, so a card has to react as soon as it is pressed.</summary>
    [Test]
    public void APressedCardShowsThatItWasTouched()
    {
        using var game = HeadlessGame.Start("Cork");
        var manager = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => manager.FindMove(true) != null, "the cards");
        game.Run(1);
        var card = Finger.Place(manager.FindMove(true)!.Value.What);
        Assert.That(Shade(), Is.EqualTo(1));
        Finger.Press(card);
        Assert.That(Shade(), Is.LessThan(.9f));

        float Shade() => Screen.Capture().GetPixel((int)card.X - 120, (int)card.Y).R;
    }

    /// <summary>"Two." says what was chosen. After another mistake, the things on the right card are counted one by one.</summary>
    [Test]
    public void ACardIsNamedOnceChosenAndCountedAfterTwoMistakes()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ", grade: Grade.Preschool);
        game.RunUntil(() => UserProductMap.pProductMapData != null, "the lessons");
        OrvaloContentManager.pSelectedGame = UserProductMap
            .pProductMapData!.All()
            .First(node => node.GameName == "Cork" && node.Skill![0].Id == "P.CN.1");
        ResourceManager.LoadLevel("Cork");
        game.RunUntil(() => Stage.FindFirst<GameManager>()?.FindMove(true) != null, "the cards");
        var manager = Stage.FindFirst<GameManager>()!;
        while (CountOf(FindCard(true)) < 2)
        {
            var question = manager.pQuestion;
            game.Tap(Finger.Place(FindCard(true).Owner));
            game.RunUntil(() => manager.pQuestion != question && manager.FindMove(true) != null, "the next question");
        }
        for (var mistake = 0; mistake < 2; mistake++)
        {
            game.RunUntil(() => manager.FindMove(false) != null && !Speech.pIsSpeaking, "another try");
            var card = FindCard(false);
            game.Tap(Finger.Place(card.Owner));
            game.RunUntil(() => IsSaying(CountOf(card)), "what was chosen");
        }
        game.RunUntil(() => manager.FindMove(true) != null, "the child's turn");
        for (var number = 1; number <= CountOf(FindCard(true)); number++)
        {
            game.RunUntil(() => IsSaying(number), $"{number}");
            Shots.Save($"counted-{number}");
            Assert.That(Stage.Find("Counted") != null, "the thing comes closer");
        }

        UIWidget FindCard(bool isRight) => manager.FindMove(isRight)!.Value.What.Get<UIWidget>()!;

        static int CountOf(UIWidget card) => int.Parse(((Answer)card.pData!).GetAttribute("Results")!.Split('-')[1]);

        static bool IsSaying(int number) => Speech.IsSaying(Library.Load<SoundClip>($"number-{number}"));
    }

    [Test]
    public void TheThirdMistakeEndsAQuestion()
    {
        using var game = HeadlessGame.Start("Cork");
        var manager = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => manager.pQuestion != null, "the question");
        var question = manager.pQuestion!;
        for (var mistake = 0; mistake < 3; mistake++)
        {
            game.RunUntil(() => manager.FindMove(false) != null, "another try");
            game.Tap(Finger.Place(manager.FindMove(false)!.Value.What));
            Assert.That(manager.FindMove(true), Is.Null, "first it hears what that was");
        }
        game.RunUntil(() => manager.pQuestion != question, "the next question");
        var told = question
            .pUserQuestionAnswer!.AnswerAttempts.Single()
            .Answers!.ConvertAll(detail =>
                question.Answers!.Single(answer => answer.Id == detail.AnswerID).IsCorrectAnswer
            );
        Assert.That(told, Is.EqualTo(new[] { false, false, false }));
    }
}
