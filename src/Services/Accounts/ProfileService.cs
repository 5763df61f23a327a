namespace Zidaz.Services;

/// <summary>Web service for children's profiles, and the questionnaire that fills them.</summary>
public sealed class ProfileService : Service
{
    private static readonly ProfileQuestionData Questions = ReadQuestions();

    public override string Path => "/User/ProfileWebService.asmx/";

    public override string[] Migrations =>
        [
            """
                CREATE TABLE IF NOT EXISTS answers (owner TEXT NOT NULL, question INTEGER NOT NULL, answer INTEGER NOT NULL, PRIMARY KEY (owner, question)) WITHOUT ROWID;
                CREATE TRIGGER IF NOT EXISTS answers_of_child AFTER DELETE ON children BEGIN DELETE FROM answers WHERE owner = old.guid; END;
                """,
        ];

    private FamilyRepository Accounts => field ??= new FamilyRepository(Database);

    [Call]
    public object GetUserProfile(Call call) => Describe(Accounts.ChildById(call.ChildId)!);

    [Call]
    public object? GetUserProfileByUserID(Call call)
    {
        var guid = call["userId"];
        return
            Accounts
                .ChildrenOf(call.FamilyId)
                .Find(child => child.Guid.Equals(guid, StringComparison.OrdinalIgnoreCase))
                is { } child
            ? Describe(child)
            : null;
    }

    [Call]
    public object GetQuestions(Call call) => Questions;

    [Call]
    public object GetUserAnswers(Call call) => AnswersOf(Accounts.ChildById(call.ChildId)!);

    [Call]
    public object? SetUserProfileAnswers(Call call)
    {
        var child = Accounts.ChildById(call.ChildId)!;
        foreach (var text in call["profileAnswerIDs"].Split(',', StringSplitOptions.RemoveEmptyEntries))
        {
            var answer = int.TryParse(text, out var id)
                ? Questions
                    .Lists!.SelectMany(list => list.Questions ?? [])
                    .SelectMany(question => question.Answers ?? [])
                    .FirstOrDefault(candidate => candidate.ID == id)
                : null;
            if (answer == null)
                throw new CallException(400, "unknown answer");
            Database.Execute(
                "INSERT INTO answers (owner, question, answer) VALUES (@0, @1, @2) ON CONFLICT DO UPDATE SET answer = excluded.answer",
                child.Guid,
                answer.QuestionID,
                answer.ID
            );
        }
        return null;
    }

    private static ProfileQuestionData ReadQuestions()
    {
        using var file = new StreamReader(typeof(ProfileService).Assembly.GetManifestResourceStream("Questions.xml")!);
        return (ProfileQuestionData)XmlRecords.Read(file.ReadToEnd(), typeof(ProfileQuestionData))!;
    }

    private UserAnswerData AnswersOf(Child child) =>
        new()
        {
            UserID = child.Guid,
            Answers =
            [
                .. Database.Rows(
                    row => new ProfileUserAnswer(row.GetInt32(0), row.GetInt32(1)),
                    "SELECT question, answer FROM answers WHERE owner = @0",
                    child.Guid
                ),
            ],
        };

    private UserGameCurrency BalanceOf(Child child) =>
        new InventoryRepository(Database, ItemCatalogue.Of(Options)).BalanceOf(child.Guid);

    private UserProfileData Describe(Child child) =>
        new()
        {
            ID = child.Guid,
            AvatarInfo = AvatarDisplay.Of(Database, new AvatarRepository(Database, Options.Warn), child),
            AnswerData = AnswersOf(child),
            GameCurrency = BalanceOf(child).GameCurrency,
            CashCurrency = BalanceOf(child).CashCurrency,
            ActivityCount = 0,
        };
}
