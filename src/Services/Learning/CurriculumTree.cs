namespace Zidaz.Services;

using DEZidaz.FreePlay;
using static LessonParts;

/// <summary>Builds the curriculum of a product as a tree of maps, lessons and games, with one child's results.</summary>
internal sealed class CurriculumTree(Curriculum curriculum, LessonMedia media, Predicate<string> hasScene)
{
    // Category of the games in which a child dresses its avatar. They can't be assigned as lessons.
    private const string AvatarCategory = "Avatar Creator";

    private string[] Maps => field ??= [.. curriculum.Table("lessons").Select(row => row["map"]).Distinct()];

    /// <summary>Returns a game's id: "K-1-4-2" is the second game of the fourth lesson of Kindergarten's first map.</summary>
    public string IdOf(TableRow node) => $"{node["grade"]}-{MapNumber(node)}-{node["lesson"]}-{node["order"]}";

    /// <summary>Returns the row of a playable game by its id, or null. Stories can also be found by their skill, for all grades.</summary>
    public TableRow? Find(string? gameId) =>
        curriculum
            .Table("lessons")
            .FirstOrDefault(node =>
                (IdOf(node) == gameId || node["skill"] == gameId && curriculum.Game(node["game"])["kind"] == "story")
                && IsPlayable(node["game"])
            );

    /// <summary>Returns the games of the first lesson that teaches a skill, without those for dressing the avatar.</summary>
    public List<string> GamesOf(string? skill) =>
        curriculum
            .Rows("lessons", "skill", skill ?? "")
            .Where(node => IsPlayable(node["game"]) && curriculum.Game(node["game"])["category"] != AvatarCategory)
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
                        // A game without a scene can't be completed, and would block its lesson for good.
                        SubGroup =
                        [
                            .. map.Where(node => IsPlayable(node["game"]))
                                .GroupBy(node => node["lesson"])
                                .Select(lesson => MakeLesson([.. lesson], results)),
                        ],
                    }),
            ],
        };
    }

    /// <summary>Returns the skills that a product teaches, by subject.</summary>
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

    /// <summary>Returns the subject in a skill's code, such as "K.LT.2".</summary>
    private TableRow SubjectRow(string skill) =>
        curriculum.Find("subjects", "code", skill.Split('.')[1])
        ?? throw new ArgumentException($"no subject of {skill}");

    private string SubjectOf(string skill) => SubjectRow(skill)["subject"];

    private string LessonOf(TableRow node) => IdOf(node)[..^2];

    private int MapNumber(TableRow node) => Array.IndexOf(Maps, node["map"]) + 1;

    private bool IsPlayable(string game) =>
        hasScene(curriculum.Game(game)["scene"] is { Length: > 0 } scene ? scene : game);

    private UserProductMap MakeLesson(TableRow[] nodes, IReadOnlyDictionary<string, UserGameDetail> results)
    {
        // The last lesson of a map is a review. In the others, the first game may only prepare for the topic.
        var isReview = nodes[0]["lesson"] == "7";
        var topic = curriculum.Topic(nodes.CountBy(node => node["skill"]).MaxBy(skill => skill.Value).Key);
        return new UserProductMap
        {
            Id = LessonOf(nodes[0]),
            Name = isReview ? "Review" : topic["name"],
            UnLocked = true,
            Attributes =
            [
                NewAttribute(UserProductMap.KeySubjectName, SubjectOf(topic["skill"])),
                .. isReview ? Introduce("star", "lesson-known") : Introduce(topic),
            ],
            SubGroup = [.. nodes.Select(node => MakeGame(node, isReview || node["skill"] == topic["skill"], results))],
        };
    }

    /// <param name="isOnTopic">False if the game doesn't practice what its lesson is called after. Free play then needs a name for it.</param>
    private UserProductMap MakeGame(TableRow node, bool isOnTopic, IReadOnlyDictionary<string, UserGameDetail> results)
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
                NewAttribute(UserProductMap.KeyGameIcon, LessonMedia.PictureOf("game:" + node["game"])),
                .. Voice(UserProductMap.KeyGameVO, "game-name-" + node["game"].ToLowerInvariant()),
                .. isOnTopic
                    ? Array.Empty<Content.Attribute>()
                    : [NewAttribute(FreePlayTree.LessonNameKey, topic["name"]), .. Introduce(topic)],
                NewAttribute(UserProductMap.KeySubjectName, SubjectOf(node["skill"])),
                .. Show(SubjectOf(node["skill"]), UserProductMap.KeySubjectIcon, UserProductMap.KeySubjectVO),
                NewAttribute(UserProductMap.KeyCategoryName, category),
                .. category == AvatarCategory
                    ? Array.Empty<Content.Attribute>()
                    : Show(category, UserProductMap.KeyCategoryIcon, UserProductMap.KeyCategoryVO),
            ],
        };
    }

    private Content.Attribute[] Introduce(TableRow topic) =>
        Introduce(topic["icon"], "lesson-" + topic["skill"].ToLowerInvariant().Replace('.', '-'));

    private Content.Attribute[] Introduce(string icon, string voice) =>
        [
            NewAttribute(UserProductMap.KeyLessonIcon, LessonMedia.PictureOf(icon)),
            .. Voice(UserProductMap.KeyLessonVo, voice),
        ];

    private Content.Attribute[] Voice(string key, string voice) =>
        media.HasSound(voice) ? [NewAttribute(key, LessonMedia.SoundOf(voice))] : [];

    private Content.Attribute[] Show(string category, string iconKey, string voiceKey)
    {
        var row = curriculum.Category(category);
        return [NewAttribute(iconKey, LessonMedia.PictureOf(row["icon"])), .. Voice(voiceKey, row["voice"])];
    }
}
