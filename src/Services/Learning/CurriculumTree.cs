namespace Zidaz.Services;

using static LessonParts;

/// <summary>The curriculum of a product as a tree of maps, lessons and games, with one child's results.</summary>
internal sealed class CurriculumTree(Curriculum curriculum, LessonMedia media, Predicate<string> hasScene)
{
    // The category of the lessons in which a child dresses its figure; nobody plays them for themselves.
    private const string OwnLook = "Avatar Creator";

    private string[] Maps => field ??= [.. curriculum.Table("lessons").Select(row => row["map"]).Distinct()];

    /// <summary>"K-1-4-2": the second game of the fourth lesson of Kindergarten's first map.</summary>
    public string IdOf(TableRow node) => $"{node["grade"]}-{MapNumber(node)}-{node["lesson"]}-{node["order"]}";

    /// <summary>
    /// The row of a game that a child can play, by its place in the lessons; null for any other id. A story goes by its skill, too: the
    /// friends read it to children of all years.
    /// </summary>
    public TableRow? Find(string? gameId) =>
        curriculum
            .Table("lessons")
            .FirstOrDefault(node =>
                (IdOf(node) == gameId || node["skill"] == gameId && curriculum.Game(node["game"])["kind"] == "story")
                && IsBuilt(node["game"])
            );

    /// <summary>The games of the lesson that teaches a skill, in order; later ones play it again. Nobody is given the look of the avatar to learn.</summary>
    public List<string> GamesOf(string? skill) =>
        curriculum
            .Rows("lessons", "skill", skill ?? "")
            .Where(node => IsBuilt(node["game"]) && curriculum.Game(node["game"])["category"] != OwnLook)
            .GroupBy(LessonOf)
            .FirstOrDefault()
            ?.Select(IdOf)
            .ToList()
        ?? [];

    public UserProductMap Make(string product, IReadOnlyDictionary<string, UserGameDetail> results)
    {
        var nodes = curriculum.Rows("lessons", "grade", Curriculum.GradeOf(product));
        return new UserProductMap
        {
            Id = product,
            Name = product,
            UnLocked = true,
            SubGroup =
            [
                .. nodes
                    .GroupBy(node => node["map"])
                    .Select(map => new UserProductMap
                    {
                        Id = $"{map.First()["grade"]}-{MapNumber(map.First())}",
                        Name = map.Key,
                        UnLocked = true,
                        // A game that isn't built yet would close its lesson for good.
                        SubGroup =
                        [
                            .. map.Where(node => IsBuilt(node["game"]))
                                .GroupBy(node => node["lesson"])
                                .Select(lesson => MakeLesson([.. lesson], results)),
                        ],
                    }),
            ],
        };
    }

    /// <summary>What can be learned in a product: topics with their lessons.</summary>
    public List<Skill> MakeSkills(string product)
    {
        var grade = Curriculum.GradeOf(product);
        return
        [
            .. curriculum
                .Table("topics")
                .Where(topic =>
                    topic["skill"].StartsWith(grade + '.', StringComparison.Ordinal)
                    && GamesOf(topic["skill"]).Count > 0
                )
                .GroupBy(topic => SubjectRow(topic["skill"]))
                .Select(topics => new Skill
                {
                    Id = topics.Key["code"],
                    Name = topics.Key["topic"],
                    SubGroup =
                    [
                        new Skill
                        {
                            Id = $"{grade}.{topics.Key["code"]}",
                            Name = topics.Key["topic"],
                            ParentId = topics.Key["code"],
                            SubGroup =
                            [
                                .. topics.Select(topic => new Skill
                                {
                                    Id = topic["skill"],
                                    Standard = topic["skill"],
                                    Name = topic["name"],
                                    ParentId = $"{grade}.{topics.Key["code"]}",
                                    Locale = "en-US",
                                }),
                            ],
                        },
                    ],
                }),
        ];
    }

    /// <summary>The subject in a skill's code, such as "K.LT.2".</summary>
    private TableRow SubjectRow(string skill) =>
        curriculum.Find("subjects", "code", skill.Split('.')[1])
        ?? throw new ArgumentException($"no subject of {skill}");

    private string SubjectOf(string skill) => SubjectRow(skill)["subject"];

    private string LessonOf(TableRow node) => IdOf(node)[..^2];

    private int MapNumber(TableRow node) => Array.IndexOf(Maps, node["map"]) + 1;

    private bool IsBuilt(string game) =>
        hasScene(curriculum.Game(game)["scene"] is { Length: > 0 } scene ? scene : game);

    private UserProductMap MakeLesson(TableRow[] nodes, IReadOnlyDictionary<string, UserGameDetail> results)
    {
        // The last lesson of a map plays old things again; in the others the look of the avatar is no topic of its own.
        var isReview = nodes[0]["lesson"] == "7";
        var topic = curriculum.Topic((nodes.FirstOrDefault(node => node["game"] != "Avatar") ?? nodes[0])["skill"]);
        var voice = isReview ? "lesson-known" : "lesson-" + topic["skill"].ToLowerInvariant().Replace('.', '-');
        return new UserProductMap
        {
            Id = LessonOf(nodes[0]),
            Name = isReview ? "Review" : topic["name"],
            UnLocked = true,
            Attributes =
            [
                Note(UserProductMap.KeyLessonIcon, LessonMedia.PictureOf(isReview ? "star" : topic["icon"])),
                Note(UserProductMap.KeySubjectName, SubjectOf(topic["skill"])),
                .. Voice(UserProductMap.KeyLessonVo, voice),
            ],
            SubGroup = [.. nodes.Select(node => MakeGame(node, results))],
        };
    }

    private UserProductMap MakeGame(TableRow node, IReadOnlyDictionary<string, UserGameDetail> results)
    {
        var topic = curriculum.Topic(node["skill"]);
        var name = curriculum.Game(node["game"])["name"];
        var category = curriculum.Game(node["game"])["category"];
        return new UserProductMap
        {
            Id = IdOf(node),
            Name = name,
            GameName = node["game"],
            UnLocked = true,
            ActivityType = category,
            Subject = SubjectOf(node["skill"]),
            Skill =
            [
                new Skill
                {
                    Id = node["skill"],
                    Standard = node["skill"],
                    Name = topic["name"],
                    Description = topic["trace"],
                    Locale = "en-US",
                },
            ],
            UserGameDetails = results.GetValueOrDefault(IdOf(node)),
            Attributes =
            [
                Note(UserProductMap.KeyGameIcon, LessonMedia.PictureOf("game:" + node["game"])),
                .. Voice(UserProductMap.KeyGameVO, "game-name-" + node["game"].ToLowerInvariant()),
                Note(UserProductMap.KeySubjectName, SubjectOf(node["skill"])),
                .. Show(SubjectOf(node["skill"]), UserProductMap.KeySubjectIcon, UserProductMap.KeySubjectVO),
                Note(UserProductMap.KeyCategoryName, category),
                .. category == OwnLook
                    ? Array.Empty<Content.Attribute>()
                    : Show(category, UserProductMap.KeyCategoryIcon, UserProductMap.KeyCategoryVO),
            ],
        };
    }

    private Content.Attribute[] Voice(string key, string voice) =>
        media.HasSound(voice) ? [Note(key, LessonMedia.SoundOf(voice))] : [];

    private Content.Attribute[] Show(string category, string iconKey, string voiceKey)
    {
        var row = curriculum.Category(category);
        return [Note(iconKey, LessonMedia.PictureOf(row["icon"])), .. Voice(voiceKey, row["voice"])];
    }
}
