/*
 * Tests LevelLoader in two ways: the choice by difficulty directly on a list, and the whole path
 * from a JSON file to placed objects in a headless game. The second test also feeds it damaged
 * files, which must answer false rather than throw.
 */
namespace Zidaz.Tests;

using DEZidaz;

public class LevelLoaderTests
{
    /// <summary>
    /// Asked for 2, only the level of difficulty 3 is hard enough; asked for 4, none is, which
    /// gives null. Equal levels are drawn at random, so only the difficulty is compared.
    /// </summary>
    [TestCase(1, 1)]
    [TestCase(2, 3)]
    [TestCase(4, null)]
    public void TheNextHarderLevelStandsIn(int asked, int? chosen)
    {
        List<LevelInfo> levels =
        [
            new() { LevelDifficulty = 1 },
            new() { LevelDifficulty = 1 },
            new() { LevelDifficulty = 3 },
        ];
        Assert.That(LevelLoader.Choose(levels, asked)?.LevelDifficulty, Is.EqualTo(chosen));
    }

    [Test]
    public void AFileBecomesAField()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        Files.Write(
            "/cache/field.json",
            """
            { "Author": "Bo", "LevelList": [ { "LevelDifficulty": 2, "GameObjectProperties": [
              { "Name": "Left", "Position": { "x": 1, "y": 2, "z": 3 }, "Scale": { "x": 2, "y": 2, "z": 2 }, "Rotation": { "x": 0, "y": 1, "z": 0, "w": 0 }, "BundleLocation": "RS_DATA/models/cat" },
              { "Name": "Right", "BundleLocation": "RS_DATA/models/cat" },
              { "Name": "Gone", "BundleLocation": "RS_DATA/models/nothing-of-this-name" } ] } ] }
            """
        );
        Files.Write("/cache/gaps.json", "{ \"LevelList\": [ { \"ObjectProperties\": [ null ] }, null ] }");
        Files.Write("/cache/empty.json", "{ \"LevelList\": [ { \"GameObjectProperties\": null } ] }");
        var field = new SceneObject("Field");
        var answers = new List<bool>();
        // With the parent turned, a copy that merely kept a neutral local rotation would fail the
        // check of W below.
        field.Transform.Rotation = Maths.Turn(0, 90, 0);
        // The ending is left out here because the loader adds it. Difficulty 1 gets the level of
        // difficulty 2.
        new LevelLoader().InstantiateLevelByDifficulty(field, "file:///cache/field", 1, answers.Add);
        new LevelLoader().InstantiateLevelByDifficulty(field, "file:///cache/field.json", 3, answers.Add);
        new LevelLoader().InstantiateLevelByDifficulty(field, "file:///cache/gaps.json", 0, answers.Add);
        new LevelLoader().InstantiateLevelByIndex(field, "file:///cache/empty", 0, answers.Add);
        game.RunUntil(() => answers.Count == 4, "all answers");
        var cat = field.Children[0].Transform;
        using (Assert.EnterMultipleScope())
        {
            Assert.That(field.Children[1].Transform.Rotation.W, Is.EqualTo(1).Within(.001f), "turned by nothing");
            // Only the first call finds a level, and its missing third object doesn't prevent the
            // true. The others fail on a difficulty above 2, null entries and a null list.
            Assert.That(answers.Count(stands => stands), Is.EqualTo(1));
            Assert.That(cat.Name, Is.EqualTo("Left"));
            Assert.That(cat.LocalPosition, Is.EqualTo(new Vector3(1, 2, 3)));
            Assert.That(cat.LocalScale.X, Is.EqualTo(2f));
            Assert.That(cat.Rotation.Y, Is.EqualTo(1f));
        }
    }
}
