namespace Zidaz.Tests;

using System.Text;
using DEZidaz;
using DEZidaz.Content;
using Microsoft.AspNetCore.Http;
using Zidaz.Services;

/// <summary>Tests how the home server grades a child's answers and keeps progress.</summary>
public class LearningServiceTests
{
    private const string Popup = "P-1-2-2";
    private const string Lesson = "P.WD.1";
    private const string Learning = "/Orvalo.Application/Orvalo.WebAPI/api/v1/user/";
    private const string Assigning =
        "/Tindra.Orvalo.AssignmentSystem/Tindra.Orvalo.AssignmentSystem.WebAPI/api/v1/Assignments/";

    private string mFolder;
    private Database mDatabase;
    private RequestRouter mCalls;

    [SetUp]
    public void Begin()
    {
        mFolder = Directory.CreateTempSubdirectory("learning").FullName;
        mDatabase = new Database(Path.Combine(mFolder, "home.db"));
        mCalls = new RequestRouter(
            BareServer.OptionsFor(mFolder) with
            {
                HasScene = scene => scene is "PopUp" or "Balloons" or "Colour",
            },
            mDatabase
        );
        mDatabase.Execute("INSERT INTO families VALUES (1, 'family', '')");
        foreach (var child in new[] { 1, 2 })
            mDatabase.Execute("INSERT INTO children VALUES (@0, 1, @1, '')", child, $"child-{child}");
    }

    [TearDown]
    public void End() => mDatabase.Dispose();

    [Test]
    public void AGameIsDoneOnceAndForAll()
    {
        var mia = Sessions.Issue(mDatabase, 1, 1);
        var tom = Sessions.Issue(mDatabase, 1, 2);
        Assert.That(Play(mia, isRight: false).Status, Is.EqualTo(Status.InProgress), "only wrong answers");
        var won = Ask(mia);
        var summary = Report(mia, won, isRight: true).UserGameSummary!;
        using (Assert.EnterMultipleScope())
        {
            Assert.That((summary.Status, summary.PassPercentage), Is.EqualTo((Status.Completed, 100.0)));
            Assert.That(
                Report(mia, won, isRight: true).UserGameSummary!.CorrectAnswers,
                Is.EqualTo(summary.CorrectAnswers),
                "a report that is sent again counts once"
            );
            var replay = Play(mia, isRight: false);
            Assert.That(
                (replay.Status, replay.PassPercentage),
                Is.EqualTo((Status.Completed, 100.0)),
                "a lost replay takes nothing away"
            );

            Assert.That(
                Send<UserQuestionAnswerResponse>(tom, "POST User/answers/Preschool", MakeReport(won, true))!.Success,
                Is.False,
                "another child's questions"
            );
            Assert.That(
                Send<UserQuestionResponse>(
                    mia,
                    "POST User/questions/Preschool",
                    new UserQuestionRequest { GameID = "P-1-1-1" }
                ),
                Is.Null,
                "a game without a scene"
            );
        }
        var gone = Ask(tom);
        mDatabase.Execute("UPDATE question_sets SET game = 'P-9-9-9' WHERE id = @0", gone.SetID);
        Assert.That(Report(tom, gone, isRight: true)?.Success, Is.False, "an update has taken the game away");
        var forFun = MakeReport(Ask(tom), true);
        forFun.Type = QuestionType.FreePlay;
        using (Assert.EnterMultipleScope())
        {
            Assert.That(
                Send<UserQuestionAnswerResponse>(tom, "POST User/answers/Preschool", forFun)!.Success,
                "it has arrived, and ends no lesson"
            );
            Assert.That(Tree(mia).Find(Popup)!.IsCompleted(), Is.True);
            Assert.That(Tree(tom).Find(Popup)!.IsCompleted(), Is.False);
        }
    }

    [Test]
    public void ALessonFromHomeLeavesTheMapAsItIs()
    {
        var parent = Sessions.Issue(mDatabase, 1, null);
        var mia = Sessions.Issue(mDatabase, 1, 1);
        var tom = Sessions.Issue(mDatabase, 1, 2);
        mDatabase.Execute("INSERT INTO families VALUES (2, 'others', '')");
        var stranger = Sessions.Issue(mDatabase, 2, null);
        List<CreateAssignmentRequest> wish =
        [
            new(["child-1", "child-2"], Lesson, "family_Zidaz"),
            new(["child-1"], "P.XX.9", "family_Zidaz"),
        ];
        var given = Send<BulkAssignmentResponse>(parent, "POST ", wish, Assigning)!;
        Assert.That(
            given.AssignmentResponses!.Select(result => result.Reason),
            Is.EqualTo(new[] { ResponseResult.Added, ResponseResult.Invalid })
        );
        var id = given.AssignmentResponses![0].Id!;
        var again = Send<BulkAssignmentResponse>(parent, "POST ", wish[..1], Assigning)!.AssignmentResponses![0];
        using (Assert.EnterMultipleScope())
        {
            Assert.That((again.Id, again.Reason), Is.EqualTo((id, ResponseResult.Duplicate)));
            Assert.That(Send<BulkAssignmentResponse>(mia, "POST ", wish, Assigning), Is.Null);
            Assert.That(Send<BulkAssignmentResponse>(stranger, "POST ", wish, Assigning), Is.Null);
            Assert.That(Send<List<UserAssignment>>(stranger, "GET GetAssignments/child-1/x", null, Assigning), Is.Null);
            Assert.That(
                Send<List<UserAssignment>>(stranger, "POST GetAssignments", new List<string> { id }, Assigning),
                Is.Empty
            );
        }

        var games = See(mia, id).SelectMany(lesson => lesson.GameStatuses!).ToList();
        Assert.That(
            games.ConvertAll(game => (game.GameId, game.Completed)),
            Is.EqualTo(new[] { (Popup, false) }),
            "only games with a scene"
        );
        foreach (var isPlayed in new[] { false, true })
        {
            var report = MakeReport(Ask(mia), isRight: true);
            if (!isPlayed)
                report.UserQuestionAnswers.Clear();
            report.Type = QuestionType.Assignment;
            report.TypeReferenceID = id;
            Assert.That(
                Send<UserQuestionAnswerResponse>(mia, "POST User/answers/Preschool", report)!.UserGameSummary,
                Is.Null
            );
            Assert.That(Tree(mia).Find(Popup)!.IsCompleted(), Is.False);
            Assert.That(List(parent, "child-1").Single().Completed, Is.EqualTo(isPlayed), "done only if answered");
        }
        var done = List(parent, "child-1").Single();
        using (Assert.EnterMultipleScope())
        {
            Assert.That(done.Completed);
            Assert.That(done.StartDate, Is.Not.Null);
            Assert.That(done.CompletedDate, Is.Not.Null);
        }
        var open = List(parent, "child-2").Single();
        using (Assert.EnterMultipleScope())
        {
            Assert.That(open.Completed, Is.False);
            Assert.That(open.StartDate, Is.Null);

            Assert.That(
                Send<AssignmentResponse>(
                    parent,
                    "PUT ",
                    new AssignmentUpdateRequest { Id = id, Students = ["child-1"] },
                    Assigning
                )!.Success
            );
            Assert.That(List(parent, "child-1")[0].Completed, "who keeps it keeps what was played");
            Assert.That(List(parent, "child-2"), Is.Empty);
            wish = [new(["child-1"], Lesson, "family_Zidaz")];
            Assert.That(
                Send<BulkAssignmentResponse>(parent, "POST ", wish, Assigning)!.AssignmentResponses![0].Reason,
                Is.EqualTo(ResponseResult.Added),
                "a completed lesson can be assigned again"
            );
            Assert.That(
                Send<UserQuestionAnswerResponse>(
                    tom,
                    "POST User/answers/Preschool",
                    new UserAnswer
                    {
                        SetID = Ask(tom).SetID,
                        GameId = Popup,
                        Type = QuestionType.Assignment,
                        TypeReferenceID = id,
                    }
                )!.Success,
                "taken back meanwhile, the report still arrives"
            );
        }

        List<UserAssignment> List(string token, string child) =>
            Send<List<UserAssignment>>(token, $"GET GetAssignments/{child}/family_Zidaz", null, Assigning)!;

        List<LessonStatus> See(string token, string assignment) =>
            Send<AssignmentStatusResponse>(
                token,
                "POST User/Report/AssignmentLessonLevelProgress/",
                new List<AssignmentStatusRequest?>
                {
                    null,
                    new()
                    {
                        AssignmentId = assignment,
                        Standard = Lesson,
                        UserIds = ["child-1"],
                    },
                }
            )!
                .AssignmentStatusList![0]
                .LessonStatuses!;
    }

    [TestCase(2000, 1, true)]
    [TestCase(2001, 0, false)]
    [TestCase(2, 1001, false)]
    public void NobodyKeepsTheServerBusyWithProgress(int lessons, int children, bool isAnswered)
    {
        var request = new AssignmentStatusRequest { UserIds = [.. Enumerable.Repeat("child-1", children)] };
        var reply = Send<AssignmentStatusResponse>(
            Sessions.Issue(mDatabase, 1, null),
            "POST User/Report/AssignmentLessonLevelProgress/",
            Enumerable.Repeat(request, lessons).ToList()
        );
        Assert.That(reply != null, Is.EqualTo(isAnswered));
    }

    [Test]
    public void LessonsHoldOnlyGamesThatCanBePlayed()
    {
        var maps = Tree(Sessions.Issue(mDatabase, 1, 1)).SubGroup!;
        using (Assert.EnterMultipleScope())
        {
            Assert.That(maps.Select(map => map.Name), Is.EqualTo(new[] { "Harbour", "Forest", "Beach", "Mountain" }));
            Assert.That(
                maps.SelectMany(map => map.SubGroup!)
                    .SelectMany(lesson => lesson.SubGroup!)
                    .Select(game => game.GameName)
                    .Distinct(),
                Is.EquivalentTo(new[] { "PopUp", "Balloons", "Colour" })
            );
            Assert.That(maps.SelectMany(map => map.SubGroup!).All(lesson => lesson.SubGroup!.Count > 0), Is.True);
        }
    }

    /// <summary>The first picture is about the lesson.</summary>
    [Test]
    public void WhoColorsAgainGetsOtherPictures()
    {
        const string Coloring = "P-1-1-4";
        var mia = Sessions.Issue(mDatabase, 1, 1);
        var sets = Enumerable.Range(0, 40).Select(_ => Ask(mia, Coloring)).ToList();
        Assert.That(PicturesOf(sets), Is.EqualTo(new[] { "child" }));
        Report(mia, sets[0], isRight: true);
        Assert.That(
            PicturesOf(sets.ConvertAll(_ => Ask(mia, Coloring))),
            Is.EquivalentTo(new[] { "child", "bear", "boat" })
        );

        static IEnumerable<string?> PicturesOf(List<UserQuestionResponse> sets) =>
            sets.Select(set => set.Rounds![0].Questions!.Single().Name).Distinct();
    }

    [TestCase("1 2 3 4", true)]
    [TestCase("1 2 4 3", true)]
    [TestCase("2 1 3 2 9 3 4", true)]
    [TestCase("2 1 3 4", false)]
    [TestCase("1 2 3", false)]
    public void AWordIsSpeltWhenItsLettersComeInOrder(string taps, bool isDone)
    {
        var bell = new StoredQuestion
        {
            Id = "q",
            Right = ["1", "2", "3", "4"],
            Names = ["b", "e", "l", "l"],
        };
        Assert.That(ReportGrader.IsCompleted("order", 0, [bell], ReportOf(taps)), Is.EqualTo(isDone));
    }

    /// <summary>Answer 1 is right. "1!" was given by the game itself, "-" is a mistake without an id, and "?" an answer without one.</summary>
    [TestCase("sent", "9 1", 1, 1)]
    [TestCase("sent", "9 8 7 6 1!", 0, 4, TestName = "the game has shown the answer")]
    [TestCase("sent", "- - 5", 1, 2, false, TestName = "a game with questions of its own")]
    [TestCase("sent", "? ?", 0, 0, TestName = "a game that can't tell what was wrong")]
    [TestCase("played", "1 1", 0, 0, TestName = "a game in which nothing is wrong")]
    public void TheScoreCountsWhatTheChildKnew(string rule, string taps, int right, int wrong, bool isKnown = true)
    {
        List<StoredQuestion> questions = isKnown ? [new StoredQuestion { Id = "q", Right = ["1"] }] : [];
        Assert.That(ReportGrader.Score(rule, questions, ReportOf(taps)), Is.EqualTo((right, wrong)));
    }

    private static UserAnswer ReportOf(string taps) =>
        new()
        {
            UserQuestionAnswers =
            [
                new UserQuestionAnswer
                {
                    QuestionID = "q",
                    AnswerAttempts =
                    [
                        new Attempt
                        {
                            Answers =
                            [
                                .. taps.Split(' ')
                                    .Select(tap => new UserAnswerDetail
                                    {
                                        AnswerID = tap == "?" ? null : tap.Trim('-', '!'),
                                        AnswerInput = tap.EndsWith('!') ? UserAnswerDetail.Shown : null,
                                    }),
                            ],
                        },
                    ],
                },
            ],
        };

    private static UserAnswer MakeReport(UserQuestionResponse set, bool isRight) =>
        new()
        {
            SetID = set.SetID,
            GameId = Popup,
            UserQuestionAnswers =
            [
                .. set.Rounds!.SelectMany(round => round.Questions!)
                    .Select(question => new UserQuestionAnswer
                    {
                        QuestionID = question.Id,
                        AnswerAttempts =
                        [
                            new Attempt
                            {
                                TimeTaken = 4,
                                Answers =
                                [
                                    .. question
                                        .Answers!.Where(answer => answer.IsCorrectAnswer == isRight)
                                        .Select(answer => new UserAnswerDetail { AnswerID = answer.Id }),
                                ],
                            },
                        ],
                    }),
            ],
        };

    private UserProductMap Tree(string token) =>
        Send<List<UserProductMap>>(token, "GET User/product/Preschool", null)![0];

    private UserQuestionResponse Ask(string token, string game = Popup) =>
        Send<UserQuestionResponse>(token, "POST User/questions/Preschool", new UserQuestionRequest { GameID = game })!;

    private UserQuestionAnswerResponse Report(string token, UserQuestionResponse set, bool isRight) =>
        Send<UserQuestionAnswerResponse>(token, "POST User/answers/Preschool", MakeReport(set, isRight))!;

    private UserGameDetail Play(string token, bool isRight) => Report(token, Ask(token), isRight).UserGameSummary!;

    /// <summary>Returns null if the call is rejected.</summary>
    private T? Send<T>(string token, string call, object? body, string service = Learning)
        where T : class
    {
        var context = new DefaultHttpContext { Response = { Body = new MemoryStream() } };
        context.Request.Method = call.Split(' ')[0];
        context.Request.Path = service + call.Split(' ')[1];
        context.Request.Headers.Authorization = "Bearer " + token;
        context.Request.Body = new MemoryStream(Encoding.UTF8.GetBytes(body == null ? "" : JsonRecords.Write(body)));
        mCalls.Handle(context).Wait();
        return context.Response.StatusCode == 200
            ? (T?)JsonRecords.Read(Encoding.UTF8.GetString(((MemoryStream)context.Response.Body).ToArray()), typeof(T))
            : null;
    }
}
