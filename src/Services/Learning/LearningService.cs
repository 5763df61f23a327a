namespace Zidaz.Services;

/// <summary>REST service for learning: the curriculum, new questions for every play, and each child's progress.</summary>
public sealed class LearningService : Service
{
    private Curriculum? mCurriculum;
    private Vocabulary? mVocabulary;

    public override string Path => "/Orvalo.Application/Orvalo.WebAPI/api/v1/user/";

    public override string[] Migrations => [QuestionSetRepository.Table + GameResultRepository.Table];

    private Curriculum Tables => mCurriculum ??= new Curriculum(Curriculum.FolderOf(Options));

    private Vocabulary Words => mVocabulary ??= new Vocabulary(Tables);

    private LessonMedia Media => field ??= new LessonMedia(Options);

    private CurriculumTree Tree => field ??= new CurriculumTree(Tables, Media, Options.HasScene);

    private QuestionSetRepository Sets => field ??= new QuestionSetRepository(Database);

    private GameResultRepository Results => field ??= new GameResultRepository(Database);

    private AssignmentRepository Assignments => field ??= new AssignmentRepository(Database);

    [Rest("GET", "User/product/{product}")]
    public object GetOwnTree(Call call) =>
        new List<UserProductMap> { Tree.Make(call["product"], Results.Of(call.ChildId)) };

    /// <summary>Returns a child's curriculum and results for its parents, always those of the child's own grade.</summary>
    [Rest("GET", "product/{product}/User/{child}")]
    public object GetTree(Call call)
    {
        var grade = new FamilyRepository(Database).ChildById(call.ChildId)?.Grade;
        return new List<UserProductMap> { Tree.Make(grade?.ToString() ?? call["product"], Results.Of(call.ChildId)) };
    }

    [Rest("GET", "User/skills/get/{product}")]
    public object GetSkills(Call call) => Tree.MakeSkills(call["product"]);

    [Rest("POST", "User/questions/{product}")]
    public object GetQuestions(Call call)
    {
        var id = call.Json<UserQuestionRequest>().GameID;
        var node = Tree.Find(id) ?? throw new CallException(404, $"no game {id}");
        var generated = new QuestionGenerator(Tables, Words, Options.Random).Generate(
            node["game"],
            node["skill"],
            node["grade"],
            Sets.IsKnown(id!, call.ChildId)
        );
        var set = new QuestionSetWriter(Tables, Words, Media, Options.Random).Write(node, id!, generated);
        set.GeneratedDate = Database.Now;
        Sets.Save(set, call.ChildId);
        return set;
    }

    /// <summary>Grades a report. Idempotent: a repeated one counts once. Without success, the device discards the report.</summary>
    [Rest("POST", "User/answers/{product}")]
    public object SetAnswers(Call call)
    {
        var report = call.Json<UserAnswer>();
        if (Sets.Find(report.SetID, call.ChildId) is not var (id, questions, isReported) || Tree.Find(id) == null)
        {
            // The child has left an assigned game, so the assignment has begun.
            if (report.Type == QuestionType.Assignment)
                Assignments.RecordPlay(report.TypeReferenceID, call.ChildId, null, isDone: false, Tree.GamesOf);
            return new UserQuestionAnswerResponse { ID = report.SetID };
        }
        if (!isReported)
            Grade(id, questions, report, call.ChildId);
        return new UserQuestionAnswerResponse
        {
            Success = true,
            ID = report.SetID,
            UserGameSummary = Results.Of(call.ChildId).GetValueOrDefault(id),
        };
    }

    /// <summary>Returns the progress of children in their assignments.</summary>
    [Rest("POST", "User/Report/AssignmentLessonLevelProgress")]
    public object GetProgress(Call call)
    {
        var requests = call.Json<List<AssignmentStatusRequest?>>().OfType<AssignmentStatusRequest>().ToList();
        Call.CheckLength(requests.SelectMany(request => request.UserIds ?? []).ToList());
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
        var (isDone, done) = Assignments.StateOf(request.AssignmentId, Sessions.FindChild(Database, family, user));
        // A completed lesson stays completed, even if an update adds a game to it.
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

    private void Grade(string id, List<StoredQuestion> questions, UserAnswer report, long child)
    {
        var node = Tree.Find(id)!;
        var game = Tables.Game(node["game"]);
        var needed = GameNumbers.For(game, node["skill"], node["grade"], Tables, Words).Needed;
        var seconds = report
            .UserQuestionAnswers.SelectMany(answer => answer.AnswerAttempts)
            .Sum(attempt => attempt.TimeTaken);
        var isDone = ReportGrader.IsCompleted(game["done"], needed, questions, report);
        var (right, wrong) = ReportGrader.Score(game["done"], questions, report);
        // Assignments and free play don't change the progress on the map.
        if (report.Type == QuestionType.Assignment)
            Assignments.RecordPlay(report.TypeReferenceID, child, report.GameId, isDone, Tree.GamesOf);
        else if (report.Type != QuestionType.FreePlay)
            Results.Add(child, id, isDone, right, wrong, report.UserQuestionAnswers.Count, seconds);
        Sets.MarkReported(report.SetID);
    }
}
