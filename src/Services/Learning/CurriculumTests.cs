namespace Zidaz.Tests;

using System.Globalization;
using DEZidaz.Content;
using DEZidaz.FreePlay;
using NVorbis;
using SkiaSharp;
using Zidaz.Services;

/// <summary>Generates the questions of every lesson several times, and checks what the games rely on.</summary>
public class CurriculumTests
{
    private static readonly HomeServerOptions Options = BareServer.OptionsFor("");

    private readonly Curriculum mCurriculum = new(Curriculum.FolderOf(Options));
    private readonly LessonMedia mMedia = new(Options);

    private IEnumerable<TableRow> Nodes => mCurriculum.Table("lessons");

    private static IEnumerable<Asset> AllParts(UserQuestionResponse set) =>
        [
            .. set.Prompt!,
            .. Questions(set)
                .SelectMany(question =>
                    (question.Parts ?? []).Concat((question.Answers ?? []).SelectMany(answer => answer.Parts!))
                ),
        ];

    private static string NameOf(TableRow node) => $"{node["skill"]}-{node["game"]}";

    private static IEnumerable<Question> Questions(UserQuestionResponse set) =>
        set.Rounds!.SelectMany(round => round.Questions!);

    [Test]
    public void EveryGameGetsQuestionsThatItCanPlay()
    {
        var words = new Vocabulary(mCurriculum);
        var generator = new QuestionGenerator(mCurriculum, words, new Random(1));
        var writer = new QuestionSetWriter(mCurriculum, words, mMedia, new Random(3));
        var faults = new SortedSet<string>();
        foreach (var node in Nodes.Concat(Nodes).Concat(Nodes))
        {
            try
            {
                var set = writer.Write(node, "", generator.Generate(node["game"], node["skill"], node["grade"]));
                foreach (var fault in FaultsOf(mCurriculum.Game(node["game"]), set))
                    faults.Add($"{NameOf(node)}: {fault}");
            }
            catch (NotEnoughException e)
            {
                faults.Add($"{NameOf(node)}: {e.Message}");
            }
        }
        Assert.That(faults, Is.Empty);
    }

    /// <summary>If two branches have changed a row, a git merge can leave it in the table twice.</summary>
    [Test]
    public void EachPlaceHasOneGameAndEachQuestionOneGroup()
    {
        var words = new Vocabulary(mCurriculum);
        var places = Nodes.Select(node => $"{node["grade"]} {node["map"]} {node["lesson"]}, game {node["order"]}");
        var asked = mCurriculum
            .Table("topics")
            .SelectMany(topic =>
                ThingGroup
                    .Of(topic["skill"], mCurriculum, words)
                    .Select(group => $"{topic["skill"]}: {string.Join(' ', group.Say)}")
            );
        Assert.That(places.Concat(asked).CountBy(row => row).Where(row => row.Value > 1), Is.Empty);
    }

    [Test]
    public void EachGameCountsForATrophy() =>
        Assert.That(
            mCurriculum
                .Table("games")
                .Select(game => game["game"])
                .Except(
                    TableRow
                        .Read(Path.Combine(Options.ContentFolder, "data/achievements/achievements.tsv"))
                        .SelectMany(trophy => trophy["counts"].Split(','))
                ),
            Is.Empty
        );

    /// <summary>A page that no lesson deals, not even to a child who plays it again, was painted for nobody.</summary>
    [Test]
    public void EveryPageIsDealtInSomeLesson()
    {
        var pages = mCurriculum.Table("pages");
        var dealt = Nodes.SelectMany(node =>
            mCurriculum
                .Pages(node["game"], node["grade"], node["skill"], isAgain: true)
                .Select(page => (node["game"], page["page"]))
        );
        Assert.That(pages.Select(page => (page["game"], page["page"])).Except(dealt), Is.Empty);
    }

    [Test]
    public void EveryPictureAndVoiceOfTheLessonsIsThere()
    {
        var words = new Vocabulary(mCurriculum);
        var generator = new QuestionGenerator(mCurriculum, words, new Random(2));
        var writer = new QuestionSetWriter(mCurriculum, words, mMedia, new Random(3));
        var tree = new CurriculumTree(mCurriculum, mMedia, _ => true);
        var sets = Nodes
            .Select(node => writer.Write(node, "", generator.Generate(node["game"], node["skill"], node["grade"])))
            .ToList();
        // The game itself plays the films; pictures of stars are among the attributes.
        var urls = sets.SelectMany(AllParts)
            .Where(part => part.AssetSubType != "Video")
            .Select(part => part.Url)
            .Concat(
                sets.SelectMany(Questions)
                    .SelectMany(question => question.Attributes ?? [])
                    .Where(attribute => attribute.Key!.EndsWith("Image", StringComparison.Ordinal))
                    .Select(attribute => attribute.Value)
            )
            .Concat(
                new[] { "Preschool", "Kindergarten", "First", "Second" }
                    .SelectMany(grade => tree.Make(grade, new Dictionary<string, UserGameDetail>()).SubGroup!)
                    .SelectMany(map => map.SubGroup!)
                    .SelectMany(lesson =>
                        lesson
                            .SubGroup!.Select(game => game.GetAttributeValue(UserProductMap.KeyGameIcon))
                            .Append(lesson.GetAttributeValue(UserProductMap.KeyLessonIcon))
                            .Append(lesson.GetAttributeValue(UserProductMap.KeyLessonVo))
                    )
            );
        var missing = urls.Where(url => !string.IsNullOrEmpty(url))
            .Distinct()
            .AsParallel()
            .Where(url => mMedia.Find(url!).Result == null)
            .Order();
        Assert.That(missing, Is.Empty);
    }

    [Test]
    public void FreePlayCallsAGameWhatItPractices(
        [Values("Preschool", "Kindergarten", "First", "Second")] string product
    )
    {
        var tree = new CurriculumTree(mCurriculum, mMedia, _ => true).Make(
            product,
            new Dictionary<string, UserGameDetail>()
        );
        new FreePlayTree().TraverseUserProductMap(tree);
        var games = tree.SubGroup!.SelectMany(map => map.SubGroup!).SelectMany(lesson => lesson.SubGroup!);
        Assert.That(
            games
                .Select(game => (Name: game._KeyValuePair[FreePlayTree.LessonNameKey], Skill: game.Skill![0].Name))
                .Where(game => game.Name != "Review" && game.Name != game.Skill),
            Is.Empty
        );
    }

    /// <summary>The played games compare what they teach with these tables, so an error here would look right everywhere.</summary>
    [Test]
    public void WhatTheTablesTeachIsTrue()
    {
        var names = CultureInfo.InvariantCulture.DateTimeFormat;
        var rows = mCurriculum.Table("sequences").Select(row => row["items"].Replace("=", "").Split(' '));
        using (Assert.EnterMultipleScope())
        {
            foreach (var year in new[] { names.DayNames, names.MonthNames[..12] })
                Assert.That(
                    rows.Where(row => row.All(year.Contains))
                        .Where(row => row.Zip(row.Skip(1)).Any(pair => !IsNext(year, pair))),
                    Is.Empty,
                    "days and months"
                );
            Assert.That(
                mCurriculum
                    .Table("words")
                    .Where(word => word["first"].Length > 0 && !IsSpeltSo(word["word"][0], word["first"][0]))
                    .Select(word => word["word"]),
                Is.Empty,
                "first sounds"
            );
            Assert.That(
                new[] { "red", "orange", "yellow", "green", "blue", "purple" }.Select(colour =>
                    SKColor.Parse(mCurriculum.Find("colours", "colour", colour)!["hex"]).Hue
                ),
                Is.Ordered,
                "the rainbow"
            );
        }

        static bool IsNext(string[] all, (string One, string Next) pair) =>
            all[(Array.IndexOf(all, pair.One) + 1) % all.Length] == pair.Next;

        // As in cat, eye, giraffe, onion, queen, unicorn and xylophone.
        static bool IsSpeltSo(char letter, char sound) =>
            letter == sound || "ck ei gj ou qk uy xz".Split(' ').Contains($"{letter}{sound}");
    }

    /// <summary>Works out all sums, and compares all amounts with those that are asked for, also among the wrong answers.</summary>
    [Test]
    public void EachSumAndAmountIsRight()
    {
        var words = new Vocabulary(mCurriculum);
        var rules = new Dictionary<string, Func<int, int, bool>>
        {
            ["ask-find"] = (count, asked) => count == asked,
            ["ask-makes"] = (count, asked) => count == asked,
            ["ask-leaves"] = (count, asked) => count == asked,
            ["ask-same-number"] = (count, asked) => count == asked,
            ["ask-more"] = (count, asked) => count > asked,
            ["ask-fewer"] = (count, asked) => count < asked,
            ["ask-one-more"] = (count, asked) => count == asked + 1,
        };
        var groups =
            from topic in mCurriculum.Table("topics")
            let all = ThingGroup.Of(topic["skill"], mCurriculum, words)
            from grouped in all
            where grouped.Say is [var ask, var number] && rules.ContainsKey(ask) && NumberOf(number) != null
            from thing in all.SelectMany(other => other.Members).Distinct()
            where
                NumberOf(Vocabulary.ResultOf(thing) ?? words.VoiceOf(thing)) is { } count
                && rules[grouped.Say[0]](count, NumberOf(grouped.Say[1])!.Value) != grouped.Members.Contains(thing)
                && thing != grouped.Show
            select $"{topic["skill"]}, {string.Join(' ', grouped.Say)}: {thing}";
        var equations =
            from row in mCurriculum.Table("sequences")
            where row["items"].Contains(" == ")
            let sides = string.Concat(row["items"].Split(' ').Select(item => item.Trim('(', ')')[1..])).Split('=')
            where
                Vocabulary.ResultOf("=" + sides[0]) != "number-" + sides[1]
                && Vocabulary.ResultOf("=" + sides[1]) != "number-" + sides[0]
            select row["items"];
        Assert.That(groups.Concat(equations), Is.Empty);

        static int? NumberOf(string? voice) =>
            voice?.StartsWith("number-", StringComparison.Ordinal) == true
                ? int.Parse(voice["number-".Length..], CultureInfo.InvariantCulture)
                : null;
    }

    /// <summary>Whoever can't read the signs yet hears what the row says. Word by word, it would sound like five sentences.</summary>
    [Test]
    public void EverySumIsReadOutWithItsGapInOneGo()
    {
        var sums = mCurriculum
            .Table("sequences")
            .Select(row => row["items"].Split(' '))
            .Where(items => items.Contains("=="))
            .Select(items => new GeneratedQuestion
            {
                Items = [.. items.Select(item => item[0] == '(' ? null : item)],
                Right = [.. items.Where(item => item[0] == '(').Select(item => item.Trim('(', ')'))],
            });
        var set = new QuestionSetWriter(mCurriculum, new Vocabulary(mCurriculum), mMedia, new Random(1)).Write(
            Nodes.First(node => node["game"] == "Tank"),
            "",
            [.. sums]
        );
        Assert.That(
            Questions(set)
                .Select(question => question.Parts!.FindAll(part => part.AssetSubType == "VO"))
                .Where(voices => voices is not [var voice] || !mMedia.HasSound(voice.Name!))
                .Select(voices => string.Join(' ', voices.Select(voice => voice.Name))),
            Is.Empty
        );
    }

    /// <summary>The task is shown above the row. A child who can't read would take something from the row there for the question.</summary>
    [Test]
    public void WhatIsToBeDoneIsntShownByThingsOfTheRow() =>
        Assert.That(
            mCurriculum
                .Table("tasks")
                .SelectMany(task => task["shows"].Split(' '))
                .Select(thing => thing.Split('@')[0]),
            Has.None.AnyOf(
                mCurriculum.Table("sequences").SelectMany(row => row["items"].Split(' ')).Append("=?").ToArray<object>()
            )
        );

    /// <summary>
    /// Eight ducks alone ask for eight, and a ball for balls. Whoever has forgotten the words, or didn't hear them, sees what is meant.
    /// </summary>
    [TestCase("Quiz", "K.CN.4", "ask-fewer", "task:ask-fewer [468]\\*duck")]
    [TestCase("Quiz", "K.CN.4", "ask-same-number", "[579]\\*duck")]
    [TestCase("Quiz", "K.AD.4", "ask-story-ducks", "task:ask-story- 4\\*duck")]
    [TestCase("Munch", "2.SD.1", "ask-rhymes", "task:ask-rhymes =[a-z]+")]
    [TestCase("Munch", "K.CN.2", "ask-after", "task:ask-after =[1-9]")]
    [TestCase("PopUp", "P.WD.1", "find-toys", "like:ball [a-z]+ [a-z]+")]
    [TestCase("Bee", "2.RD.7", "ask-word", "sign:listen")]
    public void AQuestionShowsWhatToFind(string game, string skill, string asked, string card)
    {
        var shown = Questions(Write(game, skill))
            .Where(question => question.Parts![0].Name == asked)
            .Select(question => question.Parts!.Single(part => part.AssetType != "Sound").Name);
        Assert.That(shown, Is.Not.Empty.And.All.Match($"^{card}$"));
    }

    /// <summary>Ball and bear seem unrelated, until a voice says that their first sounds are meant.</summary>
    [TestCase("Memory", "P.SD.1", "game-memory-rhymes")]
    [TestCase("Memory", "P.SD.3", "game-memory-like")]
    [TestCase("Memory", "P.WD.4", "game-memory-happy")]
    [TestCase("Memory", "P.SH.5", "game-memory")]
    [TestCase("Ships", "2.WD.1", "game-ships-opposite")]
    [TestCase("Dominoes", "1.AD.3", "game-dominoes-makes")]
    [TestCase("Stars", "K.AD.1", "game-stars-sum")]
    [TestCase("Stars", "K.CN.2", "game-stars")]
    [TestCase("Chest", "K.ST.2", "order-story")]
    public void AGameSaysWhatIsMeant(string game, string skill, string voice) =>
        Assert.That(Write(game, skill).Prompt![0].Name, Is.EqualTo(voice));

    /// <summary>A child who hears the cards before choosing doesn't read them. Days are too long to be read at five.</summary>
    [TestCase("Cork", "K.RD.2", true)]
    [TestCase("Memory", "K.RD.1", true)]
    [TestCase("Baskets", "1.SD.1", true)]
    [TestCase("Dominoes", "1.SD.1", false)]
    [TestCase("PopUp", "K.MS.2", false)]
    [TestCase("Quiz", "K.SD.4", false)]
    public void AWordToBeReadIsSilentUntilChosen(string game, string skill, bool isSilent)
    {
        var answers = Questions(Write(game, skill)).SelectMany(question => question.Answers!).ToList();
        Assert.That(
            answers.ConvertAll(answer =>
                (answer.Parts!.Exists(part => part.AssetType == "Sound"), answer.GetAttribute("Results") != null)
            ),
            Is.Not.Empty.And.All.EqualTo((!isSilent, isSilent))
        );
    }

    [Test]
    public void ALessonMayBeginWithAGameThatPreparesForIt() =>
        Assert.That(
            new CurriculumTree(mCurriculum, mMedia, _ => true)
                .Make("Kindergarten", new Dictionary<string, UserGameDetail>())
                .SubGroup![0]
                .SubGroup![4]
                .Name,
            Is.EqualTo(mCurriculum.Topic("K.RD.1")["name"])
        );

    /// <summary>Word by word, nobody would understand it.</summary>
    [Test]
    public void EverySentenceIsReadInOneGo() =>
        Assert.That(
            mCurriculum
                .Table("sequences")
                .Where(row => row["items"].TrimEnd(')').EndsWith('.'))
                .Select(row => row["items"].Replace("(", "").Replace(")", "").Replace("=", "").TrimEnd('.'))
                .Where(sentence => !mMedia.HasSound("sentence-" + sentence.ToLowerInvariant().Replace(' ', '-'))),
            Is.Empty
        );

    [TestCase("=C", "phoneme-k")]
    [TestCase("=q", "phoneme-kw")]
    [TestCase("=m", "phoneme-m")]
    [TestCase("=3", null)]
    [TestCase("cat", null)]
    public void ALetterHasASound(string thing, string? voice) =>
        Assert.That(new Vocabulary(mCurriculum).SoundOfLetter(thing), Is.EqualTo(voice));

    /// <summary>"Find things that begin with s, as in sun" isn't answered by "ess".</summary>
    [Test]
    public void AQuestionAboutSoundsIsntAnsweredByTheNameOfALetter() =>
        Assert.That(
            new[] { "P.LT.1", "K.LT.6", "K.LT.10" }
                .SelectMany(skill => Nodes.Where(node => node["skill"] == skill && node["game"] != "Trace"))
                .SelectMany(node => Questions(Write(node["game"], node["skill"])))
                .SelectMany(question => question.Answers ?? [])
                .SelectMany(answer => answer.Parts!)
                .Select(part => part.Name),
            Has.Some.StartsWith("phoneme-").And.None.StartsWith("letter-")
        );

    /// <summary>Who is asked for things that begin with m doesn't think of the letter M.</summary>
    [TestCase("Quiz", "P.LT.1")]
    [TestCase("Search", "K.LT.5")]
    [TestCase("Bee", "K.LT.6")]
    [TestCase("Ships", "K.LT.5")]
    [TestCase("Stickers", "P.LT.1")]
    public void ThingsAndLettersAreAskedForSeparately(string game, string skill)
    {
        var asked = new QuestionGenerator(mCurriculum, new Vocabulary(mCurriculum), new Random(4))
            .Generate(game, skill, skill[..1])
            .ToLookup(question => question.Say[0] == "ask-letter");
        Assert.That(
            asked[false].SelectMany(question => question.Right.Concat(question.Wrong)),
            Has.None.StartsWith("=")
        );
        Assert.That(asked[true].SelectMany(question => question.Right), Has.All.Match("^=[A-Z]$"));
        Assert.That(asked[true].SelectMany(question => question.Wrong), Has.All.Match("^=[A-Za-z]$"));
    }

    [TestCase("happy-zoe", "word-happy")]
    [TestCase("yo-yo", "word-yo-yo")]
    [TestCase("3*duck", null)]
    public void AnotherPictureSaysTheSameWord(string thing, string? voice) =>
        Assert.That(new Vocabulary(mCurriculum).VoiceOf(thing), Is.EqualTo(voice));

    [TestCase("=12-5", "12−5")]
    [TestCase("=-", "−")]
    [TestCase("=yo-yo", "yo-yo")]
    public void ASumIsWrittenWithARealMinusSign(string thing, string text) =>
        Assert.That(Vocabulary.TextOf(thing), Is.EqualTo(text));

    [TestCase("3*duck", "number-3")]
    [TestCase("=12-5", "number-7")]
    [TestCase("=3+3+3", "number-9")]
    [TestCase("groups:4×3", "number-12")]
    [TestCase("clock:1.30", "time-1-30")]
    [TestCase("part:3/4.circle", "part-3-4")]
    [TestCase("story:pig-wig.3", "story-pig-wig-3")]
    [TestCase("yo-yo", null)]
    [TestCase("=-", null)]
    public void WhatIsCountedOrWorkedOutIsSaidAfterwards(string thing, string? voice) =>
        Assert.That(Vocabulary.ResultOf(thing), Is.EqualTo(voice));

    [Test]
    public void EveryResultCanBeSaid() =>
        Assert.That(
            mCurriculum
                .Table("groups")
                .SelectMany(row => row["members"].Split(' '))
                .Concat(mCurriculum.Table("sequences").SelectMany(row => row["items"].Split(' ')))
                .Select(Vocabulary.ResultOf)
                .OfType<string>()
                .Where(voice => !mMedia.HasSound(voice)),
            Is.Empty
        );

    [TestCase("hat", "phoneme-h phoneme-a phoneme-t")]
    [TestCase("duck", "phoneme-d phoneme-u breath phoneme-k")]
    [TestCase("queen", "breath phoneme-kw breath phoneme-ee phoneme-n")]
    [TestCase("grapes", "phoneme-g phoneme-r phoneme-ay phoneme-p breath phoneme-s")]
    [TestCase("nose", "phoneme-n phoneme-oa phoneme-z breath")]
    [TestCase("castle", "")]
    public void AWordIsSaidSoundBySound(string word, string sounds) =>
        Assert.That(string.Join(' ', new Vocabulary(mCurriculum).SoundOut(word)), Is.EqualTo(sounds));

    [Test]
    public void EverySoundOfAWordIsThere()
    {
        var words = new Vocabulary(mCurriculum);
        Assert.That(
            mCurriculum
                .Table("words")
                .Where(row => row["sounds"].Length > 0)
                .Select(row => row["word"])
                .Where(word => words.SoundOut(word) is not { Length: > 0 } sounds || !sounds.All(mMedia.HasSound)),
            Is.Empty
        );
    }

    /// <summary>"Mmm, as in moon": the sound is held, or short for letters such as "t", and as loud as the words after a pause.</summary>
    [Test]
    public async Task ALetterIsHeardAloneBeforeItsWord()
    {
        const int StepsPerSecond = 100;
        var faults = new List<string>();
        for (var letter = 'a'; letter <= 'z'; letter++)
        {
            using var clip = new VorbisReader(new MemoryStream((await mMedia.Find($"sound-{letter}.ogg"))!), true);
            var samples = new float[clip.TotalSamples];
            var count = clip.ReadSamples(samples, 0, samples.Length);
            var power = samples.Take(count).Chunk(clip.SampleRate / StepsPerSecond).Select(Power).ToList();
            var start = power.FindIndex(IsHeard);
            var rest = Enumerable.Range(start, power.Count).First(step => !power.Skip(step).Take(30).Any(IsHeard));
            var next = power.FindIndex(rest, IsHeard);
            var isHeld = "aefilmnorsuvz".Contains(letter);
            var isShort = "bcdgjkpt".Contains(letter);
            var seconds = (rest - start) / (float)StepsPerSecond;
            var louder = 10 * MathF.Log10(power[start..rest].Average() / power[next..].Average());
            if (isHeld && seconds < .6f || isShort && seconds > .2f || MathF.Abs(louder) > 9)
                faults.Add($"{letter}: {seconds} s, {louder} dB");
        }
        Assert.That(faults, Is.Empty);

        static float Power(float[] samples) => samples.Average(sample => sample * sample);

        static bool IsHeard(float power) => power > 1e-6f;
    }

    /// <summary>"The cat sat on ay mat" isn't how anybody reads it.</summary>
    [Test]
    public void TheLetterAIsAWordInASentence()
    {
        var words = new Vocabulary(mCurriculum);
        var writer = new QuestionSetWriter(mCurriculum, words, mMedia, new Random(1));
        var said = Nodes
            .Where(node => node["game"] == "Dice" && mCurriculum.Topic(node["skill"])["order"] == "order-sentence")
            .SelectMany(node =>
                AllParts(
                    writer.Write(
                        node,
                        "",
                        new QuestionGenerator(mCurriculum, words, new Random(1)).Generate("Dice", node["skill"], "2")
                    )
                )
            )
            .Select(part => part.Name)
            .ToList();
        Assert.That(said, Has.Member("word-a").And.No.Member("letter-a"));
    }

    /// <summary>"Find …" would make no sense when the second card of a pair is turned over.</summary>
    [TestCase("P.WD.4")]
    [TestCase("P.SH.5")]
    public void ACardOfAPairSaysItsName(string skill) =>
        Assert.That(
            new QuestionGenerator(mCurriculum, new Vocabulary(mCurriculum), new Random(1))
                .Generate("Memory", skill, "P")
                .SelectMany(question => question.Say),
            Has.None.StartsWith("find-")
        );

    [Test]
    public void ThreeFoxesAreNotCalledFox()
    {
        var many = new QuestionGenerator(mCurriculum, new Vocabulary(mCurriculum), new Random(1))
            .Generate("Memory", "1.WD.2", "1")
            .FindAll(card => card.Show.StartsWith("3*", StringComparison.Ordinal));
        Assert.That(
            many.ConvertAll(card => string.Join(' ', card.Say)),
            Is.Not.Empty.And.EqualTo(many.ConvertAll(card => "word-" + card.Right[0][1..]))
        );
    }

    /// <summary>A child who hears the same question again thinks that the answer was wrong.</summary>
    [Test]
    public void NoQuestionComesTwiceInARow()
    {
        var generator = new QuestionGenerator(mCurriculum, new Vocabulary(mCurriculum), new Random(4));
        var twice = Nodes.Where(node =>
        {
            var asked = generator.Generate(node["game"], node["skill"], node["grade"]).ConvertAll(WithoutGaps);
            return asked.Zip(asked.Skip(1)).Any(pair => pair.First.Length > 0 && pair.First == pair.Second);
        });
        Assert.That(twice.Select(NameOf), Is.Empty);
    }

    /// <summary>The five sounds of this game come three times. Right after one other question, a child would still know the answer.</summary>
    [Test]
    public void TheSameQuestionComesAgainLater()
    {
        var generator = new QuestionGenerator(mCurriculum, new Vocabulary(mCurriculum), new Random(4));
        for (var time = 0; time < 10; time++)
        {
            var asked = generator.Generate("Quiz", "K.SD.2", "K").ConvertAll(question => question.Show);
            Assert.That(asked.Zip(asked.Skip(2)).Where(pair => pair.First == pair.Second), Is.Empty);
        }
    }

    /// <summary>A lesson about new letters starts with those, and the very first one with eyes and ears. Tracing repeats all of them or none.</summary>
    [TestCase("Trace", "K.LT.3", "K", "i d g f")]
    [TestCase("Trace", "P.CN.2", "P", "1 2 3 4 5")]
    [TestCase("Trace", "P.LT.1", "P", "m a t m a t")]
    [TestCase("Trace", "K.CN.1", "K", "1 2 3 4 5 6 7 8 9")]
    [TestCase("Stickers", "K.LT.4", "K", "=e =r =l =b")]
    [TestCase("Stickers", "K.LT.6", "K", "=v =x =y =z =q")]
    [TestCase("Cork", "K.RD.2", "K", "dad dog dot fan fin pig pin sad")]
    [TestCase("Quiz", "P.ME.1", "P", "face")]
    [TestCase("Memory", "1.RD.1", "1", "bell duck egg hill kiss lock rock sack sock well yell")]
    public void NewLettersAndWordsComeFirst(string game, string skill, string grade, string letters)
    {
        var generator = new QuestionGenerator(mCurriculum, new Vocabulary(mCurriculum), new Random(4));
        var asked = generator.Generate(game, skill, grade).ConvertAll(question => question.Show);
        var expected = letters.Split(' ');
        if (game == "Trace")
            Assert.That(asked, Is.EqualTo(expected));
        else
            Assert.That(asked.Take(expected.Length), Is.EquivalentTo(expected));
    }

    /// <summary>Letters that a child meets three or four times in a year are forgotten. Similar ones side by side are mixed up.</summary>
    [Test]
    public void EveryLetterComesAgainAndAgain()
    {
        var words = new Vocabulary(mCurriculum);
        var generator = new QuestionGenerator(mCurriculum, words, new Random(4));
        var asked = Nodes
            .Where(node => node["skill"].StartsWith("K.LT.", StringComparison.Ordinal))
            .SelectMany(node =>
                generator
                    .Generate(node["game"], node["skill"], "K")
                    .Select(question => (Letter: Vocabulary.TextOf(question.Show), IsTraced: node["game"] == "Trace"))
            )
            .ToLookup(question => question.Letter, question => question.IsTraced);
        var rare = Enumerable
            .Range('a', 26)
            .Select(letter => $"{(char)letter}")
            .Where(letter => asked[letter].Count(isTraced => isTraced) < 2 || asked[letter].Count() < 6);
        var mixedUp =
            from topic in mCurriculum.Table("topics")
            let letters = ThingGroup.Of(topic["skill"], mCurriculum, words).ConvertAll(each => each.Show)
            from alike in new[] { "bd", "pq", "mn" }
            where alike.All(letter => letters.Contains($"={letter}"))
            select $"{topic["skill"]}: {alike}";
        Assert.That(rare.Concat(mixedUp), Is.Empty);
    }

    /// <summary>Who looks only at the first letter, or at how large a number is, would get through all lessons without learning.</summary>
    [Test]
    public void AGlanceIsntEnough()
    {
        var words = new Vocabulary(mCurriculum);
        var generator = new QuestionGenerator(mCurriculum, words, new Random(4));
        var asked = Nodes
            .Where(node => node["grade"] != "P")
            .SelectMany(node => generator.Generate(node["game"], node["skill"], node["grade"]))
            .Where(question => question.Wrong.Count > 0)
            .ToList();
        var read = asked.FindAll(question => question.Say is ["ask-word", _]);
        var easy = read.FindAll(question => question.Wrong.All(wrong => wrong[1] != question.Right[0][1]));
        Assert.That(easy, Has.Count.LessThan(read.Count / 10), "words whose first letter is enough");
        Assert.That(
            asked
                .Where(question => question.Items.Contains("=="))
                .Where(question =>
                    question.Items.Where(item => item != null).Max(item => words.NumberOf(item!)) is { } largest
                    && question.Wrong.Any(wrong =>
                        words.NumberOf(wrong) == largest
                        || words.NumberOf(wrong) > largest != words.NumberOf(question.Right[0]) > largest
                    )
                )
                .Select(WithoutGaps),
            Is.Empty,
            "sums with impossible answers"
        );
        Assert.That(
            asked
                .Where(question =>
                    question
                        .Wrong.Select(words.NumberOf)
                        .OfType<int>()
                        .Intersect(question.Right.Select(words.NumberOf).OfType<int>())
                        .Any()
                )
                .Select(WithoutGaps),
            Is.Empty,
            "two right answers"
        );
    }

    [TestCase("=net", "=dog =nest =pig =ten", "=nest =ten")]
    [TestCase("=carrot", "=car =do =cart =rabbit", "=rabbit =cart")]
    [TestCase("=24", "=6 =34 =73 =42 =23", "=34 =42 =23")]
    [TestCase("=18+6", "=27+4 =12+13 =6+12 25*duck", "=12+13")]
    [TestCase("5*duck", "9*duck =6 6*star dots:5", "6*star")]
    [TestCase("clock:3.30", "clock:12 clock:3.15 clock:10.15", "clock:3.15")]
    [TestCase("part:1/2.circle.1", "part:1/4.square.1 part:1/3.square uneven:2.circle", "uneven:2.circle")]
    public void WrongAnswersAreNearTheRightOne(string right, string pool, string wrong) =>
        Assert.That(
            new WrongAnswers(new Vocabulary(mCurriculum), new RandomPicker(new Random(1)), "K").Draw(
                [right],
                pool.Split(' '),
                wrong.Split(' ').Length
            ),
            Is.EquivalentTo(wrong.Split(' '))
        );

    /// <summary>Who adds instead finds that answer and hears that it's wrong. Otherwise it would be as good a hint as any.</summary>
    [TestCase("Quiz", "2.AD.6", "egg", "=42")]
    [TestCase("Quiz", "K.AD.4", "4*duck", "=5 dots:5")]
    [TestCase("Chest", "2.AD.4", "=2 =× =5 == =10", "=7")]
    [TestCase("Chest", "2.AD.4", "=3 =× =4 == =12", "=9")]
    public void TheWrongOperationIsOffered(string game, string skill, string question, string wrong)
    {
        var generator = new QuestionGenerator(mCurriculum, new Vocabulary(mCurriculum), new Random(4));
        var asked = generator
            .Generate(game, skill, skill[..1])
            .FindAll(one => one.Show == question || WithoutGaps(one) == question);
        Assert.That(asked, Is.Not.Empty);
        Assert.That(asked.ConvertAll(one => one.Wrong[0]), Is.SubsetOf(wrong.Split(' ')));
    }

    [Test]
    public void SoundsThatAreHardToTellApartAreNeverSortedTogether()
    {
        var generator = new QuestionGenerator(mCurriculum, new Vocabulary(mCurriculum), new Random(4));
        var boards = Enumerable
            .Range(0, 30)
            .SelectMany(_ => generator.Generate("Baskets", "P.SD.3", "P").ConvertAll(basket => basket.Show).Chunk(2))
            .Select(board => string.Join(' ', board.Order()))
            .ToList();
        Assert.That(boards, Has.Member("ball sun"));
        Assert.That(boards.Intersect(["ball pig", "fish sun"]), Is.Empty);
    }

    /// <summary>Otherwise "Find the word: see" could offer "sea" as a wrong answer.</summary>
    [Test]
    public void WordsThatSoundAlikeAreInTheTable()
    {
        var words = new Vocabulary(mCurriculum);
        Assert.That(
            mCurriculum
                .Table("words")
                .Select(row => row["word"])
                .GroupBy(word => string.Concat(words.SoundOut(word).Where(voice => voice.StartsWith("phoneme-"))))
                .Where(alike => alike.Key.Length > 0)
                .SelectMany(alike => alike.Except(words.HomophonesOf(alike.First()).Append(alike.First()))),
            Is.Empty
        );
    }

    /// <summary>Both "c" and "k" would sound right in "rake" and "cone".</summary>
    [Test]
    public void AWrongLetterNeverSoundsRight()
    {
        var generator = new QuestionGenerator(mCurriculum, new Vocabulary(mCurriculum), new Random(4));
        var wrong = Enumerable
            .Range(0, 10)
            .SelectMany(_ => generator.Generate("Spell", "1.RD.5", "1"))
            .SelectMany(question => question.Wrong)
            .ToList();
        Assert.That(wrong, Is.Not.Empty);
        Assert.That(wrong.Intersect(["=c", "=k"]), Is.Empty);
    }

    /// <summary>The bee on the board costs a heart.</summary>
    [Test]
    public void NobodyIsAskedForTheBeeOnTheBoard()
    {
        var generator = new QuestionGenerator(mCurriculum, new Vocabulary(mCurriculum), new Random(4));
        var asked = Enumerable.Range(0, 20).SelectMany(_ => generator.Generate("Spell", "1.RD.6", "1")).ToList();
        Assert.That(asked.Select(question => question.Show), Has.Member("leaf").And.No.Member("bee"));
    }

    /// <summary>One boy in twelve can't tell red from green.</summary>
    [Test]
    public void ColorsThatLookAlikeAreNeverInOneQuestion()
    {
        var words = new Vocabulary(mCurriculum);
        var generator = new QuestionGenerator(mCurriculum, words, new Random(4));
        var green = words.ThingsIn("?colour=green").ToArray();
        for (var i = 0; i < 10; i++)
        {
            var found = generator.Generate("Munch", "P.SH.1", "P").Find(question => question.Show == "colour:red")!;
            Assert.That(found.Wrong.Intersect(green), Is.Empty);
            foreach (var game in new[] { "Flume", "Paint" })
                Assert.That(
                    generator.Generate(game, "P.SH.1", "P").Select(question => question.Show).Distinct(),
                    Is.Not.SupersetOf(new[] { "colour:red", "colour:green" })
                );
        }
    }

    /// <summary>The creature in Munch eats what is on its tiles.</summary>
    [Test]
    public void NobodyIsEaten()
    {
        var words = new Vocabulary(mCurriculum);
        var generator = new QuestionGenerator(mCurriculum, words, new Random(4));
        var eaten =
            from lesson in mCurriculum.Rows("lessons", "game", "Munch")
            from question in generator.Generate("Munch", lesson["skill"], lesson["grade"])
            from thing in question.Right.Concat(question.Wrong)
            select thing;
        Assert.That(eaten.Where(thing => words.IsPerson(thing) || words.IsBodyPart(thing)).Except(["nose"]), Is.Empty);
    }

    [Test]
    public void SmallNumbersComeFirst()
    {
        for (var seed = 0; seed < 10; seed++)
        {
            var generator = new QuestionGenerator(mCurriculum, new Vocabulary(mCurriculum), new Random(seed));
            var asked = generator.Generate("Munch", "K.CN.2", "K").ConvertAll(question => question.Right[0]);
            Assert.That(asked.IndexOf("=2"), Is.LessThan(3));
            Assert.That(asked.IndexOf("=10"), Is.GreaterThan(5));
        }
    }

    /// <summary>If questions always came in the same order, children would stop listening.</summary>
    [Test]
    public void QuestionsComeAgainInAnotherOrder()
    {
        var generator = new QuestionGenerator(mCurriculum, new Vocabulary(mCurriculum), new Random(4));
        var asked = generator.Generate("Cork", "P.CN.1", "P").ConvertAll(question => question.Show);
        Assert.That(asked.Chunk(3).Take(5).Select(three => string.Concat(three)).Distinct().Count(), Is.GreaterThan(1));
    }

    [Test]
    public void AQuestionThatComesAgainHasAnotherAnswer()
    {
        var generator = new QuestionGenerator(mCurriculum, new Vocabulary(mCurriculum), new Random(4));
        var asked = generator.Generate("Quiz", "P.ME.1", "P");
        var parts = asked.Where(question => question.Show == "face").SelectMany(question => question.Right).ToList();
        Assert.That(parts.Take(5), Is.Unique);
    }

    /// <summary>Whoever has solved a story problem remembers its answer.</summary>
    [TestCase("K.AD.4", "4 4")]
    [TestCase("1.AD.5", "4 4")]
    [TestCase("2.AD.6", "5 5")]
    public void NoStoryProblemIsToldTwice(string skill, string rounds)
    {
        var set = Write("Quiz", skill);
        Assert.That(Questions(set).Select(question => question.Parts![0].Name), Is.Unique);
        Assert.That(string.Join(' ', set.Rounds!.Select(round => round.Questions!.Count)), Is.EqualTo(rounds));
    }

    /// <summary>Only the groups "hot" and "fast" have enough words for all balloons.</summary>
    [Test]
    public void TheSameBalloonsDontFlyByTwice() =>
        Assert.That(
            new QuestionGenerator(mCurriculum, new Vocabulary(mCurriculum), new Random(4))
                .Generate("Balloons", "K.WD.1", "K")
                .ConvertAll(question => question.Show),
            Is.EquivalentTo(new[] { "candle", "rocket" })
        );

    /// <summary>Returns the question with its gaps filled; empty if the child writes its own name.</summary>
    private static string WithoutGaps(GeneratedQuestion question)
    {
        var right = new Queue<string>(question.Right);
        return string.Join(' ', [question.Show, .. question.Items.Select(item => item ?? right.Dequeue()), .. right])
            .Trim();
    }

    /// <summary>All round letters and digits start with the same counterclockwise curve, which a child learns with the "c".</summary>
    [Test]
    public void WhatIsRoundIsWrittenLikeC() =>
        Assert.That(
            "acdgoqsCGOQS0689".Where(sign =>
            {
                var line = new Strokes(mCurriculum).Of($"{sign}", Strokes.TracingStep)[0];
                var (first, next) = (line[1] - line[0], line[2] - line[1]);
                return first.X * next.Y >= first.Y * next.X;
            }),
            Is.Empty
        );

    [TestCase("tally:100.png", true)]
    [TestCase("tally:1000000.png", false)]
    public void ACardHoldsNoMoreThanCanBeCounted(string card, bool isDrawn) =>
        Assert.That(mMedia.Find(card).Result != null, Is.EqualTo(isDrawn));

    private UserQuestionResponse Write(string game, string skill)
    {
        var words = new Vocabulary(mCurriculum);
        var node = Nodes.First(node => node["game"] == game && node["skill"] == skill);
        var generated = new QuestionGenerator(mCurriculum, words, new Random(1)).Generate(game, skill, node["grade"]);
        return new QuestionSetWriter(mCurriculum, words, mMedia, new Random(1)).Write(node, "", generated);
    }

    private static IEnumerable<string> FaultsOf(TableRow game, UserQuestionResponse set)
    {
        var setup = set.GameSetup!;
        var questions = Questions(set).ToList();
        if (set.Rounds!.Count != setup.Rounds || set.Rounds[0].Questions!.Count != setup.QuestionsPerRound)
            yield return $"{questions.Count} questions in {set.Rounds.Count} rounds";
        if (!IsFitFor(game["game"], set, questions))
            yield return "not as the game reads it";
        foreach (var question in questions)
        {
            var right = (question.Answers ?? []).FindAll(answer => answer.IsCorrectAnswer);
            var gaps = (question.Parts ?? []).Count(part =>
                part is { AssetType: "Text", Description: "" } or { AssetType: "Image", Url: null }
            );
            if (game["kind"] == "order" && game["game"] is not ("Lunch" or "Stars") && gaps != right.Count)
                yield return $"{gaps} gaps for {right.Count} answers";
            if (game["kind"] == "find" && right.Count != setup.CorrectAnswer && game["game"] is "Munch" or "Search")
                yield return $"{right.Count} right answers";
            // After the first right answer, a child only copies. Slice throws the same ones again and again.
            if (
                game["kind"] == "find"
                && game["game"] != "Slice"
                && right.DistinctBy(answer => answer.Name).Count() < setup.CorrectAnswer
            )
                yield return "the same answer is asked for twice";
            if (game["kind"] == "find" && (right.Count == 0 || right.Count == question.Answers!.Count))
                yield return "nothing to tell apart";
            if (
                right
                    .Select(answer => answer.Name)
                    .Intersect(
                        (question.Answers ?? []).Where(answer => !answer.IsCorrectAnswer).Select(answer => answer.Name)
                    )
                    .Any()
            )
                yield return "an answer is right and wrong";
            if (game["kind"] == "trace" && question.GetAttribute("Line 1") == null)
                yield return "nothing to trace";
            if (game["game"] is "Balloons" or "Stickers" && question.Answers!.Exists(answer => answer.Parts!.Count < 2))
                yield return "an answer without a voice";
        }
    }

    /// <summary>Checks the additional requirements of some games.</summary>
    private static bool IsFitFor(string game, UserQuestionResponse set, List<Question> questions) =>
        game switch
        {
            "Calendar" => set.GameSetup!.Attributes![0] is { Key: "calendar sequencing", Value.Length: > 0 }
                && questions.Count <= 6
                && questions.TrueForAll(question => HasPicture(question.Answers![0])),
            "Tally" or "Graph" => questions.TrueForAll(question =>
                question.Parts!.Exists(part => part.AssetType == "Sound")
            )
                && set.Rounds![0].Questions!.Select(ValueOf).Distinct().All(count => count is > 0 and <= 10)
                && set.Rounds[1].Questions!.Select(ValueOf).Distinct().Count(row => row is > 0 and <= 4) == 3,
            "Shapes" => questions.TrueForAll(question =>
                HasPicture(question)
                && question.Answers!.Count > 2
                && question.Answers.TrueForAll(HasPicture)
                && question.GetAttribute("Answer Positions")!.Split("\"x\"").Length == question.Answers.Count + 1
            ),
            "Jigsaw" => set.GetAttribute("pieces") is "4" or "6" && questions.TrueForAll(HasPicture),
            "Colour" => HasPicture(questions.Single()),
            "Paint" => !questions.Exists(question =>
                question.Answers![0].Parts!.Exists(part => part.Description is "red" or "white" or "blue")
            ),
            "Lunch" => questions.TrueForAll(question =>
                question.Answers!.Count == 3
                && question.Answers.DistinctBy(answer => answer.Name).Count() == 3
                && question.Answers.TrueForAll(HasPicture)
            ),
            "Stars" => questions.TrueForAll(stars =>
                stars.Answers!.TrueForAll(HasPicture)
                && stars.GetAttribute("sets")!.Split(',').Select(int.Parse).ToArray() is var sets
                && sets.Sum() == stars.Answers.Count
                && Array.TrueForAll(sets, count => count > 1)
                && stars.GetAttribute("Answer Positions")!.Split("\"x\"").Length == stars.Answers.Count + 1
            ),
            _ => true,
        };

    private static bool HasPicture(Base content) =>
        content.Parts!.Exists(part => part is { AssetType: "Image", Url.Length: > 0 });

    private static int ValueOf(Question question) =>
        int.Parse(question.Answers![0].Attributes![0].Value!, CultureInfo.InvariantCulture);
}
