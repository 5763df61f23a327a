namespace Zidaz.Services;

using static LessonParts;

/// <summary>Writes dealt questions as the records that games read.</summary>
internal sealed class SetWriter(Curriculum curriculum, Vocabulary vocabulary, LessonMedia media, Random random)
{
    private readonly PageWriter mPages = new(curriculum, vocabulary, media, random);

    /// <param name="node">The lesson's row for the game.</param>
    public UserQuestionResponse Write(TableRow node, string gameId, List<DealtQuestion> dealt)
    {
        var game = curriculum.Game(node["game"]);
        var numbers = new GameNumbers(curriculum.Game(node["game"]), node["grade"]);
        var questions = dealt.Select((question, index) => WriteQuestion(game, question, $"{index + 1}")).ToList();
        var rounds = Divide(questions, numbers);
        return new UserQuestionResponse
        {
            SetID = Guid.NewGuid().ToString(),
            GeneratedDate = DateTime.UtcNow,
            Version = "1",
            GameSetup = new GameSetup
            {
                ProductMapId = gameId,
                Skills = [new GameSetupSkill { Id = node["skill"], Name = curriculum.Topic(node["skill"])["name"] }],
                GameContentName = node["set"],
                GameName = game["game"],
                ActivityType = game["category"],
                QuestionsPerRound = rounds[0].Questions!.Count,
                Rounds = numbers.Rounds,
                CorrectAnswer = numbers.Needed,
                InCorrectAnswer = numbers.Wrong,
                Attributes = [.. SetupAttributes(game, numbers)],
                Locale = "en-US",
            },
            Attributes = [.. SetAttributes(game, node["grade"], dealt)],
            Prompt =
            [
                .. Calls(game, node["skill"]).Where(media.HasSound).Take(1).Select(voice => Sound(voice, Spoken)),
                .. Task(game, node["skill"]),
            ],
            Rounds = rounds,
        };
    }

    /// <summary>What a game may ask for, the best first: "game-stars-sum", "game-stars", "order-sum"; "game-memory-rhymes", "game-memory".</summary>
    private string[] Calls(TableRow game, string skill)
    {
        var call = "game-" + game["game"].ToLowerInvariant();
        var order = game["kind"] == "order" ? curriculum.Topic(skill)["order"] : "";
        var asked = order.Length > 0 ? order : curriculum.Find("groups", "skill", skill)?["say"].Split(' ')[0] ?? "";
        return [$"{call}-{asked.Split('-')[^1]}", call, order];
    }

    /// <summary>What is to be done with a row is seen, too.</summary>
    private Content.Asset[] Task(TableRow game, string skill) =>
        game["kind"] == "order" && curriculum.Find("tasks", "task", curriculum.Topic(skill)["order"]) is { } task
            ? [Text(task["text"]), Picture("task:" + task["task"])]
            : [];

    /// <summary>The last round takes all that are left, also more than the game usually has.</summary>
    private static List<Round> Divide(List<Question> questions, GameNumbers numbers)
    {
        var rounds = new List<Round>();
        var start = 0;
        foreach (var count in numbers.RoundSizes)
        {
            var left = questions.Skip(start);
            rounds.Add(new Round { Questions = [.. rounds.Count + 1 < numbers.Rounds ? left.Take(count) : left] });
            start += count;
        }
        return rounds;
    }

    /// <summary>What a game's sets are made of, where the kind doesn't tell.</summary>
    private string Make(TableRow game) => curriculum.Deal(game["game"])["make"];

    private IEnumerable<Content.Attribute> SetupAttributes(TableRow game, GameNumbers numbers)
    {
        if (Make(game) == "calendar")
            yield return Note("calendar sequencing", numbers.Setup);
    }

    private Question WriteQuestion(TableRow game, DealtQuestion dealt, string id) =>
        game["kind"] switch
        {
            "story" => new StoryWriter(curriculum, media).Write(dealt, id),
            "spell" => Spell(game, dealt, id),
            "trace" => Trace(dealt, id),
            "chart" => ChartWriter.Write(dealt, id),
            "page" when Make(game) == "film" => Film(dealt, id),
            "page" => mPages.Write(game, dealt, id),
            _ => new Question
            {
                Id = id,
                Name = dealt.Show,
                Description = Vocabulary.Read(dealt.Show),
                Parts =
                [
                    .. dealt.Say.Select(voice => Sound(voice, Spoken)),
                    .. dealt.Show.Length > 0 ? [Part(game, dealt.Show)] : Array.Empty<Content.Asset>(),
                    .. Row(game, dealt),
                    .. Make(game) == "poems" ? PoemOf(Vocabulary.Read(dealt.Show)) : [],
                ],
                Attributes =
                    Make(game) == "stars" ? [.. mPages.WriteStars(dealt.Right.Count)] : [.. ColorOf(dealt.Show)],
                Answers = [.. Answers(game, dealt, id)],
            },
        };

    /// <summary>Films are acted: "five-boats" is the play FilmFiveBoats.</summary>
    private static Question Film(DealtQuestion dealt, string id)
    {
        var play =
            "Film" + string.Concat(dealt.Show.Split('-').Select(word => char.ToUpperInvariant(word[0]) + word[1..]));
        return new Question
        {
            Id = id,
            Name = dealt.Show,
            Parts =
            [
                new Content.Asset
                {
                    AssetSubType = "Video",
                    Url = $"films/{play}.play",
                    Name = dealt.Show,
                },
            ],
        };
    }

    /// <summary>So that whoever asks for red gets red paint.</summary>
    private IEnumerable<Content.Attribute> ColorOf(string thing)
    {
        if (thing.Split(':') is ["colour", var colour] && curriculum.Find("colours", "colour", colour) is { } row)
            yield return Note("Color", row["hex"]);
    }

    private IEnumerable<Answer> Answers(TableRow game, DealtQuestion dealt, string id)
    {
        var answers = dealt
            .Right.Select(thing => (Thing: thing, IsRight: true))
            .Concat(dealt.Wrong.Select(thing => (Thing: thing, IsRight: false)))
            .ToArray();
        // Where the answers lie side by side, the right ones must not always come first; gaps need theirs in order.
        if (game["kind"] == "find")
            random.Shuffle(answers);
        return answers.Select(
            (answer, index) =>
                new Answer
                {
                    Id = $"{id}-{index + 1}",
                    Name = answer.Thing,
                    Description = Vocabulary.Read(answer.Thing),
                    IsCorrectAnswer = answer.IsRight,
                    Parts =
                    [
                        Part(game, answer.Thing),
                        .. VoiceOf(game, answer.Thing),
                        .. Make(game) == "stars" && Vocabulary.IsWritten(answer.Thing)
                            ? [Text(answer.Thing[1..])]
                            : Array.Empty<Content.Asset>(),
                    ],
                }
        );
    }

    /// <summary>A row with gaps, and a voice for each of its items or none at all.</summary>
    private IEnumerable<Content.Asset> Row(TableRow game, DealtQuestion dealt)
    {
        if (game["kind"] != "order")
            return [];
        var right = new Queue<string>(dealt.Right);
        var whole = dealt.Items.Select(item => item ?? right.Dequeue()).ToArray();
        var isWritten = whole.Length > 0 && Array.TrueForAll(whole, Vocabulary.IsWritten) && game["pictures"] != "yes";
        var items = dealt.Items.Select(item =>
            item != null ? Part(game, item)
            : isWritten ? Text("")
            : new Content.Asset { AssetType = nameof(AssetType.Image) }
        );
        var voices = whole.SelectMany(item => VoiceOf(game, item)).ToArray();
        return voices.Length == whole.Length ? items.Concat(voices) : items;
    }

    private IEnumerable<Content.Asset> VoiceOf(TableRow game, string thing) =>
        game["voices"].Length > 0 && vocabulary.VoiceOf(thing) is { } voice && media.HasSound(voice)
            ? [Sound(voice, game["voices"])]
            : [];

    private Question Spell(TableRow game, DealtQuestion dealt, string id) =>
        new()
        {
            Id = id,
            Name = dealt.Show,
            Description = dealt.Show,
            Parts =
            [
                .. dealt.Say.Select(voice => Sound(voice, Spoken)),
                .. Make(game) == "letters"
                    ? [Picture(dealt.Show), .. dealt.Right.Select(_ => Text(""))]
                    : new[] { Text(dealt.Show) },
            ],
            Answers =
            [
                .. Make(game) != "letters"
                    ? []
                    : dealt.Right.Select(
                        (letter, index) =>
                            new Answer
                            {
                                Id = $"{id}-{index + 1}",
                                Name = letter,
                                Description = letter[1..],
                                IsCorrectAnswer = true,
                                Parts = [Text(letter[1..]), Sound("letter-" + letter[1..], Effect)],
                            }
                    ),
            ],
        };

    private Question Trace(DealtQuestion dealt, string id)
    {
        var strokes = new Strokes(curriculum);
        var isShape = curriculum.Find("shapes", "shape", dealt.Show) != null;
        return new Question
        {
            Id = id,
            Name = dealt.Show,
            Description = dealt.Show,
            Parts =
            [
                Picture("trace:" + dealt.Show),
                Sound(isShape ? "shape-" + dealt.Show : vocabulary.VoiceOf("=" + dealt.Show)!, Spoken),
                .. PoemOf(dealt.Show),
            ],
            Attributes =
            [
                .. strokes
                    .Of(dealt.Show, Strokes.Coarse)
                    .Select((points, index) => Note($"Line {index + 1}", Strokes.Write(points))),
            ],
            Answers = [],
        };
    }

    /// <summary>Each letter has one, spoken and sung.</summary>
    private Content.Asset[] PoemOf(string letter) =>
        media.HasSound("rhyme-" + letter) ? [Sound("rhyme-" + letter, "Poem"), Sound("song-" + letter, "Song")] : [];

    private IEnumerable<Content.Attribute> SetAttributes(TableRow game, string grade, List<DealtQuestion> dealt)
    {
        if (Make(game) == "jigsaw")
            yield return Note("pieces", dealt[0].Items[0]!);
        if (Make(game) != "clues")
            yield break;
        foreach (
            var (round, page) in PaintPage
                .Choose(curriculum, game["game"], grade, new GameNumbers(game, grade).Rounds, random)
                .Index()
        )
        {
            // The game takes all keys that begin so.
            var key = round == 0 ? "" : $"{round + 1} ";
            yield return Note(key + "Image", LessonMedia.PictureOf(page.Picture));
            foreach (var region in page.Regions)
                yield return Note(key + "Data", region);
        }
    }

    private static Content.Asset Part(TableRow game, string thing) =>
        Vocabulary.IsWritten(thing) && game["pictures"] != "yes" ? Text(thing[1..]) : Picture(thing);
}
