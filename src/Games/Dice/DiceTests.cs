namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames.Sequence.BoardGame;

public class DiceTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Dice", Grade.First);

    [Test]
    public void AnswersWithoutAPlaceComeLater()
    {
        using var game = HeadlessGame.Start("Dice", grade: Grade.First);
        var play = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => play.State == ControlState.DiceRoll, "the dice");
        var question = play.pQuestion;
        play.m_MaxAnswerToDisplay = 1;
        play.LoadQuestion();
        for (var i = 0; i < 200 && play.pQuestion == question; i++)
        {
            game.Run(GamePlayer.Pause);
            if (play.FindMove(true) is not { } move)
                continue;
            if (move.Where is { } leaf)
                game.Drag(Finger.Place(move.What), Finger.Place(leaf));
            else
                game.Tap(Finger.Place(move.What));
        }
        Assert.That(play.pQuestion, Is.Not.EqualTo(question));
    }

    [Test]
    public void ShowsByColourWhatBelongsThere()
    {
        using var game = HeadlessGame.Start("Dice", grade: Grade.First);
        var play = GoToGap(game);
        var (card, leaf) = play.FindMove(false)!.Value;
        var answer = card.Get<AnswerTile>()!;
        var tile = leaf!.Get<BoardTileContent>()!;
        var home = Finger.Place(card);
        Finger.Press(home);
        Finger.Move(Finger.Place(leaf));
        Assert.That(play.m_AnswerContentDummy.pData, Is.EqualTo(answer.pData), "left where it was taken");
        Assert.That(card.Parent!.Children[^1], Is.EqualTo(card), "in front of the others");
        Finger.Lift();
        game.Run(.2f);
        Assert.That(answer.m_ContentDisplayer.pTextColor, Is.EqualTo(play.m_WrongTileContentColor));
        game.Run(1.5f);
        Assert.That(answer.m_ContentDisplayer.pTextColor, Is.EqualTo(play.m_DefaultBoardTileContentColor));
        Assert.That(Vector2.Distance(Finger.Place(card), home), Is.LessThan(1), "slipped off");
        game.Drag(Finger.Place(play.FindMove(true)!.Value.What), Finger.Place(leaf));
        game.Run(.2f);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(tile.m_ContentDisplayer.pText, Is.Not.Empty);
            Assert.That(tile.m_ContentDisplayer.pTextColor, Is.EqualTo(play.m_QuestionContentColor));
            Assert.That(play.m_AnswerContentDummy.m_ContentDisplayer.Owner.Active, Is.False);
        }
    }

    /// <summary>The cards lie close below the lower leaves.</summary>
    [Test]
    public void AWrongCardThatIsLetGoBesideTheLeafIsNoAnswer()
    {
        using var game = HeadlessGame.Start("Dice", grade: Grade.First);
        var play = GoToGap(game);
        var (card, leaf) = play.FindMove(false)!.Value;
        game.Drag(Finger.Place(card), Finger.Place(leaf!) - new Vector2(0, 150));
        var color = card.Get<AnswerTile>()!.m_ContentDisplayer.pTextColor;
        Assert.That(color, Is.Not.EqualTo(play.m_WrongTileContentColor));
    }

    [Test]
    public void ACardIsReadOutOnce([Values] bool isQuestionOver)
    {
        using var game = HeadlessGame.Start("Dice", grade: Grade.First);
        var play = GoToGap(game);
        if (isQuestionOver)
            game.RunUntil(() => !Speech.pIsSpeaking, "the end of the question");
        var (card, leaf) = play.FindMove(true)!.Value;
        var name = card.Get<AnswerTile>()!.pData!._AudioClip;
        Finger.Press(Finger.Place(card));
        Finger.Move(Finger.Place(leaf!));
        game.Run(2);
        Finger.Lift();
        game.Run(.3f);
        Assert.That(play.State, Is.Not.EqualTo(ControlState.PlaceAnswer));
        Assert.That(Speech.IsSaying(name), Is.EqualTo(!isQuestionOver));
    }

    [Test]
    public void TheThirdMistakeBringsComfortAndThenTheAnswer()
    {
        using var game = HeadlessGame.Start("Dice", grade: Grade.First);
        var play = GoToGap(game);
        var gap = play.pCurrentTileToReach;
        for (var mistake = 0; mistake < 3; mistake++)
        {
            var (card, leaf) = play.FindMove(false)!.Value;
            game.Drag(Finger.Place(card), Finger.Place(leaf!));
            game.Run(1.5f);
        }
        var comfort = Library.Load<SoundClip>("comfort-11");
        Assert.That(Speech.IsSaying(comfort));
        game.RunUntil(() => !Speech.IsSaying(comfort), "its end");
        Assert.That(play.pCurrentTileToReach, Is.EqualTo(gap));
        game.RunUntil(() => play.pCurrentTileToReach != gap, "the next gap");
    }

    [Test]
    public void ATappedCardArrivesThoughAHintThatBeginsMeanwhileIsInterrupted()
    {
        using var game = HeadlessGame.Start("Dice", grade: Grade.First);
        var play = GoToGap(game);
        var gap = play.pCurrentTileToReach;
        game.Tap(Finger.Place(play.FindMove(true)!.Value.What));
        play.PlayHint();
        play.OnHintInterrupt();
        game.RunUntil(() => play.pCurrentTileToReach != gap, "the next gap");
    }

    /// <summary>A card in the hand would come back there for the next gap, on top of another card.</summary>
    [Test]
    public void ACardThatIsTappedTooLateIsLetGo()
    {
        using var game = HeadlessGame.Start("Dice", grade: Grade.First);
        var play = GoToGap(game);
        var other = play.FindMove(false)!.Value.What;
        var (card, leaf) = play.FindMove(true)!.Value;
        game.Drag(Finger.Place(card), Finger.Place(leaf!));
        game.Tap(Finger.Place(other));
        game.RunUntil(() => play.State == ControlState.DiceRoll, "the dice");
        Assert.That(Stage.FindFirst<UIWidgetDragDropController>()!.pSelectedWidget, Is.Null);
    }

    /// <summary>The frog reads out where it lands, which would cut off the question.</summary>
    [TestCase("BtnHelp", ExpectedResult = false)]
    [TestCase("BtnSpeaker", ExpectedResult = true)]
    public bool DuringTheHopsOnlyTheLoudspeakerRepeatsTheQuestion(string button)
    {
        using var game = HeadlessGame.Start("Dice", grade: Grade.First);
        var play = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => play.State == ControlState.DiceRoll, "the dice");
        game.Run(5);
        game.Tap(Finger.Place(play.FindMove(true)!.Value.What));
        game.Run(.5f);
        game.Tap(button);
        var isAsking = Speech.pIsSpeaking;
        game.RunUntil(() => play.State == ControlState.PlaceAnswer, "the gap");
        Assert.That(play.pIsCutOff, Is.False, "the other half doesn't follow later");
        return isAsking;
    }

    [Test]
    public void TheFrogHopsBelowTheUpperEdge()
    {
        using var game = HeadlessGame.Start("Dice", grade: Grade.First);
        game.RunUntil(() => Stage.FindFirst<GameManager>()!.State == ControlState.DiceRoll, "the dice");
        var frog = Stage.FindFirst<PlayerToken>()!;
        var highest = 0f;
        frog.MoveTo(int.MaxValue);
        for (var end = Clock.Game + 5; Clock.Game < end; Stage.Tick())
            highest = Math.Max(highest, frog.Transform.Position.Y + ((RectTransform)frog.Transform).SizeDelta.Y / 2);
        Assert.That(highest, Is.InRange(Screen.Height - 20, Screen.Height + 1));
    }

    private static GameManager GoToGap(HeadlessGame game)
    {
        var play = Stage.FindFirst<GameManager>()!;
        for (var i = 0; i < 100 && play.State != ControlState.PlaceAnswer; i++)
        {
            game.Run(1);
            if (play.State == ControlState.DiceRoll && play.FindMove(true) is { } roll)
                game.Tap(Finger.Place(roll.What));
        }
        game.Run(1);
        return play;
    }
}
