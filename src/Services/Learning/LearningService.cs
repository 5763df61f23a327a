namespace Zidaz.Services;

/// <summary>The curriculum: what there is to learn, new questions at every play, and how each child gets on.</summary>
public sealed class LearningService : Service
{
    private Curriculum? mCurriculum;
    private Vocabulary? mVocabulary;

    public override string Path => "/Orvalo.Application/Orvalo.WebAPI/api/v1/user/";

    public override string[] Steps => [QuestionSets.Table + GameResults.Table];

    private Curriculum Tables => mCurriculum ??= new Curriculum(Curriculum.FolderOf(Options));

    private Vocabulary Words => mVocabulary ??= new Vocabulary(Tables);

    private LessonMedia Media => field ??= new LessonMedia(Options);

    private CurriculumTree Tree => field ??= new CurriculumTree(Tables, Media, Options.HasScene);

    private QuestionSets Sets => field ??= new QuestionSets(Database);

    private GameResults Results => field ??= new GameResults(Database);

    private Assignments Given => field ??= new Assignments(Database);

    [Rest("GET", "User/product/{product}")]
    public object GetOwnTree(Call call) =>
        new List<UserProductMap> { Tree.Make(call["product"], Results.Of(call.ChildId)) };

    /// <summary>For parents. Each child has the lessons of its own year, whoever plays.</summary>
    [Rest("GET", "product/{product}/User/{child}")]
    public object GetTree(Call call)
    {
        var grade = new Families(Database).ChildById(call.ChildId)?.Grade;
        return new List<UserProductMap> { Tree.Make(grade?.ToString() ?? call["product"], Results.Of(call.ChildId)) };
    }

    [Rest("GET", "User/skills/get/{product}")]
    public object GetSkills(Call call) => Tree.MakeSkills(call["product"]);

    [Rest("POST", "User/questions/{product}")]
    public object GetQuestions(Call call)
    {
        var id = call.Json<UserQuestionRequest>().GameID;
        var node = Tree.Find(id) ?? throw new CallException(404, $"no game {id}");
        var dealt = new QuestionDealer(Tables, Words, Options.Random).Deal(node["game"], node["skill"], node["grade"]);
        var set = new SetWriter(Tables, Words, Media, Options.Random).Write(node, id!, dealt);
        Sets.Keep(set, call.ChildId);
        return set;
    }

    /// <summary>The same report counts once, however often it is sent. One about a set or a game that is gone can never count, and a device that hears so forgets it.</summary>
    [Rest("POST", "User/answers/{product}")]
    public object SetAnswers(Call call)
    {
        var report = call.Json<UserAnswer>();
        if (report is { Type: QuestionType.Assignment, UserQuestionAnswers.Count: 0 })
        {
            // A story without questions, or a game of a lesson from home that the child has left: it counts as done.
            Note(report, call.ChildId, isDone: true);
            return new UserQuestionAnswerResponse { Success = true, ID = report.SetID };
        }
        if (Sets.Find(report.SetID, call.ChildId) is not var (id, questions, isReported) || Tree.Find(id) == null)
            return new UserQuestionAnswerResponse { ID = report.SetID };
        if (!isReported)
            Count(id, questions, report, call.ChildId);
        return new UserQuestionAnswerResponse
        {
            Success = true,
            ID = report.SetID,
            UserGameSummary = Results.Of(call.ChildId).GetValueOrDefault(id),
        };
    }

    /// <summary>How far children have come with the lessons that they were given.</summary>
    [Rest("POST", "User/Report/AssignmentLessonLevelProgress")]
    public object GetProgress(Call call)
    {
        var requests = call.Json<List<AssignmentStatusRequest?>>().OfType<AssignmentStatusRequest>().ToList();
        Call.Bounded(requests.SelectMany(request => request.UserIds ?? []).ToList());
        var states = requests
            .Select(request =>
                (
                    Request: request,
                    Users: (request.UserIds ?? []).ConvertAll(user => Describe(request, user, call.FamilyId))
                )
            )
            .ToList();
        return new AssignmentStatusResponse
        {
            AssignmentSummaries = states.ConvertAll(state => new AssignmentSummary
            {
                AssignmentId = state.Request.AssignmentId,
                Standard = state.Request.Standard,
                TotalUsersCount = state.Users.Count,
                CompletedUsersCount = state.Users.Count(user => user.IsCompleted),
            }),
            AssignmentStatusList = [.. states.SelectMany(state => state.Users)],
        };
    }

    private AssignmentStatus Describe(AssignmentStatusRequest request, string user, long family)
    {
        var (isDone, done) = Given.StateOf(request.AssignmentId, Sessions.FindChild(Database, family, user));
        // A lesson that was done stays so when it gets another game.
        var games = Tree.GamesOf(request.Standard)
            .ConvertAll(id => new GameStatus { GameId = id, Completed = isDone || done.Contains(id) });
        return new AssignmentStatus
        {
            UserId = user,
            IsCompleted = isDone,
            LessonStatuses =
            [
                new LessonStatus
                {
                    LessonId = request.Standard,
                    Lesson = Tables.Find("topics", "skill", request.Standard ?? "")?["name"],
                    Completed = games.Count == 0 ? 0 : 100.0 * games.Count(game => game.Completed) / games.Count,
                    GameStatuses = games,
                },
            ],
        };
    }

    private void Count(string id, List<AskedQuestion> questions, UserAnswer report, long child)
    {
        var game = Tables.Game(Tree.Find(id)!["game"]);
        var needed = new GameNumbers(game, id[..1]).Needed;
        var seconds = report
            .UserQuestionAnswers.SelectMany(answer => answer.AnswerAttempts)
            .Sum(attempt => attempt.TimeTaken);
        var isDone = Judge.IsDone(game["done"], needed, questions, report);
        // The map stays as it is while a child plays what its parents gave it, or only for fun.
        if (report.Type == QuestionType.Assignment)
            Note(report, child, isDone);
        else if (report.Type != QuestionType.FreePlay)
            Results.Add(
                child,
                id,
                isDone,
                questions.Sum(question => Judge.CountRight(question, report)),
                questions.Sum(question => Judge.CountWrong(question, report)),
                report.UserQuestionAnswers.Count,
                seconds
            );
        Sets.MarkReported(report.SetID);
    }

    private void Note(UserAnswer report, long child, bool isDone) =>
        Given.Note(report.TypeReferenceID, child, report.GameId, isDone, Tree.GamesOf);
}
