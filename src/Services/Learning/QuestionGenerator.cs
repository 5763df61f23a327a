namespace Zidaz.Services;

using System.Globalization;
using System.Text.RegularExpressions;

/// <summary>Question generator: makes random questions for a game and a skill from the curriculum's tables.</summary>
internal sealed class QuestionGenerator(Curriculum curriculum, Vocabulary vocabulary, Random random)
{
    /// <summary>Sounds that are hard to tell apart for someone who has just begun to listen for them.</summary>
    private static readonly string[][] AlikeSounds =
    [
        ["phoneme-b", "phoneme-p"],
        ["phoneme-f", "phoneme-s"],
    ];

    private readonly RandomPicker mPicker = new(random);

    /// <summary>Returns the questions of all rounds in one list.</summary>
    /// <param name="isAgain">True if the child has played this game of the lesson before.</param>
    public List<GeneratedQuestion> Generate(string game, string skill, string grade, bool isAgain = false)
    {
        var numbers = GameNumbers.For(curriculum.Game(game), skill, grade, curriculum, vocabulary);
        var rules = curriculum.QuestionRules(game);
        return curriculum.Game(game)["kind"] switch
        {
            "find" => Find(rules, skill, numbers),
            "show" => Show(rules, skill, numbers),
            "sort" => Sort(rules, skill, numbers),
            "pair" => Pair(rules, skill, numbers),
            "order" => new SequenceGenerator(curriculum, vocabulary, mPicker).Generate(rules, skill, numbers),
            "spell" => Spell(rules, skill, numbers),
            "trace" => Trace(curriculum.Topic(skill)["trace"].Split(' '), numbers.Total),
            "story" => Story(skill),
            "page" => Page(rules, game, skill, numbers, isAgain),
            "chart" => new ChartGenerator(curriculum, mPicker).Generate(rules, game, numbers),
            _ => [],
        };
    }

    private List<ThingGroup> Groups(string skill) => ThingGroup.Of(skill, curriculum, vocabulary);

    private static ThingGroup Without(Func<string, bool> isLeftOut, ThingGroup group) =>
        group with
        {
            Members = [.. group.Members.Where(thing => !isLeftOut(thing))],
        };

    /// <summary>Tells which groups a lesson introduces. Questions about new letters or words come first, then older ones.</summary>
    private Func<ThingGroup, bool> IsNewIn(string skill)
    {
        var topic = curriculum.Topic(skill);
        string[] taught =
        [
            .. topic["trace"].Split(' '),
            .. topic["spell"].Length > 0 ? vocabulary.WordsMatching(topic["spell"]) : [],
        ];
        return group => taught.Contains(Vocabulary.TextOf(group.Show));
    }

    private List<GeneratedQuestion> Find(TableRow rules, string skill, GameNumbers numbers)
    {
        var groups = Groups(skill);
        if (rules["things"] == "written")
            groups = groups.ConvertAll(group =>
                group with
                {
                    Members = [.. group.Members.Select(vocabulary.ToWritten)],
                }
            );
        else if (rules["things"] == "eaten")
            groups = groups
                .ConvertAll(group => Without(vocabulary.IsPerson, group))
                .FindAll(group => group.Things.Count >= numbers.Right)
                // Few words begin with n, so the nose stays.
                .ConvertAll(group =>
                    Without(vocabulary.IsBodyPart, group) is var rest && rest.Things.Count >= numbers.Right
                        ? rest
                        : group
                );
        var isSeveral = numbers.Right > 1;
        var wrongAnswers = new WrongAnswers(vocabulary, mPicker, numbers.Grade);
        return mPicker
            .DrawRows(groups, numbers.Total, mayRepeat: true, IsNewIn(skill), DifficultyOf)
            .ConvertAll(group =>
            {
                var right = mPicker.DrawLeastUsed(isSeveral ? group.Things : group.Members, numbers.Right, isSeveral);
                var isLetter = group.IsBySound && Vocabulary.IsWritten(right[0]);
                var others = isLetter ? OtherLetters(group, groups, numbers.Wrong) : Outside(group, groups);
                if (others.Count < 2)
                    throw new NotEnoughException("too few wrong answers");
                // What begins like "cat" is easily mistaken for what rhymes with it.
                var isLikeModel = vocabulary.IsWord(group.Show) && vocabulary.IsWord(right[0]);
                return new GeneratedQuestion
                {
                    Say = isLetter ? ["ask-letter", .. group.Say.Skip(1)] : group.Say,
                    Show = group.Show,
                    Like = ExamplesOf(group, right),
                    Right = right,
                    Wrong = wrongAnswers.Draw(
                        isLikeModel ? [group.Show, .. right] : right,
                        others,
                        numbers.Wrong,
                        isSeveral,
                        group.Traps
                    ),
                };
            });
    }

    /// <summary>Returns other members to show with the one that stands for its group, or none if what is asked for is plain to see.</summary>
    private string[] ExamplesOf(ThingGroup group, List<string> right) =>
        group.IsByKind && vocabulary.WordOf(Vocabulary.TextOf(group.Show)) != null
            ? [.. group.Members.Except(right).Where(thing => !thing.Contains(':')).Take(2)]
            : [];

    /// <summary>Returns the capitals of the other groups, and small letters only if there are too few of them.</summary>
    private static List<string> OtherLetters(ThingGroup group, List<ThingGroup> groups, int count)
    {
        var others = groups.FindAll(other => other != group);
        var capitals = others.SelectMany(other => other.Members.Where(Vocabulary.IsWritten));
        return [.. capitals.Count() < count ? capitals.Concat(others.Select(other => other.Show)) : capitals];
    }

    /// <summary>Returns the things that don't belong to a group. For a single written word, that's every other one the child can read.</summary>
    private List<string> Outside(ThingGroup group, List<ThingGroup> groups)
    {
        var others = groups
            .Where(other => !LookAlike(group, other))
            .SelectMany(other => other.Things)
            .Where(thing => !group.Members.Contains(thing) && thing != group.Show);
        if (group.Word is { } word)
            others = others
                .Concat(vocabulary.WordsKnownWith(word).Select(vocabulary.ToWritten))
                .Except([group.Members[0], .. vocabulary.HomophonesOf(word).Select(vocabulary.ToWritten)]);
        return [.. others];
    }

    /// <summary>Tells whether two groups are colors that many children mix up: one boy in twelve sees red and green alike.</summary>
    private bool LookAlike(ThingGroup one, ThingGroup other) =>
        (CardName.Split(one.Show), CardName.Split(other.Show)) is (("colour", var colour), ("colour", var next))
        && curriculum.Find("colours", "colour", colour)!["alike"].Split(' ').Contains(next);

    /// <summary>Leaves out one of two colors that look alike, a different one each time, if there are enough others for a board.</summary>
    private List<ThingGroup> WithoutLookAlikes(List<ThingGroup> groups, int count)
    {
        var all = mPicker.Draw(groups, groups.Count);
        var clear = all.Where((group, place) => !all.Take(place).Any(other => LookAlike(group, other))).ToList();
        return clear.Count < count ? groups : clear;
    }

    /// <summary>Small numbers and short words are easier than others.</summary>
    private int DifficultyOf(ThingGroup group) => vocabulary.DifficultyOf(group.Members[0]);

    private List<GeneratedQuestion> Show(TableRow rules, string skill, GameNumbers numbers)
    {
        var groups = Groups(skill)
            .Where(group => group.Show.Length > 0 || rules["things"] == "any")
            .Select(group =>
                group with
                {
                    Members = [.. group.Members.Where(thing => vocabulary.VoiceOf(thing) != null)],
                }
            )
            .Where(group => group.Members.Count >= numbers.Right)
            .ToList();
        // Rather asks fewer questions than repeat the same things.
        return mPicker
            .DrawRows(
                groups,
                Math.Clamp(groups.Count, 1, numbers.Total),
                comesFirst: IsNewIn(skill),
                difficulty: DifficultyOf
            )
            // Rather shows fewer things than the letter they begin with.
            .ConvertAll(group =>
                ToQuestion(group with { Members = group.Things }, Math.Min(numbers.Right, group.Things.Count))
            );
    }

    private List<GeneratedQuestion> Sort(TableRow rules, string skill, GameNumbers numbers)
    {
        var groups = Groups(skill).FindAll(group => group.Show.Length > 0);
        // If only written words can be shown, the word that stands for a group is also one of its members.
        if (rules["things"] == "written")
        {
            groups = groups
                .FindAll(group => Vocabulary.IsWritten(group.Show))
                .ConvertAll(group =>
                    group with
                    {
                        Members =
                        [
                            .. vocabulary.WordOf(group.Show[1..]) != null ? [group.Show] : Array.Empty<string>(),
                            .. group.Members.Select(vocabulary.ToWritten).Where(Vocabulary.IsWritten),
                        ],
                    }
                );
        }
        groups = groups.FindAll(group => group.Members.Count >= numbers.Right);
        var together = int.TryParse(rules["together"], CultureInfo.InvariantCulture, out var count)
            ? count
            : numbers.Questions;
        // Of several deals, takes the one that is easiest to hear.
        return Enumerable
            .Range(0, 10)
            .Select(_ => mPicker.DrawBoards(WithoutLookAlikes(groups, together), together, numbers.Total / together))
            .MinBy(all => all.Chunk(together).Count(SoundAlike))!
            .ConvertAll(group => ToQuestion(group, numbers.Right));
    }

    private static bool SoundAlike(ThingGroup[] board) =>
        Array.Exists(AlikeSounds, sounds => board.Count(group => sounds.Contains(group.Say[^1])) > 1);

    private List<GeneratedQuestion> Pair(TableRow rules, string skill, GameNumbers numbers)
    {
        var groups = Groups(skill)
            .Where(group => group.Show.Length > 0 || rules["things"] == "any")
            .Select(group =>
                rules["make"] == "clues" ? group with { Members = [.. group.Members.Where(IsClearOnAPicture)] } : group
            )
            .Select(group =>
                group.Show.Length > 0 ? group : group with { Show = group.Members[0], Members = [group.Members[0]] }
            )
            // A card says "Happy.", not "Find the happy faces."
            .Select(group =>
                rules["make"].Length == 0 && NameOf(group) is { } name ? group with { Say = [name] } : group
            )
            .ToList();
        return mPicker
            .DrawBoards(WithoutLookAlikes(groups, numbers.Questions), numbers.Questions, numbers.Rounds, IsNewIn(skill))
            .ConvertAll(group => ToQuestion(group with { Members = group.Things }, 1));
    }

    /// <summary>Returns the voice clip that names a group. A picture of three foxes says "Foxes.", not "Fox."</summary>
    private string? NameOf(ThingGroup group) =>
        group.Say.Count == 1 ? vocabulary.VoiceOf(group.Show)
        : group.Say[0] == "ask-many" ? vocabulary.VoiceOf(group.Members[0])
        : null;

    /// <summary>
    /// Tells whether a thing can label a picture that is painted. The word "red" might have to be painted blue, and blocks beside rods of ten
    /// are too small there to count.
    /// </summary>
    private bool IsClearOnAPicture(string thing) =>
        !thing.StartsWith("tens:", StringComparison.Ordinal)
        && (!Vocabulary.IsWritten(thing) || curriculum.Find("colours", "colour", thing[1..]) is null);

    /// <summary>Traces all things in their given order, such as 1, 2, 3. Repeats the whole set if there is time, never a part.</summary>
    private static List<GeneratedQuestion> Trace(string[] things, int count) =>
        [
            .. Enumerable
                .Repeat(things, Math.Max(count / things.Length, 1))
                .SelectMany(all => all, (_, thing) => new GeneratedQuestion { Show = thing }),
        ];

    private List<GeneratedQuestion> Spell(TableRow rules, string skill, GameNumbers numbers)
    {
        // In a skill without words, such as "My look", the child writes its own name.
        if (curriculum.Topic(skill)["spell"].Length == 0)
            return [.. Enumerable.Range(0, numbers.Total).Select(_ => new GeneratedQuestion())];
        var words = vocabulary
            .WordsMatching(curriculum.Topic(skill)["spell"])
            .Where(word => Regex.IsMatch(word, "^[a-z]{2,12}$"));
        // Whoever sees "bee" would hop to the bee on the board, which costs a heart.
        if (rules["make"] == "letters")
            words = words.Where(word => vocabulary.HasPicture(word) && word.Length < 8 && word != "bee");
        return mPicker
            .DrawRows([.. words], numbers.Total, mayRepeat: true, difficulty: word => word.Length)
            .ConvertAll(word => new GeneratedQuestion
            {
                Say = [vocabulary.VoiceOf(word)!],
                Show = word,
                Right = [.. word.Select(letter => "=" + letter)],
                // Letters that spell the same sounds in other words come first, and then vowels. One that sounds right by itself would be a
                // trap: "c" instead of the "k" in "rake".
                Wrong =
                [
                    .. Shuffled(vocabulary.OtherSpellingsOf(word))
                        .Concat(Shuffled("aeiou".Except(word)))
                        .Distinct()
                        .Where(letter => !vocabulary.SoundOut(word).Contains(vocabulary.PhonemeOf(letter.ToString())))
                        .Take(numbers.Wrong)
                        .Select(letter => "=" + letter),
                ],
            });

        List<char> Shuffled(IEnumerable<char> letters) => mPicker.Draw(letters, letters.Distinct().Count());
    }

    private List<GeneratedQuestion> Story(string skill)
    {
        var pages = curriculum.Rows("stories", "skill", skill).ToList();
        if (pages.Count == 0)
            throw new NotEnoughException("no story");
        return
        [
            new GeneratedQuestion { Show = pages[0]["story"], Right = [.. pages.Skip(1).Select(page => page["page"])] },
        ];
    }

    private List<GeneratedQuestion> Page(TableRow rules, string game, string skill, GameNumbers numbers, bool isAgain)
    {
        if (rules["make"] == "look")
            return [new GeneratedQuestion()];
        return mPicker
            .DrawRows(curriculum.Pages(game, numbers.Grade, skill, isAgain), numbers.Total)
            .ConvertAll(page => new GeneratedQuestion
            {
                Show = page["page"],
                Items = page["parts"].Split(' ', StringSplitOptions.RemoveEmptyEntries),
            });
    }

    private GeneratedQuestion ToQuestion(ThingGroup group, int count) =>
        new()
        {
            Say = group.Say,
            Show = group.Show,
            Right = mPicker.DrawLeastUsed(group.Members, count),
        };
}
