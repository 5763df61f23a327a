namespace Zidaz.Services;

using DEZidaz.ImageData;
using DEZidaz.NameSelection;

/// <summary>Web service for key-value records, lessons, names, pictures and avatars of a child, and the server's time.</summary>
public sealed class ContentService : Service
{
    private const int MaxPairs = 2000;

    private const string PairTables = """
        CREATE TABLE IF NOT EXISTS pairs (owner TEXT NOT NULL, record INTEGER NOT NULL, key TEXT NOT NULL, value TEXT, changed TEXT NOT NULL, PRIMARY KEY (owner, record, key)) WITHOUT ROWID;
        CREATE TRIGGER IF NOT EXISTS pairs_of_child AFTER DELETE ON children BEGIN DELETE FROM pairs WHERE owner = old.guid; END;
        CREATE TRIGGER IF NOT EXISTS pairs_of_family AFTER DELETE ON families BEGIN DELETE FROM pairs WHERE owner = old.guid; END;
        """;

    private const string LessonTable = """
        CREATE TABLE IF NOT EXISTS lessons (child INTEGER NOT NULL REFERENCES children ON DELETE CASCADE, activity INTEGER NOT NULL, lesson INTEGER NOT NULL,
            skill TEXT, level INTEGER, part INTEGER, questions INTEGER, status INTEGER, mastered INTEGER NOT NULL DEFAULT 0, PRIMARY KEY (child, activity, lesson)) WITHOUT ROWID;
        """;

    public override string Path => "/ContentServer/ContentWebService.asmx/";

    public override string[] Migrations => [PairTables + LessonTable];

    private string NamesFile => System.IO.Path.Combine(Options.ContentFolder, "data/names/names.tsv");

    private AvatarRepository Avatars => field ??= new AvatarRepository(Database, Options.Warn);

    [Call(AllowsAnonymous = true)]
    public object GetAuthoritativeTime(Call call) => Options.Clock.GetUtcNow().UtcDateTime;

    /// <summary>Ends the session.</summary>
    [Call]
    public object? SetUserLogoff(Call call)
    {
        Database.Execute("DELETE FROM tokens WHERE token = @0", call.Session!.Token);
        return null;
    }

    // Key-value records. A save contains only the pairs that have changed.

    [Call]
    public object? GetKeyValuePair(Call call) => Read(CallerGuid(call), call.Int("pairId"));

    [Call]
    public object? GetKeyValuePairByUserID(Call call) => Read(FamilyMember(call), call.Int("pairId"));

    [Call(SignedFields = "pairId contentXML")]
    public object SetKeyValuePair(Call call) => Write(call, CallerGuid(call));

    [Call(SignedFields = "userId pairId contentXML")]
    public object SetKeyValuePairByUserID(Call call) => Write(call, FamilyMember(call));

    [Call(SignedFields = "pairId")]
    public object DelKeyValuePair(Call call) =>
        Database.Execute("DELETE FROM pairs WHERE owner = @0 AND record = @1", CallerGuid(call), call.Int("pairId"))
        >= 0;

    [Call(SignedFields = "pairId pairKey")]
    public object DelKeyValuePairByKey(Call call) => Delete(CallerGuid(call), call.Int("pairId"), call["pairKey"]);

    [Call(SignedFields = "userId pairId pairKeys")]
    public object DelKeyValuePairByKeys(Call call)
    {
        var owner = FamilyMember(call);
        foreach (var key in call.Record<string[]>("pairKeys"))
            Delete(owner, call.Int("pairId"), key);
        return true;
    }

    // Status and mastery of lessons.

    [Call]
    public object GetLessonMastery(Call call) =>
        new MasteryData
        {
            Lesson =
            [
                .. Database.Rows(
                    row => new MasteryDataLesson { ActivityId = row.GetInt32(0), LessonId = row.GetInt32(1) },
                    "SELECT activity, lesson FROM lessons WHERE child = @0 AND mastered = 1",
                    call.ChildId
                ),
            ],
        };

    [Call(SignedFields = "contentXML")]
    public object SetLessonMastery(Call call)
    {
        foreach (var lesson in call.Record<MasteryData>("contentXML").Lesson ?? [])
            Database.Execute(
                "INSERT INTO lessons (child, activity, lesson, mastered) VALUES (@0, @1, @2, 1) ON CONFLICT DO UPDATE SET mastered = 1",
                call.ChildId,
                lesson.ActivityId,
                lesson.LessonId
            );
        return true;
    }

    [Call(SignedFields = "contentXML")]
    public object SetLessonStatus(Call call)
    {
        foreach (var lesson in call.Record<LessonData>("contentXML").Lesson ?? [])
        {
            Database.Execute(
                """
                INSERT INTO lessons (child, activity, lesson, skill, level, part, questions, status) VALUES (@0, @1, @2, @3, @4, @5, @6, @7)
                ON CONFLICT DO UPDATE SET skill = excluded.skill, level = excluded.level, part = excluded.part, questions = excluded.questions, status = excluded.status
                """,
                call.ChildId,
                lesson.ActivityId,
                lesson.LessonId,
                lesson.SkillAddress,
                lesson.Level,
                lesson.SubLevelId,
                lesson.NumQuestions,
                lesson.Status
            );
        }
        return true;
    }

    // Children's names, and the words from which display names are put together.

    /// <summary>Answers only for children of the same family.</summary>
    [Call]
    public object? GetDisplayNameByUserID(Call call) =>
        Database.Value<string>(
            "SELECT p.name FROM players p JOIN children c ON c.id = p.child WHERE c.family = @0 AND c.guid = @1",
            call.FamilyId,
            call["GetValidatedUserID"].ToLowerInvariant()
        );

    [Call]
    public object GetDisplayNames(Call call) => DisplayNameList.Read(File.ReadAllText(NamesFile));

    [Call]
    public object GetDisplayNamesByCategoryID(Call call) =>
        DisplayNameList.Read(File.ReadAllText(NamesFile), call.Int("categoryID"));

    // Children's pictures.

    [Call]
    public object? GetImage(Call call) => PictureStore.Find(Database, call.ChildId, call);

    [Call]
    public object? GetImageByUserId(Call call) =>
        FindChild(call["userId"], call) is { } child ? PictureStore.Find(Database, child.Id, call) : null;

    [Call(SignedFields = "imageType imageSlot contentXml imageFile")]
    public object SetImage(Call call) => PictureStore.Save(Database, call.ChildId, call);

    [Call(SignedFields = "imageType imageSlot")]
    public object DelImage(Call call) => PictureStore.Delete(Database, call.ChildId, call);

    /// <summary>Always fails: there are no contests at home.</summary>
    [Call(SignedFields = "imageType imageSlot")]
    public object SubmitImage(Call call) =>
        PictureStore.Find(Database, call.ChildId, call) == null
            ? ImageSubmitStatus.ImageNotFound
            : ImageSubmitStatus.UnknownError;

    // Avatars, for the child and its family.

    [Call]
    public object? GetAvatar(Call call) =>
        new FamilyRepository(Database).ChildById(call.ChildId) is { } child ? Avatars.Of(child) : null;

    [Call]
    public object? GetAvatarByUserID(Call call) =>
        FindChild(call["userID"], call) is { } child ? Avatars.Of(child) : null;

    [Call]
    public object? GetAvatarDisplayData(Call call) => Describe(new FamilyRepository(Database).ChildById(call.ChildId)!);

    [Call]
    public object? GetAvatarDisplayDataByUserID(Call call) =>
        FindChild(call["userID"], call) is { } child ? Describe(child) : null;

    /// <summary>Returns the GUID of the token's owner, a child or a parent.</summary>
    private string CallerGuid(Call call) =>
        call.Session!.ChildId is { } child
            ? Database.Value<string>("SELECT guid FROM children WHERE id = @0", child)!
            : Database.Value<string>("SELECT guid FROM families WHERE id = @0", call.FamilyId)!;

    // Returns the family member that the call names. Records of other families are out of bounds.
    private string FamilyMember(Call call)
    {
        var user = call["userId"].ToLowerInvariant();
        var isOwn =
            Database.Value<int>(
                "SELECT (SELECT COUNT(*) FROM families WHERE id = @0 AND guid = @1) + (SELECT COUNT(*) FROM children WHERE family = @0 AND guid = @1)",
                call.FamilyId,
                user
            ) > 0;
        return isOwn ? user : throw new CallException(403, "another family's record");
    }

    // Returns null for a record without pairs.
    private PairData? Read(string owner, int record)
    {
        var pairs = Database.Rows(
            row => new Pair
            {
                PairKey = row.GetString(0),
                PairValue = row.IsDBNull(1) ? null : row.GetString(1),
                UpdateDate = Sessions.ParseTime(row.GetString(2)),
            },
            "SELECT key, value, changed FROM pairs WHERE owner = @0 AND record = @1 ORDER BY key",
            owner,
            record
        );
        return pairs.Count == 0 ? null : new PairData { Pairs = [.. pairs] };
    }

    private bool Write(Call call, string owner)
    {
        var record = call.Int("pairId");
        var pairs = call.Record<PairData>("contentXML").Pairs ?? [];
        foreach (var pair in pairs)
        {
            if (pair == null)
                throw new CallException(400, "an empty pair");
            if (string.IsNullOrEmpty(pair.PairKey))
                continue;
            Database.Execute(
                "INSERT INTO pairs (owner, record, key, value, changed) VALUES (@0, @1, @2, @3, @4) ON CONFLICT DO UPDATE SET value = excluded.value, changed = excluded.changed",
                owner,
                record,
                pair.PairKey,
                pair.PairValue,
                Database.Now
            );
        }
        if (
            Database.Value<int>("SELECT COUNT(*) FROM pairs WHERE owner = @0 AND record = @1", owner, record) > MaxPairs
        )
            throw new CallException(413, "the record is full");
        return true;
    }

    private bool Delete(string owner, int record, string key) =>
        Database.Execute("DELETE FROM pairs WHERE owner = @0 AND record = @1 AND key = @2", owner, record, key) > 0;

    private Child? FindChild(string guid, Call call) =>
        new FamilyRepository(Database)
            .ChildrenOf(call.FamilyId)
            .Find(child => child.Guid.Equals(guid, StringComparison.OrdinalIgnoreCase));

    private AvatarDisplayData Describe(Child child) => AvatarDisplay.Of(Database, Avatars, child);
}
