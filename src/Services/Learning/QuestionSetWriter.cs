namespace Zidaz.Services;

using static LessonParts;

/// <summary>Converts generated questions into the records that games read.</summary>
internal sealed class QuestionSetWriter(Curriculum curriculum, Vocabulary vocabulary, LessonMedia media, Random random)
{
    private readonly PageWriter mPages = new(curriculum, vocabulary, media, random);

    /// <param name="node">The lesson's row for the game.</param>
    public UserQuestionResponse Write(TableRow node, string gameId, List<GeneratedQuestion> generated)
    {
        var game = curriculum.Game(node["game"]);
        var numbers = GameNumbers.For(game, node["skill"], node["grade"], curriculum, vocabulary);
        var isChoice = game["kind"] is "find" or "pair" or "sort";
        // The words that a lesson teaches are there to be read, so they are named only after the choice.
        var isReading =
            isChoice
            && curriculum.QuestionRules(game["game"])["aloud"].Length == 0
            && curriculum.Topic(node["skill"])["spell"].Length > 0;
        // Otherwise, looking closely doesn't help to find a first sound or a rhyme.
        var isByEar = isChoice && !isReading && node["skill"].Split('.')[1] is "LT" or "SD";
        var questions = generated
            .Select((question, index) => WriteQuestion(game, question with { IsReading = isReading }, $"{index + 1}"))
            .ToList();
        var rounds = SplitIntoRounds(questions, numbers);
        return new UserQuestionResponse
        {
            SetID = Guid.NewGuid().ToString(),
            Version = "1",
            GameSetup = new GameSetup
            {
                ProductMapId = gameId,
                Skills = [new GameSetupSkill { Id = node["skill"], Name = curriculum.Topic(node["skill"])["name"] }],
                GameContentName = $"{node["skill"]}-{node["game"]}",
                GameName = game["game"],
                ActivityType = game["category"],
                QuestionsPerRound = rounds[0].Questions!.Count,
                Rounds = numbers.Rounds,
                CorrectAnswer = numbers.Needed,
                InCorrectAnswer = numbers.Wrong,
                Attributes = [.. SetupAttributes(game, numbers)],
                Locale = "en-US",
            },
            Attributes =
            [
                .. SetAttributes(game, node["grade"], generated),
                .. isByEar ? [NewAttribute("By Ear", "yes")] : Array.Empty<Content.Attribute>(),
            ],
            Prompt =
            [
                .. PromptVoices(game, node["skill"])
                    .Where(media.HasSound)
                    .Take(1)
                    .Select(voice => Sound(voice, Spoken)),
                .. TaskPrompt(game, node["skill"]),
            ],
            Rounds = rounds,
        };
    }

    /// <summary>Returns the voice clips that can introduce a game, the most specific first: "game-stars-sum", "game-stars".</summary>
    private string[] PromptVoices(TableRow game, string skill)
    {
        var call = "game-" + game["game"].ToLowerInvariant();
        var order = game["kind"] == "order" ? curriculum.Topic(skill)["order"] : "";
        var asked = order.Length > 0 ? order : curriculum.Find("groups", "skill", skill)?["say"].Split(' ')[0] ?? "";
        return [$"{call}-{asked.Split('-')[^1]}", call, order];
    }

    /// <summary>Returns a text and a picture that show what to do with a row.</summary>
    private Content.Asset[] TaskPrompt(TableRow game, string skill) =>
        game["kind"] == "order" && curriculum.Find("tasks", "task", curriculum.Topic(skill)["order"]) is { } task
            ? [Text(task["text"]), Picture("task:" + task["task"])]
            : [];

    /// <summary>Splits questions into rounds. The last one takes all that are left, even if there are more than usual.</summary>
    private static List<Round> SplitIntoRounds(List<Question> questions, GameNumbers numbers)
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

    /// <summary>Variant of a game's question sets, where its type isn't enough.</summary>
    private string VariantOf(TableRow game) => curriculum.QuestionRules(game["game"])["make"];

    private IEnumerable<Content.Attribute> SetupAttributes(TableRow game, GameNumbers numbers)
    {
        if (VariantOf(game) == "calendar")
            yield return NewAttribute("calendar sequencing", numbers.Setup);
    }

    private Question WriteQuestion(TableRow game, GeneratedQuestion generated, string id) =>
        game["kind"] switch
        {
            "story" => new StoryWriter(curriculum, media).Write(generated, id),
            "spell" => Spell(game, generated, id),
            "trace" => Trace(generated, id),
            "chart" => ChartWriter.Write(generated, id),
            "page" when VariantOf(game) == "film" => Film(generated, id),
            "page" => mPages.Write(game, generated, id),
            _ => new Question
            {
                Id = id,
                Name = generated.Show,
                Description = Vocabulary.TextOf(generated.Show),
                Parts =
                [
                    .. generated.Say.Concat(AskSum(generated)).Select(voice => Sound(voice, Spoken)),
                    .. Shown(game, generated),
                    .. Row(game, generated),
                    .. VariantOf(game) == "poems" ? PoemOf(Vocabulary.TextOf(generated.Show)) : [],
                ],
                Attributes =
                    VariantOf(game) == "stars"
                        ? [.. mPages.WriteStars(generated.Right.Count)]
                        :
                        [
                            .. ColorOf(generated.Show),
                            .. ResultsOf(WholeRow(generated), Vocabulary.ResultOf),
                            .. SentenceOf(generated),
                        ],
                Answers = [.. Answers(game, generated, id)],
            },
        };

    /// <summary>Returns what a question shows, with a sign if something else is to be found, such as more or what rhymes with it.</summary>
    private Content.Asset[] Shown(TableRow game, GeneratedQuestion generated)
    {
        var (show, say) = (generated.Show, generated.Say.FirstOrDefault(""));
        if (game["kind"] != "find")
            return show.Length > 0 ? [Part(game, show)] : [];
        if (show.Length == 0)
            return [Picture("sign:listen")];
        // "ask-story-" stands for all stories.
        var task = curriculum
            .Table("tasks")
            .Select(row => row["task"])
            .FirstOrDefault(task =>
                task == say || task.EndsWith('-') && say.StartsWith(task, StringComparison.Ordinal)
            );
        return task != null ? [Picture($"task:{task} {show}")]
            : generated.Like.Count > 0 ? [Picture($"like:{string.Join(' ', generated.Like.Prepend(show))}")]
            : [Part(game, show)];
    }

    /// <summary>Films are acted by the engine: "five-boats" is the play FilmFiveBoats.</summary>
    private static Question Film(GeneratedQuestion generated, string id)
    {
        var play =
            "Film"
            + string.Concat(generated.Show.Split('-').Select(word => char.ToUpperInvariant(word[0]) + word[1..]));
        return new Question
        {
            Id = id,
            Name = generated.Show,
            Parts =
            [
                new Content.Asset
                {
                    AssetSubType = "Video",
                    Url = $"films/{play}.play",
                    Name = generated.Show,
                },
            ],
        };
    }

    /// <summary>Adds the paint's color to a question that asks for a color.</summary>
    private IEnumerable<Content.Attribute> ColorOf(string thing)
    {
        if (thing.Split(':') is ["colour", var colour] && curriculum.Find("colours", "colour", colour) is { } row)
            yield return NewAttribute("Color", row["hex"]);
    }

    private IEnumerable<Answer> Answers(TableRow game, GeneratedQuestion generated, string id)
    {
        var answers = generated
            .Right.Select(thing => (Thing: thing, IsRight: true))
            .Concat(generated.Wrong.Select(thing => (Thing: thing, IsRight: false)))
            .ToArray();
        // Answers side by side are shuffled, or the right ones would always come first. Gaps need theirs in order.
        if (game["kind"] == "find")
            random.Shuffle(answers);
        bool IsRead(string thing) => generated.IsReading && Vocabulary.IsWritten(thing);
        return answers.Select(
            (answer, index) =>
                new Answer
                {
                    Id = $"{id}-{index + 1}",
                    Name = answer.Thing,
                    Description = Vocabulary.TextOf(answer.Thing),
                    IsCorrectAnswer = answer.IsRight,
                    Attributes =
                    [
                        .. ResultsOf([answer.Thing], IsRead(answer.Thing) ? vocabulary.VoiceOf : Vocabulary.ResultOf),
                    ],
                    Parts =
                    [
                        Part(game, answer.Thing),
                        .. IsRead(answer.Thing) ? [] : VoiceOf(game, answer.Thing, generated),
                        .. VariantOf(game) == "stars" && Vocabulary.IsWritten(answer.Thing)
                            ? [Text(Vocabulary.TextOf(answer.Thing))]
                            : Array.Empty<Content.Asset>(),
                    ],
                }
        );
    }

    /// <summary>
    /// Returns the voice clip that reads out a sum with its gap in one go: "Four plus how many equals five?" Read word by word, each word would
    /// drop in pitch, as at the end of a sentence.
    /// </summary>
    private IEnumerable<string> AskSum(GeneratedQuestion generated) =>
        generated.Items.Contains("==") && generated.Items.Contains(null)
            ?
            [
                "ask-"
                    + string.Join(
                        '-',
                        generated.Items.Select(item =>
                            item == null ? "how-many" : vocabulary.VoiceOf(item)!.Split('-')[1]
                        )
                    ),
            ]
            : [];

    /// <summary>Returns a row with gaps, followed by a voice clip for each of its items, or none if any is missing.</summary>
    private IEnumerable<Content.Asset> Row(TableRow game, GeneratedQuestion generated)
    {
        if (game["kind"] != "order")
            return [];
        var whole = WholeRow(generated);
        var isWritten = whole.Length > 0 && Array.TrueForAll(whole, Vocabulary.IsWritten) && game["pictures"] != "yes";
        var items = generated.Items.Select(item =>
            item != null ? Part(game, item)
            : isWritten ? Text("")
            : new Content.Asset { AssetType = nameof(AssetType.Image) }
        );
        var voices = whole.SelectMany(item => VoiceOf(game, item, generated)).ToArray();
        return voices.Length == whole.Length ? items.Concat(voices) : items;
    }

    /// <summary>Returns a row without its gaps.</summary>
    private static string[] WholeRow(GeneratedQuestion generated)
    {
        var right = new Queue<string>(generated.Right);
        return [.. generated.Items.Select(item => item ?? right.Dequeue())];
    }

    /// <summary>Adds the voice clips for things that a child counts, works out or reads, if there are only such things.</summary>
    private IEnumerable<Content.Attribute> ResultsOf(string[] things, Converter<string, string?> resultOf)
    {
        var results = Array.ConvertAll(things, resultOf);
        if (results.Length > 0 && Array.TrueForAll(results, result => result != null && media.HasSound(result)))
            yield return NewAttribute("Results", string.Join(' ', results));
    }

    /// <summary>Adds the voice clip that reads a whole sentence, as nobody reads word by word.</summary>
    private IEnumerable<Content.Attribute> SentenceOf(GeneratedQuestion generated)
    {
        var words = WholeRow(generated).Select(word => word.Trim('=', '.').ToLowerInvariant());
        var voice = "sentence-" + string.Join('-', words);
        if (generated.IsSentence && media.HasSound(voice))
            yield return NewAttribute("Sentence", voice);
    }

    private IEnumerable<Content.Asset> VoiceOf(TableRow game, string thing, GeneratedQuestion generated) =>
        game["voices"].Length > 0 && NameOf(thing, generated) is { } voice && media.HasSound(voice)
            ? [Sound(voice, game["voices"])]
            : [];

    /// <summary>Returns the voice clip for a thing. In a question about "s, as in sun", the letter isn't called "ess".</summary>
    private string? NameOf(string thing, GeneratedQuestion generated) =>
        generated.IsSentence && thing is "=a" or "=A" ? "word-a"
        : generated.Say.Any(voice => voice.StartsWith("sound-", StringComparison.Ordinal))
        && vocabulary.SoundOfLetter(thing) is { } sound
            ? sound
        : vocabulary.VoiceOf(thing);

    private Question Spell(TableRow game, GeneratedQuestion generated, string id)
    {
        var isPuzzle = VariantOf(game) == "letters";
        var sounds = generated.Show.Length > 0 ? vocabulary.SoundOut(generated.Show) : [];
        var isSoundedOut = sounds.Length > 0 && Array.TrueForAll(sounds, media.HasSound);
        return new Question
        {
            Id = id,
            Name = generated.Show,
            Description = generated.Show,
            Parts =
            [
                .. generated.Say.Select(voice => Sound(voice, Spoken)),
                // An empty text is a gap; none at all adds a place on the board, for a wrong letter.
                .. isPuzzle
                    ?
                    [
                        Picture(generated.Show),
                        .. generated.Right.Select(_ => Text("")),
                        .. generated.Wrong.Select(_ => Text(null)),
                    ]
                    : new[] { Text(generated.Show) },
            ],
            Attributes = isSoundedOut ? [NewAttribute("Letter Sounds", string.Join(' ', sounds))] : [],
            Answers =
            [
                .. !isPuzzle
                    ? []
                    : generated
                        .Right.Concat(generated.Wrong)
                        .Select(
                            (letter, index) =>
                                new Answer
                                {
                                    Id = $"{id}-{index + 1}",
                                    Name = letter,
                                    Description = letter[1..],
                                    IsCorrectAnswer = index < generated.Right.Count,
                                    Parts =
                                    [
                                        Text(letter[1..]),
                                        Sound(
                                            !isSoundedOut ? "letter-" + letter[1..]
                                                : index < sounds.Length ? sounds[index]
                                                : vocabulary.PhonemeOf(letter[1..]),
                                            Effect
                                        ),
                                    ],
                                }
                        ),
            ],
        };
    }

    private Question Trace(GeneratedQuestion generated, string id)
    {
        var strokes = new Strokes(curriculum);
        var isShape = curriculum.Find("shapes", "shape", generated.Show) != null;
        return new Question
        {
            Id = id,
            Name = generated.Show,
            Description = generated.Show,
            Parts =
            [
                Picture("trace:" + generated.Show),
                Sound(isShape ? "shape-" + generated.Show : vocabulary.VoiceOf("=" + generated.Show)!, Spoken),
                .. media.HasSound("sound-" + generated.Show)
                    ? [Sound("sound-" + generated.Show, Spoken)]
                    : Array.Empty<Content.Asset>(),
                .. PoemOf(generated.Show),
            ],
            Attributes =
            [
                .. strokes
                    .Of(generated.Show, Strokes.TracingStep)
                    .Select((points, index) => NewAttribute($"Line {index + 1}", Strokes.Write(points))),
            ],
            Answers = [],
        };
    }

    /// <summary>Returns the rhyme of a letter, spoken and sung.</summary>
    private Content.Asset[] PoemOf(string letter) =>
        media.HasSound("rhyme-" + letter) ? [Sound("rhyme-" + letter, "Poem"), Sound("song-" + letter, "Song")] : [];

    private IEnumerable<Content.Attribute> SetAttributes(TableRow game, string grade, List<GeneratedQuestion> generated)
    {
        if (VariantOf(game) == "jigsaw")
            yield return NewAttribute("pieces", generated[0].Items[0]!);
        if (VariantOf(game) != "clues")
            yield break;
        foreach (
            var (round, page) in PaintPage
                .Choose(curriculum, game["game"], grade, new GameNumbers(game, grade).Rounds, random)
                .Index()
        )
        {
            // The first page's keys have no prefix; later ones have their number, as in "2 Image".
            var key = round == 0 ? "" : $"{round + 1} ";
            yield return NewAttribute(key + "Image", LessonMedia.PictureOf(page.Picture));
            foreach (var region in page.Regions)
                yield return NewAttribute(key + "Data", region);
        }
    }

    private static Content.Asset Part(TableRow game, string thing) =>
        Vocabulary.IsWritten(thing) && game["pictures"] != "yes" ? Text(Vocabulary.TextOf(thing)) : Picture(thing);
}
