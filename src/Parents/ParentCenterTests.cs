namespace Zidaz.Tests;

using DEZidaz;
using DEZidaz.Content;
using DEZidaz.ParentCenter;

/// <summary>Tests of the progress report for parents, and of the way out of their area.</summary>
public class ParentCenterTests
{
    [Test]
    public void TheReportTellsWhatIsDone()
    {
        using var game = HeadlessGame.Start("ParentCenter");
        game.Run(1);
        var report = Stage.FindFirst<UIPackProgression>()!;
        report.OnUserProductMapLoaded(MakeTree());
        game.Tap("Subjects/Row/Math");
        Assert.That(Read(report), Is.EqualTo(new[] { "Count to three: Quiz 87%" }), "the land that the child is in");
        game.Tap("BtnAll");
        Assert.That(
            Read(report),
            Is.EqualTo(new[] { "Red and blue: Quiz 100%, Balloons 60%", "Count to three: Quiz 87%" })
        );
        game.Tap("Subjects/Row/Reading");
        Assert.That(Read(report), Is.EqualTo(new[] { "Rhymes: Balloons 0%", "Letters: Trace 0%, My name 0%" }));
        Shots.Save("parents");
        game.Tap("Subjects/Row/World");
        Assert.That(Read(report), Is.EqualTo(new[] { "Letters: Trace 0%, My name 0%" }), "with all its games");

        var overview = Stage.FindFirst<UIGradeProgression>()!;
        overview.OnUserProductMapLoaded(MakeTree());
        game.Tap("BtnOverview");
        game.Run(.3f);
        Assert.That(overview._LessonCompletedGraph._ProgressBar.pText, Is.EqualTo("2 of 5"));
        Assert.That(
            overview
                ._BarGraph._Menu.pChildWidgets.Cast<UIProgressBar>()
                .Select(bar => $"{bar.Name} {bar.pText}: {100 * bar.pProgress:0}%"),
            Is.EqualTo(new[] { "Quiz 2 of 2: 100%", "Balloons 1 of 3: 33%", "Trace 0 of 1: 0%", "My name 0 of 1: 0%" })
        );
        Shots.Save("parents-overview");
        Finger.Strike(KeyCode.Escape);
        Assert.That(overview.pVisible, Is.False, "back to the report");
        game.Tap("BtnOverview");
        game.Tap("Tabs/Column/More");
        Assert.That(UI._GlobalExclusiveUI == null, "nothing unseen lies over the other pages");
        var link = Finger.Place(Stage.FindFirst<UIAdditionalResources>()!._Menu.pChildWidgets[0].Owner);
        game.Tap(link);
        game.Tap(link);
        Assert.That(Device.OpenedAddresses, Has.Count.EqualTo(1), "a double click opens one page");
        game.Tap("BtnBack");
        game.RunUntil(() => Stage.Scene.Name == GameConfig.GetKeyData("MainMenuScene"), "the village");
    }

    [TestCase(80, 2, "80%")]
    [TestCase(0, 3, "0%", TestName = "everything was wrong")]
    [TestCase(0, 0, "", TestName = "nothing can be wrong")]
    public void APlayedGameHasAScoreOnlyIfItAsksSomething(double percent, int wrong, string score)
    {
        using var game = HeadlessGame.Start("ParentCenter");
        game.Run(1);
        var played = Game("Quiz", "Math", percent);
        played.UserGameDetails!.InCorrectAnswers = wrong;
        var report = Stage.FindFirst<UIPackProgression>()!;
        report.OnUserProductMapLoaded(Node("", Node("Harbor", Node("Red and blue", played))));
        game.Run(.2f);
        Assert.That(Read(report), Is.EqualTo(new[] { "Red and blue: Quiz " + score }));
    }

    [Test]
    public void AfterTheLastLessonOfALandTheReportStillTellsOfIt()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        game.RunUntil(() => UserProductMap.pIsReady && !ResourceManager.pLevelLoading, "the lessons");
        var lands = UserProductMap.pProductMapData!.SubGroup!;
        foreach (var node in lands[0].All())
            node.UserGameDetails = new UserGameDetail { Status = Status.Completed };
        ResourceManager.LoadLevel("ParentCenter");
        game.RunUntil(() => Stage.Scene.Name == "ParentCenter" && !ResourceManager.pLevelLoading, "the parents' room");
        game.Run(1);
        Assert.That(lands[0].SubGroup, Does.Contain(FirstLesson()));
        game.Tap("BtnCurrent");
        Assert.That(lands[1].SubGroup, Does.Contain(FirstLesson()), "the new land is one tap away");

        var done = Node("Red and blue", Game("Quiz", "Math", 100));
        var sister = Node("", Node("Harbor", done), Node("Forest", Node("Rhymes", Game("Quiz", "Math", null))));
        Stage.FindFirst<UIPackProgression>()!.OnUserProductMapLoaded(sister);
        Assert.That(FirstLesson(), Is.SameAs(done), "her sister has a new land, too");
        var begun = Node("Rhymes", Game("Quiz", "Math", 100), Game("Balloons", "Math", null));
        var brother = Node("", Node("Harbor", done), Node("Forest", begun));
        Stage.FindFirst<UIPackProgression>()!.OnUserProductMapLoaded(brother);
        Assert.That(FirstLesson(), Is.SameAs(begun), "her brother has begun his");

        static object? FirstLesson() => Stage.FindFirst<UIPackProgression>()!._PackMenu.pChildWidgets[0].pData;
    }

    /// <summary>A parent once came from the login, but left by "Who plays?".</summary>
    [Test]
    public void TheWayOutLeadsBackToTheChildThatPlays()
    {
        using var game = HeadlessGame.Start("ParentCenter");
        new SceneObject("Launch").Add<ParentCenterCustomLaunch>().OnLaunch();
        LoginManager.LoginAgain();
        game.SkipTheOpening();
        game.Tap("PfUIFUEHello/Go");
        game.TellWhatTheChildLikes();
        game.RunUntil(() => Stage.Scene.Name == "MainMenuZVQ" && !ResourceManager.pLevelLoading, "the village");
        ResourceManager.LoadLevel("ParentCenter");
        game.RunUntil(() => Stage.Scene.Name == "ParentCenter" && !ResourceManager.pLevelLoading, "the parents' room");
        game.Tap("BtnBack");
        game.RunUntil(() => Stage.Scene.Name == "MainMenuZVQ", "the village again");
    }

    private static string[] Read(UIPackProgression report) =>
        [
            .. report._PackMenu.pChildWidgets.Select(lesson =>
                $"{lesson.pText}: {string.Join(", ", lesson.pChildWidgets.OfType<UIActivityWidget>().Select(game => $"{game.pText} {game.m_PercentageCompleted.Content}"))}"
            ),
        ];

    private static UserProductMap MakeTree() =>
        Node(
            "",
            Node("Harbour", Node("Red and blue", Game("Quiz", "Math", 100), Game("Balloons", "Math", 60))),
            Node(
                "Forest",
                Node("Count to three", Game("Quiz", "Math", 87.9)),
                Node("Rhymes", Game("Balloons", "Reading", null)),
                Node("Letters", Game("Trace", "Reading", null), Game("My name", "World", null))
            ),
            Node("Beach", Node("Patterns", Game("Balloons", "Math", null)))
        );

    private static UserProductMap Node(string name, params UserProductMap[] children) =>
        new() { Name = name, SubGroup = [.. children] };

    private static UserProductMap Game(string name, string subject, double? percent) =>
        new()
        {
            Name = name,
            Attributes =
            [
                new() { Key = UserProductMap.KeySubjectName, Value = subject },
                new() { Key = UserProductMap.KeyCategoryName, Value = name },
            ],
            UserGameDetails = percent is { } reached
                ? new UserGameDetail { Status = DEZidaz.Content.Status.Completed, PassPercentage = reached }
                : null,
        };
}
