namespace Zidaz.Tests;

using DEZidaz;

/// <summary>Tests of the first-use flow: its steps run in order, wait for their completion, and never come again.</summary>
public class FUEManagerTests
{
    [Test]
    public void StepsGoOnWhereTheyStopped()
    {
        var folder = Directory.CreateTempSubdirectory("steps").FullName;
        using (var game = HeadlessGame.Start("MainMenuZVQ", folder))
        {
            var runner = Begin(game);
            Assert.That(runner.pCurrentStep!._Id, Is.EqualTo("Name"));
            FUEManager.OnStepComplete();
            Assert.That((runner.pCurrentStep._Id, runner.pCurrentSubStep!._Id), Is.EqualTo(("Play", "First")));
            FUEManager.OnStepComplete();
            Assert.That(runner.pCurrentSubStep._Id, Is.EqualTo("Second"));
            game.Run(1);
        }
        using (var game = HeadlessGame.Start("MainMenuZVQ", folder))
        {
            var runner = Begin(game);
            Assert.That((runner.pCurrentStep!._Id, runner.pCurrentSubStep!._Id), Is.EqualTo(("Play", "First")));
            FUEManager.OnStepComplete();
            FUEManager.OnStepComplete();
            using (Assert.EnterMultipleScope())
            {
                Assert.That(FUEManager.pIsComplete);
                Assert.That(runner == null);
                Assert.That(FUEManager.OnStepComplete(), Is.False);
            }
            game.Run(1);
        }
        using (var game = HeadlessGame.Start("MainMenuZVQ", folder))
        {
            Begin(game);
            Assert.That(FUEManager.pIsComplete);
            Assert.That(FUEManager.pInstance == null);
        }
    }

    /// <summary>The game is killed during the opening film. The next start continues after it.</summary>
    [Test]
    public void TheOpeningFilmNeverComesTwice()
    {
        var folder = Directory.CreateTempSubdirectory("opening").FullName;
        using (var game = HeadlessGame.Start(folder: folder))
        {
            game.Tap("EnterName/Panel/Name");
            game.Type("Lina");
            game.Tap("EnterName/Panel/Agree");
            game.Tap("EnterName/Panel/Start");
            game.AwaitTheOpening();
            game.Run(3);
            Assert.That(Stage.FindFirst<UIFUEHello>(), Is.Null);
        }
        using (var game = HeadlessGame.Start(folder: folder))
        {
            game.RunUntil(() => Stage.FindFirst<UIFUEHello>() != null, "the child's own page");
            Assert.That(Stage.Find("PfOpening"), Is.Null);
        }
    }

    private static FUEManager Begin(HeadlessGame game)
    {
        var runner = new SceneObject("Steps").Add<FUEManager>();
        runner._FUESteps =
        [
            Step("Name", "Only"),
            Step("Video"),
            Step("Account", "Only"),
            Step("Play", "First", "Second"),
        ];
        runner.IgnoreStep("Account");
        game.RunUntil(() => FUEManager.pReady, "the records");
        game.Run(.1f);
        return runner;
    }

    // The calls don't complete their step by themselves.
    private static FUEManager.FUEStep Step(string id, params string[] parts) =>
        new()
        {
            _Id = id,
            _SubStep =
            [
                .. parts.Select(part =>
                {
                    var calls = new CallList();
                    calls.Calls.Add(new BoundCall(new SceneObject(part), "Tag", "Seen", hasArgument: true));
                    return new FUEManager.FUESubStep { _Id = part, _StepEvent = calls };
                }),
            ],
        };
}
