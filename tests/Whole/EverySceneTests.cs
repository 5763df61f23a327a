namespace Zidaz.Tests;

/// <summary>Opens every scene of the project, checks that it reports no errors, and saves a screenshot.</summary>
public class EverySceneTests
{
    // "Transition" only shows between two levels, never by itself.
    private static IEnumerable<string> Names() =>
        from folder in Zidaz.Content.ContentBuild.Sources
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
            // Only errors of the engine count. The game also reports optional parts that a scene does without.
            DEZidaz.ZVDebug.LogsErrors = false;
            game.Run(5);
            Shots.Save("scene-" + scene);
            faults.AddRange(
                from words in Stage
                    .FindAll<DEZidaz.OrvaloContentManager>()
                    .Select(content => content._QuestionErrorText)
                    .Concat(Stage.FindAll<ZVQMiniGames.MiniGameManager>().Select(game => game._SetResultErrorText))
                where words._Text.StartsWith("[Review]", StringComparison.Ordinal)
                select "nobody should read " + words._Text
            );
            faults.AddRange(
                from channel in Stage.FindAll<DEZidaz.SoundChannel>()
                where channel.pPool != DEZidaz.Speech.Pool
                where !Array.Exists(DEZidaz.PoolInfo.All, pool => pool._Name == channel.pPool)
                select "no switch silences " + channel.pPool
            );
        }
        finally
        {
            Log.Written -= Hear;
        }
        Assert.That(faults, Is.Empty);

        void Hear(LogEntry entry)
        {
            if (entry.Kind is LogKind.Error or LogKind.Exception)
                faults.Add(entry.Text);
        }
    }

    /// <summary>Memory leak test: visits all scenes several times, and checks that none leaves objects behind.</summary>
    [Test]
    public void NothingPilesUp()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        // The start scene moves on by itself, and the achievement trial keeps its developer panel on purpose.
        var scenes = Names()
            .Where(scene => scene is not ("Startup" or "AchievementTrial"))
            .Append("MainMenuZVQ")
            .ToArray();
        var kept = new List<string[]>();
        for (var round = 0; round < 3; round++)
        {
            foreach (var scene in scenes)
            {
                DEZidaz.ResourceManager.LoadLevel(scene);
                game.RunUntil(() => Stage.Scene.Name == scene && !DEZidaz.ResourceManager.pLevelLoading, scene);
                game.Run(1);
            }
            kept.Add([
                .. Stage.Everything().Where(o => o.Parent is null && o.Scene is { IsKept: true }).Select(o => o.Name),
            ]);
        }
        // The first round may create permanent objects, so only the later ones are compared.
        Assert.That(kept[2], Is.EquivalentTo(kept[1]));
    }

    /// <summary>Returns the first school year whose lessons contain the game, or preschool.</summary>
    private static DEZidaz.Grade GradeOf(string game)
    {
        var lessons = File.ReadLines(Path.Combine(ContentFolder.FindProject()!, "content/curriculum/lessons.tsv"))
            .Select(line => line.Split('\t'));
        return (DEZidaz.Grade)
            Math.Max(
                "PK12".IndexOf(
                    lessons.FirstOrDefault(lesson => lesson[4] == game)?[0] ?? "P",
                    StringComparison.Ordinal
                ),
                0
            );
    }
}
