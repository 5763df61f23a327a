namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames.TraceMode;
using ZVQMiniGames.TraceMode.Savandra;

public class TraceTests
{
    [Test]
    public void AlwaysEnds([Values] Play way)
    {
        // The impatient child taps along the line instead of dragging.
        if (way == Play.Impatiently)
            GamePlayer.Play(way, "Trace");
        else
            GamePlayer.Play(way, "Trace", Trace<UiTraceMode>);
    }

    [Test]
    public void AFingerHelpsWhoeverLosesTheWay()
    {
        using var game = HeadlessGame.Start("Trace");
        var screen = SkipGuide(game);
        var points = screen.GetCurrentStepMarkerList();
        for (var i = 0; i < 3; i++)
        {
            Finger.Press(Finger.Place(screen._StartMarker.Owner));
            foreach (var point in points.Take(points.Count / 2 + 1).ToArray())
                Finger.Move(Finger.Place(point.Owner), 4);
            Finger.Move(new Vector2(300, 40), 4);
            Assert.That(screen.pNextMarkerIndex, Is.EqualTo(1), "off the line the stroke begins again");
            Finger.Lift();
        }
        Assert.That(screen._AnimatedFingerUI.pVisible);
        game.RunUntil(() => !screen._AnimatedFingerUI.pVisible, "the end of the help");
        Assert.That(screen.pNextMarkerIndex, Is.GreaterThan(points.Count / 4));
    }

    [TestCase('a', true)]
    [TestCase('g', true)]
    [TestCase('q', true)]
    [TestCase('d', false)]
    public void TheLineMayTurnWhereItHasClosedTheLoop(char letter, bool isDone)
    {
        using var game = HeadlessGame.Start("Trace");
        var screen = SkipGuide(game);
        screen.SetCase(false);
        screen.ShowLetter(letter);
        game.Run(1);
        var points = screen.GetCurrentStepMarkerList().ConvertAll(point => Finger.Place(point.Owner));
        var turn = Enumerable
            .Range(5, points.Count)
            .First(i => points[i + 1].Y < points[i].Y && points[i].Y > points[i - 1].Y);
        // Around, back to the beginning, and down at once.
        Finger.Press(points[0]);
        foreach (var point in points[1..turn].Where(point => point.X < points[turn].X - 5 || point.Y < points[0].Y))
            Finger.Move(point, 2);
        Finger.Move(points[0] with { X = points[turn].X }, 4);
        foreach (var point in points[turn..].Where(point => point.Y < points[0].Y))
            Finger.Move(point, 2);
        Finger.Lift();
        Assert.That(screen.pTracingAnalyticsData, isDone ? Is.Empty : Is.Not.Empty);
    }

    [Test]
    public void WhoeverTurnsTooEarlyOrGoesTooFarIsStillOnTheLine(
        [Values('m', 'B', 'W')] char letter,
        [Values(-45, 45)] int past
    )
    {
        using var game = HeadlessGame.Start("Trace");
        var screen = SkipGuide(game);
        screen.SetCase(char.IsUpper(letter));
        screen.ShowLetter(letter);
        game.Run(1);
        while (screen.pState == WidgetState.INTERACTIVE)
        {
            var points = screen.GetCurrentStepMarkerList().ConvertAll(point => Finger.Place(point.Owner));
            Finger.Press(points[0]);
            for (var i = 1; i < points.Count; i++)
            {
                var way = points[i] - points[i - 1];
                var isTurn = i + 1 < points.Count && Vector2.Dot(way, points[i + 1] - points[i]) < 0;
                Finger.Move(isTurn ? points[i] + Vector2.Normalize(way) * past : points[i], 2);
            }
            Finger.Lift();
            Assert.That(screen.pTracingAnalyticsData, Is.Empty);
        }
    }

    [TestCase('d', 0, -100, Description = "the friend's head covers the rest of the stem")]
    [TestCase('u', 0, -100)]
    [TestCase('w', 20, 25)]
    [TestCase('W', 20, 25)]
    public void WhoeverMissesTheTopIsStillOnTheLine(char letter, int right, int up)
    {
        using var game = HeadlessGame.Start("Trace");
        var screen = SkipGuide(game);
        screen.SetCase(char.IsUpper(letter));
        screen.ShowLetter(letter);
        game.Run(1);
        var points = screen.GetCurrentStepMarkerList().ConvertAll(point => Finger.Place(point.Owner));
        var top = points.Max(point => point.Y) + up;
        Finger.Press(points[0]);
        foreach (var point in points)
            Finger.Move(new Vector2(point.X + right, Math.Min(point.Y + Math.Max(up, 0), top)), 4);
        Finger.Lift();
        Assert.That(screen.pTracingAnalyticsData, Is.Empty);
        Assert.That(screen.pState, Is.EqualTo(WidgetState.NOT_INTERACTIVE), "the letter is done");
    }

    [Test]
    public void WhoStopsAtTheLastPointThatCanBeSeenIsDone([Values('b', 'p', 'o', 'O', '6')] char letter)
    {
        using var game = HeadlessGame.Start("Trace");
        var screen = SkipGuide(game);
        screen.SetCase(char.IsUpper(letter));
        screen.ShowLetter(letter);
        game.Run(1);
        var points = screen.GetCurrentStepMarkerList().ConvertAll(point => Finger.Place(point.Owner));
        Finger.Press(points[0]);
        foreach (var point in points[..^1])
            Finger.Move(point, 4);
        Assert.That(screen.pState, Is.EqualTo(WidgetState.INTERACTIVE), "the finger may go on to the end");
        Finger.Lift();
        game.Run(.1f);
        Assert.That(screen.pState, Is.EqualTo(WidgetState.NOT_INTERACTIVE));
    }

    /// <summary>The pet stands with its feet on the line, and its head and ears are beside it.</summary>
    [TestCase(0, 130)]
    [TestCase(65, 95)]
    [TestCase(-65, 95)]
    public void ThePetCanBePickedUpByItsHead(int right, int up)
    {
        using var game = HeadlessGame.Start("Trace");
        var screen = SkipGuide(game);
        screen.ShowLetter('l');
        game.Run(1);
        var points = screen.GetCurrentStepMarkerList().ConvertAll(point => point.GetScreenPosition());
        for (var half = 0; half < 2; half++)
        {
            var feet = screen._StartMarker.GetScreenPosition();
            game.Tap(feet + new Vector2(right, up));
            Assert.That(
                screen._StartMarker.GetScreenPosition(),
                Is.EqualTo(feet),
                "a tap doesn't take it off the line"
            );
            Finger.Press(feet + new Vector2(right, up));
            foreach (var point in points.Skip(half * points.Count / 2).Take(points.Count / 2 + 1))
                Finger.Move(point, 6);
            Finger.Lift();
        }
        Assert.That(screen.pTracingAnalyticsData, Is.Empty);
        Assert.That(screen.pState, Is.EqualTo(WidgetState.NOT_INTERACTIVE), "the letter is done");
    }

    [Test]
    public void TheDotOfAnIIsTapped()
    {
        using var game = HeadlessGame.Start("Trace");
        var screen = SkipGuide(game);
        screen.SetCase(false);
        screen.ShowLetter('i');
        game.Run(1);
        Trace<UiTraceMode>(game, true);
        Assert.That(screen.FindMove(), Is.EqualTo((screen._StartMarker.Owner, (SceneObject?)null)));
        game.RunUntil(() => Stage.Find("Pointer") is { IsActive: true }, "a hand that taps");
        game.Tap(Finger.Place(screen._StartMarker.Owner));
        Assert.That(screen.FindMove(), Is.Null, "the letter is done");
    }

    [Test]
    public void ATapOnTheFriendTracesNothingWhereTheLineComesBack([Values('o', 'a')] char letter)
    {
        using var game = HeadlessGame.Start("Trace");
        var screen = SkipGuide(game);
        screen.ShowLetter(letter);
        game.Run(1);
        game.Tap(screen._StartMarker.GetScreenPosition());
        Assert.That(screen._AnimatedFingerUI.pVisible, Is.False);
    }

    /// <summary>The pet would cover what is left of the line.</summary>
    [Test]
    public void ATapOnThePointBeforeTheLastFinishesTheLine()
    {
        using var game = HeadlessGame.Start("Trace");
        var screen = SkipGuide(game);
        screen.ShowLetter('c');
        game.Run(2);
        var stroke = screen.GetCurrentStepMarkerList();
        LeadTo(game, screen, stroke.Count - 2);
        game.Run(2);
        Assert.That(screen.GetCurrentStepMarkerList() != stroke || screen.pState != WidgetState.INTERACTIVE);
    }

    /// <summary>The child would learn no letter.</summary>
    [Test]
    public void ATapOnTheLastPointDoesNotWriteTheWholeLetter()
    {
        using var game = HeadlessGame.Start("Trace");
        var screen = SkipGuide(game);
        screen.ShowLetter('s');
        game.Run(2);
        var stroke = screen.GetCurrentStepMarkerList();
        game.Tap(Finger.Place(stroke[^1].Owner));
        game.Run(4);
        Assert.That(screen.pNextMarkerIndex, Is.InRange(1, stroke.Count / 2));
    }

    /// <summary>Taps a point until the pet has come there.</summary>
    private static void LeadTo(HeadlessGame game, UILetterTrace screen, int goal)
    {
        var stroke = screen.GetCurrentStepMarkerList();
        for (
            var taps = 0;
            taps < 5 && screen.GetCurrentStepMarkerList() == stroke && screen.pNextMarkerIndex <= goal;
            taps++
        )
        {
            game.Tap(Finger.Place(stroke[goal].Owner));
            game.Run(2);
        }
    }

    /// <summary>Above the pet, only the point after the next one can be seen.</summary>
    [Test]
    public void ATapOnAPointRightAboveThePetCounts()
    {
        using var game = HeadlessGame.Start("Trace");
        var screen = SkipGuide(game);
        screen.SetCase(true);
        screen.ShowLetter('u');
        game.Run(2);
        var points = screen.GetCurrentStepMarkerList();
        var rising = points.Count - 5;
        foreach (var goal in new[] { rising, rising + 2 })
        {
            LeadTo(game, screen, goal);
            Assert.That(screen.pNextMarkerIndex, Is.GreaterThan(goal));
        }
    }

    [TestCase('m', false)]
    [TestCase('w', true)]
    public void AnArrowEndsWhereTheLineRunsBackInItsOwnLane(char letter, bool isWhole)
    {
        using var game = HeadlessGame.Start("Trace");
        var screen = SkipGuide(game);
        screen.ShowLetter(letter);
        game.RunUntil(() => Stage.FindFirst<HintArrowScript>() != null, "an arrow");
        var end = Stage.FindFirst<HintArrowScript>()!.Get<AnimPositionBezier>()!._Keys[^1]._StartPoint;
        var last = screen.GetCurrentStepMarkerList()[^1].Transform.Position;
        Assert.That(Vector3.Distance(end, last with { Z = 0 }) < 1, Is.EqualTo(isWhole));
    }

    [Test]
    public void NoTwoPointsOverlapAfterAMistakeEither()
    {
        using var game = HeadlessGame.Start("Trace");
        var screen = SkipGuide(game);
        screen.ShowLetter('m');
        game.Run(5);
        var shown = CountShown();
        Finger.Press(Finger.Place(screen._StartMarker.Owner));
        foreach (var point in screen.GetCurrentStepMarkerList().Take(10).ToArray())
            Finger.Move(Finger.Place(point.Owner), 4);
        Finger.Move(new Vector2(300, 40), 4);
        Finger.Lift();
        Assert.That(screen.pNextMarkerIndex, Is.EqualTo(1), "the stroke begins again");
        game.Run(5);
        Assert.That(CountShown(), Is.EqualTo(shown));

        int CountShown() => screen.GetCurrentStepMarkerList().Count(point => point.pVisible);
    }

    [TestCase("no points")]
    [TestCase("[]")]
    [TestCase("""[{"x":1}]""")]
    public void AStrokeThatCantBeReadIsLeftOut(string line)
    {
        using var game = HeadlessGame.Start("Trace");
        var screen = SkipGuide(game);
        var question = Stage.FindFirst<OrvaloContentManager>()!.pQuestionResponse!.Rounds![0].Questions![0];
        question.Attributes =
        [
            new DEZidaz.Content.Attribute { Key = "Line 1", Value = line },
            new DEZidaz.Content.Attribute
            {
                Key = "Line 2",
                Value = """[{"x":9,"y":9},{"x":99,"y":9},{"x":99,"y":99}]""",
            },
        ];
        screen.Init(question);
        game.Run(1);
        Assert.That(screen.GetCurrentStepMarkerList(), Has.Count.EqualTo(3));
    }

    [Test]
    public void TheSecondTimeOnlyTheBeginningIsShownAndEachBringsAStar()
    {
        using var game = HeadlessGame.Start("Trace", grade: Grade.Kindergarten);
        var screen = SkipGuide(game);
        var first = screen._UIShape.pTexture;
        var wasHidden = false;
        var isAskedAgain = false;
        var mostStars = 0;
        for (var i = 0; i < 200 && screen._UIShape.pTexture == first; i++)
        {
            game.Run(.4f);
            wasHidden |=
                screen.pState == WidgetState.INTERACTIVE
                && screen.GetCurrentStepMarkerList().TrueForAll(point => !point.pVisible);
            mostStars = Math.Max(
                mostStars,
                new[] { "BtnStarLevel1", "BtnStarLevel2" }.Count(star =>
                    screen.FindWidget(star)!.pSprite == screen._StarSprites._CompletedStar
                )
            );
            if (!isAskedAgain && mostStars == 1 && screen.pState == WidgetState.INTERACTIVE)
            {
                game.RunUntil(() => !Speech.pIsSpeaking, "silence");
                game.Tap("BtnSpeaker");
                isAskedAgain = Speech.pIsSpeaking;
            }
            Trace<UiTraceMode>(game, true);
        }
        using (Assert.EnterMultipleScope())
        {
            Assert.That(wasHidden);
            Assert.That(isAskedAgain, "the loudspeaker says what to do");
            Assert.That(mostStars, Is.EqualTo(2));
            Assert.That(screen._UIShape.pTexture != first);
        }
    }

    [Test]
    public void TheQuestionDoesntCutOffTheHelp()
    {
        using var game = HeadlessGame.Start("Trace");
        SkipGuide(game);
        game.RunUntil(() => Speech.pIsSpeaking, "the question");
        game.RunUntil(() => !Speech.pIsSpeaking, "the pause before its second sentence");
        game.Tap("BtnHelp");
        game.Run(1);
        Assert.That(Speech.IsSaying(Library.Load<SoundClip>("game-trace")));
    }

    /// <summary>The song after the first line takes as long as the pause after which the hand comes.</summary>
    [Test]
    public void WhoHasHadHelpCanTryTheNextLineAlone()
    {
        using var game = HeadlessGame.Start("Trace", grade: Grade.Kindergarten);
        var screen = SkipGuide(game);
        var hand = Stage.FindFirst<ZVQMiniGames.HintManager>()!._CursorObject!;
        game.Run(7);
        game.Tap("BtnHelp");
        game.RunUntil(() => hand.IsActive, "the hand");
        game.Run(3);
        while (screen.pState == WidgetState.INTERACTIVE)
            Trace<UiTraceMode>(game, true);
        game.RunUntil(() => screen.pState == WidgetState.INTERACTIVE, "the next line");
        game.Run(2);
        Assert.That(hand.IsActive, Is.False);
    }

    /// <summary>The hand that comes after many useless taps isn't stopped by just any touch.</summary>
    [Test]
    public void WhoDrawsTheLineNoLongerSeesTheHand()
    {
        using var game = HeadlessGame.Start("Trace");
        var screen = SkipGuide(game);
        var hand = Stage.FindFirst<ZVQMiniGames.HintManager>()!._CursorObject!;
        for (var tap = 0; tap < 30 && !hand.IsActive; tap++)
        {
            game.Tap(new Vector2(130, 30));
            game.Run(.4f);
        }
        Finger.Press(Finger.Place(screen._StartMarker.Owner));
        Assert.That(hand.IsActive, "it waits for progress");
        Finger.Move(Finger.Place(screen.GetCurrentStepMarkerList()[1].Owner));
        Assert.That(hand.IsActive, Is.False);
    }

    [Test]
    public void LettersAreFollowedByASongAndARhymeInTurn()
    {
        using var game = HeadlessGame.Start("Trace", grade: Grade.Kindergarten);
        var screen = SkipGuide(game);
        for (var time = 0; time < 4; time++)
        {
            while (screen.pState == WidgetState.INTERACTIVE)
                Trace<UiTraceMode>(game, true);
            var clip = time % 2 == 0 ? screen._UIShape._SongVO : screen._UIShape._PoemVO;
            game.RunUntil(() => Speech.IsSaying([clip!]), $"{clip!.Name}");
            game.RunUntil(() => screen.pState == WidgetState.INTERACTIVE, "the next letter");
        }
    }

    [Test]
    public void OnlyTwoTapsInARowBesideTheMarkerCountAsAWrongTrace()
    {
        using var game = HeadlessGame.Start("Trace");
        var screen = SkipGuide(game);
        game.Tap(new Vector2(300, 40));
        game.Run(1);
        Assert.That(screen.pTracingAnalyticsData, Is.Empty);
        game.Tap(new Vector2(300, 40));
        game.Tap(new Vector2(300, 40));
        Assert.That(screen.pTracingAnalyticsData["LEVEL2"], Is.EqualTo(1));
        Finger.Press(screen._StartMarker.GetScreenPosition());
        for (var time = 0; time < 2; time++)
        {
            Finger.Press(new Vector2(300, 40), 1);
            Finger.Lift(1);
        }
        Assert.That(screen._StartMarker.pIsAttachedToPointer, "the other hand doesn't interrupt the one that traces");
    }

    [TestCase("TM next", true)]
    [TestCase("tm ltr b", true)]
    [TestCase("TM ltr B", true)]
    [TestCase("TM ltr bb", false)]
    [TestCase("TM ltr", false)]
    public void TheConsoleChoosesWhatIsTraced(string command, bool isHeard)
    {
        using var game = HeadlessGame.Start("Trace");
        var screen = SkipGuide(game);
        var first = screen._UIShape.pTexture;
        Assert.That(ZVConsole.Execute(command));
        game.Run(1);
        Assert.That(screen._UIShape.pTexture != first, Is.EqualTo(isHeard));
        Assert.That(screen.GetCurrentStepMarkerList().Count, Is.GreaterThan(1));
    }

    [Test]
    public void ATapCollectsAStickerOfTheSheet()
    {
        using var game = HeadlessGame.Start("TraceStickers");
        Assert.That(
            Stage.Find("Letter")!.Get<UiTraceLetter>()!.GetSize(isUpperCase: false).X,
            Is.GreaterThan(0),
            "as large as the capital, for it has no picture of its own"
        );
        game.Tap("Bee");
        game.Run(1);
        Assert.That(Stage.Find("Bee") == null);
        Assert.That(Stage.Find("Flower") != null);
    }

    /// <summary>Skips the tutorial, in which a finger traces the first question.</summary>
    private static UiTraceMode SkipGuide(HeadlessGame game)
    {
        game.Tap("BtnSkip");
        var screen = Stage.FindFirst<UiTraceMode>()!;
        game.RunUntil(
            () => screen.pState == WidgetState.INTERACTIVE && screen._TutorialManager == null,
            "the child's turn"
        );
        return screen;
    }

    /// <summary>Drags the start marker along a stroke, or off the line. Returns false if there is nothing to trace now.</summary>
    internal static bool Trace<T>(HeadlessGame game, bool isRight)
        where T : UILetterTrace
    {
        var screen = Stage.FindFirst<T>();
        if (screen == null || !screen._StartMarker.pInteractableInHierarchy || !screen._StartMarker.pVisible)
            return false;
        Finger.Press(Finger.Place(screen._StartMarker.Owner));
        if (isRight)
            foreach (var point in screen.GetCurrentStepMarkerList().ToArray())
                Finger.Move(Finger.Place(point.Owner), 4);
        else
            Finger.Move(new Vector2(300, 40), 4);
        Finger.Lift();
        return true;
    }
}
