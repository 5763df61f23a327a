namespace Zidaz.Tests;

/// <summary>Whatever scene is added is opened here, and its picture saved.</summary>
public class EverySceneTests
{
    // "Transition" stands between two levels and never alone.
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

    /// <summary>A long afternoon in one go: what a scene leaves behind would pile up.</summary>
    [Test]
    public void NothingPilesUp()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        // The program's own start leads on by itself, and a developers' panel stays on purpose.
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
        // What the first round makes for good is there in the second.
        Assert.That(kept[2], Is.EquivalentTo(kept[1]));
    }

    /// <summary>The first school year that has a game of this name.</summary>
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
