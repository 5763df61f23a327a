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

    /// <summary>A tap ends the praise, and a child who is slow to let go still has its finger on the card when the next question comes.</summary>
    [Test]
    public void TheNextQuestionIsNotAnsweredByLettingGo()
    {
        using var game = HeadlessGame.Start("Cork");
        var manager = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => manager.FindMove(true) != null, "the cards");
        var (question, card) = (manager.pQuestion, Finger.Place(manager.FindMove(true)!.Value.What));
        game.Tap(card);
        game.RunUntil(() => Speech.IsSaying(manager._CorrectVO._Clips), "the praise");
        Finger.Press(card);
        game.RunUntil(() => manager.pQuestion != question && manager.FindMove(true) != null, "the next question");
        game.Run(.3f);
        Finger.Lift();
        game.Run(.1f);
        Assert.That((manager.mMistakes.pTotal, manager.FindMove(true) != null), Is.EqualTo((0, true)));
        question = manager.pQuestion;
        game.Tap(Finger.Place(manager.FindMove(true)!.Value.What));
        game.RunUntil(() => Speech.IsSaying(manager._CorrectVO._Clips), "a new touch counts");
        Finger.Press(Finger.Place("BtnBack"));
        game.RunUntil(() => manager.pQuestion != question, "the next question");
        game.Run(.1f);
        Finger.Lift();
        game.RunUntil(() => Stage.Scene.Name != "Cork", "the way out, which means the same as before");
    }

    /// <summary>A child who has counted hears the number, and each time other words of praise: "Two. Super!" A tap goes on.</summary>
    [Test]
    public void EachRightCardIsNamedAndPraised()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ", grade: Grade.Preschool);
        game.RunUntil(() => UserProductMap.pProductMapData != null, "the lessons");
        OrvaloContentManager.pSelectedGame = UserProductMap
            .pProductMapData!.All()
            .First(node => node.GameName == "Cork" && node.Skill![0].Id == "P.CN.1");
        ResourceManager.LoadLevel("Cork");
        var praises = new List<SoundClip>();
        while (praises.Count < 3)
        {
            game.RunUntil(() => Stage.FindFirst<GameManager>()?.FindMove(true) != null, "the cards");
            var card = Stage.FindFirst<GameManager>()!.FindMove(true)!.Value.What;
            var count = ((Answer)card.Get<UIWidget>()!.pData!).GetAttribute("Results")!.Split('-')[1];
            var place = Finger.Place(card);
            game.Tap(place);
            game.RunUntil(() => Speech.IsSaying(Library.Load<SoundClip>($"number-{count}")), "the number");
            var words = Stage.FindFirst<GameManager>()!._CorrectVO._Clips;
            game.RunUntil(() => Speech.IsSaying(words), "the praise");
            praises.Add(Array.Find(words, clip => Speech.IsSaying(clip))!);
            game.Run(.3f);
            Assert.That(Speech.IsSaying(words));
            game.Tap(place);
            Assert.That(Speech.IsSaying(words), Is.False, "a quick child needn't wait for its end");
        }
        Assert.That(praises, Is.Unique);
    }

    [Test]
    public void TheThirdMistakeEndsAQuestion()
    {
        using var game = HeadlessGame.Start("Cork");
        var manager = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => manager.pQuestion != null, "the question");
        var question = manager.pQuestion!;
        game.Run(.5f);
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
