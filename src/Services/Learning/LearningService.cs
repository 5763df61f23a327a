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

    [Rest("GET", "User/product/{product}")]
    public object GetOwnTree(Call call) => new List<UserProductMap> { Tree.Make(call["product"], Results.Of(call.ChildId)) };

    /// <summary>For parents.</summary>
    [Rest("GET", "product/{product}/User/{child}")]
    public object GetTree(Call call) => GetOwnTree(call);

    [Rest("GET", "User/skills/get/{product}")]
    public object GetSkills(Call call) => Tree.MakeSkills();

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

    /// <summary>The same report counts once, however often it is sent. One about a set that is lost can never count, and a device that hears so forgets it.</summary>
    [Rest("POST", "User/answers/{product}")]
    public object SetAnswers(Call call)
    {
        var report = call.Json<UserAnswer>();
        if (Sets.Find(report.SetID, call.ChildId) is not var (id, questions, isReported)) return new UserQuestionAnswerResponse { ID = report.SetID };
        if (!isReported) Count(id, questions, report, call.ChildId);
        return new UserQuestionAnswerResponse { Success = true, ID = report.SetID, UserGameSummary = Results.Of(call.ChildId).GetValueOrDefault(id) };
    }

    /// <summary>How far children have come with lessons that are named by their skill.</summary>
    [Rest("POST", "User/Report/AssignmentLessonLevelProgress")]
    public object GetProgress(Call call)
    {
        var states = call.Json<List<AssignmentStatusRequest?>>().OfType<AssignmentStatusRequest>().Select(request => (Request: request, Users: (request.UserIds ?? []).ConvertAll(user => Describe(request.Standard, user, call.FamilyId)))).ToList();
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

    private AssignmentStatus Describe(string? skill, string user, long family)
    {
        var results = Results.Of(Sessions.FindChild(Database, family, user));
        var games = Tree.GamesOf(skill).Select(id => new GameStatus { GameId = id, Completed = results.GetValueOrDefault(id) is { Status: Content.Status.Completed } }).ToList();
        var isDone = games.Count > 0 && games.TrueForAll(game => game.Completed);
        return new AssignmentStatus
        {
            UserId = user,
            IsCompleted = isDone,
            LessonStatuses = [new LessonStatus { LessonId = skill, Lesson = skill, Completed = games.Count == 0 ? 0 : 100.0 * games.Count(game => game.Completed) / games.Count, GameStatuses = games }],
        };
    }

    private void Count(string id, List<AskedQuestion> questions, UserAnswer report, long child)
    {
        var game = Tables.Game(Tree.Find(id)!["game"]);
        var needed = new GameNumbers(game, id[..1]).Needed;
        var seconds = report.UserQuestionAnswers.SelectMany(answer => answer.AnswerAttempts).Sum(attempt => attempt.TimeTaken);
        if (report.Type != QuestionType.FreePlay) Results.Add(child, id, Judge.IsDone(game["done"], needed, questions, report), questions.Sum(question => Judge.CountRight(question, report)),
            questions.Sum(question => Judge.CountWrong(question, report)), report.UserQuestionAnswers.Count, seconds);
        Sets.MarkReported(report.SetID);
    }
}
