namespace Zidaz.Tests;

/// <summary>Whatever scene is added is opened here, and its picture saved.</summary>
public class EverySceneTests
{
    // "Transition" stands between two levels and never alone.
    private static IEnumerable<string> Names() => from folder in new[] { "src/Game", "src/Games" }
                                                  from file in new SourceFolder(ContentFolder.FindProject()!, folder).Files
                                                  where file.Root == "scene" && file.Name != "Transition"
                                                  select file.Name;

    [TestCaseSource(nameof(Names))]
    public void Opens(string scene)
    {
        var faults = new List<string>();
        Log.Written += Hear;
        try
        {
            using var game = HeadlessGame.Start(scene, grade: GradeOf(scene));
            game.Run(5);
            Shots.Save("scene-" + scene);
            faults.AddRange(from words in Stage.FindAll<DEZidaz.OrvaloContentManager>().Select(content => content._QuestionErrorText).Concat(Stage.FindAll<ZVQMiniGames.MiniGameManager>().Select(game => game._SetResultErrorText))
                            where words._Text.StartsWith("[Review]", StringComparison.Ordinal)
                            select "nobody should read " + words._Text);
        }
        finally { Log.Written -= Hear; }
        Assert.That(faults, Is.Empty);

        void Hear(LogEntry entry)
        {
            if (entry.Kind is LogKind.Error or LogKind.Exception) faults.Add(entry.Text);
        }
    }

    /// <summary>The first school year that has a game of this name.</summary>
    private static DEZidaz.Grade GradeOf(string game)
    {
        var lessons = File.ReadLines(Path.Combine(ContentFolder.FindProject()!, "content/curriculum/lessons.tsv")).Select(line => line.Split('\t'));
        return (DEZidaz.Grade)Math.Max("PK12".IndexOf(lessons.FirstOrDefault(lesson => lesson[4] == game)?[0] ?? "P", StringComparison.Ordinal), 0);
    }
}
