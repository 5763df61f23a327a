namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames.PaintBy.Match;

public class PaintTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Paint");

    [TestCase("BtnLeaveGuide")]
    [TestCase("Pots/Viewport/Content/0")]
    public void AGuideCanBeLeft(string way)
    {
        using var game = HeadlessGame.Start("Paint");
        var manager = Stage.FindFirst<PaintByMatchManager>()!;
        game.RunUntil(() => manager.pAnswerWidgets.Exists(label => !label.pVisible), "places that blink");
        game.Tap(way);
        Assert.That(manager._TutorialManager == null);
        Assert.That(manager.pAnswerWidgets.TrueForAll(label => label.pVisible));
    }

    [Test]
    public void AGuideComesFirstAndThenAPotBlinksForWhoeverHesitates()
    {
        using var game = HeadlessGame.Start("Paint");
        var manager = Stage.FindFirst<PaintByMatchManager>()!;
        var screen = Stage.FindFirst<UIHUD>()!;
        game.RunUntil(() => manager.pAnswerWidgets.Exists(label => !label.pVisible), "places that blink");
        game.RunUntil(() => manager._TutorialManager == null, "the end of the guide");
        Assert.That(screen.pState, Is.EqualTo(WidgetState.INTERACTIVE));
        Assert.That(manager.pAnswerWidgets.TrueForAll(label => label.pVisible));
        game.RunUntil(() => screen._SwatchMenu.pSelectedWidget != null, "a pot that blinks");
        Assert.That(manager.IsHintPlaying);
        Assert.That(manager.mSelectedSwatch, Is.EqualTo(-1), "the child still chooses itself");
        var pot = screen._SwatchMenu.pChildWidgets[1];
        game.Tap(Finger.Place(pot.Owner));
        Assert.That((manager.IsHintPlaying, manager.mSelectedSwatch), Is.EqualTo((false, 1)));
        while (manager.GetDestinationWidget(pot) is { } place)
            game.Tap(Finger.Place(place.Owner));
        game.RunUntil(() => manager.IsHintPlaying, "the next hint");
        Assert.That(manager.GetDestinationWidget(screen._SwatchMenu.pSelectedWidget!), Is.Not.Null, "a pot with work");
    }

    [Test]
    public void APotThatIsDraggedToItsPlacePaintsIt()
    {
        using var game = HeadlessGame.Start("Paint");
        var manager = Stage.FindFirst<PaintByMatchManager>()!;
        game.RunUntil(() => manager.pAnswerWidgets.Count > 0, "the picture");
        var pot = Stage.FindFirst<UIHUD>()!._SwatchMenu.pChildWidgets[1];
        var place = manager.GetDestinationWidget(pot)!;
        Finger.Press(Finger.Place(pot.Owner));
        Finger.Move(Finger.Place(place.Owner));
        Finger.Lift();
        Assert.That(manager.pAnswerWidgets, Does.Not.Contain(place));
        Assert.That(manager.mSelectedSwatch, Is.EqualTo(1));
    }

    [TestCase(false)]
    [TestCase(true)]
    public void APotInTheHandPaintsWhateverTheOtherHandDoesWithAnother(bool drags)
    {
        using var game = HeadlessGame.Start("Paint");
        var manager = Stage.FindFirst<PaintByMatchManager>()!;
        game.RunUntil(() => manager.pAnswerWidgets.Count > 0, "the picture");
        var pots = Stage.FindFirst<UIHUD>()!._SwatchMenu.pChildWidgets;
        var place = manager.GetDestinationWidget(pots[0])!;
        Finger.Press(Finger.Place(pots[0].Owner));
        Finger.Move(new Vector2(700, 400));
        Finger.Press(Finger.Place(pots[1].Owner), 1);
        if (drags)
            Finger.Move(Finger.Place(place.Owner), finger: 1);
        Finger.Lift(1);
        Assert.That(Stage.Find("Carried") != null);
        Finger.Move(Finger.Place(place.Owner));
        Finger.Lift();
        Assert.That(manager.pAnswerWidgets, Does.Not.Contain(place));
    }

    /// <summary>A label can be wider than its part of the picture, such as the petal of a flower.</summary>
    [Test]
    public void ALabelCanBeTappedAtItsEdge()
    {
        using var game = HeadlessGame.Start("Paint", grade: Grade.First);
        var manager = Stage.FindFirst<PaintByMatchManager>()!;
        game.RunUntil(() => manager.pAnswerWidgets.Count > 0, "the picture");
        game.Run(.1f);
        while (manager.pAnswerWidgets is [var label, ..])
        {
            game.Tap(Finger.Place("Pots/Viewport/Content/" + label.Name));
            game.Tap(Finger.Place(label.Owner) - new Vector2(label.pRectTransform!.Size.X * .4f, 0));
            Assert.That(manager.pAnswerWidgets, Does.Not.Contain(label));
        }
    }

    [Test]
    public void WhoeverTouchesTheFinishedPictureMakesNoMistake()
    {
        using var game = HeadlessGame.Start("Paint");
        var manager = Stage.FindFirst<PaintByMatchManager>()!;
        game.RunUntil(() => manager.pAnswerWidgets.Count > 0, "the picture");
        var places = manager.pAnswerWidgets.ConvertAll(label => Finger.Place(label.Owner));
        while (manager.pAnswerWidgets is [var label, ..])
        {
            game.Tap(Finger.Place("Pots/Viewport/Content/" + label.Name));
            game.Tap(Finger.Place(label.Owner));
        }
        places.ForEach(game.Tap);
        Assert.That(
            Stage
                .FindFirst<OrvaloContentManager>()!
                .pUserAnswer.UserQuestionAnswers.Sum(question =>
                    question.AnswerAttempts.Sum(attempt => attempt.Answers!.Count)
                ),
            Is.EqualTo(places.Count)
        );
    }

    /// <summary>A question that a quick child has cut off comes again in the next pause, but not once everything is painted.</summary>
    [Test]
    public void NothingIsAskedBesideAFinishedPicture()
    {
        using var game = HeadlessGame.Start("Paint");
        var manager = Stage.FindFirst<PaintByMatchManager>()!;
        game.RunUntil(() => manager.pAnswerWidgets.Count > 0 && Speech.pIsSpeaking, "the question");
        while (manager.pAnswerWidgets is [var label, ..])
        {
            game.Tap(Finger.Place("Pots/Viewport/Content/" + label.Name));
            game.Tap(Finger.Place(label.Owner));
        }
        game.RunUntil(() => !Speech.pIsSpeaking, "a pause");
        game.Run(2.2f);
        Assert.That(Speech.pIsSpeaking, Is.False);
    }

    [Test]
    public void TheWordsOfALaterPictureHaveOneSize()
    {
        using var game = HeadlessGame.Start("Paint", grade: Grade.Second);
        var manager = Stage.FindFirst<PaintByMatchManager>()!;
        game.RunUntil(() => manager.pAnswerWidgets.Count > 0, "the picture");
        while (manager.pAnswerWidgets is [var label, ..])
        {
            game.Tap(Finger.Place("Pots/Viewport/Content/" + label.Name));
            game.Tap(Finger.Place(label.Owner));
        }
        game.RunUntil(() => manager.pAnswerWidgets.Count > 0, "the next picture");
        game.Run(.1f);
        var words = manager.pAnswerWidgets.ConvertAll(label => label._Text!);
        Assert.That(words.Select(word => word.Content.Length).Distinct().Count(), Is.GreaterThan(1));
        Assert.That(words.Select(word => word.Arranged.Rows[0].Size).Distinct().Count(), Is.EqualTo(1));
    }

    [Test]
    public void TheHandHelpsAfterTheSecondMistake()
    {
        using var game = HeadlessGame.Start("Paint");
        var manager = Stage.FindFirst<PaintByMatchManager>()!;
        game.RunUntil(() => manager.pAnswerWidgets.Count > 0, "the picture");
        game.Tap(Finger.Place("Pots/Viewport/Content/0"));
        var wrong = Finger.Place(manager.FindMove(false)!.Value.What);
        game.Tap(wrong);
        game.Run(1);
        Assert.That(manager._HintManager!._AnimObject!.IsActive, Is.False);
        game.Tap(wrong);
        game.Run(1);
        Assert.That(manager._HintManager._AnimObject.IsActive);
    }

    [Test]
    public void TheSpeakerRepeatsWhatToFindForTheChosenColor()
    {
        using var game = HeadlessGame.Start("Paint");
        var manager = Stage.FindFirst<PaintByMatchManager>()!;
        game.RunUntil(() => manager.pAnswerWidgets.Count > 0, "the picture");
        game.Tap(Finger.Place("Pots/Viewport/Content/1"));
        game.RunUntil(() => !Speech.pIsSpeaking, "the end of the question");
        game.Tap("Hud/BtnSpeaker");
        var question = Stage.FindFirst<OrvaloContentManager>()!.pQuestionResponse!.Rounds![0].Questions![1];
        Assert.That(Speech.IsSaying([.. question.GetVOs()]));
    }

    [Test]
    public void AFingerOnTheFarSideOfALineMeansThePartThatIsWanted()
    {
        using var game = HeadlessGame.Start("Paint");
        var manager = Stage.FindFirst<PaintByMatchManager>()!;
        game.RunUntil(() => manager.pAnswerWidgets.Count > 0, "the picture");
        var pot = Stage.FindFirst<UIHUD>()!._SwatchMenu.pChildWidgets[1];
        game.Tap(Finger.Place(pot.Owner));
        var place = manager.GetDestinationWidget(pot)!;
        var picture = (Texture)manager._OutlineImageObj.Texture!;
        var point = (Vector2)place.pData! + new Vector2(0, picture.Height);
        while (!IsLine())
            point.Y--;
        while (IsLine())
            point.Y--;
        point.Y++;
        manager.OnImageWidgetClicked(
            point * manager._OutlineImageObj.Rect.Size / new Vector2(picture.Width, picture.Height)
        );
        Assert.That(manager.pAnswerWidgets, Does.Not.Contain(place));

        bool IsLine() => manager.FindColorOnPixelPos(point, picture).R == 0;
    }
}
