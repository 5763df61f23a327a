namespace Zidaz.Services;

using System.Globalization;
using System.Text.RegularExpressions;

/// <summary>Deals the questions of a game and a skill out of the tables, others at every play. The kind of game decides how.</summary>
internal sealed class QuestionDealer(Curriculum curriculum, Vocabulary vocabulary, Random random)
{
    private readonly Deck mDeck = new(random);

    /// <summary>All rounds in a row.</summary>
    public List<DealtQuestion> Deal(string game, string skill, string grade)
    {
        var numbers = new GameNumbers(curriculum.Game(game), grade);
        var deal = curriculum.Deal(game);
        return curriculum.Game(game)["kind"] switch
        {
            "find" => Find(deal, skill, numbers),
            "show" => Show(deal, skill, numbers),
            "sort" => Sort(deal, skill, numbers),
            "pair" => Pair(deal, skill, numbers),
            "order" => new SequenceDealer(curriculum, mDeck).Deal(deal, skill, numbers),
            "spell" => Spell(deal, skill, numbers),
            "trace" => Trace(curriculum.Topic(skill)["trace"].Split(' '), numbers.Total),
            "story" => Story(skill),
            "page" => Page(deal, game, skill, numbers),
            "chart" => new ChartDealer(curriculum, mDeck).Deal(deal, game, numbers),
            _ => [],
        };
    }

    private List<Group> Groups(string skill) => Group.Of(skill, curriculum, vocabulary);

    /// <summary>A lesson about new letters or words asks for these first, then for older ones.</summary>
    private Func<Group, bool> IsNewIn(string skill)
    {
        var topic = curriculum.Topic(skill);
        string[] taught =
        [
            .. topic["trace"].Split(' '),
            .. topic["spell"].Length > 0 ? vocabulary.Fitting(topic["spell"]) : [],
        ];
        return group => taught.Contains(Vocabulary.Read(group.Show));
    }

    private List<DealtQuestion> Find(TableRow deal, string skill, GameNumbers numbers)
    {
        var groups = Groups(skill);
        if (deal["things"] == "written")
            groups = groups.ConvertAll(group => group with { Members = [.. group.Members.Select(vocabulary.Written)] });
        var isSeveral = numbers.Right > 1;
        return mDeck
            .TakeRows(groups, numbers.Total, mayRepeat: true, IsNewIn(skill))
            .ConvertAll(group =>
            {
                var others = groups
                    .SelectMany(other => other.Members)
                    .Where(thing => !group.Members.Contains(thing) && thing != group.Show)
                    .ToList();
                if (others.Count < 2)
                    throw new NotEnoughException("too few wrong answers");
                return new DealtQuestion
                {
                    Say = group.Say,
                    Show = group.Show,
                    Right = mDeck.TakeNext(group.Members, numbers.Right, isSeveral),
                    Wrong = mDeck.Take(others, numbers.Wrong, isSeveral),
                };
            });
    }

    private List<DealtQuestion> Show(TableRow deal, string skill, GameNumbers numbers)
    {
        var groups = Groups(skill)
            .Where(group => group.Show.Length > 0 || deal["things"] == "any")
            .Select(group =>
                group with
                {
                    Members = [.. group.Members.Where(thing => vocabulary.VoiceOf(thing) != null)],
                }
            )
            .Where(group => group.Members.Count >= numbers.Right)
            .ToList();
        // Fewer questions are better than the same things once more.
        return mDeck
            .TakeRows(groups, Math.Clamp(groups.Count, 1, numbers.Total), comesFirst: IsNewIn(skill))
            .ConvertAll(group => Whole(group, numbers.Right));
    }

    private List<DealtQuestion> Sort(TableRow deal, string skill, GameNumbers numbers)
    {
        var groups = Groups(skill).FindAll(group => group.Show.Length > 0);
        // Where only written things can be shown, a word that stands for its group is one of them.
        if (deal["things"] == "written")
        {
            groups = groups
                .FindAll(group => Vocabulary.IsWritten(group.Show))
                .ConvertAll(group =>
                    group with
                    {
                        Members =
                        [
                            .. vocabulary.WordOf(group.Show[1..]) != null ? [group.Show] : Array.Empty<string>(),
                            .. group.Members.Select(vocabulary.Written).Where(Vocabulary.IsWritten),
                        ],
                    }
                );
        }
        groups = groups.FindAll(group => group.Members.Count >= numbers.Right);
        var together = int.TryParse(deal["together"], CultureInfo.InvariantCulture, out var count)
            ? count
            : numbers.Questions;
        return mDeck
            .TakeBoards(groups, together, numbers.Total / together)
            .ConvertAll(group => Whole(group, numbers.Right));
    }

    private List<DealtQuestion> Pair(TableRow deal, string skill, GameNumbers numbers)
    {
        var groups = Groups(skill)
            .Where(group => group.Show.Length > 0 || deal["things"] == "any")
            // What is to be painted says no colour: "red" could want blue paint.
            .Select(group =>
                deal["make"] == "clues" ? group with { Members = [.. group.Members.Where(IsNoColour)] } : group
            )
            .Select(group =>
                group.Show.Length > 0 ? group : group with { Show = group.Members[0], Members = [group.Members[0]] }
            )
            // A card says "Happy.", not "Find the happy faces."
            .Select(group =>
                deal["make"].Length == 0 && NameOf(group) is { } name ? group with { Say = [name] } : group
            )
            .ToList();
        return mDeck
            .TakeBoards(groups, numbers.Questions, numbers.Rounds, IsNewIn(skill))
            .ConvertAll(group => Whole(group, 1));
    }

    /// <summary>Three foxes are called by their own word, "Foxes.", not by that for one.</summary>
    private string? NameOf(Group group) =>
        group.Say.Count == 1 ? vocabulary.VoiceOf(group.Show)
        : group.Say[0] == "ask-many" ? vocabulary.VoiceOf(group.Members[0])
        : null;

    private bool IsNoColour(string thing) =>
        !Vocabulary.IsWritten(thing) || curriculum.Find("colours", "colour", thing[1..]) is null;

    /// <summary>
    /// All of them, in their order: who counts aloud writes 1, 2, 3. If there is time for it, all come again, never just the first.
    /// </summary>
    private static List<DealtQuestion> Trace(string[] things, int count) =>
        [
            .. Enumerable
                .Repeat(things, Math.Max(count / things.Length, 1))
                .SelectMany(all => all, (_, thing) => new DealtQuestion { Show = thing }),
        ];

    private List<DealtQuestion> Spell(TableRow deal, string skill, GameNumbers numbers)
    {
        // A skill without words, such as "My look", is for the child's own name.
        if (curriculum.Topic(skill)["spell"].Length == 0)
            return [.. Enumerable.Range(0, numbers.Total).Select(_ => new DealtQuestion())];
        var words = vocabulary
            .Fitting(curriculum.Topic(skill)["spell"])
            .Where(word => Regex.IsMatch(word, "^[a-z]{2,12}$"));
        if (deal["make"] == "letters")
            words = words.Where(word => vocabulary.HasPicture(word) && word.Length < 8);
        return mDeck
            .Take(words, numbers.Total, mayRepeat: true)
            .ConvertAll(word => new DealtQuestion
            {
                Say = [vocabulary.VoiceOf(word)!],
                Show = word,
                Right = [.. word.Select(letter => "=" + letter)],
            });
    }

    private List<DealtQuestion> Story(string skill)
    {
        var pages = curriculum.Rows("stories", "skill", skill).ToList();
        if (pages.Count == 0)
            throw new NotEnoughException("no story");
        return
        [
            new DealtQuestion { Show = pages[0]["story"], Right = [.. pages.Skip(1).Select(page => page["page"])] },
        ];
    }

    private List<DealtQuestion> Page(TableRow deal, string game, string skill, GameNumbers numbers)
    {
        if (deal["make"] == "look")
            return [new DealtQuestion()];
        return mDeck
            .TakeRows(curriculum.Pages(game, numbers.Grade, skill), numbers.Total)
            .ConvertAll(page => new DealtQuestion
            {
                Show = page["page"],
                Items = page["parts"].Split(' ', StringSplitOptions.RemoveEmptyEntries),
            });
    }

    private DealtQuestion Whole(Group group, int count) =>
        new()
        {
            Say = group.Say,
            Show = group.Show,
            Right = mDeck.TakeNext(group.Members, count),
        };
}
