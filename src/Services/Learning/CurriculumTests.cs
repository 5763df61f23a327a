namespace Zidaz.Tests;

using DEZidaz.Content;
using Zidaz.Services;

/// <summary>Every lesson's questions, made anew several times, keep what the games rely on.</summary>
public class CurriculumTests
{
    private static readonly HomeServerOptions Options = new()
    {
        DataFolder = "",
        ContentFolder = Path.Combine(ContentFolder.Path, ContentFolder.Delivered),
        ProductName = "",
        ProductID = 0,
        ProductVersion = "",
        ApiKey = "",
        Secret = "",
        ConfigurationKey = "",
    };

    private readonly Curriculum mCurriculum = new(Curriculum.FolderOf(Options));
    private readonly LessonMedia mMedia = new(Options);

    // Games whose pages are not drawn yet have no scene either.
    private IEnumerable<TableRow> Nodes => mCurriculum.Table("lessons").Where(node => mCurriculum.Game(node["game"])["kind"] is not ("page" or "chart") || node["game"] == "Avatar");

    private static IEnumerable<Asset> AllParts(UserQuestionResponse set) =>
        [.. set.Prompt!, .. Questions(set).SelectMany(question => question.Parts!.Concat(question.Answers!.SelectMany(answer => answer.Parts!)))];

    private static IEnumerable<Question> Questions(UserQuestionResponse set) => set.Rounds!.SelectMany(round => round.Questions!);

    [Test]
    public void EveryGameGetsQuestionsThatItCanPlay()
    {
        var words = new Vocabulary(mCurriculum);
        var (dealer, writer) = (new QuestionDealer(mCurriculum, words, new Random(1)), new SetWriter(mCurriculum, words, mMedia));
        var faults = new SortedSet<string>();
        foreach (var node in Nodes.Concat(Nodes).Concat(Nodes))
        {
            try
            {
                var set = writer.Write(node, "", dealer.Deal(node["game"], node["skill"], node["grade"]));
                foreach (var fault in FaultsOf(mCurriculum.Game(node["game"]), set)) faults.Add($"{node["set"]}: {fault}");
            }
            catch (NotEnoughException e) { faults.Add($"{node["set"]}: {e.Message}"); }
        }
        Assert.That(faults, Is.Empty);
    }

    [Test]
    public void EveryPictureAndVoiceOfTheLessonsIsThere()
    {
        var words = new Vocabulary(mCurriculum);
        var (dealer, writer) = (new QuestionDealer(mCurriculum, words, new Random(2)), new SetWriter(mCurriculum, words, mMedia));
        var tree = new CurriculumTree(mCurriculum, mMedia, _ => true);
        var urls = Nodes.SelectMany(node => AllParts(writer.Write(node, "", dealer.Deal(node["game"], node["skill"], node["grade"])))).Select(part => part.Url)
            .Concat(new[] { "Preschool", "Kindergarten", "First", "Second" }.SelectMany(grade => tree.Make(grade, new Dictionary<string, UserGameDetail>()).SubGroup!).SelectMany(map => map.SubGroup!)
                .SelectMany(lesson => lesson.SubGroup!.Select(game => game.GetAttributeValue(UserProductMap.KeyGameIcon)).Append(lesson.GetAttributeValue(UserProductMap.KeyLessonIcon)).Append(lesson.GetAttributeValue(UserProductMap.KeyLessonVo))));
        var missing = urls.Where(url => !string.IsNullOrEmpty(url)).Distinct().AsParallel().Where(url => mMedia.Find(url!).Result == null).Order();
        Assert.That(missing, Is.Empty);
    }

    private static IEnumerable<string> FaultsOf(TableRow game, UserQuestionResponse set)
    {
        var (setup, questions) = (set.GameSetup!, Questions(set).ToList());
        if (questions.Count != setup.QuestionsPerRound * setup.Rounds) yield return $"{questions.Count} questions";
        foreach (var question in questions)
        {
            var right = question.Answers!.FindAll(answer => answer.IsCorrectAnswer);
            var gaps = question.Parts!.Count(part => part is { AssetType: "Text", Description: "" } or { AssetType: "Image", Url: null });
            if (game["kind"] == "order" && game["game"] is not ("Lunch" or "Stars") && gaps != right.Count) yield return $"{gaps} gaps for {right.Count} answers";
            if (game["kind"] == "find" && right.Count != setup.CorrectAnswer && game["game"] is "Munch" or "Search") yield return $"{right.Count} right answers";
            if (game["kind"] == "find" && (right.Count == 0 || right.Count == question.Answers!.Count)) yield return "nothing to tell apart";
            if (right.Select(answer => answer.Name).Intersect(question.Answers!.Where(answer => !answer.IsCorrectAnswer).Select(answer => answer.Name)).Any()) yield return "an answer is right and wrong";
            if (game["kind"] == "trace" && question.GetAttribute("Line 1") == null) yield return "nothing to trace";
            if (game["game"] is "Balloons" or "Stickers" && question.Answers!.Exists(answer => answer.Parts!.Count < 2)) yield return "an answer without a voice";
        }
    }
}
