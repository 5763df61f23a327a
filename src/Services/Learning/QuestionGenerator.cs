namespace Zidaz.Services;

using System.Globalization;
using System.Text.RegularExpressions;

/// <summary>Question generator: makes random questions for a game and a skill from the curriculum's tables.</summary>
internal sealed class QuestionGenerator(Curriculum curriculum, Vocabulary vocabulary, Random random)
{
    private readonly RandomPicker mPicker = new(random);

    /// <summary>Returns the questions of all rounds in one list.</summary>
    public List<GeneratedQuestion> Generate(string game, string skill, string grade)
    {
        var numbers = GameNumbers.For(curriculum.Game(game), skill, grade, curriculum, vocabulary);
        var rules = curriculum.QuestionRules(game);
        return curriculum.Game(game)["kind"] switch
        {
            "find" => Find(rules, skill, numbers),
            "show" => Show(rules, skill, numbers),
            "sort" => Sort(rules, skill, numbers),
            "pair" => Pair(rules, skill, numbers),
            "order" => new SequenceGenerator(curriculum, mPicker).Generate(rules, skill, numbers),
            "spell" => Spell(rules, skill, numbers),
            "trace" => Trace(curriculum.Topic(skill)["trace"].Split(' '), numbers.Total),
            "story" => Story(skill),
            "page" => Page(rules, game, skill, numbers),
            "chart" => new ChartGenerator(curriculum, mPicker).Generate(rules, game, numbers),
            _ => [],
        };
    }

    private List<ThingGroup> Groups(string skill) => ThingGroup.Of(skill, curriculum, vocabulary);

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
        var isSeveral = numbers.Right > 1;
        return mPicker
            .DrawRows(groups, numbers.Total, mayRepeat: true, IsNewIn(skill))
            .ConvertAll(group =>
            {
                var others = groups
                    .SelectMany(other => other.Members)
                    .Where(thing => !group.Members.Contains(thing) && thing != group.Show)
                    .ToList();
                if (others.Count < 2)
                    throw new NotEnoughException("too few wrong answers");
                return new GeneratedQuestion
                {
                    Say = group.Say,
                    Show = group.Show,
                    Right = mPicker.DrawLeastUsed(group.Members, numbers.Right, isSeveral),
                    Wrong = mPicker.Draw(others, numbers.Wrong, isSeveral),
                };
            });
    }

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
            .DrawRows(groups, Math.Clamp(groups.Count, 1, numbers.Total), comesFirst: IsNewIn(skill))
            .ConvertAll(group => ToQuestion(group, numbers.Right));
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
        return mPicker
            .DrawBoards(groups, together, numbers.Total / together)
            .ConvertAll(group => ToQuestion(group, numbers.Right));
    }

    private List<GeneratedQuestion> Pair(TableRow rules, string skill, GameNumbers numbers)
    {
        var groups = Groups(skill)
            .Where(group => group.Show.Length > 0 || rules["things"] == "any")
            // Leaves colour words out of painting games: the word "red" might have to be painted blue.
            .Select(group =>
                rules["make"] == "clues" ? group with { Members = [.. group.Members.Where(IsNotColourWord)] } : group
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
            .DrawBoards(groups, numbers.Questions, numbers.Rounds, IsNewIn(skill))
            .ConvertAll(group => ToQuestion(group, 1));
    }

    /// <summary>Returns the voice clip that names a group. A picture of three foxes says "Foxes.", not "Fox."</summary>
    private string? NameOf(ThingGroup group) =>
        group.Say.Count == 1 ? vocabulary.VoiceOf(group.Show)
        : group.Say[0] == "ask-many" ? vocabulary.VoiceOf(group.Members[0])
        : null;

    private bool IsNotColourWord(string thing) =>
        !Vocabulary.IsWritten(thing) || curriculum.Find("colours", "colour", thing[1..]) is null;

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
        if (rules["make"] == "letters")
            words = words.Where(word => vocabulary.HasPicture(word) && word.Length < 8);
        return mPicker
            .Draw(words, numbers.Total, mayRepeat: true)
            .ConvertAll(word => new GeneratedQuestion
            {
                Say = [vocabulary.VoiceOf(word)!],
                Show = word,
                Right = [.. word.Select(letter => "=" + letter)],
            });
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

    private List<GeneratedQuestion> Page(TableRow rules, string game, string skill, GameNumbers numbers)
    {
        if (rules["make"] == "look")
            return [new GeneratedQuestion()];
        return mPicker
            .DrawRows(curriculum.Pages(game, numbers.Grade, skill), numbers.Total)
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
